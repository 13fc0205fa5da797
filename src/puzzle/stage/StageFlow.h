#pragma once

#include "puzzle/PuzzleGame.h"

// Runs the stage: its state, the locks for the player's input, and its frames.
class StageFlow : public PuzzleConcern {
public:
    ENUM(STATE, int32_t, INIT, RELOADSTAGE, CREATESTAGE, STARTSTAGE, STARTSTAGE_PREBOOSTER, STARTSTAGE_MOVENUM, NORMAL,
         SHUFFLE, BOOSTER_SELECT, BOOSTER_WAIT, TUTORIAL, SEQUENCE_TUTORIAL, SEQUENCE_TUTORIAL_PIECE, WIN, WIN_START,
         WIN_SPPOWAIT, WIN_SPPOWAIT2, WIN_BONUS, WIN_BONUS_STOPWAIT, CONTINUE_CONFIRM, LOSE, RESULT, CONTINUE, RETRY,
         GOTO_HOME, HOME_WAIT, WAIT, CHANGE_PHASE_WAIT, CHANGE_PHASE, START_BOARD_SETUP, START_BOARD_MOVE,
         REVERSAL_CHANCE, POWERUP_BONUS, WIN_CHECK_PAUSE, LOSE_CHECK_PAUSE, CONTINUE_CHECK_PAUSE,
         WIN_MONSTER_QUEST_WAIT, RIRERIRERUSH_TURN_PROCESS, RIRERIRERUSH_TURN_START, RIRERIRERUSH_TURN_WAIT,
         RIRERIRERUSH_TURN_END, RIRERIRERUSH_TURN_END_WAIT, RIRE_POWER_SKILL_CHECK, RIRE_POWER_SKILL_ACTIVATE,
         RIRE_POWER_SKILL_ACTIVATE_WAIT, NEKO_CANNON_SELECT);
    // Bits of inputLockFlg. The player can only act if none is set.
    enum InputLockFlg : int64_t {
        Shuffle = 1,
        OpenBoosterUI = 2,
        Tutorial = 4,
        Loading = 8,
        ChangePhase = 16,
        StageLoad = 32,
        PowerUpBonus = 64,
        RirePower = 128,
        Result = 256,
        RireRireRush = 512,
        Boomerang = 1024
    };

    using PuzzleConcern::PuzzleConcern;

    STATE mState = STATE::INIT;
    bool IsChangeStateTrg = false, mStateChange = false; // true until the new state has run its first step
    int64_t inputLockFlg = 0;
    bool mClearBonusDoing = false, mClinchedWin = false, mIsChangingPhase = false;
    bool IsRetry = false;      // the stage is played again after it was lost or given up
    bool mShuffleLose = false; // no shuffle has led to a possible move

    bool IsCanInput() const { return inputLockFlg == 0; }
    void Lock(InputLockFlg flag) { inputLockFlg |= flag; }
    void Unlock(InputLockFlg flag) { inputLockFlg &= ~static_cast<int64_t>(flag); }
    void ChangeState(STATE state);
    bool IsPuzzlePlaying() const; // true while the player plays: not while the stage loads, begins or ends
    bool IsPlayersTurn() const;   // true in states in which the board does nothing by itself

    // Creates the board and fills it with pieces. Returns false if the board's design can't be played.
    bool CreateStage(const Shared<struct BoardParameterData>& board);
    bool IsBoardSettled() const;
    bool IsAtRest() const; // true if the board is at rest and everything that follows the last move is done
    // Returns the position of this frame between the last two steps of the board, from 0 to 1.
    float FrameOfStep() const { return m_Due + 0.5f; }
    void Update(); // runs one frame; without graphics, runs steps until the board is at rest

private:
    void PlayFrame();
    void Step();
    void SkipOn();
    void ReadTouches();
    void RunState();
    void StateStart();
    bool StartTutorial(); // returns false if no lesson is due
    void StateNormal();
    void StatePowerUp();
    void StateShuffle();
    bool FillBoard();
    void SetStageSetting();
    void ChooseAdapter(); // chooses the rules for the type of the stage

    float m_Due = 0;        // the part of a step that is due, from -0.5 to 0.5
    int32_t m_Failures = 0; // number of consecutive frames with an error
    float m_Patience = 0;   // after an error, the seconds until the board must have come to rest; else 0
};
