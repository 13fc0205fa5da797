#pragma once

#include "core/Prelude.h"

// The design of an event in which the player starts stages with additional special pieces. Each stage won in a row can
// raise the level, and so the number of pieces.
struct EventPowerUpData {
    // What happens to the level after a lost stage.
    ENUM(PenaltyType, int32_t, Reset, Down);

    struct LevelInfo {
        int32_t level = 0;
        int32_t win = 0; // number of stages to win at the level below
        // Item ids: 5000 boomerang, 5001 missile, 5002 bomb, 5003 horn.
        List<int32_t> boosters = List<int32_t>::Empty();
        DESCRIBED(LevelInfo);
    };

    int32_t motifId = 0; // not used
    Text popupAddress;   // not used
    Text titleKey;
    Text descriptionKey;
    int32_t penaltyType = 0; // a PenaltyType
    List<Shared<LevelInfo>> levelTable = List<Shared<LevelInfo>>::Empty();

    int32_t MaxLevel() const;                            // -1 if there are no levels
    Shared<LevelInfo> GetLevelInfo(int32_t level) const; // the first level is 1
    DESCRIBED(EventPowerUpData);
};
