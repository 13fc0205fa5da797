#pragma once

#include "core/Prelude.h"

// The server's data about a log-in bonus that players get after a certain action.
struct LoginBonusIndividualManifest {
    Text bg;       // name of a sprite
    Text bganchor; // "0" for the top, "2" for the bottom
    Text title;    // a text key, like imagetext
    Text image;    // name of a sprite
    Text imagetext;
    List<Text> args; // the type of the condition, and its parameters

    // Returns the type of the condition. 0: none, 1: a cleared stage, 2: a step of the island's progress, 3: the second
    // bonus for beginners, 5: owning certain clothes. -1 for an unknown type.
    int32_t GetActivateType() const;
    bool IsLimitedTime() const { return GetActivateType() == 0; }
    bool IsBeginner2() const { return GetActivateType() == 3; }
    bool IsCostume() const { return GetActivateType() == 5; }
    DESCRIBED(LoginBonusIndividualManifest);
};
