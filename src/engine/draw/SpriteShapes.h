#pragma once

#include "engine/describe/Enum.h"
#include "engine/values/Color.h"
#include "engine/values/Rect.h"

namespace engine {

class DrawList;
class Material;
class Sprite;

// The direction in which a partly visible sprite grows. Clockwise starts at the top.
ENUM(SpriteFill, uint8_t, Right, Left, Up, Down, Clockwise);

// Add a sprite that fills the area: completely, sliced, or partly.
void AddSprite(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, const Color& color);
// "unitsPerPixel" scales the borders, unless the area is too small for them.
void AddSliced(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, float unitsPerPixel,
               const Color& color);
void AddFilled(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, SpriteFill fill,
               float amount, const Color& color);

} // namespace engine
