#pragma once

#include "island/IslandManager.h"

// The island's own clock. Its hour is saved, and advances only when UpdateTime is called.
class IslandTime : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    static constexpr float MaxHourOfDay = 24;

    float SecondPerDay = 3600;
    float SunRotation = 0, MoonRotation = 0; // degrees about the vertical axis
    float LateHour = 0;                      // the hour at the end of the last frame
    bool IsTimeStop = false;

    static float Hour();
    void Init();
    void UpdateTime();
    void LateUpdate() { LateHour = Hour(); }

private:
    void Turn();
};
