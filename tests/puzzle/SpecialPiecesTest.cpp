#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageScore.h"

#include <cstring>

namespace {

using namespace Define::Puzzle;

// Fires special pieces in the middle of a board full of crates. The crates stay in place and show how often they were
// hit.
struct SpecialPiecesTest : BoardTest {
    // Fills nine rows and columns with crates, and puts these pieces into the middle row from the fifth column on.
    void Surround(const std::string& pieces) {
        std::string drawing;
        for (int y = 0; y < 9; ++y)
            drawing += "XXXX" + (y == 4 ? pieces : "") + std::string("XXXXX", y == 4 ? 5 - pieces.size() : 5) + "\n";
        Draw(drawing + "\nX = woodbox3\n");
        Rest();
    }
    int32_t HitsAt(int32_t x, int32_t y) const {
        return static_cast<int32_t>(PO_KIND::WOODBOX3) - static_cast<int32_t>(At(x, y)->GetKind());
    }
};

TEST_F(SpecialPiecesTest, HitWhatTheyReachOnce) {
    using Reach = bool (*)(int32_t dx, int32_t dy);
    const Reach row = [](int32_t, int32_t dy) { return dy == 0; }, column = [](int32_t dx, int32_t) { return dx == 0; },
                cross = [](int32_t dx, int32_t dy) { return dx == 0 || dy == 0; };
    const struct {
        const char* Pieces;
        Reach IsHit; // relative to the last piece
    } cases[] = {
        {"-", row},
        {"!", column},
        {"*", [](int32_t dx, int32_t dy) { return std::max(std::abs(dx), std::abs(dy)) <= 2; }},
        {"--", cross},
        {"!-", cross},
        {"-*", [](int32_t dx, int32_t dy) { return std::min(std::abs(dx), std::abs(dy)) <= 1; }},
        {"**", [](int32_t dx, int32_t dy) { return std::max(std::abs(dx), std::abs(dy)) <= 4; }},
        {"WB", [](int32_t, int32_t) { return true; }},
    };
    for (const auto& [pieces, isHit] : cases) {
        SCOPED_TRACE(pieces);
        Surround(pieces);
        const int32_t last = static_cast<int32_t>(std::strlen(pieces)) + 4;
        if (last == 5) {
            Tap({5, 5});
            Tap({5, 5}); // the first tap only selects the piece
        } else {
            Swap({5, 5}, {1, 0});
        }
        Rest();
        for (int32_t x = 1; x <= 9; ++x)
            for (int32_t y = 1; y <= 9; ++y)
                if (At(x, y)) EXPECT_EQ(HitsAt(x, y), isHit(x - last, y - 5)) << x << ", " << y;
    }
}

TEST_F(SpecialPiecesTest, AreMadeByLongMatchesAndShapes) {
    const struct {
        const char* Drawing;
        Vector2Int From, Step;
        PO_KIND Made;
    } cases[] = {
        {"bbwb\nwwgw", {3, 2}, {0, -1}, PO_KIND::ROCKET_V}, // at a right angle to the match
        {"wb\ngw\nwb\nwb", {2, 3}, {-1, 0}, PO_KIND::ROCKET_H}, {"wbg\nwwb\ngww", {2, 2}, {-1, -1}, PO_KIND::BOMB},
        {"wgw\nwwb", {3, 2}, {-1, 0}, PO_KIND::BOOMERANG},      {"bbwbb\nwwgww", {3, 2}, {0, -1}, PO_KIND::HORN_W},
        {"bbgbb\nggwgg", {3, 2}, {0, -1}, PO_KIND::HORN_G},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.Drawing);
        Draw(one.Drawing);
        Rest();
        ASSERT_EQ(Drawing(), one.Drawing);
        ASSERT_TRUE(Swap(one.From, one.Step));
        const Vector2Int to = one.From + one.Step;
        RunUntil([&] { return At(to.x, to.y) && At(to.x, to.y)->GetKind() == one.Made; });
        Rest();
        EXPECT_EQ(Faults(), "");
    }
}

// A horn takes the colour of the piece with which it is swapped.
TEST_F(SpecialPiecesTest, AHornClearsItsColor) {
    Draw(
        "XgXoX\n"
        "XgWoX\n"
        "oXXXg\n"
        "\n"
        "X = woodbox1");
    Rest();
    Swap({3, 2}, {-1, 0});
    Frames(180, 1 / 60.0f);
    EXPECT_EQ(Game->Score->mCrushNums[static_cast<int32_t>(PO_KIND::COLOR_G)], 3);
    EXPECT_EQ(Game->Score->mCrushNums[static_cast<int32_t>(PO_KIND::COLOR_O)], 0);
}

} // namespace
