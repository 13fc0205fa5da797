#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

// What stands behind the board. No stage is created before its row and the player's data are there.
class PuzzleGameScreen : public Component {
public:
    bool IsLoading() const { return mLoading; }
    void InitLoadStart();

private:
    Routine InitLoadRoutine();

    bool mLoading = true;
    DESCRIBED(PuzzleGameScreen);
};
