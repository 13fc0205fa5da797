#pragma once

#include "island/IslandManager.h"

// What a tap on the island means. Marks are widgets and take their taps themselves.
class IslandTouch : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    static constexpr float LongestTap = 15; // in pixels of a screen of 1920 by 1080; further is a drag

    bool IsEnableTouchFunction = true;

    void CheckTouchFunctionCollider();
};
