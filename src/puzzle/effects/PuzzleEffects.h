#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"
#include "engine/values/Shared.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleEffectPool;
class PuzzlePoolObject;

// Creates the effects of the puzzle, and reuses them through a pool.
//     mPG.Effects->CreatePuzzlePoolObject(AddressableKeyEnum::Ef_Bomb, parent, at)  // may be null
class PuzzleEffects : public PuzzleConcern {
public:
    explicit PuzzleEffects(PuzzleGame& game);
    ~PuzzleEffects();

    // Creates an effect, or takes one from the pool. Returns null if its template is missing or not loaded, or while
    // the stage runs without graphics. Calls finishcb once when the effect ends, or at once with null if there is no
    // effect. Without a parent, the effect is placed among the pieces. It keeps the rotation and size of its last use.
    Ref<PuzzlePoolObject> CreatePuzzlePoolObject(int32_t addresskey, const Ref<SceneObject>& parent, Vector3 pos,
                                                 const Callback<Ref<PuzzlePoolObject>>& finishcb = {},
                                                 bool forceinstantiate = false);
    // Shows an effect among the pieces until its animation ends.
    void Show(int32_t addresskey, Vector3 pos, const Callback<Ref<PuzzlePoolObject>>& finishcb = {});

    // Shows a text effect that EndTextEffects can remove early.
    Ref<SceneObject> MakeTextEffect(int32_t address, const Ref<SceneObject>& parent, Vector3 pos);
    void EndTextEffects();

    // An effect that will be shown later, by the clock of the stage. It is dropped if the stage goes on without
    // graphics.
    struct Later {
        float Delay = 0;
        void (*Show)(PuzzleGame& game, const Later& later) = nullptr;
        Vector3 From, To;
        float Seconds = 0;
        int32_t Key = 0;
    };
    void ShowLater(const Later& later);
    void Update(float deltatime);
    void Reset(); // drops the effects that are still to come

private:
    const Shared<PuzzleEffectPool>& Pool();

    Shared<PuzzleEffectPool> mPuzzleEffectPool;
    std::vector<Ref<PuzzlePoolObject>> mTextEffects;
    std::vector<Later> m_Later;
};
