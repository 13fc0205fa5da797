#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// A toggle that offers to put a prefix before the player's name.
class NamePrefix : public Component {
public:
    int32_t PrefixId = 0;
    Ref<Label> Label;
    Text FormatData; // format string: the prefix, with a placeholder for the name

private:
    void PlayTapSE(bool /*isOn*/) {} // empty, because the toggle plays its own sound
    DESCRIBED(NamePrefix);
};
