#pragma once

#include "engine/describe/MessagePack.h"
#include "engine/values/Random.h"

#include <gtest/gtest.h>

// Sets all stored fields of the value, including those of inner records, to random values. Tests use it to check that a
// record survives being stored:
//     RandomSource random(1);
//     FillRecord(TypeOf<Purchase>, &purchase, random);
// "entries" is the length of the record's own lists; inner lists get a few.
void FillRecord(const engine::TypeInfo& type, void* value, engine::RandomSource& random, int entries = 10);

// Checks that a table with random content is the same after it has been written and read.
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
