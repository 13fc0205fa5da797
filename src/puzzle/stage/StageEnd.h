#pragma once

#include "core/define/Puzzle.h"
#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"

// How a stage is left: with the result of a win, by giving up, for the same stage again, for the next one, or for good.
class StageEnd : public PuzzleConcern {
public:
    using RESULT = Define::Puzzle::RESULT;

    using PuzzleConcern::PuzzleConcern;

    RESULT mResult = RESULT::NONE;
    bool IsPause = false;

    // What the dialogs of the stage call.
    void OnPause(bool isPaused);
    void OnResumePopup(bool isPaused); // the one that opens when the game comes back from the background
    void OnClickPauseRetry();
    void OnClickPauseMap();
};
