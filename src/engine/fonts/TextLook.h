#pragma once

#include "engine/values/Color.h"
#include "engine/values/Vector2.h"

namespace engine {

class Material;

// The properties of materials with the shader "Text". Lengths are in units of the font size:
//     const Shared<Material> outlined = New<Material>(Shader::Find("Text"));
//     outlined->SetColor("_OutlineColor", brown);
//     outlined->SetFloat("_OutlineWidth", 0.08f);
//     label->SetMaterial(outlined);
struct TextLook {
    float Weight = 0;         // "_Weight": thickens the letters
    float OutlineWidth = 0;   // "_OutlineWidth", up to 0.13
    Color Outline;            // "_OutlineColor"
    Vector2 ShadowOffset;     // "_ShadowX" and "_ShadowY"
    float ShadowSoftness = 0; // "_ShadowSoftness", up to 0.13
    Color Shadow{0, 0, 0, 0}; // "_ShadowColor"; the shadow is as wide as the outline

    TextLook() = default;
    // null means plain text.
    explicit TextLook(const Material* material);
};

} // namespace engine
