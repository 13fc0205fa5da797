/*
 * Has one resident hand out a weapon at each place, and draws anew for every script which of the
 * two it is.
 */
#include "island/facilities/Facility0004Controller.h"

#include "engine/values/Random.h"
#include "island/residents/IslandResidents.h"

COMPONENT(Facility0004Controller, BASE(GiftFacilityController));

using Emotion = FacilityTargetPos::EnumEmotion;

GiftFacilityController::Host Facility0004Controller::FindHost(int32_t /*index*/) const {
    return IslandManager::Instance()->Residents->GetMewkinResidentFromMewkinId(HelperId);
}

GiftFacilityController::Script Facility0004Controller::Draw() const {
    // The first fetch is just a walk of 1.7 seconds. The second has no walk and picks up the
    // weapon, each kind with a chance of one half.
    return {.Fetches = {{0, 1.7f}, {1, 0, "weapon_pickup", Random::Value() < 0.5f ? Weapon01 : Weapon02}},
            .Carry = "weapon_carry",
            .Send = "weapon_send",
            .Receive = "weapon_receive",
            .WalkOff = "weapon_walk",
            .SendOff = "weapon_goodbye",
            .Happy = Emotion::WithWeapon,
            .VeryHappy = Emotion::WithWeaponShine};
}
