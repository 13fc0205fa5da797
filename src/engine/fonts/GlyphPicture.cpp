/*
 * Turns a polygon outline into a signed distance field. The constructor measures the shape and
 * moves it into an image with a margin, then lets FreeType compute the coverage of each pixel.
 * EdgeField takes the outline line by line and stores exact distances close to it, after which
 * Spread carries them to the rest of the image. Coverage finally decides the sign, and ValueOf
 * packs the result into a byte. All AddLine calls must come before Spread, which only passes on
 * points already found.
 */
#include "engine/fonts/GlyphPicture.h"

#include "engine/fonts/GlyphShape.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine {

namespace {

// The limit applies to each direction from the pen position, so a picture has at most 240 + 240 +
// 2 * 8 = 496 pixels per side.
constexpr int LargestSide = GlyphPicture::PixelsPerEm * 5;

// Computes for each pixel the nearest point of the outline: exactly for pixels beside it, and then from neighbour to
// neighbour.
class EdgeField {
public:
    EdgeField(const std::vector<uint8_t>& covered, int width, int height)
        : m_Covered(covered), m_Width(width), m_Height(height), m_Pixels(covered.size(), {{Far, Far}, Far}) {}

    void AddLine(Vector2 start, Vector2 end);
    void Spread();
    float Distance(size_t pixel) const { return std::sqrt(m_Pixels[pixel].Square); }

private:
    // An unset pixel never passes on its point: that lies about 1e5 away in x and y, a squared
    // distance near 2e10, which isn't below the initial Square of 1e5.
    static constexpr float Far = 1e5f;
    struct Pixel {
        Vector2 Nearest;
        float Square; // the squared distance
    };

    bool IsFilled(Vector2 at) const {
        const int x = std::clamp(static_cast<int>(at.x), 0, m_Width - 1);
        const int y = std::clamp(static_cast<int>(at.y), 0, m_Height - 1);
        // Only full coverage counts, so pixels that the edge of the shape crosses aren't filled.
        return m_Covered[y * m_Width + x] == 255;
    }
    void AddPiece(Vector2 start, Vector2 end);
    // The point that is nearest to a neighbour may be nearest to this pixel, too.
    static void Try(Pixel& pixel, Vector2 middle, const Pixel& neighbour) {
        const float square = (neighbour.Nearest - middle).LengthSquared();
        if (square < pixel.Square) pixel = {neighbour.Nearest, square};
    }

    const std::vector<uint8_t>& m_Covered;
    int m_Width, m_Height;
    std::vector<Pixel> m_Pixels;
};

void EdgeField::AddLine(Vector2 start, Vector2 end) {
    // Splits long lines, since the bounding box of a short one contains few pixels that are far from it.
    const Vector2 way = end - start;
    // A line of length 20 gives 20 / 8 = 2, plus 1: 3 parts. The 1 keeps short lines from getting
    // no part at all.
    const int parts = static_cast<int>(way.Length() / 8) + 1;
    for (int i = 0; i < parts; ++i)
        AddPiece(start + way * (static_cast<float>(i) / static_cast<float>(parts)),
                 start + way * (static_cast<float>(i + 1) / static_cast<float>(parts)));
}

void EdgeField::AddPiece(Vector2 start, Vector2 end) {
    const Vector2 way = end - start;
    const float square = way.LengthSquared();
    // Skips pieces without length, which have no direction and would divide by zero below.
    if (!(square > 1e-8f)) return;
    // Parts of a glyph may overlap. Lines inside of another part aren't outlines.
    const Vector2 middle = (start + end) / 2, aside = Vector2(way.y, -way.x) / (2 * std::sqrt(square));
    // Looks half a pixel to each side of the middle, since "aside" is a normal of length 0.5.
    if (IsFilled(middle + aside) && IsFilled(middle - aside)) return;
    const int left = std::max(0, static_cast<int>(std::min(start.x, end.x) - 1));
    const int right = std::min(m_Width - 1, static_cast<int>(std::max(start.x, end.x) + 1));
    const int bottom = std::max(0, static_cast<int>(std::min(start.y, end.y) - 1));
    const int top = std::min(m_Height - 1, static_cast<int>(std::max(start.y, end.y) + 1));
    for (int y = bottom; y <= top; ++y) {
        for (int x = left; x <= right; ++x) {
            const Vector2 pixel = Vector2(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) - start;
            // Projects the pixel centre onto the line: with way (4, 0) and an offset of (1, 2),
            // share is 4 / 16 = 0.25, the nearest point is (1, 0) and the squared distance 4. The
            // clamp keeps the point between the ends.
            const float share = std::clamp((pixel.x * way.x + pixel.y * way.y) / square, 0.0f, 1.0f);
            const float distance = (pixel - way * share).LengthSquared();
            Pixel& at = m_Pixels[static_cast<size_t>(y) * m_Width + x];
            if (distance < at.Square) at = {start + way * share, distance};
        }
    }
}

void EdgeField::Spread() {
    // Passes through the rows upwards and downwards, and through each row in both directions. Pixels beside the outline
    // are exact already. The outermost pixels stay "far away", so that images can be packed side by side.
    for (const int step : {1, -1}) {
        for (int row = 1; row < m_Height - 1; ++row) {
            const int y = step > 0 ? row : m_Height - 1 - row;
            Pixel* const pixels = m_Pixels.data() + static_cast<ptrdiff_t>(y) * m_Width;
            // The row visited just before this one: the one below when going up, the one above
            // when going down.
            const Pixel* const before = pixels - static_cast<ptrdiff_t>(step) * m_Width;
            Vector2 middle(0.5f, static_cast<float>(y) + 0.5f);
            for (int x = 1; x < m_Width - 1; ++x) {
                ++middle.x;
                if (pixels[x].Square <= 1) continue;
                for (int side = -1; side <= 1; ++side) Try(pixels[x], middle, before[x + side]);
                Try(pixels[x], middle, pixels[x - 1]);
            }
            // The first loop leaves the middle at pixel m_Width - 2, where this one starts.
            for (int x = m_Width - 2; x > 0; --x, --middle.x)
                if (pixels[x].Square > 1) Try(pixels[x], middle, pixels[x + 1]);
        }
    }
}

// FreeType has made its numbers unsigned in a later version.
using OutlineEnd = std::remove_pointer_t<decltype(FT_Outline::contours)>;
using OutlineTag = std::remove_pointer_t<decltype(FT_Outline::tags)>;

// Returns how much of each pixel is covered by the shape.
std::vector<uint8_t> Fill(FT_Library library, const GlyphShape& shape, int width, int height) {
    std::vector<FT_Vector> points;
    std::vector<OutlineEnd> ends;
    for (const GlyphShape::Contour& contour : shape.Contours) {
        for (const Vector2 point : contour) points.push_back({std::lround(point.x * 64), std::lround(point.y * 64)});
        ends.push_back(static_cast<OutlineEnd>(points.size() - 1));
    }
    std::vector<uint8_t> covered(static_cast<size_t>(width) * height);
    // Point numbers may be signed 16-bit here, so a larger outline isn't filled and the coverage
    // stays 0.
    if (points.size() > INT16_MAX) return covered;
    std::vector<OutlineTag> tags(points.size(), FT_CURVE_TAG_ON);
    FT_Outline outline{};
    outline.n_contours = static_cast<OutlineEnd>(ends.size());
    outline.n_points = static_cast<OutlineEnd>(points.size());
    outline.points = points.data();
    outline.tags = tags.data();
    outline.contours = ends.data();
    FT_Bitmap bitmap{};
    bitmap.rows = static_cast<unsigned>(height);
    bitmap.width = static_cast<unsigned>(width);
    bitmap.pitch = -width; // negative: the first row is the lowest
    bitmap.buffer = covered.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(library, &outline, &bitmap);
    return covered;
}

// Distances are positive inside. The range is 11, so -8 gives 0, the outline itself (8 / 11) gives
// 185, and 3 or more gives 255.
uint8_t ValueOf(float distance) {
    constexpr float Range = GlyphPicture::Outside + GlyphPicture::Inside;
    return static_cast<uint8_t>(std::clamp((distance + GlyphPicture::Outside) / Range, 0.0f, 1.0f) * 255 + 0.5f);
}

} // namespace

GlyphPicture::GlyphPicture(FT_LibraryRec_* library, GlyphShape shape) {
    // An early return leaves Width at 0, which GlyphStore::Add takes as a glyph without pixels.
    if (shape.Contours.empty()) return;
    // Each contour has a first point, as GlyphShape removes those with fewer than 3.
    Vector2 min = shape.Contours[0][0], max = min;
    for (const GlyphShape::Contour& contour : shape.Contours) {
        for (const Vector2 point : contour) {
            min = {std::min(min.x, point.x), std::min(min.y, point.y)};
            max = {std::max(max.x, point.x), std::max(max.y, point.y)};
        }
    }
    if (std::max({-min.x, -min.y, max.x, max.y}) > LargestSide) return;
    // Rounds outwards to whole pixels: x from 2.3 to 20.1 gives left 2 - 8 = -6 and width 21 + 8 +
    // 6 = 35. The margin gives the outside distances room to fall to 0.
    const int left = static_cast<int>(std::floor(min.x)) - Outside,
              bottom = static_cast<int>(std::floor(min.y)) - Outside;
    const int width = static_cast<int>(std::ceil(max.x)) + Outside - left;
    const int height = static_cast<int>(std::ceil(max.y)) + Outside - bottom;
    const Vector2 origin(static_cast<float>(left), static_cast<float>(bottom));
    for (GlyphShape::Contour& contour : shape.Contours)
        for (Vector2& point : contour) point -= origin;

    const std::vector<uint8_t> covered = Fill(library, shape, width, height);
    EdgeField field(covered, width, height);
    for (const GlyphShape::Contour& contour : shape.Contours)
        for (size_t i = 0; i < contour.size(); ++i) field.AddLine(contour[i], contour[(i + 1) % contour.size()]);
    field.Spread();
    Left = left;
    Bottom = bottom;
    Width = width;
    Height = height;
    Values.resize(covered.size());
    // The distances have no sign yet; a pixel that is at least half covered counts as inside.
    for (size_t i = 0; i < covered.size(); ++i)
        Values[i] = ValueOf(covered[i] >= 128 ? field.Distance(i) : -field.Distance(i));
}

GlyphPicture GlyphPicture::Box() {
    constexpr float HalfLine = 1.4f;
    constexpr int BoxWidth = 22, BoxHeight = 34, Space = 3;
    GlyphPicture picture;
    picture.Left = Space - Outside;
    picture.Bottom = -Outside;
    picture.Width = BoxWidth + 2 * Outside;
    picture.Height = BoxHeight + 2 * Outside;
    for (int y = 0; y < picture.Height; ++y) {
        for (int x = 0; x < picture.Width; ++x) {
            const float beside = std::abs(static_cast<float>(x) + 0.5f - picture.Width / 2.0f) - BoxWidth / 2.0f;
            const float above = std::abs(static_cast<float>(y) + 0.5f - picture.Height / 2.0f) - BoxHeight / 2.0f;
            const float outside = Vector2(std::max(beside, 0.0f), std::max(above, 0.0f)).Length();
            // Within the rectangle both values are negative or 0, and the greater one belongs to
            // the nearer side.
            const float distance = outside > 0 ? outside : std::max(beside, above);
            // Folds the distance around the middle of a stroke that is 2.8 wide: 0 and -2.8 both
            // give 0, its edges, -1.4 gives 1.4, and -5 in the hollow of the box gives -2.2.
            picture.Values.push_back(ValueOf(HalfLine - std::abs(distance + HalfLine)));
        }
    }
    return picture;
}

} // namespace engine
