#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

// A web page in a part of the screen, above the game. It goes when nobody holds it. This one shows nothing.
class WebView : public Object {
public:
    // Ends in OnLoaded or OnFailed.
    virtual void Load(const Text& address);
    // Pixels between it and the edges of the screen.
    virtual void SetMargins(int /*left*/, int /*top*/, int /*right*/, int /*bottom*/) {}
    virtual void SetVisible(bool visible) { m_Visible = visible; }
    virtual void RunScript(const Text& /*code*/) {}

    Callback<> OnLoaded;
    Callback<Text> OnFailed;
    Callback<Text> OnMessage; // the page calls the game

    const Text& Address() const { return m_Address; }
    bool IsVisible() const { return m_Visible; }

private:
    Text m_Address;
    bool m_Visible = false;
};

class WebViews : public Service<WebViews> {
public:
    virtual Shared<WebView> Open(bool transparent);

    // The address of pages that cannot be loaded, for tests.
    Text Unreachable;
    // Those that are open, the newest last.
    List<Ref<WebView>> Opened;
};

} // namespace engine
