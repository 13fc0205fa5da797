#include "engine/ui/Label.h"

#include "engine/draw/Material.h"

namespace engine {

COMPONENT(Label, BASE(Graphic), BASE(TextBlock), FIELD_AS(m_MoreMaterials, "MoreMaterials"));

LayoutSize Label::Measure(Axis axis) const {
    return {.Preferred = axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight()};
}

const Material* Label::MaterialOf(int number) const {
    const bool isOther = number > 0 && number <= m_MoreMaterials.Count();
    return (isOther ? m_MoreMaterials[number - 1] : GetMaterial()).Get();
}

} // namespace engine
