/*
 * Checks a list and a dictionary that may be used from several threads. Their usual errors must
 * stay those of plain containers. Loops walk a snapshot, which is what allows adding inside a loop
 * and reading while another thread writes.
 */
#include <gtest/gtest.h>

#include "core/containers/ThreadSafeDictionary.h"
#include "core/containers/ThreadSafeList.h"

#include <thread>

namespace {

TEST(ThreadSafeDictionary, ChecksLikeADictionary) {
    ThreadSafeDictionary<Text, bool> busy;
    EXPECT_THROW(busy["a"], Error);
    busy.Add("a", true);
    EXPECT_THROW(busy.Add("a", false), Error);
    EXPECT_TRUE(busy["a"]);
    // Starts as true to show that a failed lookup overwrites it with false.
    bool value = true;
    EXPECT_FALSE(busy.TryGetValue("b", value));
    EXPECT_FALSE(value);
    EXPECT_FALSE(busy.Contains({"a", false}));
    busy.Set("a", false);
    EXPECT_TRUE(busy.Contains({"a", false}));
}

TEST(ThreadSafeList, LoopsWalkWhatWasThereWhenTheyBegan) {
    ThreadSafeList<int> list;
    list.AddRange({1, 2, 3});
    int steps = 0;
    for (int item : list) {
        list.Add(item);
        ++steps;
    }
    EXPECT_EQ(steps, 3);
    // The list holds six items, so index 6 appends. It then holds seven, and 8 lies past the end.
    list.Insert(6, 9);
    EXPECT_THROW(list.Insert(8, 1), Error);
    EXPECT_TRUE(list.Remove(1));
    EXPECT_EQ(list.Clone(), (List<int>{2, 3, 1, 2, 3, 9}));
}

TEST(ThreadSafeList, TakesWritersAndReadersAtOnce) {
    ThreadSafeList<Text> list;
    ThreadSafeDictionary<int, Text> dict;
    std::thread writer([&] {
        for (int i = 0; i < 2000; ++i) {
            list.Add(Text(std::to_string(i)));
            dict.Set(i % 10, Text(std::to_string(i)));
        }
    });
    for (int i = 0; i < 50; ++i) {
        for (const Text& item : list) EXPECT_FALSE(item.IsEmpty());
        for (const auto& [key, value] : dict) EXPECT_FALSE(value.IsEmpty());
    }
    writer.join();
    EXPECT_EQ(list.Count(), 2000);
    // 1999 is the last number that ends in 9.
    EXPECT_EQ(dict[9], "1999");
}

} // namespace
