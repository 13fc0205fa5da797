#pragma once

#include "engine/objects/Component.h"
#include "save/events/EventEatingContestSave.h"

namespace engine {
class Label;
}

// The name card of a cat at the table.
class EatingContestAvatarInfo : public Component {
public:
    void Show(const Data::User::EventEatingContestSave::EatingContestUser& user);

private:
    Ref<engine::Label> pointText, userNameText, rirePowerText;
    DESCRIBED(EatingContestAvatarInfo);
};
