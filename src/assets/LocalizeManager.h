#pragma once

#include "core/Language.h"
#include "engine/async/Callback.h"

namespace engine {
class Sprite;
}
struct WordingData;
struct WordingSpriteData;
struct WordingSpriteInfo;

// The player's language, and all texts and pictures in it.
//     m_Title->SetText(LocalizeManager::GetWording("COMMON_CLOSE"));
class LocalizeManager {
public:
    using LANGUAGE = ::LANGUAGE;
    // The names that addresses and the game server use.
    ENUM(LANGUAGE_SETTING, int32_t, JP, EN, FR, IT, DE, ES, ZHTW, ZHCN, KO, PTBR);

    // The player's choice, else the device's language.
    static LANGUAGE Language();
    // English for a code that is not known.
    static LANGUAGE GetLanguageFromCode(const Text& code);
    // The language by code, the current one for an empty code. Fonts follow, texts do with the next LoadWording.
    static void SetLanguage(const Text& code);
    static void SetLanguage(LANGUAGE language, bool isClearFontAsset);
    static LANGUAGE_SETTING GetLanguageSetting();
    static bool HasDecimalComma(); // "0,82"
    static bool HasWideSigns();    // "ID：" in place of "ID: "
    static Text GetLanguageSettingString() { return EnumName(GetLanguageSetting()); }

    static void LoadWording();
    // From the downloaded data, or from what ships with the game.
    static void ReloadWordingDict(bool isRemoteDataLoad);
    static void ClearWordingDict();
    // Whether all that LoadWording asked for has come.
    static bool IsLoaded() { return isLoaded && isLoadedSprite; }
    static void Reset();
    static void SetDownlodedFontDataFlag(bool isDownloaded) { mDownloadedFontData = isDownloaded; }

    // Empty when the text is unknown, or has not come yet.
    static Text GetWording(const Text& key);
    static bool HaveKey(const Text& key);

    // None for an unknown key.
    static Shared<WordingSpriteInfo> GetWordingSpriteInfo(const Text& key);
    // The answer is none when there is no such picture.
    static void GetWordingSprite(const Text& key, Callback<Shared<Sprite>> callback);
    static void GetSprite(const Text& atlas, const Text& file, LANGUAGE language, Callback<Shared<Sprite>> callback);
    static void ClearSpriteCache() { cacheSprites.Clear(); }

private:
    struct Tables;
    static void LoadWordingData(LANGUAGE language);
    static void LoadWordingSpriteData(LANGUAGE language);
    static Shared<WordingData> FindTable(const Text& key);

    static inline Static<LANGUAGE> mLanguage;
    static inline Static<Shared<Tables>> mWordingData;
    static inline Static<Shared<WordingSpriteData>> mWordingSpriteData;
    static inline Static<Dict<Text, Shared<Sprite>>> cacheSprites;
    static inline Static<bool> isRemoteDataLoad, isLoaded, isLoadedSprite, mDownloadedFontData;
};
