#pragma once

#include "home/HomeGame.h"

#include <span>

// The buttons over the island that lead to a screen of the home. One whose screen nobody has built isn't there.
namespace HomeButtonRows {

// What a button shows now.
struct Look {
    bool IsThere = false, HasNotice = false;
    bool Burns = false;          // an event counts more just now
    int32_t Design = -1;         // of an event, whose atlas has the icon, or the item that is the icon
    Nullable<int64_t> Left = {}; // seconds
    int32_t Plenty = 0;          // an item of which the player has enough to come and use it
};

enum class Place { Left, Right, Menu, Events };

constexpr const char* ItemIcon = "";

struct Row {
    Place Stands;
    HomeGame::STATE Opens;
    int32_t Entered;   // one of IslandEnter, or 0
    const char* Icon;  // of the atlas, or an ItemIcon; none for the portrait of the player's cat
    const char* Atlas; // by the number of an event's design; none for the icons of the home
    const char* Name;  // its wording, while it has no time to tell
    Look (*Now)();
    void (*Press)(HomeGame& home) = nullptr; // in place of opening the screen
};

std::span<const Row> All();

// Whether something waits on this page of the menu.
bool HasNews(HomeGame::STATE page);

} // namespace HomeButtonRows
