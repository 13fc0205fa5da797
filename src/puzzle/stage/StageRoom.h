#pragma once

#include "engine/values/Vector2.h"

// Divides the window between the board and the HUD. The board is in the centre. The HUD is on both sides of it, or
// above and below it in tall windows, and never covers it.
struct StageRoom {
    bool IsTall = false;
    float Scale = 1;       // of the HUD, whose units are those of the canvas
    engine::Vector2 Taken; // share of the window that the HUD takes on each side

    static StageRoom Of(float aspect); // aspect is width / height
};
