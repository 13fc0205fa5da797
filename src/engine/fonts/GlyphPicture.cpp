#include "engine/fonts/GlyphPicture.h"

#include "engine/values/Vector2.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine {

namespace {

constexpr int LargestSide = GlyphPicture::PixelsPerEm * 5;

// Keeps the nearest point of the edge for each pixel: exactly beside the edge, and from there pixel by pixel.
class EdgeField {
public:
    // For each pixel, how much of it lies within the shape.
    EdgeField(const std::vector<uint8_t>& covered, int width, int height)
        : m_Covered(covered), m_Width(width), m_Height(height), m_Pixels(covered.size(), {{Far, Far}, Far}) {}

    void AddEdges(FT_Outline& shape);
    void Spread();
    float Distance(size_t pixel) const { return std::sqrt(m_Pixels[pixel].Square); }

private:
    static constexpr float Far = 1e5f;
    struct Pixel {
        Vector2 Nearest;
        float Square; // of the distance
    };

    void LineTo(Vector2 end);
    bool IsFilled(Vector2 at) const {
        const int x = std::clamp(static_cast<int>(at.x), 0, m_Width - 1);
        const int y = std::clamp(static_cast<int>(at.y), 0, m_Height - 1);
        return m_Covered[y * m_Width + x] == 255;
    }
    void AddLine(Vector2 start, Vector2 end);
    // Curves become as many lines as their bend needs.
    template <class Curve>
    void CurveTo(float bend, Curve curve) {
        const int count = std::clamp(static_cast<int>(std::ceil(std::sqrt(bend * 4))), 1, 16);
        for (int i = 1; i <= count; ++i) LineTo(curve(static_cast<float>(i) / static_cast<float>(count)));
    }
    // What is nearest to a neighbour may be nearest to the pixel too.
    static void Try(Pixel& pixel, Vector2 middle, const Pixel& neighbour) {
        const float square = (neighbour.Nearest - middle).LengthSquared();
        if (square < pixel.Square) pixel = {neighbour.Nearest, square};
    }

    const std::vector<uint8_t>& m_Covered;
    int m_Width, m_Height;
    std::vector<Pixel> m_Pixels;
    Vector2 m_Pen;
};

Vector2 PointOf(const FT_Vector* at) { return {static_cast<float>(at->x) / 64, static_cast<float>(at->y) / 64}; }

void EdgeField::AddEdges(FT_Outline& shape) {
    using Point = const FT_Vector*;
    FT_Outline_Funcs calls{};
    calls.move_to = [](Point to, void* field) {
        static_cast<EdgeField*>(field)->m_Pen = PointOf(to);
        return 0;
    };
    calls.line_to = [](Point to, void* field) {
        static_cast<EdgeField*>(field)->LineTo(PointOf(to));
        return 0;
    };
    calls.conic_to = [](Point control, Point to, void* field) {
        auto& self = *static_cast<EdgeField*>(field);
        const Vector2 a = self.m_Pen, b = PointOf(control), c = PointOf(to);
        self.CurveTo((a - b * 2 + c).Length() / 2, [=](float t) {
            const float s = 1 - t;
            return a * (s * s) + b * (2 * s * t) + c * (t * t);
        });
        return 0;
    };
    calls.cubic_to = [](Point control, Point control2, Point to, void* field) {
        auto& self = *static_cast<EdgeField*>(field);
        const Vector2 a = self.m_Pen, b = PointOf(control), c = PointOf(control2), d = PointOf(to);
        self.CurveTo(std::max((a - b * 2 + c).Length(), (b - c * 2 + d).Length()), [=](float t) {
            const float s = 1 - t;
            return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
        });
        return 0;
    };
    FT_Outline_Decompose(&shape, &calls, this);
}

void EdgeField::LineTo(Vector2 end) {
    // The box around a short line holds few pixels that are far from it.
    const Vector2 start = m_Pen, way = end - start;
    const int parts = static_cast<int>(way.Length() / 8) + 1;
    for (int i = 0; i < parts; ++i)
        AddLine(start + way * (static_cast<float>(i) / static_cast<float>(parts)),
                start + way * (static_cast<float>(i + 1) / static_cast<float>(parts)));
    m_Pen = end;
}

void EdgeField::AddLine(Vector2 start, Vector2 end) {
    const Vector2 way = end - start;
    const float square = way.LengthSquared();
    if (!(square > 1e-8f)) return;
    // Parts of a shape may overlap; the lines within the others are no edges.
    const Vector2 middle = (start + end) / 2, aside = Vector2(way.y, -way.x) / (2 * std::sqrt(square));
    if (IsFilled(middle + aside) && IsFilled(middle - aside)) return;
    const int left = std::max(0, static_cast<int>(std::min(start.x, end.x) - 1));
    const int right = std::min(m_Width - 1, static_cast<int>(std::max(start.x, end.x) + 1));
    const int bottom = std::max(0, static_cast<int>(std::min(start.y, end.y) - 1));
    const int top = std::min(m_Height - 1, static_cast<int>(std::max(start.y, end.y) + 1));
    for (int y = bottom; y <= top; ++y) {
        for (int x = left; x <= right; ++x) {
            const Vector2 pixel = Vector2(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) - start;
            const float share = std::clamp((pixel.x * way.x + pixel.y * way.y) / square, 0.0f, 1.0f);
            const float distance = (pixel - way * share).LengthSquared();
            Pixel& at = m_Pixels[static_cast<size_t>(y) * m_Width + x];
            if (distance < at.Square) at = {start + way * share, distance};
        }
    }
}

void EdgeField::Spread() {
    // Up and down again; in each row to both sides. What lies beside the edge is exact already. The outermost pixels
    // stay far from everything, so that pictures can lie side by side.
    for (const int step : {1, -1}) {
        for (int row = 1; row < m_Height - 1; ++row) {
            const int y = step > 0 ? row : m_Height - 1 - row;
            Pixel* const pixels = m_Pixels.data() + static_cast<ptrdiff_t>(y) * m_Width;
            const Pixel* const before = pixels - static_cast<ptrdiff_t>(step) * m_Width;
            Vector2 middle(0.5f, static_cast<float>(y) + 0.5f);
            for (int x = 1; x < m_Width - 1; ++x) {
                ++middle.x;
                if (pixels[x].Square <= 1) continue;
                for (int side = -1; side <= 1; ++side) Try(pixels[x], middle, before[x + side]);
                Try(pixels[x], middle, pixels[x - 1]);
            }
            for (int x = m_Width - 2; x > 0; --x, --middle.x)
                if (pixels[x].Square > 1) Try(pixels[x], middle, pixels[x + 1]);
        }
    }
}

uint8_t ValueOf(float distance) {
    constexpr float Range = GlyphPicture::Outside + GlyphPicture::Inside;
    return static_cast<uint8_t>(std::clamp((distance + GlyphPicture::Outside) / Range, 0.0f, 1.0f) * 255 + 0.5f);
}

} // namespace

GlyphPicture::GlyphPicture(FT_LibraryRec_* library, FT_Outline& shape) {
    FT_BBox box;
    FT_Outline_Get_CBox(&shape, &box);
    if (shape.n_points == 0 || box.xMin >= box.xMax || box.yMin >= box.yMax) return;
    const auto isNear = [](FT_Pos at) { return std::abs(at) < 64 * LargestSide; };
    if (!isNear(box.xMin) || !isNear(box.yMin) || !isNear(box.xMax) || !isNear(box.yMax)) return;
    const auto pixel = [](FT_Pos at) { return static_cast<int>(at >> 6); };
    const int left = pixel(box.xMin) - Outside, bottom = pixel(box.yMin) - Outside;
    const int width = pixel(box.xMax) + 1 + Outside - left, height = pixel(box.yMax) + 1 + Outside - bottom;
    FT_Outline_Translate(&shape, -64L * left, -64L * bottom);

    std::vector<uint8_t> covered(static_cast<size_t>(width) * height);
    FT_Bitmap bitmap{};
    bitmap.rows = static_cast<unsigned>(height);
    bitmap.width = static_cast<unsigned>(width);
    bitmap.pitch = -width; // the lowest row first
    bitmap.buffer = covered.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    if (FT_Outline_Get_Bitmap(library, &shape, &bitmap)) return;

    EdgeField field(covered, width, height);
    field.AddEdges(shape);
    field.Spread();
    Left = left;
    Bottom = bottom;
    Width = width;
    Height = height;
    Values.resize(covered.size());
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
            const float distance = outside > 0 ? outside : std::max(beside, above);
            picture.Values.push_back(ValueOf(HalfLine - std::abs(distance + HalfLine)));
        }
    }
    return picture;
}

} // namespace engine
