#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "ui/dialogs/WebPage.h"

namespace engine {
class Label;
}
class PopupBase;

// Shows a web page in a strip of another dialog, while that is the front dialog. Without a web view, it shows the
// page's text:
//     {"Like": "PopupPage"}
class WebviewAreaRect : public Component {
public:
    // The centre is measured from the middle of a screen 1920 wide, with y upwards. Calls "shown" when the page is
    // visible.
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
