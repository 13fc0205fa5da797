/*
 * Checks how meshes are read from text and how they are drawn with materials, bones and lights.
 * The first tests need no screen: they read short texts and compare the mesh or the message of the
 * error. The others use a fixture with a hidden screen, a flat camera and a body that shows two
 * squares. They change the scene and call Seen, which runs a frame before it reads a pixel.
 */
#include "engine/draw/Mesh.h"

#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Light.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshFile.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shader.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

// Two squares that face the viewer. The right one is a separate part.
constexpr std::string_view Squares = R"(# two squares
v -2 -1 0
v 0 -1 0
v 0 1 0
v -2 1 0
vt 0 0
vt 1 1
usemtl left
f 1/1 2/2 3 4
usemtl right
v 2 -1 0
v 2 1 0
f 2 5 6 -4
)";

// Corners count from 1, and negative ones count back from the last corner so far: with six of
// them, -4 is the third. Each square becomes two triangles with six indices, so the second part
// begins at index 6. The text has no normals, so they have to be derived from the faces, and 127
// stands for a length of one.
TEST(Mesh, IsReadWithItsPartsAndNormals) {
    Mesh mesh;
    ReadObj(Squares, mesh);
    ASSERT_EQ(mesh.Parts().size(), 2u);
    EXPECT_EQ(mesh.Parts()[1].FirstIndex, 6u);
    EXPECT_EQ(mesh.Triangles().size(), 12u);
    EXPECT_EQ(mesh.GetBounds(), Bounds::Between({-2, -1, 0}, {2, 1, 0}));
    for (const Vertex& vertex : mesh.Vertices()) EXPECT_EQ(vertex.Normal[2], -127) << "towards the viewer";
}

TEST(Mesh, RefusesWhatFitsNowhere) {
    // Each reason only has to occur somewhere in the message. Corners begin at 1, so 0 is refused,
    // but bones begin at 0, so a single bone leaves no bone 1. The number 1e99 is too large for a
    // float, and weights that add up to 0 can't be shared out.
    const struct {
        std::string_view Text, Reason;
    } cases[] = {
        {"v 0 0 0\nf 1 1 2", "line 2 of a mesh: there is no 2"},
        {"v 0 0 0\nf 1 -2 1", "there is no -2"},
        {"v 0 0 0\nf 1 0 1", "there is no 0"},
        {"v 0 0 0\nf 1 1", "three corners"},
        {"v 0 0", "\"\" is no number"},
        {"v 0 0 1e99", "is no number"},
        {"v 0 0 0\nhold 1 0", "make nothing"},
        {"bone 0 0 0\nv 0 0 0\nhold 1 1\nf 1 1 1", "no bone 1"},
        {"v 0 inf 0", "without an end"},
        {"v 0 0 0\nf 1 1 /1", "there is no 1"},
    };
    for (const auto& [text, reason] : cases) {
        try {
            Mesh mesh;
            ReadObj(text, mesh);
            // Reaching this line means that the text was accepted.
            ADD_FAILURE() << text;
        } catch (const Error& error) {
            EXPECT_NE(std::string_view(error.what()).find(reason), std::string_view::npos) << error.what();
        }
    }
    Mesh mesh;
    mesh.SetVertices(std::vector<Vertex>(3));
    // Three corners have the indices 0 to 2, so 3 is out of range. The next part is refused
    // because two indices make no triangle.
    EXPECT_THROW(mesh.AddPart({0, 1, 3}), Error);
    EXPECT_THROW(mesh.AddPart({0, 1}), Error);
}

// A screen of 100 by 100 pixels that shows 10 by 10 units.
struct MeshSceneTest : GameTest {
    MeshSceneTest() {
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(100, 100));
        const Ref<Camera> eye = SceneObject::Create("eye")->AddComponent<Camera>();
        eye->SetOrthographic(true);
        eye->SetClearing(CameraClearing::Color);
        eye->GetTransform()->SetPosition({0, 0, -10});
        const Shared<Mesh> mesh = New<Mesh>();
        ReadObj(Squares, *mesh);
        Body->SetMesh(mesh);
    }
    // It runs a frame first, so a change of the scene can be checked right away.
    Color32 Seen(Vector2 at) {
        Frames();
        return Texture2D::OfScreen(static_cast<int>(at.x * 10 + 50), static_cast<int>(at.y * 10 + 50), 1, 1)
            ->Pixels()[0];
    }

    // Members are created before the body of the constructor runs, so the mesh can be set there.
    Ref<MeshRenderer> Body = SceneObject::Create("body")->AddComponent<MeshRenderer>();
};

TEST_F(MeshSceneTest, EachPartHasItsMaterial) {
    const auto plain = [](Color color) {
        const Shared<Material> material = New<Material>(Shader::Find("Unlit"));
        material->SetColor(color);
        return material;
    };
    Body->SetMaterials({plain(Color::Red), plain(Color::Green)});
    EXPECT_EQ(Seen({-1, 0}), (Color32{255, 0, 0, 255}));
    EXPECT_EQ(Seen({1, 0}), (Color32{0, 255, 0, 255}));
    // A single material replaces both former ones and is used for the second part as well.
    Body->SetMaterial(plain(Color::Blue));
    EXPECT_EQ(Seen({1, 0}), (Color32{0, 0, 255, 255}));
    Body->GetTransform()->SetLocalScale({2, 2, 2});
    // The right square ended at 2 and now reaches to 4, so this place is covered only after
    // scaling.
    EXPECT_EQ(Seen({3, 0}), (Color32{0, 0, 255, 255}));
}

TEST_F(MeshSceneTest, BendsWithItsBones) {
    // A ribbon with a height of 4, whose upper end is attached to the second bone.
    constexpr std::string_view Ribbon = R"(bone 0 0 0
bone 0 2 0
v -0.5 0 0
v 0.5 0 0
v 0.5 2 0
hold 0 1 1 1
v -0.5 2 0
hold 0 1 1 1
v 0.5 4 0
hold 1 1
v -0.5 4 0
hold 1 1
f 1 2 3 4
f 4 3 5 6
)";
    const Shared<Mesh> mesh = New<Mesh>();
    ReadObj(Ribbon, *mesh);
    // The squares would otherwise cover some of the places that are checked for the ribbon.
    Body->SetEnabled(false);
    const Ref<Transform> hip = SceneObject::Create("hip")->GetTransform();
    const Ref<Transform> neck = SceneObject::Create("neck", hip)->GetTransform();
    neck->SetLocalPosition({0, 2, 0});
    const Ref<SkinnedMeshRenderer> ribbon = SceneObject::Create("ribbon")->AddComponent<SkinnedMeshRenderer>();
    ribbon->SetMesh(mesh);
    ribbon->SetMaterial(New<Material>(Shader::Find("Unlit")));
    // The order matches the bone lines of the text. The corners in the middle are held by both
    // bones equally, so each lands halfway between the places the two would give it. The lowest
    // two have no hold line and follow the first bone.
    ribbon->SetBones({hip, neck});
    constexpr Color32 White{255, 255, 255, 255}, Black{0, 0, 0, 255};
    EXPECT_EQ(Seen({0, 3.5f}), White);
    neck->SetLocalEulerAngles({0, 0, 90}); // bends the ribbon to the left
    EXPECT_EQ(Seen({0, 3.5f}), Black);
    // Turned around the neck at (0, 2), the upper end moves from (0, 4) to (-2, 2).
    EXPECT_EQ(Seen({-1.7f, 2}), White);
    hip->SetPosition({2, -2, 0});
    // The neck is below the hip and moves along to (2, 0), so the bent end now reaches from there
    // to (0, 0).
    EXPECT_EQ(Seen({0.3f, 0}), White);
    ribbon->SetBones({hip, nullptr});
    EXPECT_EQ(Seen({0, 3.5f}), White) << "without a bone it stays at its object";
    EXPECT_EQ(Seen({2, -1.8f}), White);
}

TEST_F(MeshSceneTest, StandsInTheLightOfItsScene) {
    const Ref<Light> sun = SceneObject::Create("sun")->AddComponent<Light>();
    sun->SetKind(LightKind::Sun);
    // A black sun adds no light, so what remains is the light of the surroundings, with which the
    // lamp is compared.
    sun->SetColor(Color::Black);
    const Color32 dark = Seen({1, 0});
    EXPECT_LT(dark.r, 130);
    const Ref<Light> lamp = SceneObject::Create("lamp")->AddComponent<Light>();
    // The lamp hangs 2 units before the left square. The middle of the right one is about 2.8
    // units away, within the range of 6 but reached less directly.
    lamp->GetTransform()->SetPosition({-1, 0, -2});
    lamp->SetRange(6);
    EXPECT_GT(Seen({-1, 0}).r, dark.r + 50);
    EXPECT_GT(Seen({1, 0}).r, dark.r + 10);
    lamp->SetKind(LightKind::Spot);
    EXPECT_GT(Seen({-1, 0}).r, dark.r + 50);
    // Seen from the lamp, this place is 45 degrees off its direction, while the left one lies
    // straight ahead.
    EXPECT_EQ(Seen({1, 0}), dark) << "beside the cone";
    lamp->SetIntensity(0);
    EXPECT_EQ(Seen({-1, 0}), dark);
}

} // namespace
} // namespace engine
