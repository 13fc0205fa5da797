/*
 * Rebuilds the label's triangles in two passes. The first walks along the visible characters,
 * turns each one to the slope of the curve and sets it down one straight distance after the last.
 * The second moves the whole text to its alignment, which depends on where the walk has ended.
 */
#include "ui/effects/ArchedText.h"

#include "engine/fonts/TextMesh.h"
#include "engine/ui/Label.h"

#include <algorithm>

COMPONENT(ArchedText, FIELD(vAlignment), FIELD(hAlignment), FIELD(vertexCurve));

void ArchedText::ModifyMesh(List<engine::Vertex>& triangles) {
    constexpr int Corners = 6;
    constexpr float Step = 0.0001f;
    const Ref<Label> text = GetComponent<Label>();
    if (!text) return;
    const List<TextCharacter>& characters = text->Characters();
    // Each character owns six vertices, at its own index. The smaller count keeps both lists
    // within their bounds.
    const int count = std::min(characters.Count(), triangles.Count() / Corners);

    // Scales a vector to length 1; one that is almost zero becomes zero instead of being divided.
    const auto direction = [](Vector2 way) {
        const float length = way.Length();
        return length > 0.00001f ? way / length : Vector2();
    };
    Vector2 firstAnchor, anchorBefore, slopeBefore, at;
    float lowest = 0, highest = 0;
    bool hasBegun = false;
    for (int i = 0; i < count; ++i) {
        if (!characters[i].IsVisible) continue;
        engine::Vertex* const corners = &triangles[i * Corners];
        // Characters turn around the middle of their width, on the baseline.
        const Vector2 anchor((corners[0].Position.x + corners[2].Position.x) / 2, characters[i].Baseline);
        // Spreads the characters inside the curve without touching its ends: three of them are
        // placed at 0.25, 0.5 and 0.75. Invisible ones count too.
        const float place = static_cast<float>(i + 1) / static_cast<float>(count + 1);
        const Vector2 slope = direction({Step, vertexCurve.Evaluate(place + Step) - vertexCurve.Evaluate(place)});
        // Moves on by the distance in the straight text, in the mean direction of both slopes, so
        // bending doesn't change the spacing.
        if (hasBegun) at += direction(slopeBefore + slope) * (anchor - anchorBefore).Length();
        else at = firstAnchor = anchor;
        lowest = hasBegun ? std::min(lowest, at.y) : at.y;
        highest = hasBegun ? std::max(highest, at.y) : at.y;
        for (int corner = 0; corner < Corners; ++corner) {
            Vector3& point = corners[corner].Position;
            // The slope has length 1, so its x and y are the cosine and sine of the turn.
            const Vector2 from(point.x - anchor.x, point.y - anchor.y);
            point.x = at.x + from.x * slope.x - from.y * slope.y;
            point.y = at.y + from.x * slope.y + from.y * slope.x;
        }
        anchorBefore = anchor;
        slopeBefore = slope;
        hasBegun = true;
    }
    // How far the bent text falls short of the straight one: if the last anchor was at 100 and is
    // now at 90, Right moves the text by 10 and Center by 5.
    const float toRight = anchorBefore.x - at.x;
    // Top brings the highest anchor to the first character's baseline, Bottom the lowest; Base and
    // Left leave the first anchor where it was.
    const Vector3 shift(hAlignment == TextHAlignment::Left    ? 0
                        : hAlignment == TextHAlignment::Right ? toRight
                                                              : toRight / 2,
                        vAlignment == TextVAlignment::Base  ? 0
                        : vAlignment == TextVAlignment::Top ? firstAnchor.y - highest
                                                            : firstAnchor.y - lowest,
                        0);
    // Skips the same characters as the first pass, which were not bent either.
    for (int i = 0; i < count; ++i)
        for (int corner = 0; characters[i].IsVisible && corner < Corners; ++corner)
            triangles[i * Corners + corner].Position += shift;
}
