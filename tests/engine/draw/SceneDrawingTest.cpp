/*
 * Renders small scenes on a hidden OpenGL screen and compares single pixels with the expected
 * colours. The fixture sets up the screen, a white sprite and a camera; tests place coloured
 * sprites with Put, and Seen runs a frame and reads one pixel back. Some tests add components of
 * their own that filter the picture, leave the draw list changed or note which camera sees them.
 * Others read from render textures and painted textures instead of the screen.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/CameraEffect.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/DrawPicture.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Material.h"
#include "engine/draw/PaintedTexture.h"
#include "engine/draw/ScreenCover.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

constexpr Color32 Red{255, 0, 0, 255}, Green{0, 255, 0, 255}, Blue{0, 0, 255, 255}, Black{0, 0, 0, 255};

// A screen of 100 by 100 pixels, whose camera shows 10 by 10 units around the origin.
struct SceneDrawingTest : GameTest {
    SceneDrawingTest() {
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(100, 100));
        const Shared<Texture2D> texture = New<Texture2D>(1, 1);
        // A single white pixel leaves the colour of a sprite entirely to its tint.
        texture->SetPixels({{255, 255, 255, 255}});
        // The pivot is in the middle, so a sprite of size 4 at the origin reaches from -2 to 2
        // both ways.
        White = New<Sprite>(texture, Rect(0, 0, 1, 1), Vector2(0.5f, 0.5f), 1.0f);
        Eye = MakeCamera("eye");
    }

    Ref<Camera> MakeCamera(const char* name) {
        const Ref<Camera> camera = SceneObject::Create(name)->AddComponent<Camera>();
        camera->SetOrthographic(true);
        camera->SetClearing(CameraClearing::Color);
        // The camera looks towards higher z from -10, so of two sprites the one with the lower z
        // is nearer.
        camera->GetTransform()->SetPosition({0, 0, -10});
        return camera;
    }
    // T can be another component with the same setters, as SpriteMask is in the test of the masks.
    template <class T = SpriteRenderer>
    Ref<T> Put(Color color, Vector3 at, float size = 4) {
        const Ref<T> sprite = SceneObject::Create("sprite")->AddComponent<T>();
        sprite->SetSprite(White);
        sprite->SetColor(color);
        sprite->SetSize({size, size});
        sprite->GetTransform()->SetPosition(at);
        return sprite;
    }
    // Renders a frame, and returns the colour at a position of the scene.
    Color32 Seen(Vector2 at) {
        Frames();
        // A unit is 10 pixels and the origin is at pixel 50, so (-1, 0) reads pixel (40, 50).
        // Coordinates have to stay from -5 to just below 5 to hit the screen.
        return Texture2D::OfScreen(static_cast<int>(at.x * 10 + 50), static_cast<int>(at.y * 10 + 50), 1, 1)
            ->Pixels()[0];
    }

    Shared<Sprite> White;
    Ref<Camera> Eye;
};

TEST_F(SceneDrawingTest, OrdersByLayerThenOrderThenDepth) {
    Drawable::SetSortingLayers({"Back", "Default", "Front"});
    const Ref<SpriteRenderer> red = Put(Color::Red, {0, 0, 0}), green = Put(Color::Green, {0, 0, 0.0001f});
    EXPECT_EQ(Seen({0, 0}), Red) << "it is nearer";
    // The order counts before the depth, so green wins although it is farther away.
    green->SetSortingOrder(1);
    EXPECT_EQ(Seen({0, 0}), Green);
    // The layer counts before the order: red still has order 0 here, and below, order 5 doesn't
    // lift it out of the rearmost layer.
    red->SetSortingLayer("Front");
    EXPECT_EQ(Seen({0, 0}), Red);
    red->SetSortingLayer("Back");
    red->SetSortingOrder(5);
    EXPECT_EQ(Seen({0, 0}), Green);
    green->SetEnabled(false);
    EXPECT_EQ(Seen({0, 0}), Red);
    red->GetSceneObject()->SetLayer(3);
    // The mask has one bit for each layer. Clearing bit 3 hides red, and as green is disabled,
    // only the background is left.
    Eye->SetLayerMask(~(1u << 3));
    EXPECT_EQ(Seen({0, 0}), Black);
}

TEST_F(SceneDrawingTest, MasksShowSpritesInsideOrOutside) {
    // The mask covers x from -2 to 0. Red ends at 4 and is cut out there, which uncovers green
    // behind it; at 4.5 only green would remain, but it's outside the mask.
    Put<SpriteMask>(Color::White, {-1, 0, 0}, 2);
    Put(Color::Red, {0, 0, 0}, 8)->SetMasking(SpriteMasking::OutsideMasks);
    Put(Color::Green, {0, 0, 1}, 10)->SetMasking(SpriteMasking::InsideMasks);
    EXPECT_EQ(Seen({-1, 0}), Green);
    EXPECT_EQ(Seen({2, 0}), Red);
    EXPECT_EQ(Seen({4.5f, 0}), Black);
}

TEST_F(SceneDrawingTest, CamerasOnOneTextureAddToEachOther) {
    const Shared<RenderTexture> texture = New<RenderTexture>(10, 10);
    const Ref<Camera> second = MakeCamera("second");
    // Both cameras clear with a colour, yet neither may erase what the other has drawn into the
    // texture in the same frame.
    for (const Ref<Camera>& camera : {Eye, second}) camera->SetTarget(texture);
    // Mask 1 shows only layer 0 and mask 2 only layer 1, so each camera contributes one of the two
    // sprites.
    Eye->SetLayerMask(1);
    second->SetLayerMask(2);
    Put(Color::Red, {-2.5f, 0, 0});
    Put(Color::Green, {2.5f, 0, 0})->GetSceneObject()->SetLayer(1);
    Frames();
    // The texture has one pixel per unit, so x = -2.5 falls into column 2 and x = 2.5 into column
    // 7.
    EXPECT_EQ(texture->Copy(2, 5, 1, 1)->Pixels()[0], Red);
    EXPECT_EQ(texture->Copy(7, 5, 1, 1)->Pixels()[0], Green);

    for (const Ref<Camera>& camera : {Eye, second}) camera->SetEnabled(false);
    Frames();
    EXPECT_EQ(texture->Copy(2, 5, 1, 1)->Pixels()[0], Red) << "it keeps its last picture";
    // After the release the texture reads as clear. DrawNow works on the disabled camera too, and
    // brings back only the green that this camera sees.
    texture->Release();
    EXPECT_EQ(texture->Copy(2, 5, 1, 1)->Pixels()[0], Color32());
    second->DrawNow();
    EXPECT_EQ(texture->Copy(7, 5, 1, 1)->Pixels()[0], Green) << "it made itself again";
}

// Draws the picture on through a sprite material whose colour multiplies it, so a channel where
// Tint is 0 disappears.
struct Inverter : CameraEffect {
    Color Tint;
    void OnPicture(const Texture& from, RenderTexture* to) override {
        Material look(Shader::Find("Sprite"));
        look.SetColor(Tint);
        DrawPicture(from, to, &look);
    }
};

TEST_F(SceneDrawingTest, EffectsPassThePictureOn) {
    Put(Color::White, {0, 0, 0});
    Eye->SetBackground(Color::Blue);
    const Ref<Inverter> first = Eye->AddComponent<Inverter>(), second = Eye->AddComponent<Inverter>();
    // White becomes yellow in the first effect and red in the second. The blue background has no
    // red or green to pass the first, so it turns black; the second alone leaves it blue.
    first->Tint = Color(1, 1, 0);
    second->Tint = Color(1, 0, 1);
    EXPECT_EQ(Seen({0, 0}), Red);
    EXPECT_EQ(Seen({4, 4}), Black);
    first->SetEnabled(false);
    EXPECT_EQ(Seen({4, 4}), Blue);
}

TEST_F(SceneDrawingTest, RenderersHaveValuesOfTheirOwn) {
    const Shared<Material> look = New<Material>(Shader::Find("Sprite"));
    const Ref<SpriteRenderer> left = Put(Color::White, {-2.5f, 0}), right = Put(Color::White, {2.5f, 0});
    for (const Ref<SpriteRenderer>& sprite : {left, right}) sprite->SetMaterial(look);
    const Shared<MaterialValues> own = New<MaterialValues>();
    own->SetColor(Color::Red);
    right->SetOwnValues(own);
    // The shared material changes after the own values are set, which shows that they still win.
    // Taking them away brings the material's colour back.
    look->SetColor(Color::Green);
    EXPECT_EQ(Seen({-2.5f, 0}), Green);
    EXPECT_EQ(Seen({2.5f, 0}), Red);
    right->SetOwnValues(nullptr);
    EXPECT_EQ(Seen({2.5f, 0}), Green);
}

TEST_F(SceneDrawingTest, PaintedTexturesGoOnFromTheirLastPicture) {
    const Shared<Material> first = New<Material>(Shader::Find("Sprite")), step = New<Material>(Shader::Find("Sprite"));
    first->SetColor(Color(1, 0, 1));
    // Each update multiplies the previous picture by this colour, so red goes from 255 through two
    // halvings to 63.75, read as 64.
    step->SetColor(Color(0.5f, 1, 1));
    PaintedTexture surface(4, 4, first, step);
    surface.Initialize();
    EXPECT_EQ(surface.ReadPixels()[5], (Color32{255, 0, 255, 255}));
    surface.Update();
    surface.Update();
    EXPECT_EQ(surface.ReadPixels()[5], (Color32{64, 0, 255, 255}));
    // Starting again discards the updates.
    surface.Initialize();
    EXPECT_EQ(surface.ReadPixels()[5], (Color32{255, 0, 255, 255}));
}

// A renderer that doesn't reset what it has changed in the draw list.
struct Careless : Renderer {
    void Draw(DrawList& list) override {
        // Each of these would spoil the green sprite if it lasted: the red tint would turn it
        // black, and the clip is a corner far from the origin.
        list.SetTint(Color::Red);
        list.PushClip({-5, -5, 1, 1});
        list.BeginMask();
        // This object stops with a mask begun but not used, while the other one returns with the
        // mask in use.
        if (GetSceneObject()->Name() == "failing") ThrowError(ErrorKind::State, "half drawn");
        list.UseMask();
    }
};

TEST_F(SceneDrawingTest, HalfDrawnThingsHarmNoOthers) {
    ExpectError("failing, Careless::Draw");
    for (const char* name : {"failing", "careless"}) SceneObject::Create(name)->AddComponent<Careless>();
    // The higher order has the green sprite drawn after both careless ones.
    Put(Color::Green, {0, 0, 0})->SetSortingOrder(1);
    EXPECT_EQ(Seen({0, 0}), Green);
}

// Notes which camera is drawing when the callback comes. SeenBy stays null if it never comes.
struct Watcher : Component {
    Ref<Camera> SeenBy;
    void OnWillDraw() override { SeenBy = Camera::Drawing(); }
};

TEST_F(SceneDrawingTest, TellsThoseThatACameraSees) {
    for (const bool draws : {true, false}) {
        if (!draws) Gpu::Reset(); // the callbacks are the same without rendering
        const Ref<Watcher> seen = Put(Color::Red, {0, 0, 0})->AddComponent<Watcher>();
        // With size 4 it spans 5.5 to 9.5, and the view ends at 5.
        const Ref<Watcher> beside = Put(Color::Red, {7.5f, 0, 0})->AddComponent<Watcher>();
        // The camera is at z = -10, so this one is behind it.
        const Ref<Watcher> behind = Put(Color::Red, {0, 0, -11})->AddComponent<Watcher>();
        Frames();
        EXPECT_TRUE(seen->SeenBy == Eye);
        EXPECT_TRUE(beside->SeenBy.IsNull());
        EXPECT_TRUE(behind->SeenBy.IsNull());
    }
}

TEST_F(SceneDrawingTest, PerspectiveMatchesThePointsOfTheCamera) {
    Eye->SetOrthographic(false);
    Eye->GetTransform()->SetPosition({3, 5, -8});
    Eye->GetTransform()->LookAt({0, 1, 0});
    const Ref<SpriteRenderer> dot = Put(Color::Red, {1, 2, 3}, 0.3f);
    // Turned like the camera, the sprite faces it squarely.
    dot->GetTransform()->SetRotation(Eye->GetTransform()->Rotation());
    const Vector3 at = Eye->WorldToScreen({1, 2, 3});
    Eye->SetBackground(Color::Blue);
    Frames();
    const Shared<Texture2D> picture = Texture2D::OfScreen(0, 0, 100, 100);
    // Pixels run row by row from the lowest, 100 to a row, so adding 6 moves six pixels to the
    // right, past the small sprite.
    const int index = static_cast<int>(at.y) * 100 + static_cast<int>(at.x);
    EXPECT_EQ(picture->Pixels()[index], Red);
    EXPECT_EQ(picture->Pixels()[index + 6], Blue);
}

// The scene isn't rendered while something covers the whole screen.
TEST_F(SceneDrawingTest, RestsBehindWhatCoversTheScreen) {
    Put(Color::Red, {0, 0, 0});
    const Ref<ScreenCover> cover = SceneObject::Create("dialog")->AddComponent<ScreenCover>();
    EXPECT_EQ(Seen({0, 0}), Black);
    cover->SetEnabled(false);
    EXPECT_EQ(Seen({0, 0}), Red);
    // A cover that is destroyed while enabled must not keep the scene hidden.
    cover->SetEnabled(true);
    Destroy(cover->GetSceneObject());
    Frames();
    EXPECT_EQ(Seen({0, 0}), Red);
}

} // namespace
} // namespace engine
