#include "save/puzzle/StageSaves.h"

#include "core/Hooks.h"
#include "core/define/Stage.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/ServerStageSaveBlock.h"
#include "server/records/BackupRecords.h"

namespace Data::User {
namespace {

using Result = StageSaves::StageSave::PuzzleStageSave;
using Status = Result::PUZZLESTAGESTATUS;
using Define::Stage::EventType;
using Define::Stage::StageType;

constexpr int32_t Main = 1001005, OfSubQuest = 2000001, Tour = 3000001, Boss = 4000010, OfEvent = 5000001;

struct StageSavesTest : GameTest {
    StageSavesTest() { UserData::Instance()->mStages = Stages; }
    const Shared<StageSaves> Stages = New<StageSaves>();
    const Shared<Player> Me = UserData::Instance()->mPlayer;
};

TEST_F(StageSavesTest, KeepOnlyWhatTheStageItselfTells) {
    for (const int32_t id : {Main, OfSubQuest, Tour, OfEvent, Boss, 5}) {
        EXPECT_TRUE(Stages->SetPuzzleStageClear(id, 100, 2));
        EXPECT_EQ(Stages->GetPuzzleStageSave(id), Stages->GetPuzzleStageSave(id));
    }
    const SectionFile& file = *SectionFile::Find(UserData::IMPORTANTSAVES::STAGE);
    const auto read = file.Unpack(file.Pack(*Stages)).As<StageSaves>();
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
    EXPECT_TRUE(Stages->SetPuzzleStageClear(Boss, 1200, 9));
    EXPECT_FALSE(Stages->SetPuzzleStageClear(Boss, 1200, 2));
    EXPECT_EQ(boss->Score(), 1200);
    EXPECT_EQ(boss->Star(), 3);
    Stages->SetPuzzleStagePlay(Boss);
    EXPECT_EQ(boss->Status(), Status::CLEAR);
    EXPECT_EQ(boss->PlayNum(), 2);
    boss->SetFlags(0);
    EXPECT_EQ(boss->Flags(), 1);
}

TEST_F(StageSavesTest, CountPlays) {
    constexpr struct {
        StageType Type;
        bool IsMaster;
        StageType Told;
    } Cases[] = {{StageType::Normal, false, StageType::Normal},
                 {StageType::Event, false, StageType::Event},
                 {StageType::EndContents, true, StageType::EndContents}};
    StageType told{};
    GetHooks().CountPlayForEvents = [&](StageType type) { told = type; };
    for (const auto& [type, isMaster, expected] : Cases) {
        GetHooks().PlayedStageType = [type] { return type; };
        GetHooks().IsMasterQuestStage = [isMaster] { return isMaster; };
        Stages->SetPuzzleStagePlay(Main);
        EXPECT_EQ(told, expected);
    }
    EXPECT_EQ(Me->mTotalPlayNum, 2);
    EXPECT_EQ(Me->MasterQuestSaveData->TotalPlayNum, 1);
}

TEST_F(StageSavesTest, TellPlaysByWhatTheStageBelongsTo) {
    Me->mStatsPlayCnt = 4;
    Me->MasterQuestSaveData->StatsPlayCount = 5;
    GetHooks().EventPlayCount = [](EventType) { return 6; };
    EXPECT_EQ(Stages->GetPuzzleStageSave(Main)->PlayNum(), 4);
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfEvent)->PlayNum(), 0);
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfSubQuest)->PlayNum(), -1);
    GetHooks().IsMasterQuestStage = [] { return true; };
    EXPECT_EQ(Stages->GetPuzzleStageSave(Main)->PlayNum(), 5);
    GetHooks().PlayedStageType = [] { return StageType::Event; };
    for (const auto& [event, count] : {std::pair(EventType::Bingo, 6), {EventType::SearchEvent, 4}}) {
        GetHooks().PlayedEvent = [event = event] { return event; };
        EXPECT_EQ(Stages->GetPuzzleStageSave(OfEvent)->PlayNum(), count);
    }

    UserData::Instance()->mSubQuest->RegisterClearedInfo(7);
    GetHooks().PlayedSubQuestSection = [] { return 7; };
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfSubQuest)->Status(), Status::NOTPLAY);
    Stages->SetPuzzleStageClear(OfSubQuest, 1, 1);
    EXPECT_EQ(Stages->GetPuzzleStageSave(OfSubQuest)->Status(), Status::CLEAR);
}

TEST_F(StageSavesTest, TravelInBlocks) {
    for (const int32_t id : {5, 4000001, 4004999, 4005000}) Stages->GetStageSave(id);
    EXPECT_TRUE(Stages->MakeServerStageSaveBlocks(false).IsEmpty());
    Stages->SetPuzzleStageClear(4000001, 700, 3);
    EXPECT_EQ(Stages->MakeServerStageSaveBlocks(false).Keys(), List<Text>{"STAGES800"});
    const Dict<Text, Text> blocks = Stages->MakeServerStageSaveBlocks(true);
    EXPECT_EQ(blocks.Keys(), (List<Text>{"STAGES000", "STAGES800", "STAGES801"}));

    auto entries = List<tavro_App_API::GameData>::Empty();
    for (const auto& [tag, text] : blocks) entries.Add({.DataBody = text, .DataTag = tag});
    entries[1].DataBody = Text(entries[1].DataBody + "0");
    Stages->mStageSaveDict.Clear();
    ASSERT_TRUE(StageSaves::LoadServerStageSaveBlocksToNowSaves(entries));
    EXPECT_EQ(Stages->mStageSaveDict.Count(), 4);
    EXPECT_EQ(Stages->GetPuzzleStageSave(4000001)->Score(), 700);

    for (const char* damaged : {"", "9", "93-00", "C0", "9300C0C0", "ABCDEF"}) {
        entries[2].DataBody = damaged;
        EXPECT_FALSE(StageSaves::LoadServerStageSaveBlocksToNowSaves(entries)) << damaged;
    }
    EXPECT_EQ(Stages->mStageSaveDict.Count(), 4);
}

} // namespace
} // namespace Data::User
