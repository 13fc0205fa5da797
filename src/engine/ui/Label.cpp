/*
 * Connects the text block, which lays out and draws the text, with the graphic, which supplies
 * colour, material and place on the canvas.
 */
#include "engine/ui/Label.h"

#include "engine/draw/Material.h"
#include "engine/ui/Canvas.h"

namespace engine {

COMPONENT(Label, BASE(Graphic), BASE(TextBlock), FIELD_AS(m_MoreMaterials, "MoreMaterials"));

LayoutSize Label::Measure(Axis axis) const {
    // Sets no minimum, so only the preferred size reflects the text.
    return {.Preferred = axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight()};
}

Text Label::LinkUnder(Vector2 screenPoint) const {
    const Ref<Canvas> canvas = GetCanvas();
    return canvas ? LinkAt(canvas->FromScreen(screenPoint, GetTransform())) : nullptr;
}

const Material* Label::MaterialOf(int number) const {
    // Number 1 means the first entry of the list. Zero and numbers beyond the list fall back to
    // the label's own material.
    const bool isOther = number > 0 && number <= m_MoreMaterials.Count();
    return (isOther ? m_MoreMaterials[number - 1] : GetMaterial()).Get();
}

} // namespace engine
