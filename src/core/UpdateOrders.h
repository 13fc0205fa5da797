#pragma once

// Whose per-frame handlers come before those of everybody else, whatever was made first. The touches of the frame are
// handed out in between, at -950.
//     static constexpr int UpdateOrder = UpdateOrders::Hud;
namespace UpdateOrders {
enum : int {
    Main = -1000,  // the main object
    Save = -900,   // the player's save, and what time does to it
    States = -800, // the manager of the game's states
    State = -700,  // the state that is played
    Hud = -500,    // what shows the play; the parts of the play follow
};
}
