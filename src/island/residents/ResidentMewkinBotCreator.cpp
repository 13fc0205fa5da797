#include "island/residents/ResidentMewkinBotCreator.h"

#include "design/companions/MewkinData.h"
#include "design/island/VisitIslandData.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinBaseController.h"
#include "island/residents/IslandResidents.h"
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
    return visited && visited->IsPossesionMewkin(CreateMewkinId);
}

void ResidentMewkinBotCreator::Come() {
    if (BotMewkin || IsLoading || !IslandManager::IsExist()) return;
    IsLoading = true;
    const Ref<IslandManager> island = IslandManager::Instance();
    const auto arrived = [=, this, number = m_Number](const Ref<SceneObject>& body,
                                                      const IslandResidents::Record& record) {
        if (number != m_Number) {
            if (body) Destroy(body);
            return;
        }
        IsLoading = false;
        if (!body) return;
        BotMewkin = MewkinBaseController::As<MewkinBaseController>(body);
        BotMewkin->Init(record, AreaGroupId);
        const Ref<NavigationAgent> agent = body->GetComponent<NavigationAgent>();
        if (agent) agent->SetEnabled(IsUseNavMesh);
        if (ResidentMewkinBotBaseController) ResidentMewkinBotBaseController->Setup(BotMewkin, agent);
        State = EnumState::Home;
        island->Residents->AddBot(BotMewkin);
    };
    island->Companions->LoadBody(CreateMewkinId, MewkinPosObject ? MewkinPosObject : GetTransform(), {this, arrived});
}

void ResidentMewkinBotCreator::Go() {
    ++m_Number;
    IsLoading = false;
    if (!BotMewkin) return;
    if (ResidentMewkinBotBaseController) ResidentMewkinBotBaseController->Clear();
    Destroy(BotMewkin->GetSceneObject());
    BotMewkin = nullptr;
}
