#pragma once

#include "island/IslandManager.h"

// The island has an hour of its own, which the save keeps. It goes on only while somebody calls UpdateTime.
class IslandTime : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    static constexpr float MaxHourOfDay = 24;

    float SecondPerDay = 3600;
    float SunRotation = 0, MoonRotation = 0; // degrees about the vertical axis
    float LateHour = 0;                      // as the last frame left it
    bool IsTimeStop = false;

    static float Hour();
    void Init();
    void UpdateTime();
    void LateUpdate() { LateHour = Hour(); }

private:
    void Turn();
};
