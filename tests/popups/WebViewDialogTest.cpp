/*
 * Checks how the web view dialog and its page live together: the page hides while another dialog
 * is on top, returns afterwards, and is gone soon after the back key. A page that fails to load
 * brings up an error, and confirming it closes both dialogs. The tests reach the page through the
 * list of opened web views and learn of the closing from a callback that sets HasClosed.
 */
#include "popups/system/WebViewDialog.h"

#include "engine/input/Input.h"
#include "engine/platform/WebViews.h"
#include "popups/system/CommonPopup.h"
#include "ui/PopupTest.h"

namespace {

struct WebViewDialogTest : PopupTest {
    // Gives the page opened last, or null when none is open, so callers test it before they use
    // it.
    static Ref<WebView> Page() {
        const List<Ref<WebView>>& opened = WebViews::Get().Opened;
        return opened.IsEmpty() ? nullptr : opened.Last();
    }
    void Show(const Text& url, const Text& title = "Help") {
        WebViewDialog::Show(url, title, {Process, [this] { HasClosed = true; }});
        RunUntil([&] { return Page() && Page()->IsVisible(); });
    }
    bool HasClosed = false;
};

TEST_F(WebViewDialogTest, HidesThePageUnderAnotherDialog) {
    Show("https://tavro.example/help?page=1");
    EXPECT_TRUE(Page()->Address().StartsWith("https://tavro.example/help?page=1&ctm=")) << Page()->Address().View();
    Manager->Show<CommonPopup>(
        "CommonPopupMini", PopupManager::CloseType::Back,
        {Process, [](const Ref<CommonPopup>& popup) { popup->InitPopup(CommonPopup::ButtonType::Ok, "Over it", ""); }});
    RunUntil([&] { return !Page()->IsVisible(); });
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Press("CommonPopupMini/Panel/Buttons/OK");
    RunUntil([&] { return Page()->IsVisible(); });

    Frames(20);
    Input::PressKey(Key::Back);
    Frames(2);
    EXPECT_FALSE(Page()) << "it lies over the game, which must not wait for the dialog's motion";
    RunUntil([&] { return HasClosed; });
}

TEST_F(WebViewDialogTest, ClosesAfterAPageThatCannotBeLoaded) {
    Show("https://tavro.example/gone");
    // Reports the failure by hand, in place of a real attempt to load.
    Page()->OnFailed("the page cannot be reached");
    // Two popups: the web view dialog and the error above it.
    RunUntil([&] { return Manager->GetActivePopupCount() == 2 && Manager->CurrentPopup()->IsPlayable(); });
    Press("NetworkErrorPopup/Panel/Buttons/Ok");
    RunUntil([&] { return HasClosed; });
    EXPECT_EQ(Manager->GetActivePopupCount(), 0);
}

} // namespace
