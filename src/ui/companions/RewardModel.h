#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// A jewel or a heart that the player has got. It pops out where it was found, and flies to where it is counted.
class RewardModel : public Component {
public:
    using Event = Callback<Ref<RewardModel>>;

    // Thrown up, it bounces on the ground until it flies. Units go by a thirtieth of a second.
    void SetBound(Vector3 velocity, float groundPosition);
    // To this place, over which it then hovers.
    void SetBirthMove(Vector3 targetLocalPosition);
    // There it is half as large. A model that is destroyed on the way tells nobody.
    void SetMove(Vector3 target, float seconds, const Event& arrived);
    // In a wide arc, turning, and larger on the way.
    void SetArcMove(Vector3 target, float seconds, const Event& arrived);
    bool IsFlying() const { return m_IsFlying; }

    void OnUpdate() override;

private:
    void Fly(float seconds, const Event& arrived);

    float Spin = 0; // degrees a second
    float BirthSeconds = 0.75f, HoverSeconds = 0.5f;

    bool m_IsBouncing = false, m_IsFlying = false;
    Vector3 m_Velocity;
    float m_Ground = 0;

    DESCRIBED(RewardModel);
};
