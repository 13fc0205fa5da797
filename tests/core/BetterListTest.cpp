/*
 * Pins down how the list treats its buffer: when it grows, what stays behind the end, and when the
 * storage is shared. Make fills a list and Items reads back the live part, so tests can compare
 * contents separately from size and capacity. The shuffle test replaces the random hook to make
 * its draws predictable.
 */
#include "core/containers/BetterList.h"
#include "core/hooks/StageHooks.h"
#include "engine/testing/GameTest.h"

namespace {

BetterList<int> Make(std::initializer_list<int> items) {
    BetterList<int> list;
    for (int item : items) list.Add(item);
    return list;
}

List<int> Items(const BetterList<int>& list) {
    List<int> items;
    for (int item : list) items.Add(item);
    return items;
}

TEST(BetterList, GrowsByDoublingFrom32) {
    BetterList<int> list;
    EXPECT_FALSE(list.buffer);
    // Nothing is allocated before the first item. The 33rd item takes the capacity from 32 to 64,
    // the 65th to 128.
    for (const auto& [count, capacity] : {std::pair(1, 32), {32, 32}, {33, 64}, {65, 128}}) {
        while (list.size < count) list.Add(list.size);
        EXPECT_EQ(list.buffer->Count(), capacity);
    }
}

TEST(BetterList, KeepsOldItemsBehindItsEnd) {
    BetterList<int> list = Make({5, 6, 7, 6});
    // Only the first 6 goes. The rest moves up and the slot that becomes free, number 3, is set to
    // 0.
    EXPECT_TRUE(list.Remove(6));
    EXPECT_EQ(Items(list), (List<int>{5, 7, 6}));
    EXPECT_EQ(list[3], 0);
    EXPECT_EQ(list.Pop(), 6);
    EXPECT_EQ(list[2], 0);
    // Clear resets the size but not the slots, so index 1 still reads 7. Access is limited by the
    // capacity of 32, not by the size.
    list.Clear();
    EXPECT_EQ(list[1], 7);
    EXPECT_EQ(list.Pop(), 0);
    EXPECT_THROW(list[32], Error);
    // Removing from an empty list does nothing. Insert accepts indexes outside the list: -1 puts 1
    // into the empty list, 9 puts 3 behind it, and 1 then puts 2 between them.
    list.RemoveAt(0);
    list.Insert(-1, 1);
    list.Insert(9, 3);
    list.Insert(1, 2);
    EXPECT_EQ(Items(list), (List<int>{1, 2, 3}));
}

TEST(BetterList, HandsOutItsStorageUntilItGrows) {
    BetterList<int> list = Make({1, 2, 3});
    // The buffer is cut to three items and shared, so a write to the list shows in the array. The
    // next Add needs a new buffer, of 32 and not 6, and from then on the two are separate.
    const Shared<List<int>> array = list.ToArray();
    EXPECT_EQ(array->Count(), 3);
    list[0] = 9;
    EXPECT_EQ((*array)[0], 9);
    list.Add(4);
    list[0] = 8;
    EXPECT_EQ((*array)[0], 9);
    EXPECT_EQ(list.buffer->Count(), 32);
    list.Clear();
    EXPECT_FALSE(list.ToArray());
}

TEST(BetterList, CopiesLiveOnTheirOwn) {
    BetterList<int> list = Make({1, 2});
    BetterList<int> copy = list, assigned;
    assigned = list;
    list.Clear();
    list.Add(9);
    EXPECT_EQ(Items(copy), (List<int>{1, 2}));
    EXPECT_EQ(Items(assigned), (List<int>{1, 2}));
    const BetterList<int> moved = std::move(copy);
    EXPECT_EQ(Items(moved), (List<int>{1, 2}));
    // A list that was moved from is empty and can be filled again.
    copy.Add(5);
    EXPECT_EQ(Items(copy), (List<int>{5}));
}

TEST(BetterList, MakesRoomBeforeUse) {
    BetterList<int> list;
    // Fills the first 100 slots with 7 but leaves the size at 0; the capacity is the next
    // doubling, 128.
    list.ReadyBuffer(100, 7);
    EXPECT_EQ(list.size, 0);
    EXPECT_EQ(list.buffer->Count(), 128);
    EXPECT_EQ(list[99], 7);
    EXPECT_EQ(list[100], 0);
}

TEST(BetterList, SortKeepsEqualItemsInOrderAndAlwaysEnds) {
    BetterList<int> list;
    // The 200 values differ, but many share their hundreds and compare as equal. So 919 (i = 1)
    // must stay ahead of 900 (i = 100), which a sort by full value would swap.
    for (int i = 0; i < 200; ++i) list.Add(i * 7919 % 1000);
    list.Sort([](int a, int b) { return a / 100 - b / 100; });
    List<int> expected;
    for (int i = 0; i < 200; ++i) expected.Add(i * 7919 % 1000);
    expected.Sort([](int a, int b) { return a / 100 < b / 100; });
    EXPECT_EQ(Items(list), expected);
    // This comparison contradicts itself; the sort must still end and lose no item.
    list.Sort([](int, int) { return 1; });
    EXPECT_EQ(list.size, 200);
}

struct BetterListTest : GameTest {};

TEST_F(BetterListTest, ShuffleDrawsOnceForEachItemButTheLast) {
    List<int> ends;
    StageHooks::PuzzleRandom = [&](int min, int end) {
        ends.Add(end);
        return min;
    };
    BetterList<int> list = Make({1, 2, 3, 4, 5});
    list.PuzzleShuffle();
    EXPECT_EQ(ends, (List<int>{5, 4, 3, 2}));
    // Each draw gives index 0, which is swapped with the last open place: 5 2 3 4 1, then 4 2 3 5
    // 1, then 3 2 4 5 1, then 2 3 4 5 1.
    EXPECT_EQ(Items(list), (List<int>{2, 3, 4, 5, 1}));
    Make({1}).PuzzleShuffle();
    EXPECT_EQ(ends.Count(), 4);
}

TEST(BetterList, LoopsSeeChanges) {
    BetterList<int> list = Make({1, 2, 3});
    List<int> seen;
    // The loop goes by index on the living list. Removing 1 moves 3 to index 1, so 2 is skipped,
    // and the 40 added items are visited too: 1 + 1 + 40 = 42.
    for (int item : list) {
        seen.Add(item);
        if (item == 1) list.RemoveAt(0);
        if (item == 3)
            for (int i = 0; i < 40; ++i) list.Add(4);
    }
    EXPECT_EQ(seen.Count(), 42);
    EXPECT_EQ(seen[1], 3);
}

} // namespace
