#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace Define::IslandTutorialData {
enum class Id : int32_t;
}

// A widget that a step of an island tutorial points at and waits for.
class TutorialTarget : public Component {
public:
    Define::IslandTutorialData::Id Function{};
    int32_t IndexPhase = 0;                      // the index of the step
    Ref<SceneObject> PositionTarget, SizeTarget; // the position and the size of the highlight

    void OnEnable() override { SetTutorial(); }
    void SetTutorial(); // call it again after changing the fields

private:
    DESCRIBED(TutorialTarget);
};
