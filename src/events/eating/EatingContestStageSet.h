#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// The things in front of a cat: the food, which changes from time to time, and a pile of empty bowls, which grows with
// its score.
class EatingContestStageSet : public Component {
public:
    void Serve(int32_t score, bool isSeen); // if isSeen, the pile grows with an animation
    void PileUp(bool isRight) const;        // on which side of the food

private:
    int32_t getDishLevel(int32_t score) const;
    int32_t getFoodLevel(int32_t score) const;

    List<Ref<SceneObject>> dishes, foods;
    List<int32_t> dishSteps = {500, 1000, 1500, 2000, 3000, 4000};
    int32_t foodStep = 5, foodStepBase = 3000;
    DESCRIBED(EatingContestStageSet);
};
