/*
 * Opens one kind of popup with each set of buttons and writes down which events a click or the
 * Back key causes. The handlers append to Heard, so a single string shows both the events and
 * their order. A second test changes the popup and opens it again to see that nothing of this is
 * left.
 */
#include "ui/dialogs/CommonPopup.h"

#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "ui/PopupTest.h"

namespace {

using Buttons = CommonPopup::ButtonType;

struct CommonPopupTest : PopupTest {
    std::string Heard;

    Ref<CommonPopup> Open(Buttons type, const Text& title = "Title", const Text& body = "Body") {
        Manager->CloseAll();
        Frames(20);
        // Closing the popup before may still call its handlers, so the text is cleared only after
        // the frames in which it goes away.
        Heard.clear();
        return PopupTest::Open<CommonPopup>("CommonPopupMini", [&](const Ref<CommonPopup>& popup) {
            popup->InitPopup(type, title, body);
            // The handlers are added at each opening of the same instance. If those of the time
            // before were still there, a click would be heard as "ok ok close ".
            popup->OnOK.Append(Process, [&] { Heard += "ok "; });
            popup->OnCancel.Append(Process, [&] { Heard += "cancel "; });
            popup->OnClose.Append(Process, [&] { Heard += "close "; });
        });
    }
};

// Uses a single instance for all types, one after another.
TEST_F(CommonPopupTest, OffersTheButtonsOfItsType) {
    const struct {
        // Found joins the existing buttons with what each one causes, as in "Buttons/OK=ok close
        // ;Close=cancel close ". Back is what the key causes: OK where that is the sole button,
        // the cancelling or closing one where there is one, and nothing for Custom and NoButton.
        Buttons Of;
        const char *Found, *Back;
    } cases[] = {{Buttons::Ok, "Buttons/OK=ok close ", "ok close "},
                 {Buttons::ShopAndClose, "Buttons/Shop=ok close ;Close=cancel close ", "cancel close "},
                 {Buttons::OkAndClose, "Buttons/OK=ok close ;Close=cancel close ", "cancel close "},
                 {Buttons::OkAndCancel, "Buttons/OK=ok close ;Buttons/Cancel=cancel close ", "cancel close "},
                 {Buttons::CloseOnly, "Close=close ", "close "},
                 {Buttons::YesAndNo, "Buttons/OK=ok close ;Buttons/Cancel=cancel close ", "cancel close "},
                 {Buttons::Custom, "Buttons/OK=ok close ;Buttons/Cancel=cancel close ", ""},
                 {Buttons::NoButton, "", ""}};
    for (const auto& c : cases) {
        std::string buttons;
        for (const char* button : {"Buttons/OK", "Buttons/Shop", "Buttons/Cancel", "Close"}) {
            // A click closes the popup, so each button gets a fresh one, and buttons that this
            // type lacks are skipped.
            const Ref<CommonPopup> popup = Open(c.Of);
            const std::string path = std::string("CommonPopupMini/Panel/") + button;
            if (!Scenes::Find("Canvas/PopupManager/" + path)) continue;
            Press(path);
            RunUntil([&] { return !popup->IsShowing(); });
            buttons += (buttons.empty() ? "" : ";") + std::string(button) + "=" + Heard;
        }
        EXPECT_EQ(buttons, c.Found) << EnumName(c.Of).View();

        Open(c.Of);
        Input::PressKey(Key::Back);
        Frames(20);
        EXPECT_EQ(Heard, c.Back) << EnumName(c.Of).View();
    }
}

TEST_F(CommonPopupTest, KeepsNothingOfTheTimeBefore) {
    const Ref<CommonPopup> popup = Open(Buttons::Ok);
    const auto width = [] {
        return Scenes::Find("Canvas/PopupManager/CommonPopupMini/Panel/Buttons/OK")->GetRect()->Size().x;
    };
    const float usual = width();
    popup->SetOkButtonText("Sail to the island of the cats!");
    // No frame passes in between, so the button has to fit its new text at once.
    EXPECT_GT(width(), usual + 100);
    popup->SetHideOnClickOk(true);
    popup->OK();
    RunUntil([&] { return !popup->IsShowing(); });
    // With hiding on OK switched on, the popup goes away without the "close " that follows
    // otherwise.
    EXPECT_EQ(Heard, "ok ");

    const auto textOf = [](const char* path) { return Scenes::Find(path)->GetComponent<Label>()->GetText(); };
    Open(Buttons::Ok, "", "");
    // An empty title removes the whole board, not just its text.
    EXPECT_FALSE(Scenes::Find("TitleBoard"));
    EXPECT_EQ(textOf("Body"), "Body") << "an empty one leaves the text";
    EXPECT_EQ(textOf("Canvas/PopupManager/CommonPopupMini/Panel/Buttons/OK/Text"),
              LocalizeManager::GetWording("CAMPAIGNCODE_OK_BTN"));
    EXPECT_EQ(width(), usual);
}

} // namespace
