#include "island/residents/MewkinBotCreater.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinBaseController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinBotBaseController.h"
#include "social/FriendManager.h"

COMPONENT(MewkinBotCreater, FIELD(CreateMewkinId), FIELD(AreaGroupId), FIELD(MewkinBotBaseController));

void MewkinBotCreater::Setup() {
    if (!IslandManager::IsExist()) return;
    const Ref<IslandManager> island = IslandManager::Instance();
    if (FriendManager::IsVisiting() || IsClearBotData || island->IsEditMode) ClearData();
    if (BotMewkin || IsLoading) return;
    IsClearBotData = FriendManager::IsVisiting();
    IsLoading = true;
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
        if (agent) agent->SetNextPosition(body->GetTransform()->Position());
        if (MewkinBotBaseController) MewkinBotBaseController->Setup(BotMewkin, agent);
        island->Residents->AddBot(BotMewkin);
    };
    island->Companions->LoadBody(CreateMewkinId, GetTransform(), {this, arrived});
}

void MewkinBotCreater::ClearData() {
    ++m_Number;
    IsLoading = IsClearBotData = false;
    if (!BotMewkin) return;
    if (MewkinBotBaseController) MewkinBotBaseController->Clear();
    Destroy(BotMewkin->GetSceneObject());
    BotMewkin = nullptr;
}
