#include "engine/draw/SpriteShapes.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"

namespace engine {

namespace {

Brush BrushOf(const Sprite& sprite, const Material* look) { return {sprite.GetTexture().Get(), look}; }

// The part of a rectangle between two of its points, given as shares of its size.
Rect PartOf(const Rect& whole, Vector2 from, Vector2 to) {
    return Rect::Between(whole.Min() + whole.Size() * from, whole.Min() + whole.Size() * to);
}

void AddClockwise(DrawList& list, const Brush& brush, const Rect& area, const Rect& part, float amount,
                  const Color& color) {
    constexpr float QuarterTurn = 1.5707964f;
    Vertex corners[16];
    size_t quads = 0;
    const auto add = [&](Vector2 at) { // from -1 to 1
        const Vector2 share = (at + Vector2::One) / 2;
        corners[quads].Position = area.Min() + area.Size() * share;
        corners[quads++].TexturePoint = part.Min() + part.Size() * share;
    };
    // The middles of the sides and the corners behind them, from the top on.
    const Vector2 sides[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}}, edges[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, 1}};
    for (int i = 0; i < 4 && amount * 4 > static_cast<float>(i); ++i) {
        const float angle = std::min(1.0f, amount * 4 - static_cast<float>(i)) * QuarterTurn;
        const Vector2 side = sides[i], next = sides[(i + 1) % 4];
        const bool isBeforeCorner = angle < QuarterTurn / 2;
        const Vector2 end =
            isBeforeCorner ? side + next * std::tan(angle) : next + side * std::tan(QuarterTurn - angle);
        add({0, 0});
        add(side);
        add(isBeforeCorner ? end : edges[i]);
        add(end);
    }
    list.AddQuads(brush, corners, quads / 4, color);
}

} // namespace

void AddSprite(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, const Color& color) {
    if (!sprite.GetTexture()) return;
    list.AddRect(BrushOf(sprite, look), area, sprite.TexturePart(), color);
}

void AddSliced(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, float unitsPerPixel,
               const Color& color) {
    if (!sprite.GetTexture()) return;
    const Vector4 border = sprite.Border();
    const Vector2 lower(border.x, border.y), upper(border.z, border.w), pixels = sprite.Area().Size();
    const Rect part = sprite.TexturePart();
    const Vector2 wanted = (lower + upper) * unitsPerPixel;
    // Borders that do not fit share the place that there is.
    const Vector2 scale(unitsPerPixel * (wanted.x > area.width ? area.width / wanted.x : 1),
                        unitsPerPixel * (wanted.y > area.height ? area.height / wanted.y : 1));
    const Vector2 places[] = {area.Min(), area.Min() + lower * scale, area.Max() - upper * scale, area.Max()};
    const Vector2 points[] = {part.Min(), part.Min() + part.Size() * (lower / pixels),
                              part.Max() - part.Size() * (upper / pixels), part.Max()};
    Vertex corners[36];
    size_t quads = 0;
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            if (places[x].x >= places[x + 1].x || places[y].y >= places[y + 1].y) continue;
            for (const auto& [right, up] : {std::pair(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
                corners[quads].Position = {places[x + right].x, places[y + up].y};
                corners[quads++].TexturePoint = {points[x + right].x, points[y + up].y};
            }
        }
    list.AddQuads(BrushOf(sprite, look), corners, quads / 4, color);
}

void AddFilled(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, SpriteFill fill,
               float amount, const Color& color) {
    if (!sprite.GetTexture()) return;
    const Brush brush = BrushOf(sprite, look);
    const Rect part = sprite.TexturePart();
    if (fill == SpriteFill::Clockwise) return AddClockwise(list, brush, area, part, amount, color);
    Vector2 from(0, 0), to(1, 1);
    if (fill == SpriteFill::Right) to.x = amount;
    else if (fill == SpriteFill::Left) from.x = 1 - amount;
    else if (fill == SpriteFill::Up) to.y = amount;
    else from.y = 1 - amount;
    list.AddRect(brush, PartOf(area, from, to), PartOf(part, from, to), color);
}

} // namespace engine
