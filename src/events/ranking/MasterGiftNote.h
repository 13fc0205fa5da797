#pragma once

#include "engine/objects/Component.h"

// Lists the gifts in the invitation to the first master ranking.
class MasterGiftNote : public Component {
public:
    void OnEnable() override;

private:
    Ref<SceneObject> FirstRewardMessageObject;
    DESCRIBED(MasterGiftNote);
};
