#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/values/Vector2.h"

namespace engine {
class WebView;
}

// The distances in pixels between a web page and the edges of the screen.
struct PageMargins {
    int32_t Left = 0, Top = 0, Right = 0, Bottom = 0;

    // For a box whose centre is measured from the middle of the screen, with y upwards. "scale" converts its units to
    // pixels.
    static PageMargins OfBox(Vector2 center, Vector2 size, Vector2 scale);
    friend bool operator==(const PageMargins&, const PageMargins&) = default;
};

// A web page in a part of the screen, above everything that the game draws. Links open in the player's browser.
class WebPage {
public:
    WebPage();
    ~WebPage();

    // Opens the page. The server's time is added to the URL, so that no outdated copy is shown.
    void Open(const Text& url, const PageMargins& margins, bool transparent, const Callback<>& failed = {});
    // For pages that send messages: runs the script on each page that is loaded, and calls "heard" with the page's URL
    // and the message.
    void Listen(const Text& script, const Callback<Text, Text>& heard);
    void Close();
    bool IsOpen() const { return static_cast<bool>(m_View); }
    void SetVisible(bool visible);

    static Text WithTime(const Text& url);

private:
    Shared<WebView> m_View;
};
