#pragma once

#include "engine/objects/Component.h"
#include "puzzle/results/WinEntries.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class RewardUnit;

// A goal on the path from the boat to the village: a gift on a shell, with a flag beside it.
class BeginnerEventUnitController : public Component {
public:
    enum class Place { Behind, Next, Ahead };
    void Celebrate(); // stamps the paw
    void Setup(int32_t level, const WinEntry& gift, Place place, bool isBest);

private:
    Ref<Image> Flag;
    Ref<Label> LevelText;
    Ref<RewardUnit> Reward;
    Ref<SceneObject> Stamp, Glow, FrameHighestGrade;
    Shared<Sprite> Reached, Coming, Next; // the flags of the three states
    DESCRIBED(BeginnerEventUnitController);
};
