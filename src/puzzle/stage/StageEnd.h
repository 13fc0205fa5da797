#pragma once

#include "core/define/Puzzle.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "puzzle/PuzzleGame.h"

// How a stage ends: won, lost, or given up; and where it leads: on with more moves, to the same stage again, to the
// next one, or away. A stage that nobody waits for is a mere board, which never ends.
class StageEnd : public PuzzleConcern {
public:
    using RESULT = Define::Puzzle::RESULT;

    using PuzzleConcern::PuzzleConcern;

    RESULT mResult = RESULT::NONE;
    bool IsPause = false;
    int32_t mContinueNum = 0; // bought in this play

    // The handler hears that the player has left the stages, behind a covered screen.
    void Watch(const Callback<RESULT>& finished) { mFinishCB = finished; }
    bool IsWatched() const { return static_cast<bool>(mFinishCB); }
    void Reset(); // a stage is created

    // For the state NORMAL. True when the stage has ended.
    bool CheckWin(bool isSettled);
    bool CheckLose();
    void OnShuffleFailed();
    void Update(); // the states in which it ends
    void GoHome();

    // What the dialogs of the stage call.
    void OnPause(bool isPaused);
    void OnResumePopup(bool isPaused); // the one that opens when the game comes back from the background
    void OnClickPauseRetry();
    void OnClickPauseMap();

private:
    void DriveMonsterAway(); // a quest against it is won
    void PlayWinMusic() const;
    void Win();
    bool IsStill() const;
    bool GiveUp();
    void Lose(int32_t popupType, RESULT result);
    void TryAgain();
    Task<> ShowResult();
    Task<> OfferContinue();
    Task<> Continue();
    Task<> Leave();
    void HideDisplays();

    Callback<RESULT> mFinishCB;
    bool m_IsPlayWinEffect = false, m_IsEndWinEffect = false;
    int32_t LoseType = 0; // a ContinuePopup::PopupType
};
