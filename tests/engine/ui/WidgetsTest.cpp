/*
 * Tests buttons, toggles and scroll views by calling their methods directly, without touches.
 * WidgetsTest supplies a bare Panel; TogglesTest adds two tabs in a group and writes their events
 * into Story, and ScrollTest makes the Panel a view of 100 by 50 units with content 250 high.
 * Lifecycle and FrameLoop are reached through static calls and outlive a fixture, so they are
 * reset after each test.
 */
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct WidgetsTest : testing::Test {
    void TearDown() override {
        Lifecycle::Reset();
        FrameLoop::Reset();
    }

    Ref<SceneObject> Panel = SceneObject::CreateRect("panel");
};

TEST_F(WidgetsTest, ButtonsFollowTheGroupsAboveThem) {
    const Ref<SceneObject> row = SceneObject::CreateRect("row", Panel->GetTransform());
    const Ref<CanvasGroup> outer = Panel->AddComponent<CanvasGroup>(), inner = row->AddComponent<CanvasGroup>();
    const Ref<Button> button = SceneObject::CreateRect("button", row->GetTransform())->AddComponent<Button>();
    int clicks = 0;
    button->OnClick.Append(button, [&] { ++clicks; });

    button->Click();
    EXPECT_EQ(clicks, 1);
    outer->SetInteractable(false);
    button->Click();
    EXPECT_EQ(clicks, 1);
    // The search for blocking groups now ends at inner, so outer no longer counts. The button's
    // own switch, turned off below, still does.
    inner->SetIgnoresParents(true);
    button->Click();
    EXPECT_EQ(clicks, 2);
    button->SetInteractable(false);
    button->Click();
    EXPECT_EQ(clicks, 2);
}

struct TogglesTest : WidgetsTest {
    TogglesTest() {
        for (int i = 0; i < 2; ++i) {
            Tabs[i] = SceneObject::CreateRect("tab", Panel->GetTransform())->AddComponent<Toggle>();
            Tabs[i]->SetGroup(Group);
            // The index is captured by value because the loop variable is gone when an event
            // comes. "0+" means that tab 0 was switched on.
            Tabs[i]->OnChanged.Append(Tabs[i], [this, i](bool on) { Story += std::to_string(i) + (on ? "+" : "-"); });
        }
    }

    Ref<ToggleGroup> Group = Panel->AddComponent<ToggleGroup>();
    Ref<Toggle> Tabs[2];
    std::string Story;
};

TEST_F(TogglesTest, OneOfAGroupIsChecked) {
    Tabs[0]->SetChecked(true);
    Tabs[0]->SetChecked(true);
    EXPECT_EQ(Story, "0+") << "only real changes are told";
    // The group switches the old tab off before the new one reports, hence "0-" before "1+".
    Tabs[1]->SetChecked(true);
    EXPECT_EQ(Story, "0+0-1+");
    // This is refused without an event: the final Story has a single "1-", which comes from the
    // later call.
    Tabs[1]->SetChecked(false);
    EXPECT_TRUE(Tabs[1]->IsChecked()) << "the last one stays";
    Group->SetAllowsNone(true);
    Tabs[1]->SetChecked(false);
    EXPECT_EQ(Story, "0+0-1+1-");
}

TEST_F(TogglesTest, AHandlerMaySwitchBack) {
    Tabs[0]->SetCheckedQuietly(true);
    for (const Ref<Toggle>& tab : Tabs) tab->OnChanged.Append(tab, [this] { Tabs[0]->SetChecked(true); });
    // Checking tab 1 unchecks tab 0, whose handler checks tab 0 again in the middle of that
    // change. The group must settle on tab 0 and not leave both or neither checked.
    Tabs[1]->SetChecked(true);
    EXPECT_TRUE(Tabs[0]->IsChecked());
    EXPECT_FALSE(Tabs[1]->IsChecked());
}

struct ScrollTest : WidgetsTest {
    ScrollTest() {
        Panel->GetRect()->SetSizeDelta({100, 50});
        View->SetContent(SceneObject::CreateRect("content", Panel->GetTransform())->GetRect());
        View->Content()->SetSizeDelta({100, 250});
    }

    Ref<ScrollView> View = Panel->AddComponent<ScrollView>();
};

TEST_F(ScrollTest, MovesTheContentAtOnce) {
    // The content is 200 units higher than the view, so y = 100 - 200 * position: 1 gives -100 and
    // 0.25 gives 50.
    View->SetVerticalPosition(1);
    EXPECT_EQ(View->Content()->AnchoredPosition(), Vector2(0, -100)) << "the upper edges meet";
    EXPECT_EQ(View->Position(), Vector2(0, 1));
    View->SetVerticalPosition(0.25f);
    EXPECT_EQ(View->Content()->AnchoredPosition(), Vector2(0, 50));
    EXPECT_EQ(View->Position(), Vector2(0, 0.25f));
}

TEST_F(ScrollTest, ContentThatFitsStaysAtTheTop) {
    View->Content()->SetSizeDelta({50, 50});
    EXPECT_EQ(View->Position(), Vector2(0, 1));
    View->Content()->SetSizeDelta({60, 10});
    View->SetPosition({1, 0});
    EXPECT_EQ(View->Position(), Vector2(0, 1));
    // The left and upper edges meet: x = (60 - 100) / 2 = -20 and y = (50 - 10) / 2 = 20.
    EXPECT_EQ(View->Content()->AnchoredPosition(), Vector2(-20, 20));
}

TEST_F(ScrollTest, TellsOfEveryMove) {
    // Lets the view settle before the handler is added, so that its start is not counted as a
    // move.
    FrameLoop::Run(0.02f);
    int moves = 0;
    View->OnChanged.Append(View, [&] { ++moves; });
    FrameLoop::Run(0.02f);
    EXPECT_EQ(moves, 0);
    // Moves the content without asking the view, which has to notice it in the next frame.
    View->Content()->SetAnchoredPosition({0, 7});
    FrameLoop::Run(0.02f);
    EXPECT_EQ(moves, 1);
}

} // namespace
} // namespace engine
