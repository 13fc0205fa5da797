#pragma once

#include "engine/draw/Lighting.h"
#include "engine/objects/Component.h"

namespace engine {

// A sun shines everywhere along its object's z axis, a lamp in all directions around it, and a spot in a cone along the
// z axis.
ENUM(LightKind, uint8_t, Sun, Lamp, Spot);

// A light source for lit materials.
class Light : public Component {
public:
    Light();
    ~Light() override;

    LightKind Kind() const { return m_Kind; }
    void SetKind(LightKind kind) { m_Kind = kind; }
    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }
    float Intensity() const { return m_Intensity; }
    void SetIntensity(float intensity) { m_Intensity = intensity; }
    // The light ends at this distance. A sun has none.
    float Range() const { return m_Range; }
    void SetRange(float range) { m_Range = range; }

    // Returns the light at a place: one sun and the nearest lamps. If the scene has no sun, a soft default is used.
    static Lighting Around(Vector3 place);

private:
    LightKind m_Kind = LightKind::Lamp;
    Color m_Color = Color::White;
    float m_Intensity = 1;
    float m_Range = 10;
    float m_Angle = 30;

    DESCRIBED(Light);
};

} // namespace engine
