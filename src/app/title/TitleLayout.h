#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class RectTransform;
}

// Adapts the title to the window. The picture covers the window, with the cat at a fixed place above the play button.
// Texts and buttons keep their size on wide windows.
class TitleLayout : public Component {
public:
    void OnEnable() override { Fit(); }
    void OnUpdate() override { Fit(); }

private:
    void Fit();

    Ref<RectTransform> Island, m_Screen, Banners;
    DESCRIBED(TitleLayout);
};
