/*
 * Checks the table of a city's stages: how it picks its first and last stage, what remains of
 * damaged bytes, which rewards a stage gives during an event, and how a city is loaded and kept.
 * The first three tests build their data by hand, while the last one uses the real assets and
 * therefore has to load the settings and wait for Init() before its first Load().
 */
#include "design/puzzle/StageDatas.h"

#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStage.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "events/BeginEvent.h"
#include "save/UserData.h"
#include "save/events/EventSeasonPassESSave.h"

namespace {

using Define::Stage::EventType;

struct StageDatasTest : GameTest {
    static Shared<Stage> At(int32_t id, int32_t order) {
        const auto stage = New<Stage>();
        stage->stageid = id;
        stage->orderid = order;
        return stage;
    }
};

TEST_F(StageDatasTest, FindsTheFirstAndTheLastStage) {
    StageDatas table;
    EXPECT_FALSE(table.GetFirstStage());
    // The last stage repeats id 1 and is dropped, so its order 0 does not make it the first one.
    for (const auto& stage : {At(1, 1), At(2, 1), At(3, 9), At(4, 9), At(1, 0)}) table.AddStages(stage);
    EXPECT_EQ(table.stages.Count(), 4) << "the first stage of an id stays";
    // Stages 1 and 2 share order 1, and stages 3 and 4 share order 9. At both ends the tie goes to
    // the one added later, here also the one with the higher id.
    EXPECT_EQ(table.GetFirstStage()->stageid, 2);
    EXPECT_EQ(table.GetFinalStage()->stageid, 4);
}

TEST_F(StageDatasTest, IsEmptyWhenItsBytesAreDamaged) {
    StageDatas table;
    table.version = 3;
    table.AddStages(At(1001001, 1));
    Bytes bytes = StageDatas::Serialize(table);
    EXPECT_TRUE(EqualFields(*StageDatas::Deserialize(bytes), table));
    bytes.Resize(bytes.Count() - 1);
    // The version 3 is gone too: one lost byte gives a fresh table, not a half-filled one.
    EXPECT_TRUE(EqualFields(*StageDatas::Deserialize(bytes), StageDatas()));
}

TEST_F(StageDatasTest, GivesTheTokensOfTheEventThatIsPlayed) {
    PuzzleStage stage;
    // Item 500 belongs to no event and is given each time. Of the others, 11 needs the season pass
    // and 27 the monster battle; the rest appear in none of these lists.
    for (const int32_t item : {11, 26, 17, 27, 19, 23, 500}) {
        const auto reward = New<PuzzleStage::RewardData>();
        reward->itemid = item;
        stage.rewarddatas.Add(reward);
    }
    const auto given = [&](EventType event) {
        auto items = List<int32_t>::Empty();
        for (const auto& reward : stage.GetEventCheckMaterialData(event)) items.Add(reward->itemid);
        return items;
    };
    EXPECT_EQ(given(EventType::None), List<int32_t>({500}));
    EXPECT_EQ(given(EventType::SeasonPassES), List<int32_t>({11, 500}));
    EXPECT_EQ(given(EventType::CoopMonsterBattleNS), List<int32_t>({27, 500}));
    Data::UserData::Instance()->Load(true);
    ScheduleManager& schedules = *ScheduleManager::Instance();
    schedules.mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    // A finished pass has no more use for its token, so 11 drops out.
    schedules.mCurrentSave_SeasonPassES()->IsCompleted = true;
    EXPECT_EQ(given(EventType::SeasonPassES), List<int32_t>({500}));
    EXPECT_EQ(given(EventType::CoopMonsterBattleNS), List<int32_t>({27, 500})) << "its tokens are always of use";
}

TEST_F(StageDatasTest, LoadsEachCityOnce) {
    Settings::Load(Folders::Package() + "/settings.ini");
    const Task<> start = StartProcessTask(AddressablePseudo::Instance()->Init());
    RunUntil([&] { return !start.IsRunning(); }, 10000);

    std::string answers;
    // Comparing with the dictionary also proves that the table is stored there before the callback
    // runs.
    const Callback<Shared<StageDatas>> loaded(Process, [&](const Shared<StageDatas>& table) {
        answers += table == GetTables().mCityStageDatasDict.Get(1) ? "1" : "other";
    });
    const Callback<> failed(Process, [&] { answers += "failed"; });
    StageDatas::Load(1, loaded, failed);
    // The whole text is compared, so a second or a wrong answer would not match.
    RunUntil([&] { return answers == "1"; });
    StageDatas::Load(1, loaded, failed);
    EXPECT_EQ(answers, "11") << "the second time at once";
    // The text must be empty again, since the next wait expects exactly one word.
    answers = "";
    StageDatas::Load(998, loaded, failed);
    RunUntil([&] { return answers == "failed"; });

    answers = "";
    ResManager::Instance()->Replace("BLTIN_CityStageData002", New<TextAsset>(Bytes{0x93, 0x01}));
    StageDatas::Load(2, loaded, failed);
    RunUntil([&] { return answers == "failed"; });
    // An entry stored here would be taken for a loaded city the next time, and the failure would
    // be hidden.
    EXPECT_FALSE(GetTables().mCityStageDatasDict.Contains(2)) << "a damaged table is no city without stages";
}

} // namespace
