/*
 * Converts FreeType outlines into polygons and rounds their corners. The constructor has FreeType
 * call back for each move, line and curve, and AddCurve flattens the curves; repeated points and
 * contours too small to have an area are removed afterwards. RoundCorners then gives each contour
 * to a CornerRounder, which measures positions as distances along the closed contour, finds sharp
 * turns, decides how much of the line each convex corner may use, and replaces that part by a
 * curve.
 */
#include "engine/fonts/GlyphShape.h"

#include <ft2build.h>
#include FT_OUTLINE_H

namespace engine {

namespace {

using Contour = GlyphShape::Contour;

Vector2 PointOf(const FT_Vector* at) { return {static_cast<float>(at->x) / 64, static_cast<float>(at->y) / 64}; }

template <class Curve>
void AddCurve(Contour& contour, float bend, Curve curve) {
    // With n lines, a conic curve strays from them by at most bend / (2 * n * n), so this count
    // keeps the error within 1/8 pixel until the limit of 16 applies: a bend of 4 gives 4 lines.
    const int count = std::clamp(static_cast<int>(std::ceil(std::sqrt(bend * 4))), 1, 16);
    // Starts at 1, because the contour already holds the start of the curve.
    for (int i = 1; i <= count; ++i) contour.push_back(curve(static_cast<float>(i) / static_cast<float>(count)));
}

// A corner of the outline, convex or concave.
struct Corner {
    size_t Point;
    bool IsNotch;
    float Cut = 0; // the distance before and behind the corner that a curve replaces
};

class CornerRounder {
public:
    CornerRounder(const Contour& contour, bool fillsLeft) : m_Points(contour) {
        const size_t count = contour.size();
        for (size_t i = 0; i < count; ++i) {
            m_Places.push_back(m_Length);
            m_Length += Distance(contour[i], contour[(i + 1) % count]);
        }
        for (size_t i = 0; i < count; ++i) {
            const Vector2 in = (contour[i] - contour[(i + count - 1) % count]).Normalized();
            const Vector2 out = (contour[(i + 1) % count] - contour[i]).Normalized();
            const float turn = in.x * out.y - in.y * out.x;
            // Points of flattened curves turn by less than this.
            constexpr float LeastTurn = 0.5f;
            // "turn" is the sine of the angle, and 0.5 means 30 degrees. Turns beyond 150 degrees
            // have a small sine again, so the negative dot product catches them. A left turn is
            // convex if the inside is on the left.
            if (std::abs(turn) >= LeastTurn || Dot(in, out) < 0) m_Corners.push_back({i, (turn > 0) != fillsLeft});
        }
    }

    Contour Round(float radius) {
        if (m_Corners.empty()) return m_Points;
        // All cuts must be known before the second loop, which also reads that of the next corner.
        // Two convex corners 4 apart get at most 0.5 * 4 = 2 each, so their curves meet in the
        // middle.
        for (size_t i = 0; i < m_Corners.size(); ++i) {
            Corner& corner = m_Corners[i];
            // Next adds 1, so this is the corner before i. With a single corner the index wraps
            // around to 0, and Way returns the whole length.
            const Corner &before = Next(i + m_Corners.size() - 2), &behind = Next(i);
            if (!corner.IsNotch)
                corner.Cut =
                    std::min({radius, Way(before, corner) * Share(before), Way(corner, behind) * Share(behind)});
        }
        Contour rounded;
        for (size_t i = 0; i < m_Corners.size(); ++i) {
            AddCorner(rounded, m_Corners[i]);
            const Corner &corner = m_Corners[i], &next = Next(i);
            // Keeps the points between two corners, except those on a part that a curve replaces.
            for (size_t point = (corner.Point + 1) % m_Points.size(); point != next.Point;
                 point = (point + 1) % m_Points.size())
                if (Way(corner, {point}) > corner.Cut && Way({point}, next) > next.Cut)
                    rounded.push_back(m_Points[point]);
        }
        return rounded;
    }

private:
    const Corner& Next(size_t corner) const { return m_Corners[(corner + 1) % m_Corners.size()]; }
    // Returns the distance along the closed contour.
    float Way(const Corner& from, const Corner& to) const {
        const float way = m_Places[to.Point] - m_Places[from.Point];
        return way > 0 ? way : way + m_Length;
    }
    // Two corners share the line between them. A concave corner needs little of it.
    static float Share(const Corner& neighbour) { return neighbour.IsNotch ? 0.9f : 0.5f; }

    void AddCorner(Contour& rounded, const Corner& corner) const {
        const Vector2 middle = m_Points[corner.Point];
        // Notches keep a Cut of 0 and stay sharp.
        if (corner.Cut == 0) return rounded.push_back(middle);
        const Vector2 start = At(m_Places[corner.Point] - corner.Cut), end = At(m_Places[corner.Point] + corner.Cut);
        rounded.push_back(start);
        AddCurve(rounded, corner.Cut,
                 [=](float t) { return start * ((1 - t) * (1 - t)) + middle * (2 * (1 - t) * t) + end * (t * t); });
    }

    Vector2 At(float place) const {
        // On a square with sides of 10, -2 becomes 38: between the last point at 30 and the first
        // one, with a share of 0.8.
        if (place < 0) place += m_Length;
        if (place >= m_Length) place -= m_Length;
        const size_t end =
            static_cast<size_t>(std::upper_bound(m_Places.begin(), m_Places.end(), place) - m_Places.begin());
        const Vector2 from = m_Points[end - 1], to = m_Points[end % m_Points.size()];
        return Lerp(from, to, (place - m_Places[end - 1]) / std::max(Distance(from, to), 1e-6f));
    }

    const Contour& m_Points;
    std::vector<float> m_Places; // the distance of each point from the start
    float m_Length = 0;
    std::vector<Corner> m_Corners;
};

} // namespace

GlyphShape::GlyphShape(FT_Outline_& outline)
    : FillsLeft(FT_Outline_Get_Orientation(&outline) == FT_ORIENTATION_FILL_LEFT) {
    using Point = const FT_Vector*;
    static constexpr auto Open = [](void* contours) -> Contour& {
        return static_cast<std::vector<Contour>*>(contours)->back();
    };
    FT_Outline_Funcs calls{};
    calls.move_to = [](Point to, void* contours) {
        static_cast<std::vector<Contour>*>(contours)->push_back({PointOf(to)});
        return 0;
    };
    calls.line_to = [](Point to, void* contours) {
        Open(contours).push_back(PointOf(to));
        return 0;
    };
    calls.conic_to = [](Point control, Point to, void* contours) {
        // Copied, because AddCurve appends to the same contour and may move its points.
        const Vector2 a = Open(contours).back(), b = PointOf(control), c = PointOf(to);
        AddCurve(Open(contours), (a - b * 2 + c).Length() / 2, [=](float t) {
            const float s = 1 - t;
            return a * (s * s) + b * (2 * s * t) + c * (t * t);
        });
        return 0;
    };
    calls.cubic_to = [](Point control, Point control2, Point to, void* contours) {
        const Vector2 a = Open(contours).back(), b = PointOf(control), c = PointOf(control2), d = PointOf(to);
        AddCurve(Open(contours), std::max((a - b * 2 + c).Length(), (b - c * 2 + d).Length()), [=](float t) {
            const float s = 1 - t;
            return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
        });
        return 0;
    };
    FT_Outline_Decompose(&outline, &calls, &Contours);
    // The last point of each contour repeats the first one.
    for (Contour& contour : Contours) {
        // Equal neighbours would form a line without length, which has no direction for the corner
        // search.
        contour.erase(std::unique(contour.begin(), contour.end(), [](Vector2 a, Vector2 b) { return Same(a, b); }),
                      contour.end());
        if (contour.size() > 1 && Same(contour.front(), contour.back())) contour.pop_back();
    }
    std::erase_if(Contours, [](const Contour& contour) { return contour.size() < 3; });
}

void GlyphShape::RoundCorners(float radius) {
    // Round returns a new contour before the old one, which the rounder refers to, is replaced.
    for (Contour& contour : Contours) contour = CornerRounder(contour, FillsLeft).Round(radius);
}

} // namespace engine
