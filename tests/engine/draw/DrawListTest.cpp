/*
 * Checks how a draw list gathers rectangles into as few batches as possible without changing the
 * picture. The tests add rectangles of two textures, call Finish and compare the number, clip,
 * mask and index count of the batches. A rectangle may join an earlier batch with the same paint
 * if nothing drawn in between lies under it. Clips, masks, places and tints are state of the list
 * that applies to what is added afterwards.
 */
#include "engine/draw/DrawList.h"

#include "engine/draw/Texture2D.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct DrawListTest : testing::Test {
    // Draws on an area of 100 by 100 pixels. One unit is a pixel, and the origin is the lower left corner.
    DrawListTest() : List({{{0.02f, 0, 0, -1}, {0, 0.02f, 0, -1}, {0, 0, 1, 0}, {0, 0, 0, 1}}}, 100, 100) {}

    // The list gets a bare pointer, so the fixture holds both textures while their batches are
    // compared.
    void Draw(const Shared<Texture2D>& texture, Rect area) { List.AddRect({texture.Get()}, area, {0, 0, 1, 1}); }
    const std::vector<DrawList::Batch>& Finish() {
        List.Finish();
        return List.Batches();
    }

    DrawList List;
    Shared<Texture2D> Panel = New<Texture2D>(1, 1), Glyphs = New<Texture2D>(1, 1);
};

// The rows are 10 units apart and 9 high, so no panel touches the text of another row. All panels
// can therefore move before all texts, and 20 rectangles need two batches.
TEST_F(DrawListTest, DrawsRowsOfPicturesAndTextsInTwoParts) {
    for (int row = 0; row < 10; ++row) {
        Draw(Panel, {0, row * 10.0f, 100, 9});
        Draw(Glyphs, {10, row * 10.0f + 1, 50, 7});
    }
    const auto& batches = Finish();
    ASSERT_EQ(batches.size(), 2u);
    EXPECT_EQ(batches[0].Paint.Picture, Panel.Get());
    EXPECT_EQ(batches[1].IndexCount, 10u * 6);
}

TEST_F(DrawListTest, KeepsWhatLiesOverOtherThingsThere) {
    Draw(Panel, {0, 0, 50, 50});
    Draw(Glyphs, {10, 10, 10, 10});
    Draw(Panel, {15, 15, 30, 30}); // covers part of the text
    const auto& batches = Finish();
    ASSERT_EQ(batches.size(), 3u);
    EXPECT_EQ(batches[2].Paint.Picture, Panel.Get());
}

// Rectangles that merely touch the visible area count as unseen: the first one begins at the right
// border of 100, the second one ends at 20, where the clip begins.
TEST_F(DrawListTest, LeavesOutWhatCannotBeSeen) {
    Draw(Panel, {100, 0, 50, 50});
    List.PushClip({20, 20, 20, 20});
    Draw(Panel, {0, 0, 20, 100});
    EXPECT_FALSE(List.Shows({40, 40, 10, 10}));
    EXPECT_TRUE(List.Vertices().empty());

    Draw(Panel, {0, 0, 100, 100});
    List.PopClip();
    // It reaches beyond the clip of the batch before, so it can't join it even though the texture
    // is the same.
    Draw(Panel, {0, 90, 100, 5});
    const auto& batches = Finish();
    ASSERT_EQ(batches.size(), 2u);
    EXPECT_EQ(batches[0].Clip, RectInt(20, 20, 20, 20));
    EXPECT_EQ(batches[1].Clip, RectInt(0, 0, 100, 100));
}

// In a scrolling list, only the first and the last row are clipped.
TEST_F(DrawListTest, DrawsWhatIsCutTogetherWithWhatNeedsNoCut) {
    // This panel lies left of the clip that follows. Its batch can't take over that clip, so it
    // accepts only panels that need no cut, at 35 and 55. Those at 95 and 15 cross the borders at
    // 100 and 20 and form the last batch.
    Draw(Panel, {0, 50, 10, 10});
    List.PushClip({20, 0, 80, 100});
    for (const float x : {35, 55, 95, 15}) {
        Draw(Glyphs, {x, 0, 20, 20});
        Draw(Panel, {x, 50, 20, 20});
    }
    List.PopClip();
    // It was added without a clip but lies wholly inside the earlier one, so it can join the four
    // clipped texts.
    Draw(Glyphs, {60, 80, 10, 10});
    const auto& batches = Finish();
    ASSERT_EQ(batches.size(), 3u);
    EXPECT_EQ(batches[0].IndexCount, 3u * 6);
    EXPECT_EQ(batches[1].IndexCount, 5u * 6);
    EXPECT_EQ(batches[1].Clip, RectInt(20, 0, 80, 100));
    EXPECT_EQ(batches[2].IndexCount, 2u * 6);
}

TEST_F(DrawListTest, LaysAMaskBeforeItsContentAndTakesItAwayAgain) {
    List.BeginMask();
    Draw(Panel, {20, 20, 40, 40});
    List.UseMask();
    Draw(Panel, {0, 30, 100, 10});
    Draw(Panel, {70, 70, 10, 10}); // outside of the mask
    List.EndMask();
    Draw(Panel, {0, 0, 100, 100});
    std::vector<std::pair<int, int>> steps;
    for (const DrawList::Batch& batch : Finish()) steps.push_back({batch.Mask, batch.MaskChange});
    // Each pair is the mask level that is drawn on and the change made to it. The same texture is
    // used throughout, so it is the masks that keep these batches apart.
    EXPECT_EQ(steps, (std::vector<std::pair<int, int>>{{0, 1}, {1, 0}, {1, -1}, {0, 0}}));
}

TEST_F(DrawListTest, PlacesAndTintsQuads) {
    List.SetPlace(Matrix4::Placement({10, 20, 0}, Quaternion::AngleAxis(90, Vector3::Forward), {2, 2, 1}));
    List.SetTint({1, 1, 1, 0.5f});
    const Vertex corners[4] = {{{0, 0, 0}, {}, {255, 0, 255, 255}}, {{0, 5, 0}}, {{5, 5, 0}}, {{5, 0, 0}}};
    List.AddQuads({}, corners, 1, Color(0, 0, 1, 1));
    // The corner (5, 0) is scaled to (10, 0), turned to (0, 10) and moved to (10, 30).
    EXPECT_TRUE(Same(List.Vertices()[3].Position, {10, 30, 0}));
    // The colors of the corner, the quads and the list are multiplied. The opacity of 0.5 gives
    // 127.5, which is rounded up to 128.
    EXPECT_EQ(List.Vertices()[0].Tint, (Color32{0, 0, 255, 128}));
}

TEST_F(DrawListTest, StartsAnewInTheSameMemory) {
    List.PushClip({20, 20, 20, 20});
    List.SetTint(Color::Clear);
    List.BeginMask();
    Draw(Panel, {0, 0, 50, 50});
    // The clip, the tint and the open mask must all be forgotten here, or the checks below would
    // find them again.
    List.Restart(List.View(), 100, 100);
    Draw(Panel, {0, 0, 10, 10});
    Draw(Glyphs, {0, 0, 10, 10});
    Draw(Glyphs, {50, 50, 10, 10});
    Draw(Panel, {30, 30, 10, 10}); // lies between the texts without overlapping them
    const auto& batches = Finish();
    ASSERT_EQ(batches.size(), 2u);
    EXPECT_EQ(batches[0].IndexCount, 2u * 6);
    EXPECT_EQ(batches[0].Clip, RectInt(0, 0, 100, 100));
    EXPECT_FALSE(batches[0].IsMask());
    EXPECT_EQ(List.Vertices()[0].Tint, (Color32{255, 255, 255, 255}));
}

} // namespace
} // namespace engine
