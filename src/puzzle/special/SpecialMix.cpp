/*
 * Combines special pieces into one stronger effect and tracks which of them lie next to each
 * other. MakeSPMix derives the mix from the kinds in a match, uses up all pieces but the trigger,
 * and lets the trigger perform the effect. Separately, CheckAllSPMixPOLinking rebuilds the groups
 * of touching pieces, which GetSPMixPOLink and LargestLink then read until the next scan. A
 * counter of running effects, guarded by a timer, tells others when matches have to wait.
 */
#include "puzzle/special/SpecialMix.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/define/Motion.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageMissions.h"

using namespace Define::Puzzle;

namespace {

constexpr int32_t SPMIX_MATUNITSCORE = 300;

} // namespace

void SpecialMix::Reset() {
    mSPMixEffectCounter = mSPMixPOLinksSize = 0;
    std::fill(std::begin(mTotalSPMixCrushNum), std::end(mTotalSPMixCrushNum), 0);
    mComplimentSPMIXKind = PO_SPMIXKIND::NONE;
    mSafeTimerSPMixEffect = 0;
}

// Raises the counter now and lowers it through the clock after the given time. Holds may overlap,
// and matches stay suspended until the counter is back at zero.
void SpecialMix::HoldMatches(float seconds) {
    IncSPMixEffectCounter();
    mPG.Clock->AddPuzzleInvoke(seconds, {&mPG, [this] { DecSPMixEffectCounter(); }});
}

// The timer measures how long the counter has stayed above zero without a break, not the length of
// a single effect, so overlapping effects add up. Past 20 seconds the counter is forced to zero. A
// decrement that arrives later does no harm to an empty counter, because DecSPMixEffectCounter
// stops at zero.
void SpecialMix::UpdateSafeTimer(float deltatime) {
    constexpr float Longest = 20;
    mSafeTimerSPMixEffect = mSPMixEffectCounter > 0 ? mSafeTimerSPMixEffect + deltatime : 0;
    if (mSafeTimerSPMixEffect <= Longest) return;
    mSPMixEffectCounter = 0;
    mSafeTimerSPMixEffect = 0;
}

// Counts the kinds first and then picks the mix, so the order of the pieces doesn't affect the
// result. Only mbkind depends on it: with several horns, the last one in the list sets the colour,
// and without a horn it stays 0.
PO_SPMIXKIND SpecialMix::GetSPMixKindFromPOs(const PieceList& pos, int32_t& mbkind) const {
    int32_t rockets = 0, bombs = 0, horns = 0, boomerangs = 0;
    mbkind = 0;
    for (const PuzzleObject* piece : pos) {
        const PO_KIND kind = piece->GetKind();
        rockets += kind == PO_KIND::ROCKET_H || kind == PO_KIND::ROCKET_V;
        bombs += kind == PO_KIND::BOMB;
        boomerangs += kind == PO_KIND::BOOMERANG;
        if (!PuzzleUtil::IsHornPOKind(kind)) continue;
        ++horns;
        mbkind = static_cast<int32_t>(PuzzleUtil::ColorOfHorn(kind));
    }
    // The first matching pair is used.
    const struct {
        // The order of the rows is the ranking for groups of more than two pieces. A horn, a bomb
        // and two rockets satisfy HORNxBOMB, HORNxROCKET, BOMBxROCKET and ROCKETxROCKET, and the
        // first of these, HORNxBOMB, wins.
        bool IsThere;
        PO_SPMIXKIND Mix;
    } Pairs[] = {{horns >= 2, PO_SPMIXKIND::HORNxHORN},
                 {horns && boomerangs, PO_SPMIXKIND::HORNxBOOMERANG},
                 {horns && bombs, PO_SPMIXKIND::HORNxBOMB},
                 {horns && rockets, PO_SPMIXKIND::HORNxROCKET},
                 {bombs >= 2, PO_SPMIXKIND::BOMBxBOMB},
                 {bombs && rockets, PO_SPMIXKIND::BOMBxROCKET},
                 {bombs && boomerangs, PO_SPMIXKIND::BOMBxBOOMERANG},
                 {boomerangs && rockets, PO_SPMIXKIND::ROCKETxBOOMERANG},
                 {boomerangs >= 2, PO_SPMIXKIND::BOOMERANGxBOOMERANG},
                 {rockets >= 2, PO_SPMIXKIND::ROCKETxROCKET}};
    for (const auto& pair : Pairs)
        if (pair.IsThere) return pair.Mix;
    return PO_SPMIXKIND::NONE;
}

bool SpecialMix::MakeSPMix(const Shared<MatchInfo>& info) {
    // This comes before the check of the kind, so the adapter is also told of a match that turns
    // out to be no mix.
    if (mPG.PuzzleAdapter) mPG.PuzzleAdapter->Match(info, 0);
    int32_t color = 0;
    const PO_SPMIXKIND kind = GetSPMixKindFromPOs(info->matchedPOs, color);
    if (kind == PO_SPMIXKIND::NONE) return false;
    PuzzleObject* trigger = info->triggerPO;
    const bool isOnCarpet = mPG.Carpet->IsOnCarpet(*info);
    const Trigger by{info->matchID, PuzzleUtil::GetTriggerUniqueNumber(), trigger->mBoardPos,
                     PuzzleUtil::GetCrushUniqueNumber()};
    // All requests below share this list, and the same Trigger marks them as parts of one event.
    const Shared<PieceList> group = New<PieceList>(info->matchedPOs);
    PuzzleObject* partner = nullptr;
    for (PuzzleObject* piece : *group) {
        if (piece == trigger) continue;
        // With more than two pieces, the last one that isn't the trigger becomes the partner. The
        // others are used up all the same, each with the unit score of 300.
        partner = piece;
        // Material is bound to the trigger except for two bombs, where the bind is null. The
        // trigger is still bound to its partner in that case, so the link then runs in one
        // direction only.
        piece->OnMaterialRequest({.By = by,
                                  .mCrushReason = CRUSHREASON::NONE,
                                  .mCrushScore = SPMIX_MATUNITSCORE,
                                  .mSPMixBind = kind == PO_SPMIXKIND::BOMBxBOMB ? nullptr : trigger,
                                  .TargetPos = trigger->localPosition,
                                  .mCrushAfterWaitTime = NORMAL_CRUSH_FALLWAITTIME,
                                  .mScoreTimmingPOs = group});
        // Also removes poison or a target mark from the piece.
        const Vector2Int at = piece->mBoardPos;
        PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(at.x, at.y, true, false);
        if (over && (over->GetKind() == PO_KIND::NEEDLE_TARGET || over->GetKind() == PO_KIND::POISON))
            over->OnCrushRequest({.By = by,
                                  .mCrushReason = CRUSHREASON::NONE,
                                  .mCrushPos = at,
                                  .CanAddtive = true,
                                  .mCrushScore = SPMIX_MATUNITSCORE});
    }
    // Sent last because the partner is known only after the loop. The colour is 0 for mixes
    // without a horn.
    trigger->OnSPMixRequest({.By = by,
                             .mSPMixKind = kind,
                             .mCrushScore = SPMIX_MATUNITSCORE,
                             .mSPMixMirrorBallColor = static_cast<PO_KIND>(color),
                             .mSPMixBind = partner,
                             .mScoreTimmingPOs = group,
                             .mIsCarpet = isOnCarpet});
    StageMissions::OnMix();
    ++mTotalSPMixCrushNum[static_cast<size_t>(kind)];
    // Keeps the mix with the highest enum value since Reset, so the order of PO_SPMIXKIND acts as
    // a ranking here.
    mComplimentSPMIXKind = std::max(mComplimentSPMIXKind, kind);
    PuzzleUtil::VibrateForCrush();
    return true;
}

// mBoolWork0 serves as the visited mark of the scan, so a piece that is already in a group is
// refused. Null is accepted and refused too, which lets AddNeighbours pass on empty cells
// unchecked.
bool SpecialMix::CanLink(const PuzzleObject* piece) const {
    return piece && !piece->mBoolWork0 && piece->IsStop() && piece->IsCanLindSpecialPO() && !piece->mCoverd &&
           !mPG.Matches->IsExistLinkBanOverlay(piece->mBoardPos.x, piece->mBoardPos.y);
}

// A recursive flood fill in four directions; diagonal contact doesn't link. The mark has to be set
// before the recursion, or two neighbours would call each other without end.
void SpecialMix::AddNeighbours(PuzzleObject* piece, PieceList& group) const {
    group.Add(piece);
    piece->mBoolWork0 = true;
    for (const Vector2Int step : {Vector2Int(-1, 0), Vector2Int(0, 1), Vector2Int(1, 0), Vector2Int(0, -1)}) {
        PuzzleObject* next = mPG.Cells->GetPuzzleObject(piece->mBoardPos + step, PO_LAYER::NORMAL);
        if (CanLink(next)) AddNeighbours(next, group);
    }
}

void SpecialMix::CheckAllSPMixPOLinking(bool force, bool updateeffect) {
    if (!force && !mPG.Placement->mBoardDirty) return;
    mSPMixPOLinksSize = 0;
    // Marks left from an earlier use would make CanLink refuse pieces, so they're cleared before
    // the scan.
    mPG.Matches->ClearMarks();
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    for (int32_t y = area.Min.y; y < area.Max.y; ++y)
        for (int32_t x = area.Min.x; x < area.Max.x; ++x) {
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(x, y, PO_LAYER::NORMAL);
            if (!CanLink(piece)) continue;
            // The array only grows, and its lists are cleared and reused in later scans. Entries
            // at or beyond mSPMixPOLinksSize are leftovers, so loops must stop at that size and
            // not at Count().
            if (mSPMixPOLinksSize == mSPMixPOLinksArray.Count()) mSPMixPOLinksArray.Add(PieceList::Empty());
            PieceList& group = mSPMixPOLinksArray[mSPMixPOLinksSize++];
            group.Clear();
            AddNeighbours(piece, group);
        }
    // A piece without a partner forms a group of one. It gets false here, which tells the effect
    // that it has nothing to mix with.
    if (!updateeffect) return;
    for (int32_t i = 0; i < mSPMixPOLinksSize; ++i)
        for (PuzzleObject* piece : mSPMixPOLinksArray[i])
            PieceEffects::PreSPMixEffect(*piece, mSPMixPOLinksArray[i].Count() > 1);
}

// The groups date from the last scan, so the state of every piece is checked again. One busy piece
// blocks its whole group. A group of one is returned too, so callers that need a pair must check
// the count.
const PieceList* SpecialMix::GetSPMixPOLink(const PuzzleObject* includePO) const {
    for (int32_t i = 0; i < mSPMixPOLinksSize; ++i) {
        const PieceList& group = mSPMixPOLinksArray[i];
        if (!group.Contains(const_cast<PuzzleObject*>(includePO))) continue;
        const bool isBusy =
            group.Find([](const PuzzleObject* piece) { return !piece->IsCanLindSpecialPO() || !piece->IsStayState(); });
        return isBusy ? nullptr : &group;
    }
    return nullptr;
}

const PieceList& SpecialMix::LargestLink() const {
    static const PieceList None;
    const PieceList* largest = &None;
    // The floor of 1 leaves out single pieces, and the strict comparison keeps the first of equal
    // groups: sizes 1, 3, 3 give the first group of 3. The reference points into the reused array,
    // so it shouldn't be kept past the next scan.
    for (int32_t i = 0; i < mSPMixPOLinksSize; ++i)
        if (mSPMixPOLinksArray[i].Count() > std::max(largest->Count(), 1)) largest = &mSPMixPOLinksArray[i];
    return *largest;
}
