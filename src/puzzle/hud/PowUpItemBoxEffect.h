#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// The box of the power-up challenge opens in front of the board, with the pieces that it is about to bring.
class PowUpItemBoxEffect : public Component {
public:
    void Init(int32_t level); // empty below 1

private:
    List<Ref<Image>> Items;
    DESCRIBED(PowUpItemBoxEffect);
};
