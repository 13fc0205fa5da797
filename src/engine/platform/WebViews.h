#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

// A web page on a part of the screen, above the game. It closes when its last reference is gone. This base class shows
// nothing.
class WebView : public Object {
public:
    // Calls OnLoaded or OnFailed.
    virtual void Load(const Text& address);
    // The distances from the edges of the screen, in pixels.
    virtual void SetMargins(int /*left*/, int /*top*/, int /*right*/, int /*bottom*/) {}
    virtual void SetVisible(bool visible) { m_Visible = visible; }
    virtual void RunScript(const Text& /*code*/) {}

    Callback<> OnLoaded;
    Callback<Text> OnFailed;
    Callback<Text> OnMessage; // called by the page

    const Text& Address() const { return m_Address; }
    bool IsVisible() const { return m_Visible; }

private:
    Text m_Address;
    bool m_Visible = false;
};

class WebViews : public Service<WebViews> {
public:
    virtual Shared<WebView> Open(bool transparent);

    // For tests: the address of pages that can't be loaded.
    Text Unreachable;
    // The open pages, newest last.
    List<Ref<WebView>> Opened;
};

} // namespace engine
