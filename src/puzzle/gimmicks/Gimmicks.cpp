/*
 * Lets the pieces that act by themselves do so, and answers for the rest of the game whether such
 * an action is due or running. SetUp finds out whether the stage can have such pieces at all; if
 * not, mIsActionPOStage makes the checks and moves for them return early. IsReadyActionPO and
 * IsReadyActionGimmik tell whether CheckActionPOMove has work to do, and IsActionPOPlaying whether
 * its moves are still under way. Requests of machines are handed on to the class in charge of
 * their kind. Covering and uncovering first collects the changed pieces, and ShowCoverChanges then
 * animates them together.
 */
#include "puzzle/gimmicks/Gimmicks.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/POGOEffectManager.h"
#include "puzzle/gimmicks/Blindfolds.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/Clouds.h"
#include "puzzle/gimmicks/CookiePots.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/gimmicks/Machines.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

// Shared by the ready checks, CheckActionPOMove and IsActionPOPlaying, so that they agree on which
// pieces are able to act.
bool CanAct(const PuzzleObject& piece) {
    return piece.IsActionPiece && !piece.mDestroyed && !piece.mCrushed && piece.IsStay();
}

constexpr bool Walks(K kind) {
    return kind == K::SNOUTLE || kind == K::GRAKK || kind == K::DRAGON_BUG || kind == K::SUPERCELL_STORM;
}

// A kind that hides the pieces below it must be listed here, or CoverBelow leaves those pieces
// uncovered at the start of a phase.
constexpr bool CoversBelow(K kind) {
    return Walks(kind) || kind == K::COVER_ACT1_X2Y2 || kind == K::COVER_MEAT_X2Y2 || kind == K::COVER_FLARNOX;
}

} // namespace

void Gimmicks::Reset() {
    mIsActionPOStage = false;
    mPG.Blindfold->Reset();
    mPG.Pots->Reset();
    mPG.Attacks->Reset();
}

void Gimmicks::SetUp() {
    // Must come first, since CoverBelow depends on the result.
    mIsActionPOStage = HasActionPieces();
    if (mIsActionPOStage) CoverBelow();
    mPG.Cloud->SetUp();
    mPG.Machinery->SetUp();
    mPG.Jams->SetUp();
}

// True if a goal needs pieces that act, or if the monster can call them.
bool Gimmicks::HasActionPieces() const {
    constexpr PO_CONDITION_KIND Acting[] = {PO_CONDITION_KIND::FLARNOX, PO_CONDITION_KIND::SNOUTLE,
                                            PO_CONDITION_KIND::TANK, PO_CONDITION_KIND::MEAT};
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return false;
    // Looks at the goals of all phases, so the answer doesn't change when the next phase begins.
    for (int32_t phase = 0, count = stage->GetNewClearConditionsCount(); phase < count; ++phase)
        for (const auto& goal : stage->GetClearConditions(phase))
            if (std::ranges::find(Acting, goal->ConditionKind) != std::end(Acting)) return true;
    const K called = stage->mMonsterAttackKind;
    return stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE &&
           (called == K::GRAKK || called == K::DRAGON_BUG || called == K::SUPERCELL_STORM || called == K::SNOW_MAN);
}

// Covers the pieces below large gimmicks of the current phase. Other phases follow when they begin.
void Gimmicks::CoverBelow() {
    for (PuzzleObject* piece : mPG.Cells->mPObjList) {
        const Vector2Int at = piece->mBoardPos;
        const PO_SIZE size = piece->Data().mSize;
        if (piece->mLayer == PO_LAYER::OVERLAY2 && CoversBelow(piece->GetKind()) &&
            mPG.Cells->IsInPlacableIdxArea(at.x, at.y, size))
            mPG.Placement->CoverLayer(at.x, at.y, size);
    }
    ShowCoverChanges();
}

void Gimmicks::ShowCoverChanges() {
    PieceList& changed = mPG.Placement->mTempCoverChangeList;
    for (PuzzleObject* piece : changed) piece->CoverAnimeStart();
    // Without this, the next call would start the animation of the same pieces again.
    changed.Clear();
    mPG.Placement->mBgRefreshRequest = true;
}

void Gimmicks::ReturnCovered_POCrush(PuzzleObject* po) {
    // Reads the position and size from the crushed piece, so both must still be those it had on
    // the board.
    mPG.Placement->UnCoverLayer(po->mBoardPos.x, po->mBoardPos.y, po->Data().mSize);
    ShowCoverChanges();
}

// Actions of pieces

bool Gimmicks::IsReadyActionGimmik() const {
    if (!mIsActionPOStage) return false;
    // The first piece that decides ends the search. A snowman that can fall gives true even if a
    // leaving tank comes later in the list, while a leaving tank that comes first gives false.
    for (const PuzzleObject* piece : mPG.Cells->mPObjList) {
        if (piece->mLayer != PO_LAYER::NORMAL || !CanAct(*piece)) continue;
        if (piece->GetKind() == K::SNOW_MAN && mPG.Falls->checkFallPoint(piece->mBoardPos)) return true;
        if (piece->GetKind() != K::TANK) continue;
        if (piece->mGimmick.IsClearCondition) return false; // the tank drives off while the others wait
        if (piece->mGimmick.MoveCount > 0) return true;
    }
    return false;
}

// Only checks the first piece of the current phase, since all of them move together.
bool Gimmicks::IsReadyActionPO() const {
    if (!mIsActionPOStage) return false;
    const auto* first = mPG.Cells->mPObjList.Find([this](const PuzzleObject* piece) {
        return piece->mLayer == PO_LAYER::OVERLAY2 && CanAct(*piece) && mPG.Cells->CheckOnBoard(piece->mBoardPos) &&
               (Walks(piece->GetKind()) || piece->GetKind() == K::COVER_FLARNOX);
    });
    if (!first) return false;
    // Find returns a pointer to the list element, which is itself a pointer.
    const PuzzleObject& piece = **first;
    const bool isLeaving = piece.GetKind() == K::SNOUTLE && piece.mGimmick.IsClearCondition;
    return !isLeaving && !piece.mGimmick.HasMoved;
}

void Gimmicks::CheckActionPOMove() {
    if (!mIsActionPOStage) return;
    // Dragon bugs and storms share this count, so each flying piece of one call gets its own
    // number: 0, 1, 2 and so on.
    int32_t flying = 0;
    const PieceList all = mPG.Cells->mPObjList; // a copy, since pieces may be added
    for (PuzzleObject* piece : all) {
        if (!CanAct(*piece)) continue;
        if (piece->mLayer == PO_LAYER::NORMAL) {
            if (piece->GetKind() == K::SNOW_MAN) mPG.Actors->CrushSnowMan(*piece, false);
            if (piece->GetKind() != K::TANK) continue;
            // Kept to see whether MoveActionTank has used up a move. If a tank owes 2 moves, still
            // owes 2 afterwards and isn't playing, it is blocked.
            const int32_t owed = piece->mGimmick.MoveCount;
            mPG.Actors->MoveActionTank(*piece);
            // A blocked tank must give up its remaining moves, or the turn would never end.
            if (!piece->mActionPiecePlaying && piece->mGimmick.MoveCount == owed) piece->mGimmick.MoveCount = 0;
        } else if (piece->mLayer == PO_LAYER::OVERLAY2) {
            switch (piece->GetKind()) {
                case K::COVER_ACT1_X2Y2: Slide(*piece); break;
                case K::COVER_FLARNOX: mPG.Actors->GimmikAction_Flanrox(*piece); break;
                case K::SNOUTLE: mPG.Walks->MoveActionSnoutle(*piece); break;
                case K::GRAKK: mPG.Walks->MoveActionGrakk(*piece); break;
                case K::DRAGON_BUG: mPG.Actors->MoveActionDragonBug(*piece, flying++); break;
                case K::SUPERCELL_STORM: mPG.Actors->MoveActionSupercell(*piece, flying++); break;
                default: break;
            }
        }
    }
    // Called once after the loop, so the cover changes of all moves are shown together.
    ShowCoverChanges();
}

// Moves the piece two columns to the left. At the edge of the board, it comes in again from the right.
void Gimmicks::Slide(PuzzleObject& cover) {
    constexpr int32_t Columns = 2;
    constexpr float Aside = 4.3f;
    BoardPlacement& placement = *mPG.Placement;
    const PO_SIZE size = cover.Data().mSize;
    const Vector2Int from = cover.mBoardPos;
    Vector2Int to{from.x - Columns, from.y};
    const bool isWrapped = !mPG.Cells->IsInPlacableIdxArea(to.x, to.y, size);
    // Puts the right column of the piece on the last column of the area. If that is column 8 and
    // the piece is two wide, x becomes 8 - 2 + 1 = 7, and it fills columns 7 and 8.
    if (isWrapped) to.x = mPG.Cells->mPlacableIdxArea.Max().x - cover.Data().Size().x + 1;
    // Checked before anything is changed, so a blocked piece stays where it is and keeps its cells
    // covered.
    if (!placement.IsPlacable(to.x, to.y, cover.mLayer, size, &cover, true)) return;
    // The old cells are uncovered before the new ones are covered. In the other order, a cell that
    // belongs to both areas would end up uncovered.
    placement.UnCoverLayer(from.x, from.y, size);
    placement.RemovePuzzleObject(from, cover.mLayer, false);
    placement.PlacePuzzleObject(&cover, to, cover.mLayer, true, false);
    placement.CoverLayer(to.x, to.y, size);
    placement.AdjustPuzzleObjectForFollowPiece(&cover, false, true);
    // IsActionPOPlaying reports the move from here until the callback below clears the flag. Both
    // ways of moving must therefore end in that callback.
    cover.mActionPiecePlaying = true;
    cover.ChangeAnime(GimmickAnime::RUN, {}, true);
    const auto rest = [&cover] {
        cover.ChangeWaitAnime(true);
        cover.mActionPiecePlaying = false;
    };
    const Callback<> arrived{&mPG, rest};
    if (!isWrapped) return cover.MovePieceToCell(Vector2(to), 1, arrived);
    // Runs when the piece has left on the left side. It jumps to 4.3 right of its goal and moves
    // in from there. Its cell on the board has been the new one since PlacePuzzleObject, so this
    // affects just the picture. The callback is captured by value because Slide has returned by
    // then.
    const auto comeIn = [this, &cover, to, size, arrived] {
        cover.localPosition = mPG.Cells->GetDefaultCoords(size, Vector2(to)) + Vector3(Aside, 0, 0);
        cover.MovePieceToCell(Vector2(to), 0.5f, arrived);
    };
    // Leaving and coming in are given 0.5 each, which adds up to the 1 of a direct move.
    cover.MovePiece(cover.localPosition - Vector3(Aside, 0, 0), 0.5f, {&mPG, comeIn});
}

bool Gimmicks::IsActionPOPlaying() const {
    if (!mIsActionPOStage) return false;
    const auto isActing = [](const PuzzleObject* piece) {
        return piece->mActionPiecePlaying && CanAct(*piece) &&
               (piece->mLayer == PO_LAYER::OVERLAY2 || piece->GetKind() == K::TANK);
    };
    // Running effects count too, so this can be true when no piece on the board is marked as
    // playing.
    return mPG.Cells->mPObjList.Find(isActing) || POGOEffectManager::CurrentEffetNum() > 0;
}

bool Gimmicks::IsGimmickPerforming(bool isWin) const {
    // During the rush there is no time for this. These actions follow later.
    const bool isWaitedFor = isWin || !mPG.Combos->IsRireRireRush();
    if (mPG.Blindfold->IsPerforming(isWaitedFor) || mPG.Machinery->IsMakingMeat() || mPG.Cloud->IsPerforming())
        return true;
    // A due shot holds up the game just when the stage isn't won and no rush is running.
    if (!isWin && isWaitedFor && mPG.Machinery->IsShotDue()) return true;
    // Unlike IsActionPOPlaying, this doesn't ask CanAct, so a tank counts while its flag is set
    // even if it has been crushed.
    return mIsActionPOStage && mPG.Cells->mPObjList.Find([](const PuzzleObject* piece) {
        return piece->GetKind() == K::TANK && piece->mActionPiecePlaying;
    });
}

// Requests and questions of pieces

bool Gimmicks::RequestAction(PuzzleObject& machine) {
    // Pots wait for SelectAndScatterCookiePot and blindfolders throw right away, so both accept
    // every request. The answer for the other kinds comes from the class that takes the request.
    switch (machine.GetKind()) {
        case K::SEED_MAKER: mPG.Pots->AddFull(machine); return true;
        case K::BLINDFOLDER: mPG.Blindfold->Throw(machine); return true;
        case K::CLEANER: return mPG.Blindfold->RequestReset(machine);
        default: return mPG.Machinery->RequestAction(machine);
    }
}

bool Gimmicks::IsActionRequested(const PuzzleObject& machine) const {
    switch (machine.GetKind()) {
        case K::SEED_MAKER: return mPG.Pots->IsWaiting(machine);
        // There is one reset request for the whole board, so all cleaners get the same answer.
        case K::CLEANER: return mPG.Blindfold->IsRequestReset();
        default: return mPG.Machinery->IsActionRequested(machine);
    }
}

bool Gimmicks::IsCoverdByBlindfoldUnits(const PuzzleObject* po) const {
    // The piece must not be null here, unlike in IsCloud.
    return mPG.Blindfold->IsHidden(*po) || mPG.Debuffs->IsBlinded(*po);
}
int32_t Gimmicks::NumBlindfoldNow() const { return mPG.Blindfold->Count(); }
void Gimmicks::PlaceLessonBlindfold(Vector2Int cell) { mPG.Blindfold->Place(cell); }
void Gimmicks::LoadNekoCannon(PuzzleObject& ball) { mPG.Machinery->LoadCannon(ball); }
bool Gimmicks::SetCannonTarget(Vector2Int cell) { return mPG.Machinery->SetCannonTarget(cell); }

bool Gimmicks::IsCloud(const PuzzleObject* po) const {
    // Relies on the cloud kinds standing next to each other in PO_KIND. A new cloud kind must lie
    // within this range and also be added to the list in Clouds::All.
    return po && po->mLayer == PO_LAYER::SPECIAL && po->GetKind() >= K::CLOUD_1x1 && po->GetKind() <= K::CLOUD_8x6;
}
