#pragma once

#include "engine/fonts/TextBlock.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows a text on a canvas:
//     m_Title->SetText("<size=150%>" + name + "</size>");
class Label : public Graphic, public TextBlock {
public:
    // Materials for tags such as <material=2>; 0 is the label's own material.
    const List<Shared<Material>>& MoreMaterials() const { return m_MoreMaterials; }
    void SetMoreMaterials(List<Shared<Material>> materials) { m_MoreMaterials = std::move(materials); }

    // Returns the id of the link at this point of the screen, or an empty text.
    Text LinkUnder(Vector2 screenPoint) const;

    void Draw(DrawList& list) override { DrawText(list); }
    LayoutSize Measure(Axis axis) const override;

private:
    const Component& Host() const override { return *this; }
    Color TextColor() const override { return GetColor(); }
    const Material* MaterialOf(int number) const override;
    void SizeChanged() override { MeasureChanged(); }

    List<Shared<Material>> m_MoreMaterials = List<Shared<Material>>::Empty();

    DESCRIBED(Label);
};

} // namespace engine
