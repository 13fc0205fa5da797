/*
 * Moves the model by hand in OnUpdate while it bounces, and by tweens in its other moves. SetBound
 * and SetBirthMove bring it out, while SetMove and SetArcMove send it off through Fly. Fly stops
 * the bouncing and the old tweens, which would otherwise write the same position as the new ones.
 */
#include "ui/companions/RewardModel.h"

#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"

COMPONENT(RewardModel, FIELD(Spin), FIELD(BirthSeconds), FIELD(HoverSeconds));

namespace {

constexpr Vector3 Gravity{0, -1.2f, 0};
constexpr float StepsPerSecond = 30, HoverHeight = 10;

} // namespace

void RewardModel::SetBound(Vector3 velocity, float groundPosition) {
    m_IsBouncing = true;
    m_Velocity = velocity;
    m_Ground = groundPosition;
}

void RewardModel::SetBirthMove(Vector3 targetLocalPosition) {
    m_IsBouncing = false;
    TweenLocalPosition(GetTransform(), targetLocalPosition, BirthSeconds)
        .SetEase(Ease::OutSine)
        .OnComplete(this, [this] {
            // Swings between the target and 10 units above it, until Fly kills the tween.
            TweenLocalY(GetTransform(), HoverHeight, HoverSeconds)
                .SetRelative()
                .SetEase(Ease::OutSine)
                .SetLoops(-1, Loops::YoYo);
        });
}

void RewardModel::SetMove(Vector3 target, float seconds, const Event& arrived) {
    // Must come before the new tweens, because it kills those on this transform.
    Fly(seconds, arrived);
    TweenPosition(GetTransform(), {target.x, target.y, GetTransform()->Position().z}, seconds).SetEase(Ease::OutSine);
    TweenScale(GetTransform(), GetTransform()->LocalScale() * 0.5f, seconds).SetEase(Ease::OutSine);
}

void RewardModel::SetArcMove(Vector3 target, float seconds, const Event& arrived) {
    Fly(seconds, arrived);
    const Ref<Transform> transform = GetTransform();
    const Vector3 start = transform->LocalPosition(), size = transform->LocalScale(),
                  end = transform->Parent()->ToLocal(target);
    // The end point comes first, then the two control points. From x 0 to x 400 these lie at 250
    // and 550, so the path swings out beyond the target.
    const List<Vector3> arc = {end, start + Vector3(250, 0, 0), end + Vector3(150, 0, 0)};
    TweenLocalPath(transform, arc, seconds, PathKind::CubicBezier).SetEase(Ease::InCubic);
    TweenLocalRotation(transform, {0, 720, 0}, seconds, Turn::Full);
    // In a flight of 1 second, the model grows for 0.7 and shrinks back for 0.3.
    TweenScale(transform, size * 2.5f, seconds * 0.7f).SetEase(Ease::InCubic).OnComplete(transform, [=] {
        TweenScale(transform, size, seconds * 0.3f);
    });
}

void RewardModel::Fly(float seconds, const Event& arrived) {
    m_IsBouncing = false;
    m_IsFlying = true;
    KillTweens(GetTransform());
    CallAfter(this, seconds, [this, arrived] {
        m_IsFlying = false;
        arrived(this);
    });
}

void RewardModel::OnUpdate() {
    // At 60 frames per second a frame is half a step, so it adds half of Gravity to the velocity
    // and half of the velocity to the place.
    const float steps = Time::Delta() * StepsPerSecond;
    const Ref<Transform> transform = GetTransform();
    if (Spin != 0) {
        const Vector3 angles = transform->LocalEulerAngles();
        transform->SetLocalEulerAngles({angles.x, angles.y + Spin * Time::Delta(), angles.z});
    }
    if (!m_IsBouncing) return;
    m_Velocity += Gravity * steps;
    Vector3 place = transform->LocalPosition() + m_Velocity * steps;
    if (place.y < m_Ground) {
        place.y = m_Ground;
        // Each landing halves the speed: a fall at -8 becomes a rise at 4.
        m_Velocity.x /= 2;
        m_Velocity.y = std::abs(m_Velocity.y / 2);
    }
    transform->SetLocalPosition(place);
}
