#pragma once

#include "core/Prelude.h"

// What the server tells about a login bonus that players get for something they have done.
struct LoginBonusIndividualManifest {
    Text bg;       // a sprite
    Text bganchor; // "0" for the top, "2" for the bottom
    Text title;    // the key of a wording, like imagetext
    Text image;    // a sprite
    Text imagetext;
    List<Text> args; // the type, and what it asks for

    // 0: at once, 1: after a stage, 2: after a step of the island's progress, 3: the second one for beginners,
    // 5: for the owner of a piece of clothing. -1 for an unknown one.
    int32_t GetActivateType() const;
    bool IsLimitedTime() const { return GetActivateType() == 0; }
    bool IsBeginner2() const { return GetActivateType() == 3; }
    bool IsCostume() const { return GetActivateType() == 5; }
    DESCRIBED(LoginBonusIndividualManifest);
};
