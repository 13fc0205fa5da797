#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"
#include "engine/values/Vector3.h"

// Scales a widget up and down for as long as it is active.
class ScaleTween : public Component {
public:
    void OnEnable() override;
    void OnDisable() override { m_Pulse.Kill(); }

private:
    float duration = 0.8f;
    Vector3 minScale{0.98f, 0.98f, 0.98f}, maxScale{1.05f, 1.05f, 1.05f};
    Tween m_Pulse;
    DESCRIBED(ScaleTween);
};
