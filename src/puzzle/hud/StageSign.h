#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// The number of the stage, on a board that tells what kind of stage it is.
class StageSign : public Component {
public:
    void SetStage(int32_t number);

private:
    Ref<Label> m_StageNumber, m_BeginnerEventTitleText;
    Ref<SceneObject> m_WindowNormal, m_WindowHard, m_WindowMaster, m_WindowEvent;
    DESCRIBED(StageSign);
};
