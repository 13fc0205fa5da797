#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Shared.h"

class PuzzleEffectPool;

// An effect of the puzzle, which returns to its pool when it ends. The root of each effect's template has this
// component or a derived one. This class itself lasts until DestroyObject is called.
class PuzzlePoolObject : public Component {
public:
    using Finish = Callback<Ref<PuzzlePoolObject>>;

    // Called each time the effect is taken out of the pool.
    virtual void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb);
    // Ends the effect. The finish callback is called only once, however often this is called.
    void DestroyObject();
    // Lets the effect end with its animation. Call this last: an effect without an animation that reports its end ends
    // at once.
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
