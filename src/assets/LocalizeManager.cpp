/*
 * Provides the texts and pictures of the current language. LoadWording starts loading the text
 * tables and the picture table; isLoaded and isLoadedSprite tell when each is finished, even if
 * something failed to load. The objects in mWordingData and mWordingSpriteData are set when a load
 * begins and also identify it, so that results of an earlier load don't replace those of a later
 * one. Texts are looked up in the table named by the start of their key, and a request made before
 * any load begins one itself.
 */
#include "assets/LocalizeManager.h"

#include "assets/AddressableKeyHelper.h"
#include "assets/AssetHooks.h"
#include "assets/ResManager.h"
#include "assets/TMPFontSetter.h"
#include "assets/WordingData.h"
#include "core/device/ZUNBridge.h"
#include "core/hooks/PlayerHooks.h"
#include "engine/draw/SpriteAtlas.h"

namespace {

// The keys of each language's table "COMMON", which stands for all its tables, and of its table of pictures.
constexpr struct {
    const char* Code;
    int32_t Wording, BuiltInWording, Sprites, BuiltInSprites;
} c_Languages[] = {{"ja", 7586, 2175, 7008, 2713}, {"en", 5930, 7393, 7004, 2709}, {"fr", 6300, 1812, 7006, 2711},
                   {"it", 6480, 1992, 7007, 2712}, {"de", 7776, 1452, 7003, 2708}, {"es", 6120, 1632, 7005, 2710},
                   {"zh", 7210, 7956, 7012, 2717}, {"", 7030, 2735, 7011, 2716},   {"ko", 6660, 2365, 7009, 2714},
                   {"pt", 6840, 2545, 7010, 2715}};

// The order of c_Languages must match the values of LANGUAGE, as they are the index. Values
// outside the table, including negative ones, which become huge as size_t, take the English row.
const auto& RowOf(LANGUAGE language) {
    const size_t row = static_cast<size_t>(language);
    return c_Languages[row < std::size(c_Languages) ? row : static_cast<size_t>(LANGUAGE::ENGLISH)];
}

// A key such as COMMON_OK belongs to the table COMMON. Without an underscore, find gives npos and
// the whole key is the name.
Text TableOf(const Text& key) { return key.View().substr(0, key.View().find('_')); }
// Takes the part after the last underscore; without one, npos + 1 wraps to 0 and the whole address
// is taken.
Text TableIn(const Text& address) { return address.View().substr(address.View().rfind('_') + 1); }

// Returns all text tables of a language; some exist only in the package.
List<Text> TablesOf(LANGUAGE language, bool isRemote) {
    List<Text> addresses, names;
    const auto add = [&](int32_t head) {
        for (const int32_t key : AddressableKeyHelper::GetSameGroup(head)) {
            const Text address = AddressableKeyHelper::GetAddress(key), name = TableIn(address);
            // Remote tables are added first and win: remote COMMON and SHOP with built-in COMMON
            // and TITLE give the remote two and the built-in TITLE.
            if (names.Contains(name)) continue;
            names.Add(name);
            addresses.Add(address);
        }
    };
    if (isRemote) add(RowOf(language).Wording);
    add(RowOf(language).BuiltInWording);
    return addresses;
}

} // namespace

struct LocalizeManager::Tables {
    Dict<Text, Shared<WordingData>> ByName = Dict<Text, Shared<WordingData>>::Empty();
    int Missing = 0;
};

LANGUAGE LocalizeManager::Language() {
    const Nullable<LANGUAGE> chosen = PlayerHooks::PlayerLanguage();
    // Also updates mLanguage. The player's choice comes before the device's language.
    return mLanguage = chosen.HasValue() ? chosen.Value() : GetLanguageFromCode(ZUNBridge::getLanguageCode());
}

LANGUAGE LocalizeManager::GetLanguageFromCode(const Text& code) {
    // Tested before the loop, which would find the row of plain zh.
    if (code == "zh" && ZUNBridge::getLanguageCodeAdditionalInfo() == "Hans") return LANGUAGE::SIMPLIFIED_CHINESE;
    for (const LANGUAGE language : EnumValues<LANGUAGE>())
        if (!code.IsEmpty() && code == RowOf(language).Code) return language;
    return LANGUAGE::ENGLISH;
}

void LocalizeManager::SetLanguage(const Text& code) {
    // An empty code takes the result of Language(), which is then saved like a choice.
    SetLanguage(code.IsEmpty() ? Language() : GetLanguageFromCode(code), true);
}

void LocalizeManager::SetLanguage(LANGUAGE language, bool isClearFontAsset) {
    mLanguage = language;
    PlayerHooks::SaveLanguage(language);
    TMPFontSetter::SetFont(language, AssetHooks::IsRemoteDataLoaded(), {}, isClearFontAsset);
}

LocalizeManager::LANGUAGE_SETTING LocalizeManager::GetLanguageSetting() {
    // Both enumerations are matched by number; one that LANGUAGE_SETTING doesn't have becomes EN.
    const auto setting = static_cast<LANGUAGE_SETTING>(static_cast<LANGUAGE>(mLanguage));
    return EnumValues<LANGUAGE_SETTING>().Contains(setting) ? setting : LANGUAGE_SETTING::EN;
}

bool LocalizeManager::HasDecimalComma() {
    using enum LANGUAGE_SETTING;
    const LANGUAGE_SETTING language = GetLanguageSetting();
    return language == FR || language == IT || language == DE || language == ES || language == PTBR;
}

bool LocalizeManager::HasWideSigns() {
    using enum LANGUAGE_SETTING;
    const LANGUAGE_SETTING language = GetLanguageSetting();
    return language == JP || language == ZHTW || language == ZHCN;
}

void LocalizeManager::LoadWording() {
    isLoaded = false;
    isLoadedSprite = false;
    LoadWordingData(mLanguage);
    LoadWordingSpriteData(mLanguage);
}

void LocalizeManager::ReloadWordingDict(bool isRemote) {
    // Set first, because LoadWordingData reads it to choose the tables.
    isRemoteDataLoad = isRemote;
    ClearWordingDict();
    LoadWording();
}

void LocalizeManager::ClearWordingDict() {
    mWordingData = nullptr;
    ClearSpriteCache();
    mWordingSpriteData = nullptr;
}

void LocalizeManager::Reset() {
    isLoaded = false;
    isLoadedSprite = false;
}

void LocalizeManager::LoadWordingData(LANGUAGE language) {
    const auto tables = New<Tables>();
    mWordingData = tables; // set first, because cached tables arrive before this function returns
    const List<Text> addresses = TablesOf(language, isRemoteDataLoad);
    // The full number is set before the first request: counted up one by one, it could reach 0
    // with the first cached table.
    tables->Missing = addresses.Count();
    for (const Text& address : addresses) {
        const Text name = TableIn(address);
        // Meant to run once per table, whether it arrives or not, so a load must end in just one
        // of its callbacks.
        const auto count = [tables] {
            // Only the latest load counts.
            if (--tables->Missing == 0 && mWordingData == tables) isLoaded = true;
        };
        const Callback<Shared<WordingData>> arrived(Process, [=](const Shared<WordingData>& table) {
            tables->ByName.Put(name, table);
            count();
        });
        // The game continues without a table that can't be loaded.
        const Callback<> missing(Process, count);
        Callback<> failed = missing;
        // A remote table that fails is replaced by its built-in counterpart, and counts as missing
        // only if that fails, too. The mark goes in before the first underscore: X_COMMON becomes
        // X_BLTIN_COMMON.
        if (isRemoteDataLoad && !address.Contains("_BLTIN_"))
            failed.Set(Process, [=] {
                const size_t mark = address.View().find('_');
                const Text builtIn =
                    Text(address.View().substr(0, mark)) + "_BLTIN" + Text(address.View().substr(mark));
                ResManager::Instance()->AddressableLoadAsset<WordingData>(
                    builtIn, arrived, ResManager::CachePriority::Scene, {Process, [missing] { missing(); }}, missing);
            });
        ResManager::Instance()->AddressableLoadAsset<WordingData>(address, arrived, ResManager::CachePriority::Wording,
                                                                  {Process, [failed] { failed(); }}, failed);
    }
}

void LocalizeManager::LoadWordingSpriteData(LANGUAGE language) {
    // The empty object lets lookups go on during the load, and stays if the load fails.
    const auto placeholder = New<WordingSpriteData>();
    mWordingSpriteData = placeholder;
    const bool isRemote = AssetHooks::IsRemoteDataLoaded();
    ResManager::Instance()->AddressableLoadAsset<WordingSpriteData>(
        isRemote ? RowOf(language).Sprites : RowOf(language).BuiltInSprites,
        {Process,
         [placeholder](const Shared<WordingSpriteData>& table) {
             if (mWordingSpriteData != placeholder) return;
             mWordingSpriteData = table;
             isLoadedSprite = true;
         }},
        ResManager::CachePriority::Scene, {Process, [] { isLoadedSprite = true; }},
        {Process, [] { isLoadedSprite = true; }});
}

Shared<WordingData> LocalizeManager::FindTable(const Text& key) {
    if (!mWordingData) {
        // Loads the tables at once, so that texts requested after a change of language are available soon.
        LoadWordingData(Language());
    }
    // LoadWordingData sets mWordingData before it returns, so there is an object here. The result
    // is null for a table that is unknown or hasn't arrived yet.
    return mWordingData->ByName.Get(TableOf(key));
}

Text LocalizeManager::GetWording(const Text& key) {
    const Shared<WordingData> table = FindTable(key);
    return table ? table->mDict.Get(key, "") : Text("");
}

bool LocalizeManager::HaveKey(const Text& key) {
    // Also false while the table is still loading.
    const Shared<WordingData> table = FindTable(key);
    return table && table->mDict.Contains(key);
}

Shared<WordingSpriteInfo> LocalizeManager::GetWordingSpriteInfo(const Text& key) {
    if (!mWordingSpriteData) LoadWordingSpriteData(mLanguage);
    return mWordingSpriteData->mDict.Get(key);
}

void LocalizeManager::GetWordingSprite(const Text& key, Callback<Shared<Sprite>> callback) {
    const Shared<WordingSpriteInfo> info = GetWordingSpriteInfo(key);
    if (info) GetSprite(info->mAtlas, info->mFile, mLanguage, std::move(callback));
    else callback(nullptr);
}

void LocalizeManager::GetSprite(const Text& atlas, const Text& file, LANGUAGE language,
                                Callback<Shared<Sprite>> callback) {
    // For the atlas Title and the file logo, the address is TitleAtlas and the cache key
    // TitleAtlas_logo_ plus the language's name, so languages don't share a sprite.
    const Text address = atlas + "Atlas", cacheKey = address + "_" + file + "_" + EnumName(language);
    if (const Shared<Sprite>* cached = cacheSprites.Find(cacheKey)) return callback(*cached);
    const auto answerNone = [callback] { callback(nullptr); };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(
        address,
        {Process,
         [=](const Shared<SpriteAtlas>& loaded) {
             const Shared<Sprite> sprite = loaded->GetSprite(file);
             // A file that the atlas lacks isn't cached, so the next request loads the atlas
             // again.
             if (sprite) cacheSprites.Put(cacheKey, sprite);
             callback(sprite);
         }},
        ResManager::CachePriority::Scene, {Process, answerNone}, {Process, answerNone});
}
