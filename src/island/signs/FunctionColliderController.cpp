/*
 * Twice a second, switches an icon on or off to match whether the player has the feature, and for
 * DressUp also a badge for news. A change in the save is therefore seen up to half a second late.
 */
#include "island/signs/FunctionColliderController.h"

#include "engine/frame/Time.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"

COMPONENT(FunctionColliderController, FIELD(Function), FIELD(Icon), FIELD(Notice));

void FunctionColliderController::OnUpdate() {
    using Feature = FunctionReleaseManager::eFunction;
    constexpr float SecondsBetween = 0.5f;
    m_UntilLook -= Time::Delta();
    if (m_UntilLook > 0) return;
    m_UntilLook = SecondsBetween;
    const auto show = [](const Ref<SceneObject>& what, bool shows) {
        if (what && what->IsActive() != shows) what->SetActive(shows);
    };
    const bool hasSpot = Function != Feature::Acorn; // the icon for acorns never shows
    show(Icon, hasSpot && FunctionReleaseManager::Instance()->IsReleaseFunction(Function));
    // For other features the badge keeps whatever state it has in the scene.
    if (Function == Feature::DressUp) show(Notice, Data::UserData::Instance()->mDressUp->CheckNoticeAll());
}
