#pragma once

#include "island/residents/MewkinSwimmerController.h"

// A bot that rests in warm water for a while.
class MewkinBotS0012Controller : public MewkinSwimmerController {
protected:
    Routine ActionRoutine(Target point) override;
    Routine UniqueAction(Target point) override;

private:
    Ref<Transform> ExitPoint;
    float MinRestTime = 20, MaxRestTime = 30;
    DESCRIBED(MewkinBotS0012Controller);
};
