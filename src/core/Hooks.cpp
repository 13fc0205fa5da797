#include "core/Hooks.h"

#include "engine/values/Random.h"
#include "engine/values/Static.h"

Hooks::Hooks() : PuzzleRandom(static_cast<int (*)(int, int)>(Random::Range)) {}

Hooks& GetHooks() {
    static Static<Hooks> s_Hooks;
    return s_Hooks;
}
