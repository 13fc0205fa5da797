/*
 * Checks how StageSaves keeps the result of a stage and from where it takes what it does not keep
 * itself. Depending on the stage id and the shared stage context, play counts come from the stage,
 * the player, the master quest or an event. Plays and wins enter through SetPuzzleStagePlay and
 * SetPuzzleStageClear, and the results leave through the section file or as text blocks for the
 * server.
 */
#include "save/puzzle/StageSaves.h"

#include "core/define/Stage.h"
#include "engine/testing/GameTest.h"
#include "events/BeginEvent.h"
#include "save/SectionFile.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventSpRankingSave.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/records/BackupRecords.h"
#include "session/StageContext.h"

namespace Data::User {
namespace {

using Result = StageSaves::StageSave::PuzzleStageSave;
using Status = Result::PUZZLESTAGESTATUS;
using Define::Stage::EventType;
using Define::Stage::StageType;

// The id decides how a stage is treated. Of these, only Boss has a result that is stored with the
// stage.
constexpr int32_t Main = 1001005, OfSubQuest = 2000001, Tour = 3000001, Boss = 4000010, OfEvent = 5000001;

struct StageSavesTest : GameTest {
    // Runs after the members are set, so the load in LoadNew is over and cannot replace Stages. Me
    // is the player of that same loaded save.
    StageSavesTest() { UserData::Instance()->mStages = Stages; }
    static Shared<UserData> LoadNew() {
        const Shared<UserData> data = UserData::Instance();
        data->Load(true);
        return data;
    }
    const Shared<Player> Me = LoadNew()->mPlayer;
    const Shared<StageSaves> Stages = New<StageSaves>();
};

TEST_F(StageSavesTest, KeepOnlyWhatTheStageItselfTells) {
    for (const int32_t id : {Main, OfSubQuest, Tour, OfEvent, Boss, 5}) {
        EXPECT_TRUE(Stages->SetPuzzleStageClear(id, 100, 2));
        // Must hold for stages that are not stored too, so asking again may not give a different
        // result.
        EXPECT_EQ(Stages->GetPuzzleStageSave(id), Stages->GetPuzzleStageSave(id));
    }
    const SectionFile& file = *SectionFile::Find(UserData::IMPORTANTSAVES::STAGE);
    const auto read = file.Unpack(file.Pack(*Stages)).As<StageSaves>();
    // The ids 4000010 and 5 remain. Main gives a new result with score 0 after reading, not null.
    EXPECT_EQ(read->mStageSaveDict.Keys(), (List<int32_t>{Boss, 5}));
    EXPECT_EQ(read->GetPuzzleStageSave(Boss)->Status(), Status::CLEAR);
    EXPECT_EQ(read->GetPuzzleStageSave(Boss)->Star(), 2);
    EXPECT_EQ(read->GetPuzzleStageSave(Main)->Score(), 0);
}

TEST_F(StageSavesTest, RememberTheBest) {
    const Shared<Result> boss = Stages->GetPuzzleStageSave(Boss);
    EXPECT_FALSE(boss->NeedServerSave());
    Stages->SetPuzzleStagePlay(Boss);
    EXPECT_EQ(boss->Status(), Status::NOTPLAY) << "only a win counts";
    EXPECT_TRUE(boss->NeedServerSave());
    // Nine stars are cut to 3. The second win brings no better score and fewer stars, so it
    // returns false and changes neither value.
    EXPECT_TRUE(Stages->SetPuzzleStageClear(Boss, 1200, 9));
    EXPECT_FALSE(Stages->SetPuzzleStageClear(Boss, 1200, 2));
    EXPECT_EQ(boss->Score(), 1200);
    EXPECT_EQ(boss->Star(), 3);
    Stages->SetPuzzleStagePlay(Boss);
    EXPECT_EQ(boss->Status(), Status::CLEAR);
    // Two calls of SetPuzzleStagePlay were made. The wins in between do not add to the number.
    EXPECT_EQ(boss->PlayNum(), 2);
    boss->SetFlags(0);
    // The lowest bit stays set on a cleared stage, even if the new flags are 0.
    EXPECT_EQ(boss->Flags(), 1);
}

TEST_F(StageSavesTest, CountPlays) {
    ScheduleManager& schedules = *ScheduleManager::Instance();
    schedules.mCurrentSchedule_SpRanking = BeginEvent("SP_Ranking");
    EventSpRankingSave& ranking = *schedules.mCurrentSave_SpRanking();
    for (const auto flag : {IEventSave::FlagBit::WatchedStartPopup, IEventSave::FlagBit::MatchingComplete})
        ranking.Set(flag);
    // The stage id is the same in all three rounds, so the context alone decides which counter
    // rises. The player's total of 2 leaves out the play in the master quest, which has a total of
    // its own.
    for (const StageType type : {StageType::Normal, StageType::Event, StageType::EndContents}) {
        GetStageContext().mStageType = type;
        GetStageContext().IsMasterQuestStage = type == StageType::EndContents;
        Stages->SetPuzzleStagePlay(Main);
    }
    EXPECT_EQ(ranking.CurrentRankingNormalPlayNum, 1);
    EXPECT_EQ(ranking.CurrentRankingMasterPlayNum, 1);
    EXPECT_EQ(ranking.CurrentRankingOtherPlayNum, 1);
    EXPECT_EQ(Me->mTotalPlayNum, 2);
    EXPECT_EQ(Me->MasterQuestSaveData->TotalPlayNum, 1);
}

TEST_F(StageSavesTest, TellPlaysByWhatTheStageBelongsTo) {
    // Three different numbers show which counter an answer comes from.
    Me->mStatsPlayCnt = 4;
    Me->MasterQuestSaveData->StatsPlayCount = 5;
    ScheduleManager& schedules = *ScheduleManager::Instance();
    schedules.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    schedules.mCurrentSave_Bingo()->StatsPlayCount = 6;
    EXPECT_EQ(Stages->GetPuzzleStageSave(Main)->PlayNum(), 4);
    // No event is running in the context yet, so there is nothing to count from.
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfEvent)->PlayNum(), 0);
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfSubQuest)->PlayNum(), -1);
    GetStageContext().IsMasterQuestStage = true;
    EXPECT_EQ(Stages->GetPuzzleStageSave(Main)->PlayNum(), 5);
    GetStageContext().mStageType = StageType::Event;
    // SearchEvent has no count of its own here and falls back to the player's 4. The event type
    // goes before the master quest flag, which is still set.
    for (const auto& [event, count] : {std::pair(EventType::Bingo, 6), {EventType::SearchEvent, 4}}) {
        GetStageContext().mEventType = event;
        EXPECT_EQ(Stages->GetPuzzleStageSave(OfEvent)->PlayNum(), count);
    }

    UserData::Instance()->mSubQuest->RegisterClearedInfo(7);
    GetStageContext().SubQuestSectionId = 7;
    // A cleared section does not make its stage cleared. That takes the win below.
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfSubQuest)->Status(), Status::NOTPLAY);
    Stages->SetPuzzleStageClear(OfSubQuest, 1, 1);
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfSubQuest)->Status(), Status::CLEAR);
}

TEST_F(StageSavesTest, TravelInBlocks) {
    // A block covers 5000 ids and is named after id / 5000: 4000001 and 4004999 fall into 800,
    // 4005000 into 801, and 5 into 000. Entries that were just created are not yet worth sending,
    // so the first call gives no block.
    for (const int32_t id : {5, 4000001, 4004999, 4005000}) Stages->GetStageSave(id);
    EXPECT_TRUE(Stages->MakeServerStageSaveBlocks(false).IsEmpty());
    Stages->SetPuzzleStageClear(4000001, 700, 3);
    EXPECT_EQ(Stages->MakeServerStageSaveBlocks(false).Keys(), List<Text>{"STAGES800"});
    const Dict<Text, Text> blocks = Stages->MakeServerStageSaveBlocks(true);
    EXPECT_EQ(blocks.Keys(), (List<Text>{"STAGES000", "STAGES800", "STAGES801"}));

    auto entries = List<tavro_App_API::GameData>::Empty();
    for (const auto& [tag, text] : blocks) entries.Add({.DataBody = text, .DataTag = tag});
    // A single digit too many at the end is tolerated, as half a byte carries no value.
    entries[1].DataBody = Text(entries[1].DataBody + "0");
    // Makes sure that what is found afterwards comes from the blocks.
    Stages->mStageSaveDict.Clear();
    ASSERT_TRUE(StageSaves::LoadServerStageSaveBlocksToNowSaves(entries));
    EXPECT_EQ(Stages->mStageSaveDict.Count(), 4);
    EXPECT_EQ(Stages->GetPuzzleStageSave(4000001)->Score(), 700);

    // In turn: no data, half a byte, a character that is no hex digit, null instead of a list,
    // null members, and a string header with too few bytes behind it. One bad entry makes the
    // whole load fail, and the four stages present before must remain.
    for (const char* damaged : {"", "9", "93-00", "C0", "9300C0C0", "ABCDEF"}) {
        entries[2].DataBody = damaged;
        EXPECT_FALSE(StageSaves::LoadServerStageSaveBlocksToNowSaves(entries)) << damaged;
    }
    EXPECT_EQ(Stages->mStageSaveDict.Count(), 4);
}

} // namespace
} // namespace Data::User
