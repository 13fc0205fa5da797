#pragma once

#include "engine/objects/Component.h"

// The invitation to the first master ranking tells what it brings at once.
class MasterGiftNote : public Component {
public:
    void OnEnable() override;

private:
    Ref<SceneObject> FirstRewardMessageObject;
    DESCRIBED(MasterGiftNote);
};
