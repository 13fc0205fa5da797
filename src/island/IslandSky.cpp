/*
 * Sets sun, moon and the tint of the island by the hour, and changes the sky's material for
 * stories. UpdateLight has to be called once a frame, because FallDark moves its fade on by one
 * frame's time. The tint goes from DaylightAt through FallDark to the camera. The sky's material
 * is separate from this: only Show writes to it.
 */
#include "island/IslandSky.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Light.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderSettings.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "island/IslandTime.h"

#include <algorithm>

namespace {

// The tint of everything on the island, by the hour. Nights stay bright enough to play.
constexpr std::pair<float, Color> Daylight[] = {
    {0, {0.56f, 0.63f, 0.86f}},
    {5, {0.56f, 0.63f, 0.86f}},
    {6, {0.92f, 0.80f, 0.84f}},
    {7.5f, {1, 1, 1}},
    {16.5f, {1, 1, 1}},
    {17.5f, {1, 0.90f, 0.82f}},
    {18.3f, {0.90f, 0.76f, 0.88f}},
    {19, {0.56f, 0.63f, 0.86f}},
    {24, {0.56f, 0.63f, 0.86f}},
};

// Blends between the last entry at or before the hour and the first one after it. At 5.5 the
// weight between the entries for 5 and 6 is 0.5, so red becomes 0.74. Hours outside the table get
// the night's colour.
Color DaylightAt(float hour) {
    const auto* after = std::ranges::find_if(Daylight, [&](const auto& entry) { return entry.first > hour; });
    if (after == std::begin(Daylight) || after == std::end(Daylight)) return Daylight[0].second;
    const auto& [from, before] = after[-1];
    return Lerp(before, after->second, (hour - from) / (after->first - from));
}

} // namespace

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
    FallDark(DaylightAt(hour));
    // Each light fades in during the first hour of its time, and out during the last one.
    if (sun) sun->SetIntensity(IntensitySunMax * std::clamp(std::min(hour - 6, 18 - hour), 0.0f, 1.0f));
    // A value that does not apply is 1, so it cannot lower the minimum: 18.5 gives 0.5 and 1, thus
    // half. By day the moon's intensity is full, but InitLight has switched it off.
    const float sinceDusk = hour >= 18 ? hour - 18 : 1, untilDawn = hour < 6 ? 6 - hour : 1;
    if (moon) moon->SetIntensity(IntensityMoonMax * (IsDay(hour) ? 1 : std::min({sinceDusk, untilDawn, 1.0f})));
}

void IslandSky::FallDark(Color daylight) {
    constexpr float Seconds = 1.5f;
    constexpr Color Dusk(0.62f, 0.56f, 0.8f);
    const Ref<Camera>& eye = mIsland.Camera;
    if (!eye) return;
    const float step = Time::RealDelta() / Seconds;
    // Moves towards Evening by at most one step and never past it, so going from 0 to 1 takes 1.5
    // seconds.
    m_Evening += std::clamp(Evening - m_Evening, -step, step);
    const Color now = Lerp(daylight, Dusk, m_Evening);
    if (now == eye->Daylight()) return;
    eye->SetDaylight(now);
    // The background is remembered once, before its first tint. Tinting the current background
    // instead would multiply the tints with each change.
    if (!m_Sea.HasValue()) m_Sea = eye->Background();
    eye->SetBackground(m_Sea.Value() * now);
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

void IslandSky::InitSky() {
    Show({.Tint = {0.36f, 0.62f, 0.9f}, .Light = {0.8f, 0.9f, 0.97f}, .Thickness = 1, .Exposure = 1});
}

void IslandSky::ChangeSkyColor(Color skyTint, Color skyLight, float atmosphereThickness, float exposure,
                               float nighttimeOnly) {
    const Shared<Material> sky = RenderSettings::Sky();
    // Only the first change since the last reset is remembered, so several in a row still lead
    // back to the sky before them.
    if (!m_Before.HasValue() && sky)
        m_Before = Look{sky->GetColor("_SkyTint"), sky->GetColor("_Skylight"), sky->GetFloat("_AtmosphereThickness"),
                        sky->GetFloat("_Exposure"), sky->GetFloat("_NighttimeOnly")};
    Show({skyTint, skyLight, atmosphereThickness, exposure, nighttimeOnly});
}

void IslandSky::ResetSkyColor() {
    if (m_Before.HasValue()) Show(m_Before.Value());
    // Forgetting the look lets the next change remember the sky afresh.
    m_Before = {};
}
