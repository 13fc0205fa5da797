/*
 * Waits for the host dialog to open, then places a web page over it and, if there is a Body label,
 * fetches the page's text for that label. The page is visible only while the host is the front
 * popup.
 */
#include "ui/dialogs/WebviewAreaRect.h"

#include "core/device/ScreenUtil.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PageText.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(WebviewAreaRect, FIELD(Body));

// Call it before the popup has opened. Append leaves the popup's own OnOpend handlers in place.
void WebviewAreaRect::Init(const Ref<PopupBase>& popup, const Text& url, Vector2 center, const Callback<>& shown) {
    m_Popup = popup;
    const auto open = [=, this] {
        OpenWebView(url, center);
        shown();
    };
    popup->OnOpend.Append(this, open);
}

void WebviewAreaRect::OpenWebView(const Text& url, Vector2 center) {
    constexpr Vector2 Size = {920, 240};
    // The width sets the scale for both axes, so the strip keeps its shape: a screen 960 wide
    // gives 460 × 120 pixels.
    const float scale = static_cast<float>(ScreenUtil::GetScreenSize().Width) / 1920;
    const auto fail = [this] { NetworkErrorPopup::ShowFor(m_Popup); };
    m_Page.Open(url, PageMargins::OfBox(center, Size, {scale, scale}), true, {this, fail});
    if (!Body) return;
    // Puts the text at the same centre as the page.
    GetTransform()->AsRect()->SetAnchoredPosition(center);
    StartTask(this, ShowText(url));
}

// The URL is taken by value, because the caller's reference may be gone when the coroutine
// resumes.
Task<> WebviewAreaRect::ShowText(Text url) {
    m_Url = url;
    const Text text = co_await FetchPageText(url);
    if (url == m_Url) Body->SetText(text); // unless it shows another page meanwhile
}

// m_Popup is empty until Init has been called.
void WebviewAreaRect::OnUpdate() { m_Page.SetVisible(m_Popup && PopupManager::Instance()->CurrentPopup() == m_Popup); }
