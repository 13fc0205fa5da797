/*
 * Tests how dialogs follow, cover and replace each other under the manager, including failed
 * loading, late callbacks and reuse. Show opens a dialog, hooks its events to Story and returns
 * when the player could use it. Told hands out the events since the last call and forgets them.
 * Most checks compare that text, the number of active dialogs and whether the manager is busy.
 * Dialogs are kept after closing, so the order of the calls decides whether one is loaded or
 * reused.
 */
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using CloseType = PopupManager::CloseType;

struct PopupManagerTest : PopupTest {
    std::string Story;

    // The callback writes to the local variable by reference, which is fine because the function
    // waits for it. The event handlers outlive the call and therefore copy the name pointer, so
    // names must be literals or live as long as the test.
    Ref<CommonPopup> Show(const char* name, CloseType type = CloseType::Back, const char* address = "CommonPopupMini") {
        Ref<CommonPopup> shown;
        Manager->Show<CommonPopup>(
            address, type, {Process, [&, name](Ref<CommonPopup> popup) {
                                shown = popup;
                                popup->InitPopup(CommonPopup::ButtonType::OkAndCancel, name, "Is that right?");
                                // The handlers are attached while the dialog is filled, before it
                                // opens, so that they don't miss its first events.
                                const auto tell = [this, name](PopupBase::Event& event, const char* what) {
                                    event.Append(Process,
                                                 [this, name, what] { Story += std::string(name) + what + " "; });
                                };
                                Story += std::string(name) + ":loaded ";
                                tell(popup->OnActive, ":active");
                                tell(popup->OnOpen, ":open");
                                tell(popup->OnOpend, ":opened");
                                tell(popup->OnOK, ":ok");
                                tell(popup->OnClose, ":close");
                                tell(popup->OnHide, ":hide");
                            }});
        RunUntil([&] { return shown && shown->IsPlayable(); });
        return shown;
    }
    // Returns the recorded events that begin with this text.
    std::string Told(const std::string& start = "") {
        // The exchange empties Story, so a call whose result is ignored serves to drop the events
        // up to that point.
        std::istringstream words(std::exchange(Story, {}));
        std::string told;
        for (std::string word; words >> word;)
            if (word.starts_with(start)) told += word + " ";
        return told;
    }
};

TEST_F(PopupManagerTest, TellsTheOpenerWhatHappensInOrder) {
    const Ref<CommonPopup> first = Show("A");
    EXPECT_EQ(Told(), "A:loaded A:open A:opened ");
    first->OK();
    RunUntil([&] { return !first->IsShowing(); });
    EXPECT_EQ(Told(), "A:ok A:close A:hide ");
    // The comparison is between objects: the second showing gets the very same one. If its old
    // handlers were still there, events of A would appear next to those of B.
    EXPECT_EQ(Show("B"), first) << "it is kept for the next time";
    EXPECT_EQ(Told(), "B:loaded B:open B:opened ") << "without the handlers of the time before";
}

// Checks the events of a dialog when another one covers it and closes again.
TEST_F(PopupManagerTest, BringsBackWhatLiesBelow) {
    // The type belongs to the new dialog but decides what happens to the old one. Close ends it
    // for good, Hide takes it away and opens it again later, and Back leaves it in place and
    // merely tells it when it is in front again.
    struct {
        CloseType Type;
        const char *WhenCovered, *WhenBack;
    } cases[] = {{CloseType::Close, "A:close A:hide ", ""},
                 {CloseType::Hide, "A:hide ", "A:active A:open A:opened "},
                 {CloseType::Back, "", "A:active "}};
    for (const auto& c : cases) {
        Manager->CloseAll();
        Frames(60);
        Show("A");
        Told();
        const Ref<CommonPopup> above = Show("B", c.Type, "CommonPopup");
        Frames(10);
        EXPECT_EQ(Told("A:"), c.WhenCovered);
        above->Close();
        Frames(60);
        EXPECT_EQ(Told("A:"), c.WhenBack);
        // After Close nothing is left, since the first dialog ended when the second one came.
        EXPECT_EQ(Manager->GetActivePopupCount(), c.Type == CloseType::Close ? 0 : 1);
    }
}

// The second tap belongs to the dialog that has just closed.
TEST_F(PopupManagerTest, SparesTheDialogBelowADoubleTap) {
    const Ref<CommonPopup> below = Show("A");
    Show("B", CloseType::Back, "CommonPopup")->Close();
    // The dialog below is the current one before it takes input. It is still blocked after 10
    // frames and free after 30.
    RunUntil([&] { return Manager->CurrentPopup() == below; });
    Frames(10);
    EXPECT_FALSE(below->IsPlayable());
    Frames(20);
    EXPECT_TRUE(below->IsPlayable());

    // The same with touches, on two buttons at the same position.
    for (const int framesBetween : {12, 25}) {
        const Ref<CommonPopup> above = Show("C");
        const Vector2 place = Scenes::Find("Canvas")->GetComponent<Canvas>()->ToScreen(
            above->GetTransform()->Find("Panel/Buttons/OK")->Position());
        for (int taps = 0; taps < 2; ++taps) {
            Input::Press(0, place);
            Frames(2);
            Input::Release(0);
            Frames(framesBetween);
        }
        Frames(40);
        EXPECT_FALSE(above->IsShowing());
        EXPECT_TRUE(below->IsShowing()) << framesBetween;
    }
}

// A second tap would open another dialog on top.
TEST_F(PopupManagerTest, TakesNoTapsWhileTheNextDialogLoads) {
    const Ref<CommonPopup> below = Show("A");
    Manager->Show("CommonPopup", CloseType::Back);
    // The manager is busy from the call on, without a frame in between, so there is no gap in
    // which a tap could get through.
    EXPECT_TRUE(Manager->IsBusy());
    EXPECT_FALSE(below->IsPlayable());
}

// An example is an error about a lost connection, together with the question whether to restart.
TEST_F(PopupManagerTest, KeepsAllOverEverythingUntilTheLastHasClosed) {
    // The manager moves between these two canvases, so both have to exist under this root before
    // the first dialog is shown.
    const Ref<SceneObject> root = SceneObject::Create("UIRoot");
    for (const char* canvas : {"FrontCanvas", "NormalCanvas"})
        SceneObject::CreateRect(canvas, root->GetTransform())->AddComponent<Canvas>();
    const auto show = [this](const char* address) {
        Ref<PopupBase> shown;
        Manager->ShowOverAll<PopupBase>(address, CloseType::Close,
                                        {Process, [&](const Ref<PopupBase>& popup) { shown = popup; }});
        RunUntil([&] { return shown && shown->IsPlayable(); });
        return shown;
    };
    show("CommonPopupMini"); // closed by the next dialog
    const Ref<PopupBase> last = show("CommonPopup");
    // The first dialog closes during this time. Its end must not bring the manager back while the
    // last one is still open.
    Frames(30);
    EXPECT_EQ(Manager->GetTransform()->Parent()->GetSceneObject()->Name(), "FrontCanvas");
    last->Close();
    Frames(30);
    EXPECT_EQ(Manager->GetTransform()->Parent()->GetSceneObject()->Name(), "NormalCanvas");
}

// A partly covered title would be unreadable.
TEST_F(PopupManagerTest, CoversTheTitleBelow) {
    const auto title = [](const Ref<CommonPopup>& popup) {
        return popup->GetTransform()->Find("Panel/TitleBoard")->Position().y;
    };
    const Ref<CommonPopup> below = Show("A", CloseType::Back, "CommonPopup");
    const Ref<CommonPopup> above = Show("B", CloseType::Back, "CommonPopupMini");
    const float covered = title(below);
    // The smaller dialog moves up until its title is level with the one below. The end of the test
    // shows that it stands lower when it is alone.
    EXPECT_NEAR(title(above), covered, 0.1f);
    above->Close();
    below->Close();
    RunUntil([&] { return !below->IsShowing(); });
    EXPECT_LT(title(Show("C")), covered) << "alone it stands in its own place";
}

// An example is the list of countries above the profile.
TEST_F(PopupManagerTest, CoversTheTitleOfAScreenBelow) {
    // The manager's area is stretched over its whole parent, so that the screens opened below are
    // laid out in the full window.
    const Ref<RectTransform> window = Manager->GetSceneObject()->GetRect();
    window->SetAnchorMin({0, 0});
    window->SetAnchorMax({1, 1});
    window->SetSizeDelta({0, 0});
    // The two screens keep their title board at different paths, and the dialog above must find
    // either of them.
    for (const auto& [screen, place] :
         {std::pair("OptionProfilePopup", "Frame/Panel/TitleBoard"), {"OptionFriendPopup", "Frame/TitleBoard"}}) {
        const Ref<PopupBase> below = Open<PopupBase>(screen);
        const Ref<CommonPopup> above = Show("A", CloseType::Back, "CommonPopup");
        EXPECT_NEAR(above->GetTransform()->Find("Panel/TitleBoard")->Position().y,
                    below->GetTransform()->Find(place)->Position().y, 0.1f)
            << screen;
        above->Close();
        Frames(40);
    }
}

TEST_F(PopupManagerTest, GoesOnWithoutADialogThatCannotBeShown) {
    const Ref<CommonPopup> below = Show("A");
    ExpectError("The dialog Nowhere can't be shown.");
    bool hasFailed = false;
    // The last argument is called when the dialog can't be shown. The wait covers the dialog below
    // as well, which was blocked while the next one loaded.
    Manager->Show("Nowhere", CloseType::Hide, {}, {Process, [&] { hasFailed = true; }});
    RunUntil([&] { return hasFailed && below->IsPlayable(); });
    EXPECT_FALSE(Manager->IsBusy());
}

// In both cases, the screen must not stay dark, and the caller must not wait forever.
TEST_F(PopupManagerTest, GoesOnWithoutADialogThatCannotBeFilled) {
    const Ref<CommonPopup> below = Show("A");
    // A dialog that throws while it is filled, and an asset that is no dialog.
    for (const char* broken : {"CommonPopup", "PopupButton"}) {
        // The first dialog loads but its filling throws, and the second loads but isn't a dialog.
        // The two cases are reported with different messages.
        ExpectError(broken == Text("CommonPopup") ? "The dialog CommonPopup can't be filled: no such thing"
                                                  : "The dialog PopupButton can't be shown.");
        const auto fill = [](const Ref<PopupBase>&) { ThrowError(ErrorKind::Key, "no such thing"); };
        const auto shown = StartProcessTask(Manager->ShowAndWait(broken, CloseType::Hide, fill));
        RunUntil([&] { return !shown.IsRunning() && below->IsPlayable(); });
        // The waiting caller gets false, and the broken dialog isn't counted among the active
        // ones.
        EXPECT_FALSE(*shown.Result());
        EXPECT_EQ(Manager->GetActivePopupCount(), 1);
        EXPECT_FALSE(Manager->IsBusy());
    }
    below->Close();
    Frames(60);
    // The dark layer would remain if one of the failed dialogs still had a claim to it.
    EXPECT_FALSE(Scenes::Find("BlackFilter"));
}

// The later dialog may wait for the same call that has failed, so that it would never close.
TEST_F(PopupManagerTest, LeavesALostConnectionInFrontOfWhatOpensLater) {
    int32_t retries = 0;
    const auto tell = [&] {
        const auto fill = [&](const Ref<NetworkErrorPopup>& popup) { popup->InitPopup(0, "", [&] { ++retries; }, {}); };
        Manager->ShowOverAll<NetworkErrorPopup>("NetworkErrorPopup", CloseType::Back, {Process, fill});
    };
    const auto open = [&](CloseType type) {
        const auto fill = [](const Ref<CommonPopup>& popup) { popup->InitPopup(CommonPopup::ButtonType::Ok, "Board"); };
        Manager->Show<CommonPopup>("CommonPopup", type, {Process, fill});
    };
    // Waits until one dialog more than left is open and the front one takes input, presses the
    // button and waits for the count to drop. Pressing Retry with 1 left therefore proves that the
    // error is in front of the board.
    const auto press = [&](const char* button, int32_t left) {
        RunUntil([&] { return Manager->GetActivePopupCount() == left + 1 && Manager->CurrentPopup()->IsPlayable(); });
        Frames(30);
        Press(button);
        RunUntil([&] { return Manager->GetActivePopupCount() == left; });
    };
    constexpr const char *Retry = "NetworkErrorPopup/Panel/Buttons/Retry", *Ok = "CommonPopup/Panel/Buttons/OK";
    tell();
    press(Retry, 0);       // cached from now on
    // The board still has to be loaded, while the error is ready to be reused and can overtake it.
    // The loop below covers the opposite order, with the error asked for first.
    open(CloseType::Back); // not cached yet
    tell();
    press(Retry, 1);
    press(Ok, 0);
    // With Hide, a later dialog would normally put away the one before it, but the lost connection
    // has to stay.
    for (const CloseType type : {CloseType::Back, CloseType::Hide}) {
        tell();
        open(type);
        press(Retry, 1);
        press(Ok, 0);
    }
    // There is one retry before the board is first opened, one with it and two from the loop.
    EXPECT_EQ(retries, 4);
}

TEST_F(PopupManagerTest, LeavesInFrontWhatCameWhileAnotherWasFilled) {
    Show("Warning")->OK(); // cached from now on
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    const auto warn = [](const Ref<CommonPopup>& popup) { popup->InitPopup(CommonPopup::ButtonType::Ok, "Warning"); };
    // The board asks for the warning while it is being filled and isn't open yet. The warning is
    // already cached and could be ready first, but the board must not end up over it.
    const auto fill = [&](const Ref<CommonPopup>& board) {
        board->InitPopup(CommonPopup::ButtonType::Ok, "Board");
        Manager->Show<CommonPopup>("CommonPopupMini", CloseType::Back, {Process, warn});
    };
    Manager->Show<CommonPopup>("CommonPopup", CloseType::Back, {Process, fill});
    RunUntil([&] { return Manager->GetActivePopupCount() == 2; });
    Frames(60);
    // The press works only if the warning lies in front and can be reached.
    Press("CommonPopupMini/Panel/Buttons/OK");
    RunUntil([&] { return Manager->GetActivePopupCount() == 1; });
}

// A late response to something that the player did before closing the dialog must not affect it after it has been
// opened again.
TEST_F(PopupManagerTest, KeepsShowingsApart) {
    const Ref<CommonPopup> first = Show("A");
    bool isAnswered = false;
    // The coroutine holds the dialog by its own reference and looks at the flag again until it is
    // set, long after the dialog has closed.
    const auto answer = [](Ref<CommonPopup> popup, bool& isAnswered) -> Task<> {
        co_await Until([&] { return isAnswered; });
        popup->OK();
    };
    // The task belongs to the first dialog. As long as it runs, that object isn't reused, so the
    // next showing gets another one.
    StartTask(Ref<Object>(first), answer(first, isAnswered));
    first->Close();
    Frames(60);
    const Ref<CommonPopup> second = Show("B");
    EXPECT_NE(second, first);
    Told();
    isAnswered = true;
    // The late OK now reaches the first dialog, which is closed, and the second one must not
    // notice. With the task finished, the first can be used again.
    Frames(60);
    EXPECT_EQ(Told("B"), "");
    EXPECT_TRUE(second->IsPlayable());
    second->Close();
    Frames(60);
    EXPECT_EQ(Show("C"), first) << "it is free again";
}

TEST_F(PopupManagerTest, FollowsTheWindow) {
    const Ref<CommonPopup> popup = Show("A");
    const float place = popup->GetSceneObject()->GetRect()->AnchoredPosition().y;
    // At 1920 by 400, the scale is 400 / 1080 = 0.37037. The distance from the anchor shrinks by
    // the same factor, and both return to their old values at full height, without opening the
    // dialog again.
    for (const auto& [height, scale] : {std::pair(400, 0.37037f), {1080, 1.0f}}) {
        Screen::Get().Width = 1920;
        Screen::Get().Height = height;
        Frames(2);
        EXPECT_NEAR(popup->GetTransform()->LocalScale().y, scale, 0.001f);
        EXPECT_NEAR(popup->GetSceneObject()->GetRect()->AnchoredPosition().y, place * scale, 0.01f);
    }
}

// If the callback closes the dialog before it has opened, no dialog may remain that the player can't close.
TEST_F(PopupManagerTest, CanBeClosedBeforeItHasOpened) {
    const Ref<CommonPopup> below = Show("A");
    // The first round has to load the dialog, and the second can use the kept one, which takes a
    // different path to the same callback.
    for (const bool isKept : {false, true}) {
        Manager->Show<CommonPopup>("CommonPopup", CloseType::Hide,
                                   {Process, [](const Ref<CommonPopup>& popup) { popup->Close(); }});
        RunUntil([&] { return !Manager->IsBusy(); });
        Frames(60);
        EXPECT_EQ(Manager->CurrentPopup(), below) << isKept;
        EXPECT_TRUE(below->IsPlayable()) << isKept;
        EXPECT_EQ(Manager->GetActivePopupCount(), 1) << isKept;
    }
    // A dialog without an animation has closed at once. Its caller must not wait forever.
    const auto shown = StartProcessTask(Manager->ShowAndWait("SubQuestAppearPopup", CloseType::Hide,
                                                             [](const Ref<PopupBase>& popup) { popup->Close(); }));
    RunUntil([&] { return !shown.IsRunning() && below->IsPlayable(); });
}

TEST_F(PopupManagerTest, TellsOnceThatADialogHasClosed) {
    const Ref<CommonPopup> first = Show("A");
    Told();
    // The handler opens another dialog as a reaction to the close. CloseAll comes right after OK
    // and meets a dialog that is already closing, so the close must not be told twice, and the new
    // dialog has to survive.
    first->OnClose.Append(Process, [&] { Manager->Show("CommonPopup", CloseType::Close); });
    first->OK();
    Manager->CloseAll();
    Frames(60);
    EXPECT_EQ(Told(), "A:ok A:close A:hide ");
    EXPECT_EQ(Manager->GetActivePopupCount(), 1) << "the one that followed";
}

// The hidden dialog may have asked a question, whose caller waits for the end.
TEST_F(PopupManagerTest, TellsOnceThatAHiddenDialogHasClosed) {
    const Ref<CommonPopup> hidden = Show("A");
    Show("B", CloseType::Hide, "CommonPopup");
    RunUntil([&] { return !hidden->IsShowing(); });
    Told();
    Manager->CloseAll();
    EXPECT_TRUE(hidden->HasClosed());
    hidden->Close();
    Frames(60);
    // The dialog was out of sight already, so a close is told but no second hide. The extra call
    // to Close adds nothing either.
    EXPECT_EQ(Told("A"), "A:close ");
    EXPECT_EQ(Show("C"), hidden);
    // Reusing the object resets its state, or a caller who waits for the new showing would think
    // it was over.
    EXPECT_FALSE(hidden->HasClosed());
}

// The dark layer lies directly behind the front dialog, and disappears with the last one.
TEST_F(PopupManagerTest, DimsWhatLiesBehind) {
    // The layer is looked up anew each time, since it comes and goes during the test.
    const auto filter = [] { return Scenes::Find("BlackFilter"); };
    const Ref<CommonPopup> first = Show("A"), second = Show("B", CloseType::Back, "CommonPopup");
    // The layer and the dialogs share a parent, so an index one lower means directly behind. When
    // the second dialog closes, the layer has to move down behind the first.
    EXPECT_EQ(filter()->GetTransform()->SiblingIndex() + 1, second->GetTransform()->SiblingIndex());
    second->Close();
    Frames(30);
    EXPECT_EQ(filter()->GetTransform()->SiblingIndex() + 1, first->GetTransform()->SiblingIndex());
    // This request is independent of the dialogs, so the layer stays after the last one has
    // closed, until the request is withdrawn below.
    Manager->EnableBlackFilter(true);
    first->Close();
    Frames(30);
    EXPECT_TRUE(filter()) << "somebody else asks for it";
    Manager->EnableBlackFilter(false, 0.5f, true);
    Frames(2);
    const Ref<CommonPopup> third = Show("C"); // opened while the layer fades out
    // The earlier fade would have ended by now. It must not take the layer away from the dialog
    // that came in the meantime.
    Frames(60);
    EXPECT_TRUE(filter());
    third->Close();
    Frames(30);
    EXPECT_FALSE(filter());
}

TEST_F(PopupManagerTest, FreesADialogAfterItHasClosed) {
    const Ref<CommonPopup> popup = Show("A");
    // The request comes while the dialog is open, so it is put off until the dialog has closed.
    Manager->DeletePopups("CommonPopupMini");
    EXPECT_TRUE(popup) << "it is still to be seen";
    Frames(60);
    // A reference doesn't keep the object alive. It turns false once the dialog has been freed,
    // and the next Show has to load it again.
    EXPECT_FALSE(popup);
    EXPECT_TRUE(Show("B"));
}

TEST_F(PopupManagerTest, FreesOldDialogsWhileThePlayerRestsAtHome) {
    List<Ref<PopupBase>> old = List<Ref<PopupBase>>::Empty();
    // The manager asks this hook whether the player is idle at home, and here the answer is always
    // yes.
    UiHooks::IsHomeIdle = [] { return true; };
    const auto show = [&](const char* address) {
        // With Close, each dialog ends the one before it, so one is open at a time while the
        // closed ones pile up.
        Manager->Show(Text(address), CloseType::Close, {Process, [&](const Ref<PopupBase>& popup) { old.Add(popup); }});
        RunUntil([&] { return !Manager->IsBusy(); });
    };
    for (const char* address : {"CommonPopup", "CommonPopupMini", "AppUpdatePopup", "MaintenancePopup", "WebViewPopup",
                                "NetworkErrorPopup", "NetworkErrorFirstPopup", "OfflineWarningPopup", "WarningPopup"})
        show(address);
    Manager->CloseAll();
    Frames(60);
    EXPECT_TRUE(old[0]) << "nine are not many";
    // This is the tenth dialog and one too many. Nothing is freed while it is open, but once it
    // has closed, all ten go, not just the surplus one.
    show("NetworkErrorRebootPopup");
    Frames(60);
    EXPECT_TRUE(old[0]) << "one is open";
    Manager->CloseAll();
    Frames(60);
    EXPECT_FALSE(old.Find([](const Ref<PopupBase>& popup) { return static_cast<bool>(popup); }));
}

// The back key has the same effect as the button.
TEST_F(PopupManagerTest, ClosesByTheBackKey) {
    const Ref<CommonPopup> popup = Show("A");
    // Show doesn't listen to OnCancel, so it is added here. The expected text has no ok event, so
    // the key means cancel and not consent.
    popup->OnCancel.Append(Process, [&] { Story += "cancelled "; });
    Told();
    Input::PressKey(Key::Back);
    RunUntil([&] { return !popup->IsShowing(); });
    EXPECT_EQ(Told(), "cancelled A:close A:hide ");
}

} // namespace
