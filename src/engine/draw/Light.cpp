/*
 * Registers lights in a shared list while they exist, from which Around picks the first active sun
 * and the lamps whose reach comes closest to a place.
 */
#include "engine/draw/Light.h"

#include "engine/objects/Transform.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

COMPONENT(Light, FIELD_AS(m_Kind, "Kind"), FIELD_AS(m_Color, "Color"), FIELD_AS(m_Intensity, "Intensity"),
          FIELD_AS(m_Range, "Range"), FIELD_AS(m_Angle, "Angle"));

static std::vector<Light*>& All() {
    static std::vector<Light*> all;
    return all;
}

Light::Light() { All().push_back(this); }
Light::~Light() { std::erase(All(), this); }

Lighting Light::Around(Vector3 place) {
    Lighting lighting;
    std::vector<std::pair<float, const Light*>> lamps;
    bool hasSun = false;
    for (const Light* light : All()) {
        if (!light->IsOn() || !light->IsLive()) continue;
        if (light->m_Kind != LightKind::Sun) {
            // Sorts by the distance to the edge of the range, not to the centre: a lamp 12 away
            // with range 10 gets 2 and comes before one 5 away with range 1, which gets 4.
            lamps.push_back({Distance(light->GetTransform()->Position(), place) - light->m_Range, light});
        } else if (!std::exchange(hasSun, true)) {
            // Later suns are skipped. Without a sun, the defaults of Lighting stay.
            lighting.SunDirection = light->GetTransform()->Forward();
            lighting.Sun = light->m_Color * light->m_Intensity;
        }
    }
    std::stable_sort(lamps.begin(), lamps.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (size_t i = 0; i < std::min(lamps.size(), std::size(lighting.Lamps)); ++i) {
        const Light& light = *lamps[i].second;
        Lighting::Lamp& lamp = lighting.Lamps[i];
        lamp.Position = light.GetTransform()->Position();
        lamp.Range = light.m_Range;
        lamp.Light = light.m_Color * light.m_Intensity;
        if (light.m_Kind != LightKind::Spot) continue;
        lamp.Direction = light.GetTransform()->Forward();
        // The angle spans the whole cone, so its half is compared: 30 degrees give the cosine of
        // 15, about 0.966. Other lamps keep -2, which is below any cosine.
        lamp.Edge = std::cos(std::clamp(light.m_Angle, 0.0f, 360.0f) / 360 * std::numbers::pi_v<float>);
    }
    return lighting;
}

} // namespace engine
