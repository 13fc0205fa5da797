/*
 * Places a resident and remembers what it was last asked to do. GoesOnWith() compares a request
 * with that memory and with the cat's position, so that a caller can leave it undisturbed;
 * GoOnWith() stores a new request and starts it.
 */
#include "island/residents/MewkinResidentController.h"

#include "engine/objects/Transform.h"

COMPONENT(MewkinResidentController, BASE(MewkinBaseController));

void MewkinResidentController::Init(const Shared<Data::User::Island::PurrletData>& fd, const Ref<Transform>& pos,
                                    Vector3 angles, const Callback<>& endAct, int32_t areaGroup,
                                    const Ref<Transform>& nextUi) {
    Init(fd, areaGroup);
    BasePositionTarget = nextUi ? nextUi->GetSceneObject() : nullptr;
    if (pos) GetTransform()->SetPosition(pos->Position());
    GetTransform()->SetEulerAngles(angles);
    if (MewkinInfo) PlayAnimation(MewkinInfo->waitanimation, 0, 0);
    endAct();
}

bool MewkinResidentController::GoesOnWith(const Text& animationName, const Text& emotionName,
                                          const Transform& place) const {
    constexpr float Beside = 0.05f;
    // Init() sets BasePositionTarget from nextUi, so the place has to be on that same object. The
    // distance allows for small shifts: 0.04 still counts, 0.05 doesn't.
    return m_Animation == animationName && m_Emotion == emotionName && BasePositionTarget == place.GetSceneObject() &&
           Distance(GetTransform()->Position(), place.Position()) < Beside;
}

void MewkinResidentController::GoOnWith(const Text& animationName, const Text& emotionName) {
    // An empty name replaces the former one here too, but starts no fade.
    m_Animation = OverrideWaitAnimName = animationName;
    m_Emotion = emotionName;
    if (!animationName.IsEmpty()) CrossFadeAnimation(animationName, 0.3f, 0, 0, true);
    if (emotionName.IsEmpty()) ResetEmotion();
    else ChangeEmotion(emotionName, true);
}
