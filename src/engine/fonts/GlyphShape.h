#pragma once

#include "engine/values/Vector2.h"

#include <vector>

struct FT_Outline_;

namespace engine {

// The edges of a character as closed lines of points, in pixels.
struct GlyphShape {
    using Contour = std::vector<Vector2>;

    std::vector<Contour> Contours;
    bool FillsLeft = false; // of its edges, else to the right

    // Curves become as many lines as their bend needs.
    explicit GlyphShape(FT_Outline_& outline);

    // Makes a sober font a friendly one. Narrow strokes get round ends.
    void RoundCorners(float radius);
};

} // namespace engine
