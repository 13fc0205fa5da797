/*
 * Takes the stored matches from Matching and turns them into crush requests, special pieces or
 * mixes. MatchProcess handles what can happen at once and leaves the rest in the list, where
 * MatchProcessWait picks it up when the pieces have come to rest. Both walk the list from its end,
 * so that removing an entry doesn't shift those still to be visited, and both do nothing while
 * IsHeldUp is true.
 */
#include "puzzle/board/MatchProcessing.h"

#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Motion.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialMaking.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageHud.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

bool MatchProcessing::IsHeldUp() const {
    // PuzzleSkip overrides the other conditions, so a skipped puzzle never waits for effects.
    return !GetStageContext().PuzzleSkip &&
           (mPG.Combos->IsComplimentRequested() || (mPG.Tick->isPOFallWait && mPG.Mixes->IsExistSPMixEffect()) ||
            mPG.Hud->IsBusy());
}

// Draws new unique numbers on each call. Requests that belong together must therefore share one
// Trigger, as in CrushPOs. The match needs a triggerPO.
Trigger MatchProcessing::NewTrigger(const MatchInfo& info) const {
    return {info.matchID, PuzzleUtil::GetTriggerUniqueNumber(), info.triggerPO->mBoardPos,
            PuzzleUtil::GetCrushUniqueNumber()};
}

void MatchProcessing::Report(const Shared<MatchInfo>& info) {
    if (mPG.PuzzleAdapter) mPG.PuzzleAdapter->Match(info, 0);
}

// Sends a request to the trigger piece alone. Other entries of matchedPOs aren't touched here.
void MatchProcessing::Fire(const Shared<MatchInfo>& info, bool isOnCarpet) {
    Report(info);
    info->triggerPO->OnCrushRequest({.By = NewTrigger(*info),
                                     .mCrushReason = CRUSHREASON::SPECIALPIECE_CLICK,
                                     .mCrushPos = info->triggerPO->mBoardPos,
                                     .mCrushAfterWaitTime = NORMAL_CRUSH_FALLWAITTIME,
                                     .CanAddtive = true,
                                     .mIsNeedTextEffect = true,
                                     .mIsCarpet = isOnCarpet});
}

void MatchProcessing::MatchProcess() {
    if (IsHeldUp()) return;
    List<Shared<MatchInfo>>& matches = mPG.Matches->mMatchInfoList;
    for (int32_t i = matches.Count() - 1; i >= 0; --i) {
        const Shared<MatchInfo> info = matches[i];
        switch (info->matchkind) {
            case MATCH_KIND::THREE: CrushPOs(info); break;
            case MATCH_KIND::SPMIX: mPG.Mixes->MakeSPMix(info); break;
            case MATCH_KIND::FORTH_H:
            case MATCH_KIND::FORTH_V:
            case MATCH_KIND::THREE_THREE:
            case MATCH_KIND::SQUARE:
            case MATCH_KIND::FIFTH:
                // Here continue belongs to the loop and skips RemoveAt below, so the match stays
                // for MatchProcessWait. A break means that it is done and can be removed.
                if (!info->no_wait) continue;
                mPG.Specials->MakeSPPOFromPO(info);
                break;
            case MATCH_KIND::SP:
                if (!info->no_wait) continue;
                Fire(info, mPG.Carpet->IsOnCarpet(*info));
                break;
            default: continue;
        }
        matches.RemoveAt(i);
    }
}

void MatchProcessing::CrushPOs(const Shared<MatchInfo>& info) {
    Report(info);
    // Asked once before the first request, so the answer holds for the whole match, whatever the
    // requests do to its pieces.
    const bool isOnCarpet = mPG.Carpet->IsOnCarpet(*info);
    const Trigger by = NewTrigger(*info);
    // Depends on the size of the match, and each piece that is crushed below carries this same
    // amount.
    const int32_t score = PuzzleUtil::CalNormalUnitScore(info->matchedPOs.Count());
    for (PuzzleObject* piece : info->matchedPOs) {
        const Vector2Int at = piece->mBoardPos;
        const PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(at.x, at.y, true, false);
        if (over && over->IsJammer()) { // the hit goes to the piece that holds this one
            piece->OnCapturedCrushRequest({.By = by, .mCrushPos = at});
            continue;
        }
        const bool isAccepted = piece->OnCrushRequest({.By = by,
                                                       .mCrushPos = at,
                                                       .mCrushAfterWaitTime = NORMAL_CRUSH_FALLWAITTIME,
                                                       .CanAddtive = true,
                                                       .mCrushScore = piece->Data().isIgnoreLinkScore ? 0 : score});
        // Carpet spreads only to cells whose piece took the request. Held pieces have already left
        // the loop turn above.
        if (isAccepted && isOnCarpet) mPG.Carpet->SpawnCarpet(at, 0);
    }
}

void MatchProcessing::MatchProcessWait() {
    if (IsHeldUp()) return;
    const bool isFallWait = mPG.Tick->isPOFallWait;
    // A single piece that isn't at rest puts off the whole list. While isPOFallWait is set, the
    // test is IsStay instead of IsStop.
    for (const PuzzleObject* piece : mPG.Cells->mPObjList)
        if (!(isFallWait ? piece->IsStay() : piece->IsStop())) return;

    List<Shared<MatchInfo>>& matches = mPG.Matches->mMatchInfoList;
    float wait = 0;
    for (int32_t i = matches.Count() - 1; i >= 0; --i) {
        // A copy, not a reference: the entry is removed before it is used, and this keeps the info
        // alive.
        const Shared<MatchInfo> info = matches[i];
        switch (info->matchkind) {
            case MATCH_KIND::FORTH_H:
            case MATCH_KIND::FORTH_V:
            case MATCH_KIND::THREE_THREE:
            case MATCH_KIND::SQUARE:
            case MATCH_KIND::FIFTH:
                matches.RemoveAt(i);
                mPG.Specials->MakeSPPOFromPO(info);
                // The remaining matches stay in the list for a later call.
                if (isFallWait) return; // make one special piece at a time
                break;
            case MATCH_KIND::SP:
                matches.RemoveAt(i);
                Fire(info, false);
                break;
            case MATCH_KIND::TRACE:
                matches.RemoveAt(i);
                // Traced pieces go one after another, from the end of the list: the first waits 0,
                // the second 0.2, the third 0.4. The count starts again with each call.
                info->triggerPO->OnCrushRequest({.By = NewTrigger(*info),
                                                 .mCrushPos = info->triggerPO->mBoardPos,
                                                 .mWaitTime = wait,
                                                 .mCrushAfterWaitTime = TRACE_CRUSH_FALLWAITTIME,
                                                 .CanAddtive = true});
                wait += 0.2f;
                break;
            // Sends no request. It just ends this pass, so entries before it wait for the next
            // call.
            case MATCH_KIND::SLOTHAND: matches.RemoveAt(i); return;
            // Plain threes and mixes are left to MatchProcess.
            default: break;
        }
    }
}
