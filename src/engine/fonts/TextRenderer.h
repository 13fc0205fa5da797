#pragma once

#include "engine/draw/Renderer.h"
#include "engine/fonts/TextBlock.h"

namespace engine {

// A text in the 3D scene. By default its letters are 1 unit high. Without a rectangle it extends from the object's
// position to the right and down, or according to its alignment.
//     m_HpText->SetText(std::to_string(hp));
class TextRenderer : public Renderer, public TextBlock {
public:
    TextRenderer() { SetFontSize(1); }

    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }

    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

private:
    const Component& Host() const override { return *this; }
    Color TextColor() const override { return m_Color; }
    const Material* MaterialOf(int number) const override;

    Color m_Color = Color::White;

    DESCRIBED(TextRenderer);
};

} // namespace engine
