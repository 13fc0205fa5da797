#include "island/facilities/Facility0004Controller.h"

#include "engine/values/Random.h"

COMPONENT(Facility0004Controller, BASE(GiftFacilityController));

using Emotion = FacilityTargetPos::EnumEmotion;

GiftFacilityController::Script Facility0004Controller::Draw() const {
    return {.Fetches = {{"weapon_pickup", Random::Value() < 0.5f ? Weapon01 : Weapon02}},
            .Carry = "weapon_carry",
            .Send = "weapon_send",
            .Receive = "weapon_receive",
            .WalkOff = "weapon_walk",
            .SendOff = "weapon_goodbye",
            .Happy = Emotion::WithWeapon,
            .VeryHappy = Emotion::WithWeaponShine};
}
