#pragma once

#include "core/Prelude.h"

// The design of an event in which stages won in a row bring more and more pieces to start with.
struct EventPowerUpData {
    // What a lost stage does to the level.
    ENUM(PenaltyType, int32_t, Reset, Down);

    struct LevelInfo {
        int32_t level = 0;
        int32_t win = 0; // stages to win at the level below
        // 5000: boomerang, 5001: missile, 5002: bomb, 5003: horn.
        List<int32_t> boosters = List<int32_t>::Empty();
        DESCRIBED(LevelInfo);
    };

    int32_t motifId = 0;
    Text popupAddress;
    Text titleKey;
    Text descriptionKey;
    int32_t penaltyType = 0; // a PenaltyType
    List<Shared<LevelInfo>> levelTable = List<Shared<LevelInfo>>::Empty();

    int32_t MaxLevel() const;                            // -1 without levels
    Shared<LevelInfo> GetLevelInfo(int32_t level) const; // levels count from 1
    DESCRIBED(EventPowerUpData);
};
