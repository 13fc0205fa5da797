#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "ui/dialogs/WebPage.h"

namespace engine {
class Label;
}
class PopupBase;

// A web page in a strip of another dialog, there while that one is the front one. Where no web view shows it, the strip
// tells what the page says:
//     {"Like": "PopupPage"}
class WebviewAreaRect : public Component {
public:
    // The centre counts from the middle of a screen 1920 wide, upwards. The callback tells that the page is there.
    void Init(const Ref<PopupBase>& popup, const Text& url, Vector2 center, const Callback<>& shown = {});

    void OnUpdate() override;
    void OnDisable() override { m_Page.Close(); }

private:
    void OpenWebView(const Text& url, Vector2 center);
    Task<> ShowText(Text url);

    Ref<PopupBase> m_Popup;
    Ref<Label> Body;
    Text m_Url;
    WebPage m_Page;
    DESCRIBED(WebviewAreaRect);
};
