/*
 * Dresses the cat beside it, then poses it and switches Eye on for a few frames to take the
 * picture. Setup() resets the state, and the capture begins once the outfit is complete and the
 * icon is active.
 */
#include "characters/IconRenderController.h"

#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"

COMPONENT(IconRenderController, FIELD(Eye));

void IconRenderController::Setup(const Data::User::DressUpItems& outfit, const Text& pose, const Callback<>& ready) {
    m_Capture.Stop();
    Eye->SetActive(false);
    m_IsReady = m_IsDressed = false;
    m_Pose = pose;
    m_Ready = ready;
    const auto dressed = [this] {
        m_IsDressed = true;
        // An icon that is already active gets no further OnEnable() by itself.
        OnEnable();
    };
    GetComponent<AvatarPicture>()->Show(outfit, {this, dressed});
}

// A portrait that was begun while the icon was hidden is taken now.
void IconRenderController::OnEnable() {
    if (m_IsDressed && !m_IsReady && GetSceneObject()->IsActiveInHierarchy())
        m_Capture = StartRoutine(CaptureRoutine());
}

Routine IconRenderController::CaptureRoutine() {
    if (const Ref<AvatarController> cat = GetComponent<AvatarPicture>()->Avatar(); cat && cat->mAnimator) {
        cat->PlayAnimation(m_Pose, 0);
        // Gives the pose a frame to take effect before Eye sees the cat.
        co_await Frame();
        Eye->SetActive(true);
        co_await Frame();
        co_await Frame();
    }
    Eye->SetActive(false);
    m_IsReady = true;
    // Emptied before the call, so that the handler may call Setup() again.
    std::exchange(m_Ready, {})();
}
