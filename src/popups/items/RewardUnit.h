#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// An item in a row of rewards, with its number or another text.
class RewardUnit : public Component {
public:
    void Show(int32_t itemId, int32_t num);
    void Show(int32_t itemId, const Text& text);

private:
    Ref<Image> Icon;
    Ref<Label> Num;
    DESCRIBED(RewardUnit);
};
