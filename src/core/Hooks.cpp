#include "core/Hooks.h"

#include "engine/values/Random.h"
#include "engine/values/Static.h"

Hooks::Hooks()
    : Language([] { return LANGUAGE::ENGLISH; }),
      GetWording([](const Text&) { return Text(""); }),
      OtherFlag([](Define::OtherFlag::Id) { return false; }),
      PuzzleRandom(static_cast<int (*)(int, int)>(Random::Range)) {}

Hooks& GetHooks() {
    static Static<Hooks> s_Hooks;
    return s_Hooks;
}
