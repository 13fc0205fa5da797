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
Static<Set<Text>> s_Keywords;
} // namespace

Shared<Material> RenderSettings::Sky() {
    if (!s_Sky) {
        s_Sky = New<Material>(Shader::Find("Sky"));
        s_Sky->SetColor("_SkyTint", {0.36f, 0.62f, 0.9f});
        s_Sky->SetColor("_Skylight", {0.8f, 0.9f, 0.97f});
        s_Sky->SetFloat("_AtmosphereThickness", 1);
        s_Sky->SetFloat("_Exposure", 1);
    }
    return s_Sky;
}
void RenderSettings::SetSky(Shared<Material> sky) { s_Sky = std::move(sky); }

ShadowQuality RenderSettings::Shadows() { return s_Shadows; }
void RenderSettings::SetShadows(ShadowQuality quality) { s_Shadows = quality; }
float RenderSettings::ShadowDistance() { return s_ShadowDistance; }
void RenderSettings::SetShadowDistance(float distance) { s_ShadowDistance = distance; }

bool RenderSettings::HasKeyword(std::string_view name) { return s_Keywords.Contains(name); }
void RenderSettings::SetKeyword(std::string_view name, bool on) {
    if (on) s_Keywords.Add(name);
    else s_Keywords.Remove(name);
}

} // namespace engine
