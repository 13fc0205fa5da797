/*
 * Opens pages that only remember their address and post the outcome of loading to the main thread.
 */
#include "engine/platform/WebViews.h"

namespace engine {

void WebView::Load(const Text& address) {
    m_Address = address;
    PostToMain([view = Ref<WebView>(this), address] {
        if (!view) return;
        if (address == WebViews::Get().Unreachable) view->OnFailed("the page cannot be reached");
        else view->OnLoaded();
    });
}

Shared<WebView> WebViews::Open(bool /*transparent*/) {
    // Views that are gone leave empty references behind.
    Opened.RemoveIf([](const Ref<WebView>& view) { return !view; });
    const Shared<WebView> view = New<WebView>();
    Opened.Add(view.Get());
    return view;
}

} // namespace engine
