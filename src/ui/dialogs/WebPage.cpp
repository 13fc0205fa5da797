/*
 * Keeps one platform web view, which Open creates when needed and Close gives up. Open comes
 * first, since Listen uses the view without checking for it, while SetVisible may be called at any
 * time.
 */
#include "ui/dialogs/WebPage.h"

#include "core/DateTimeUtil.h"
#include "core/device/ScreenUtil.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/WebViews.h"
#include "engine/text/Format.h"

WebPage::WebPage() = default;
WebPage::~WebPage() = default;

// Moves the origin from the middle of the screen to its lower left corner, then measures from each
// edge. On 1920 × 1080 with scale 1, a box of 800 × 600 at (100, 50) has its middle at (1060,
// 590), which gives left 660, top 190, right 460 and bottom 290.
PageMargins PageMargins::OfBox(Vector2 center, Vector2 size, Vector2 scale) {
    const Types::Size screen = ScreenUtil::GetScreenSize();
    const Vector2 middle = center * scale + Vector2(screen.Width / 2, screen.Height / 2), half = size * scale * 0.5f;
    return {static_cast<int32_t>(middle.x - half.x), static_cast<int32_t>(screen.Height - (half.y + middle.y)),
            static_cast<int32_t>(screen.Width - (half.x + middle.x)), static_cast<int32_t>(middle.y - half.y)};
}

// Continues a query that the URL already has: "page?id=3" gets "&ctm=", and "page" gets "?ctm=".
Text WebPage::WithTime(const Text& url) {
    return Format("{0}{1}ctm={2}", url, url.Contains("?") ? "&" : "?", DateTimeUtil::NowSeconds());
}

void WebPage::Open(const Text& url, const PageMargins& margins, bool transparent, const Callback<>& failed) {
    // An open view is reused, so "transparent" counts only for the first page after a Close.
    if (!m_View) m_View = WebViews::Get().Open(transparent);
    // The handlers are set before Load, so that they are in place when the page answers.
    m_View->OnMessage.Set(Process, [](const Text& address) { Desktop::Get().Browse(address.View()); });
    m_View->OnFailed.Set(Process, [failed](const Text&) { failed(); });
    m_View->Load(WithTime(url));
    m_View->SetMargins(margins.Left, margins.Top, margins.Right, margins.Bottom);
    m_View->SetVisible(true);
}

// Takes the place of the message handler from Open, which opens links in the browser. Call it
// again after each Open, which sets that handler anew.
void WebPage::Listen(const Text& script, const Callback<Text, Text>& heard) {
    const Ref<WebView> view = m_View.Get();
    m_View->OnLoaded.Set(Process, [=] { view->RunScript(script); });
    m_View->OnMessage.Set(Process, [=](const Text& message) { heard(view->Address(), message); });
}

void WebPage::Close() { m_View = nullptr; }

void WebPage::SetVisible(bool visible) {
    // Dialogs call this in every frame, so the view is only told about changes.
    if (m_View && m_View->IsVisible() != visible) m_View->SetVisible(visible);
}
