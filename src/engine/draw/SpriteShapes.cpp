/*
 * Turns a sprite into textured rectangles or quads for a draw list. A plain sprite is one
 * rectangle. A sliced one is cut into up to nine parts by one Cuts for each axis, which AddSlices
 * combines. A partial one is cropped, or cut like a clock face. Positions and texture coordinates
 * are cropped by the same share, so the picture isn't squeezed while it grows.
 */
#include "engine/draw/SpriteShapes.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"

namespace engine {

namespace {

Brush BrushOf(const Sprite& sprite, const Material* look) { return {sprite.GetTexture().Get(), look}; }

// Returns the part of a rectangle between two points, which are relative to its size.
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
    // The centres of the sides and the following corners, clockwise from the top.
    const Vector2 sides[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}}, edges[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, 1}};
    for (int i = 0; i < 4 && amount * 4 > static_cast<float>(i); ++i) {
        const float angle = std::min(1.0f, amount * 4 - static_cast<float>(i)) * QuarterTurn;
        const Vector2 side = sides[i], next = sides[(i + 1) % 4];
        const bool isBeforeCorner = angle < QuarterTurn / 2;
        // Up to 45 degrees, the end lies on the side where the quarter starts, and then on the
        // next one. After the full quarter turn the tangent is 0, so the end is the centre of the
        // next side.
        const Vector2 end =
            isBeforeCorner ? side + next * std::tan(angle) : next + side * std::tan(QuarterTurn - angle);
        add({0, 0});
        add(side);
        // Before the corner, the end is used twice, which makes the quad a triangle.
        add(isBeforeCorner ? end : edges[i]);
        add(end);
    }
    list.AddQuads(brush, corners, quads / 4, color);
}

// Where a sprite with borders is cut along one axis, and the texture coordinates of each part.
struct Cuts {
    // Each part has its own start and end in the texture, because the middle can be narrowed and
    // then no longer adjoins the borders.
    float Place[4], Texture[3][2];

    Cuts(float place, float size, float texture, float textureSize, float lower, float upper, float pixels,
         float unitsPerPixel) {
        // Borders that don't fit share the available room.
        const float wanted = (lower + upper) * unitsPerPixel;
        // Two borders of 10 pixels in a size of 10, at one unit per pixel, get a scale of 0.5:
        // each takes 5 and the middle is empty.
        const float scale = unitsPerPixel * (wanted > size ? size / wanted : 1);
        const float end = place + size, textureEnd = texture + textureSize;
        const float places[] = {place, place + lower * scale, end - upper * scale, end};
        const float points[] = {texture, texture + textureSize * lower / pixels,
                                textureEnd - textureSize * upper / pixels, textureEnd};
        std::copy_n(places, 4, Place);
        for (int part = 0; part < 3; ++part) std::copy_n(points + part, 2, Texture[part]);
        // If there is little room in the middle, it shows less of the texture, because the outlines disappear in its
        // smaller mipmaps.
        constexpr float Densest = 2;
        // A middle of 40 pixels drawn 10 units wide, at one unit per pixel, gives 20 against 40. A
        // quarter is cut from each end, so 20 pixels remain, two for each unit.
        const float drawn = (Place[2] - Place[1]) * Densest, whole = (pixels - lower - upper) * unitsPerPixel;
        if (drawn >= whole) return;
        const float cut = (points[2] - points[1]) * (1 - drawn / whole) / 2;
        Texture[1][0] += cut;
        Texture[1][1] -= cut;
    }

    // Keeps only the part between these positions.
    void Crop(float from, float to) {
        // The new texture coordinates depend on the uncropped places, which the next line
        // overwrites.
        const Cuts whole = *this;
        for (float& place : Place) place = std::clamp(place, from, to);
        for (int part = 0; part < 3; ++part) {
            const float start = whole.Place[part], length = whole.Place[part + 1] - start;
            const auto& [first, last] = whole.Texture[part];
            // A part from 0 to 10 that is cropped at 4 keeps the first 40 percent of its texture.
            // A part without length would divide by 0, so it takes its first coordinate.
            for (int i = 0; i < 2; ++i)
                Texture[part][i] = first + (length > 0 ? (Place[part + i] - start) / length : 0) * (last - first);
        }
    }
};

void AddSlices(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, const Rect& shown,
               float unitsPerPixel, const Color& color) {
    const Vector4 border = sprite.Border();
    const Rect part = sprite.TexturePart();
    const Vector2 pixels = sprite.Area().Size();
    Cuts x(area.x, area.width, part.x, part.width, border.x, border.z, pixels.x, unitsPerPixel);
    Cuts y(area.y, area.height, part.y, part.height, border.y, border.w, pixels.y, unitsPerPixel);
    // The cuts are made for the whole area and cropped afterwards, so the borders keep their size
    // while a fill grows.
    if (shown != area) {
        x.Crop(shown.Min().x, shown.Max().x);
        y.Crop(shown.Min().y, shown.Max().y);
    }
    Vertex corners[36];
    size_t quads = 0;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            // Skips parts without width or height, such as missing borders, a middle without room,
            // and what was cropped away.
            if (x.Place[column] >= x.Place[column + 1] || y.Place[row] >= y.Place[row + 1]) continue;
            for (const auto& [right, up] : {std::pair(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
                corners[quads].Position = {x.Place[column + right], y.Place[row + up]};
                corners[quads++].TexturePoint = {x.Texture[column][right], y.Texture[row][up]};
            }
        }
    list.AddQuads(BrushOf(sprite, look), corners, quads / 4, color);
}

} // namespace

void AddSprite(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, const Color& color) {
    if (!sprite.GetTexture()) return;
    list.AddRect(BrushOf(sprite, look), area, sprite.TexturePart(), color);
}

void AddSliced(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, float unitsPerPixel,
               const Color& color) {
    if (!sprite.GetTexture()) return;
    AddSlices(list, sprite, look, area, area, unitsPerPixel, color);
}

void AddFilled(DrawList& list, const Sprite& sprite, const Material* look, const Rect& area, SpriteFill fill,
               float amount, const Color& color) {
    if (!sprite.GetTexture()) return;
    const Brush brush = BrushOf(sprite, look);
    const Rect part = sprite.TexturePart();
    if (fill == SpriteFill::Clockwise) return AddClockwise(list, brush, area, part, amount, color);
    Vector2 from(0, 0), to(1, 1);
    // The sprite grows from the side opposite to the direction: Left with 0.25 shows the share
    // from 0.75 to 1.
    if (fill == SpriteFill::Right) to.x = amount;
    else if (fill == SpriteFill::Left) from.x = 1 - amount;
    else if (fill == SpriteFill::Up) to.y = amount;
    else from.y = 1 - amount;
    const Rect shown = PartOf(area, from, to);
    if (sprite.Border() == Vector4()) list.AddRect(brush, shown, PartOf(part, from, to), color);
    else AddSlices(list, sprite, look, area, shown, 1, color);
}

} // namespace engine
