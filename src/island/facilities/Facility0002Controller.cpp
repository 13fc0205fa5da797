#include "island/facilities/Facility0002Controller.h"

COMPONENT(Facility0002Controller, BASE(GiftFacilityController));

using Emotion = FacilityTargetPos::EnumEmotion;

GiftFacilityController::Script Facility0002Controller::Draw() const {
    return {.Fetches = {{"flower_pick_1", FlowerHalf}, {"flower_pick_2", FlowerFull}},
            .Carry = "flower_walk",
            .Send = "flower_send",
            .Receive = "flower_receive",
            .WalkOff = "flower_walk",
            .SendOff = "goodby_florist",
            .Happy = Emotion::WithFlower,
            .VeryHappy = Emotion::WithFlowerShine};
}
