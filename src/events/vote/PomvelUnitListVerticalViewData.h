#pragma once

#include "engine/async/Callback.h"

// A poster on the board of a vote.
struct PomvelUnitListVerticalViewData {
    int32_t characterID = 0;
    int32_t Votes = 0; // given by this player
    bool IsUpdate = false;
    std::function<void(int32_t characterID)> OnClick;
};
