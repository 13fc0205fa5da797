#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// An item with its number, which is hidden for a single one.
class ItemIcon : public Component {
public:
    void SetData(int32_t id, int32_t val);

private:
    Ref<Image> Icon;
    Ref<Label> NumText;
    DESCRIBED(ItemIcon);
};
