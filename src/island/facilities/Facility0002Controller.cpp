/*
 * Draws the script of a visit: which bed comes first, and the times that follow from it.
 */
#include "island/facilities/Facility0002Controller.h"

#include "engine/values/Random.h"

COMPONENT(Facility0002Controller, BASE(GiftFacilityController));

using Emotion = FacilityTargetPos::EnumEmotion;

// The host walks from one bed to the other, in a random order.
GiftFacilityController::Script Facility0002Controller::Draw() const {
    constexpr float Way[] = {1.7f, 1.0f}, Between = 2.1f;
    // Way[i] is the walk between the host's place and bed i. With first = 1 the walks take 1.0
    // seconds to bed 1, 2.1 between the beds and 1.7 back from bed 0.
    const int32_t first = Random::Range(0, 2), second = 1 - first;
    return {
        .Fetches = {{first, Way[first], "flower_pick_1", FlowerHalf}, {second, Between, "flower_pick_2", FlowerFull}},
        .SecondsBack = Way[second],
        .Carry = "flower_walk",
        .Send = "flower_send",
        .Receive = "flower_receive",
        .WalkOff = "flower_walk",
        .SendOff = "goodby_florist",
        .Idle = "idle_florist",
        .Happy = Emotion::WithFlower,
        .VeryHappy = Emotion::WithFlowerShine,
        .IsHappyAtOnce = false};
}
