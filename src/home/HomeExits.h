#pragma once

#include "app/states/GameStateManager.h"
#include "engine/async/Callback.h"
#include "home/HomeGame.h"
#include "ui/dialogs/PopupManager.h"

// The ways out of the home: into a stage, to the title, and straight into the dialog from which the last stage was
// played.
class HomeExits : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    Callback<> mStagePlayCB; // a stage is chosen and paid for, and is to begin

    // True when the home goes somewhere else at once.
    bool CheckDirectTransitionEvent();
    // Whether the server has opened new main stages for a player who has reached the end.
    void CheckOpenNewStage();

    void GoToPuzzle_Enter();
    Task<> OnGotoTitle_Enter();
    Task<> OnShowDialogOpenNewStage_Enter(PopupManager::CloseType closeType = PopupManager::CloseType::Close);
    void FriendWait();

    // The game leaves the home.
    void TransitionOtherGameState(GameStateManager::GameStateType state, TipsDisplay tips);
};
