#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzlePoolObject;

// Effect objects, kept for the next use.
class PuzzleEffects : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // None when its template is missing, or while the stage runs without a picture.
    Ref<PuzzlePoolObject> CreatePuzzlePoolObject(int32_t addresskey, const Ref<SceneObject>& parent, Vector3 pos,
                                                 const Callback<Ref<PuzzlePoolObject>>& finishcb = {},
                                                 bool forceinstantiate = false);
};
