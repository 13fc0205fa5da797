/*
 * Checks an event that calls the operations authored as data first and the listeners added by code
 * after them. Authored entries find their method by target and name, and they survive the removal
 * of listeners.
 */
#include "engine/async/UiEvent.h"

#include "engine/testing/GameTest.h"

using namespace engine;

namespace {

// Shared by all tests here, so the fixture clears it before each one.
std::string s_Heard;

struct Gate : Component {
    UiEvent<bool> OnChanged;

    void Open() { s_Heard += "open "; }
    void Turn(float degrees) { s_Heard += std::to_string(static_cast<int>(degrees)) + " "; }
    void Light(bool on) { s_Heard += on ? "light " : "dark "; }
    DESCRIBED(Gate);
};
// Registers the methods under the names that the authored entries use.
COMPONENT(Gate, FIELD(OnChanged), OPERATION(Open), OPERATION(Turn), OPERATION(Light));

struct UiEventTest : GameTest {
    UiEventTest() { s_Heard.clear(); }

    Ref<Gate> Door = SceneObject::Create("gate")->AddComponent<Gate>();
};

} // namespace

TEST_F(UiEventTest, CallsWhatTheTemplateBindsAndThenTheListeners) {
    // Turn gets the fixed Float of its entry. Light passes the event's own value, so true gives
    // "light " although its Flag is false.
    Door->OnChanged.Authored = {{.Target = Door, .Operation = "Open"},
                                {.Target = Door, .Operation = "Turn", .Float = 90},
                                {.Target = Door, .Operation = "Light", .PassesEvent = true, .Flag = false}};
    Door->OnChanged.Append(Door, [] { s_Heard += "x "; });
    // Set replaces the listener "x " but leaves the authored entries alone.
    Door->OnChanged.Set(Door, [] { s_Heard += "listener "; });
    Door->OnChanged(true);
    EXPECT_EQ(s_Heard, "open 90 light listener ");
    s_Heard.clear();
    // Drops the listeners only; Clear further down empties both.
    Door->OnChanged.RemoveListeners();
    Door->OnChanged(false);
    EXPECT_EQ(s_Heard, "open 90 dark ");
    EXPECT_EQ(Door->OnChanged.Authored.Count(), 3);
    s_Heard.clear();
    Door->OnChanged.Clear();
    Door->OnChanged(true);
    EXPECT_EQ(s_Heard, "");
}

TEST_F(UiEventTest, CopiesTakeOverWhatIsAuthoredAndNoListeners) {
    Door->OnChanged.Authored = {{.Target = Door, .Operation = "Open"}};
    Door->OnChanged.Append(Door, [] { s_Heard += "listener "; });
    const Ref<Gate> copy = SceneObject::Create("copy")->AddComponent<Gate>();
    CopyFields(*Door, *copy);
    copy->OnChanged(true);
    EXPECT_EQ(s_Heard, "open ");
}

TEST_F(UiEventTest, LostTargetsAndUnknownOperationsDoNoHarm) {
    const Ref<Gate> lost = SceneObject::Create("lost")->AddComponent<Gate>();
    // One entry has a destroyed target, the other a name that Gate doesn't register; both are
    // skipped.
    Door->OnChanged.Authored = {{.Target = lost, .Operation = "Open"}, {.Target = Door, .Operation = "Close"}};
    Destroy(lost->GetSceneObject());
    Door->OnChanged(true);
    EXPECT_EQ(s_Heard, "");
}
