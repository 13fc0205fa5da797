/*
 * Tests the life of a single dialog without the manager: opening, holding, closing, scaling and
 * its events. The fixture puts a dialog with one button on the canvas, and the tests watch whether
 * both accept input. They let frames pass between the steps, since motions take time and input
 * stays off meanwhile. MovingPopup adds a choice of motion and two ways to fail, one in the motion
 * itself and one in a task.
 */
#include "engine/platform/Screen.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "ui/PopupTest.h"
#include "ui/buttons/TavroButton.h"

namespace {

struct MovingPopup : PopupBase {
    void SetTween(PopupTween tween) { TweenType = tween; }
    Tween Move(bool isOpening) override {
        if (IsBroken) ThrowError(ErrorKind::State, "it can't move");
        return PopupBase::Move(isOpening);
    }
    Task<> Celebrate() {
        // The hold ends when the error below leaves the coroutine, so the failure doesn't keep the
        // dialog blocked.
        const Hold untilItIsOver(this);
        co_await Seconds(0.1f);
        ThrowError(ErrorKind::State, "no cake");
    }
    bool IsBroken = false;
    DESCRIBED(MovingPopup);
};
COMPONENT(MovingPopup, BASE(PopupBase));

struct PopupBaseTest : PopupTest {
    // The members are set up in this order, so Popup can rely on Object. The button follows in the
    // constructor.
    Ref<SceneObject> Object = SceneObject::CreateRect("Moving", Scenes::Find("Canvas")->GetTransform());
    Ref<MovingPopup> Popup = Object->AddComponent<MovingPopup>();
    Ref<TavroButton> Button;

    PopupBaseTest() {
        const Ref<SceneObject> button = SceneObject::CreateRect("Button", Object->GetTransform());
        button->AddComponent<Image>();
        Button = button->AddComponent<TavroButton>();
        // The offset differs from 0, so a motion that ends at the origin instead of the dialog's
        // own place is noticed.
        Object->GetRect()->SetAnchoredPosition({0, -30});
        Popup->ScaleFit();
    }
};

// After each kind of animation, the dialog must be completely visible. Its buttons are disabled while it moves.
TEST_F(PopupBaseTest, IsWholeAfterEachKindOfMotion) {
    const Ref<CanvasGroup> group = Object->AddComponent<CanvasGroup>();
    for (const PopupTween tween : EnumValues<PopupTween>()) {
        SCOPED_TRACE(EnumName(tween).View());
        Popup->SetTween(tween);
        // The second round starts from whatever the closing motion of the first has left behind.
        for (int time = 0; time < 2; ++time) {
            Popup->Open(true, true);
            Frames(10); // a double-click on the button that has opened the dialog
            EXPECT_FALSE(Popup->IsPlayable() || Button->IsEnabled());
            Frames(60);
            EXPECT_TRUE(Popup->IsPlayable() && Button->IsEnabled());
            EXPECT_EQ(Object->GetTransform()->LocalScale(), Vector3::One);
            EXPECT_EQ(Object->GetTransform()->LocalPosition(), Vector3(0, -30, 0));
            EXPECT_EQ(group->Alpha(), 1);
            Popup->Close();
            Frames(60);
            EXPECT_FALSE(Object->IsActive());
        }
        // A closing motion may leave the dialog moved or faded, and the next kind of motion need
        // not undo what this one did.
        Object->GetTransform()->SetLocalPosition({0, -30, 0});
        group->SetAlpha(1);
    }
}

TEST_F(PopupBaseTest, KeepsThePlayerWhilePaying) {
    Popup->Open(true, true);
    {
        // Holds can be nested. The end of the inner one must not free the dialog while the outer
        // one lasts.
        const PopupBase::Hold outer(Popup);
        { const PopupBase::Hold inner(Popup); }
        Frames(60);
        EXPECT_FALSE(Popup->IsPlayable() || Button->IsEnabled()) << "nor does the end of its opening free them";
    }
    EXPECT_TRUE(Popup->IsPlayable() && Button->IsEnabled());
    EXPECT_FALSE(Popup->HasClosed());
    {
        const PopupBase::Hold whileClosing(Popup);
        Popup->Close(); // closed by the game, for example when it returns to the title
        // HasClosed is true at once, although the dialog takes some time to leave. The end of the
        // hold must not enable the button during that time.
        EXPECT_TRUE(Popup->HasClosed());
    }
    EXPECT_FALSE(Button->IsEnabled()) << "or he pays again while it leaves";
    Frames(60);
    Popup->Open(true, true);
    Frames(60);
    EXPECT_TRUE(Popup->IsPlayable() && Button->IsEnabled()) << "when it comes again";
}

TEST_F(PopupBaseTest, ClosesAfterAnErrorToo) {
    ExpectError("no cake");
    ExpectError("it can't move");
    for (const bool isBroken : {false, true}) {
        Popup->IsBroken = isBroken;
        Popup->Open(true, true);
        Frames(60);
        EXPECT_TRUE(Popup->IsPlayable() && Button->IsEnabled());
        EXPECT_EQ(Object->GetTransform()->LocalScale(), Vector3::One);
        // Celebrate throws after a moment, and OrClose then closes the dialog. In the second round
        // the motions fail too, yet the dialog must still reach its full size and vanish.
        StartTask(Popup, Popup->OrClose(Popup->Celebrate()));
        Frames(60);
        EXPECT_FALSE(Object->IsActive());
    }
}

TEST_F(PopupBaseTest, FitsIntoEachWindow) {
    Object->GetRect()->SetSizeDelta({960, 560});
    // From 4:3 to 16:9 the scale is 1. Wider windows get 16:9 divided by their ratio, so 2000 by
    // 900 gives 1.78 / 2.22 = 0.8. Narrower ones get 4:3 divided by it, so a square gives 4/3. At
    // 360 by 640 that would be 2.37, but the scale stops at 1.76.
    constexpr struct {
        int Width, Height;
        float Scale;
    } Windows[] = {{2000, 900, 0.8f}, {1280, 720, 1}, {1000, 750, 1}, {1000, 1000, 4.0f / 3}, {360, 640, 1.76f}};
    for (const auto& [width, height, scale] : Windows) {
        Screen::Get().Width = width;
        Screen::Get().Height = height;
        Popup->ScaleFit();
        Popup->Open(true, true);
        Frames(60);
        EXPECT_FLOAT_EQ(Object->GetTransform()->LocalScale().y, scale) << width;
    }
}

TEST_F(PopupBaseTest, OpensWholeBeforeItCloses) {
    std::string told;
    Popup->OnOpend.Append(Process, [&] { told += "opened "; });
    Popup->OnClose.Append(Process, [&] { told += "closed "; });
    Popup->OnHide.Append(Process, [&] { told += "hidden "; });
    Popup->Open(true, true);
    Frames(2);
    Popup->Close();
    Popup->Close();
    // Closing during the opening motion sends the opened event at once, so listeners never hear of
    // a close without it. The second call to Close adds no second event.
    EXPECT_EQ(told, "opened ");
    Frames(30);
    EXPECT_EQ(told, "opened closed hidden ");
}

} // namespace
