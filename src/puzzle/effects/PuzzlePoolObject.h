#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Shared.h"

class PuzzleEffectPool;

// An effect of the puzzle, which goes back to its pool when it ends. The root of each template has this component or
// one of its kin; this one lasts until somebody ends it.
class PuzzlePoolObject : public Component {
public:
    using Finish = Callback<Ref<PuzzlePoolObject>>;

    // Each time that it is taken out of the pool.
    virtual void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb);
    // Ends it. The handler hears of it once, however often this is called.
    void DestroyObject();
    // It ends with its animation. One that nothing would tell of the end of it ends at once, so ask for this last.
    void EndWithAnimation();

protected:
    virtual bool EndsByItself() const { return false; }
    virtual void OnEnd() {}

private:
    int32_t mAddressKey = 0;
    Shared<PuzzleEffectPool> mPool;
    Finish mFinishCb;
    DESCRIBED(PuzzlePoolObject);
};
