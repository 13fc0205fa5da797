#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

// Waits for the data that a stage needs: its row in the tables, and the player's save.
class PuzzleGameScreen : public Component {
public:
    bool IsLoading() const { return mLoading; }
    void InitLoadStart();

private:
    Routine InitLoadRoutine();

    bool mLoading = true;
    DESCRIBED(PuzzleGameScreen);
};
