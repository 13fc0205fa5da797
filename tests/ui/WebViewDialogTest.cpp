/*
 * Runs the web page dialog inside the popup fixture and checks how its page and the popups around
 * it behave. Most tests open the dialog through the fixture, which waits until the newest web view
 * is visible, then act on the page or the popups and run frames until a condition holds. The
 * dialog's close callback sets a flag on which the tests wait. Tests that need page content
 * register a scripted answer before anything loads the address.
 */
#include "ui/dialogs/WebViewDialog.h"

#include "engine/input/Input.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/platform/WebViews.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/WebviewAreaRect.h"

namespace {

struct WebViewDialogTest : PopupTest {
    // Reads the list anew at each call, since a page can disappear during a test. The result is
    // null while no page is open, which is also how a test sees that the dialog has dropped its
    // page.
    static Ref<WebView> Page() {
        const List<Ref<WebView>>& opened = WebViews::Get().Opened;
        return opened.IsEmpty() ? nullptr : opened.Last();
    }
    void Show(const Text& url, const Text& title = "Help") {
        // The callback only ever sets the flag, so a test that shows the dialog twice has to clear
        // it in between.
        WebViewDialog::Show(url, title, {Process, [this] { HasClosed = true; }});
        RunUntil([&] { return Page() && Page()->IsVisible(); });
    }
    static ScriptedAnswer Answer(const char* page) {
        ScriptedAnswer answer{.Body = page};
        answer.Headers.Set("content-type", "text/html; charset=utf-8");
        return answer;
    }
    bool HasClosed = false;
};

TEST_F(WebViewDialogTest, HidesThePageUnderAnotherDialog) {
    Show("https://tavro.example/help?page=1");
    // Only the beginning is compared, as the address goes on with a value that the test doesn't
    // fix. The address already has a query, so the addition starts with & and not with a question
    // mark.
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
    // Two frames are all that the page gets to vanish, whereas the close callback below may come
    // later.
    Frames(2);
    EXPECT_FALSE(Page()) << "it lies over the game, which must not wait for the dialog's motion";
    RunUntil([&] { return HasClosed; });
}

TEST_F(WebViewDialogTest, ClosesAfterAPageThatCannotBeLoaded) {
    Show("https://tavro.example/gone");
    Page()->OnFailed("the page cannot be reached");
    // The two popups are the dialog and the error message above it. Confirming the message has to
    // end both, hence the count of 0 below.
    RunUntil([&] { return Manager->GetActivePopupCount() == 2 && Manager->CurrentPopup()->IsPlayable(); });
    Press("NetworkErrorPopup/Panel/Buttons/Ok");
    RunUntil([&] { return HasClosed; });
    EXPECT_EQ(Manager->GetActivePopupCount(), 0);
}

TEST_F(WebViewDialogTest, SaysWhatASimplePageSays) {
    Web.On("/terms", [](const WebCall& call) {
        EXPECT_EQ(call.Headers.Get("accept-language"), "en");
        return Answer(
            "<!doctype html><title>x</title><style>p {}</style><h1>Help</h1>\n<p>Play &amp; be\n"
            "<b>kind</b>.<br>Always.</p>");
    });
    Show("https://tavro.example/terms");
    RunUntil([] { return FindObject<Label>("BodyScroll/Viewport/Body")->GetText() != ""; });
    // The title, the style and the heading are missing from the text, &amp; is decoded, the line
    // break inside the paragraph becomes a space, and only <br> starts a new line.
    EXPECT_EQ(FindObject<Label>("BodyScroll/Viewport/Body")->GetText(), "Play & be kind.\nAlways.");
}

TEST_F(WebViewDialogTest, BeginsEachPageAtItsTop) {
    std::string page;
    for (int line = 0; line < 80; ++line) page += "<p>A line</p>";
    Web.On("/news", Answer(page.c_str()));
    const auto read = [&] {
        Show("https://tavro.example/news");
        RunUntil([] { return FindObject<ScrollView>("BodyScroll")->GetSceneObject()->IsActiveInHierarchy(); });
        Frames(30);
        EXPECT_EQ(FindObject<ScrollView>("BodyScroll")->Position().y, 1);
        // Leaves the view at the other end, so that the second reading passes only if the position
        // is set back to 1 for a new page.
        FindObject<ScrollView>("BodyScroll")->SetVerticalPosition(0);
        // The first reading leaves the flag set. Without this line the second one would not wait
        // for its dialog to close.
        HasClosed = false;
        PressBack();
        RunUntil([&] { return HasClosed; });
        Frames(30);
    };
    read();
    read();
}

TEST_F(WebViewDialogTest, SaysItInAStripOfAnotherDialogToo) {
    Web.On("/attention", Answer("<p>One code for each player.</p>"));
    // The template has to be loaded before the popup opens, since the callback below instantiates
    // it at once and can't wait for it.
    const auto load = StartProcessTask(AddressablePseudo::Instance()->LoadAssetAsync<Template>("PopupPage"));
    RunUntil([&] { return !load.IsRunning(); });
    Open<CommonPopup>("CommonPopupMini", [&](const Ref<CommonPopup>& popup) {
        popup->InitPopup(CommonPopup::ButtonType::Ok, "Your code", "");
        const Ref<WebviewAreaRect> strip = Instantiate((*load.Result())->Get<WebviewAreaRect>(), popup->GetTransform());
        strip->Init(popup, "https://tavro.example/attention", {0, 40});
    });
    RunUntil([] { return FindObject<Label>("Page/Viewport/Body")->GetText() != ""; });
    EXPECT_EQ(FindObject<Label>("Page/Viewport/Body")->GetText(), "One code for each player.");
}

} // namespace
