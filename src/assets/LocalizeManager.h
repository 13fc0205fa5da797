#pragma once

#include "core/Language.h"
#include "engine/async/Callback.h"

namespace engine {
class Sprite;
}
struct WordingData;
struct WordingSpriteData;
struct WordingSpriteInfo;

// The player's language, with all its texts and pictures.
//     m_Title->SetText(LocalizeManager::GetWording("COMMON_CLOSE"));
class LocalizeManager {
public:
    using LANGUAGE = ::LANGUAGE;
    // The names used in addresses and by the game server.
    ENUM(LANGUAGE_SETTING, int32_t, JP, EN, FR, IT, DE, ES, ZHTW, ZHCN, KO, PTBR);

    // The player's choice, or else the device's language.
    static LANGUAGE Language();
    // Returns English for an unknown code.
    static LANGUAGE GetLanguageFromCode(const Text& code);
    // Sets the language by its code, and saves it as the player's choice; an empty code keeps the current one. Fonts
    // are changed at once, texts with the next LoadWording.
    static void SetLanguage(const Text& code);
    static void SetLanguage(LANGUAGE language, bool isClearFontAsset);
    static LANGUAGE_SETTING GetLanguageSetting();
    static bool HasDecimalComma(); // "0,82"
    static bool HasWideSigns();    // "ID：" in place of "ID: "
    static Text GetLanguageSettingString() { return EnumName(GetLanguageSetting()); }

    static void LoadWording();
    // Loads the texts from the downloaded data, or from the package.
    static void ReloadWordingDict(bool isRemoteDataLoad);
    static void ClearWordingDict();
    // True if everything requested by LoadWording is loaded.
    static bool IsLoaded() { return isLoaded && isLoadedSprite; }
    static void Reset();
    static void SetDownlodedFontDataFlag(bool isDownloaded) { mDownloadedFontData = isDownloaded; }

    // Returns an empty text if the key is unknown, or the texts aren't loaded yet.
    static Text GetWording(const Text& key);
    static bool HaveKey(const Text& key);

    // Returns null for an unknown key.
    static Shared<WordingSpriteInfo> GetWordingSpriteInfo(const Text& key);
    // The callback gets null if there is no such picture.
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
