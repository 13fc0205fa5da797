#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Shows how long the power-up challenge still runs.
class PowUpTime : public Component {
public:
    void OnEnable() override { m_Shown = -1; }
    void OnUpdate() override;

private:
    Ref<Label> TimeText;
    Ref<SceneObject> Time; // hidden if the end is too far away to show
    int64_t m_Shown = -1;
    DESCRIBED(PowUpTime);
};
