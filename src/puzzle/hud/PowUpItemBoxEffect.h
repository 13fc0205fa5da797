#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// Shows the box of the power-up challenge, which opens in front of the board, and the boosters in it.
class PowUpItemBoxEffect : public Component {
public:
    void Init(int32_t level); // below 1 the box is empty

private:
    List<Ref<Image>> Items;
    DESCRIBED(PowUpItemBoxEffect);
};
