#pragma once

#include "engine/draw/Lighting.h"
#include "engine/objects/Component.h"

namespace engine {

// A sun lights everything along its object's z axis, a lamp what lies around it, and a spot what lies in a cone along
// that axis.
ENUM(LightKind, uint8_t, Sun, Lamp, Spot);

// Shines on what has lit materials.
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
    // Beyond it there is no light; a sun has none.
    float Range() const { return m_Range; }
    void SetRange(float range) { m_Range = range; }

    // What shines around a place: one sun and the nearest lamps. Without a sun in the scene there is a soft one.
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
