#pragma once

#include "design/shop/ShopItemDatas.h"

struct WinParamter;

// An item in the list of rewards after a won stage.
struct WinEntry {
    using ItemType = ShopItemDatas::Item::ItemType;
    enum class Mark { None, Monster, Repel, FirstTime, BestEater };

    int32_t ItemId = 0, Num = 0;
    Mark Why = Mark::None;
    ItemType Type = ItemType::Normal;
    int32_t NumAtFirst = 0; // the number that is shown first and then rises to Num; 0 if it doesn't change
    int32_t Rarity = 0;     // 2 and 3 are shown with an effect
    // For something that is collected in parts: the number of parts before, and the number that is needed.
    int32_t Before = 0, Whole = 0;

    friend bool operator==(const WinEntry&, const WinEntry&) = default;

    // Returns the rewards in the order in which they are shown.
    static List<WinEntry> Of(const WinParamter& win);
    static List<WinEntry> OfChance(const WinParamter& win); // returns the items from the stage's bonus chance
};
