/*
 * Checks tile maps and trails by drawing them on a hidden screen and reading single pixels. The
 * fixture sets up the graphics and a flat camera, and the tests change the scene, run frames and
 * look at a place with Seen. Places are given in world units with the origin in the middle of the
 * screen. Black stands for the background, so it means that nothing was drawn there.
 */
#include "engine/draw/TileMap.h"

#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture2D.h"
#include "engine/draw/Tile.h"
#include "engine/draw/TrailRenderer.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

constexpr Color32 White{255, 255, 255, 255}, Green{0, 255, 0, 255}, Black{0, 0, 0, 255};

// A screen of 100 by 100 pixels that shows 10 by 10 units.
struct FlatSceneTest : GameTest {
    FlatSceneTest() {
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(100, 100));
        const Ref<Camera> eye = SceneObject::Create("eye")->AddComponent<Camera>();
        eye->SetOrthographic(true);
        eye->SetClearing(CameraClearing::Color);
        eye->GetTransform()->SetPosition({0, 0, -10});
    }
    // One unit is 10 pixels and (0, 0) lies at pixel (50, 50), so (-2.5, -1.5) is read at (25,
    // 35). It runs no frame itself, so Frames must come first to make a change visible.
    Color32 Seen(Vector2 at) {
        return Texture2D::OfScreen(static_cast<int>(at.x * 10 + 50), static_cast<int>(at.y * 10 + 50), 1, 1)
            ->Pixels()[0];
    }
};

TEST_F(FlatSceneTest, TilesLieInTheirCells) {
    const Ref<TileMap> map = SceneObject::Create("map")->AddComponent<TileMap>();
    const Shared<Tile> tile = New<Tile>();
    // One pixel at one pixel per unit fills a cell exactly, and the pivot in the middle puts it on
    // the center of the cell.
    tile->Picture = New<Sprite>(Texture2D::White(), Rect(0, 0, 1, 1), Vector2(0.5f, 0.5f), 1.0f);
    map->SetTile({0, 0}, tile);
    map->SetTile({-3, -2}, tile);
    map->SetTile({2, 2}, tile);
    map->SetTile({2, 2}, nullptr);
    EXPECT_EQ(map->GetTile({-3, -2}), tile);
    EXPECT_FALSE(map->GetTile({2, 2}));
    // The cell (2, 2) was emptied again and must not count. The upper corner is (1, 1) because the
    // cell (0, 0) ends there.
    EXPECT_EQ(map->GetBounds(), Bounds::Between({-3, -2}, {1, 1}));
    Frames();
    EXPECT_EQ(Seen({0.5f, 0.5f}), White);
    EXPECT_EQ(Seen({-2.5f, -1.5f}), White);
    EXPECT_EQ(Seen({-0.5f, 0.5f}), Black);
    EXPECT_EQ(Seen({2.5f, 2.5f}), Black);
    map->SetColor(Color::Green);
    map->SetCellSize({2, 2});
    Frames();
    // With cells of 2 by 2 units, the middle of the cell (0, 0) moves from (0.5, 0.5) to (1, 1).
    EXPECT_EQ(Seen({1, 1}), Green);
    map->Clear();
    Frames();
    EXPECT_EQ(Seen({1, 1}), Black);
}

TEST_F(FlatSceneTest, WhatReachesOutOfTilesLiesUnderAllOfThem) {
    const Ref<TileMap> map = SceneObject::Create("map")->AddComponent<TileMap>();
    const Shared<Texture2D> green = New<Texture2D>(1, 1);
    green->SetPixels({Green});
    const Shared<Tile> tile = New<Tile>();
    tile->Picture = New<Sprite>(Texture2D::White(), Rect(0, 0, 1, 1), Vector2(0.5f, 0.5f), 1.0f);
    // At half a pixel per unit it is 2 units wide and reaches half a unit beyond its cell on each
    // side.
    tile->Under = {New<Sprite>(green, Rect(0, 0, 1, 1), Vector2(0.5f, 0.5f), 0.5f)};
    map->SetTile({0, 0}, tile);
    map->SetTile({1, 0}, tile);
    Frames();
    // The green of the right tile spans 0.5 to 2.5 and that of the left one -0.5 to 1.5. Both
    // places would be green for one drawing order or the other if each tile were drawn together
    // with what lies under it.
    EXPECT_EQ(Seen({0.8f, 0.5f}), White);
    EXPECT_EQ(Seen({1.2f, 0.5f}), White);
    EXPECT_EQ(Seen({-0.3f, 0.5f}), Green);
    EXPECT_EQ(map->GetBounds(), Bounds::Between({-0.5f, -0.5f}, {2.5f, 1.5f}));
}

TEST_F(FlatSceneTest, TrailsFollowTheirObjectAndFade) {
    const Ref<TrailRenderer> trail = SceneObject::Create("comet")->AddComponent<TrailRenderer>();
    trail->SetStartColor(Color::Green);
    trail->SetEndColor(Color::Green);
    trail->SetEndWidth(1);
    trail->SetSeconds(0.2f);
    const auto move = [&](Vector3 to) {
        trail->GetTransform()->SetPosition(to);
        Frames();
    };
    move({-3, 0});
    move({0, 0});
    move({3, 0});
    // The trail is one unit wide, so it covers 0.3 beside its middle but not 0.8.
    EXPECT_EQ(Seen({-2, 0.3f}), Green);
    EXPECT_EQ(Seen({2, -0.3f}), Green);
    EXPECT_EQ(Seen({2, 0.8f}), Black);
    // A frame takes a fiftieth of a second, so 15 of them last 0.3 seconds, longer than the 0.2
    // seconds of the trail.
    Frames(15);
    EXPECT_EQ(Seen({2, 0}), Black) << "it was there too long ago";

    trail->SetEnabled(false);
    trail->GetTransform()->SetPosition({0, 4});
    trail->SetEnabled(true);
    // The object is already at (3, 4) in the first frame after the trail was enabled, so no line
    // may lead there from (0, 4).
    move({3, 4});
    EXPECT_EQ(Seen({1, 4}), Black) << "it begins anew";
}

} // namespace
} // namespace engine
