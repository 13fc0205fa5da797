#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class RectTransform;
}

// Fits the title to any shape of the window. The picture covers it, with the cat in its place, and texts and buttons
// keep the size that they have in a wide one.
class TitleLayout : public Component {
public:
    void OnEnable() override { Fit(); }
    void OnUpdate() override { Fit(); }

private:
    void Fit();

    Ref<RectTransform> Island, m_Screen, Banners;
    DESCRIBED(TitleLayout);
};
