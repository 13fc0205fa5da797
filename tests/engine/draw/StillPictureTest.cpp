/*
 * Checks that a camera which keeps its picture while the scene is still shows the same as one that
 * draws everything anew. The main test changes a random scene step by step and compares both
 * pictures pixel by pixel after each change. The others check that a changed colour appears within
 * a few frames and that moving edges are smoothed. All of them use the fixture's camera and its
 * one mesh, which is shared by the squares.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Random.h"

namespace engine {
namespace {

// A screen of 100 by 100 pixels, whose camera shows 10 by 10 units around the origin, with squares that match the
// pixels.
struct StillPictureTest : GameTest {
    StillPictureTest() {
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(100, 100));
        Eye = SceneObject::Create("eye")->AddComponent<Camera>();
        Eye->SetOrthographic(true);
        Eye->SetClearing(CameraClearing::Color);
        Eye->SetBackground(Color::Blue);
        Eye->GetTransform()->SetPosition({0, 0, -10});
        Square = New<Mesh>();
        // At 10 pixels per unit a square is 20 pixels wide, and at whole positions its edges fall
        // between pixels, so none is partly covered.
        Square->SetVertices({{{0, 0, 0}}, {{0, 2, 0}}, {{2, 2, 0}}, {{2, 0, 0}}});
        // Enough triangles to spread the rendering of the picture over several frames.
        std::vector<uint32_t> triangles(9000, 0);
        // The 9000 zeros before these are 3000 triangles without area. They cost work but show
        // nothing; only these two triangles are visible.
        triangles.insert(triangles.end(), {0, 1, 2, 0, 2, 3});
        Square->AddPart(triangles);
    }

    Ref<MeshRenderer> Put(Vector3 at, Color color) {
        const Ref<MeshRenderer> square = SceneObject::Create("square")->AddComponent<MeshRenderer>();
        square->SetMesh(Square);
        // Each square has a material of its own, so changing its colour affects no other.
        const Shared<Material> look = New<Material>(Shader::Find("Unlit"));
        look->SetColor(color);
        square->SetMaterial(look);
        square->GetTransform()->SetPosition(at);
        return square;
    }
    List<Color32> Picture(bool keepsStill) {
        Eye->SetKeepsStill(keepsStill);
        Frames();
        return Texture2D::OfScreen(0, 0, 100, 100)->Pixels();
    }

    Ref<Camera> Eye;
    Shared<Mesh> Square;
};

TEST_F(StillPictureTest, ShowsWhatIsThere) {
    // Only whole units are drawn for x and y, which keeps the squares on the pixel grid.
    const auto place = [] { return Vector3(Random::Range(-6, 5), Random::Range(-6, 5), Random::Range(0, 9)); };
    std::vector<Ref<MeshRenderer>> squares;
    // At most 12 + 50 = 62 squares are added, so the offset stays at 0.61 or less and never
    // reaches the next whole depth.
    const auto add = [&] {
        // Each square has its own depth, so that it's defined which one covers the others.
        const Vector3 at = place() + Vector3(0, 0, static_cast<float>(squares.size()) * 0.01f);
        squares.push_back(Put(at, {Random::Range(0.0f, 1.0f), Random::Range(0.0f, 1.0f), 0}));
    };
    for (int i = 0; i < 12; ++i) add();
    for (int round = 0; round < 50; ++round) {
        Eye->SetKeepsStill(true);
        // A varying number of frames lets the change come at different stages of the kept picture.
        Frames(Random::Range(0, 50));
        const Ref<MeshRenderer>& one = squares[static_cast<size_t>(Random::Range(0, static_cast<int>(squares.size())))];
        // A destroyed square stays in the list as an empty reference. When it's picked, a new
        // square is added instead.
        switch (one ? Random::Range(0, 6) : 0) {
            case 0: add(); break;
            // This offset grows with the rounds to 0.0049 at most, less than the 0.01 between
            // added squares.
            case 1: one->GetTransform()->SetPosition(place() + Vector3(0, 0, round * 0.0001f)); break;
            case 2: Destroy(one->GetSceneObject()); break;
            case 3: one->GetSceneObject()->SetActive(!one->GetSceneObject()->IsActive()); break;
            case 4: one->SetEnabled(!one->IsEnabled()); break;
            // The camera also moves by whole units, so the edges still match the pixels.
            case 5: Eye->GetTransform()->SetPosition({Random::Range(-1, 2) * 1.0f, 0, -10}); break;
        }
        // The kept picture is taken first, right after the change, since the second call turns the
        // keeping off.
        const List<Color32> kept = Picture(true), whole = Picture(false);
        ASSERT_TRUE(kept == whole) << "round " << round;
    }
}

TEST_F(StillPictureTest, FollowsColorsSoon) {
    const Ref<MeshRenderer> square = Put({-1, -1, 0}, Color::Red);
    Eye->SetKeepsStill(true);
    // The scene rests for 60 frames before the colour changes, and the new colour then has 5
    // frames to appear.
    Frames(60);
    square->SharedMaterial()->SetColor(Color::Green);
    Frames(5);
    EXPECT_EQ(Texture2D::OfScreen(50, 50, 1, 1)->Pixels()[0], (Color32{0, 255, 0, 255}));
}

TEST_F(StillPictureTest, SmoothsTheEdgesOfWhatMoves) {
    const Ref<MeshRenderer> square = Put({-1, -1, 0}, Color::Red);
    Eye->SetKeepsStill(true);
    for (int i = 0; i < 5; ++i) {
        // A new angle in each frame keeps the square moving, and the slant makes its edges cross
        // pixels.
        square->GetTransform()->SetLocalEulerAngles({0, 0, 20.0f + static_cast<float>(i)});
        Frames();
    }
    int between = 0;
    const Shared<Texture2D> screen = Texture2D::OfScreen(0, 0, 100, 100);
    // Red has 255 in this channel and the blue background 0, so a value in between is a blend of
    // both at an edge.
    for (const Color32& pixel : screen->Pixels()) between += pixel.r > 20 && pixel.r < 235;
    EXPECT_GT(between, 20);
}

} // namespace
} // namespace engine
