#pragma once

#include "app/states/GameStateManager.h"
#include "engine/async/Callback.h"
#include "home/HomeGame.h"
#include "ui/dialogs/PopupManager.h"

// The ways out of the home: into a stage, to the title, and back to the dialog from which the last stage was played.
class HomeExits : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    Callback<> mStagePlayCB; // starts the stage that the player has chosen and paid for

    // Opens the event or sub-quest from which the last stage was played. Returns false if there is none.
    bool CheckDirectTransitionEvent();
    // Requests the news about new main stages if the server has opened some for a player who had won all of them.
    void CheckOpenNewStage();

    void GoToPuzzle_Enter();
    Task<> OnGotoTitle_Enter();
    Task<> OnShowDialogOpenNewStage_Enter(PopupManager::CloseType closeType = PopupManager::CloseType::Close);
    void FriendWait();

    void TransitionOtherGameState(GameStateManager::GameStateType state, TipsDisplay tips);
};
