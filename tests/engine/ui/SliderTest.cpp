/*
 * Turns simulated touches into slider, joystick and toggle states and checks the results.
 * SliderTest builds a track 200 units wide with a range of 0 to 10, so 20 units of travel are
 * worth 1, and collects in Told what OnChanged reports. The joystick and toggle tests build their
 * own boxes on the canvas of UiTest.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/Joystick.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiTest.h"

namespace engine {
namespace {

struct SliderTest : UiTest {
    SliderTest() {
        Volume->SetHandle(Box("handle", Track, {}, {20, 0})->GetRect());
        Volume->SetRange(0, 10);
        Volume->OnChanged.Append(Volume, [this](float value) { Told.Add(value); });
    }
    Ref<SceneObject> Track = Box("track", Screen, {}, {200, 40});
    // Must stay declared after Track, which it uses: members are initialised in declaration order,
    // before the constructor body.
    Ref<Slider> Volume = Track->AddComponent<Slider>();
    List<float> Told;
};

TEST_F(SliderTest, TheHandleFollowsTheFinger) {
    Press("track");
    EXPECT_FLOAT_EQ(Volume->Value(), 5) << "a press beside the handle fetches it";
    Drag("handle", {60, 0});
    EXPECT_FLOAT_EQ(Volume->Value(), 8);
    EXPECT_FLOAT_EQ(Volume->Handle()->LocalPosition().x, 60);
    Drag("handle", {500, 0});
    EXPECT_EQ(Volume->Value(), 10);
    // The value stays 10, so the handle jumps to the left end. From there, 20 units to the right
    // take off 1.
    Volume->SetDirection(SlideDirection::Left);
    EXPECT_FLOAT_EQ(Volume->Handle()->LocalPosition().x, -100);
    Drag("handle", {20, 0});
    EXPECT_FLOAT_EQ(Volume->Value(), 9);
}

TEST_F(SliderTest, TellsOfRealChangesOnly) {
    Volume->SetWhole(true);
    Volume->SetValue(3.4f);
    // Rounds to 3 like the 3.4 before it, so nothing is told. The 99 below is clamped to 10.
    Volume->SetValue(2.6f);
    Volume->SetValueQuietly(7);
    Volume->SetValue(99);
    EXPECT_EQ(Told, List<float>({3, 10}));
}

TEST_F(SliderTest, ADisabledOneStays) {
    Volume->SetInteractable(false);
    TouchDown("track");
    TouchMove({50, 0});
    EXPECT_EQ(Volume->Value(), 0);
}

TEST_F(UiTest, AJoystickTellsWhereItIsPushed) {
    const Ref<SceneObject> ring = Box("ring", Screen, {500, 0}, {200, 200});
    const Ref<Joystick> joystick = ring->AddComponent<Joystick>();
    joystick->SetStick(Box("stick", ring)->GetRect());
    TouchDown("ring");
    EXPECT_EQ(joystick->Direction(), Vector2());
    TouchMove({50, 0});
    EXPECT_EQ(joystick->Direction(), Vector2(0.5f, 0));
    // Moves add up: 50 - 50 brings x back to 0, and the length is cut to the ring's radius of 100.
    TouchMove({-50, 900});
    EXPECT_EQ(joystick->Direction(), Vector2(0, 1)) << "however far the finger goes";
    EXPECT_EQ(joystick->Stick()->AnchoredPosition(), Vector2(0, 100));
    TouchUp();
    EXPECT_EQ(joystick->Direction(), Vector2());
}

TEST_F(UiTest, APressSwitchesAToggle) {
    const Ref<SceneObject> box = Box("box", Screen);
    const Ref<Toggle> toggle = box->AddComponent<Toggle>();
    toggle->SetMark(Box("mark", box)->GetComponent<Image>());
    Press("box");
    EXPECT_TRUE(toggle->IsChecked());
    EXPECT_TRUE(toggle->Mark()->IsEnabled());
    Press("box");
    EXPECT_FALSE(toggle->IsChecked());
    EXPECT_FALSE(toggle->Mark()->IsEnabled());
}

} // namespace
} // namespace engine
