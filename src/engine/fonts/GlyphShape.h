#pragma once

#include "engine/values/Vector2.h"

#include <vector>

struct FT_Outline_;

namespace engine {

// The outline of a character as closed polygons, in pixels.
struct GlyphShape {
    using Contour = std::vector<Vector2>;

    std::vector<Contour> Contours;
    bool FillsLeft = false; // true if the inside is to the left of the outline

    // Approximates curves by as many lines as their bend requires.
    explicit GlyphShape(FT_Outline_& outline);

    // Rounds the corners, which makes a font look friendlier. Narrow strokes get round ends.
    void RoundCorners(float radius);
};

} // namespace engine
