#pragma once

#include "engine/async/Callback.h"

// A box on a shelf, as the player sees it. What the screen asks for by a trigger is shown by the box's unit, once.
struct FashionFortuneVerticalViewData {
    enum Selectable : int32_t { TooDear, Payable, NoSecret, Secret }; // the last two while the player peeks

    int32_t Index = 0; // in the design
    int32_t ChestColorType = 0;
    bool IsOpened = false, OpenTrigger = false;
    bool IsUnlocked = false, UnlockedTrigger = false;
    bool IsLoupeIdle = false, LoupeUse = false; // the player has peeked into it
    bool IsSelect = false;
    int32_t SelectableType = TooDear;
    int32_t Cost = 0;
    int32_t ItemId = 0, ItemNum = 0;
    bool IsRewardGrade = false; // there are clothes on its shelf
    std::function<void(const FashionFortuneVerticalViewData& chest)> OnClickCallback;
};

struct FashionFortuneVerticalViewDatas {
    int32_t Grade = 0;
    List<Shared<FashionFortuneVerticalViewData>> ItemDatas; // right, centre, left
};
