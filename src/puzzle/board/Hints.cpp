/*
 * Shows a suggested move in two ways, as an outline over the match and as an animation of its
 * pieces, and separately sorts the board into groups of linked pieces. SetAppealInfo and
 * SetAppealInfoSP build candidates, DeleteDiagonalAppealInfoList can thin them out, and Choose
 * keeps one. UpdateAppeal then runs two timers while the board is at rest: one shows the outline
 * once per chosen move, the other repeats the animation. The group search marks visited pieces in
 * mBoolWork0, which the match search uses too, so it has to clear the marks first.
 */
#include "puzzle/board/Hints.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/define/Anime.h"
#include "core/define/Stage.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using Define::Anime::PO_ANIMIDX;
namespace Key = AddressableKeyEnum;

namespace {

constexpr float APPEAL_SPAN = 2;

// The effect for each shape of a match, and its rotation. By APPEAL_KIND.
constexpr struct {
    int32_t Effect;
    float Degrees;
} Shapes[] = {{0, 0},
              {Key::EfcHintNormal, 270},
              {Key::EfcHintNormal, 270},
              {Key::EfcHintNormal, 90},
              {Key::EfcHintNormal, 0},
              {Key::EfcHintNormal, 0},
              {Key::EfcHintNormal, 180},
              {Key::EfcHintRocket, 90},
              {Key::EfcHintRocket, 270},
              {Key::EfcHintRocket, 0},
              {Key::EfcHintRocket, 180},
              {Key::EfcHintBoomerang, 180},
              {Key::EfcHintBoomerang, 90},
              {Key::EfcHintBoomerang, 270},
              {Key::EfcHintBoomerang, 0},
              {Key::EfcHintBombL, 0},
              {Key::EfcHintBombL, 270},
              {Key::EfcHintBombL, 90},
              {Key::EfcHintBombL, 180},
              {Key::EfcHintBombT, 90},
              {Key::EfcHintBombT, 270},
              {Key::EfcHintBombT, 0},
              {Key::EfcHintBombT, 180},
              {Key::EfcHintBombCross, 0},
              {Key::EfcHintHone, 90},
              {Key::EfcHintHone, 0}};

// The piece leans in the direction of the suggested move. From left to right, and in each row from bottom to top.
constexpr PO_ANIMIDX Leanings[3][3] = {{PO_ANIMIDX::APPEAL_DL, PO_ANIMIDX::APPEAL_L, PO_ANIMIDX::APPEAL_UL},
                                       {PO_ANIMIDX::APPEAL_D, PO_ANIMIDX::APPEAL, PO_ANIMIDX::APPEAL_U},
                                       {PO_ANIMIDX::APPEAL_DR, PO_ANIMIDX::APPEAL_R, PO_ANIMIDX::APPEAL_UR}};

} // namespace

void Hints::Restart() { mAppealTimer = mAppealSpTimer = APPEAL_SPAN; }

void Hints::UpdateAppeal(float deltatime) {
    const StageContext& stage = GetStageContext();
    const bool isBeginnerEvent = stage.mStageType == Define::Stage::StageType::Event &&
                                 stage.mEventType == Define::Stage::EventType::BeginnerEvent;
    // The timers stand still while one of these holds. They aren't reset, so the time that was
    // left counts on afterwards unless Restart is called.
    if (stage.PuzzleSkip || !mPG.Tick->mIsAllStop || mPG.Placement->mBoardDirty || isBeginnerEvent ||
        mPG.Gadgets->IsGimmickPerforming(false) || mPG.Turns->IsRunning() || mPG.Combos->IsRireRireRush())
        return;
    mAppealSpTimer -= deltatime;
    if (mAppealSpTimer <= 0) {
        // Shows something only if a move was chosen since the last call, because the call uses up
        // mAppealInfo.
        CreateAppealSpHint(false);
        mAppealSpTimer = APPEAL_SPAN;
    }
    mAppealTimer -= deltatime;
    if (mAppealTimer > 0) return;
    PlayAppeal();
    mAppealTimer = APPEAL_SPAN;
}

// Makes special pieces that can be fired glow from time to time.
void Hints::PlayLights() {
    for (PuzzleObject* piece : mPG.Cells->mPObjList)
        if (piece->mGO && !piece->mGO->IsLightEnable() && mPG.Selection->CanSPStart(piece, false, true))
            piece->mGO->LightFlush(0.5f, 1, 0.5f);
}

void Hints::PlayAppeal() {
    PlayLights();
    // Without a chosen move, the largest link is animated instead.
    const PieceList& pieces = mAppealPOs.IsEmpty() ? mPG.Mixes->LargestLink() : mAppealPOs;
    for (PuzzleObject* piece : pieces) {
        // The list was stored when the move was chosen, so some of its pieces may be gone or
        // moving by now.
        if (piece->mDestroyed || !piece->IsStay()) continue;
        PO_ANIMIDX anime = PO_ANIMIDX::APPEAL;
        if (mAppealInfoBackup && piece == mAppealInfoBackup->TriggerPO) {
            const Vector2Int to = mAppealInfoBackup->TriggerPOSwapPos - piece->mBoardPos;
            // Maps a difference of -1 to 1 onto an index of 0 to 2. A move to the right gives (1,
            // 0), so Leanings[2][1], APPEAL_R. A piece that fires in its own cell gives (0, 0) and
            // doesn't lean.
            anime = Leanings[std::clamp(to.x, -1, 1) + 1][std::clamp(to.y, -1, 1) + 1];
        }
        piece->ChangeAppealAnime(static_cast<int32_t>(anime));
    }
}

void Hints::CreateAppealSpHint(bool isUseBackup) {
    if (isUseBackup) mAppealInfo = mAppealInfoBackup;
    // Takes the info out even if nothing is shown below, so one choice gives one outline. To show
    // it again, call with isUseBackup while the backup still exists.
    const Shared<AppealInfo> info = std::exchange(mAppealInfo, nullptr);
    if (!info || info->AppealSpKind == APPEAL_KIND::NONE || GetStageContext().PuzzleSkip) return;
    if (m_Effect) Destroy(m_Effect);
    const auto& shape = Shapes[static_cast<size_t>(info->AppealSpKind)];
    Vector2Int cell = info->TriggerPOSwapPos;
    // Here the trigger is in the middle, with one piece on each side. For a row from x = 3 to 5
    // the effect moves from 4 to 5, so that it starts at an end of the row as it does for the
    // other rows of three.
    if (info->AppealSpKind == APPEAL_KIND::THREE_H_C) ++cell.x;
    if (info->AppealSpKind == APPEAL_KIND::THREE_V_C) ++cell.y;
    m_Effect = mPG.Views->ShowHint(shape.Effect, Vector2(mPG.Cells->GetDefaultCoords(cell)), shape.Degrees);
}

// Pass false to hide the outline but keep the move, which CreateAppealSpHint(true) can show again.
// Pass true to let Choose accept a new one.
void Hints::ResetAppealSpHint(bool isDeleteBackup) {
    if (isDeleteBackup) mAppealInfoBackup = nullptr;
    if (m_Effect) mPG.Views->HideHint(m_Effect);
    m_Effect = nullptr;
}

void Hints::Choose(const Shared<AppealInfo>& info) {
    // The first choice wins until ResetAppealSpHint(true) deletes the backup.
    if (mAppealInfoBackup) return;
    mAppealPOs = info->AppealPOs;
    mAppealInfo = mAppealInfoBackup = info;
}

void Hints::SetAppealInfo(List<Shared<AppealInfo>>& infos, PuzzleObject* po, PuzzleObject* swappedpo,
                          const MatchInfo& match) {
    const Shared<AppealInfo> info = New<AppealInfo>();
    for (PuzzleObject* piece : match.matchedPOs) {
        // Finds which piece is in this cell before the move. If A is swapped with B and then
        // matches C and D, AppealPOs is A, C, D and AppealMatchPOs is B, C, D. An empty cell adds
        // nothing to the second list.
        PuzzleObject* other = piece == po ? swappedpo : piece == swappedpo ? po : piece;
        info->AppealPOs.Add(piece);
        if (other) info->AppealMatchPOs.Add(other);
        if (other != piece) info->TriggerSwapPO = other;
    }
    info->TriggerPO = match.triggerPO;
    info->MatchKind = match.matchkind;
    info->AppealSpKind = match.appealSpKind;
    // Stores the position at the time of the call. PlayAppeal compares it with the later position,
    // so the piece leans only if the two differ.
    info->TriggerPOSwapPos = match.triggerPO->mBoardPos;
    infos.Add(info);
}

void Hints::SetAppealInfoSP(List<Shared<AppealInfo>>& infos, PuzzleObject* po, PuzzleObject* swappedpo,
                            MATCH_KIND kind) {
    const Shared<AppealInfo> info = New<AppealInfo>();
    info->AppealPOs.Add(po);
    if (swappedpo) info->AppealPOs.Add(swappedpo);
    info->AppealMatchPOs = info->AppealPOs;
    info->TriggerPO = po;
    info->TriggerSwapPO = swappedpo;
    info->MatchKind = kind;
    // Without a partner the target is the piece's own cell, which DeleteDiagonalAppealInfoList
    // doesn't count as diagonal.
    info->TriggerPOSwapPos = (swappedpo ? swappedpo : po)->mBoardPos;
    infos.Add(info);
}

void Hints::DeleteDiagonalAppealInfoList(List<Shared<AppealInfo>>& infos) {
    const auto isDiagonal = [](const Shared<AppealInfo>& info) {
        const Vector2Int from = info->TriggerPO->mBoardPos, to = info->TriggerPOSwapPos;
        return from.x != to.x && from.y != to.y;
    };
    // Diagonal moves go only if a straight one exists, so this never empties the list. A move from
    // (2, 3) to (3, 4) is diagonal, one from (2, 3) to (3, 3) isn't.
    if (infos.Find([&](const auto& info) { return !isDiagonal(info); })) infos.RemoveIf(isDiagonal);
}

bool Hints::CanLink(PuzzleObject* piece) const {
    return piece && !piece->mBoolWork0 && piece->CanLink() &&
           !mPG.Matches->IsExistLinkBanOverlay(piece->mBoardPos.x, piece->mBoardPos.y);
}

void Hints::AddNeighbours(PuzzleObject* po, PieceList& group) const {
    group.Add(po);
    // Must be set before the recursion. Otherwise two neighbours would keep visiting each other
    // without end.
    po->mBoolWork0 = true;
    for (const Vector2Int step : {Vector2Int(-1, 0), Vector2Int(0, 1), Vector2Int(1, 0), Vector2Int(0, -1)}) {
        PuzzleObject* next = mPG.Cells->GetPuzzleObject(po->mBoardPos + step, PO_LAYER::NORMAL);
        if (next && next->GetKind() == po->GetKind() && CanLink(next)) AddNeighbours(next, group);
    }
}

void Hints::CheckAllPOLinking(bool force, bool) {
    if (!force && !mPG.Placement->mBoardDirty) return;
    mPG.Matches->ClearMarks();
    // The old lists stay in the array and are refilled below, so entries from mPOLinksSize on hold
    // outdated groups.
    mPOLinksSize = 0;
    const BoardCells::Area area = mPG.Cells->PhaseArea();
    for (int32_t y = area.Min.y; y < area.Max.y; ++y)
        for (int32_t x = area.Min.x; x < area.Max.x; ++x) {
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(x, y, PO_LAYER::NORMAL);
            if (!CanLink(piece)) continue;
            if (mPOLinksSize == mPOLinksArray.Count()) mPOLinksArray.Add(PieceList::Empty());
            // A piece without equal neighbours still gets a group, with itself as the only member.
            PieceList& group = mPOLinksArray[mPOLinksSize++];
            group.Clear();
            AddNeighbours(piece, group);
        }
    // Matching::CheckAllPOMatch tests and clears the same flag. Once either has run, the other
    // needs force to search the same board.
    mPG.Placement->mBoardDirty = false;
}

// The result points into mPOLinksArray, so use it before the next CheckAllPOLinking, which refills
// the lists. It is null for a piece that couldn't link.
const PieceList* Hints::GetPOLink(const PuzzleObject* includePO) const {
    for (int32_t i = 0; i < mPOLinksSize; ++i)
        if (mPOLinksArray[i].Contains(const_cast<PuzzleObject*>(includePO))) return &mPOLinksArray[i];
    return nullptr;
}
