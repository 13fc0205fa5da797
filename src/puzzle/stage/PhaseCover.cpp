#include "puzzle/stage/PhaseCover.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"

COMPONENT(PhaseCover, BASE(Renderer), FIELD(Background));

bool PhaseCover::Shows() const { return (IsAbove || IsBelow) && Background && Background->GetSprite(); }

// The background in the scene.
Rect PhaseCover::Whole() const {
    const Ref<Transform> place = Background->GetTransform();
    const Vector2 size = Background->Size() * Vector2(place->LocalScale());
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
    const auto corner = [&](float x, float y, uint8_t alpha) {
        const Vector2 at(x, y);
        engine::Vertex vertex{at, part.Min() + (at - whole.Min()) / whole.Size() * part.Size()};
        vertex.Tint.a = alpha;
        return vertex;
    };
    const auto cover = [&](float edge, float end) {
        const float left = whole.Min().x, right = whole.Max().x, full = edge + (end > edge ? Softness : -Softness);
        const engine::Vertex corners[] = {corner(left, edge, 0),   corner(right, edge, 0),  corner(right, full, 255),
                                          corner(left, full, 255), corner(left, full, 255), corner(right, full, 255),
                                          corner(right, end, 255), corner(left, end, 255)};
        list.AddQuads({picture.GetTexture().Get(), nullptr}, corners, 2);
    };
    if (IsAbove) cover(Edge, whole.Max().y);
    if (IsBelow) cover(-Edge, whole.Min().y);
}
