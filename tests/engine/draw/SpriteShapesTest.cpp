/*
 * Checks the quads that AddSliced and AddFilled put into a draw list, without rendering them. The
 * fixture holds a bordered sprite and a list, and Covered sums the area of the quads on the screen
 * and in the texture. Comparing both sums shows gaps, overlaps and stretched parts, while single
 * corners show where the borders lie.
 */
#include "engine/draw/SpriteShapes.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture2D.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct SpriteShapesTest : testing::Test {
    // The borders are left, bottom, right and top, in pixels of the texture.
    SpriteShapesTest() { Frame.SetBorder({10, 20, 30, 40}); }

    // Returns the area that the quads cover, on the screen (x) and in the texture (y).
    Vector2 Covered() const {
        Vector2 sum;
        const std::vector<Vertex>& corners = List.Vertices();
        for (size_t i = 0; i < corners.size(); i += 4) {
            for (size_t j = 0; j < 4; ++j) {
                // This is the shoelace formula, taken edge by edge. Corners that run clockwise
                // count as positive, so a mirrored quad would reduce the sum.
                const Vertex &a = corners[i + j], &b = corners[i + (j + 1) % 4];
                sum.x += (b.Position.x * a.Position.y - a.Position.x * b.Position.y) / 2;
                sum.y += (b.TexturePoint.x * a.TexturePoint.y - a.TexturePoint.x * b.TexturePoint.y) / 2;
            }
        }
        return sum;
    }

    // The sprite is the left half of its texture, so all of it covers 0.5 in texture coordinates.
    Sprite Frame{New<Texture2D>(200, 100), {0, 0, 100, 100}};
    // A scale of 0.002 on a screen of 1000 pixels makes one unit one pixel.
    DrawList List{{{{0.002f, 0, 0, 0}, {0, 0.002f, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}}, 1000, 1000};
};

TEST_F(SpriteShapesTest, BordersKeepTheirSize) {
    AddSliced(List, Frame, nullptr, {0, 0, 400, 200}, 0.5f, Color::White);
    // Three by three quads have 36 corners. At half scale the borders of 10 and 20 become 5 and
    // 10, but still show 10 / 200 and 20 / 100 of the texture.
    ASSERT_EQ(List.Vertices().size(), 36u);
    const Vertex& inner = List.Vertices()[2]; // of the lower left quad
    EXPECT_TRUE(Same(inner.Position, {5, 10}));
    EXPECT_TRUE(Same(inner.TexturePoint, {0.05f, 0.2f}));
    EXPECT_NEAR(Covered().x, 400 * 200, 1);
    EXPECT_NEAR(Covered().y, 0.5f, 1e-4f);
}

TEST_F(SpriteShapesTest, BordersShrinkWhereTheyDoNotFit) {
    // The side borders need 10 + 30 = 40 but have 20, so the middle column is dropped and 6 quads
    // remain.
    AddSliced(List, Frame, nullptr, {0, 0, 20, 200}, 1, Color::White);
    EXPECT_EQ(List.Vertices().size(), 24u) << "there is no place between the borders";
    EXPECT_NEAR(Covered().x, 20 * 200, 1);
}

// Showing the whole middle of the texture in so little space would use a mipmap that is too small for its outline.
TEST_F(SpriteShapesTest, ALowMiddleShowsAPartOfItsTexture) {
    AddSliced(List, Frame, nullptr, {0, 0, 400, 62}, 1, Color::White);
    // Corner 16 begins the fifth of nine quads, the middle one. It is 62 - 20 - 40 = 2 high and
    // shows 4 of the 40 texture rows, around their centre at 0.4.
    const Vertex* middle = &List.Vertices()[16];
    EXPECT_TRUE(Same(middle[0].TexturePoint, {0.05f, 0.38f}));
    EXPECT_TRUE(Same(middle[1].TexturePoint, {0.05f, 0.42f}));
}

TEST_F(SpriteShapesTest, FillsTheWantedShare) {
    Frame.SetBorder({});
    for (const auto fill :
         {SpriteFill::Right, SpriteFill::Left, SpriteFill::Up, SpriteFill::Down, SpriteFill::Clockwise})
        for (const float amount : {0.0f, 0.125f, 0.5f, 0.875f, 1.0f}) {
            // A new list for each case keeps earlier quads out of the sums.
            List = DrawList(List.View(), 1000, 1000);
            AddFilled(List, Frame, nullptr, {-100, -50, 200, 100}, fill, amount, Color::White);
            EXPECT_NEAR(Covered().x, 20000 * amount, 1) << EnumName(fill).View() << " " << amount;
            EXPECT_NEAR(Covered().y, 0.5f * amount, 1e-4f) << EnumName(fill).View() << " " << amount;
        }
}

TEST_F(SpriteShapesTest, BordersKeepTheirSizeWhileItFills) {
    AddFilled(List, Frame, nullptr, {0, 0, 400, 200}, SpriteFill::Right, 0.5f, Color::White);
    EXPECT_NEAR(Covered().x, 200 * 200, 1);
    // Returns the texture coordinate of the first corner at exactly this x, or -1 if there is
    // none.
    const auto at = [&](float x) {
        for (const Vertex& corner : List.Vertices())
            if (corner.Position.x == x) return corner.TexturePoint.x;
        return -1.0f;
    };
    EXPECT_NEAR(at(10), 0.05f, 1e-5f);
    // The middle spans 360 units, from 10 to 370, and 0.3 of the texture. The fill ends after 190
    // of them, at about 0.208; the right border isn't drawn.
    EXPECT_NEAR(at(200), 0.05f + 0.3f * 190 / 360, 1e-5f);
    EXPECT_EQ(at(400), -1);
}

} // namespace
} // namespace engine
