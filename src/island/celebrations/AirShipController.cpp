/*
 * Keeps the airship, its chest and the expedition's sign in line with the saved expedition. Init
 * chooses between back, away and idle whenever the object is enabled, and OnUpdate notices when
 * the time runs out while the airship is away.
 */
#include "island/celebrations/AirShipController.h"

#include "core/DateTimeUtil.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "island/signs/Icon3DExpeditionController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"

COMPONENT(AirShipController, BASE(PostAirShipController), FIELD(AnimeTreasure));

static const Data::User::Mewkin& Save() { return *Data::UserData::Instance()->mMewkin; }

bool AirShipController::IsBack() {
    // As long as the time isn't known, the expedition counts as still under way.
    return Save().IsDeparture && DateTimeUtil::IsTimeKnown() &&
           DateTime::FromBinary(Save().ExpeditionReturningTime) < DateTimeUtil::Now();
}

void AirShipController::Init() {
    const Ref<Icon3DExpeditionController> sign = Icon3DExpeditionController::Current();
    // Must come first, since IsDeparture is still set in the save when the expedition is back.
    if (IsBack()) return ComeBack();
    SetActivateTreasure(false);
    Save().IsDeparture ? BeAway() : Idle();
    if (sign) Save().IsDeparture ? sign->SetExploring() : sign->SetReady();
}

void AirShipController::ComeBack() {
    Arrival();
    SetActivateTreasure(true);
    if (const Ref<Icon3DExpeditionController> sign = Icon3DExpeditionController::Current()) sign->SetResult();
}

void AirShipController::SetActivateTreasure(bool isShown) { Extensions::SafeSetActive(AnimeTreasure, isShown); }

void AirShipController::OnUpdate() {
    if (PostAirShipController::IsDeparture() && IsBack()) ComeBack();
}
