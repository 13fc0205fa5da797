#pragma once

#include "core/hooks/IslandHooks.h"

// Hides the home's widgets while the island shows something. They come back however that ends.
struct HomeAside {
    HomeAside() { IslandHooks::MakingProgress(true); }
    ~HomeAside() { IslandHooks::MakingProgress(false); }
    HomeAside(const HomeAside&) = delete;
};
