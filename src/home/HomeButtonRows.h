#pragma once

#include "home/HomeGame.h"

#include <span>

// The table of the buttons over the island that lead to screens of the home. Buttons of screens that aren't implemented
// are hidden.
namespace HomeButtonRows {

// What a button shows at the moment.
struct Look {
    bool IsThere = false, HasNotice = false;
    bool Burns = false;          // true while playing the event counts more than usual
    int32_t Design = -1;         // the design number of an event, or the item that is the icon
    Nullable<int64_t> Left = {}; // the remaining seconds of an event
    int32_t Plenty = 0;          // an item that the player can use or collect here; 0 for none
};

enum class Place { Left, Right, Menu, Events };

constexpr const char* ItemIcon = "";

struct Row {
    Place Stands;
    HomeGame::STATE Opens;
    int32_t Entered;   // the IslandEnter value for the analytics; 0 for none
    const char* Icon;  // a sprite of the atlas, or ItemIcon; null for the portrait of the player's cat
    const char* Atlas; // its address, in which {0} is the design number; null for the home's atlas
    const char* Name;  // the key of the caption, which shows while no time is left
    Look (*Now)();
    void (*Press)(HomeGame& home) = nullptr; // called instead of opening the screen, if set
};

std::span<const Row> All();

// True if something new waits on this page of the menu.
bool HasNews(HomeGame::STATE page);

} // namespace HomeButtonRows
