// The grill, which turns pieces into meat.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceStates.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
namespace Key = AddressableKeyEnum;

namespace {

constexpr int32_t mCreateBrownedMeatNum = 3; // number of pieces for each grill

} // namespace

// CanMakeMeat and ChooseMeat both use this list, so they agree on which pieces count.
PieceList Machines::PiecesForMeat() const { return mPG.Jams->GetCanChangeJammerPOs(PO_SIZE::X1Y1, false, false); }

// Enough pieces for one grill will do, even if several are waiting. Marks whose grill has gone
// don't count.
bool Machines::CanMakeMeat() const {
    return m_Grilled.Find([](const PieceMark& grill) { return grill.Get() != nullptr; }) &&
           PiecesForMeat().Count() >= mCreateBrownedMeatNum;
}

void Machines::MakeMeat() {
    m_IsMakingMeat = true;
    // ChooseMeat takes the chosen grills out of m_Grilled before the coroutine starts, so none of
    // them is served twice.
    mPG.Clock->Run(Grill(ChooseMeat()));
}

// Chooses pieces for the grills, first from the upper half of the board, and from the lowest row last. The grill that
// was ready last begins. A grill for which too few pieces are left waits for another turn.
List<Machines::Meal> Machines::ChooseMeat() {
    const RectInt& area = mPG.Cells->Phase().bi_plcableIdxArea;
    // Example: if the area's Min().y is 1 and its Max().y is 9, middle is 1 + 9 / 2 = 5. Rows from
    // 5 up then have rank 0, rows 2 to 4 rank 1, and row 1 rank 2.
    const int32_t lowest = area.Min().y, middle = lowest + (area.Max().y - lowest + 1) / 2;
    const auto rank = [&](const PuzzleObject* piece) {
        return piece->mBoardPos.y == lowest ? 2 : piece->mBoardPos.y >= middle ? 0 : 1;
    };
    const PieceList shuffled = PuzzleUtil::Shuffle(PiecesForMeat());
    List<PieceMark> pieces = List<PieceMark>::Empty();
    // One pass for each rank over the shuffled list keeps the order random within a rank.
    for (int32_t wanted = 0; wanted < 3; ++wanted)
        for (PuzzleObject* piece : shuffled)
            if (rank(piece) == wanted) pieces.Add(PieceMark(*piece));

    List<Meal> meals = List<Meal>::Empty();
    // Grills that have gone must be dropped first, or they would use up pieces below.
    m_Grilled.RemoveIf([](const PieceMark& grill) { return !grill.Get(); });
    int32_t taken = 0;
    // Example: with 7 pieces and three grills, taken goes from 0 to 3 to 6. A third meal would
    // need 9 pieces, so that grill stays in m_Grilled.
    for (; !m_Grilled.IsEmpty() && taken + mCreateBrownedMeatNum <= pieces.Count(); taken += mCreateBrownedMeatNum) {
        Meal& meal = meals.Add({.Grill = m_Grilled.Last()});
        m_Grilled.RemoveAt(m_Grilled.Count() - 1);
        for (int32_t i = 0; i < mCreateBrownedMeatNum; ++i) meal.Pieces.Add(pieces[taken + i]);
    }
    return meals;
}

// Takes the meals by value, since they must outlast the waits.
Steps<float> Machines::Grill(List<Meal> meals) {
    constexpr float Cooking = 0.33333334f, Flight = 0.5f, Apart = 0.06666667f, Breaking = 0.6f;
    float wait = Cooking;
    for (const Meal& meal : meals) {
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_411);
        if (PuzzleObject* grill = meal.Grill.Get()) grill->ChangeAnime(GimmickAnime::ACT, {}, true);
        // Runs later from the clock, so it holds its own copy of the meal and checks again that
        // the grill and pieces still exist.
        const auto scatter = [meal] {
            PuzzleObject* grill = meal.Grill.Get();
            for (const PieceMark& mark : meal.Pieces)
                if (const PuzzleObject* piece = mark.Get(); piece && grill)
                    PieceEffects::MakeCookiePotScatterEffect(*grill, "piece_grilled_meat", piece->localPosition, Flight,
                                                             0.15f);
        };
        mPG.Clock->AddPuzzleInvoke(wait, {&mPG, scatter});
        wait += Apart;
    }
    // Waits until the last flight has landed. For two meals the scatters start at 0.33 and 0.4
    // seconds, and the wait is 0.47 + 0.5 - 0.07 = 0.9 seconds.
    co_yield wait + Flight - Apart;
    for (const Meal& meal : meals) {
        PuzzleObject* grill = meal.Grill.Get();
        // A piece may have gone or begun to move since it was chosen. It is then skipped, and no
        // other takes its place.
        for (const PieceMark& mark : meal.Pieces)
            if (PuzzleObject* piece = mark.Get(); piece && piece->IsStay())
                piece->OnChangeKindRequest({.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), piece->mBoardPos,
                                                   PuzzleUtil::GetCrushUniqueNumber()},
                                            .Kind = PO_KIND::BROWNED_MEAT,
                                            .mCrushReason = CRUSHREASON::NONE});
        if (grill) grill->ChangeAnime(GimmickAnime::END, {}, true);
    }
    mPG.Tick->ClearStopFlag();
    co_yield Breaking;
    for (const Meal& meal : meals)
        if (PuzzleObject* grill = meal.Grill.Get()) PieceStates::Remove(*grill, 0);
    // Cleared last, so that IsMakingMeat also covers the time in which the grills break.
    m_IsMakingMeat = false;
}
