#pragma once

// Components with these orders are updated before all others, whenever they were created. The touches of the frame are
// dispatched in between, at -950.
//     static constexpr int UpdateOrder = UpdateOrders::Hud;
namespace UpdateOrders {
enum : int {
    Main = -1000,  // the main object
    Save = -900,   // the player's save, and its timers
    States = -800, // the manager of the game's states
    State = -700,  // the current game state
    Hud = -500,    // the puzzle's display; the other parts of the puzzle follow
};
}
