/*
 * Keeps two permanent base fonts and sets the fonts of the chosen language as their fallbacks, so
 * a change of language leaves the base fonts in place. Both base fonts must have arrived from
 * Initalize before SetFont does anything. Loads may finish in any order, so the language's fonts
 * check s_Wanted on arrival, before they touch a base font. currentKey changes only once the game
 * font is in place.
 */
#include "assets/TMPFontSetter.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "engine/fonts/Font.h"

namespace Key = AddressableKeyEnum;
using CachePriority = ResManager::CachePriority;

namespace {

struct FontSet {
    int32_t Game, System, BuiltInGame, BuiltInSystem;
};

FontSet SetOf(LANGUAGE language) {
    switch (language) {
        case LANGUAGE::TRADITIONAL_CHINESE:
            return {Key::GameALL_ZHTW, Key::SystemALL_ZHTW, Key::GameZHTW, Key::SystemZHTW};
        case LANGUAGE::SIMPLIFIED_CHINESE:
            return {Key::GameALL_ZHCN, Key::SystemALL_ZHCN, Key::GameZHCN, Key::SystemZHCN};
        case LANGUAGE::KOREAN: return {Key::GameALL_KO, Key::SystemALL_KO, Key::GameKO, Key::SystemKO};
        default: return {Key::GameALL_EAJ, Key::SystemALL_EAJ, Key::GameEAJ, Key::SystemEAJ};
    }
}

void Load(int32_t key, CachePriority priority, std::function<void(const Shared<Font>&)> arrived,
          const Callback<>& failed = {}) {
    ResManager::Instance()->AddressableLoadAsset<Font>(key, {Process, std::move(arrived)}, priority,
                                                       {Process, [failed] { failed(); }}, failed);
}

// Back at the title the base fonts are loaded anew, maybe after those of the language.
void Replace(Static<Shared<Font>>& base, const Shared<Font>& font) {
    // On the first load, and after Reset, there is no earlier font whose fallbacks could be taken
    // over.
    if (base) font->SetFallbacks(base->Fallbacks());
    base = font;
}

} // namespace

void TMPFontSetter::Initalize(const Callback<>& failed) {
    Load(
        Key::BaseGameFont, CachePriority::Permanent, [](const Shared<Font>& font) { Replace(gameFont, font); }, failed);
    Load(
        Key::BaseSystemFont, CachePriority::Permanent, [](const Shared<Font>& font) { Replace(systemFont, font); },
        failed);
}

void TMPFontSetter::SetFont(LANGUAGE language, bool isRemote, Callback<bool> callback, bool isClearFontAsset) {
    if (!IsReady()) return callback(false);
    const FontSet set = SetOf(language);
    const int32_t game = isRemote ? set.Game : set.BuiltInGame;
    s_Wanted = game; // fonts of an earlier choice that arrive late stay out
    // Going from Korean to Chinese and back before a Chinese font has arrived loads nothing more:
    // currentKey is still the Korean key, and s_Wanted keeps the late fonts out.
    if (game != currentKey) {
        Load(game, CachePriority::Manual, [=](const Shared<Font>& font) {
            if (s_Wanted != game || !gameFont) return;
            font->ClearGlyphs();
            gameFont->SetFallbacks({font});
            currentKey = game;
        });
        List<int32_t> systemKeys = {isRemote ? set.System : set.BuiltInSystem};
        // The built-in fonts of Chinese and Korean lack the letters of other languages.
        if (!isRemote && set.BuiltInSystem != Key::SystemEAJ) systemKeys.Add(Key::SystemEAJ);
        // The callbacks share this list and have one slot for each key, so the order of the
        // fallbacks follows systemKeys and not the order of arrival. For built-in Korean, SystemKO
        // has slot 0 and SystemEAJ slot 1: if SystemEAJ comes first, it is the only fallback until
        // SystemKO is put before it.
        const auto arrived = New<List<Shared<Font>>>(List<Shared<Font>>::OfSize(systemKeys.Count()));
        for (int place = 0; place < systemKeys.Count(); ++place)
            Load(systemKeys[place], CachePriority::Manual, [=](const Shared<Font>& font) {
                if (s_Wanted != game || !systemFont) return;
                font->ClearGlyphs();
                (*arrived)[place] = font;
                List<Shared<Font>> fallbacks = *arrived;
                fallbacks.RemoveIf([](const Shared<Font>& each) { return !each; });
                systemFont->SetFallbacks(fallbacks);
            });
    }
    if (isClearFontAsset) ClearFontAsset(isRemote);
    callback(true);
}

void TMPFontSetter::ClearFontAsset(bool isRemote) {
    // Without the downloaded fonts the built-in ones are in use, so their glyphs have to stay.
    if (!isRemote) return;
    for (const int32_t key : {Key::GameEAJ, Key::GameKO, Key::GameZHCN, Key::GameZHTW, Key::SystemEAJ, Key::SystemKO,
                              Key::SystemZHCN, Key::SystemZHTW})
        Load(key, CachePriority::Scene, [](const Shared<Font>& font) { font->ClearGlyphs(); });
}

// Leaves currentKey as it is: to load the same language again afterwards, ClearCurrentKey has to
// be called too.
void TMPFontSetter::Reset() {
    IsDownLoaded = false;
    gameFont = nullptr;
    systemFont = nullptr;
}
