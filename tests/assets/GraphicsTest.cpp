/*
 * Checks separate parts of the graphics: the settings that ODRManager derives from screen and
 * performance, its slowing of an idle island, the ornaments that GraphicManager shows by kind, and
 * a texture that flows. The first two are read from Pacing and RenderSettings, where the manager
 * puts its results, and not from the manager itself. Time passes only through Frames, whose second
 * argument is the length of a frame in seconds.
 */
#include "assets/GraphicManager.h"
#include "assets/ODRManager.h"
#include "assets/UVAnimationSimple.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/RenderSettings.h"
#include "engine/frame/Pacing.h"
#include "engine/input/Input.h"
#include "engine/testing/GameTest.h"

namespace {

using Mode = ODRManager::Mode;
using Performance = ODRManager::Performance;

struct GraphicsTest : GameTest {};

} // namespace

TEST_F(GraphicsTest, SettingsFollowTheScreenAndThePlayer) {
    const Ref<ODRManager> manager = ODRManager::Instance();
    // Low performance halves the frame rate on the island alone. Friends are shown only at an
    // event, six or one, and low performance takes the shadows away except in the puzzle.
    const struct {
        Mode Screen;
        Performance Level;
        int FrameRate, Friends;
        ShadowQuality Shadows;
    } cases[] = {{Mode::Island, Performance::High, 60, 0, ShadowQuality::HardOnly},
                 {Mode::Island, Performance::Low, 30, 0, ShadowQuality::Disabled},
                 {Mode::Event, Performance::High, 60, 6, ShadowQuality::HardOnly},
                 {Mode::Event, Performance::Low, 60, 1, ShadowQuality::Disabled},
                 {Mode::Puzzle, Performance::Low, 60, 0, ShadowQuality::HardOnly}};
    for (const auto& each : cases) {
        manager->SetMode(each.Screen);
        manager->SetPerformance(each.Level);
        EXPECT_EQ(Pacing::TargetRate(), each.FrameRate);
        EXPECT_EQ(manager->GetShowFriendAvatarNum(), each.Friends);
        EXPECT_EQ(RenderSettings::Shadows(), each.Shadows);
    }
    // The switch is set before the mode changes and must outlast the change, or the map's shadows
    // would return with the next screen.
    manager->SwitchShadowForMapUI(false);
    manager->SetMode(Mode::Other);
    Frames();
    EXPECT_EQ(RenderSettings::Shadows(), ShadowQuality::Disabled);
    manager->SwitchShadowForMapUI(true);
    EXPECT_EQ(RenderSettings::Shadows(), ShadowQuality::HardOnly);
}

TEST_F(GraphicsTest, TheIslandSlowsDownWhileNobodyTouchesIt) {
    const Ref<ODRManager> manager = ODRManager::Instance();
    manager->SetMode(Mode::Island);
    // Half a minute without input changes nothing until SetEnable turns the slowing on.
    Frames(30, 1);
    EXPECT_EQ(Pacing::TargetRate(), 60);
    manager->SetEnable(true);
    // Three kinds of input, by touch, by key and by wheel, each of which has to wake the island by
    // itself.
    const std::function<void()> uses[] = {[] {
                                              Input::Press(0, {10, 10});
                                          },
                                          [] { Input::PressKey(Key::Left); },
                                          [] {
                                              Input::TurnWheel(1, {10, 10});
                                          }};
    const auto use = [&](int how) {
        uses[how]();
        // Very short frames let the input be seen but hardly add to the idle time, so the counts
        // below begin near zero.
        Frames(2, 0.001f);
        Input::Release(0);
        Frames(2, 0.001f);
    };
    use(0);
    EXPECT_EQ(Pacing::TargetRate(), 60);
    // Seven frames of half a second are 3.5 idle seconds: far enough for the first drop to 58, but
    // not for the 30 at which it settles.
    Frames(7, 0.5f); // after 2 seconds without input, the frame rate drops each second
    EXPECT_EQ(Pacing::TargetRate(), 58);
    for (int how = 0; how < 3; ++how) {
        // 25 seconds are enough to fall to 30, and a single input must bring back the full 60 at
        // once.
        Frames(25, 1);
        EXPECT_EQ(Pacing::TargetRate(), 30);
        use(how);
        EXPECT_EQ(Pacing::TargetRate(), 60) << how;
    }
}

TEST_F(GraphicsTest, OrnamentsAreShownByTheirKind) {
    using eType = GraphicManager::eType;
    const Ref<GraphicManager> manager = GraphicManager::Instance();
    // Registers a new object under a kind and returns it, so that its state shows what the
    // registration did to it.
    const auto add = [&](eType type) {
        const Ref<MeshRenderer> option = SceneObject::Create("ornament")->AddComponent<MeshRenderer>();
        manager->SetGraphicOption(type, option);
        return option->GetSceneObject();
    };
    EXPECT_TRUE(add(eType::GrassField)->IsActive());
    // Without an object of this kind the call has no lasting effect: the one added next is still
    // hidden. Once an object is registered, the same call shows it, and later ones of the kind
    // start visible.
    manager->SetActivePerOption(eType::Myst_First, true); // the object is added later
    const Ref<SceneObject> mist = add(eType::Myst_First);
    EXPECT_FALSE(mist->IsActive());
    manager->SetActivePerOption(eType::Myst_First, true);
    EXPECT_TRUE(mist->IsActive());
    EXPECT_TRUE(add(eType::Myst_First)->IsActive());
    EXPECT_FALSE(manager->IsActive(eType::Myst_Test));
}

TEST_F(GraphicsTest, TexturesFlow) {
    const Ref<MeshRenderer> renderer = SceneObject::Create("water")->AddComponent<MeshRenderer>();
    const auto material = New<Material>();
    // Begins close to 1, so that the flow crosses the edge during the test.
    material->SetTextureOffset(Vector2(0.9f, 0));
    renderer->SetMaterial(material);
    renderer->AddComponent<UVAnimationSimple>();
    Frames(1, 0.01f);
    const Vector2 before = renderer->OwnMaterial()->GetTextureOffset();
    Frames(50);
    const Vector2 after = renderer->OwnMaterial()->GetTextureOffset();
    // The offset wraps at 1: from about 0.9 a step of 0.25 leads to about 0.15, hence the
    // subtraction. The y offset does not reach the edge.
    EXPECT_NEAR(after.x, before.x + 0.25f - 1, 0.001f);
    EXPECT_NEAR(after.y, before.y + 0.25f, 0.001f);
    EXPECT_EQ(material->GetTextureOffset(), Vector2(0.9f, 0)); // other materials keep their offset
}
