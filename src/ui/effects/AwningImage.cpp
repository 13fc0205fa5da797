/*
 * Draws the texture in two parts: the upper part as one still rectangle, and the lower strip as
 * separate quads whose bottom corners sway sideways on a sine of the time.
 */
#include "ui/effects/AwningImage.h"

#include "engine/draw/DrawList.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"

#include <numbers>

COMPONENT(AwningImage, BASE(RawImage), FIELD(Pieces), FIELD(Edge), FIELD(Swing), FIELD(Seconds));

void AwningImage::Draw(DrawList& list) {
    if (!GetTexture()) return;
    const Brush brush{GetTexture().Get(), GetMaterial().Get()};
    const Rect area = GetTransform()->AsRect()->GetRect();
    const float hem = area.y + area.height * Edge;
    list.AddRect(brush, {area.x, hem, area.width, area.height * (1 - Edge)}, {0, Edge, 1, 1 - Edge}, GetColor());
    std::vector<Vertex> corners;
    corners.reserve(static_cast<size_t>(Pieces) * 4);
    for (int32_t i = 0; i < Pieces; ++i) {
        const float left = static_cast<float>(i) / static_cast<float>(Pieces),
                    right = left + 1 / static_cast<float>(Pieces);
        // Each flap lags behind the one to its left, by two full swings over the whole width. With
        // 17 pieces that is 2/17 of a swing, or about 42 degrees, per flap.
        const double turns = Time::Seconds() / Seconds - 2 * left;
        const float by = Swing * static_cast<float>(std::sin(turns * 2 * std::numbers::pi));
        const auto add = [&](float x, float y, float shift) {
            corners.push_back(
                {.Position = {area.x + area.width * x + shift, area.y + area.height * y, 0}, .TexturePoint = {x, y}});
        };
        add(left, 0, by);
        add(right, 0, by);
        // The top corners don't shift, so the flaps stay joined to the still part.
        add(right, Edge, 0);
        add(left, Edge, 0);
    }
    list.AddQuads(brush, corners.data(), static_cast<size_t>(Pieces), GetColor());
}
