#pragma once

#include "engine/draw/SpriteShapes.h"
#include "engine/ui/Graphic.h"

namespace engine {

// How a sprite covers the rectangle: its borders keep their size, it shows in part, or all of it is stretched.
ENUM(ImageType, int32_t, Sliced = 0, Filled, Stretched);

// Shows a sprite, or a plain colour.
class Image : public Graphic {
public:
    const Shared<Sprite>& GetSprite() const { return m_Sprite; }
    void SetSprite(Shared<Sprite> sprite);
    ImageType Type() const { return m_Type; }
    void SetType(ImageType type) { m_Type = type; }

    // The visible share of a filled image, 0 to 1.
    float FillAmount() const { return m_FillAmount; }
    void SetFillAmount(float amount);
    // The direction in which a filled image grows.
    SpriteFill Fill() const { return m_Fill; }
    void SetFill(SpriteFill fill) { m_Fill = fill; }

    // Whether the sprite keeps its proportions and leaves a part of the rectangle empty.
    bool KeepsAspect() const { return m_KeepsAspect; }
    void SetKeepsAspect(bool keeps) { m_KeepsAspect = keeps; }
    // Gives the rectangle the size of the sprite, with one unit per pixel.
    void SetNativeSize();

    LayoutSize Measure(Axis axis) const override;
    void Draw(DrawList& list) override;
    bool IsPlainRect() const override { return !m_Sprite; }

private:
    Shared<Sprite> m_Sprite;
    ImageType m_Type = ImageType::Sliced;
    SpriteFill m_Fill = SpriteFill::Right;
    float m_FillAmount = 1;
    bool m_KeepsAspect = false;

    DESCRIBED(Image);
};

} // namespace engine
