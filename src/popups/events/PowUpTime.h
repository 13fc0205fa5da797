#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// How long the power-up challenge still runs.
class PowUpTime : public Component {
public:
    void OnEnable() override { m_Shown = -1; }
    void OnUpdate() override;

private:
    Ref<Label> TimeText;
    Ref<SceneObject> Time; // gone while there is no telling
    int64_t m_Shown = -1;
    DESCRIBED(PowUpTime);
};
