#include "island/IslandSky.h"

#include "engine/draw/Light.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderSettings.h"
#include "engine/objects/Transform.h"
#include "island/IslandTime.h"

#include <algorithm>

static bool IsDay(float hour) { return hour >= 6 && hour < 18; }

void IslandSky::InitLight() {
    const bool isDay = IsDay(IslandTime::Hour());
    if (mIsland.LightSun) mIsland.LightSun->SetEnabled(isDay);
    if (mIsland.LightMoon) mIsland.LightMoon->SetEnabled(!isDay);
}

void IslandSky::UpdateLight() {
    const Ref<Light>&sun = mIsland.LightSun, &moon = mIsland.LightMoon;
    const float hour = IslandTime::Hour();
    const auto turn = [](const Ref<Light>& light, float degrees) {
        const Vector3 angles = light->GetTransform()->LocalEulerAngles();
        if (angles.y != degrees) light->GetTransform()->SetLocalEulerAngles({angles.x, degrees, angles.z});
    };
    if (sun && moon) {
        turn(sun, mIsland.Clock->SunRotation);
        turn(moon, mIsland.Clock->MoonRotation);
    }
    InitLight();
    // Each rises within an hour. The sun is gone when its day ends, the moon lasts an hour before the day.
    if (sun) sun->SetIntensity(IntensitySunMax * std::clamp(std::min(hour - 6, 18 - hour), 0.0f, 1.0f));
    const float sinceDusk = hour >= 18 ? hour - 18 : 1, untilDawn = hour < 6 ? 6 - hour : 1;
    if (moon) moon->SetIntensity(IntensityMoonMax * (IsDay(hour) ? 1 : std::min({sinceDusk, untilDawn, 1.0f})));
}

void IslandSky::Show(const Look& look) {
    const Shared<Material> sky = RenderSettings::Sky();
    if (!sky) return;
    sky->SetColor("_SkyTint", look.Tint);
    sky->SetColor("_Skylight", look.Light);
    sky->SetFloat("_AtmosphereThickness", look.Thickness);
    sky->SetFloat("_Exposure", look.Exposure);
    sky->SetFloat("_NighttimeOnly", look.Nighttime);
}

void IslandSky::ChangeSkyColor(Color skyTint, Color skyLight, float atmosphereThickness, float exposure,
                               float nighttimeOnly) {
    const Shared<Material> sky = RenderSettings::Sky();
    if (!m_Before.HasValue() && sky)
        m_Before = Look{sky->GetColor("_SkyTint"), sky->GetColor("_Skylight"), sky->GetFloat("_AtmosphereThickness"),
                        sky->GetFloat("_Exposure"), sky->GetFloat("_NighttimeOnly")};
    Show({skyTint, skyLight, atmosphereThickness, exposure, nighttimeOnly});
}

void IslandSky::ResetSkyColor() {
    if (m_Before.HasValue()) Show(m_Before.Value());
    m_Before = {};
}
