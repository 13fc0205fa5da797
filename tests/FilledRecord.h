#pragma once

#include "engine/describe/TypeInfo.h"
#include "engine/values/Random.h"

// Gives every stored field below the value something else than its class does, to see whether it comes through:
//     RandomSource random(1);
//     FillRecord(TypeOf<Purchase>, &purchase, random);
// Its own lists get so many entries, and those below them a few.
void FillRecord(const engine::TypeInfo& type, void* value, engine::RandomSource& random, int entries = 10);
