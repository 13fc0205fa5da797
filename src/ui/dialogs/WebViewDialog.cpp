/*
 * Opens a page in two steps: Open stores the URL and clears what the last page left, and the web
 * view follows when the dialog has finished opening. The page's text is fetched alongside and put
 * into the dialog itself. OnUpdate keeps the web view tied to the front dialog, and Close removes
 * it.
 */
#include "ui/dialogs/WebViewDialog.h"

#include "assets/LocalizeManager.h"
#include "core/device/ScreenUtil.h"
#include "engine/platform/Desktop.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PageText.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(WebViewDialog, BASE(PopupBase), FIELD(Title), FIELD(TitleBoard), FIELD(BodyScroll), FIELD(Hint), FIELD(Body),
          FIELD(Center), FIELD(Size), OPERATION(OnClick_Browse));

void WebViewDialog::Show(const Text& url, const Text& title, const Callback<>& closed) {
    const auto fill = [=](const Ref<WebViewDialog>& dialog) {
        dialog->OnClose.Append(Process, [closed] { closed(); });
        dialog->Open(url, title);
    };
    // "closed" is passed here too, because "fill" can't attach it to a dialog that is never shown.
    PopupManager::Instance()->Show<WebViewDialog>("WebViewPopup", PopupManager::CloseType::Back, {Process, fill},
                                                  closed);
}

// Must be called before the dialog has finished opening, since the page is only opened by OnOpend.
void WebViewDialog::Open(const Text& url, const Text& title, const Callback<>& openfinished, bool transparent) {
    m_Url = url;
    BodyScroll->SetActive(false);
    BodyScroll->GetComponent<ScrollView>()->SetVerticalPosition(1); // the last page may have been read to its end
    // Text and hint both stay hidden until ShowText knows which one is needed.
    Hint->SetActive(false);
    SetTitle(title);
    OnOpend.Set(this, [=, this] {
        openfinished();
        OpenWebView(transparent);
    });
}

void WebViewDialog::SetTitle(const Text& title) {
    TitleBoard->SetActive(!title.IsEmpty());
    Title->SetText(title);
}

// Starts a new query, so the URL must not have one yet: "help" with the id 12 in English becomes
// "help?id=12&lang=1".
Text WebViewDialog::SetUrlParameters(const Text& aUrl) {
    return Format("{0}?id={1}&lang={2}", aUrl, Data::UserData::Instance()->mPlayer->SupportID,
                  LocalizeManager::Language() == LANGUAGE::ENGLISH ? 1 : 0);
}

void WebViewDialog::OpenWebView(bool transparent) {
    constexpr Vector2 Drawn = {1920, 1080};
    const Types::Size screen = ScreenUtil::GetScreenSize();
    // Each axis has its own scale, as the page is placed in a drawing of 1920 × 1080. On a screen
    // of 2880 × 1080, a page of 500 × 500 units is 750 × 500 pixels.
    const Vector2 scale = Vector2(screen.Width, screen.Height) / Drawn;
    m_Page.Open(m_Url, PageMargins::OfBox(Center, Size, scale), transparent,
                {this, [this] { NetworkErrorPopup::ShowFor(this); }});
    StartTask(this, ShowText());
}

Task<> WebViewDialog::ShowText() {
    const Text url = m_Url;
    Text text = co_await FetchPageText(url);
    // Open may have changed m_Url during the wait; the late text must not replace that of the
    // newer page.
    if (url != m_Url) co_return; // shows another page meanwhile
    const Text headline = Title->GetText() + "\n";
    // Drops a first line that repeats the visible title: under the title "News", "News\nHello"
    // becomes "Hello".
    if (TitleBoard->IsActive() && text.StartsWith(headline)) text = text.View().substr(headline.Size());
    Body->SetText(text);
    BodyScroll->SetActive(!text.IsEmpty());
    Hint->SetActive(text.IsEmpty());
}

void WebViewDialog::Close(bool muteSe) {
    // The web view lies above everything the game draws, so it goes first and doesn't cover the
    // closing dialog.
    m_Page.Close();
    PopupBase::Close(muteSe);
}

// Hides the page while another popup is in front, which it would otherwise cover.
void WebViewDialog::OnUpdate() { m_Page.SetVisible(PopupManager::Instance()->CurrentPopup() == this); }

void WebViewDialog::OnClick_Browse() { Desktop::Get().Browse(m_Url.View()); }
