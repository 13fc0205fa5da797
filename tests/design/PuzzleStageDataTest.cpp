/*
 * Checks the data of puzzle stages and boards, from the stored form to the questions asked of it.
 * A stage keeps its clear conditions by phase, and Initialize derives from them a dictionary for
 * each phase and one list for the whole stage. Stages of the older version have a single list
 * instead and go through an upgrade. Boards find their tiles by a key that PuzzleBoardUtil packs
 * from the two coordinates.
 */
#include "design/puzzle/PuzzleStageData.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleBoardUtil.h"
#include "design/puzzle/StageFile.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"

namespace {

using PO_CONDITION_KIND = Define::Puzzle::PO_CONDITION_KIND;
using PO_KIND = Define::Puzzle::PO_KIND;

struct PuzzleStageDataTest : GameTest {
    static Shared<PuzzleStageData::ClearConditionData> Need(PO_CONDITION_KIND kind, int32_t count = 1) {
        const auto condition = New<PuzzleStageData::ClearConditionData>();
        condition->ConditionKind = kind;
        condition->NeedNum = count;
        return condition;
    }
    static Shared<PuzzleStageData::ConditionListWrapper> Phase(const PuzzleStageData::Conditions& conditions) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        phase->mClearConditions = conditions;
        return phase;
    }
};

TEST_F(PuzzleStageDataTest, ListsTheConditionsOfEachPhase) {
    // Here a and b are of the same kind and differ only in their count, which shows which of the
    // two is kept.
    const auto a = Need(PO_CONDITION_KIND::COLOR_G), b = Need(PO_CONDITION_KIND::COLOR_G, 9),
               c = Need(PO_CONDITION_KIND::BOMB);
    PuzzleStageData stage;
    stage.mNewClearConditions = {Phase({a}), Phase({c, a, b}), Phase(PuzzleStageData::Conditions::Empty())};
    // The second round checks that Initialize builds its lists anew. If it appended, there would
    // be six phases instead of three.
    for (int time = 0; time < 2; ++time) {
        stage.Initialize();
        ASSERT_EQ(stage.mClearConditionDataList.Count(), 3);
        // Within a phase, the later condition of a kind replaces the earlier one: b comes after a.
        EXPECT_EQ(stage.mClearConditionDataList[1].mClearConditionDicts[PO_CONDITION_KIND::COLOR_G], b);
        EXPECT_TRUE(stage.mClearConditionDataList[2].mClearConditionDicts.IsEmpty());
        // The list for the whole stage works the other way round. The first condition of each kind
        // stays, so b is dropped in favour of a, which phase 0 already had.
        EXPECT_EQ(stage.mClearConditionsAllList, PuzzleStageData::Conditions({a, c}));
    }
    // The phase itself still has all three conditions, the two of the same kind included.
    EXPECT_EQ(stage.GetClearConditions(1).Count(), 3);
    EXPECT_TRUE(stage.GetLastClearConditions().IsEmpty());
}

TEST_F(PuzzleStageDataTest, TakesOverStagesOfTheOldVersion) {
    // Fields that the data doesn't name stay at 0 or absent. A DataVer of 0 marks a stage of the
    // old version.
    PuzzleStageData stage =
        MessagePack::Read<PuzzleStageData>(MessagePack::FromJson(R"({"StageID": 7, "BoardID": 3})"));
    EXPECT_EQ(stage.DataVer, 0);
    EXPECT_EQ(stage.Colornum, 0);
    EXPECT_TRUE(stage.mChangePieceDataList.IsAbsent());
    stage.mClearConditions = {Need(PO_CONDITION_KIND::ICE)};
    stage.Initialize();
    // An old stage has one list for all its phases, so any phase number leads to it, even 4.
    EXPECT_EQ(stage.GetClearConditions(4).Count(), 1);
    stage.UpgradeDataVersion();
    // After the upgrade the conditions come from the new list, which starts out empty. The old
    // list stays as it was and is not carried over.
    stage.NewClearConditions(0);
    EXPECT_TRUE(stage.IsNewData());
    EXPECT_TRUE(stage.GetLastClearConditions().IsEmpty());
    EXPECT_EQ(stage.mClearConditions.Count(), 1);
}

TEST_F(PuzzleStageDataTest, ComesFromAnEncipheredFile) {
    Settings::Load(Folders::Package() + "/settings.ini");
    PuzzleStageData stage;
    stage.MoveLimit = 23;
    // Fields of different shapes get values of their own, so that one lost on the way through the
    // file would show in the comparison.
    stage.mMonsterAttackPowerRange = {4, 8};
    stage.mNewClearConditions = {Phase({Need(PO_CONDITION_KIND::BUBBLE, 12)})};
    const Bytes file = MakeStageFile(MessagePack::Write(stage));
    EXPECT_TRUE(EqualFields(*ReadStageFile<PuzzleStageData>(file), stage));
}

TEST_F(PuzzleStageDataTest, KeepsPositionsInOneNumber) {
    // The key is y * 10000 + x, made from the amounts without their signs. A negative x adds 1000
    // and a negative y adds 10000000: (-3, 2) gives 20000 + 1000 + 3 = 21003. So each amount can
    // be 999 at most, or it would run into the digits beside it.
    const std::pair<Vector2Int, int32_t> keys[] = {{{0, 0}, 0},         {{3, 2}, 20003},       {{-3, 2}, 21003},
                                                   {{4, -1}, 10010004}, {{999, 999}, 9990999}, {{-1, -1}, 10011001}};
    for (const auto& [position, key] : keys) {
        EXPECT_EQ(PuzzleBoardUtil::MakePosKey(position.x, position.y), key);
        EXPECT_EQ(PuzzleBoardUtil::ExtractionPosFromPosKey(key), position);
    }
}

TEST_F(PuzzleStageDataTest, FindsWhatLiesOnABoard) {
    BoardParameterData board;
    const auto first = New<BoardParameterData::TileObject>(), second = New<BoardParameterData::TileObject>();
    first->mPosKey = second->mPosKey = PuzzleBoardUtil::MakePosKey(3, 2);
    board.mTileObjects = {first, second};
    EXPECT_EQ(board.GetTileObject(3, 2, false), second) << "the later one counts";
    // With true, a tile is made up for an empty place, with -1 for no exchange. It isn't stored,
    // as the next line shows.
    EXPECT_EQ(board.GetTileObject(0, 0, true)->mObjectTileExchangeIndex, -1);
    EXPECT_FALSE(board.GetTileObject(0, 0, false)) << "the one made above is no part of the board";
    const auto third = New<BoardParameterData::TileObject>(*second);
    // The copy has the same key as second, so it takes that place on the board.
    board.SetTileObject(third);
    EXPECT_EQ(board.GetTileObject(3, 2, false), third);

    const auto area = New<BoardParameterData::BoardAreaTileParameter>();
    area->paramId = 7;
    board.SetBoardAreaTileParamter(area, {-5, -4});
    // Areas are stored by positions from the middle of the board, and true converts from positions
    // counted from its corner by taking off 5: (0, 1) becomes (-5, -4). With false, (0, 1) is
    // taken as it is, where no area lies, and the colour is white.
    EXPECT_EQ(board.GetBoardAreaTileParamter(0, 1, true), area);
    EXPECT_EQ(board.GetBoardAreaTileColor(0, 1, true), Color(0.5f, 0.5f, 0.5f));
    EXPECT_EQ(board.GetBoardAreaTileColor(0, 1, false), Color(1, 1, 1));
    board.ClearBoardAreaTileParamter({-5, -4});
    EXPECT_FALSE(board.GetBoardAreaTileParamter(0, 1, true));

    // An older tool wrote shorter rows. The missing indices are 0, the table's first row, and not -1 for none.
    const auto tile = MessagePack::Read<BoardParameterData::TileObject>(MessagePack::FromJson("[20003, 5, -1, 7]"));
    // The row's fourth and last value. The next index lies past the end of the row.
    EXPECT_EQ(tile.mGravityExchangeIndex, 7);
    EXPECT_EQ(tile.mBoardAreaExchangeIndex, 0);
}

} // namespace
