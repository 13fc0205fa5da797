/*
 * Checks how a stage is chosen, paid for, given back and followed by the next one. A choice runs
 * as a task that fills the shared stage context; several tests then overwrite fields of it, so
 * those lines have to stand between the choice and the payment. Results are read from the player's
 * save: hearts, boosters and play counts. The last test also cuts off writes during a payment and
 * loads the save again, to see that its parts agree on disk.
 */
#include "puzzle/results/StageRewards.h"
#include "puzzle/stage/StageLaunch.h"

#include "analytics/WaitingLogs.h"
#include "assets/ResManager.h"
#include "core/define/OtherFlag.h"
#include "design/events/ABTestData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageFile.h"
#include "engine/assets/TextAsset.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/WriteCut.h"
#include "events/ABTests.h"
#include "events/BeginEvent.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"

using Define::Item::BoosterId;
using Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;

struct StageLaunchTest : PopupTest {
    static constexpr BoosterId Horn = BoosterId::BoosterRainbow;
    static constexpr int32_t FreeHorn = static_cast<int32_t>(Id::FreeBoosterRainbow);

    // Looks the save up at each call instead of keeping a reference, because one test deletes the
    // instance and loads a new one.
    static Data::UserData& Save() { return *Data::UserData::Instance(); }

    void Choose(int32_t stage = 1001001) { Choose(StageLaunch::Choose(stage)); }
    // Lets frames pass until the choice has ended and requires that it succeeded. ASSERT_TRUE only
    // leaves this helper, so a test runs on after a failed choice.
    void Choose(Task<bool> choice) {
        const auto chosen = StartProcessTask(std::move(choice));
        RunUntil([&] { return !chosen.IsRunning(); });
        ASSERT_TRUE(*chosen.Result());
    }
    void ChooseNext() { Choose(StageLaunch::ChooseNext()); }
    static void Take(BoosterId booster) {
        GetStageContext().mUsePuzzlePreBoosters.Put(booster, static_cast<Id>(Save().mItem->GetBoosterItemId(booster)));
    }
};

// Lists what the player has before and after each kind of start.
TEST_F(StageLaunchTest, TakesWhatTheStageCosts) {
    struct Case {
        const char* Name;
        StageLaunch::Start Start;
        int32_t Hearts, HeartsLeft;
        bool IsFree = false; // whether the stage is free
        bool IsRefundable = true;
        StageType Type = StageType::Normal;
    };
    // Only the rows "plain" and "a monster that waits" go from 3 hearts to 2. The advert row
    // begins and ends with 0 hearts, yet is marked like a paid one, while the monster's heart is
    // spent without that mark.
    for (const Case& c : {
             Case{"plain", {}, 3, 2},
             Case{"lives without end", {.IsInfinityLife = true}, 3, 3, false, false},
             Case{"a heart for an advert", {.HasHeartChance = true}, 0, 0},
             Case{"a stage that costs none", {}, 3, 3, true, false},
             Case{"a monster that waits", {}, 3, 2, false, false, StageType::Emergency},
         }) {
        SCOPED_TRACE(c.Name);
        Choose();
        Data::User::Item& items = *Save().mItem;
        items.SubLifeCount(items.LifeCount());
        items.AddLifeCount(c.Hearts);
        GetStageContext().IsNoUseHeartStage = c.IsFree;
        GetStageContext().mStageType = c.Type;
        StageLaunch::Pay(c.Start);
        EXPECT_EQ(items.LifeCount(), c.HeartsLeft);
        EXPECT_EQ(items.IsConsumeLifePlayingPuzzle, c.IsRefundable);
    }
}

TEST_F(StageLaunchTest, GivesBackWhatAStageHasCostThatCannotBePlayed) {
    Data::User::Item& items = *Save().mItem;
    const int32_t hearts = items.LifeCount();
    // The first horn has been given back when the second round begins, so the player then holds
    // both kinds. Take has to name the limited one, otherwise its number wouldn't fall to 0.
    for (const Id horn : {Id::FreeBoosterRainbow, Id::FreeLimitedBoosterRainbow}) {
        const auto id = static_cast<int32_t>(horn);
        items.AddItem(id, 1, 0);
        Choose();
        Take(Horn);
        StageLaunch::Pay({});
        EXPECT_EQ(items.GetItemNum(id), 0);
        for (int i = 0; i < 2; ++i) {
            StageLaunch::GiveBack(); // a second call must have no effect
            EXPECT_EQ(items.LifeCount(), hearts);
            EXPECT_EQ(items.GetItemNum(id), 1);
            EXPECT_EQ(items.NormalQuestLotteryItemData->PlayNum, 0) << "the next try is the first";
            EXPECT_EQ(Save().mPlayer->mStatsPlayCnt, 0);
        }
    }
}

TEST_F(StageLaunchTest, NobodyPaysForAStageWithoutAPartToPlay) {
    PuzzleStageData definition;
    definition.BoardID = 1;
    // Stage 1001001 is read from this asset, so it is exchanged before the choice starts. The
    // definition names a board but keeps everything else at its defaults.
    ResManager::Instance()->Replace("StageData100001", New<TextAsset>(MakeStageFile(MessagePack::Write(definition))));
    const auto chosen = StartProcessTask(StageLaunch::Choose(1001001));
    RunUntil([&] { return !chosen.IsRunning(); });
    EXPECT_FALSE(*chosen.Result());
}

TEST_F(StageLaunchTest, ATestBringsAnotherFirstStageForAsLongAsItRuns) {
    const auto test = New<ABTestData>();
    test->test_kind = static_cast<int32_t>(ABTestManager::Kind::Stage1Change);
    test->AppearanceType = static_cast<int32_t>(ABTestManager::Group::B);
    test->AppearanceRate = 1;
    ABTestManager::AddManifest(test, BeginEvent("Test"));
    ABTestManager::JudgeABTestGroup(true);
    Choose();
    const int32_t other = GetStageContext().mPuzzleStageParData->StageID;
    // With the player's groups removed, the same call must lead to another StageID, so the
    // definition from the first choice must not be kept.
    Save().mPlayer->RemoveABTestAll();
    Choose();
    EXPECT_NE(GetStageContext().mPuzzleStageParData->StageID, other);
}

TEST_F(StageLaunchTest, OnlyTheBossOfTheIslandIsFree) {
    const Data::User::Item& items = *Save().mItem;
    const int32_t hearts = items.LifeCount();
    Choose(StageLaunch::ChooseBoss(4000001));
    StageLaunch::Pay({});
    StageLaunch::Pay({}); // another attempt
    EXPECT_EQ(items.LifeCount(), hearts);
    // An ordinary stage costs a heart again, so being free must end with the next choice and not
    // stay in the context.
    Choose(StageLaunch::ChooseFromHome(false));
    StageLaunch::Pay({});
    EXPECT_EQ(items.LifeCount(), hearts - 1);
}

// The player may have opened another stage during a campaign and left it again.
TEST_F(StageLaunchTest, NoCampaignCountsInAFightOnTheIsland) {
    constexpr float Ratio = 1.5f;
    Choose();
    GetStageContext().PuzzleCampaignValidStage = true;
    // The campaign part is only what comes on top: 10 times 1.5 is 15, less the 10 themselves
    // leaves 5.
    EXPECT_EQ(StageRewards::CalcCampaignGem(10, Ratio), 5);
    Choose(StageLaunch::ChooseBoss(4000001));
    EXPECT_EQ(StageRewards::CalcCampaignGem(10, Ratio), 0);
}

TEST_F(StageLaunchTest, ChosenBoostersStandForTheItemsThatAreSpent) {
    Choose();
    Data::User::Item& items = *Save().mItem;
    items.AddItem(FreeHorn, 2, 0);
    Take(Horn);
    Take(BoosterId::BoosterBoomerang); // the unlimited use of this booster has ended meanwhile
    StageLaunch::Pay({});
    // Of the two horns one is spent. The player owns no boomerang, so Pay drops it from the chosen
    // boosters and only the horn remains there.
    EXPECT_EQ(items.GetBooster(Horn), 1);
    EXPECT_EQ(items.GetBooster(BoosterId::BoosterBoomerang), 0);
    EXPECT_EQ(GetStageContext().mUsePuzzlePreBoosters.Count(), 1);
    EXPECT_EQ(GetStageContext().mUsePuzzlePreBoosters[Horn], Id::FreeBoosterRainbow);
}

TEST_F(StageLaunchTest, CountsThePlaysOfOneStage) {
    const Data::User::Player& player = *Save().mPlayer;
    Choose();
    StageLaunch::Pay({});
    StageLaunch::Pay({});
    EXPECT_EQ(player.mStatsPlayCnt, 2);
    // The counter belongs to the last stage played: after two payments for 1001001 it starts
    // again, so the first one for 1001002 gives 1 and not 3.
    Choose(1001002);
    StageLaunch::Pay({});
    EXPECT_EQ(player.mStatsPlayCnt, 1);
    EXPECT_EQ(player.mLastStageID, 1001002);
}

// A stage that can't begin doesn't count as an attempt.
TEST_F(StageLaunchTest, CountsTheTriesAtAStageOfAnEvent) {
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    events.mCurrentSchedule_BingoData = New<EventBingoData>();
    const auto bingo = events.mCurrentSave_Bingo();
    Choose();
    GetStageContext().mStageType = StageType::Event;
    GetStageContext().mEventType = EventType::Bingo;
    StageLaunch::Pay({});
    StageLaunch::GiveBack();
    EXPECT_EQ(bingo->PlayCount, 0);
    StageLaunch::Pay({});
    StageLaunch::Pay({});
    EXPECT_EQ(bingo->PlayCount, 2);
    // A different CurrentStageDispID means another stage of the event, so the count of 2 is
    // dropped and the next payment gives 1.
    ++bingo->CurrentStageDispID;
    StageLaunch::Pay({});
    EXPECT_EQ(bingo->PlayCount, 1);
}

// After a win, the next stage depends on the kind of the last one.
TEST_F(StageLaunchTest, LeadsToTheNextStageOfItsKind) {
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    const auto bingo = events.mCurrentSchedule_BingoData = New<EventBingoData>();
    for (const int32_t stage : {1001004, 1001006})
        bingo->StageDataList.Add(New<EventBingoData::EventBingoStageData>())->StageID = stage;
    events.mCurrentSave_Bingo()->CurrentStageIndex = 1;
    Save().mPlayer->mCurrentStageID = 1001002;
    Save().mPlayer->MasterQuestSaveData->MasterQuestStageIdDataList = {1001003};

    StageContext& stage = GetStageContext();
    // Each kind has its own source: the player's current stage, the list of master quests, or the
    // bingo list at its current index.
    for (const auto& [type, next] :
         {std::pair{StageType::Normal, 1001002}, {StageType::EndContents, 1001003}, {StageType::Event, 1001006}}) {
        SCOPED_TRACE(EnumName(type).View());
        Choose();
        stage.mStageType = type;
        stage.mEventType = type == StageType::Event ? EventType::Bingo : EventType::None;
        stage.IsMasterQuestStage = type == StageType::EndContents;
        ChooseNext();
        EXPECT_EQ(stage.mStage->stageid, next);
        EXPECT_EQ(stage.mStageType, type);
        EXPECT_EQ(stage.IsMasterQuestStage, type == StageType::EndContents);
    }
}

TEST_F(StageLaunchTest, AnEventLeadsThroughItsOwnStages) {
    const auto choose = [this] {
        const auto chosen = StartProcessTask(StageLaunch::ChooseOfEvent(EventType::Bingo));
        RunUntil([&] { return !chosen.IsRunning(); });
        return *chosen.Result();
    };
    StageContext& stage = GetStageContext();
    Choose();
    EXPECT_FALSE(choose()) << "it doesn't run";
    EXPECT_EQ(stage.mStageType, StageType::Normal);

    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    const auto bingo = events.mCurrentSchedule_BingoData = New<EventBingoData>();
    for (const int32_t id : {6000046, 6000047, 6999999})
        bingo->StageDataList.Add(New<EventBingoData::EventBingoStageData>())->StageID = id;
    // The list has three stages, of which 6999999 can't be chosen: index 2 gives none, and index 1
    // has no successor. Index 3 lies behind the end and starts over with the first stage, and so
    // does the one after it.
    const struct {
        int32_t Index, Stage, Next; // 0 for none
    } Cases[] = {{0, 6000046, 6000047}, {1, 6000047, 0}, {3, 6000046, 6000046}, {2, 0, 0}};
    for (const auto& [index, expected, next] : Cases) {
        SCOPED_TRACE(index);
        events.mCurrentSave_Bingo()->CurrentStageIndex = index;
        ASSERT_EQ(choose(), expected > 0);
        if (expected == 0) continue;
        EXPECT_EQ(stage.mStage->stageid, expected);
        EXPECT_EQ(stage.mStageType, StageType::Event);
        const auto prepared = StartProcessTask(StageLaunch::PrepareNext());
        RunUntil([&] { return !prepared.IsRunning(); });
        ASSERT_EQ(static_cast<bool>(stage.mPuzzleStageParDataNext), next > 0);
        // The next definition has a shorter number: 6000047 gives 600000 + 47, which is 600047.
        if (next > 0) EXPECT_EQ(stage.mPuzzleStageParDataNext->StageID, 600000 + next % 1000);
    }
    // The context still holds a stage of this event, unlike at the first check, where the same
    // call was refused with a normal stage.
    events.mCurrentSchedule_Bingo = nullptr;
    EXPECT_TRUE(choose()) << "whoever plays can try again";
}

TEST_F(StageLaunchTest, AMonsterComesBetweenStages) {
    ScheduleManager& events = *ScheduleManager::Instance();
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::UnlockEmergencyQuest);
    Save().mPlayer->mCurrentStageID = 1001002;
    events.mCurrentSchedule_EmergencyQuest = BeginEvent("EmergencyQuest"); // ends in 100 seconds
    const auto data = events.mCurrentSchedule_EmergencyQuestData = New<EventEmergencyQuestData>();
    data->BaseData = New<EventEmergencyQuestData::EventBaseData>();
    data->BaseData->MonsterLostTime = 1000;
    data->StageDataList.Add(New<EventEmergencyQuestData::EventStageData>())->StageID = 1001008;
    const auto quest = events.mCurrentSave_EmergencyQuest();
    quest->QuestIndex = 1;

    StageContext& stage = GetStageContext();
    // The event ends in 100 seconds: a monster needing 50 fits in, one needing 150 doesn't and
    // must be switched off.
    for (const int32_t needed : {50, 150}) {
        SCOPED_TRACE(needed);
        const bool isThere = needed < 100;
        data->BaseData->MomentSpawnTime = needed;
        quest->IsActive = true;
        quest->IsShowing = false;
        Choose();
        ChooseNext();
        EXPECT_EQ(quest->IsActive, isThere);
        EXPECT_EQ(stage.PuzzleEmergencyValidStage, isThere);
        EXPECT_EQ(stage.mStage->stageid, isThere ? 1001008 : 1001002);
        if (isThere) EXPECT_LE(quest->GetMonsterLostTime(), 101) << "it leaves with its event";
        EXPECT_EQ(WaitingLogs("interruption_occurred", "interrupt_index"), List<int32_t>{1}) << "once";
        ChooseNext();
        EXPECT_FALSE(stage.PuzzleEmergencyValidStage);
        EXPECT_EQ(stage.mStage->stageid, 1001002);
    }
}

// Interrupts the game at each change of a file. Either the whole start is paid and counted, or nothing has changed.
TEST_F(StageLaunchTest, TakesNothingTwiceAndGivesNothingFree) {
    Save().mItem->AddItem(FreeHorn, 500, 0); // enough for one attempt per changed file
    Choose();
    Save().SaveAll();
    FinishWorkers();
    bool isWhole = false;
    // Allows one more change of a file in each round, until the whole start goes through without
    // reaching the cut.
    for (int32_t changes = 0; !isWhole; ++changes) {
        SCOPED_TRACE(changes);
        // Brings the hearts to exactly 5: a paid round has left 4 and gets 1, an unpaid one gets
        // none.
        Save().mItem->AddLifeCount(5 - Save().mItem->LifeCount());
        // An unpaid round is recognised by 5 hearts on disk, so the refilled number has to be
        // stored first.
        Save().SaveAll();
        const int32_t horns = Save().mItem->GetBooster(Horn), plays = Save().mPlayer->mStatsPlayCnt;
        Take(Horn);
        {
            // Lives only in this block, so loading isn't cut. The workers must finish before it
            // ends, since they may still change files after Pay returns.
            const WriteCut cut(changes);
            StageLaunch::Pay({});
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        // Discards what is in memory, so the checks see only what has reached the files.
        Data::UserData::DeleteInstance();
        Save().Load(false);
        // The hearts decide which outcome it is, and horns and plays must agree with it. As a
        // number isPaid is 0 or 1: a paid round has one horn less and one play more.
        const bool isPaid = Save().mItem->LifeCount() == 4;
        EXPECT_EQ(Save().mItem->LifeCount(), isPaid ? 4 : 5);
        EXPECT_EQ(Save().mItem->GetBooster(Horn), horns - isPaid);
        EXPECT_EQ(Save().mPlayer->mStatsPlayCnt, plays + isPaid);
        GetStageContext().mStageType = StageType::Normal;
        FinishWorkers();
    }
    ExpectError("Interrupted system call");
}
