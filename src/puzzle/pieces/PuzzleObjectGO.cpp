/*
 * Shows one piece on the screen and passes touches on it to the board's input. The object is
 * pooled: SetLogic ties it to a piece, Init starts the waiting animation, and ToRecycle removes
 * effects, callbacks and the piece before the next use. UpdatePosition places the root transform
 * from the piece's logical position and its extra movements, while OnUpdate plays animations as
 * poses on the base transform below it, so the two don't disturb each other. Game logic waits for
 * animations, so an end that is still owed is also reported when the animation is stopped or the
 * object is switched off.
 */
#include "puzzle/pieces/PuzzleObjectGO.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/Anime.h"
#include "engine/colliders/BoxCollider.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TrailRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/ValueMotion.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/define/Motion.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/PuzzlePoolObject.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"

using namespace Define::Puzzle;
using Define::Anime::PO_ANIMIDX;
namespace Key = AddressableKeyEnum;

COMPONENT(PuzzleObjectGO, FIELD(mCollider), FIELD_AS(mTrailRenderer, "Trail"), FIELD_AS(mBaseTransform, "Base"),
          FIELD(mBaseSpriteRender), FIELD_AS(mLight, "Light"));

void PuzzleObjectGO::OnAwake() {
    if (!mCollider) mCollider = GetComponent<BoxCollider>();
    // A view without an assigned renderer takes the one on its base transform.
    if (!mBaseSpriteRender && mBaseTransform) mBaseSpriteRender = mBaseTransform->GetComponent<SpriteRenderer>();
    if (mTrailRenderer) mTrailRenderer->SetEnabled(false);
    if (!mLight) return;
    // The alpha set in the asset is kept as full brightness, because the fades overwrite the alpha
    // of the light.
    m_LightPower = mLight->GetColor().a;
    mLight->SetEnabled(false);
}

void PuzzleObjectGO::SetLogic(PuzzleObject* piece) {
    mLogic = piece;
    // The view may have served another piece, whose touch must not carry over.
    m_IsHeld = m_WasSwapping = false;
    nowTemplateKind = piece->Data().TemplateKind;
    // Masks are only needed for warps. Without them, all pieces can be drawn in one batch.
    const SpriteMasking masking = piece->mPG.Layout->HasWarps() ? SpriteMasking::OutsideMasks : SpriteMasking::None;
    if (mBaseSpriteRender) mBaseSpriteRender->SetMasking(masking);
}

// Forced, because m_Index survives recycling. If the last piece was also waiting, an ordinary
// request would be ignored and nothing would play.
void PuzzleObjectGO::Init() { ChangeAnime(static_cast<int32_t>(PO_ANIMIDX::WAIT), {}, true); }

void PuzzleObjectGO::OnRecycled() {
    GetSceneObject()->SetActive(true);
    TrailEffect(false);
    AnimatorEnable(true);
}

void PuzzleObjectGO::ToRecycle() {
    TrailEffect(false);
    PreSPMixEffect(false);
    SPSelectEffect(false);
    ChangeSelectEffect(false);
    // A duration of 0 switches the light off at once, so that no fade goes on in the pool.
    LightEnable(false, 0);
    DetachLogic();
    // The callback and the owed end are dropped before the object is deactivated. Otherwise
    // OnDisable would report an end to the previous piece's callback.
    OnFinishAnimation.Clear();
    m_Anime = nullptr;
    m_IsEndOwed = false;
    SetPose({});
    GetSceneObject()->SetActive(false);
}

// Position

namespace {

// The camera has no perspective, so pieces that come closer must be enlarged.
float Nearness(float z) {
    // At z = -0.65 the factor is exactly 1, so the size doesn't jump there. At z = -6 it is -15 /
    // -9.65, about 1.55. Depth counts down to -10.5, which limits the factor to about 2.9 and
    // keeps the divisor away from zero.
    constexpr float Rest = -0.65f, Eye = -15;
    return z < Rest ? Eye / (Eye - std::max(z, Eye * 0.7f) + Rest) : 1;
}

// Interpolates between the last two steps of the board, which has 60 steps per second, whatever the frame rate.
Vector3 Between(const PuzzleObject& piece) {
    // If the last step went from x = 2 to x = 2.4 and half of the step's time has passed, the
    // piece is shown at 2.2. A jump isn't interpolated, or the piece would be seen flying across
    // the board.
    const Vector3 way = piece.localPosition - piece.mPositionBefore;
    const bool isJump = way.LengthSquared() > 1; // through a warp, or to a distant place
    return isJump ? piece.localPosition : piece.mPositionBefore + way * piece.mPG.Flow->FrameOfStep();
}

} // namespace

// Returns true if the logical position has changed since the last call, or if forced. Springs,
// shakes and bounces move the picture without counting as movement.
bool PuzzleObjectGO::UpdatePosition(bool isForce) {
    if (!mLogic) return false;
    const Ref<Transform> place = GetTransform();
    if (mLogic->mDirectPositionMode) {
        // The tween owns the place in this mode, so it is read back rather than written. Recording
        // it keeps the later comparison with m_ShownAt correct once the piece follows its logic
        // again.
        m_ShownAt = place->LocalPosition();
        place->SetLocalScale(m_ShownScale = Vector3::All(mLogic->Data().scaleMul * Nearness(m_ShownAt.z)));
        return false;
    }
    const PuzzleObject& piece = *mLogic;
    // These offsets are added for display and aren't written back to localPosition, so the logic
    // of the board doesn't see them.
    Vector3 at = Between(piece) + piece.mSpring.mPosition + piece.mSlowSpring.mPosition + piece.mShakePosition +
                 piece.mBoundPosition;
    if (piece.mFloatZ > 0) at += piece.mFloatZNormPos * piece.mFloatZ;
    // When two pieces are swapped, the one that the player holds passes in front.
    const bool isSwapping = piece.mMoveState == PuzzleObject::MOVE_STATE::MOVE_SWAP;
    // The hold ends when a swap ends, not whenever there is no swap, because OnPointerDown sets
    // m_IsHeld before the swap begins.
    if (std::exchange(m_WasSwapping, isSwapping) && !isSwapping) m_IsHeld = false;
    // This also enlarges the piece slightly: at z = -1 the factor of Nearness is about 1.02.
    if (m_IsHeld && isSwapping) at.z -= 1;
    const Vector3 scale =
        (piece.localScale + piece.mSpringScale.mPosition) * (mLogic->Data().scaleMul * Nearness(at.z));
    // The marks of a route lie on the ground.
    const bool isMark = piece.mLayer == PO_LAYER::SPECIAL && piece.IsActionPiece;
    // Added after the scale has been worked out, so that the depth of a layer doesn't change the
    // size of its pieces.
    at += LayerOffsetTbl[static_cast<int32_t>(isMark ? PO_LAYER::UNDERLAY2 : piece.mLayer)];
    // Only passes on changes, since most pieces are at rest.
    if (isForce || at != m_ShownAt) place->SetLocalPosition(m_ShownAt = at);
    if (isForce || scale != m_ShownScale) place->SetLocalScale(m_ShownScale = scale);
    if (isForce || m_IsEmerging) Emerge();
    const bool hasMoved = isForce || (piece.localPosition - mPosLogicOld).LengthSquared() >= 1e-10f;
    mPosLogicOld = piece.localPosition;
    return hasMoved;
}

// Hides the part of a new piece that is still in its generator, outside the board, so that the piece emerges from below
// the frame.
void PuzzleObjectGO::Emerge() {
    // Indexed by GRAVITY_DIR, like GravityV3Tbl, so the order must follow that enum.
    constexpr SpriteFill Ahead[] = {SpriteFill::Up, SpriteFill::Right, SpriteFill::Left, SpriteFill::Down};
    const PuzzleBgObject* from = mLogic->mCreateBgObj;
    const auto dir = static_cast<size_t>(from ? from->mGravityDir : GRAVITY_DIR::D);
    const auto passed = [&](Vector3 at) {
        // Measures how far a point lies from the generator in the direction of the fall. A piece
        // without a generator gets 1, and so is shown whole.
        return from ? Dot(at - mLogic->mPG.Cells->GetDefaultCoords(from->mBoardPos), GravityV3Tbl[dir]) : 1;
    };
    // The visible position is between mPositionBefore and localPosition.
    m_IsEmerging = passed(mLogic->mPositionBefore) < 0.999f;
    if (!mBaseSpriteRender) return;
    const Vector2 size = mBaseSpriteRender->Size();
    // The minimum avoids a division by zero for an empty sprite.
    const float length = std::max(GravityV3Tbl[dir].x == 0 ? size.y : size.x, 0.01f);
    // The frame lies 0.5 in front of the generator's centre, and the result is the share of the
    // sprite beyond it. For a sprite of length 1.2, that is 0.5 when its centre is on the frame,
    // and about 0.08 when it is still at the generator.
    const float out = (passed(m_ShownAt) - 0.5f) / length + 0.5f;
    mBaseSpriteRender->SetFill(Ahead[dir], m_IsEmerging ? std::clamp(out, 0.0f, 1.0f) : 1);
}

// Sprite

void PuzzleObjectGO::ResetDisplay() {
    if (!mLogic) return;
    ShowForm();
    ResetModelDisplay();
}

void PuzzleObjectGO::ShowForm() {
    if (!mLogic || !mBaseSpriteRender) return;
    const PuzzleObjectDatas::PuzzleObjectData& data = mLogic->Data();
    const auto form = static_cast<int32_t>(mLogic->GetForm());
    // The form is the index of the sprite. A form beyond the end of the list shows no sprite.
    mBaseSpriteRender->SetSprite(form < data.baseSprites.Count() ? data.baseSprites[form] : nullptr);
    mBaseSpriteRender->SetSortingOrder(data.sortingOrderOffset);
}

void PuzzleObjectGO::ResetModelDisplay() {
    if (!mLogic || !mCollider) return;
    const Vector2Int cells = mLogic->Data().Size();
    // The touch area covers the whole piece: one of 2 by 2 cells gets twice the width and height
    // of a cell.
    mCollider->SetSize({BoardCells::mObjectCellSizeW * static_cast<float>(cells.x),
                        BoardCells::mObjectCellSizeH * static_cast<float>(cells.y), 0.1f});
    ResetCollider();
}

void PuzzleObjectGO::ResetCollider() {
    // Pieces on other layers take no touches, so a cover doesn't catch those meant for the piece
    // below it.
    if (mLogic && mCollider) mCollider->SetEnabled(mLogic->mLayer == PO_LAYER::NORMAL);
}

Shared<Sprite> PuzzleObjectGO::ShownPicture() const {
    return mBaseSpriteRender ? mBaseSpriteRender->GetSprite() : nullptr;
}

void PuzzleObjectGO::ChangeBaseSprite(const Text& spriteName) {
    if (mBaseSpriteRender) mBaseSpriteRender->SetSprite(PuzzleUtil::GetPuzzleSprite(spriteName));
}

// Animations

const PieceAnime* PuzzleObjectGO::FindAnime(int32_t animidx) const {
    return PieceAnime::Find(PieceAnime::Common(), animidx);
}

void PuzzleObjectGO::ChangeAnime(int32_t animidx, const Callback<Text>& finished, bool force) {
    // A repeated request is dropped with its callback, and the earlier callback remains. Callers
    // that must be called back have to force.
    if (!force && animidx == m_Index) return;
    OnFinishAnimation = finished;
    m_IsEndOwed = true;
    m_Index = animidx;
    m_Anime = FindAnime(animidx);
    m_Seconds = 0;
    m_IsDone = false;
    // The new animation blends from the pose that is visible now, which avoids a jump.
    m_StartPose = m_Pose;
    // OnUpdate can't finish an unknown animation, nor one on an object that is off, so the end is
    // reported at once. This comes last because the callback may call ChangeAnime again.
    if (!m_Anime || !IsOn()) ReportEnd(m_Anime);
}

// The callback may start another animation, or this one again.
void PuzzleObjectGO::ReportEnd(const PieceAnime* of) {
    // Cleared before the callback runs, so that an animation started there can set it again.
    m_IsEndOwed = false;
    const Text name = of ? of->Name : Text();
    // A looping animation keeps its callback and reports after each pass. Otherwise the callback
    // is taken out before it is called, so that one set during the call isn't erased.
    if (of && of->Loops) OnFinishAnimation(name);
    else std::exchange(OnFinishAnimation, {})(name);
}

void PuzzleObjectGO::OnUpdate() {
    if (!m_Anime || m_IsDone) return;
    const PieceAnime& anime = *m_Anime;
    m_Seconds += Time::Delta();
    m_Pose = anime.At(m_Seconds, m_StartPose);
    ShowPose();
    if (m_Seconds < anime.Length()) return;
    if (anime.Loops) {
        m_Seconds = 0;
        // The next pass blends from the last pose of this one.
        m_StartPose = m_Pose;
    } else {
        m_IsDone = true;
    }
    // Must remain the last step, since the callback may replace m_Anime and the values that belong
    // to it.
    ReportEnd(m_Anime);
}

void PuzzleObjectGO::OnDisable() {
    // An object that is off gets no updates, so whoever waits for the animation is told now.
    if (m_IsEndOwed) ReportEnd(m_Anime);
}

void PuzzleObjectGO::SetPose(const PiecePose& pose) {
    m_Pose = pose;
    ShowPose();
}

void PuzzleObjectGO::ShowPose() {
    // The turning below works on a copy. Changing m_Pose itself would turn the pose again at the
    // next call.
    PiecePose pose = m_Pose;
    // Pieces are squashed in the direction of their fall.
    const bool isLanding =
        m_Index == static_cast<int32_t>(PO_ANIMIDX::LANDING) || m_Index == static_cast<int32_t>(PO_ANIMIDX::LANDING_S);
    if (const GRAVITY_DIR dir = isLanding && mLogic ? mLogic->mRandingDir : GRAVITY_DIR::D; dir != GRAVITY_DIR::D) {
        if (dir == GRAVITY_DIR::U) pose.Move.y = -pose.Move.y;
        else {
            // Poses are made for a downward fall. A move of y = -0.1 becomes x = -0.1 for a fall
            // to the left and x = 0.1 to the right, and a squash of 1.2 by 0.8 becomes 0.8 by 1.2.
            pose.Move = {dir == GRAVITY_DIR::L ? pose.Move.y : -pose.Move.y, 0};
            std::swap(pose.Scale.x, pose.Scale.y);
        }
    }
    if (mBaseTransform) {
        mBaseTransform->SetLocalPosition(pose.Move);
        mBaseTransform->SetLocalScale({pose.Scale.x, pose.Scale.y, 1});
        mBaseTransform->SetLocalEulerAngles({0, 0, pose.Turn});
    }
    if (mBaseSpriteRender) mBaseSpriteRender->SetColor({m_Tint.r, m_Tint.g, m_Tint.b, pose.Alpha});
}

void PuzzleObjectGO::AnimatorEnable(bool enable) {
    if (enable) return; // playing starts with ChangeAnime
    // Taking the animation away stops OnUpdate. It is kept here for the name that is reported
    // below.
    const PieceAnime* stopped = std::exchange(m_Anime, nullptr);
    // A covered piece keeps its reduced size, while the rest of its pose goes back to neutral.
    SetPose({.Scale = mLogic && mLogic->mCoverd ? m_Pose.Scale : PiecePose().Scale});
    // If this was called from the callback itself, the end is no longer owed and isn't reported
    // twice.
    if (m_IsEndOwed) ReportEnd(stopped);
}

// Trail and glow

void PuzzleObjectGO::TrailEffect(bool isOn) {
    if (!mTrailRenderer) return;
    // The colours are set when the trail comes on, since a pooled view may now show a piece of
    // another kind.
    if (isOn && !mTrailRenderer->IsEnabled() && mLogic) {
        mTrailRenderer->SetStartColor(mLogic->Data().TrailStartColor);
        mTrailRenderer->SetEndColor(mLogic->Data().TrailEndColor);
    }
    mTrailRenderer->SetEnabled(isOn);
}

namespace {

Tween Fade(const Ref<SpriteRenderer>& light, float power, float seconds) {
    return TweenProperty<&SpriteRenderer::GetColor, &SpriteRenderer::SetColor, &Color::a>(light, power, seconds);
}

void SetPower(SpriteRenderer& light, float power) {
    Color color = light.GetColor();
    color.a = power;
    light.SetColor(color);
}

} // namespace

bool PuzzleObjectGO::IsLightEnable() const { return mLight && mLight->IsEnabled(); }

void PuzzleObjectGO::LightEnable(bool enable, float duration) {
    if (!mLight) return;
    // Also stops a running LightFlush, whose sequence carries the light as its id.
    KillTweens(mLight);
    if (!enable && !mLight->IsEnabled()) return;
    if (duration <= 0) {
        mLight->SetEnabled(enable);
        return SetPower(*mLight, enable ? m_LightPower : 0);
    }
    if (enable) {
        mLight->SetEnabled(true);
        SetPower(*mLight, 0);
        Fade(mLight, m_LightPower, duration);
    } else {
        // The renderer stays on until the fade has ended, or the light would vanish at once.
        Fade(mLight, 0, duration).OnComplete(this, [this] { mLight->SetEnabled(false); });
    }
}

void PuzzleObjectGO::LightFlush(float onduration, float duration, float offduration) {
    if (!mLight) return;
    KillTweens(mLight);
    mLight->SetEnabled(true);
    SetPower(*mLight, 0);
    Sequence flush;
    // The flicker has four passes between full power and 87.5 % of it. Their even number brings it
    // back to full power, from which the last fade starts.
    flush.Append(Fade(mLight, m_LightPower, onduration))
        .Append(Fade(mLight, m_LightPower * 0.875f, duration / 4).SetLoops(4, Loops::YoYo))
        .Append(Fade(mLight, 0, offduration))
        .AppendAction(this, [this] { mLight->SetEnabled(false); });
    // Without this id, KillTweens(mLight) wouldn't find the sequence.
    flush.SetId(mLight);
}

void PuzzleObjectGO::Shine(Ref<PuzzlePoolObject>& effect, bool enable, int32_t key, const Ref<Transform>& on) {
    // Nothing happens if the effect is already as requested, so calls may be repeated. Creating an
    // effect needs a piece, but removing one doesn't, which lets ToRecycle call this in either
    // case.
    if (enable == static_cast<bool>(effect) || (enable && !mLogic)) return;
    constexpr Vector3 Behind{0, 0, 0.3f};
    if (enable) effect = mLogic->mPG.Effects->CreatePuzzlePoolObject(key, on->GetSceneObject(), Behind);
    else std::exchange(effect, nullptr)->DestroyObject();
}

void PuzzleObjectGO::PreSPMixEffect(bool enable) {
    // This glow hangs on the base transform, so it follows the animated pose. The two selection
    // effects hang on the root and don't.
    Shine(mPreSPMixEffect, enable, Key::Ef_SpecialPieceUnion, mBaseTransform ? mBaseTransform : GetTransform());
}

void PuzzleObjectGO::SPSelectEffect(bool enable) {
    Shine(mSPSelectEffect, enable, Key::Ef_SpecialPieceSelect, GetTransform());
}

void PuzzleObjectGO::ChangeSelectEffect(bool enable) {
    Shine(mChangeSelectEffect, enable, Key::Ef_ChangePieceSelect, GetTransform());
}

// Touches

void PuzzleObjectGO::OnPointerDown(PointerEvent& event) {
    if (!mLogic) return;
    BoardInput& input = *mLogic->mPG.Input;
    // While the player is aiming, a touch neither holds the piece nor counts as the start of a
    // click.
    m_IsPressed = !input.IsAiming();
    if (!m_IsPressed) return;
    m_IsHeld = true;
    // Immediate feedback for the touch.
    if (input.HasInput(mLogic)) mLogic->ChangeAppealAnime(static_cast<int32_t>(PO_ANIMIDX::TAP));
    input.OnDownPuzzleObject(mLogic, event);
}

void PuzzleObjectGO::OnPointerUp(PointerEvent&) {
    if (mLogic) mLogic->mPG.Input->OnUpPuzzleObject(mLogic);
}

void PuzzleObjectGO::OnPointerClick(PointerEvent&) {
    // A click counts if the press was accepted and hasn't become a drag.
    if (mLogic && m_IsPressed) mLogic->mPG.Input->OnClickPuzzleObject(mLogic);
}

void PuzzleObjectGO::OnDrag(PointerEvent& event) {
    // Once the input has taken the movement as a drag, letting go must not also count as a click.
    if (mLogic && mLogic->mPG.Input->OnDragPuzzleObject(mLogic, event)) m_IsPressed = false;
}
