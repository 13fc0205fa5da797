#pragma once

#include "engine/values/Vector2.h"

// How the board and the displays share the window. The board has its middle. Displays lie at both sides, in tall
// windows above and below it, and never over it.
struct StageRoom {
    bool IsTall = false;
    float Scale = 1;       // of the displays, whose units are those of a canvas
    engine::Vector2 Taken; // the share of the window that they take on each side

    static StageRoom Of(float aspect); // width by height
};
