#pragma once

#include "engine/objects/Component.h"
#include "save/events/EventEatingContestSave.h"

namespace engine {
class Label;
}

// The chilli beside the table, which burns during a boost, with its factor and the remaining time.
class EatingContestBoostIconController : public Component {
public:
    void Set(const Shared<Data::User::EventEatingContestSave>& data);
    bool IsBoosting() const { return saveData && saveData->IsBoosting(); }

    void OnUpdate() override;

private:
    Ref<SceneObject> readylIcon, boostingIcon;
    Ref<engine::Label> timeLabel, boostRateText;
    Shared<Data::User::EventEatingContestSave> saveData;
    DESCRIBED(EatingContestBoostIconController);
};
