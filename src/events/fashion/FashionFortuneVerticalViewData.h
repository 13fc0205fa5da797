#pragma once

#include "engine/async/Callback.h"

// The state of a box on a shelf. Triggers are set by the screen, and reset by the box's unit after their animation.
struct FashionFortuneVerticalViewData {
    // NoSecret and Secret are used while the player peeks.
    enum Selectable : int32_t { TooDear, Payable, NoSecret, Secret };

    int32_t Index = 0; // its index in the design
    int32_t ChestColorType = 0;
    bool IsOpened = false, OpenTrigger = false;
    bool IsUnlocked = false, UnlockedTrigger = false;
    bool IsLoupeIdle = false, LoupeUse = false; // the player has peeked into it
    bool IsSelect = false;
    int32_t SelectableType = TooDear;
    int32_t Cost = 0;
    int32_t ItemId = 0, ItemNum = 0;
    bool IsRewardGrade = false; // whether its shelf has clothes
    std::function<void(const FashionFortuneVerticalViewData& chest)> OnClickCallback;
};

struct FashionFortuneVerticalViewDatas {
    int32_t Grade = 0;
    List<Shared<FashionFortuneVerticalViewData>> ItemDatas; // right, centre, left
};
