/*
 * Checks how texts, sprites and fonts follow the language. LocalizeManager takes the language from
 * a hook of the player, loads the text tables in the background and uses a built-in table where a
 * downloaded one is missing. TMPFontSetter gives two base fonts the fallback fonts of the
 * language. In both, a later choice replaces one that is still loading.
 */
#include "assets/LocalizeManager.h"

#include "assets/AddressableKeyHelper.h"
#include "assets/AssetTest.h"
#include "assets/ResManager.h"
#include "assets/TMPFontSetter.h"
#include "core/hooks/PlayerHooks.h"
#include "engine/draw/Sprite.h"
#include "engine/fonts/Font.h"
#include "engine/platform/Device.h"

namespace {

struct LocalizeManagerTest : AssetTest {
    // Publishes all text tables of these languages, given by the keys of their COMMON tables. One text tells which
    // table it is from.
    void PublishWordings(const List<int32_t>& heads, const Text& without = "") {
        List<Made> assets = {{"IconAtlas", "SpriteAtlas"},
                             {"WordingSpriteEN_BLTIN_SPRITE", "WordingSpriteData",
                              R"({"mDict":{"SPRITE_LOGO":{"mAtlas":"Icon","mFile":"logo"}}})"},
                             {"WordingSpriteFR_BLTIN_SPRITE", "WordingSpriteData", R"({"mDict":{}})"}};
        for (const int32_t head : heads)
            for (const int32_t key : AddressableKeyHelper::GetSameGroup(head)) {
                const Text address = AddressableKeyHelper::GetAddress(key);
                // Takes what follows the last underscore: "WordingEN_BLTIN_COMMON" gives "COMMON",
                // and its table then holds COMMON_TEXT with the full address as the text.
                const Text name = address.View().substr(address.View().rfind('_') + 1);
                if (address != without)
                    assets.Add({address, "WordingData",
                                R"({"mDict":{")" + name.Str() + R"(_TEXT":")" + address.Str() + "\"}}"});
            }
        PublishMade(assets);
    }
    // The hook has to be set first, since the manager asks it for the language. LoadWording merely
    // begins the loading, so a test must wait for IsLoaded.
    void Choose(LANGUAGE language) {
        PlayerHooks::PlayerLanguage = [language] { return Nullable<LANGUAGE>(language); };
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
    }
    static Text Read(const char* key) { return LocalizeManager::GetWording(key); }
};

// Keys of COMMON tables: the first two lead to the built-in tables of their language, the third to
// the French ones that are downloaded.
constexpr int32_t c_English = 7393, c_French = 1812, c_DownloadedFrench = 6300;

} // namespace

TEST_F(LocalizeManagerTest, KnowsTheLanguageOfTheDevice) {
    // The script decides for "zh" alone, and Chinese without a script counts as traditional. Codes
    // must match as a whole: "pt" is known, but "pt-BR" falls back to English like an empty code.
    const struct {
        const char *Code, *Script;
        LANGUAGE Language;
    } cases[] = {{"ja", "", LANGUAGE::JAPANESE},
                 {"zh", "Hans", LANGUAGE::SIMPLIFIED_CHINESE},
                 {"zh", "Hant", LANGUAGE::TRADITIONAL_CHINESE},
                 {"zh", "", LANGUAGE::TRADITIONAL_CHINESE},
                 {"pt", "", LANGUAGE::BRAZILIAN_PORTUGUESE},
                 {"pt-BR", "", LANGUAGE::ENGLISH},
                 {"", "", LANGUAGE::ENGLISH}};
    for (const auto& each : cases) {
        Device::Get().Script = each.Script;
        EXPECT_EQ(LocalizeManager::GetLanguageFromCode(each.Code), each.Language) << each.Code << each.Script;
    }
}

TEST_F(LocalizeManagerTest, GivesTextsOnceTheyHaveCome) {
    PublishWordings({c_English});
    Start();
    Choose(LANGUAGE::ENGLISH);
    // Asking too early is allowed and gives an empty text. A missing key gives the same later on,
    // so HaveKey is the way to tell whether a text exists.
    EXPECT_EQ(Read("COMMON_TEXT"), "");
    EXPECT_FALSE(LocalizeManager::IsLoaded());
    RunUntil([] { return LocalizeManager::IsLoaded(); });
    EXPECT_EQ(Read("COMMON_TEXT"), "WordingEN_BLTIN_COMMON");
    EXPECT_EQ(Read("COMMON_NONE"), "");
    EXPECT_TRUE(LocalizeManager::HaveKey("VIPSHORT_TEXT"));
    EXPECT_FALSE(LocalizeManager::HaveKey("NONE"));
    EXPECT_EQ(LocalizeManager::GetLanguageSettingString(), "EN");

    List<bool> sprites;
    for (const char* key : {"SPRITE_LOGO", "SPRITE_NONE"}) {
        LocalizeManager::GetWordingSprite(
            key, {Process, [&](const Shared<Sprite>& sprite) { sprites.Add(static_cast<bool>(sprite)); }});
        RunUntil([&, count = sprites.Count()] { return sprites.Count() > 0 && count <= sprites.Count(); });
    }
    LocalizeManager::GetSprite("Missing", "logo", LANGUAGE::ENGLISH, {Process, [&](const Shared<Sprite>& sprite) {
                                                                          sprites.Add(static_cast<bool>(sprite));
                                                                      }});
    RunUntil([&] { return sprites.Count() == 3; });
    // The callback comes for missing sprites as well, with an empty pointer, so a caller must
    // check what it gets. Here the key is known, then unknown, and at last the atlas is missing.
    EXPECT_EQ(sprites, (List<bool>{true, false, false}));
}

TEST_F(LocalizeManagerTest, TakesTheBuiltInTableForOneThatIsMissing) {
    PublishWordings({c_French, c_DownloadedFrench}, "WordingFR_ITEM");
    Start();
    Choose(LANGUAGE::FRENCH);
    // Asks for the downloaded tables on top of the built-in ones. The choice is made table by
    // table: COMMON comes from the server, while ITEM, left out above, comes from the package.
    LocalizeManager::ReloadWordingDict(true);
    RunUntil([] { return LocalizeManager::IsLoaded(); });
    EXPECT_EQ(Read("ITEM_TEXT"), "WordingFR_BLTIN_ITEM");
    EXPECT_EQ(Read("COMMON_TEXT"), "WordingFR_COMMON");
    EXPECT_EQ(Read("STAGEMENU_TEXT"), "WordingFR_BLTIN_STAGEMENU") << "the server has never had it";
}

TEST_F(LocalizeManagerTest, WaitsForTheLanguageThatWasChosenLast) {
    PublishWordings({c_English, c_French});
    Start();
    // The French tables are still on their way when English is chosen. If they arrive late, they
    // must not replace the English ones.
    Choose(LANGUAGE::FRENCH);
    Choose(LANGUAGE::ENGLISH);
    RunUntil([] { return LocalizeManager::IsLoaded(); });
    EXPECT_EQ(Read("COMMON_TEXT"), "WordingEN_BLTIN_COMMON");
}

struct TMPFontSetterTest : AssetTest {
    // Returns the names in the order of the fallbacks, so the comparison covers the order too.
    static List<Text> FallbacksOf(const Shared<Font>& font) {
        List<Text> names = List<Text>::Empty();
        for (const Shared<Font>& each : font->Fallbacks()) names.Add(each->Name());
        return names;
    }
};

TEST_F(TMPFontSetterTest, GivesTheBaseFontsTheLettersOfTheLanguage) {
    List<Made> fonts;
    for (const char* name :
         {"BaseGameFont", "BaseSystemFont", "GameEAJ", "SystemEAJ", "GameKO", "SystemKO", "GameALL_KO", "SystemALL_KO"})
        fonts.Add({name, "Font"});
    PublishMade(fonts);
    Start();
    TMPFontSetter::SetFont(LANGUAGE::KOREAN, false, {}, false); // ignored before Initalize
    TMPFontSetter::Initalize();
    RunUntil([] { return TMPFontSetter::IsReady(); });
    // Built-in Korean needs a second system font behind its own, while the downloaded Korean fonts
    // stand alone. French is served by the EAJ fonts.
    const struct {
        LANGUAGE Language;
        bool IsRemote;
        List<Text> Game, System;
    } cases[] = {{LANGUAGE::KOREAN, false, {"GameKO"}, {"SystemKO", "SystemEAJ"}},
                 {LANGUAGE::KOREAN, true, {"GameALL_KO"}, {"SystemALL_KO"}},
                 {LANGUAGE::FRENCH, false, {"GameEAJ"}, {"SystemEAJ"}}};
    for (const auto& each : cases) {
        // This request must be replaced by the next one.
        TMPFontSetter::SetFont(each.IsRemote ? LANGUAGE::FRENCH : LANGUAGE::KOREAN, !each.IsRemote, {}, false);
        TMPFontSetter::SetFont(each.Language, each.IsRemote, {}, false);
        Frames(20);
        EXPECT_EQ(FallbacksOf(TMPFontSetter::GameFont()), each.Game);
        EXPECT_EQ(FallbacksOf(TMPFontSetter::SystemFont()), each.System);
    }
    // After this the setter is no longer ready and has to be initialised again before use.
    TMPFontSetter::Reset();
    EXPECT_FALSE(TMPFontSetter::IsReady());
}
