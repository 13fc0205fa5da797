#pragma once

#include "design/shop/ShopItemDatas.h"

struct WinParamter;

// One thing in the row of what a won stage has brought.
struct WinEntry {
    using ItemType = ShopItemDatas::Item::ItemType;
    enum class Mark { None, Monster, Repel, FirstTime, BestEater };

    int32_t ItemId = 0, Num = 0;
    Mark Why = Mark::None;
    ItemType Type = ItemType::Normal;
    int32_t NumAtFirst = 0;        // shown before the number grows; 0 for the same
    int32_t Rarity = 0;            // 2 and 3 shine
    int32_t Before = 0, Whole = 0; // of what is being put together: the pieces from before, and those that it takes

    friend bool operator==(const WinEntry&, const WinEntry&) = default;

    // In the order in which they show.
    static List<WinEntry> Of(const WinParamter& win);
    static List<WinEntry> OfChance(const WinParamter& win); // the items that the stage's chance has brought
};
