#pragma once

#include "island/residents/MewkinBotBaseController.h"

// A bot that shows the item in its left hand where it works, and hides it when it walks on.
class MewkinBot0001Controller : public MewkinBotBaseController {
public:
    void Setup(const Ref<MewkinBaseController>& mewkin, const Ref<NavigationAgent>& agent) override;

protected:
    Routine ActionRoutine(Target point) override;

private:
    void ShowTool(bool isShown) const;

    int32_t LeftHandItemId = 170016;
    DESCRIBED(MewkinBot0001Controller);
};
