#pragma once

#include "core/define/Puzzle.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "puzzle/PuzzleGame.h"

// The end of a stage: decides whether it is won, lost or given up, and what follows: more moves, the same stage again,
// the next stage, or the way back. Without a Watch() handler, the stage is only a board and never ends.
class StageEnd : public PuzzleConcern {
public:
    using RESULT = Define::Puzzle::RESULT;

    using PuzzleConcern::PuzzleConcern;

    RESULT mResult = RESULT::NONE;
    bool IsPause = false;
    int32_t mContinueNum = 0; // number of continues that the player has bought in this play

    // Calls finished when the player has left the stages, behind a covered screen.
    void Watch(const Callback<RESULT>& finished) { mFinishCB = finished; }
    bool IsWatched() const { return static_cast<bool>(mFinishCB); }
    void Reset(); // for a new stage

    // For the state NORMAL. These return true if the stage has ended.
    bool CheckWin(bool isSettled);
    bool CheckLose();
    void OnShuffleFailed();
    // For a game that is closed, or returns to the title: saves a win whose result the player won't see, with its whole
    // bonus, and the progress of missions. Never throws.
    static void LeaveStage();
    void Update(); // runs the states at the end of a stage
    void GoHome();
    // For a stage that can't go on: leads home. A reached win counts, and a play without a result costs nothing.
    void Abort();
    // For catch blocks: logs the error and ends the stage. If it is only a board, throws the error again.
    void OnError();

    // Called by the dialogs of the stage.
    void OnPause(bool isPaused);
    void OnResumePopup(bool isPaused); // for the dialog that opens when the app returns from the background
    void OnClickPauseRetry();
    void OnClickPauseMap();

private:
    void DriveMonsterAway(); // for a quest against a monster that was won
    void PlayWinMusic() const;
    void Win();
    bool IsStill() const;
    bool GiveUp();
    void Lose(int32_t popupType, RESULT result);
    void TryAgain();
    Task<> ShowResult();
    Task<> OfferContinue();
    Task<> Continue(); // shows that the player gets more moves
    void GainMoves();
    void BookWin(); // does nothing if the stage isn't won
    void OnQuit();
    void FinishBonus();
    Task<> PrepareToLeave();
    Task<> Leave();
    Task<> Try(Task<> part);
    void HideDisplays();

    Callback<RESULT> mFinishCB;
    bool m_IsPlayWinEffect = false, m_IsEndWinEffect = false;
    bool m_IsLeft = false;     // the game is closed, or returns to the title, before the result of a win
    int32_t LoseType = 0;      // a ContinuePopup::PopupType
    int32_t m_MovesToCome = 0; // were paid for, and aren't on the counter yet
};
