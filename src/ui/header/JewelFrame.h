#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The player's jewels in the header.
class JewelFrame : public Component {
public:
    Ref<Transform> IconTransform() const;
    void OnUpdate() override;

private:
    Ref<Label> JewelNum;
    Ref<Image> JewelIcon;
    int32_t m_Shown = -1;
    DESCRIBED(JewelFrame);
};
