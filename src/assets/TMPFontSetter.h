#pragma once

#include "core/Language.h"
#include "engine/async/Callback.h"

namespace engine {
class Font;
}

// All texts use one of two base fonts, which get their characters from the fonts of the player's language.
class TMPFontSetter {
public:
    static inline Static<bool> IsDownLoaded; // the fonts' bundles are on the device

    // Loads the base fonts. If one can't be loaded, "failed" is called and IsReady stays false.
    static void Initalize(const Callback<>& failed = {});
    static bool IsReady() { return gameFont && systemFont; }
    // Loads the language's fonts, with isRemote from the downloaded data. The callback doesn't wait for them: it gets
    // true at once, or false if the base fonts aren't loaded yet.
    static void SetFont(LANGUAGE language, bool isRemote, Callback<bool> callback, bool isClearFontAsset);
    // Frees the glyphs of the built-in fonts once the downloaded ones have taken their place.
    static void ClearFontAsset(bool isRemote);
    // The next SetFont loads the fonts again.
    static void ClearCurrentKey() { currentKey = -1; }
    static void Reset();

    static const Shared<Font>& GameFont() { return gameFont; }
    static const Shared<Font>& SystemFont() { return systemFont; }

private:
    static inline Static<Shared<Font>> gameFont, systemFont;
    static inline Static<int32_t> currentKey; // of the language's game font
    static inline Static<int32_t> s_Wanted;   // the key requested last
};
