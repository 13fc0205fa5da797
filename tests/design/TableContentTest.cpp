#include "assets/AddressCatalog.h"
#include "assets/AddressablePseudo.h"
#include "core/define/Mission.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/TableList.h"
#include "design/companions/MewkinData.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/island/IslandData.h"
#include "design/island/IslandMaterialData.h"
#include "design/island/IslandRewardData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "design/items/ItemHelper.h"
#include "design/missions/MissionDatas.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "engine/assets/TextAsset.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Characters.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/missions/SubQuest.h"

namespace {

// Checks the built-in tables.
struct TableContentTest : GameTest {
    TableContentTest() {
        Settings::Load(Folders::Package() + "/settings.ini");
        for (const TableSource& source : AllTables())
            if (*source.BuiltIn) source.Take(Load(source.BuiltIn));
        GetTables().IslandMasterData->Init(false);
        for (const Text& file : Files::FindFiles(Folders::Package() + "/../baked/wording", "WordingEN_BLTIN_*")) {
            const JsonValue texts = Json::Parse(Files::ReadText(file).View())["mDict"];
            for (const auto& text : texts.Members()) m_Texts.Add(text.Key, text.Value.ToText());
        }
        TextHooks::GetWording = [this](const Text& key) { return m_Texts.Get(key, ""); };
    }

    Bytes Load(const Text& address) {
        const auto load = [](Text address) -> Task<Shared<TextAsset>> {
            co_await AddressablePseudo::Instance()->Init();
            co_return co_await AddressablePseudo::Instance()->LoadAssetAsync<TextAsset>(address);
        };
        const Task<Shared<TextAsset>> running = StartProcessTask(load(address));
        RunUntil([&] { return !running.IsRunning(); }, 10000);
        return (*running.Result())->Content();
    }

    using Look = std::function<void(const Text& key, const JsonValue& value)>;
    static void Enter(const Text& name, const JsonValue& value, const Look& look) {
        look(name, value);
        for (const JsonValue& item : value.Items()) Enter("", item, look);
        for (const auto& [key, member] : value.Members()) Enter(key, member, look);
    }
    // Visits the values of all tables at any depth, including those of events.
    void ForEachValue(const Look& look) {
        const auto enter = [&](const Text& name, const JsonValue& value) { Enter(name, value, look); };
        for (const TableSource& source : AllTables()) {
            SCOPED_TRACE(source.BuiltIn);
            if (*source.BuiltIn) enter("", Json::Parse(MessagePack::ToJson(Load(source.BuiltIn)).View()));
        }
        for (const Text& file : Files::FindFiles(Folders::Package() + "/../baked/tables_new", "Event*.bytes")) {
            SCOPED_TRACE(file.View());
            enter("", Json::Parse(MessagePack::ToJson(Files::Read(file)).View()));
        }
    }

    Dict<Text, Text> m_Texts = Dict<Text, Text>::Empty(); // English texts
};

// A missing text or item name would be shown as an empty label.
TEST_F(TableContentTest, TextsAreThere) {
    auto tables = Set<Text>::Empty();
    for (const auto& text : m_Texts) tables.Add(text.Key.View().substr(0, text.Key.View().find('_')));
    ForEachValue([&](const Text& key, const JsonValue& value) {
        const int64_t id = value.ToInt();
        const bool isSeasonPass = id == 50000 || id == 50001; // named after its event
        if (ToLower(key).EndsWith("itemid") && id >= 100 && !ItemHelper::IsDressUpItem(id) && !isSeasonPass)
            EXPECT_FALSE(ItemHelper::GetName(id).IsEmpty()) << key.View() << " " << id;
        const Text text = value.ToText();
        const size_t end = text.View().find('_');
        if (end != std::string_view::npos && tables.Contains(text.View().substr(0, end)))
            EXPECT_TRUE(m_Texts.Contains(text)) << text.View();
    });
    for (const Text& bundle : Files::FindFolders(Folders::Package() + "/../baked"))
        for (const Text& file : Files::FindFiles(bundle, "*.template"))
            Enter("", Json::Parse(Files::ReadText(file).View()), [&](const Text& name, const JsonValue& value) {
                const Text key = name == "WordingText" ? value["Key"].ToText() : Text("");
                EXPECT_TRUE(key.IsEmpty() || m_Texts.Contains(key)) << file.View() << ": " << key.View();
            });
    for (const auto& mission : Define::Mission::kindDescTbl) EXPECT_TRUE(m_Texts.Contains(mission.Value));
    for (const char* piece : {"WOODBOX1", "CHAIN2", "COLOR_STONE_GRAY_4", "FLOWER", "CRAYON_6_DIFF", "BANANA_X2Y2"})
        EXPECT_TRUE(m_Texts.Contains(Text("PUZZLE_PO_") + piece)) << piece; // missions show this name
}

// Three boosters are offered at the start of a stage, and three others beside the board. No reward may be any other
// booster.
TEST_F(TableContentTest, NobodyWinsABoosterThatNoScreenOffers) {
    constexpr int32_t Offered[] = {3, 13, 14, 7, 8, 9};
    ForEachValue([&](const Text& key, const JsonValue& value) {
        const int64_t id = value.ToInt(), booster = id % 100;
        const bool isItem = ToLower(key).Contains("item") || ToLower(key).EndsWith("rewardid");
        if (isItem && id > 10000 && id < 10300)
            EXPECT_NE(std::ranges::find(Offered, booster), std::end(Offered)) << key.View() << " " << id;
    });
}

// An item of clothing that is a prize or costs money must not be cheap in a shop.
TEST_F(TableContentTest, ClothesComeFromOnePlace) {
    using Shop = MyMewkinClothesData::EnumGetShopType;
    constexpr int32_t AnyClothes = 100000; // a placeholder in products whose sale defines the clothes
    const Shared<MyMewkinClothesData>& table = GetTables().MyMewkinClothesMasterData;
    auto prizes = Dict<int32_t, int32_t>::Empty();
    auto drawn = Set<int32_t>::Empty();
    const auto count = [&](const JsonValue& item, int32_t change) {
        const auto id = static_cast<int32_t>(item.ToInt());
        if (id != AnyClothes && table->MyMewkinClothesDict.Contains(id)) prizes.Put(id, prizes.Get(id) + change);
    };
    ForEachValue([&](const Text& key, const JsonValue& value) {
        if (ToLower(key) == "itemid") count(value, 1);
        // The second list contains items of the first one.
        for (const char* list : {"mymewkinclothesinfolist", "FashionDataList"})
            if (key == list)
                for (const JsonValue& clothes : value.Items()) {
                    const JsonValue& id = clothes[*list == 'm' ? "itemid" : "ItemID"];
                    count(id, -1);
                    if (*list == 'F') drawn.Add(static_cast<int32_t>(id.ToInt()));
                }
    });
    auto club = Set<int32_t>::Empty();
    const JsonValue sales =
        Json::Parse(Files::ReadText(Folders::Package() + "/../../localserver/data/sales.json").View());
    for (const JsonValue& turn : sales.Items()) {
        for (const JsonValue& clothes : turn["Clothes"].Items()) club.Add(static_cast<int32_t>(clothes.ToInt()));
        for (const JsonValue& clothes : turn["Sale"]["equipid"].Items())
            club.Add(static_cast<int32_t>(clothes.ToInt()));
    }
    EXPECT_GT(club.Count(), 10);
    int32_t won = 0;
    for (const auto& [id, clothes] : table->MyMewkinClothesDict) {
        const bool isPrize = prizes.Get(id) > 0,
                   isInWardrobe = clothes->getshoptype == static_cast<int32_t>(Shop::DRESS_SHOP);
        const int places = isPrize + isInWardrobe + club.Contains(id);
        // Worn by the island's cats only.
        const bool isOfIsland = clothes->getshoptype == static_cast<int32_t>(Shop::NONE);
        EXPECT_LE(places, 1) << id;
        EXPECT_TRUE(places == 1 || isOfIsland || drawn.Contains(id)) << id;
        won += isPrize;
    }
    EXPECT_GT(won, 5);
}

// Each material that stages give can be spent, and each item in a lottery can be won.
TEST_F(TableContentTest, EverythingHasASourceAndMaterialsAUse) {
    auto given = Set<int64_t>::Empty();
    const auto look = [&](const Text& key, const JsonValue& value) {
        if (ToLower(key).Contains("item")) given.Add(value.ToInt());
    };
    ForEachValue(look);
    Enter("", Json::Parse(Files::ReadText(Folders::Package() + "/../../localserver/data/bonuses.json").View()), look);

    auto taken = Set<int32_t>::Empty();
    for (const auto& [id, clothes] : GetTables().MyMewkinClothesMasterData->MyMewkinClothesDict)
        taken.Add(clothes->currencytype);
    for (const auto& [id, designs] : GetTables().IslandSelectBuildingMasterData->RequiredMaterialForBuildingDict)
        taken.Add(id);
    for (const auto& [id, material] : GetTables().IslandMaterialMasterData->InfoDic)
        EXPECT_TRUE(given.Contains(id) && taken.Contains(id)) << id;
    constexpr int32_t FirstMedal = 200, LastMedal = 208;
    for (int32_t id = FirstMedal; id <= LastMedal; ++id) EXPECT_TRUE(given.Contains(id)) << id;

    // The variants of a booster that content can choose from: permanent, with a time limit, and unlimited use for a
    // while.
    constexpr int32_t WithDeadline = 10100, ToKeep = 10000, Endless = 11000, Lengths = 9;
    const struct {
        int32_t Booster, Slot;
    } boosters[] = {{3, 3}, {13, 7}, {14, 8}, {7, 4}, {8, 5}, {9, 6}};
    for (const auto& [booster, slot] : boosters) {
        EXPECT_TRUE(given.Contains(ToKeep + booster)) << booster;
        EXPECT_TRUE(given.Contains(WithDeadline + booster)) << booster;
        bool isEndless = false;
        for (int length = 0; length < Lengths; ++length) isEndless |= given.Contains(Endless + 100 * length + slot);
        EXPECT_TRUE(isEndless) << booster;
    }
}

// All steps of the island can be done with the rewards of the stages.
TEST_F(TableContentTest, IslandCanBeRestored) {
    const IslandData& island = *GetTables().IslandMasterData;
    auto done = Set<Text>::Empty();
    int32_t cost = 0;
    for (bool goesOn = true; goesOn;) {
        goesOn = false;
        for (const auto& step : island.progressList) {
            const bool isOpen = !step->unlockconditions.Find([&](const Text& key) { return !done.Contains(key); });
            if (!isOpen || !done.Add(step->objectname)) continue;
            goesOn = true;
            cost += step->price;
        }
    }
    for (int32_t id = 0; id < island.progressList.Count(); ++id) {
        const auto& step = island.progressList[id];
        EXPECT_EQ(step->id, id) << "ids are positions";
        EXPECT_TRUE(done.Contains(step->objectname)) << step->objectname.View() << " never opens";
        for (const auto kind :
             {IslandData::eProgressType::ReceiveSmallPresent, IslandData::eProgressType::ReceiveLargePresent})
            if (const auto* event = step->FindEvent(kind))
                EXPECT_TRUE(GetTables().IslandRewardMasterData->GetRewardData(event->param)) << event->param;
    }
    for (const char* key : {"S0000_02", "S0000_18", "NS_0002", "S0002_03", "S0002_06", "S0002_08", "S0002_09",
                            "S0004_03", "S0004_11", "S0007_22"})
        EXPECT_TRUE(done.Contains(key)) << "the game asks for " << key;

    const auto city = StageDatas::Deserialize(Load("BLTIN_CityStageData001"));
    int32_t acorns = 0;
    for (const auto& [id, stage] : city->stages) acorns += stage->puzzlestage->rewardacorn;
    EXPECT_LT(cost, acorns);
    EXPECT_LE(island.progressList[1]->price, city->GetFirstStage()->puzzlestage->rewardacorn)
        << "the first step comes after the first stage";
}

// Steps that open a section are completed automatically, all others by the player.
TEST_F(TableContentTest, IslandOpensItsSections) {
    const IslandData& steps = *GetTables().IslandMasterData;
    const Shared<Data::User::Island> island = Data::UserData::Instance()->mIsland;
    const auto isOpen = [&](const IslandData::ProgressData& step) {
        return !step.unlockconditions.Find([&](const Text& key) { return !island->IsPassedProgressKey(key); });
    };
    for (bool goesOn = true; goesOn;) {
        goesOn = false;
        for (const auto& step : steps.progressList) {
            if (island->IsPassedProgressId(step->id) || step->missionkeyword.Contains("NextSection") || !isOpen(*step))
                continue;
            goesOn = true;
            island->SetProgress(0, step->id, false);
            for (int32_t next; (next = island->CheckIslandReleaseByVersionUp()) > 0;)
                island->SetProgress(0, next, true);
        }
    }
    for (const auto& step : steps.progressList)
        EXPECT_TRUE(island->IsPassedProgressId(step->id)) << step->objectname.View() << " never passes";
    for (const auto& set : GetTables().SubQuestMasterData->setlist)
        EXPECT_TRUE(set->IsTour() || Data::UserData::Instance()->mSubQuest->ClearedInfos.Contains(set->sectionid))
            << set->releasekey.View() << " opens no side quest";
}

// A player who misses a companion in the early stages can still win it in the last ones.
TEST_F(TableContentTest, TheLastStagesHaveAllFriendsToWin) {
    const PuzzleRewardLotteryData& table = *GetTables().PuzzleRewardLotteryMasterData;
    const auto city = StageDatas::Deserialize(Load("BLTIN_CityStageData001"));
    const auto last = table.GetMewkinRewardGroupList(city->GetFinalStage()->puzzlestage->mewkinlotterygroup);
    for (const auto& row : table.mewkindatalist)
        EXPECT_TRUE(last.Find([&](const auto& other) { return other->id == row->id && other->type == row->type; }))
            << "only group " << row->groupid << " has " << (row->type ? "animal " : "cat ") << row->id;
}

TEST_F(TableContentTest, CompanionsAndQuestsAreComplete) {
    for (const int32_t category : {2, 3, 4, 5, 13})
        EXPECT_TRUE(GetTables().MewkinMasterData->MewkinCategoryDict.Contains(category)) << category;
    const auto subQuests = StageDatas::Deserialize(Load("BLTIN_CityStageData002"));
    const auto tours = StageDatas::Deserialize(Load("BLTIN_CityStageData003"));
    for (const auto& set : GetTables().SubQuestMasterData->setlist)
        for (const int32_t stage : set->stageidlist)
            EXPECT_TRUE((set->IsTour() ? tours : subQuests)->GetStage(stage)) << stage;
}

// The game of a returning player loads all of these tables before the home appears.
TEST_F(TableContentTest, TheServerHasThemAll) {
    Text catalog;
    for (const Text& folder : Files::FindFolders(Folders::Package() + "/../server/AppResource/Google"))
        for (const Text& version : Files::FindFolders(folder)) catalog = version + "/catalog.bytes";
    const auto served = Types::AddressCatalog::Read(Files::Read(catalog))->AddressMap;
    const auto expect = [&](const Text& address) {
        EXPECT_TRUE(served.Get(address, "").StartsWith("tables_new")) << address.View();
    };
    for (const TableSource& source : AllTables())
        if (*source.Downloaded && Text(source.Downloaded) != source.BuiltIn) expect(source.Downloaded);
    expect("DailyMissionData");
}

TEST_F(TableContentTest, DailyMissionsFillTheirTreasureBox) {
    const auto daily = MessagePack::Read<MissionDatas>(Load("BLTIN_DailyMissionData"), PackRules::Lenient);
    constexpr int32_t FirstBoxNeedsLess = 5;
    int32_t keys = 0;
    for (const auto& [id, mission] : daily.datas) {
        keys += mission->rewardkeynum;
        // Surplus keys are lost when a box opens, so the number of keys must match a whole number of missions.
        EXPECT_EQ(daily.treasurebox->needkeynum % mission->rewardkeynum, 0) << id;
        EXPECT_EQ((daily.treasurebox->needkeynum - FirstBoxNeedsLess) % mission->rewardkeynum, 0) << id;
    }
    EXPECT_EQ(daily.GetMissionType(), MissionDatas::MissionType::Daily);
    EXPECT_GE(keys, daily.treasurebox->needkeynum);
}

} // namespace
