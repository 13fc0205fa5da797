/*
 * Turns a score into the things in front of a cat: one pile of bowls and one kind of food, with
 * the others hidden.
 */
#include "events/eating/EatingContestStageSet.h"

#include "engine/tween/TransformTweens.h"
#include "engine/values/Numbers.h"

#include <cmath>

COMPONENT(EatingContestStageSet, FIELD(dishes), FIELD(foods), FIELD(dishSteps), FIELD(foodStep), FIELD(foodStepBase));

int32_t EatingContestStageSet::getDishLevel(int32_t score) const {
    int32_t level = 0;
    // Counts the steps reached. With the default steps, 1200 points pass 500 and 1000, so the
    // level is 2 and Serve shows dishes[1]; below 500 there is no pile.
    for (const int32_t step : dishSteps) level += step <= score;
    return std::min(level, dishes.Count());
}

int32_t EatingContestStageSet::getFoodLevel(int32_t score) const {
    // With the defaults, the food changes every 3000 points and starts over after five: 7000 gives
    // 2, 16000 gives 0.
    return std::min(Mod(Div(score, foodStepBase), foodStep), foods.Count() - 1);
}

void EatingContestStageSet::Serve(int32_t score, bool isSeen) {
    constexpr float Grows = 0.3f;
    const int32_t dish = getDishLevel(score) - 1, food = getFoodLevel(score);
    for (int32_t i = 0; i < dishes.Count(); ++i) dishes[i]->SetActive(i == dish);
    for (int32_t i = 0; i < foods.Count(); ++i) foods[i]->SetActive(i == food);
    if (dish < 0 || !isSeen) return;
    const Ref<Transform> pile = dishes[dish]->GetTransform();
    pile->SetLocalScale({1, 0.3f, 1});
    TweenScale(pile, 1, Grows).SetEase(Ease::OutBack);
}

void EatingContestStageSet::PileUp(bool isRight) const {
    if (dishes.IsEmpty()) return;
    const Ref<Transform> piles = dishes[0]->GetTransform()->Parent();
    const Vector3 at = piles->LocalPosition();
    // The absolute value makes repeated calls harmless: the same side gives the same position.
    piles->SetLocalPosition({isRight ? std::abs(at.x) : -std::abs(at.x), at.y, at.z});
}
