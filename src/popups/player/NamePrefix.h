#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// What a toggle offers to put before a player's name.
class NamePrefix : public Component {
public:
    int32_t PrefixId = 0;
    Ref<Label> Label;
    Text FormatData; // with the name in its place

private:
    void PlayTapSE(bool /*isOn*/) {} // the toggle sounds by itself
    DESCRIBED(NamePrefix);
};
