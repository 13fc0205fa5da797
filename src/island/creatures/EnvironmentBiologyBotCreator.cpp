/*
 * Brings one kind of animal to its spot and takes it away again. Come starts Create, which loads
 * the template, places it at PosObject and starts its waiting animation; Go undoes this at any
 * stage. The wish to hide is kept in m_IsHidden, so that it also holds for an animal that arrives
 * later.
 */
#include "island/creatures/EnvironmentBiologyBotCreator.h"

#include "design/island/EnvironmentBiologyData.h"
#include "design/island/VisitIslandData.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "island/creatures/EnvironmentBiologyBaseController.h"
#include "save/UserData.h"
#include "save/island/EnvironmentBiology.h"
#include "social/FriendManager.h"

COMPONENT(EnvironmentBiologyBotCreator, BASE(IslandHintSpot), FIELD(CreateId), FIELD(PosObject));

bool EnvironmentBiologyBotCreator::IsKnown() const { return static_cast<bool>(EnvironmentBiologyData::Find(CreateId)); }

bool EnvironmentBiologyBotCreator::IsOwned() const {
    if (!FriendManager::IsVisiting()) return Data::UserData::Instance()->EnvironmentBiology->IsPossesion(CreateId);
    const Shared<VisitIslandData> visited = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
    return visited && visited->IsPossesionEnvironment(CreateId);
}

void EnvironmentBiologyBotCreator::Come() {
    if (!Bot) StartTask(this, Create());
}

void EnvironmentBiologyBotCreator::Go() {
    // Cancels first, so that a load under way can't place an animal after this.
    m_Placer.Cancel();
    if (Bot) Destroy(Bot->GetSceneObject());
    Bot = nullptr;
}

Task<> EnvironmentBiologyBotCreator::Create() {
    // CreateId must be one that IsKnown accepts, because the template and the animation come from
    // its row.
    const auto info = EnvironmentBiologyData::Find(CreateId);
    const Ref<SceneObject> made =
        co_await m_Placer.Make(EnvironmentBiologyBaseController::AddressOf(info->templateid), PosObject);
    if (!made) co_return; // something else is wanted by now, or there is no such template
    Bot = made->GetComponent<EnvironmentBiologyBaseController>();
    // Without its controller, Bot would stay null and Go couldn't remove the object.
    if (!Bot) co_return Destroy(made);
    Bot->PlayAnimation(info->waitanimation);
    State = EnumState::Home;
    // An earlier call reached only the animals that existed then, so the state is applied again to
    // the new one.
    SetHidden(m_IsHidden);
}

void EnvironmentBiologyBotCreator::BeginWay() {
    const Ref<Animator> way = PosObject ? PosObject->GetComponent<Animator>() : nullptr;
    // Starts the current state again from its beginning.
    if (way) way->Play(way->CurrentState().ShortId, 0, 0);
}

void EnvironmentBiologyBotCreator::SetHidden(bool isHidden) {
    m_IsHidden = isHidden;
    // Animals that fly about as a sign of it are hidden, too, or they would cross the faces in a story.
    for (const auto& body : GetSceneObject()->GetComponents<EnvironmentBiologyBaseController>(Search::Below, true)) {
        // The camera check must be off while the animal is hidden, or its next update could show
        // it again.
        body->IsCheckInCamera = !isHidden;
        isHidden ? body->Hide() : body->Show();
    }
}
