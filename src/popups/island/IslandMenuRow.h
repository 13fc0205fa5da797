#pragma once

#include "design/items/ItemHelper.h"

// Something that a page of the island's menu lists: a cat, a report, a material, a medal or a crystal.
struct IslandMenuRow {
    int32_t Id = 0;
    ItemHelper::IconKey Icon;
    int32_t Num = -1; // how many the player has; -1 when nobody counts them
    Text Title = "", Detail = "";
    Text Name = "";                             // of the cat whom it is about
    Text Picture = "";                          // the address of a larger one than the icon
    int32_t Mewkin = 0, EnvironmentBiology = 0; // who comes in person
    int32_t Have = 0, Need = 0;                 // what has been collected for it; there is a gauge if it needs any
    bool IsOpen = true;                         // the player may know more of it
    bool CanSelect = true;
    bool IsNew = false; // until the player has looked at it; the page is told then
    bool IsSelect = false, IsUpdate = false;
    Callback<int32_t> OnSeen, OnClickIconAction;
};
