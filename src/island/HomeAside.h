#pragma once

#include "core/Attempt.h"
#include "core/hooks/IslandHooks.h"

// Hides the home's widgets while the island shows something. They come back however that ends.
struct HomeAside {
    HomeAside() { IslandHooks::MakingProgress(true); }
    ~HomeAside() {
        Attempt("The home after a show", [] { IslandHooks::MakingProgress(false); });
    }
    HomeAside(const HomeAside&) = delete;
};
