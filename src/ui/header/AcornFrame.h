#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// The player's acorns in a header.
class AcornFrame : public Component {
public:
    void OnUpdate() override;

private:
    Ref<Label> AcornNum;
    int32_t m_Shown = -1;
    DESCRIBED(AcornFrame);
};
