#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/values/Vector2.h"

namespace engine {
class WebView;
}

// Pixels between a page and the edges of the screen.
struct PageMargins {
    int32_t Left = 0, Top = 0, Right = 0, Bottom = 0;

    // Around a box whose centre counts from the middle of the screen, upwards; scale leads to pixels.
    static PageMargins OfBox(Vector2 center, Vector2 size, Vector2 scale);
    friend bool operator==(const PageMargins&, const PageMargins&) = default;
};

// A web page in a part of the screen, over everything that the game draws. It opens links in the player's browser.
class WebPage {
public:
    WebPage();
    ~WebPage();

    // The server's time keeps old copies of the page away.
    void Open(const Text& url, const PageMargins& margins, bool transparent, const Callback<>& failed = {});
    // For a page that has something to tell: the script runs on each page that is loaded, and the call hears its
    // messages with the address that they come from.
    void Listen(const Text& script, const Callback<Text, Text>& heard);
    void Close();
    bool IsOpen() const { return static_cast<bool>(m_View); }
    void SetVisible(bool visible);

    static Text WithTime(const Text& url);

private:
    Shared<WebView> m_View;
};
