/*
 * Checks which pieces full cookie pots turn purple. Scatter empties the hit points of the pots by
 * hand instead of playing matches, sets them off together and waits until the board rests. The
 * tests then compare the drawing, in which crates and pots appear as question marks.
 */
#include "puzzle/gimmicks/CookiePots.h"

#include "ActorsTest.h"
#include "core/define/PieceKind.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

struct CookiePotsTest : ActorsTest {
    void Scatter() {
        for (PuzzleObject* pot : Game->Cells->GetPuzzleObjects(K::SEED_MAKER, PO_LAYER::NORMAL)) {
            pot->mHp = 0;
            Game->Pots->AddFull(*pot);
        }
        Game->Pots->SelectAndScatterCookiePot();
        EXPECT_FALSE(Game->Pots->IsAnyWaiting());
        RunUntil([&] { return !Game->Pots->IsProcessing(); });
        Rest();
        EXPECT_EQ(Faults(), "");
    }
};

// Each pot changes three pieces, and no piece is changed twice.
TEST_F(CookiePotsTest, TurnPiecesPurple) {
    // Crates separate the pieces, and the bomb makes sure that there is always a move.
    const struct {
        const char *What, *Board, *Then;
    } cases[] = {
        {"all that there are", "gXoX*XS", "p?p?*??"},
        {"three at most", "gXoX*XSXwXb", nullptr},
        {"not what has their colour, is special or is held", "pXCX*XSXW", "p?g?*???W"},
    };
    for (const auto& [what, board, then] : cases) {
        SCOPED_TRACE(what);
        Draw(Text(board) + "\n\nS = seed_maker\nX = woodbox1\nC = color_g chain1");
        Scatter();
        // Where four pieces could be chosen, it is open which three are, so such a case has no
        // drawing and only the purple ones are counted.
        if (then) EXPECT_EQ(Drawing(), then);
        else EXPECT_EQ(std::ranges::count(Drawing().View(), 'p'), 3);
        EXPECT_EQ(First(K::SEED_MAKER)->mHp, 3) << "it fills anew";
    }

    Draw("gXSX*XSXoXwXb\n\nS = seed_maker\nX = woodbox1");
    // Two pots could change six pieces, but only four are plain. If a pot took one that the other
    // had already taken, some piece could keep its colour.
    Scatter();
    EXPECT_EQ(Drawing(), "p???*???p?p?p") << "none is taken twice";
}

} // namespace
