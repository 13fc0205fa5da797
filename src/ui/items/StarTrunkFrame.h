#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Label;
} // namespace engine

// The button of the star trunk, with the player's number of stars. It is animated once there are enough stars to open
// the trunk.
class StarTrunkFrame : public Component {
public:
    ENUM(AnimationFlag, int32_t, Auto, Play, Pause);

    void SetAnimation(AnimationFlag type) { m_Type = type; }
    void OnEnable() override { m_Shown = -1; }
    void OnUpdate() override;

private:
    Ref<Label> StarCount;
    Ref<Animator> Effect;
    AnimationFlag m_Type = AnimationFlag::Auto;
    int32_t m_Shown = -1; // the displayed number of stars
    bool m_Moves = false;
    DESCRIBED(StarTrunkFrame);
};
