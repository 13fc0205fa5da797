/*
 * Draws parts of the background picture a second time, fading in at the edges of the current
 * phase. Covered gives the strength for each direction, and Edge the place where the cover begins.
 * Draw and GetBounds both ask Shows first, because Whole uses the background and its sprite
 * without checking them.
 */
#include "puzzle/stage/PhaseCover.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"

COMPONENT(PhaseCover, BASE(Renderer), FIELD(Background));

bool PhaseCover::Shows() const {
    return Covered.Above + Covered.Below + Covered.Aside > 0 && Background && Background->GetSprite();
}

// Returns the area of the background in the scene.
Rect PhaseCover::Whole() const {
    const Ref<Transform> place = Background->GetTransform();
    const Vector2 size = Background->Size() * Vector2(place->LocalScale());
    // The pivot is a fraction of the size: at 0.5, a width of 10 around x = 0 begins at -5.
    return {Vector2(place->Position()) - Background->GetSprite()->Pivot() * size, size};
}

Bounds PhaseCover::GetBounds() const {
    if (!Shows()) return {};
    return Bounds::Between(Whole().Min(), Whole().Max());
}

void PhaseCover::Draw(engine::DrawList& list) {
    if (!Shows()) return;
    constexpr float Softness = 0.5f; // in cells
    const engine::Sprite& picture = *Background->GetSprite();
    const Rect whole = Whole(), part = picture.TexturePart();
    // Draws two strips along an edge: one that fades in, and one from there to the end of the background.
    const auto cover = [&](float strength, float edge, float end, bool isAside) {
        if (strength <= 0) return;
        // The fade runs outwards: from an edge at 4 to 4.5, and from one at -4 to -4.5.
        const float full = edge + (end > edge ? Softness : -Softness);
        const float from = isAside ? whole.Min().y : whole.Min().x, to = isAside ? whole.Max().y : whole.Max().x;
        const auto corner = [&](float along, float across, float alpha) {
            const Vector2 at = isAside ? Vector2(across, along) : Vector2(along, across);
            // Takes the point of the picture that the background shows at the same place, so that
            // the cover blends in with it.
            engine::Vertex vertex{at, part.Min() + (at - whole.Min()) / whole.Size() * part.Size()};
            // The strength has to lie between 0 and 1 to fit the byte; 0.5 gives 127.
            vertex.Tint.a = static_cast<uint8_t>(255 * strength * alpha);
            return vertex;
        };
        const engine::Vertex corners[] = {corner(from, edge, 0), corner(to, edge, 0),   corner(to, full, 1),
                                          corner(from, full, 1), corner(from, full, 1), corner(to, full, 1),
                                          corner(to, end, 1),    corner(from, end, 1)};
        list.AddQuads({picture.GetTexture().Get(), nullptr}, corners, 2, Background->GetColor());
    };
    cover(Covered.Above, Edge.y, whole.Max().y, false);
    cover(Covered.Below, -Edge.y, whole.Min().y, false);
    cover(Covered.Aside, Edge.x, whole.Max().x, true);
    cover(Covered.Aside, -Edge.x, whole.Min().x, true);
}
