/*
 * Checks which match is found for a piece when several shapes overlap, and which piece triggers
 * it. Each case draws a small board and asks CheckPOMatch twice about the same piece: first for
 * that piece alone, then with allmatch, which may name another piece of the match as its trigger.
 */
#include "puzzle/board/Matching.h"

#include "BoardTest.h"
#include "puzzle/pieces/PuzzleObject.h"

namespace {

using namespace Define::Puzzle;
using Kind = MATCH_KIND;
using Shape = APPEAL_KIND;
using Step = Matching::CHECKPOKIND;

struct MatchingTest : BoardTest {};

// The bomb makes sure that there is a move, so that the board stays as drawn.
TEST_F(MatchingTest, TheStrongestMatchOfAPieceCounts) {
    // Positions count from 1, with x to the right and y upwards, so {1, 1} is the first letter of
    // the last row drawn. In the first case the piece there has just one equal neighbour, hence no
    // match.
    const struct {
        const char* Drawing;
        Vector2Int At;
        Kind Is;
        // In a row of three, H_R is the leftmost piece, whose partners are to its right, and H_L
        // is the rightmost. In a column it is the other way round: V_D is the lowest piece and V_U
        // the highest.
        Shape Seen = Shape::NONE;
        // Counts the whole match, even beyond its named shape: six in a row are a FIFTH with 6
        // pieces, and a square with a row through it has 5.
        int32_t Pieces = 0;
        Vector2Int Trigger{}; // the piece at which the match is triggered
        // Restricts the kinds that are looked for. Four in a row are nothing in STEP1_SP_ONLY_1,
        // and five in a row count as a FORTH_H in STEP2_SP_ONLY_2, still with five pieces.
        Step Looks = Step::NORMAL;
    } cases[] = {
        {"*bgb\nwwgw", {1, 1}, Kind::NONE},
        {"*bgb\nwwwg", {1, 1}, Kind::THREE, Shape::THREE_H_R, 3, {1, 1}},
        {"*bgb\nwwwg", {2, 1}, Kind::THREE, Shape::THREE_H_C, 3, {2, 1}},
        {"*bgb\nwwwg", {3, 1}, Kind::THREE, Shape::THREE_H_L, 3, {3, 1}},
        {"*w\nbw\ngw", {2, 1}, Kind::THREE, Shape::THREE_V_D, 3, {2, 1}},
        {"*w\nbw\ngw", {2, 3}, Kind::THREE, Shape::THREE_V_U, 3, {2, 3}},
        {"*bgbg\nwwwwg", {2, 1}, Kind::FORTH_H, Shape::FORTH_H_L, 4, {3, 1}},
        {"*bgbg\nwwwwg", {3, 1}, Kind::FORTH_H, Shape::FORTH_H_R, 4, {3, 1}},
        {"*bgbg\nwwwwg", {1, 1}, Kind::FORTH_H, Shape::NONE, 4, {3, 1}},
        {"*bgbg\nwwwwg", {1, 1}, Kind::NONE, Shape::NONE, 0, {}, Step::STEP1_SP_ONLY_1},
        {"*bgbgb\nwwwwwg", {2, 1}, Kind::FIFTH, Shape::FIFTH_H, 5, {3, 1}},
        {"*bgbgb\nwwwwwg", {2, 1}, Kind::FORTH_H, Shape::FORTH_H_L, 5, {3, 1}, Step::STEP2_SP_ONLY_2},
        {"*bgbgb\nwwwwww", {1, 1}, Kind::FIFTH, Shape::FIFTH_H, 6, {4, 1}},
        {"wbg\nwg*\nwww", {1, 1}, Kind::THREE_THREE, Shape::FIFTH_L_LD, 5, {1, 1}},
        {"bwg\ngw*\nwww", {2, 1}, Kind::THREE_THREE, Shape::FIFTH_T_D, 5, {2, 1}},
        {"bwg\nwww\ngw*", {2, 2}, Kind::THREE_THREE, Shape::FIFTH_CR, 5, {2, 2}},
        {"*wwb\ngwwg", {2, 1}, Kind::SQUARE, Shape::SQUARE_RU, 4, {2, 1}},
        {"*wwb\ngwwg", {3, 2}, Kind::SQUARE, Shape::SQUARE_LD, 4, {3, 2}},
        {"wwb*g\ngwwwb", {2, 1}, Kind::THREE, Shape::THREE_H_R, 3, {2, 1}},
        {"wwb*g\nwwwgb", {2, 1}, Kind::SQUARE, Shape::SQUARE_LU, 5, {2, 1}}, // includes the whole row
        {"b-*\n---", {2, 1}, Kind::NONE},                                    // special pieces don't match
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.Drawing << " at " << one.At.x << ", " << one.At.y);
        Draw(one.Drawing);
        // If the board had changed after drawing, the positions in the table would mean other
        // pieces, so the test stops here.
        ASSERT_EQ(Drawing(), one.Drawing);
        Game->Matches->ClearMarks();
        PuzzleObject* piece = At(one.At.x, one.At.y);
        const auto find = [&](bool isAll) {
            return Game->Matches->CheckPOMatch(piece, {.allmatch = isAll, .initial = true, .checkkind = one.Looks});
        };
        const Shared<MatchInfo> match = find(false);
        EXPECT_EQ(match ? match->matchkind : Kind::NONE, one.Is);
        // No match is reported as null, which leaves nothing more to compare.
        if (!match) continue;
        EXPECT_EQ(match->appealSpKind, one.Seen);
        EXPECT_EQ(match->matchedPOs.Count(), one.Pieces);
        // A search for one piece names that piece as the trigger, wherever it lies in the match.
        EXPECT_EQ(match->triggerPO, piece);
        // With allmatch, the trigger belongs to the match as a whole: in a row of four it is {3,
        // 1}, whether the search began at x = 1, 2 or 3.
        EXPECT_EQ(find(true)->triggerPO->mBoardPos, one.Trigger);
    }
}

} // namespace
