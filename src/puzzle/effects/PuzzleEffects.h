#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"
#include "engine/values/Shared.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleEffectPool;
class PuzzlePoolObject;

// Effect objects, kept for the next use. A warm board makes no new ones.
//     mPG.Effects->CreatePuzzlePoolObject(AddressableKeyEnum::Ef_Bomb, parent, at)  // may be none
class PuzzleEffects : public PuzzleConcern {
public:
    explicit PuzzleEffects(PuzzleGame& game);
    ~PuzzleEffects();

    // None when its template is missing or not loaded, or while the stage runs without a picture. The handler hears of
    // the end in any case, once; without an effect at once, with none. Without a parent it stands among the pieces.
    // Turn and size are those of its last use.
    Ref<PuzzlePoolObject> CreatePuzzlePoolObject(int32_t addresskey, const Ref<SceneObject>& parent, Vector3 pos,
                                                 const Callback<Ref<PuzzlePoolObject>>& finishcb = {},
                                                 bool forceinstantiate = false);
    // Among the pieces, until its animation ends.
    void Show(int32_t addresskey, Vector3 pos, const Callback<Ref<PuzzlePoolObject>>& finishcb = {});

    // A text that the stage can take away early.
    Ref<SceneObject> MakeTextEffect(int32_t address, const Ref<SceneObject>& parent, Vector3 pos);
    void EndTextEffects();

    // What shows later, on the clock of the stage. It is dropped when the stage goes on without a picture.
    struct Later {
        float Delay = 0;
        void (*Show)(PuzzleGame& game, const Later& later) = nullptr;
        Vector3 From, To;
        float Seconds = 0;
        int32_t Key = 0;
    };
    void ShowLater(const Later& later);
    void Update(float deltatime);
    void Reset(); // nothing more is to come

private:
    const Shared<PuzzleEffectPool>& Pool();

    Shared<PuzzleEffectPool> mPuzzleEffectPool;
    std::vector<Ref<PuzzlePoolObject>> mTextEffects;
    std::vector<Later> m_Later;
};
