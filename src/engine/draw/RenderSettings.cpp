/*
 * Keeps the global render settings in statics of this file. The shadow values are plain storage,
 * while the sky's material is created when it is first requested.
 */
#include "engine/draw/RenderSettings.h"

#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/values/Set.h"
#include "engine/values/Static.h"

namespace engine {

namespace {
Static<Shared<Material>> s_Sky;
Static<ShadowQuality> s_Shadows{ShadowQuality::HardOnly};
Static<float> s_ShadowDistance{50};
} // namespace

Shared<Material> RenderSettings::Sky() {
    // Later calls return the same material, so a change made by one caller shows up for the
    // others.
    if (!s_Sky) {
        s_Sky = New<Material>(Shader::Find("Sky"));
        s_Sky->SetColor("_SkyTint", {0.36f, 0.62f, 0.9f});
        s_Sky->SetColor("_Skylight", {0.8f, 0.9f, 0.97f});
        s_Sky->SetFloat("_AtmosphereThickness", 1);
        s_Sky->SetFloat("_Exposure", 1);
    }
    return s_Sky;
}

ShadowQuality RenderSettings::Shadows() { return s_Shadows; }
void RenderSettings::SetShadows(ShadowQuality quality) { s_Shadows = quality; }
float RenderSettings::ShadowDistance() { return s_ShadowDistance; }
void RenderSettings::SetShadowDistance(float distance) { s_ShadowDistance = distance; }

} // namespace engine
