/*
 * Decides which special piece a match or a linked group yields, and asks the pieces to carry it
 * out. In a match, the trigger piece changes its kind in place while the others are used up as its
 * material, and all requests share one Trigger and one list of pieces. A linked group is only
 * rated by size and shape, without changing anything. A skill instead picks random pieces from the
 * current links and changes their form one after the other.
 */
#include "puzzle/special/SpecialMaking.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Hints.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/PuzzleAdapterBase.h"

using namespace Define::Puzzle;

namespace {

// A line gives the rocket named for the other direction, so FORTH_H yields ROCKET_V. The colour
// matters only for FIFTH, and only when isRepel is false. NONE tells the caller that the match
// makes no special piece.
PO_KIND MadeBy(MATCH_KIND match, PO_KIND color, bool isRepel) {
    switch (match) {
        case MATCH_KIND::FORTH_H: return PO_KIND::ROCKET_V;
        case MATCH_KIND::FORTH_V: return PO_KIND::ROCKET_H;
        case MATCH_KIND::THREE_THREE: return PO_KIND::BOMB;
        case MATCH_KIND::SQUARE: return PO_KIND::BOOMERANG;
        case MATCH_KIND::FIFTH: return isRepel ? PO_KIND::RECOVERY : PuzzleUtil::HornOf(color);
        default: return PO_KIND::NONE;
    }
}

} // namespace

bool SpecialMaking::MakeSPPOFromPO(const Shared<MatchInfo>& info) {
    PuzzleObject* trigger = info->triggerPO;
    if (!trigger->IsColor) return false;
    // The adapter is told before the kind is known, so it also hears of matches that make no
    // special piece and return false below.
    if (mPG.PuzzleAdapter) mPG.PuzzleAdapter->Match(info, 0.25f);
    const PO_KIND kind = MadeBy(info->matchkind, trigger->GetKind(), mPG.PuzzleAdapter && mPG.PuzzleAdapter->IsRepel());
    if (kind == PO_KIND::NONE) return false;

    const bool isOnCarpet = mPG.Carpet->IsOnCarpet(*info);
    const Trigger by{info->matchID, PuzzleUtil::GetTriggerUniqueNumber(), trigger->mBoardPos,
                     PuzzleUtil::GetCrushUniqueNumber()};
    const Shared<PieceList> group = New<PieceList>(info->matchedPOs);
    const int32_t score = PuzzleUtil::CalNormalUnitScore(group->Count());
    trigger->OnChangeKindRequest(
        {.By = by, .Kind = kind, .mChangeAfterWaitTime = 0.1f, .mChangeScore = score, .mScoreTimmingPOs = group});
    for (PuzzleObject* piece : *group) {
        const Vector2Int at = piece->mBoardPos;
        const PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(at.x, at.y, true, false);
        // The trigger is exempt because it has to change its kind even under a jammer. The
        // continue also skips the carpet, so a covered cell gets none.
        if (piece != trigger && over && over->IsJammer()) { // the cover takes the hit, and the piece stays
            piece->OnCapturedCrushRequest({.By = by, .mCrushPos = at, .mScoreTimmingPOs = group});
            continue;
        }
        if (piece != trigger)
            piece->OnMaterialRequest(
                {.By = by, .mCrushScore = score, .TargetPos = trigger->localPosition, .mScoreTimmingPOs = group});
        if (isOnCarpet) mPG.Carpet->SpawnCarpet(at, 0);
    }
    mPG.Waves->AddRipple(Ripples::RippleData::Circle(0.01913f, -0.0017391f, 0, 0.6521f, trigger->CellCoords()));
    PuzzleUtil::VibrateForCrush();
    return true;
}

// Size decides first: 5 or 6 pieces give a rocket, 7 or 8 a bomb, and 9 or more a boomerang.
// Smaller groups, null and groups without colour stay NORMAL.
PO_PICFORM SpecialMaking::GetFormFromPOLink(const PieceList* polink) const {
    if (!polink || polink->Count() < 5 || !polink->First()->IsColor) return PO_PICFORM::NORMAL;
    if (polink->Count() > 8) return PO_PICFORM::BOOMERANG;
    if (polink->Count() > 6) return PO_PICFORM::BOMB;
    Vector2Int low = polink->First()->mBoardPos, high = low;
    for (const PuzzleObject* piece : *polink) {
        const Vector2Int at = piece->mBoardPos;
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    // Only rockets depend on the shape. Five pieces spanning 4 columns and 2 rows compare 1 < 3
    // and give ROCKET_V; equal spans give ROCKET_H.
    return high.y - low.y < high.x - low.x ? PO_PICFORM::ROCKET_V : PO_PICFORM::ROCKET_H;
}

float SpecialMaking::MakeSkillPOs(int32_t num, float delaytime) {
    constexpr float Step = 0.05f;
    const auto isInGroup = [this](const PuzzleObject* piece) {
        const PieceList* group = mPG.Appeals->GetPOLink(piece);
        return group && group->Count() > 1;
    };
    PieceList pieces = PieceList::Empty();
    for (int32_t i = 0; i < mPG.Appeals->mPOLinksSize; ++i)
        for (PuzzleObject* piece : mPG.Appeals->mPOLinksArray[i])
            if (piece->CanSkillMakeTarget()) pieces.Add(piece);
    if (pieces.IsEmpty()) return -1;
    pieces = PuzzleUtil::Shuffle(pieces);
    // Moving a piece with linked neighbours to the front ensures that at least one of the changed
    // pieces belongs to a group, if there is such a piece and num is above zero.
    if (PuzzleObject** first = pieces.Find(isInGroup)) std::swap(*first, pieces[0]);
    // With delaytime 0 and three pieces, the waits are 0.55, 0.6 and 0.65, and 0.7 is returned,
    // one step after the last change. The -1 above means that nothing could be changed.
    float wait = delaytime + 0.5f + Step;
    for (int32_t i = 0; i < std::min(num, pieces.Count()); ++i, wait += Step)
        pieces[i]->OnChangeFormRequest(PO_FORM::BIRCHNEST, CRUSHREASON::BIRCHNESTPOWER, wait, true);
    return wait;
}
