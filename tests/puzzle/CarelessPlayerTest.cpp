#include "BoardTest.h"

#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"

#include <chrono>

namespace {

// Moves whatever comes under the finger, and taps special pieces.
struct CarelessPlayerTest : BoardTest {
    Xorshift Player{1}; // not the stage's
    int32_t Dice(int32_t sides) { return static_cast<int32_t>(Player.Next() % static_cast<uint32_t>(sides)); }

    void Act();
    void Play(int32_t board, int32_t seed, int32_t turns);
};

void CarelessPlayerTest::Act() {
    const PieceList specials = Game->Selection->GetCanUseSPPOs(), pieces = Game->Cells->GetPuzzleObjectsTouchable();
    if (!specials.IsEmpty() && Dice(4) == 0) {
        PuzzleObject* piece = specials[Dice(specials.Count())];
        const Vector2Int at = piece->mBoardPos;
        if (Tap(at)) Tap(at);
        return;
    }
    // Most swaps bring nothing; the hint makes up for them.
    const auto& hint = Game->Appeals->mAppealInfoBackup;
    if (hint && hint->TriggerPO && Dice(2)) {
        Swap(hint->TriggerPO->mBoardPos, hint->TriggerPOSwapPos - hint->TriggerPO->mBoardPos);
    } else if (!pieces.IsEmpty()) {
        Swap(pieces[Dice(pieces.Count())]->mBoardPos, MoveSearch::Offsets[Dice(8)]);
    }
}

void CarelessPlayerTest::Play(int32_t board, int32_t seed, int32_t turns) {
    SCOPED_TRACE(testing::Message() << "board " << board << ", seed " << seed);
    Player.SetSeed(seed);
    PuzzleUtil::SetRandomSeed(seed);
    Stage = New<PuzzleStageData>();
    Stage->MoveLimit = turns;
    Stage->Colornum = 3 + Dice(4);
    Load(board);
    Rest();
    for (int32_t turn = 0; turn < turns && !HasFailure(); ++turn) {
        Act();
        Rest();
        ASSERT_EQ(Faults(), "") << "after turn " << turn << "\n" << Drawing().View();
    }
}

// FUZZ_SECONDS asks for more.
TEST_F(CarelessPlayerTest, FindsNothing) {
    using Clock = std::chrono::steady_clock;
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const auto end = Clock::now() + std::chrono::duration<double>(seconds ? std::atof(seconds) : 1);
    const List<int32_t> boards = Boards();
    ASSERT_FALSE(boards.IsEmpty());
    for (int32_t game = 0; (game < boards.Count() || Clock::now() < end) && !HasFailure(); ++game)
        Play(boards[game % boards.Count()], game, 30);
}

} // namespace
