/*
 * Draws the sprite's shape marked as a mask, whatever masking the sprite itself was given.
 */
#include "engine/draw/SpriteMask.h"

#include "engine/draw/DrawList.h"

namespace engine {

COMPONENT(SpriteMask, BASE(SpriteRenderer));

void SpriteMask::Draw(DrawList& list) {
    list.SetMasking(SpriteMasking::IsMask);
    DrawShape(list);
}

} // namespace engine
