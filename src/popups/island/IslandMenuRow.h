#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"

// Something that a page of the island's menu lists: a cat, a report, a material or a medal.
struct IslandMenuRow {
    int32_t Id = 0;
    int32_t Icon = 0; // the item whose icon it has
    int32_t Num = -1; // how many the player has; -1 when nobody counts them
    Text Title = "", Detail = "";
    bool IsOpen = true; // the player may know more of it
    bool IsNew = false;
    bool IsSelect = false, IsUpdate = false;
    Callback<int32_t> OnClickIconAction;
};
