/*
 * Checks what a win brings, from jewels, acorns and hearts to quest rewards, prizes and materials,
 * and that nothing is paid twice or lost when the game is interrupted or loaded again. The tests
 * prepare a stage, the saved items or the design tables, process the win and compare its result
 * with the inventory. Save data, tables and stage context are shared, so most amounts are read
 * just before the win and compared as differences.
 */
#include "WinTest.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "design/puzzle/StageRewardJemData.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/WriteCut.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "puzzle/results/NextStage.h"
#include "puzzle/stage/StageLoss.h"
#include "save/island/Island.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"

using Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;
using Prize = Data::User::Item::LotteryItemData;

struct WinProcessTest : WinTest {
    // Reads the difficulty from the current stage context, so a stage must have begun before the
    // call.
    static int32_t BaseJewels() {
        return GetTables().StageRewardJemData->GetQuestRewardBaseJem(GetStageContext().mPuzzleStageParData->Difficulty,
                                                                     StageType::Normal);
    }
};

TEST_F(WinProcessTest, TheFirstClearGivesWhatTheStagePromises) {
    Items().IsConsumeLifePlayingPuzzle = true;
    // Takes the heart that playing the stage costs. The win has to give it back, which the check
    // for hearts + 1 shows.
    Items().SubLifeCount(1);
    const int32_t hearts = Items().LifeCount(), jewels = Items().FreeJewel(), acorns = Items().Acorn();
    const WinParamter& win = Win();
    const int32_t promised = GetStageContext().mPuzzleStage->rewardacorn;
    EXPECT_TRUE(win.firstclear);
    // The 2 are the jewels collected in a Win without arguments; the base amount for the
    // difficulty is added to them.
    EXPECT_EQ(win.jewel, 2 + BaseJewels());
    EXPECT_EQ(Items().FreeJewel(), jewels + win.jewel);
    EXPECT_GT(promised, 0);
    EXPECT_EQ(Items().Acorn(), acorns + promised);
    EXPECT_EQ(Items().LifeCount(), hearts + 1);
    EXPECT_EQ(Save().mPlayer->mCurrentStageID, 1001002);
    EXPECT_EQ(Save().mPlayer->mLatestClearStageID, 1001001);

    Game->Wins->Process(); // processes the same win again
    EXPECT_EQ(Items().FreeJewel(), jewels + win.jewel);
    EXPECT_EQ(Save().mPlayer->mCurrentStageID, 1001002);
}

// A side quest gives its reward after the last stage, and a material tour after each stage.
TEST_F(WinProcessTest, SubQuestsGiveWhatTheyPromise) {
    constexpr int32_t Chain = 0, Tour = 100001, Driftwood = 500;
    StageContext& stage = GetStageContext();
    Save().mSubQuest->RegisterClearedInfo(Chain);
    Save().mSubQuest->GetUnitPerSection(Chain)->UnitPerIndex->IsSawIntroductionStory = true;
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_17");
    stage.SubQuestSectionId = Chain;
    stage.SubQuestType = 0;
    // The first stage of the chain adds nothing to its own acorns, which are in win.acorn. The
    // second one brings 60 more, and no next stage is offered after it.
    for (const int32_t reward : {0, 60}) {
        const int32_t acorns = Items().Acorn();
        const WinParamter& win = Win(reward == 0 ? 2000001 : 2000002);
        EXPECT_EQ(Items().Acorn(), acorns + win.acorn + reward);
        EXPECT_EQ(win.reward_values.Contains(60), reward == 60);
        EXPECT_EQ(NextStage::IsOffered(false), reward == 0) << "the chain ends with its gift";
    }
    EXPECT_EQ(Save().mSubQuest->GetUnitPerSection(Chain)->Index, 1);

    Save().mSubQuest->RegisterMaterialTourClearedInfo(GetTables().SubQuestMasterData->GetSubQuestSet(Tour));
    stage.SubQuestSectionId = Tour;
    stage.SubQuestType = 1;
    // Plays the same stage twice, because a tour gives its material again, at least 3 pieces each
    // time.
    for (int32_t time = 0; time < 2; ++time) {
        const int32_t before = Items().GetItemNum(Driftwood);
        EXPECT_TRUE(Win(3000001).reward_itemids.Contains(Driftwood));
        EXPECT_GE(Items().GetItemNum(Driftwood), before + 3);
        EXPECT_TRUE(NextStage::IsOffered(false));
    }
}

TEST_F(WinProcessTest, AnotherClearKeepsTheBestScoreAndGivesNothing) {
    // The first win leaves a score of 1000. The second reaches only 700, so the saved score must
    // stay.
    Win();
    const int32_t jewels = Items().FreeJewel(), acorns = Items().Acorn();
    const WinParamter& win = Win(1001001, 700, 5);
    EXPECT_FALSE(win.firstclear);
    EXPECT_EQ(win.before_score, 1000);
    EXPECT_EQ(win.jewel, 5); // the collected number, which isn't added
    EXPECT_EQ(win.jewel_paid, 0);
    EXPECT_EQ(Items().FreeJewel(), jewels);
    EXPECT_EQ(Items().Acorn(), acorns);
    EXPECT_EQ(Save().mStages->GetPuzzleStageSave(1001001)->Score(), 1000);
}

// The box can't hold more than its maximum.
TEST_F(WinProcessTest, FillsTheJewelBoxOfThoseWhoHaveOne) {
    // Until the function is released, a win puts nothing into the box.
    EXPECT_EQ(Win().jewel_box, 0);
    FunctionReleaseManager::Instance()->ReleaseFunctionWithoutPerformance(FunctionReleaseManager::eFunction::Cashbox);
    const auto box = GetTables().mShopItemDatas->GetBoxData(ShopItemDatas::JemBoxType::Normal);
    // Covers a box with room to spare, one with a single place left and a full one. With room for
    // 1, the box starts at its maximum less 1, takes 1 and is full; with room for 0, it takes
    // nothing.
    for (const int32_t room : {box->addperstage + 1, 1, 0}) {
        Items().SetJewelBox(box->maxsaving - room);
        const int32_t added = std::min(room, box->addperstage);
        EXPECT_EQ(Win().jewel_box, added);
        EXPECT_EQ(Items().JewelBox(), box->maxsaving - room + added);
    }
}

TEST_F(WinProcessTest, PaysThePrizeOfTheFirstTryOnce) {
    const struct {
        Prize Drawn;
        // The defaults stand for no prize. Types 0 and 1 are reported by their Id, but type 2 by
        // its Num, so Id 5 with Num 7 gives 7. A second attempt or a prize that wasn't drawn
        // leaves all three at their defaults.
        int32_t Companion = -1, Creature = -1, Item = 0;
    } cases[] = {
        {{.ChanceType = 0, .Id = 3, .Num = 1, .IsLottery = true, .PlayNum = 1}, 3},
        {{.ChanceType = 1, .Id = 4, .Num = 1, .IsLottery = true, .PlayNum = 1}, -1, 4},
        {{.ChanceType = 2, .Id = 5, .Num = 7, .IsLottery = true, .PlayNum = 1}, -1, -1, 7},
        {{.ChanceType = 2, .Id = 5, .Num = 7, .IsLottery = true, .PlayNum = 2}}, // the first attempt was lost
        {{.ChanceType = 2, .Id = 5, .Num = 7, .IsLottery = false, .PlayNum = 1}},
    };
    for (const auto& [drawn, companion, creature, item] : cases) {
        SCOPED_TRACE(std::to_string(drawn.ChanceType) + ", " + std::to_string(drawn.PlayNum));
        Begin(1001001);
        GetStageContext().PuzzleMewkinChanceValidStage = true;
        *Items().NormalQuestLotteryItemData = drawn;
        Game->Wins->Process();
        const WinParamter& win = *Game->Wins->Result();
        EXPECT_EQ(win.mewkinchance_itemid, companion);
        EXPECT_EQ(win.environmentbiologychance_itemid, creature);
        EXPECT_EQ(win.bonuschance_values, item ? List<int32_t>{item} : List<int32_t>::Empty());
        // The stored prize is cleared even if it wasn't paid, so that a later win can't pay it.
        EXPECT_EQ(Items().NormalQuestLotteryItemData->Id, -1);
        EXPECT_FALSE(Items().NormalQuestLotteryItemData->IsLottery);
    }
}

TEST_F(WinProcessTest, WhatIsMissingCostsNothingElse) {
    for (const StageType type : {StageType::Normal, StageType::Event}) {
        SCOPED_TRACE(EnumName(type).View());
        Begin(1001001);
        // Each missing table may only cost its own part of the reward. The win must still be
        // processed to its end, for a normal stage as well as for an event.
        GetTables().PuzzleRewardLotteryMasterData = New<PuzzleRewardLotteryData>(); // contains no rewards
        GetTables().StageRewardJemData = nullptr;
        GetTables().mShopItemDatas = nullptr;
        GetTables().ReleaseFunctionMasterData = nullptr;
        GetStageContext().PuzzleMewkinChanceValidStage = true;
        GetStageContext().mStageType = type;
        GetStageContext().mEventType = type == StageType::Event ? EventType::BeginnerEvent : EventType::None;
        Items().IsConsumeLifePlayingPuzzle = true;
        Items().SubLifeCount(1);
        const int32_t hearts = Items().LifeCount(), jewels = Items().FreeJewel();
        Game->Score->mGetJewel = 2;
        Game->Wins->Process();
        // Without the table for the base amount, only the 2 collected jewels remain.
        EXPECT_EQ(Items().FreeJewel(), jewels + 2);
        EXPECT_EQ(Items().LifeCount(), hearts + 1);
        EXPECT_TRUE(Game->Wins->Result()->bonuschance_itemids.IsEmpty());
    }
    EXPECT_TRUE(Save().mStages->GetPuzzleStageSave(1001001)->IsClear());
}

// Interrupts the game at each change of a file. Either the whole win is saved, or the stage has to be played again.
TEST_F(WinProcessTest, ARewardIsNeitherLostNorDoubled) {
    Begin(1001001);
    // A complete state has to be in the files before the first interruption, because loading after
    // a cut falls back on it.
    Save().SaveAll();
    FinishWorkers();
    bool isWhole = false;
    // Cuts at change 0, then 1, 2 and so on, until a win gets through without reaching the cut.
    // This covers each point of interruption without knowing how many changes a win makes.
    for (int32_t changes = 0; !isWhole; ++changes) {
        SCOPED_TRACE(changes);
        Begin(1001001 + changes); // a new stage each time, so that it's always the first win
        const int32_t jewels = Items().FreeJewel(), acorns = Items().Acorn(), stage = 1001001 + changes;
        Game->Score->mGetJewel = 3;
        {
            const WriteCut cut(changes);
            Game->Wins->Process();
            // The workers have to finish while the cut exists, so that what they write falls under
            // it, too.
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        const int32_t won = Game->Wins->Result()->jewel, promised = GetStageContext().mPuzzleStage->rewardacorn;
        // Dropping the instance and loading it again acts like a restart: from here on, only what
        // has reached the files counts.
        Data::UserData::DeleteInstance();
        Save().Load(false);
        const bool isWon = Save().mStages->GetPuzzleStageSave(stage)->IsClear();
        EXPECT_EQ(Items().FreeJewel(), jewels + (isWon ? won : 0));
        EXPECT_EQ(Items().Acorn(), acorns + (isWon ? promised : 0));
        FinishWorkers();
    }
    // This is the system's text for EINTR, the error that the interrupted changes are expected to
    // report.
    ExpectError("Interrupted system call");
}

TEST_F(WinProcessTest, MaterialsComeOnceAlsoAfterALossThatWasBoughtOff) {
    constexpr int32_t Wood = 500;
    Begin(1001001);
    const auto find = [&] { Game->Score->GainMaterial(Wood, Game->Score->GetCampaignAddMaterialNum(Wood, 1)); };
    // Three pieces before the loss and one after it make 4. Booking the loss must not add the
    // first three again, and taking it back must not remove them.
    for (int i = 0; i < 3; ++i) find();
    Game->Losses->Book(Define::Puzzle::RESULT::LOSE);
    Game->Losses->TakeBack();
    find();
    EXPECT_EQ(Items().GetItemInventry(Wood), 4);
}

TEST_F(WinProcessTest, MaterialsStayWhateverBecomesOfTheStage) {
    constexpr int32_t Wood = 500;
    Begin(1001001);
    Game->Score->GainMaterial(Wood, 2);
    // Nothing was won or explicitly saved before this, so GainMaterial itself must have seen to it
    // that the 2 pieces are kept.
    Data::UserData::DeleteInstance();
    Save().Load(false);
    EXPECT_EQ(Items().GetItemInventry(Wood), 2);
    FinishWorkers();
}
