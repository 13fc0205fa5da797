/*
 * Keeps one companion at its place on the island. Ownership is read from the player's save data,
 * or from the friend's island data during a visit. Come loads the bot and passes it to its
 * controller in the callback, and Go undoes both, also on destruction.
 */
#include "island/residents/ResidentMewkinBotCreator.h"

#include "design/companions/MewkinData.h"
#include "design/island/VisitIslandData.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "island/IslandManager.h"
#include "island/residents/ResidentMewkinBotBaseController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "social/FriendManager.h"

COMPONENT(ResidentMewkinBotCreator, BASE(IslandHintSpot), FIELD(CreateMewkinId), FIELD(AreaGroupId),
          FIELD(IsUseNavMesh), FIELD(MewkinPosObject), FIELD(ResidentMewkinBotBaseController));

bool ResidentMewkinBotCreator::IsKnown() const { return static_cast<bool>(MewkinData::Find(CreateMewkinId)); }

bool ResidentMewkinBotCreator::IsOwned() const {
    if (!FriendManager::IsVisiting()) return Data::UserData::Instance()->mMewkin->IsPossesionMewkin(CreateMewkinId);
    const Shared<VisitIslandData> visited = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
    // As long as the friend's data is absent, the companion counts as not owned.
    return visited && visited->IsPossesionMewkin(CreateMewkinId);
}

void ResidentMewkinBotCreator::Come() {
    // A repeated call must not load a second bot over the first.
    if (HasBot() || !IslandManager::IsExist()) return;
    const Ref<Transform> place = MewkinPosObject ? MewkinPosObject : GetTransform();
    LoadBot(this, CreateMewkinId, AreaGroupId, place, [this](const Ref<NavigationAgent>& agent) {
        if (agent) agent->SetEnabled(IsUseNavMesh);
        if (ResidentMewkinBotBaseController) ResidentMewkinBotBaseController->Setup(BotMewkin, agent);
        State = EnumState::Home;
    });
}

void ResidentMewkinBotCreator::Go() {
    // The controller is cleared first, while BotMewkin still refers to the bot that DropBot lets
    // go.
    if (BotMewkin && ResidentMewkinBotBaseController) ResidentMewkinBotBaseController->Clear();
    DropBot();
}
