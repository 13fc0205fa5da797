#pragma once

#include "island/residents/MewkinBotBaseController.h"

// Leads a companion that lives in a place of its own: it waits there in its own way, or goes its rounds. One that has
// just been won looks at the player until it has been introduced.
class ResidentMewkinBotBaseController : public MewkinBotBaseController {
public:
    ENUM(ActionType, int32_t, WaitLoop, Spectial);

protected:
    void Begin() override;

private:
    Routine FacePlayer();

    ActionType ActType = ActionType::WaitLoop;
    DESCRIBED(ResidentMewkinBotBaseController);
};
