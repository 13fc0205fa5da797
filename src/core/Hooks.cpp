#include "core/Hooks.h"

#include "engine/values/Random.h"

Hooks::Hooks() : PuzzleRandom(static_cast<int (*)(int, int)>(Random::Range)) {}

Hooks& GetHooks() {
    static Hooks hooks;
    return hooks;
}
