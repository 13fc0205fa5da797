#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
}

// Stands before a land that is still to come, and tells how many steps there are left until its bridge is rebuilt.
class NextSectionCounterController : public Component {
public:
    void OnLateUpdate() override;

private:
    int32_t CountSteps() const; // steps that are left; 0 while another land comes first, or once this one is open

    int32_t CheckProgress = 19; // the step that opens the land
    Ref<SceneObject> DispObject;
    Ref<Label> Text;

    int32_t m_Made = -1; // number of steps that had been made at the last count
    int32_t m_Left = 0;
    DESCRIBED(NextSectionCounterController);
};
