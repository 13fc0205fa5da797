#include "island/creatures/EnvironmentBiologyBotCreator.h"

#include "assets/LocalizeManager.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "core/hooks/IslandHooks.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/island/VisitIslandData.h"
#include "engine/frame/Time.h"
#include "island/IslandFocus.h"
#include "island/creatures/EnvironmentBiologyBaseController.h"
#include "save/UserData.h"
#include "save/island/EnvironmentBiology.h"
#include "save/island/Island.h"
#include "social/FriendManager.h"

COMPONENT(EnvironmentBiologyBotCreator, FIELD(CreateId), FIELD(FlavorTextWordingKey), FIELD(HintDispProgressKey),
          FIELD(HintObjectDispProgressKey), FIELD(PosObject), FIELD(HintIcon), FIELD(HintObject),
          FIELD(HintHideObject));

using namespace Extensions;

static bool IsPassed(const Text& step) { return Data::UserData::Instance()->mIsland->IsPassedProgressKey(step); }

bool EnvironmentBiologyBotCreator::IsOwned() const {
    if (!FriendManager::IsVisiting()) return Data::UserData::Instance()->EnvironmentBiology->IsPossesion(CreateId);
    const Shared<VisitIslandData> visited = FriendManager::Instance()->GetFriendVisitIslandDataVisiting();
    return visited && visited->IsPossesionEnvironment(CreateId);
}

void EnvironmentBiologyBotCreator::Setup() {
    const bool isKnown = static_cast<bool>(EnvironmentBiologyData::Find(CreateId));
    const bool isOwned = isKnown && IsOwned(), hasSigns = isKnown && IsPassed(HintObjectDispProgressKey);
    const Text owner = FriendManager::IsVisiting() ? FriendManager::Instance()->FriendIdVisiting : Text("");
    SafeSetActive(HintObject, hasSigns);
    SafeSetActive(HintHideObject, hasSigns && !isOwned);
    if (!isOwned || owner != m_Owner) Remove();
    if (isOwned) {
        SafeSetActive(HintIcon, false);
        if (!Bot) StartTask(this, Create(owner));
        return;
    }
    const bool hints = isKnown && !FriendManager::IsVisiting() && IsPassed(HintDispProgressKey);
    if (!hints) State = EnumState::None;
    else if (State != EnumState::FlavorText) State = EnumState::HintIcon;
    ShowHint();
}

void EnvironmentBiologyBotCreator::Remove() {
    m_Placer.Cancel();
    if (Bot) Destroy(Bot->GetSceneObject());
    Bot = nullptr;
    State = State == EnumState::EnvironmentBiology ? EnumState::None : State;
}

Task<> EnvironmentBiologyBotCreator::Create(Text owner) {
    m_Owner = owner;
    State = EnumState::None;
    const auto info = EnvironmentBiologyData::Find(CreateId);
    const Ref<SceneObject> made =
        co_await m_Placer.Make(EnvironmentBiologyBaseController::AddressOf(info->templateid), PosObject);
    if (!made) co_return; // something else is wanted by now, or there is no such template
    Bot = made->GetComponent<EnvironmentBiologyBaseController>();
    if (!Bot) co_return Destroy(made);
    Bot->PlayAnimation(info->waitanimation);
    State = EnumState::EnvironmentBiology;
    SetHidden(m_IsHidden);
}

void EnvironmentBiologyBotCreator::SetHidden(bool isHidden) {
    m_IsHidden = isHidden;
    if (!Bot) return;
    Bot->IsCheckInCamera = !isHidden;
    isHidden ? Bot->Hide() : Bot->Show();
}

void EnvironmentBiologyBotCreator::ShowHint() { SafeSetActive(HintIcon, State == EnumState::HintIcon); }

void EnvironmentBiologyBotCreator::OnClickHint() {
    constexpr float HintSeconds = 4;
    if (State != EnumState::HintIcon || !IslandManager::HasInstance() || FriendManager::IsVisiting() ||
        !IslandManager::Instance()->Focus->IsDispIcon3D())
        return;
    State = EnumState::FlavorText;
    m_HintSeconds = HintSeconds;
    ShowHint();
    IslandHooks::ShowFlavorText(GetSceneObject(), LocalizeManager::GetWording(FlavorTextWordingKey), HintSeconds, true);
}

void EnvironmentBiologyBotCreator::OnUpdate() {
    if (State != EnumState::FlavorText || (m_HintSeconds -= Time::Delta()) > 0) return;
    State = EnumState::HintIcon;
    ShowHint();
}
