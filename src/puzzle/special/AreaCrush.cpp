/*
 * Turns the firing of special pieces into crush requests, each with its own delay, so that a hit
 * travels over the board. Lines, bombs and the double horn go through CrushSPEffect, which decides
 * for one cell whether a cover, a piece or just the board surface reacts. Horns that clear or
 * change a colour send their requests straight to the pieces. Requests carry their waiting times,
 * and later steps are queued on the stage clock, so no method here waits. A Shot is copied
 * wherever a cell needs its own time, trigger or carpet flag.
 */
#include "puzzle/special/AreaCrush.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/stage/EventCounts.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"

using namespace Define::Puzzle;

namespace {

// Stripe subtracts these negative values from the step time, so they lengthen the first steps.
// With a step of 0.028 the rocket needs 0.138, 0.088 and 0.048 for the first three steps, then
// 0.028 for each further one.
constexpr float missleAccelRubbing[] = {-0.11f, -0.06f, -0.02f}; // slows a rocket down over its first cells
// The link times belong together: start 0.25, plus 0.6666666 over which the links are spread, plus
// 0.5 of movement gives the end time 1.4166666. Crushing starts after that, at 1.8333334, and then
// moves on by HornStep from piece to piece.
constexpr float HORN_LINK_START_TIME = 0.25f, HORN_LINK_END_TIME = 1.4166666f, HORN_LINKING_TIME = 0.6666666f,
                HORN_LINK_MOVE_TIME = 0.5f, HORN_CRUSH_START_TIME = 1.8333334f, HornStep = 0.032f;

int32_t ScoreOf(const PuzzleObject& piece) { return piece.IsColor ? 10 : 0; }

} // namespace

PuzzleObject* AreaCrush::LeavesAt(Vector2Int cell) const {
    PuzzleObject* over = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::OVERLAY);
    // The four kinds of leaves are tested as a range, so they must stay next to each other in
    // PO_KIND.
    return over && over->GetKind() >= PO_KIND::DEADLEAVES_1 && over->GetKind() <= PO_KIND::DEADLEAVES_4 ? over
                                                                                                        : nullptr;
}

bool AreaCrush::SpreadsCarpet(Vector2Int cell) const {
    const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    return piece && (piece->IsColor || piece->IsSP()) && !piece->mCoverd && !piece->IsCaptured() &&
           mPG.Carpet->IsOnCarpet(cell.x, cell.y);
}

void AreaCrush::CrushSPEffect(const Shot& shot, Vector2Int cell, int32_t crushoption, int32_t crushdamage,
                              bool fullcrush) {
    // Sends the request with a copy of the trigger, because the position in it differs between a
    // cover and a piece. The result tells whether the piece accepted the hit.
    const auto hit = [&](PuzzleObject* piece, Vector2Int trgPos, int32_t option, bool carpet) {
        Trigger by = shot.By;
        by.mTrgPos = trgPos;
        return piece->OnCrushRequest({.By = by,
                                      .mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT,
                                      .mCrushPos = cell,
                                      .mWaitTime = shot.delaytime,
                                      .mCrushAfterWaitTime = shot.fallwaittime,
                                      .CanAddtive = true,
                                      .mCrushScore = ScoreOf(*piece),
                                      .mCrushOption = option,
                                      .mCrushDamage = crushdamage,
                                      .mIsCarpet = carpet});
    };
    // A piece above this one protects it.
    PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(cell.x, cell.y, true, false);
    // Poison and needle targets don't protect, so the hit goes on to the piece below them. Any
    // other cover takes the hit with its own position as the trigger and without carpet. If the
    // cover is the firing piece itself, the cell is left alone.
    if (over && over->GetKind() != PO_KIND::POISON && over->GetKind() != PO_KIND::NEEDLE_TARGET) {
        if (over != shot.ignoresppo) hit(over, over->mBoardPos, crushoption, false);
        return;
    }
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    // An empty cell just shines. During a full crush, so does a cell whose piece is excluded from
    // it.
    if (!piece || (fullcrush && piece->IsExcludeFullCrushTarget))
        return mPG.Crushes->MakeBoardSurfaceShineEffect(cell, shot.delaytime);
    if (piece == shot.ignoresppo) return;
    // This kind needs to know from which side it is hit, so the side replaces the option that the
    // caller passed.
    if (piece->GetKind() == PO_KIND::PREDATION) crushoption = CrushEffects::SideOf(shot.By.mTrgPos, cell);
    // Carpet is laid only if the piece accepted the hit, and only under coloured and special
    // pieces. An obstacle that is hit doesn't get carpet.
    if (hit(piece, shot.By.mTrgPos, crushoption, shot.carpet) && shot.carpet && (piece->IsColor || piece->IsSP()))
        mPG.Carpet->SpawnCarpet(cell, shot.delaytime);
}

void AreaCrush::CrushLeavesBeside(const Shot& shot, Vector2Int cell, Vector2Int across, int32_t option,
                                  int32_t damage) {
    // Leaves next to the path are cleared without carpet, even if the shot spreads it. The test
    // for leaves comes first because CrushSPEffect would hit whatever lies on the neighbouring
    // cell.
    Shot plain = shot;
    plain.carpet = false;
    for (const Vector2Int side : {cell + across, cell - across})
        if (LeavesAt(side)) CrushSPEffect(plain, side, option, damage);
}

void AreaCrush::Stripe(const Shot& shot, Vector2Int pos, bool isVertical, float addtime, bool cutoff,
                       int32_t crushdamage) {
    // Swapping the coordinates of the direction gives the direction across it: (0, 1) becomes (1,
    // 0). It is used to find leaves on both sides of the path.
    const Vector2Int along = isVertical ? Vector2Int(0, 1) : Vector2Int(1, 0), across{along.y, along.x};
    const int32_t option = static_cast<int32_t>(isVertical ? CRUSHOPTION::STRIPE_V : CRUSHOPTION::STRIPE_H);
    const PO_KIND firing = shot.ignoresppo ? shot.ignoresppo->GetKind() : PO_KIND::NONE;
    const bool isBallista = firing >= PO_KIND::BALLISTA_U && firing <= PO_KIND::BALLISTA_R;
    // A ballista fires to one side, so one of the two passes below is skipped for it. For other
    // pieces, or without a firing piece, both flags are false and the line runs both ways.
    const bool isOnlyUp = firing == (isVertical ? PO_KIND::BALLISTA_U : PO_KIND::BALLISTA_R);
    const bool isOnlyDown = firing == (isVertical ? PO_KIND::BALLISTA_D : PO_KIND::BALLISTA_L);
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    const auto isInside = [&](Vector2Int at) {
        return at.x >= area.Min.x && at.y >= area.Min.y && at.x < area.Max.x && at.y < area.Max.y;
    };
    for (const int32_t direction : {1, -1}) {
        if ((direction > 0 && isOnlyDown) || (direction < 0 && isOnlyUp)) continue;
        // Carpet is picked up on the way: from the first cell that spreads it, the rest of this
        // direction gets carpet too. The state starts anew for the other direction.
        bool isOnCarpet = SpreadsCarpet(pos);
        float time = shot.delaytime + addtime;
        Shot at = shot;
        at.delaytime = time;
        if (!isBallista) CrushSPEffect(at, pos, option, crushdamage);
        CrushLeavesBeside(at, pos, across, static_cast<int32_t>(CRUSHOPTION::STRIPE_V), crushdamage);
        const Vector2Int step{along.x * direction, along.y * direction};
        size_t k = 0;
        for (Vector2Int cell = pos + step; isInside(cell); cell = cell + step, ++k) {
            isOnCarpet = isOnCarpet || SpreadsCarpet(cell);
            at.delaytime = time;
            // The wait after the hit shrinks by the time that the rocket needs to get here, so
            // that cells of one line are released together. With a fallwaittime of 0.5, a cell
            // that is hit at 0.166 waits 0.334 more. Cells that are reached later than that wait
            // 0.
            at.fallwaittime = std::max(0.0f, shot.fallwaittime - time);
            at.carpet = shot.carpet || isOnCarpet;
            const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
            // Must be read before the hit, which may change the piece. The blocking cell and the
            // leaves beside it are still hit; the rocket stops after them. A covered piece doesn't
            // block.
            const bool isStopped = cutoff && piece && piece->mIsCutOffRocket && !piece->mCoverd;
            CrushSPEffect(at, cell, option, crushdamage);
            CrushLeavesBeside(at, cell, across, option, crushdamage);
            if (isStopped) break;
            // For a delay of 0 and a step of 0.028, the cells next to the start are hit at 0.028,
            // then 0.166, 0.254, 0.302 and 0.330.
            time += addtime - (k < std::size(missleAccelRubbing) ? missleAccelRubbing[k] : 0);
        }
    }
}

// Hits a square and looks one cell further for leaves. With dist 1 the loops visit 5 x 5 cells, of
// which the inner 3 x 3 are hit. The delay grows with the straight distance, so a corner of that
// square follows 0.05 * 1.414 = 0.071 after the centre. The ring effect starts with the last hit
// of the inner square.
void AreaCrush::CrushSP_Bomb(const Shot& shot, Vector2Int pos, int32_t dist, bool) {
    constexpr float Spreading = 0.05f; // delay for each cell of distance
    float last = shot.delaytime;
    for (int32_t i = -dist - 1; i <= dist + 1; ++i)
        for (int32_t j = -dist - 1; j <= dist + 1; ++j) {
            const Vector2Int cell = pos + Vector2Int(i, j);
            const bool isRing = std::max(std::abs(i), std::abs(j)) > dist; // this outer ring only loses its leaves
            if (isRing && !LeavesAt(cell)) continue;
            Shot at = shot;
            at.delaytime = shot.delaytime + Spreading * std::sqrt(static_cast<float>(i * i + j * j));
            at.carpet = shot.carpet && !isRing;
            if (!isRing) last = std::max(last, at.delaytime);
            CrushSPEffect(at, cell);
        }
    mPG.Clock->AddPuzzleInvoke(
        last, {&mPG, [this, pos, dist] { mPG.Combos->SetFloatRing(pos, 4, 0.74f, static_cast<float>(dist)); }});
}

void AreaCrush::CrushSP_Horn(const Shot& shot) {
    const PO_KIND kind = shot.ignoresppo->GetKind();
    // The colour to clear comes from the firing piece, so shot.ignoresppo must be set here. Other
    // kinds do nothing.
    if (!PuzzleUtil::IsHornPOKind(kind)) return;
    CrushSP_ColorAll(shot, PuzzleUtil::ColorOfHorn(kind), true);
    if (mPG.Flow->mClinchedWin) return;
    // The camera is released after nine tenths of the shot's delay: for a delay of 2 that is 1.8.
    // Once the win is certain, the camera doesn't move.
    const float zoom = 0.9f * shot.delaytime;
    mPG.Camera->StartCamera_Zoom(0.5f, zoom, Ease::Linear);
    mPG.Clock->AddPuzzleInvoke(zoom, {&mPG, [this] { mPG.Camera->EndCamera(0.25f, Ease::OutSine); }});
}

// Clears the pieces of one kind, one after the other. The times start from the horn constants, not
// from shot.delaytime. The requests share the match and crush numbers of the shot, but each has
// its own trigger number and the piece's own position.
void AreaCrush::CrushSP_ColorAll(const Shot& shot, PO_KIND tgkind, bool mirrorballeffect) {
    const PieceList pieces = mPG.Cells->GetPuzzleObjects(tgkind, PO_LAYER::NORMAL);
    int32_t plain = 0;
    for (const PuzzleObject* piece : pieces) plain += !piece->IsSPForm;
    // The links are spread by the number of pieces that aren't in special form: 4 of them give
    // steps of 0.167. The minimum of 1 prevents a division by zero.
    const float linkStep = HORN_LINKING_TIME / static_cast<float>(std::max(plain, 1));
    float wait = HORN_CRUSH_START_TIME, link = HORN_LINK_START_TIME;
    for (PuzzleObject* piece : pieces) {
        const Vector2Int at = piece->mBoardPos;
        const PuzzleObject* over = mPG.Cells->GetPuzzleObject(at, PO_LAYER::OVERLAY);
        const Trigger by{shot.By.mMatchID, PuzzleUtil::GetTriggerUniqueNumber(), at, shot.By.mCrushID};
        bool isHit = false;
        if (LeavesAt(at)) {
            // the cover protects the piece from the horn
        } else if (over && over->IsJammer()) {
            // A piece under a jammer gets the request for captured pieces, which carries neither
            // score nor carpet.
            isHit = piece->OnCapturedCrushRequest({.By = by,
                                                   .mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT_RAINBOW,
                                                   .mCrushPos = at,
                                                   .mWaitTime = wait});
        } else {
            isHit = piece->OnCrushRequest({.By = by,
                                           .mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT_RAINBOW,
                                           .mCrushPos = at,
                                           .mWaitTime = wait,
                                           .mCrushAfterWaitTime = shot.fallwaittime,
                                           .CanAddtive = true,
                                           .mCrushScore = ScoreOf(*piece)});
            if (isHit && shot.carpet) mPG.Carpet->SpawnCarpet(at, wait);
        }
        // A link is drawn only to pieces that accepted the hit. The times below advance for
        // skipped pieces too.
        if (isHit && mirrorballeffect)
            mPG.Crushes->MakeHornLinkEffect(shot.ignoresppo, piece, link, HORN_LINK_MOVE_TIME, false);
        wait += HornStep;
        link += linkStep;
    }
}

// Turns the plain pieces of a colour into special pieces and lets them fire one after the other.
// Unlike in CrushSP_ColorAll, each piece also gets its own crush number. mix.kinds must not be
// empty, and since it is a reference, the list must live until this call returns.
void AreaCrush::CrushSP_HornxOther(const Shot& shot, const HornMix& mix) {
    if (shot.carpet) mPG.Carpet->SpawnCarpet(shot.By.mTrgPos, 0);
    PieceList pieces = mPG.Cells->GetPuzzleObjects(mix.colorkind, PO_LAYER::NORMAL);
    // Pieces that are already special keep their kind, and pieces outside the current part of the
    // board don't take part.
    pieces.RemoveIf([this](const PuzzleObject* piece) {
        const Vector2 at(piece->mBoardPos);
        return piece->IsSPForm || !mPG.Cells->CheckOnBoard(at.x, at.y, mPG.Counts->GetConditionIndex());
    });
    // Must stay before the divisions by count and before the counter is raised, which is lowered
    // again only by the callback below.
    if (pieces.IsEmpty()) return;
    const auto count = static_cast<float>(pieces.Count());
    float change = HORN_CRUSH_START_TIME, fire = HORN_LINK_END_TIME / count + mix.afterdelaytime;
    float link = HORN_LINK_START_TIME;
    for (PuzzleObject* piece : pieces) {
        const Vector2Int at = piece->mBoardPos;
        const PuzzleObject* over = mPG.Cells->GetPuzzleObject(at, PO_LAYER::OVERLAY);
        const Trigger by{shot.By.mMatchID, PuzzleUtil::GetTriggerUniqueNumber(), at,
                         PuzzleUtil::GetCrushUniqueNumber()};
        bool isHit = false;
        if (LeavesAt(at)) {
            // the cover protects the piece from the horn
        } else if (over && over->IsJammer()) {
            isHit = piece->OnCapturedCrushRequest({.By = by,
                                                   .mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT_RAINBOW,
                                                   .mCrushPos = at,
                                                   .mWaitTime = change});
        } else {
            isHit = piece->OnChangeKindAndCrushRequest({.By = by,
                                                        .Kind = mix.kinds[PuzzleUtil::Random(0, mix.kinds.Count())],
                                                        .mWaitTime = change,
                                                        .mCrushWaitTime = fire,
                                                        .mCrushReason = CRUSHREASON::RAINBOW_EFFECT_CHANGE,
                                                        .mIsCarpet = shot.carpet});
        }
        if (isHit && mix.mirrorballeffect)
            mPG.Crushes->MakeHornLinkEffect(shot.ignoresppo, piece, link, HORN_LINK_MOVE_TIME, true);
        fire += HORN_LINK_END_TIME / count;
        link += HORN_LINKING_TIME / count;
        change += HornStep;
    }
    mPG.Mixes->IncSPMixEffectCounter();
    // fire is already one step beyond the last piece. With 10 pieces and no afterdelaytime it is
    // 1.558, so the counter is lowered at 2.975.
    mPG.Clock->AddPuzzleInvoke(fire + HORN_LINK_END_TIME, {&mPG, [this] { mPG.Mixes->DecSPMixEffectCounter(); }});
    if (mix.se) PuzzleUtil::PlaySE(mPG, mix.sekey);
}

// A wave that runs from startPos over the current area. A cell that is 3 columns and 4 rows away
// has distance 5 and is hit 0.7 later. Each cell acts as its own trigger.
void AreaCrush::CrushSP_HornxHorn(const Shot& shot, Vector2Int startPos) {
    constexpr float Spreading = 0.14f;
    for (const Vector2Int cell : mPG.Cells->PhaseArea()) {
        Shot at = shot;
        at.By.mTrgID = PuzzleUtil::GetTriggerUniqueNumber();
        at.By.mTrgPos = cell;
        at.delaytime = shot.delaytime + Spreading * Distance(Vector2(cell), Vector2(startPos));
        CrushSPEffect(at, cell, 0, 1, true);
    }
}

void AreaCrush::CrushSPMix_StripexStripe(const Shot& shot, Vector2Int pos) {
    CrushSP_StripeH(shot, pos, MISSILE_ADDTIME, true, 1);
    CrushSP_StripeV(shot, pos, MISSILE_ADDTIME, true, 1);
}

void AreaCrush::CrushSPMix_BombxStripeH(const Shot& shot, Vector2Int pos) {
    // The three rows are separate shots, so a piece that stops the rocket in one row doesn't stop
    // the other two.
    for (int32_t i = -1; i <= 1; ++i) CrushSP_StripeH(shot, pos + Vector2Int(0, i), MISSILE_ADDTIME, true, 1);
}

void AreaCrush::CrushSPMix_BombxStripeV(const Shot& shot, Vector2Int pos) {
    for (int32_t i = -1; i <= 1; ++i) CrushSP_StripeV(shot, pos + Vector2Int(i, 0), MISSILE_ADDTIME, true, 1);
}

void AreaCrush::MakeCrushSPCount(PO_KIND kind, Vector3 pos) { EventCounts::CountSpecial(mPG, kind, pos); }

void AreaCrush::MakeCrushSPCount(const PieceList& pieces) {
    for (const PuzzleObject* piece : pieces) MakeCrushSPCount(piece->GetKind(), piece->CellCoords());
}

void AreaCrush::ColorPieceCountUpEffect(PO_KIND kind, Vector3 pos) { EventCounts::CountColor(mPG, kind, pos); }
