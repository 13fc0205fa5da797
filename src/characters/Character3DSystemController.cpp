/*
 * Renders the cat into one square texture shared by its images, and each frame updates the gauge
 * and then whichever of the popup, game or login bonus states is current. Animations are judged by
 * the end of their blend together with the animator's progress. A waiting throw is handed over by
 * the clip's event, or without it when the state changes or the component is disabled.
 */
#include "characters/Character3DSystemController.h"

#include "characters/Character3DAnimationEvent.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"
#include "puzzle/PuzzleGame.h"
#include "session/StageContext.h"

COMPONENT(Character3DSystemController, FIELD_AS(mAnimator, "Cat"), FIELD(mGaugeAnimator), FIELD(mGaugeFullEffect),
          FIELD(Slider), FIELD_AS(m_Camera, "Camera"), FIELD(ImageFurShell));

static constexpr int PictureSize = 1080; // pixels; leaves the cat room to jump

void Character3DSystemController::OnAwake() {
    if (mAnimator) mAnimator->SetKeepsState(true);
    const auto picture = New<RenderTexture>(PictureSize, PictureSize);
    if (m_Camera) m_Camera->SetTarget(picture);
    for (const Ref<RawImage>& image : ImageFurShell) image->SetTexture(picture);
}

void Character3DSystemController::OnDisable() {
    // Ends the cut-in and the throw at once, since nobody will see the rest.
    if (m_IsInCutIn) EndCutin();
    // Does no harm without a waiting throw, since m_Throw is then empty.
    FinishThrow();
}

void Character3DSystemController::OnUpdate() {
    if (mState == STATE::DISABLE) return;
    UpdateSlider();
    if (mState == STATE::POPUP) UpdatePopup();
    else if (mState == STATE::GAME) UpdateGame();
    else if (mState == STATE::LOGIN_BONUS) UpdateLoginBonus();
    // Another state has replaced the throw.
    if (m_IsThrowDue && !CheckGameState(GAME_STATE::BOOSTER_BOOMERANG)) FinishThrow();
}

// m_Playing and m_BlendEndsAt stay, so PlayAnimation() still won't restart the animation that was
// playing.
void Character3DSystemController::ResetState() {
    mState = STATE::POPUP;
    mPopupState = POPUP_STATE::NONE;
    mGameState = GAME_STATE::NONE;
    mIsChgTrigger = false;
    mEndCheckTime = 1;
}

void Character3DSystemController::ForcePlayAnimation(const Text& stateName, float duration, int32_t layer,
                                                     float fixedTimeOffset, float speed) {
    if (!IsOn()) return;
    if (mAnimator) {
        mAnimator->SetSpeed(speed);
        mAnimator->CrossFade(stateName, duration, layer, fixedTimeOffset);
    }
    m_Playing = stateName;
    mIsChgTrigger = false;
    // Until then IsEndAnimation() says no, whatever progress the animator reports. A blend of 0.1
    // begun at 12 seconds ends at 12.1.
    m_BlendEndsAt = Time::Seconds() + duration;
}

void Character3DSystemController::PlayAnimation(const Text& stateName, float duration, float speed) {
    if (!IsOn()) return;
    // m_Playing keeps its name after the end, so repeating an animation takes
    // ForcePlayAnimation().
    if (m_Playing != stateName && IsEndAnimation(1)) ForcePlayAnimation(stateName, duration, 0, 0, speed);
    mIsChgTrigger = false;
}

bool Character3DSystemController::IsEndAnimation(float checkTime) const {
    if (!IsOn() || !mAnimator) return true;
    // The progress counts passes: 0.5 is halfway through the first, and a looping clip goes on
    // beyond 1.
    return IsDurationWaitEnd() && !mAnimator->IsInTransition() && mAnimator->CurrentState().NormalizedTime >= checkTime;
}

bool Character3DSystemController::IsDurationWaitEnd() const { return !IsOn() || Time::Seconds() >= m_BlendEndsAt; }

void Character3DSystemController::ChangeRenderImageGrayFilter(bool isOn) {
    constexpr float Grey = 77.0f / 255;
    for (const Ref<RawImage>& image : ImageFurShell) image->SetColor(isOn ? Color(Grey, Grey, Grey) : Color::White);
}

void Character3DSystemController::ShowPicture(bool isShown) {
    // Hides the images only; the model and the states carry on.
    for (const Ref<RawImage>& image : ImageFurShell) image->SetEnabled(isShown);
}

Shared<Texture> Character3DSystemController::Picture() const { return m_Camera ? m_Camera->Target() : nullptr; }

Vector3 Character3DSystemController::GetAvatarViewportPoint(float offset_x, float offset_y, float offset_z) const {
    // The middle of the picture, for callers that place something at the cat when there is none.
    if (!mAnimator || !m_Camera) return {0.5f, 0.5f, 0};
    return m_Camera->WorldToViewport(mAnimator->GetTransform()->Position() + Vector3(offset_x, offset_y, offset_z));
}

Ref<Transform> Character3DSystemController::ChangeParent(Ref<Transform> newParent, bool worldPositionStays) {
    if (!mAnimator) return nullptr;
    const Ref<Transform> model = mAnimator->GetTransform(), before = model->Parent();
    model->SetParent(newParent, worldPositionStays);
    // A camera draws only the layers it is set to, so the model must take that of its new place.
    // Without a new parent it keeps its layer.
    if (newParent) SetLayerRecursively(mAnimator, newParent->GetSceneObject()->Layer());
    return before;
}

void Character3DSystemController::SetCharacter3DBoomerangAnimationEvent(const Callback<Ref<SceneObject>>& act) {
    // Replaces a waiting callback without calling it.
    m_Throw = act;
    const Ref<Character3DAnimationEvent> event =
        mAnimator ? mAnimator->GetComponent<Character3DAnimationEvent>() : nullptr;
    if (event) event->boomerangAnimation.Set(this, [this] { FinishThrow(); });
}

void Character3DSystemController::FinishThrow() {
    m_IsThrowDue = false;
    // Emptied before the call, so a throw is delivered once even if the clip's event and
    // OnUpdate() both get here, and the callback may set the next one.
    if (const auto thrown = std::exchange(m_Throw, {}))
        thrown(mAnimator ? mAnimator->GetSceneObject() : GetSceneObject());
}
