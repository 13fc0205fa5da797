#pragma once

#include "engine/describe/MessagePack.h"
#include "engine/values/Random.h"

#include <gtest/gtest.h>

// Gives every stored field below the value something else than its class does, to see whether it comes through:
//     RandomSource random(1);
//     FillRecord(TypeOf<Purchase>, &purchase, random);
// Its own lists get so many entries, and those below them a few.
void FillRecord(const engine::TypeInfo& type, void* value, engine::RandomSource& random, int entries = 10);

// A table comes back from its stored form as it was, whatever it holds.
template <class T>
void ExpectToReturn() {
    SCOPED_TRACE(engine::DescriptionOf<T>().Name);
    for (uint64_t seed = 1; seed <= 5; ++seed) {
        engine::RandomSource random(seed);
        T record;
        FillRecord(engine::TypeOf<T>, &record, random);
        const engine::Bytes bytes = engine::MessagePack::Write(record);
        const T back = engine::MessagePack::Read<T>(bytes, engine::PackRules::Lenient);
        EXPECT_TRUE(EqualFields(back, record));
        EXPECT_EQ(engine::MessagePack::Write(back), bytes);
    }
}
