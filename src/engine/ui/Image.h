#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class Sprite;

// Shows a sprite.
class Image : public Graphic {
public:
    const Shared<Sprite>& GetSprite() const { return m_Sprite; }
    void SetSprite(Shared<Sprite> sprite) { m_Sprite = std::move(sprite); }
    // How much of it shows, 0 to 1.
    float FillAmount() const { return m_FillAmount; }
    void SetFillAmount(float amount);
    // Gives the rectangle the size of the sprite, one unit a pixel.
    void SetNativeSize();

private:
    Shared<Sprite> m_Sprite;
    float m_FillAmount = 1;

    DESCRIBED(Image);
};

} // namespace engine
