/*
 * Checks which additional pieces a stage's spawn entries bring while the board refills. A test
 * puts an entry into a group of the stage, draws a board, lets it come to rest and counts the
 * pieces of that kind. The entry has to be in place before Draw, since pieces may come from then
 * on.
 */
#include "puzzle/board/Refill.h"

#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageScore.h"

namespace {

using namespace Define::Puzzle;

struct RefillTest : BoardTest {
    int32_t Count(PO_KIND kind) const { return Game->Cells->GetPuzzleObjects(kind, PO_LAYER::NORMAL).Count(); }
};

// Fills an empty board, and counts the additional pieces that the stage defines.
TEST_F(RefillTest, StagesLimitWhatComes) {
    const struct {
        const char* What;
        PuzzleStageData::SPSpawnData Entry;
        // Both bounds are included. Entries that work by chance get a wide range, because the
        // number of pieces differs from game to game.
        int32_t Least, Most;
    } cases[] = {
        {"two at a time", {PO_KIND::DOLL_A, PO_SPAWN_KIND::LIMIT, 2, 0}, 2, 2},
        {"three at a time, one in the stage", {PO_KIND::DOLL_A, PO_SPAWN_KIND::LIMIT, 3, 1}, 1, 1},
        {"large ones fit too", {PO_KIND::DOLL_A_X2Y2, PO_SPAWN_KIND::LIMIT, 1, 0}, 1, 1},
        {"by chance", {PO_KIND::DOLL_A, PO_SPAWN_KIND::RATIO, 0, 0, 100}, 1, 20},
        {"by chance, but at most one", {PO_KIND::DOLL_A, PO_SPAWN_KIND::RATIO, 1, 0, 1000}, 1, 1},
        {"boxes only on a full board", {PO_KIND::PCBOX1, PO_SPAWN_KIND::RATIO, 0, 0, 100000}, 0, 21},
    };
    for (const auto& [what, entry, least, most] : cases) {
        SCOPED_TRACE(what);
        const auto group = New<PuzzleStageData::SPSpawnDataGroup>();
        group->SPSpawnDatas.Add(New<PuzzleStageData::SPSpawnData>(entry));
        Stage->mSPSpawnDataGroups = {group};
        Draw("xxxxxx\nxxxxxx\nxxxxxx\nxxxxxx\nxxxxxx\nxxxxx*\n\nx = keep_out");
        Rest();
        EXPECT_GE(Count(entry.Kind), least);
        EXPECT_LE(Count(entry.Kind), most);
        EXPECT_FALSE(Drawing().Contains(".")) << Drawing().View();
        EXPECT_EQ(Faults(), "");
    }
}

// The definition is used for several games, so a game must not change it.
TEST_F(RefillTest, PointsBringPiecesInEachPlay) {
    const auto group = New<PuzzleStageData::SPSpawnDataGroup>();
    Stage->mSPSpawnDataGroups = {group};
    for (const PO_KIND kind : {PO_KIND::DOLL_A, PO_KIND::DOLL_A_X2Y2}) {
        // Allows five at a time but two per play, with one due for each 1000 points.
        group->SPSpawnDatas = {
            New<PuzzleStageData::SPSpawnData>(PuzzleStageData::SPSpawnData{kind, PO_SPAWN_KIND::SCORE, 5, 2, 0, 1000})};
        for (int32_t play = 0; play < 2; ++play) {
            Draw(".....\n.....\n.....\n.*...\n.....");
            Rest();
            EXPECT_EQ(Count(kind), 0);
            // 3100 points would be enough for three pieces, so the limit of two per play decides.
            Game->Score->AddScore(3100);
            // Two taps set off the bomb at column 2, row 2 from the bottom, and the gaps it leaves
            // let the pieces come in.
            Tap({2, 2});
            Tap({2, 2});
            Rest();
            EXPECT_EQ(Count(kind), 2) << "and no more in a play";
        }
    }
}

} // namespace
