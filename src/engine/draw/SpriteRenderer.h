#pragma once

#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteMasking.h"
#include "engine/draw/SpriteShapes.h"
#include "engine/values/Vector2.h"

namespace engine {

class Sprite;

// A sprite in the 3D scene.
class SpriteRenderer : public Renderer {
public:
    const Shared<Sprite>& GetSprite() const { return m_Sprite; }
    void SetSprite(Shared<Sprite> sprite) { m_Sprite = std::move(sprite); }
    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }

    // The size in which it is drawn. By default that of the sprite.
    Vector2 Size() const;
    void SetSize(Vector2 size);

    // Shows only this share of the sprite, from 0 to 1.
    void SetFill(SpriteFill fill, float amount) {
        m_Fill = fill;
        m_Amount = amount;
    }

    // How masks affect it.
    SpriteMasking Masking() const { return m_Masking; }
    void SetMasking(SpriteMasking masking) { m_Masking = masking; }

    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

protected:
    void DrawShape(DrawList& list) const;

private:
    Rect Area() const;

    Shared<Sprite> m_Sprite;
    Color m_Color = Color::White;
    Vector2 m_Size;
    bool m_HasSize = false;
    SpriteFill m_Fill = SpriteFill::Up;
    float m_Amount = 1;
    SpriteMasking m_Masking = SpriteMasking::None;

    DESCRIBED(SpriteRenderer);
};

} // namespace engine
