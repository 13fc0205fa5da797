/*
 * Checks that the content of the game can be loaded and fits what the code asks for: scenes,
 * assets, icons, fonts, music, suggested names and tables. Most tests start a loading task, run
 * frames until it has ended and only then look at its result. Singletons and hooks are used as the
 * game uses them, so a test has to initialize the asset layer before it asks for fonts or assets.
 */
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "assets/TMPFontSetter.h"
#include "core/Prelude.h"
#include "core/hooks/PlayerHooks.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/items/ItemHelper.h"
#include "engine/assets/TextAsset.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/fonts/Font.h"
#include "engine/frame/Application.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Speakers.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "engine/text/Regex.h"
#include "events/ScheduleManager.h"
#include "home/HomeButtonRows.h"
#include "text/NGWordManager.h"

#include <thread>

struct ContentTest : GameTest {
    ContentTest() { Settings::Load(Folders::Package() + "/settings.ini"); }

    // The address is taken by value because a coroutine keeps its parameters while it waits; a
    // reference to a temporary would be left dangling.
    static Task<Shared<Asset>> Load(Text address) {
        const auto layer = AddressablePseudo::Instance();
        co_await layer->Init();
        co_return co_await layer->LoadAssetAsync<Asset>(address);
    }
};

// Misspelt fields and missing pictures are logged as errors, which fail this test.
TEST_F(ContentTest, EverySceneLoadsAndRuns) {
    for (const Text& file : Files::FindFiles(Folders::Package() + "/resources/Scenes", "*.scene")) {
        const Text name = Files::NameOf(file).Replace(".scene", "");
        const SceneOperation loading = Scenes::LoadAlone(name);
        RunUntil([&] { return loading.IsDone(); });
        EXPECT_EQ(Scenes::Active()->Name(), name);
        // Some components report errors only once they are updated, so the scene runs on for a few
        // frames after it has loaded.
        Frames(10);
    }
}

TEST_F(ContentTest, EveryAssetThatShipsWithTheGameLoads) {
    const auto layer = AddressablePseudo::Instance();
    List<Text> missing = List<Text>::Empty();
    // The lambda captures nothing on purpose. It is a temporary that is destroyed at the end of
    // this statement, while the coroutine goes on, so captures would dangle; parameters are kept
    // with the coroutine. The list is passed by reference and outlives the task, because the test
    // waits below.
    const Task<> loading = StartProcessTask([](Shared<AddressablePseudo> layer, List<Text>& missing) -> Task<> {
        co_await layer->Init();
        for (const auto& asset : layer->Catalog(AddressablePseudo::CatalogType::BuiltIn)->AddressMap) {
            const Shared<Asset> loaded = co_await layer->LoadAssetAsync<Asset>(asset.Key);
            if (!loaded) missing.Add(asset.Key);
        }
    }(layer, missing));
    RunUntil([&] { return !loading.IsRunning(); }, 100000);
    // Comparing the lists shows all missing addresses in one failure, instead of stopping at the
    // first.
    EXPECT_EQ(missing, List<Text>::Empty());
}

// An icon that is missing in its atlas would appear as a white square. Button and token icons of events are found by
// the number of the design.
TEST_F(ContentTest, ButtonsAndItemsHaveIcons) {
    ScheduleManager& events = *ScheduleManager::Instance();
    // No event runs in the test, so each schedule gets a design with the number 1. The button
    // names below are formatted with the same number.
    events.mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    events.mCurrentSchedule_SeasonPassESData->SeasonPassBaseData->DataId = 1;
    events.mCurrentSchedule_SeasonPassNSData = New<EventSeasonPassNSData>();
    events.mCurrentSchedule_SeasonPassNSData->SeasonPassBaseData->DataId = 1;
    events.mCurrentSchedule_BingoData = New<EventBingoData>();
    events.mCurrentSchedule_BingoData->BaseData->DataId = 1;

    List<ItemHelper::IconKey> icons;
    // Rows without an icon are skipped, and a row without an atlas uses the HudAtlas. A name with
    // a placeholder, such as "Name_{0}", becomes "Name_1".
    for (const HomeButtonRows::Row& row : HomeButtonRows::All())
        if (row.Icon && *row.Icon) icons.Add({Format(row.Atlas ? row.Atlas : "HudAtlas", 1), Format(row.Icon, 1)});
    // Of the ids after LogTrialPoint, only the two season passes are checked. The comparison
    // relies on the numeric order of the ids.
    for (const Define::Item::Id item : EnumValues<Define::Item::Id>())
        if (item <= Define::Item::Id::LogTrialPoint || item == Define::Item::Id::EventSeasonPassES ||
            item == Define::Item::Id::EventSeasonPassNS)
            icons.Add(ItemHelper::GetIconSpriteKeyAndName(static_cast<int32_t>(item)));
    const Bytes shop = Files::Read(Folders::Package() + "/../baked/tables/BLTIN_ShopData.bytes");
    // Going through JSON makes the table readable without the class of its records.
    const JsonValue products = Json::Parse(MessagePack::ToJson(shop).View())["datas"];
    for (const auto& product : products.Members())
        if (const Text image = product.Value["image"].ToText(); !image.IsEmpty()) icons.Add({"MarketAtlas", image});
    for (const ItemHelper::IconKey& icon : icons) {
        const Task<Shared<Asset>> loading = StartProcessTask(Load(icon.Atlas));
        RunUntil([&] { return !loading.IsRunning(); });
        const Shared<SpriteAtlas> atlas = loading.Result()->As<SpriteAtlas>();
        // This ends the test, since the next line needs the atlas. A missing sprite only counts as
        // a failure, so the remaining icons are still checked.
        ASSERT_TRUE(atlas) << icon.Atlas.View();
        EXPECT_TRUE(atlas->GetSprite(icon.Sprite)) << icon.Atlas.View() << " lacks " << icon.Sprite.View();
    }
}

// The game doesn't start before all of these are loaded.
TEST_F(ContentTest, EveryLanguageHasItsTextsAndFonts) {
    const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
    RunUntil([&] { return !start.IsRunning(); });
    TMPFontSetter::Initalize();
    RunUntil([] { return TMPFontSetter::IsReady(); });
    for (const LANGUAGE language : EnumValues<LANGUAGE>()) {
        // The hook is called after this line has ended, so it holds a copy of the language. It is
        // replaced in each turn, and the wording has to be loaded again after that.
        PlayerHooks::PlayerLanguage = [language] { return Nullable<LANGUAGE>(language); };
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        RunUntil([] { return LocalizeManager::IsLoaded(); });
        EXPECT_NE(LocalizeManager::GetWording("COMMON_CLOSE"), "") << EnumName(language).View();
        const Shared<Font> font = TMPFontSetter::GameFont();
        // The check below takes the first fallback, so the list must not be empty. The font has to
        // find the character in the same face as that fallback does, which shows that the
        // fallbacks fit the language.
        RunUntil([&] { return !font->Fallbacks().IsEmpty(); });
        // This character has a different form in each language.
        EXPECT_EQ(font->Find(U'关', false).Face, font->Fallbacks()[0]->Find(U'关', false).Face);
    }
}

TEST_F(ContentTest, TextsKeepTheirFontsOnTheWayBackToTheTitle) {
    const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
    RunUntil([&] { return !start.IsRunning(); });
    TMPFontSetter::Initalize();
    RunUntil([] { return TMPFontSetter::IsReady(); });
    LocalizeManager::SetLanguage("");
    RunUntil([] { return !TMPFontSetter::GameFont()->Fallbacks().IsEmpty(); });
    // Holding on to the old font keeps its memory in use, so the new font can't get the same
    // address and the comparison below can't mistake one for the other.
    const Shared<Font> before = TMPFontSetter::GameFont();
    ResManager::Instance()->UnloadAndReleseAll();
    // After the unloading, the fonts have to be set up a second time; the test waits until another
    // font has taken the place of the old one.
    TMPFontSetter::Initalize();
    RunUntil([&] { return TMPFontSetter::GameFont() != before; });
    EXPECT_FALSE(TMPFontSetter::GameFont()->Fallbacks().IsEmpty());
    const Task<Shared<Font>> shown =
        StartProcessTask(AddressablePseudo::Instance()->LoadAssetAsync<Font>("BaseGameFont"));
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_EQ(*shown.Result(), TMPFontSetter::GameFont()); // as templates refer to it
}

// An event without a song would be silent.
TEST_F(ContentTest, EventsHaveMusic) {
    const Regex songs("RC_BGM_\\d+");
    int heard = 0;
    for (const Text& table : Files::FindFiles(Folders::Package() + "/../baked/tables_new", "Event*.bytes")) {
        // The pattern is searched in the whole text of the table, so a song is found in whichever
        // field it stands. A song that several tables name is loaded for each of them.
        for (const Text& song : songs.Matches(MessagePack::ToJson(Files::Read(table)).View())) {
            const Task<Shared<Asset>> loading = StartProcessTask(Load(song));
            RunUntil([&] { return !loading.IsRunning(); });
            EXPECT_GT(loading.Result()->As<SoundClip>()->Length(), 20) << song.View() << " of " << table.View();
            ++heard;
        }
    }
    // If the folder or the pattern no longer fitted, the loops would find nothing and the test
    // would pass without having checked a song.
    EXPECT_GT(heard, 0);
}

// The title's music is long, so it is decoded while it plays. The sound goes to a null device.
TEST_F(ContentTest, MusicPlaysOnBeyondItsEnd) {
    // OpenAL Soft reads this variable when it starts, so it has to be set before the speakers are
    // looked for.
    setenv("ALSOFT_DRIVERS", "null", true);
    const std::unique_ptr<Speakers> speakers = Speakers::Find();
    ASSERT_TRUE(speakers);
    SoundDevice::Use(speakers.get());
    const Task<Shared<Asset>> loading = StartProcessTask(Load("RC_BGM_001"));
    RunUntil([&] { return !loading.IsRunning(); });
    const Shared<SoundClip> music = loading.Result()->As<SoundClip>();
    // A clip that was already unpacked would not take the path that is tested here.
    ASSERT_TRUE(music && music->Packed());
    const Ref<SoundSource> source = SceneObject::Create("source")->AddComponent<SoundSource>();
    source->SetClip(music);
    // Starts 0.05 seconds before the end. The frames are tiny so that they hardly move the game's
    // time; the end is reached by the real time that the test sleeps.
    const auto playEnd = [&](bool loops) {
        source->SetLoops(loops);
        source->SetPosition(music->Length() - 0.05f);
        source->Play();
        Frames(3, 0.0001f);
    };
    playEnd(true);
    // 100 milliseconds are twice what is left of the music, so a source that still sounds
    // afterwards has started again from the beginning.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    EXPECT_EQ(speakers->SoundingCount(), 1);
    playEnd(false);
    // Waits for silence for at most 500 times 10 milliseconds, which is about 5 seconds, and stops
    // as soon as it is reached. The frames between the sleeps let the source notice its end.
    for (int i = 0; i < 500 && speakers->SoundingCount() > 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Frames(1, 0.0001f);
    }
    EXPECT_EQ(speakers->SoundingCount(), 0);
}

TEST_F(ContentTest, TheMainSceneHasItsManagers) {
    Application::Start("GameStateMain");
    // The existence is asked first, because the manager only comes with the scene that is being
    // loaded.
    RunUntil([] { return SoundManager::IsExist() && SoundManager::Instance()->IsReady; });
    EXPECT_EQ(SoundManager::Instance()->GetMixerGroupVolume(Define::Common::MixerGroups::SE), 0);
    EXPECT_TRUE(DownloadManager::instance);
}

// The filter must not refuse the names that the game suggests.
TEST_F(ContentTest, SuggestedNamesPassTheFilter) {
    int count = 0;
    for (const Text& table : Files::FindFiles(Folders::Package() + "/../baked/wording", "*_USERNAME.*")) {
        const JsonValue names = Json::Parse(Files::ReadText(table).View())["mDict"];
        for (const auto& name : names.Members()) {
            EXPECT_FALSE(NGWordManager::Contains(name.Value.ToText()))
                << table.View() << ": " << name.Value.ToText().View();
            ++count;
        }
    }
    // The exact number makes the test fail if a table isn't found or loses names. It has to be
    // changed together with the lists.
    EXPECT_EQ(count, 300);
}

namespace {

// Holds just the field that the test compares. The name of the member is also the key in the
// table, so it can't be renamed freely.
struct Country {
    Text name_en;
    DESCRIBED(Country);
};
DESCRIBE(Country, FIELD(name_en));
struct Countries {
    Dict<int32_t, Country> datas;
    DESCRIBED(Countries);
};
DESCRIBE(Countries, FIELD(datas));

} // namespace

TEST_F(ContentTest, TablesComeInTheFormThatTheGameReads) {
    const Task<Shared<Asset>> loading = StartProcessTask(Load("BLTIN_PlayerCountryData"));
    RunUntil([&] { return !loading.IsRunning(); });
    const Shared<TextAsset> table = loading.Result()->As<TextAsset>();
    ASSERT_TRUE(table);
    const auto countries = MessagePack::Read<Countries>(table->Content(), PackRules::Lenient);
    EXPECT_EQ(countries.datas[0].name_en, "Japan");
    // This key is the largest int32_t, so the line also checks that keys are read in their full
    // width.
    EXPECT_EQ(countries.datas[2147483647].name_en, "Other");
}
