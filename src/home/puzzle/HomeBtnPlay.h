#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// A button that leads to a stage, with the stage's number on it.
class HomeBtnPlay : public Component {
public:
    void SetActive(bool isActive);
    void SetStageNumber(int32_t num);

private:
    Ref<SceneObject> mButtonMain; // the object that is shown and hidden
    Ref<Label> mStageNumber;
    DESCRIBED(HomeBtnPlay);
};
