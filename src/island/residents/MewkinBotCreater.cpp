/*
 * Loads one cat through the inherited LoadBot() and hands it to the controller that leads it.
 * Setup() may be called again and again: it keeps a cat that is there, but replaces it on a visit,
 * in edit mode and after a visit.
 */
#include "island/residents/MewkinBotCreater.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "island/IslandManager.h"
#include "island/companions/MewkinBaseController.h"
#include "island/residents/MewkinBotBaseController.h"
#include "social/FriendManager.h"

COMPONENT(MewkinBotCreater, FIELD(CreateMewkinId), FIELD(AreaGroupId), FIELD(MewkinBotBaseController));

void MewkinBotCreater::Setup() {
    if (!IslandManager::IsExist()) return;
    const Ref<IslandManager> island = IslandManager::Instance();
    if (FriendManager::IsVisiting() || IsClearBotData || island->IsEditMode) ClearData();
    if (HasBot()) return;
    // Has to follow ClearData(), which resets the flag.
    IsClearBotData = FriendManager::IsVisiting();
    LoadBot(this, CreateMewkinId, AreaGroupId, GetTransform(), [this](const Ref<NavigationAgent>& agent) {
        // Puts the agent where the cat stands before the controller starts the round.
        if (agent) agent->SetNextPosition(BotMewkin->GetTransform()->Position());
        if (MewkinBotBaseController) MewkinBotBaseController->Setup(BotMewkin, agent);
    });
}

void MewkinBotCreater::ClearData() {
    IsClearBotData = false;
    if (BotMewkin && MewkinBotBaseController) MewkinBotBaseController->Clear();
    DropBot();
}
