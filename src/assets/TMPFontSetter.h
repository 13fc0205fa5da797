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

    // One that can't be loaded is told, and the setter never gets ready.
    static void Initalize(const Callback<>& failed = {});
    static bool IsReady() { return gameFont && systemFont; }
    // With isRemote those of the downloaded data. The answer is false while the base fonts are missing.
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
    static inline Static<int32_t> s_Wanted;   // the one that was asked for last
};
