#pragma once

#include "engine/ui/LayoutItem.h"
#include "engine/values/Color.h"
#include "engine/values/Shared.h"
#include "engine/values/Vector2.h"

namespace engine {

class Canvas;
class DrawList;
class Material;

// The base class of everything that a canvas shows: images and texts. It fills its object's rectangle.
class Graphic : public LayoutItem {
public:
    static constexpr uint8_t Roles = IsLayoutItem | IsGraphic;

    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }
    // null means the standard material.
    const Shared<Material>& GetMaterial() const { return m_Material; }
    void SetMaterial(Shared<Material> material) { m_Material = std::move(material); }
    // Whether a tap ends here, or reaches the graphics behind.
    bool TakesTaps() const { return m_TakesTaps; }
    void SetTakesTaps(bool takes) { m_TakesTaps = takes; }

    // The canvas on which it is shown.
    Ref<Canvas> GetCanvas() const;

    // Adds its triangles to the list, in the coordinates of its rectangle; the list knows the position. Called in each
    // frame, so cache expensive results until the rectangle or a value changes.
    virtual void Draw(DrawList& /*list*/) {}
    // True if it fills its rectangle with a single colour.
    virtual bool IsPlainRect() const { return false; }

    // Called by the canvas: draws the graphic at its position.
    void Paint(DrawList& list, float opacity);
    // Called by widgets to show their state: fades to a tint, which is multiplied with the colour. The duration is in
    // real time.
    void FadeTint(const Color& tint, float seconds);

protected:
    // Gives the rectangle a size that doesn't depend on its parent.
    void SetFixedSize(Vector2 size);

private:
    Color Tint() const;

    Color m_Color = Color::White;
    Color m_Tint = Color::White, m_TintBefore = Color::White;
    double m_TintBegins = 0;
    float m_TintSeconds = 0;
    Shared<Material> m_Material;
    bool m_TakesTaps = true;

    DESCRIBED(Graphic);
};

} // namespace engine
