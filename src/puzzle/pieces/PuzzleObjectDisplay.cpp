// The display of a piece, and the points, jewels and tokens that it gives.
#include "core/define/Anime.h"
#include "core/define/PieceKind.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/values/Random.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Matching.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/EventTokens.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using Define::Anime::PO_ANIMIDX;

bool PuzzleObject::Display() const { return mGO && mGO->GetSceneObject()->IsActive(); }

void PuzzleObject::SetDisplay(bool isShown) {
    if (mGO) mGO->GetSceneObject()->SetActive(isShown);
}

// Without a view, the animation ends at once, so that nothing waits for it.
void PuzzleObject::ChangeAnime(int32_t animIdx, const Callback<Text>& finished, bool force) {
    // The callback runs inside this call, so whatever it reads must be set before the animation is
    // requested.
    if (!mGO) return finished(puzzleskipstring);
    if (animIdx != static_cast<int32_t>(PO_ANIMIDX::WAIT)) mGO->AnimatorEnable(true);
    mGO->ChangeAnime(animIdx, finished, force);
}

int32_t PuzzleObject::GetNowAnime() const { return mGO ? mGO->GetNowAnime() : 0; }

void PuzzleObject::ChangeWaitAnime(bool force) {
    // A covered piece keeps the pose that CoverAnimeStart gave it, since a waiting animation would
    // replace it.
    if (!mGO || mCoverd) return;
    const bool isOff = !mFunctionEnable;
    const auto wait = static_cast<int32_t>(isOff ? PO_ANIMIDX::OFFWAIT : PO_ANIMIDX::WAIT);
    if (IsBubbleMaker) {
        const Text name = mKind == PO_KIND::BUBBLE_MAKER1 ? "piece_barrier_maker1" : "piece_barrier_maker2";
        ChangeSprite(isOff ? name + "_off" : name);
    }
    // A plain piece at rest needs no animation.
    const auto rested = [this] {
        // The view is tested again because it may have been detached between the start of the
        // animation and its end. Disabling the animator also puts the pose back to neutral.
        if (mGO && Data().TemplateKind == PO_TEMPLATE_KIND::NORMAL) mGO->AnimatorEnable(false);
    };
    // The waiting animation of a switched-off piece gets no callback, so it isn't stopped after
    // its first pass.
    ChangeAnime(wait, isOff ? Callback<Text>() : Callback<Text>(&mPG, rested), force);
}

void PuzzleObject::ChangeAppealAnime(int32_t animIdx) {
    // Without a view the callback runs at once, and ChangeWaitAnime then returns without effect.
    // If the view is already playing this index, the request is dropped together with its
    // callback, and the earlier callback stays in force.
    ChangeAnime(animIdx, {&mPG, [this] { ChangeWaitAnime(false); }});
}

Vector3 PuzzleObject::CellCoords() const { return mPG.Cells->GetDefaultCoords(mBoardPos); }

void PuzzleObject::ResetDisplay() {
    mPG.Views->ResetPuzzleObjectGO(this);
    if (mGO) mGO->ResetDisplay();
    // The size is passed because mBoardPos is the lower left cell, which isn't the centre of a
    // piece that covers several cells.
    localPosition = mPG.Cells->GetDefaultCoords(Data().mSize, Vector2(mBoardPos));
}

void PuzzleObject::LightFlush() {
    // The light takes 0.5 seconds to come on, flickers for 1.75 and fades for 1.75, so it is out
    // after 4 seconds.
    if (mGO) mGO->LightFlush(0.5f, 1.75f, 1.75f);
}

void PuzzleObject::ChangeSprite(const Text& name) {
    if (mGO) mGO->ChangeBaseSprite(name);
}

void PuzzleObject::ChangePic(PO_PICFORM form) {
    if (mGO) mGO->ChangePic(form);
}

// Covering a piece also pins it to its cell. Uncovering makes it movable, whatever mIsMovable was
// before, and asks for a match check, since the piece may now match where it lies.
void PuzzleObject::SetCoverd(bool cover) {
    mCoverd = cover;
    mIsMovable = !cover;
    if (!cover) mMatchCheckRequest = true;
}

// Call this after SetCoverd, because mCoverd decides between shrinking and growing back. The
// callback belongs to growing back: it isn't run when the piece is being covered, nor for the
// kinds listed first, which have no such animation here.
void PuzzleObject::CoverAnimeStart(const Callback<>& returned) {
    switch (mKind) {
        case PO_KIND::GRAKK:
        case PO_KIND::DRAGON_BUG:
        case PO_KIND::SUPERCELL_STORM:
        case PO_KIND::SNOUTLE:
        case PO_KIND::TANK: break;
        default:
            if (mCoverd) {
                ChangeAnime(static_cast<int32_t>(PO_ANIMIDX::SMALL));
                break;
            }
            const auto back = [this, returned] {
                ChangeWaitAnime(false);
                returned();
            };
            // Forced, because a request for the animation that is already current would be
            // ignored, and the callback with it.
            ChangeAnime(static_cast<int32_t>(PO_ANIMIDX::SMALLRET), {&mPG, back}, true);
    }
    if (mGO) mGO->Cover(mCoverd);
}

void PuzzleObject::StopFlight() {
    m_Flight.Kill();
    // The arc of MovePieceAfterShuffle sets this flag and clears it on arrival. A flight that is
    // cut short must clear it here, or the view would no longer follow localPosition.
    mDirectPositionMode = false;
}

void PuzzleObject::MovePiece(Vector3 target, float time, const Callback<>& finished, Ease ease) {
    // A time of zero or less is treated like a missing view: the piece jumps to the target, and
    // the callback runs before this method returns.
    if (!mGO || time <= 0) {
        localPosition = target;
        return finished();
    }
    const Vector3 start = localPosition;
    // An earlier flight must end first, or two tweens would write localPosition in turn. The new
    // one starts from wherever the piece is now: from x = 2 to x = 6, it is at x = 3 when t is
    // 0.25.
    m_Flight.Kill();
    m_Flight = TweenValue<float>(&mPG, 0, 1, time,
                                 [this, start, target](float t) { localPosition = start + (target - start) * t; });
    m_Flight.SetEase(ease).OnComplete(&mPG, [finished] { finished(); });
}

void PuzzleObject::MovePieceToCell(Vector2 cell, float time, const Callback<>& finished, Ease ease) {
    MovePiece(mPG.Cells->GetDefaultCoords(Data().mSize, cell), time, finished, ease);
}

// Moves the piece in an arc towards the camera.
void PuzzleObject::MovePieceAfterShuffle(Vector3 target, float time, const Callback<>& finished, Ease ease) {
    if (!mGO) {
        localPosition = target;
        return finished();
    }
    // From here on the tween moves the view's transform itself, and UpdatePosition leaves the
    // place alone. localPosition keeps its old value until the arrival.
    mDirectPositionMode = true;
    const Vector3 start = mGO->GetTransform()->LocalPosition();
    // Negative z is closer to the camera. The height lies between -7 and -5, so that pieces
    // shuffled together don't all fly at the same depth. With a height of -6 and both ends at z =
    // 0, the top of the arc is at z = -6.
    const float height = static_cast<float>(-Random::Range(-1, 1) - 6), middle = (start.z + target.z) / 2 + height;
    const Vector2 half = (Vector2(start) + Vector2(target)) * 0.5f,
                  quarter = (Vector2(target) - Vector2(start)) * 0.25f;
    const auto at = [](Vector2 flat, float z) { return Vector3(flat.x, flat.y, z); };
    // The points come in groups of three: the end of a curve, then its two control points. The
    // first curve rises to the middle, and the second comes down to the target. The control points
    // beside the middle lie a quarter of the way to either side, so the curves join without a
    // kink. From x = 0 to x = 8, the middle is 4 and these points are 2 and 6.
    const List<Vector3> path = {at(half, middle),           at(Vector2(start), start.z + height / 2),
                                at(half - quarter, middle), target,
                                at(half + quarter, middle), at(Vector2(target), target.z + height / 2)};
    const auto arrived = [this, target, finished] {
        // The mode and the position are settled before the callback, which may start another
        // movement.
        mDirectPositionMode = false;
        localPosition = target;
        finished();
    };
    m_Flight.Kill();
    m_Flight = TweenLocalPath(mGO->GetTransform(), path, time, PathKind::CubicBezier);
    m_Flight.SetEase(ease).OnComplete(&mPG, arrived);
}

void PuzzleObject::Land() {
    StopFlight();
    localPosition = mPG.Cells->GetDefaultCoords(Data().mSize, Vector2(mBoardPos));
    // Relies on the order of STATE: the range covers changing, material, crushing, mixing and
    // collecting. A state inserted between CHANGEWAIT and COLLECT would count as taken too. Such a
    // piece is still put in its cell, but keeps its state and mIsMovable.
    const bool isTaken = (mState >= STATE::CHANGEWAIT && mState <= STATE::COLLECT) || mState == STATE::DESTROYWAIT;
    if (isTaken) return; // a match has taken the piece during its flight
    mIsMovable = true;
    ChangeState(STATE::STAY);
}

void PuzzleObject::AddCrushScore() { mPG.Score->AddScore(mCrushInfo.mCrushScore + Data().UnitScore); }

void PuzzleObject::AddChangeScore() { mPG.Score->AddScore(mChangeScore); }

// Returns the jewels for a special piece that is left after the win, limited to what the stage can still give.
int32_t PuzzleObject::GetClearBonusJewelNum(PO_KIND) const {
    const int32_t wanted = mKind == PO_KIND::ROCKET_H || mKind == PO_KIND::ROCKET_V ? 3
                           : mKind == PO_KIND::BOMB                                 ? 5
                           : PuzzleUtil::IsHornPOKind(mKind)                        ? 10
                           : mKind == PO_KIND::BOOMERANG                            ? 1
                                                                                    : 0;
    // A bomb is worth 5 jewels, but gives 3 if the stage has 3 left.
    return std::min(wanted, mPG.Score->GetJewelsLeft());
}

void PuzzleObject::AddPlayerAttackGauge() {
    // A piece that is special by its form alone doesn't fill the gauge. The adapter may be null.
    if (IsSPKind && mPG.PuzzleAdapter) mPG.PuzzleAdapter->AddPlayerAttackGauge(*this);
}

void PuzzleObject::RegistContinurousTurnPO() {
    mResisteredContinurousTurnPO = true;
    mPG.Turns->AddContinurousTurnPO(this);
}

void PuzzleObject::UnregistContinurousTurnPO() {
    // The flag makes repeated calls harmless, and lets a piece that wasn't registered call this
    // too.
    if (mResisteredContinurousTurnPO) mPG.Turns->RemoveContinurousTurnPO(this);
    mResisteredContinurousTurnPO = false;
}

void PuzzleObject::CrushSide(const Trigger& by, float delayTime, float fallWaitTime, PO_KIND crushColor) {
    // An overlay that bans links on this piece's cell also keeps the hit from spreading to the
    // sides.
    if (mPG.Matches->IsExistLinkBanOverlay(mBoardPos.x, mBoardPos.y)) return;
    mPG.Crushes->CrushSide(by, mBoardPos, this, crushColor, delayTime, fallWaitTime, mCrushInfo.mIsCarpet);
}

void PuzzleObject::InitEventToken() { EventTokens::Init(*this); }

void PuzzleObject::CrashEventTokenDisplay() { EventTokens::Crash(*this); }

void PuzzleObject::DestroyEventToken() { EventTokens::Destroy(*this); }
