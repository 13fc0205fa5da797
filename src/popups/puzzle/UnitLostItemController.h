#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class PowUpItemBox;
struct LostReward;

// One of the things that the player would lose.
class UnitLostItemController : public Component {
public:
    void Setup(const LostReward& lost);

private:
    Callback<Shared<Sprite>> Taker(); // of its picture

    Ref<Image> Icon;
    Ref<Label> NumText;
    Ref<PowUpItemBox> PowUpBonus; // the boosters of a level
    DESCRIBED(UnitLostItemController);
};
