#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "ui/effects/IFade.h"

namespace engine {
class Material;
}

// Covers the screen in the shape of the picture beside it: its brightest places first, and its darkest last. Its
// material has the shader "Fade". With a Mask it uncovers the pictures below it instead.
class FadeUI : public Component, public IFade {
public:
    float Range() const override { return m_Range; }
    void SetRange(float range) override;

private:
    float m_Range = 0;
    Shared<engine::Material> m_Material; // others share the one of the content
    DESCRIBED(FadeUI);
};
