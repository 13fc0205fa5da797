#pragma once

#include "design/items/ItemHelper.h"

// A row on a page of the island's menu: a cat, a report, a material, a medal or a crystal.
struct IslandMenuRow {
    int32_t Id = 0;
    ItemHelper::IconKey Icon;
    int32_t Num = -1; // how many the player has; -1 if they aren't counted
    Text Title = "", Detail = "";
    Text Name = "";                             // the name of the cat that it is about
    Text Picture = "";                          // the address of a picture larger than the icon; empty for none
    int32_t Mewkin = 0, EnvironmentBiology = 0; // ids of the cat or creature to show as a live model; 0 for none
    int32_t Have = 0, Need = 0;                 // progress; the gauge is hidden if Need is 0
    bool IsOpen = true;                         // false if the player hasn't discovered it
    bool CanSelect = true;
    bool IsNew = false; // cleared when the player selects the row, which calls OnSeen
    bool IsSelect = false, IsUpdate = false;
    Callback<int32_t> OnSeen, OnClickIconAction;
};
