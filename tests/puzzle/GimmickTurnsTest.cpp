/*
 * Lets gimmicks act on small drawn boards and compares the boards, goals and input afterwards. The
 * usual path is to set a goal, draw the board, let it rest and then hit a cell, which also asks
 * for the check at the end of a turn and waits until all effects are over. Some gimmicks act
 * during the first rest already, because they drop out of the board. Cells count from 1 at the
 * lower left, and the rows of # above and _ below a drawing aren't part of the board.
 */
#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/Matching.h"
#include "puzzle/gimmicks/Blindfolds.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"

using namespace Define::Puzzle;
using K = PO_KIND;
using Goal = PO_CONDITION_KIND;

namespace {

// Tests what gimmicks do at the end of a turn. These boards get no new pieces, so that the drawings show which ones are
// gone.
struct GimmickTurnsTest : BoardTest {
    // Replaces the goals of the stage by a single phase, and is called before Draw. The second
    // goal is out of reach on these boards, so that reaching the first one doesn't win the stage
    // and end the test early.
    void Want(Goal kind, int32_t number) {
        const auto goal = New<PuzzleStageData::ClearConditionData>();
        goal->ConditionKind = kind;
        goal->NeedNum = number;
        const auto never = New<PuzzleStageData::ClearConditionData>();
        never->ConditionKind = Goal::COLOR_GRAY;
        never->NeedNum = 1000;
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        phase->mClearConditions = {goal, never};
        Stage->mNewClearConditions = {phase};
    }

    // Hits the piece on the normal layer and plays the end of a turn. The cell must not be empty.
    // As no move is made, the check of the turn has to be requested by hand, after the crush has
    // had time to begin.
    void Hit(Vector2Int cell, int32_t damage = 1) {
        PuzzleObject* piece = At(cell.x, cell.y);
        piece->OnCrushRequest({.By = {Game->Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), cell,
                                      PuzzleUtil::GetCrushUniqueNumber()},
                               .mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT,
                               .mCrushPos = cell,
                               .mCrushDamage = damage});
        Frames();
        Game->Turns->mTurnProcessCheckRequest = true;
        Rest();
    }

    // Counts pieces and not cells, so a machine of 2 by 2 is one.
    int32_t Count(K kind) { return Game->Cells->GetPuzzleObjects(kind, PO_LAYER::NORMAL).Count(); }
};

// Draws each board before and after the turn.
TEST_F(GimmickTurnsTest, AFullLeverLetsAllBallistasShoot) {
    // In the first case, the shot clears the cells 2 to 7 of the middle row, and the six pieces
    // above fall into them. In the second, it clears the two cells above the ballista, and a piece
    // from the column beside slides in. In the third, the chained piece stays, while those on both
    // sides of it go.
    const struct {
        const char *What, *Before, *After;
    } cases[] = {
        {"over the whole row",
         "#######\n"
         "gbgbgbg\n"
         "Rwowowo\n"
         "ggbggoL",
         "g......\n"
         "?bgbgbg\n"
         "ggbggo?"},
        {"only upwards",
         "#####\n"
         "gbgbg\n"
         "bowob\n"
         "owUwg\n"
         "Lgogg",
         "gb..g\n"
         "bobob\n"
         "ow?wg\n"
         "?gogg"},
        {"from both sides, through what holds a piece",
         "#######\n"
         "gbgbgbg\n"
         "RwocowA\n"
         "ggbggoL",
         "g..b..g\n"
         "?bgwgb?\n"
         "ggbggo?"},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.What);
        Draw(Text(row.Before) +
             "\nR = ballista_r\nA = ballista_l\nU = ballista_u\nL = ballista_lever\nc = chain1 color_w");
        Rest();
        const Text before = Drawing();
        const Vector2Int lever = Game->Cells->GetPuzzleObjects(K::BALLISTA_LEVER, PO_LAYER::NORMAL).First()->mBoardPos;
        // A lever needs 3 hits. After 2 nothing may have changed, and the third one lets the
        // ballistas shoot.
        Hit(lever, 2);
        EXPECT_EQ(Drawing(), before) << "it has not been pulled";
        Hit(lever);
        EXPECT_EQ(Drawing(), row.After) << Drawing().View();
        EXPECT_EQ(Faults(), "");
        EXPECT_EQ(At(lever.x, lever.y)->mHp, 3) << "it begins anew";
    }
}

// The ballistas shoot again in the same turn, and the levers start again.
TEST_F(GimmickTurnsTest, ALeverThatTheShotsFillLetsThemShootAgain) {
    Draw(
        "########\n"
        "gbgbgb\n"
        "owowow\n"
        "RgbgbL\n"
        "ogbgbL\n"
        "R = ballista_r\n"
        "L = ballista_lever");
    Rest();
    // One more hit fills the upper lever. The hit of 3 fills the lower one, the shot through row 2
    // then strikes the upper one, and that causes the second shot. Columns 2 to 5 lose two pieces
    // each, and the top pieces of columns 1 and 6 slide into the gaps.
    At(6, 2)->mHp = 1;
    Hit({6, 1}, 3);
    EXPECT_EQ(Drawing(),
              "......\n"
              "og..bw\n"
              "?bgbg?\n"
              "ogbgb?")
        << "the row is shot at twice";
    for (const int32_t y : {1, 2}) EXPECT_EQ(At(6, y)->mHp, 3);
    EXPECT_EQ(Faults(), "");
}

TEST_F(GimmickTurnsTest, AGrillMakesMeatAndBreaks) {
    Draw(
        "#######\n"
        "gbgbgbg\n"
        "owGGowo\n"
        "gbGGgbg\n"
        "ggbggob\n"
        "G = grill_machine");
    Rest();
    // The grill also needs 3 hits. After 2 there is no meat yet, and the third one makes three
    // pieces of it and removes the grill.
    Hit({3, 2}, 2);
    EXPECT_EQ(Count(K::BROWNED_MEAT), 0);
    Hit({3, 2});
    ASSERT_EQ(Count(K::BROWNED_MEAT), 3);
    for (const PuzzleObject* meat : Game->Cells->GetPuzzleObjects(K::BROWNED_MEAT, PO_LAYER::NORMAL))
        EXPECT_GT(meat->mBoardPos.y, 1) << "it comes to the upper rows first";
    EXPECT_EQ(Count(K::GRILL_MACHINE), 0);
    EXPECT_EQ(Faults(), "");
}

TEST_F(GimmickTurnsTest, AGrillWaitsForEnoughPieces) {
    Draw(
        "####\n"
        "gGGb\n"
        "!GG*\n"
        "G = grill_machine");
    Rest();
    // The grill has all its hits, but there are just two pieces of a plain color beside it, too
    // few for three pieces of meat. It has to stay, and the board must still come to rest.
    Hit({2, 1}, 3);
    EXPECT_EQ(Count(K::GRILL_MACHINE), 1);
    EXPECT_EQ(Faults(), "");
}

// Pieces below the clouds can't be moved until then.
TEST_F(GimmickTurnsTest, CloudsGoWhenTheBinocularsAreFound) {
    Want(Goal::BINOCULAS, 1);
    Draw(
        "#######\n"
        "gbgbgbg\n"
        "owowBwo|KKK\n"
        "bgbgogb|KKK\n"
        "ggbggob\n"
        "    _\n"
        "B = binoculars\n"
        "K = cloud_3x2");
    Rest();
    // Clouds lie on the SPECIAL layer, where Count doesn't look.
    const auto clouds = [this] { return Game->Cells->GetPuzzleObjects(K::CLOUD_3x2, PO_LAYER::SPECIAL).Count(); };
    EXPECT_FALSE(Game->Input->HasInput(At(2, 2)));
    EXPECT_TRUE(Game->Input->HasInput(At(6, 2)));
    // Each hit removes the piece at the bottom of column 5, so the binoculars fall from row 3 to
    // row 2 and then to the exit below row 1. Only then do the clouds go.
    Hit({5, 1});
    EXPECT_EQ(clouds(), 1);
    Hit({5, 1});
    EXPECT_EQ(clouds(), 0);
    EXPECT_TRUE(Game->Input->HasInput(At(2, 2)));
    EXPECT_EQ(Faults(), "");
}

TEST_F(GimmickTurnsTest, TheCannonFiresForEachBall) {
    Draw(
        "#######\n"
        "gbgbgbg\n"
        "owowowo\n"
        "gbgbgbg\n"
        "owowowo\n"
        "NNgbgbg\n"
        "NNbggCC\n"
        "     __\n"
        "C = neko_cannon_ball\n"
        "N = neko_cannon");
    EXPECT_FALSE(Game->Gadgets->SetCannonTarget({2, 2})) << "at itself";
    EXPECT_FALSE(Game->Gadgets->SetCannonTarget({3, 9})) << "off the board";
    // The target has to be set before the board rests, because the balls lie on the exits and the
    // cannon fires as soon as they drop out. The two shots take 10 of the 36 other pieces.
    EXPECT_TRUE(Game->Gadgets->SetCannonTarget({2, 5}));
    Rest();
    EXPECT_EQ(Drawing(),
              ".......\n"
              "...gobg\n"
              "..bbgwo\n"
              "owowobg\n"
              "??gbgwo\n"
              "??bggbg")
        << Drawing().View();
    EXPECT_EQ(Faults(), "");
}

TEST_F(GimmickTurnsTest, AllBerriesOfTheBoardAreWanted) {
    // A goal of 0 stands for all berries on the board: two bushes of 6 and one of 12 make 24. A
    // hit of 3 on the large one leaves 21.
    Want(Goal::BERRY_BUSH, 0);
    Draw(
        "gbgbgb\n"
        "BBCCEE\n"
        "BBCCEE\n"
        "ggbggo\n"
        "B = berry_bush\n"
        "C = berry_bush\n"
        "E = berry_bush12");
    Rest();
    EXPECT_EQ(Game->Goals->Left(Goal::BERRY_BUSH), 24);
    Hit({5, 2}, 3);
    EXPECT_EQ(Game->Goals->Left(Goal::BERRY_BUSH), 21);
}

TEST_F(GimmickTurnsTest, RedBirdsEnchantPieces) {
    Want(Goal::WISPFINCH_RED, 5);
    Draw(
        "#######\n"
        "gbgbgbg\n"
        "owowowo\n"
        "bgbgbgb\n"
        "ggbggRR\n"
        "     __\n"
        "R = wispfinch_red");
    // Both birds lie on exits and leave during this rest. Each turns one piece into a special one,
    // and there were none before. The goal of 5 isn't reached by them.
    Rest();
    int32_t specials = 0;
    for (const PuzzleObject* piece : Game->Cells->mPObjList) specials += piece->IsSP();
    EXPECT_EQ(specials, 2) << Drawing().View();
    EXPECT_EQ(Faults(), "");
}

TEST_F(GimmickTurnsTest, ACoverSlidesToTheLeftAndComesInAgainAtTheRight) {
    Want(Goal::SNOUTLE, 5);
    Draw(
        "gbgbgb\n"
        "owowow|  CC\n"
        "bgbgbg|  CC\n"
        "ggbggo\n"
        "C = cover_act1_x2y2");
    Rest();
    const PuzzleObject* cover = At(3, 2, PO_LAYER::OVERLAY2);
    // The cover is two cells wide and moves by its width: from column 3 to 1, then in again at 5,
    // the last place on a board of six columns, and back to 3. The pieces below it can't be moved
    // wherever it is.
    for (const int32_t x : {1, 5, 3}) {
        EXPECT_FALSE(Game->Input->HasInput(At(cover->mBoardPos.x, 2)));
        Game->Gadgets->CheckActionPOMove();
        Rest();
        EXPECT_EQ(cover->mBoardPos, Vector2Int(x, 2));
        EXPECT_EQ(Faults(), "");
    }
}

TEST_F(GimmickTurnsTest, BlindfoldsHideWhatLiesBelowUntilTheCleanerHasSweptThem) {
    Want(Goal::BLINDFOLDER, 2);
    Draw(
        "gbgbgb\n"
        "owowow\n"
        "gFgbFb\n"
        "owowow\n"
        "CCgbgb\n"
        "CCowow\n"
        "F = blindfolder\n"
        "C = cleaner");
    Rest();
    // Each blindfolder that is hit throws one blindfold. The goal counts those that are swept
    // away, not those that are thrown, so it isn't reached yet.
    Hit({2, 4});
    Hit({5, 4});
    EXPECT_EQ(Game->Blindfold->Count(), 2);
    int32_t hidden = 0;
    for (PuzzleObject* piece : Game->Cells->mPObjList) {
        hidden += Game->Blindfold->IsHidden(*piece);
        if (Game->Blindfold->IsHidden(*piece)) EXPECT_FALSE(Game->Input->HasInput(piece));
    }
    EXPECT_GT(hidden, 1);
    EXPECT_FALSE(Game->Goals->IsReached(Goal::BLINDFOLDER));

    // Five hits start the cleaner. It removes both blindfolds, which reaches the goal of 2, and so
    // it leaves the board.
    Hit({1, 1}, 5);
    EXPECT_EQ(Game->Blindfold->Count(), 0);
    EXPECT_TRUE(Game->Goals->IsReached(Goal::BLINDFOLDER));
    EXPECT_EQ(Count(K::CLEANER), 0) << "its work is done";
    EXPECT_EQ(Faults(), "");
}

// Additional hits have no effect, and neither have hits while the cleaner is working.
TEST_F(GimmickTurnsTest, ACleanerThatIsStillNeededBeginsAnew) {
    Want(Goal::BLINDFOLDER, 2);
    Draw(
        "gbgbgb\n"
        "owowow\n"
        "bgbgbg|  L\n"
        "ggbggo\n"
        "CCgbgb\n"
        "CCowow\n"
        "L = lesson_blindfold\n"
        "C = cleaner");
    Rest();
    // The blindfold lies at column 3 and row 4. It hides the cell one step to the right and one
    // up, but not the one two steps to the right.
    EXPECT_FALSE(Game->Input->HasInput(At(4, 5)));
    EXPECT_TRUE(Game->Input->HasInput(At(5, 5)));
    // The cleaner needs 5 hits, and the other 3 are lost: it begins again with 5 and not with 2.
    // It stays because only one of the two wanted blindfolds is gone.
    Hit({1, 1}, 8);
    EXPECT_EQ(Game->Blindfold->Count(), 0);
    EXPECT_TRUE(Game->Input->HasInput(At(4, 5)));
    ASSERT_EQ(Count(K::CLEANER), 1);
    EXPECT_EQ(At(1, 1)->mHp, 5);
}

// After the win, the cleaner would wait forever for the end of a turn.
TEST_F(GimmickTurnsTest, ACleanerRestsAfterTheWin) {
    Want(Goal::BLINDFOLDER, 2);
    Draw(
        "gbgbgb\n"
        "CCowow\n"
        "CCgbgb\n"
        "C = cleaner");
    Rest();
    // Set by hand, as if the win were certain already. The cleaner then keeps its 5 and doesn't
    // report that it is busy, so the flow of the stage can go on.
    Game->Flow->mClinchedWin = true;
    Hit({1, 1}, 5);
    EXPECT_EQ(At(1, 1)->mHp, 5);
    EXPECT_FALSE(Game->Gadgets->IsGimmickPerforming(true));
}

// Blindfolds are only announced if there is room for them.
TEST_F(GimmickTurnsTest, ABlindfoldWithoutRoomDoesNotKeepTheTurn) {
    Draw(
        "gbgF|XXXX\n"
        "gbgb|XXXX\n"
        "F = blindfolder\n"
        "X = block_group_0");
    Rest();
    const PuzzleObject* blindfolder = At(4, 2);
    // All cells are taken by the blocks, so there is no target. The throw must not be counted even
    // for a moment, which is why the test doesn't rest before it looks.
    Game->Blindfold->Throw(*blindfolder);
    EXPECT_EQ(Game->Blindfold->Count(), 0);
}

TEST_F(GimmickTurnsTest, TellsWhatMayBecomeSomethingElse) {
    Draw(
        "#####\n"
        "gb*bg\n"
        "owowX\n"
        "ggbgg|c\n"
        "c = chain1\n"
        "X = woodbox1");
    Rest();
    // Only the material distinguishes this piece from the one at (1,2). It rules the piece out as
    // a single cell, with or without specials.
    At(2, 3)->mMaterialID = 1;
    const JammerChanges& jams = *Game->Jams;
    // The last argument of CanJammerChangeForm lets special pieces count too, which makes a
    // difference only for the bomb. A cell outside the board gives false.
    const struct {
        const char* What;
        Vector2Int Cell;
        bool CanChange, CanChangeWithSpecials;
    } cases[] = {{"a colour", {1, 2}, true, true},        {"a bomb", {3, 3}, false, true},
                 {"a material", {2, 3}, false, false},    {"a crate", {5, 2}, false, false},
                 {"a chained one", {1, 1}, false, false}, {"nothing", {9, 9}, false, false}};
    for (const auto& [what, cell, canChange, canChangeWithSpecials] : cases) {
        EXPECT_EQ(jams.CanJammerChangeForm(cell.x, cell.y, false), canChange) << what;
        EXPECT_EQ(jams.CanJammerChangeForm(cell.x, cell.y, true), canChangeWithSpecials) << what;
    }
    // Gives the cells in the order of the result, so the comparisons below also check that order.
    // Squares with the chained piece at (1,1) or the crate at (5,2) are missing, but the one from
    // (1,2) is there although it holds the material.
    const auto places = [](const PieceList& pieces) {
        List<Vector2Int> cells = List<Vector2Int>::Empty();
        for (const PuzzleObject* piece : pieces) cells.Add(piece->mBoardPos);
        return cells;
    };
    // Given by their lower left cells. Pieces that carry a material may be included here.
    EXPECT_EQ(places(jams.GetCanChangeJammerPOs(PO_SIZE::X2Y2, true, false)),
              List<Vector2Int>({{1, 2}, {2, 1}, {2, 2}, {3, 1}, {3, 2}}));
    // Here the last argument means that a square must contain a special piece. Only the squares
    // from (2,2) and (3,2) cover the bomb at (3,3).
    EXPECT_EQ(places(jams.GetCanChangeJammerPOs(PO_SIZE::X2Y2, true, true)), List<Vector2Int>({{2, 2}, {3, 2}}));
    // The list begins with column 1 at index 0, so index 2 is the column of the bomb: one special
    // piece above two normal ones.
    const auto columns = jams.GetCanChangeJammerColumnDatas();
    ASSERT_EQ(columns.Count(), 5);
    EXPECT_EQ(columns[2].canChangeSPCount, 1);
    EXPECT_EQ(columns[2].canChangeNormalCount, 2);
}

} // namespace
