/*
 * Checks helpers for drawing: shifting the sorting orders below an object, cutting a sprite out of
 * its atlas, and rendering a camera at a smaller scale. The first two work at once on what they
 * are given. The scaler has stages: it reports its camera when added, scales only after
 * CreateCamera, and puts things back when destroyed.
 */
#include "core/drawing/RenderUtil.h"

#include "core/drawing/CameraRenderingScaler.h"
#include "core/hooks/IslandHooks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/testing/GameTest.h"

namespace {

struct RenderUtilTest : GameTest {};

TEST_F(RenderUtilTest, ShiftsOrdersTogether) {
    const Ref<SceneObject> board = SceneObject::Create("board");
    // Without renderers the least order is INT32_MAX but the greatest is 0, so the pair must not
    // be taken as a range.
    EXPECT_EQ(RenderUtil::CalMinOrderInLayer(board), INT32_MAX);
    EXPECT_EQ(RenderUtil::CalMinMaxOrderInLayer(board).Max, 0);
    List<Ref<SpriteRenderer>> pieces;
    for (const int order : {7, 5, 12}) {
        pieces.Add(SceneObject::Create("piece", board->GetTransform())->AddComponent<SpriteRenderer>());
        pieces.Last()->SetSortingOrder(order);
    }
    // The piece with the least order, 5, is inactive and still counts. The shift is therefore 95,
    // which turns 7 into 102 and 12 into 107.
    pieces[1]->GetSceneObject()->SetActive(false);
    RenderUtil::SetMinOrderInLayer(board, 100);
    EXPECT_EQ(pieces[0]->SortingOrder(), 102);
    const auto [min, max] = RenderUtil::CalMinMaxOrderInLayer(board);
    EXPECT_EQ(min, 100);
    EXPECT_EQ(max, 107);
}

TEST_F(RenderUtilTest, CopiesTheSpriteAlone) {
    const Shared<Texture2D> atlas = New<Texture2D>(8, 8);
    List<Color32> pixels = atlas->Pixels();
    // Row 3, column 2 of the atlas is the corner of the sprite's rect, so it must become pixel 0
    // of the copy.
    pixels[3 * 8 + 2] = {1, 2, 3, 4};
    atlas->SetPixels(pixels);
    const Shared<Texture2D> copy = RenderUtil::GetTexture2DFromSprite(Sprite(atlas, Rect(2, 3, 4.9f, 2)));
    // The width of 4.9 is cut down to 4, not rounded.
    EXPECT_EQ(copy->Width(), 4);
    EXPECT_EQ(copy->Height(), 2);
    EXPECT_EQ(copy->Pixels()[0], (Color32{1, 2, 3, 4}));
}

TEST_F(RenderUtilTest, TheScalerLeavesTheIslandWithItsCamera) {
    Ref<Camera> seen, base;
    IslandHooks::SetIslandCameras = [&](Ref<Camera> camera, Ref<Camera> baseCamera) {
        seen = camera, base = baseCamera;
    };
    const Ref<SceneObject> eye = SceneObject::Create("eye");
    const Ref<Camera> camera = eye->AddComponent<Camera>();
    const Ref<CameraRenderingScaler> scaler = eye->AddComponent<CameraRenderingScaler>();
    // Adding the scaler has already told the hook its camera, for both roles, and left the scaler
    // disabled.
    EXPECT_FALSE(scaler->IsEnabled());
    EXPECT_EQ(seen, camera);
    EXPECT_EQ(base, camera);

    scaler->SetScale(0.5f);
    EXPECT_FALSE(camera->Target()) << "it is not ready";
    scaler->CreateCamera();
    // Scales are held between 0.1 and 1, and the target's width is that share of a screen 1920
    // wide: 0.1 gives 192.
    const struct {
        float Asked, Got;
        int Width;
    } cases[] = {{0.5f, 0.5f, 960}, {0.01f, 0.1f, 192}, {5, 1, 1920}};
    for (const auto& each : cases) {
        scaler->SetScale(each.Asked);
        EXPECT_EQ(scaler->GetScale(), each.Got);
        EXPECT_EQ(camera->Target()->Width(), each.Width);
    }
    // Destroying the scaler alone has to give the camera its direct output back and leave no
    // helper object behind.
    Destroy(scaler);
    Frames(2);
    EXPECT_FALSE(camera->Target());
    EXPECT_EQ(eye->GetTransform()->ChildCount(), 0);
}

} // namespace
