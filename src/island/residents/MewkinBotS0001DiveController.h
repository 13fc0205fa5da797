#pragma once

#include "island/residents/MewkinSwimmerController.h"

// A bot that dives from a jetty, swims ashore and runs on.
class MewkinBotS0001DiveController : public MewkinSwimmerController {
protected:
    Routine ActionRoutine(Target point) override;
    Routine MoveTargetRoutine(Target point, float speed) override;
    Routine UniqueAction(Target point) override;

private:
    Ref<Transform> ShorePoint;
    DESCRIBED(MewkinBotS0001DiveController);
};
