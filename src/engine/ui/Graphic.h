#pragma once

#include "engine/ui/LayoutItem.h"
#include "engine/values/Color.h"
#include "engine/values/Shared.h"
#include "engine/values/Vector2.h"

namespace engine {

class Canvas;
class DrawList;
class Material;

// Base of all that a canvas shows: pictures and texts. It fills its object's rectangle.
class Graphic : public LayoutItem {
public:
    static constexpr uint8_t Roles = IsLayoutItem | IsGraphic;

    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }
    // None stands for the usual way of drawing.
    const Shared<Material>& GetMaterial() const { return m_Material; }
    void SetMaterial(Shared<Material> material) { m_Material = std::move(material); }
    // Whether a tap ends here, or reaches what lies below.
    bool TakesTaps() const { return m_TakesTaps; }
    void SetTakesTaps(bool takes) { m_TakesTaps = takes; }

    // The one it is shown on.
    Ref<Canvas> GetCanvas() const;

    // Adds what it looks like, in the coordinates of its rectangle, whose place the list knows already. Runs for each
    // picture, so keep what is made for it until the rectangle or a value changes.
    virtual void Draw(DrawList& /*list*/) {}
    // Whether it fills its rectangle evenly.
    virtual bool IsPlainRect() const { return false; }

    // For the canvas: draws it at its place.
    void Paint(DrawList& list, float opacity);
    // For widgets, to show their state: multiplied with its colour, and reached within this real time.
    void FadeTint(const Color& tint, float seconds);

protected:
    // Makes the rectangle that large, whatever its parent's size is.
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
