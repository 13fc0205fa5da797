#pragma once

#include "puzzle/PuzzleGame.h"

// The state of the stage, what locks its input, and its frame.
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
    // Bits; the player can act only while none is set.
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
    bool IsChangeStateTrg = false, mStateChange = false; // until the state has had its first step
    int64_t inputLockFlg = 0;
    bool mClearBonusDoing = false, mClinchedWin = false, mIsChangingPhase = false;
    bool IsRetry = false;      // played anew after a try that was lost or given up
    bool mShuffleLose = false; // no shuffle has brought a move

    bool IsCanInput() const { return inputLockFlg == 0; }
    void Lock(InputLockFlg flag) { inputLockFlg |= flag; }
    void Unlock(InputLockFlg flag) { inputLockFlg &= ~static_cast<int64_t>(flag); }
    void ChangeState(STATE state);
    bool IsPuzzlePlaying() const; // the player plays: the stage neither loads nor begins nor ends

    // Lays the board out and fills it. False when the stage can't be played as it is drawn.
    bool CreateStage(const Shared<struct BoardParameterData>& board);
    bool IsBoardSettled() const;
    bool IsAtRest() const; // the board has settled, and nothing of the last move is left to do
    // How far a frame lies between the last two steps of the board, from 0 to 1.
    float FrameOfStep() const { return m_Due + 0.5f; }
    void Update(); // one frame; without a picture as many steps as it takes to rest

private:
    void PlayFrame();
    void Step();
    void SkipOn();
    void ReadTouches();
    void RunState();
    bool IsPlayersTurn() const; // in a state that nothing else ends
    void StateStart();
    bool StartTutorial(); // if one is due
    void StateNormal();
    void StatePowerUp();
    void StateShuffle();
    bool FillBoard();
    void SetStageSetting();
    void ChooseAdapter(); // by the kind of stage

    float m_Due = 0;        // steps, to half of one
    int32_t m_Failures = 0; // frames in a row
};
