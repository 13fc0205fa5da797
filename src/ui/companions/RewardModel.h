#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// A jewel or heart that the player has got. It appears where it was found, and flies to its counter.
class RewardModel : public Component {
public:
    using Event = Callback<Ref<RewardModel>>;

    // Throws the model up and lets it bounce on the ground until it flies. The velocity is in units per thirtieth of a
    // second.
    void SetBound(Vector3 velocity, float groundPosition);
    // Moves the model to this place, where it hovers.
    void SetBirthMove(Vector3 targetLocalPosition);
    // Flies to the target, and shrinks to half the size. "arrived" isn't called if the model is destroyed on the way.
    void SetMove(Vector3 target, float seconds, const Event& arrived);
    // Flies to the target in a wide arc. The model turns, and is larger on the way.
    void SetArcMove(Vector3 target, float seconds, const Event& arrived);
    bool IsFlying() const { return m_IsFlying; }

    void OnUpdate() override;

private:
    void Fly(float seconds, const Event& arrived);

    float Spin = 0; // degrees per second
    float BirthSeconds = 0.75f, HoverSeconds = 0.5f;

    bool m_IsBouncing = false, m_IsFlying = false;
    Vector3 m_Velocity;
    float m_Ground = 0;

    DESCRIBED(RewardModel);
};
