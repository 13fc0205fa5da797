#pragma once

#include "engine/describe/Enum.h"
#include "engine/values/Color.h"
#include "engine/values/Rect.h"

namespace engine {

class DrawList;
class Material;
class Sprite;

// Where a sprite that shows in part grows to. Clockwise begins at the top.
ENUM(SpriteFill, uint8_t, Right, Left, Up, Down, Clockwise);

// Add a sprite that covers the area: whole, with borders that keep their size, or in part.
void AddSprite(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, const Color& color);
// One pixel of the border is so many units wide, unless the area is too small for that.
void AddSliced(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, float unitsPerPixel,
               const Color& color);
void AddFilled(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, SpriteFill fill,
               float amount, const Color& color);

} // namespace engine
