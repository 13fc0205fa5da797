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

// An item that the player would lose by giving up the stage.
class UnitLostItemController : public Component {
public:
    void Setup(const LostReward& lost);

private:
    Callback<Shared<Sprite>> Taker(); // receives the icon

    Ref<Image> Icon;
    Ref<Label> NumText;
    Ref<PowUpItemBox> PowUpBonus; // the boosters of a power-up level
    DESCRIBED(UnitLostItemController);
};
