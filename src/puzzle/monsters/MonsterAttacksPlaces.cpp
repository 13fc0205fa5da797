// The attacks of monsters that add pieces to the board, or use the pieces that are there.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/AttackTargets.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
using namespace AttackSteps;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

namespace {

// The kinds that Orelize takes as stones to spread from. Orelize and changeOre create ORE_ATK_02,
// so the stones of one attack can feed a later one.
const List<K>& Ores() {
    static const List<K> kinds = {K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_02, K::ORE_EXISTENCE_03, K::ORE_EXISTENCE_04,
                                  K::ORE_EXISTENCE_05, K::ORE_EXISTENCE_06, K::ORE_NONE_01,      K::ORE_NONE_02,
                                  K::ORE_NONE_03,      K::ORE_NONE_04,      K::ORE_NONE_05,      K::ORE_NONE_06,
                                  K::ORE_ATK_02};
    return kinds;
}

// Starts the cover animation of the pieces gathered in the placement's list, then empties the list
// so that the next call doesn't start them again.
void CoverAnimeStart(const PuzzleGame& game) {
    PieceList& changed = game.Placement->mTempCoverChangeList;
    for (PuzzleObject* piece : changed) piece->CoverAnimeStart();
    changed.Clear();
}

} // namespace

// Strikes blocks of four pieces, one after the other.
float MonsterAttacks::ThunderBreath() {
    int32_t left = Power();
    float delay = 0;
    // The covers come only after a delay, so the board doesn't show yet which pieces are hit. This
    // set remembers them and keeps two blocks from sharing a piece.
    Set<Vector2Int> taken = Set<Vector2Int>::Empty();
    for (const PuzzleObject* anchor :
         PuzzleUtil::Shuffle(mPG.Jams->GetCanChangeJammerPOs(PO_SIZE::X2Y2, true, false))) {
        if (left <= 0) break;
        PieceList block = PieceList::Empty();
        for (const Vector2Int step : IDX_X2Y2)
            if (PuzzleObject* piece = mPG.Cells->GetPuzzleObject(anchor->mBoardPos + step, PO_LAYER::NORMAL);
                piece && IsBare(*piece) && !taken.Contains(piece->mBoardPos))
                block.Add(piece);
        if (block.Count() < 4) continue;
        --left;
        for (PuzzleObject* piece : block) {
            taken.Add(piece->mBoardPos);
            Later(*piece, delay + 0.3f, [](PuzzleObject& hit) {
                if (Cover(hit, K::PARALYSIS, Holds)) Hold(hit, 0.5f);
            });
        }
        Later(mPG, delay, [this, at = anchor->mBoardPos] { Show(mPG, Key::EfcThunderBreath, at, PO_SIZE::X2Y2); });
        delay += 0.25f;
    }
    // The delay has already moved on past the last strike. With three blocks, the strikes come at
    // 0, 0.25 and 0.5, the last covers at 0.8, and the result is 0.75 + 0.8 = 1.55. It is 0 if no
    // block was complete.
    return delay > 0 ? delay + 0.8f : 0;
}

// Places slimes below the pieces, preferably where the player wants to break something.
float MonsterAttacks::Slimes(K kind) {
    List<Vector2Int> places = mPG.Placement->GetCanMakePlaces({PO_LAYER::UNDERLAY}, PO_SIZE::X2Y2, false);
    const auto any = [this](Vector2Int place, auto test) {
        return std::ranges::any_of(IDX_X2Y2, [&](Vector2Int step) {
            return test(mPG.Cells->GetPuzzleObject(place + step, PO_LAYER::NORMAL));
        });
    };
    // Keeps only places whose four cells all hold a movable piece. The search below relies on
    // this, as its test reads the pieces without a null check.
    places.RemoveIf(
        [&](Vector2Int place) { return any(place, [](PuzzleObject* piece) { return !piece || !piece->CanMove(); }); });
    for (int32_t left = Power(); left > 0 && !places.IsEmpty(); --left) {
        const int32_t drawn = PuzzleUtil::Random(0, places.Count());
        Vector2Int place = places[drawn];
        // Goes through the places in a circle, from the one after the drawn place to the drawn one
        // itself, and takes the first with a piece that is neither coloured nor special. With 2
        // drawn out of 5, the order is 3, 4, 0, 1, 2. If none fits, the drawn place stays.
        for (int32_t i = 1; i <= places.Count(); ++i) {
            const Vector2Int next = places[(drawn + i) % places.Count()];
            if (!any(next, [](const PuzzleObject* piece) { return !piece->IsColor && !piece->IsSPKind; })) continue;
            place = next;
            break;
        }
        Show(mPG, Key::EfcPutSlime, place, PO_SIZE::X2Y2);
        Later(mPG, 0.33f, [this, place, kind] { mPG.Placement->MakeSelectPlacePO(kind, PO_LAYER::UNDERLAY, place); });
        // A slime fills 2x2 cells, so a place at most one cell away on both axes would overlap it.
        // The slime appears later, so the board can't rule these places out yet.
        places.RemoveIf(
            [place](Vector2Int other) { return std::abs(other.x - place.x) <= 1 && std::abs(other.y - place.y) <= 1; });
    }
    return 0.34f; // the player can't move before the slimes are there
}

float MonsterAttacks::Slime() { return Slimes(K::SLIME); }
float MonsterAttacks::PowerSlime() { return Slimes(K::POWER_SLIME); }

// The power is the percentage of the board that is hidden.
float MonsterAttacks::Flash() {
    const List<Vector2Int> cells = PuzzleUtil::Shuffle(mPG.Cells->GetPlacableAllBGPOSs());
    // The division rounds down: 30 percent of 63 cells is 1890 / 100 = 18, and a small share of a
    // small board can give 0.
    const int32_t count = Power() * cells.Count() / 100;
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    Show(mPG, Key::EfcFlashPuzzleAll, {(area.Min.x + area.Max.x) / 2, (area.Min.y + area.Max.y) / 2});
    Later(mPG, 0.33f, [this, cells, left = count]() mutable {
        mPG.Placement->mNeedCheckShuffle = true;
        mPG.Appeals->ResetAppealSpHint(true);
        // Only a successful placement lowers the count, so a cell that refuses the piece is made
        // up for by a later one in the shuffled list.
        for (const Vector2Int cell : cells)
            if (left > 0 && mPG.Placement->MakeSelectPlacePO(K::FLASH, PO_LAYER::SPECIAL, cell)) --left;
    });
    return 0.34f;
}

// Hides the board behind smoke, turns all special pieces into rockets and shuffles the board.
float MonsterAttacks::StealSP() {
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    Show(mPG, Key::EfcSmokeDrubbo, {(area.Min.x + area.Max.x) / 2, (area.Min.y + area.Max.y) / 2});
    // The special pieces are collected now, but the steps go on after this method has returned.
    // Hence BySelf: the callback of the shuffle reports the end of the attack.
    mPG.Clock->Run(StealAndShuffle(Specials(mPG)));
    return BySelf;
}

// Takes the list by value, because the steps outlive the call and look at the pieces again later.
// Matching stays stopped from the first step until the callback of the shuffle, so the steps must
// always get as far as Shuffle.
Steps<float> MonsterAttacks::StealAndShuffle(PieceList pieces) {
    constexpr float Patience = 5; // seconds; some changes might never end
    mPG.Tick->MatchCheckStopFlg = true;
    co_yield 0.1f;
    for (PuzzleObject* piece : pieces) {
        const K kind = piece->GetKind();
        Change(*piece, kind == K::ROCKET_H   ? K::ROCKET_V
                       : kind == K::ROCKET_V ? K::ROCKET_H
                                             : PuzzleUtil::DrawRocket());
    }
    const auto isChanging = [&] {
        return !mPG.Tick->mIsAllStop || pieces.Find([](PuzzleObject* piece) {
            return piece->mState >= PuzzleObject::STATE::CHANGEWAIT &&
                   piece->mState <= PuzzleObject::STATE::CHANGEAFTERWAIT;
        });
    };
    constexpr float Step = 1 / 60.0f;
    // Each pass counts as a 60th of a second, so the patience ends after about 300 passes. The
    // shuffle then begins even if a piece is still changing.
    for (float waited = 0; isChanging() && waited < Patience; waited += Step) co_yield 0;
    const auto shuffled = [this](bool) {
        mPG.Tick->MatchCheckStopFlg = false;
        SetMonsterAttackEffectFinished(true);
    };
    mPG.Moves->Shuffle(false, {&mPG, shuffled}, true);
}

// Turns pieces beside stones into stones.
float MonsterAttacks::Orelize() {
    const int32_t power = Power();
    int32_t stones = 0;
    PieceList targets = PieceList::Empty();
    for (const PuzzleObject* stone : PuzzleUtil::Shuffle(mPG.Cells->GetPuzzleObjects(Ores(), false))) {
        bool hasAny = false;
        for (const Vector2Int step : IDX_X3Y3_CENTER) {
            const Vector2Int cell = stone->mBoardPos + step;
            if (!mPG.InStageBoosters->CanBoosterChangeForm(cell.x, cell.y, false, false, false)) continue;
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
            if (!targets.Contains(piece)) targets.Add(piece);
            hasAny = true;
        }
        stones += hasAny;
        if (stones > power) break;
    }
    if (stones < power) { // continue with pieces in the lower rows
        PieceList low = Colors(mPG);
        low.RemoveIf([&](PuzzleObject* piece) { return piece->mBoardPos.y >= 5 || targets.Contains(piece); });
        for (int32_t i = 0; i < power - stones && i < low.Count(); ++i)
            if (IsBare(*low[i])) targets.Add(low[i]);
    }
    mPG.Camera->BoardShake(0.3f, 40, 0);
    mPG.Camera->BoardShake(1, 40, 0.7f);
    // The first half of the targets changes at once, the rest after 0.7 seconds, the same value as
    // in the second shake. With five targets, 0 to 2 go first, and 3 and 4 follow.
    for (int32_t i = 0; i < targets.Count(); ++i)
        Later(*targets[i], i <= targets.Count() / 2 ? 0 : 0.7f, [](PuzzleObject& piece) {
            Show(piece, Key::EfcPutMine_template);
            Change(piece, K::ORE_ATK_02);
            Hold(piece, 1);
        });
    return 1.5f;
}

// Makes the stones of MeteorStrike. The loop indexes without a check, so Power must not return
// more than the number of pieces it is given.
void MonsterAttacks::changeOre() {
    PieceList pieces = PuzzleUtil::Shuffle(mPG.Jams->GetCanChangeJammerPOs(PO_SIZE::X1Y1, true, false));
    for (int32_t i = 0, count = Power(pieces.Count()); i < count; ++i)
        AttackTargets::changePuzzleObject(pieces[i], K::ORE_ATK_02);
}

// Hits all pieces that can move.
float MonsterAttacks::MeteorStrike() {
    constexpr float Impact = 0.8f;
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    Show(mPG, Key::EfcPutMeteor, {area.Max.x / 2 - 1, area.Max.y / 2 + 1});
    // The board is read at the impact, not at the start of the attack, so the pieces that are
    // there by then are hit. The stones are made before the pieces to crush are looked up.
    Later(mPG, Impact, [this] {
        changeOre();
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_293);
        for (PuzzleObject* piece : mPG.Cells->GetPuzzleObject(PO_LAYER::NORMAL))
            if (piece->Data().isMovable && !piece->IsCaptured())
                Crush(*piece, 0, 1.6f, CRUSHREASON::METEOR, PuzzleUtil::Random(0, 3));
        mPG.Camera->BoardShake(1, 40, 0);
    });
    return Impact;
}

// Aims in one turn, and shoots in the next.
float MonsterAttacks::Needle() {
    // mNeedleMode carries the attack over two turns. Aiming puts marks on pieces and switches to
    // Attacking, which also lets the quest adapter's Update run the countdown. The next call
    // shoots at the marks that are still there and switches back, even if none is left.
    const PieceList marks = mPG.Cells->GetPuzzleObjects(K::NEEDLE_TARGET, PO_LAYER::OVERLAY);
    if (mNeedleMode == NeedleMode::Targeting) {
        const PieceList kinds =
            mPG.Cells->GetPuzzleObjects({K::DOLL_A, K::DOLL_B, K::DOLL_C, K::SHELL, K::BLUE_BERRY_01, K::BLUE_BERRY_02,
                                         K::BLUE_BERRY_03, K::BLINDFOLDER},
                                        false);
        PieceList candidates = kinds;
        for (PuzzleObject* piece : Specials(mPG)) candidates.Add(piece);
        // Shuffled before the coloured pieces are added, so these get a mark only if the listed
        // kinds and the special pieces don't use up the power.
        candidates = PuzzleUtil::Shuffle(candidates);
        for (PuzzleObject* piece : Colors(mPG)) candidates.Add(piece);
        int32_t left = Power();
        for (PuzzleObject* piece : candidates) {
            if (left == 0) break;
            if (!IsBare(*piece)) continue;
            --left;
            // Set only when a piece is really aimed at. Without a bare candidate the mode stays
            // Targeting, the result is 0, and the next turn aims again.
            mNeedleMode = NeedleMode::Attacking;
            Hold(*piece, 1.5f);
            Later(*piece, 0.5f, [](PuzzleObject& aimed) { Cover(aimed, K::NEEDLE_TARGET, Follows); });
        }
        return mNeedleMode == NeedleMode::Attacking ? 0.5f : 0;
    }
    m_HasFlash = mNeedleMode == NeedleMode::Attacking && !marks.IsEmpty();
    if (mNeedleMode == NeedleMode::Attacking) mNeedleMode = NeedleMode::Targeting;
    mPG.PuzzleAdapter->ResetCountDownMonsterTimer();
    if (!m_HasFlash) return 0;

    constexpr float Hit = 0.3f;
    mPG.Camera->BoardShake(1, 40, 0);
    float delay = 0;
    for (PuzzleObject* mark : marks) {
        Later(*mark, delay, [](PuzzleObject& aimed) { Show(aimed, Key::EfcReticleAttack); });
        Later(*mark, delay + Hit, [](PuzzleObject& aimed) {
            if (aimed.mState == PuzzleObject::STATE::BIRTH || aimed.IsCrushing()) return;
            Crush(aimed, 0, 0.25f, CRUSHREASON::NORMAL);
            aimed.DetachFollowPuzzleObject();
            aimed.mPG.Combos->SetFloatRing(aimed.mBoardPos, 3, 0.5f, 1);
        });
        delay += 0.075f;
    }
    // With four marks, the last hit comes at 0.225 + 0.3 = 0.525 and the result is 0.3 + 0.3 =
    // 0.6, so the attack ends after it.
    return delay + Hit;
}

// Lets dragon bugs appear in the right third of the board.
float MonsterAttacks::DragonBug() {
    // With Max.x at 11, right is 9 and the bound is 9 - 3 = 6, so pieces from column 7 on qualify.
    const int32_t right = mPG.Cells->PhaseArea().Max.x - 2, bound = right - right / 3;
    PieceList pieces = PuzzleUtil::Shuffle(mPG.Cells->GetPuzzleObjects(List<K>::Empty(), false));
    pieces.RemoveIf([bound](const PuzzleObject* piece) { return piece->mBoardPos.x <= bound; });
    int32_t left = Power();
    for (const PuzzleObject* piece : pieces)
        if (left > 0 && mPG.Placement->MakeSelectPlacePO(K::DRAGON_BUG, PO_LAYER::OVERLAY2, piece->mBoardPos)) --left;
    CoverAnimeStart(mPG);
    return 0;
}

// Places at most one storm, in the column Max.x - 3 and a random row where 2x2 cells are free on
// OVERLAY2. The pieces only lend their positions. The power sets the storm's mHp, not a number of
// storms.
float MonsterAttacks::SupercellStorm() {
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    for (const PuzzleObject* piece : PuzzleUtil::Shuffle(mPG.Cells->GetPuzzleObjects(List<K>::Empty(), false))) {
        const Vector2Int at = piece->mBoardPos;
        if (at.x != area.Max.x - 3 || at.y >= area.Max.y - 2 ||
            !mPG.Placement->IsPlacable(at.x, at.y, PO_LAYER::OVERLAY2, PO_SIZE::X2Y2, nullptr, false))
            continue;
        PuzzleObject* storm = mPG.Placement->MakeSelectPlacePO(K::SUPERCELL_STORM, PO_LAYER::OVERLAY2, at);
        if (!storm) continue;
        storm->mHp = std::max(Power(), 1);
        storm->ResetDisplay();
        break;
    }
    CoverAnimeStart(mPG);
    return 0;
}

// Leaves the attack to the walkers. If their call returns false, the result is 0 and there is
// nothing to wait for.
float MonsterAttacks::CallGrakk() {
    m_HasFlash = mPG.Walks->MonsterQuestEnemyAttackCallGrakk();
    return m_HasFlash ? BySelf : 0;
}
