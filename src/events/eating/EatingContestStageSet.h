#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// What stands before one cat at its table: the food, which changes from time to time, and its empty bowls, which pile
// up the more it has eaten.
class EatingContestStageSet : public Component {
public:
    void Serve(int32_t score, bool isSeen); // the pile grows before the player's eyes
    void PileUp(bool isRight) const;        // of the food

private:
    int32_t getDishLevel(int32_t score) const;
    int32_t getFoodLevel(int32_t score) const;

    List<Ref<SceneObject>> dishes, foods;
    List<int32_t> dishSteps = {500, 1000, 1500, 2000, 3000, 4000};
    int32_t foodStep = 5, foodStepBase = 3000;
    DESCRIBED(EatingContestStageSet);
};
