#pragma once

#include "core/Prelude.h"

// What the common ground asks of the subsystems above it. The main object sets these when it wakes; until then, and at
// the start of every test, the answers do no harm.
struct Hooks {
    // A draw of the puzzle's seeded generator: from min up to, but not, end.
    std::function<int(int min, int end)> PuzzleRandom;

    Hooks();
};

Hooks& GetHooks();
