#pragma once

#include "core/hooks/IslandHooks.h"

// While the island shows something. The home comes back however that ends.
struct HomeAside {
    HomeAside() { IslandHooks::MakingProgress(true); }
    ~HomeAside() { IslandHooks::MakingProgress(false); }
    HomeAside(const HomeAside&) = delete;
};
