#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "ui/effects/IFade.h"

namespace engine {
class Material;
}

// Covers the screen in the shape of the image on its object, from the brightest to the darkest pixels. The material
// needs the shader "Fade". With a Mask, it uncovers the images below it instead.
class FadeUI : public Component, public IFade {
public:
    float Range() const override { return m_Range; }
    void SetRange(float range) override;

private:
    float m_Range = 0;
    Shared<engine::Material> m_Material; // a copy, since the content's material is shared
    DESCRIBED(FadeUI);
};
