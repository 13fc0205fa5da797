/*
 * Checks helpers that add, replace, remove and exchange entries in the engine's containers and the
 * standard ones. Much of it concerns the edges: keys already taken, ranges outside the list, empty
 * queues, and containers that change during a walk. The helpers that destroy scene objects run in
 * the fixture, while the others need no game.
 */
#include "core/extensions/CollectionExtensions.h"
#include "engine/objects/SceneObject.h"
#include "engine/testing/GameTest.h"

namespace {

struct CollectionExtensionsTest : GameTest {};

struct Record {
    int Number = 3;
    Shared<Record> Clone() const { return New<Record>(*this); }
};

TEST(CollectionExtensions, AddWhatIsMissing) {
    Dict<int, int> dict = {{1, 1}};
    AddIfNeed(dict, 1, 2);
    EXPECT_EQ(dict[1], 1);
    AddOrReplace(dict, 1, 2);
    EXPECT_EQ(dict[1], 2);
    std::map<int, int> sorted = {{1, 1}};
    AddIfNeed(sorted, 1, 2);
    AddOrReplace(sorted, 2, 5);
    EXPECT_EQ(sorted, (std::map<int, int>{{1, 1}, {2, 5}}));
    List<int> list = {1};
    // The second 2 is skipped as well, because each value is checked against the list as it grows.
    AddRangeIfNeeded(list, List<int>{2, 1, 2});
    EXPECT_EQ(list, (List<int>{1, 2}));

    Dict<int, List<int>> lists;
    AddNewIfNeed(lists, 4);
    EXPECT_FALSE(lists[4].IsAbsent());
    Dict<int, Shared<Record>> records;
    AddNewIfNeed(records, 4);
    EXPECT_EQ(records[4]->Number, 3);
    // Both keys now share one record. Clone below gives key 5 a record of its own, so changes no
    // longer show under both.
    Substitute(records, 4, 5);
    EXPECT_EQ(records[4], records[5]);
    Clone(records, 4, 5);
    EXPECT_NE(records[4], records[5]);
    EXPECT_THROW(Substitute(records, 9, 1), Error);
}

TEST(CollectionExtensions, ForEachRefMayChangeTheDictionary) {
    Dict<int, int> dict = {{1, 1}, {2, 2}};
    // The entries added on the way aren't visited themselves. Otherwise 11 and 12 would have added
    // 21 and 22.
    ForEachRef(dict, [&](int key, int value) {
        AddIfNeed(dict, key + 10, 0);
        return value * 2;
    });
    EXPECT_EQ(dict, (Dict<int, int>{{1, 2}, {2, 4}, {11, 0}, {12, 0}}));
}

TEST_F(CollectionExtensionsTest, ReplacedObjectsAreDestroyed) {
    const Ref<SceneObject> a = SceneObject::Create("a"), b = SceneObject::Create("b");
    Dict<int, Ref<SceneObject>> dict;
    AddBeforeDestroy(dict, 1, a);
    // Key 1 is taken, so its old object is destroyed before the new one moves in.
    AddBeforeDestroy(dict, 1, b);
    EXPECT_FALSE(a);
    EXPECT_EQ(dict[1], b);
    List<Ref<SceneObject>> list = {b};
    ClearAndDestroy(list);
    EXPECT_FALSE(b);
    EXPECT_TRUE(list.IsEmpty());
}

TEST(CollectionExtensions, DiffReplacesARange) {
    List<char> list = {'a', 'b', 'c', 'd'};
    // The arguments are index and count: two items from index 1, 'b' and 'c', give way to a single
    // 'x'.
    Diff(list, 1, 2, 'x');
    EXPECT_EQ(list, (List<char>{'a', 'x', 'd'}));
    // A count of 0 removes nothing, so this is a plain insertion.
    DiffRange(list, 0, 0, {'y', 'z'});
    EXPECT_EQ(list, (List<char>{'y', 'z', 'a', 'x', 'd'}));
    const auto message = [&](int index, int count) -> std::string {
        try {
            Diff(list, index, count, 'x');
        } catch (const Error& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_EQ(message(-1, 0), "index is -1.");
    EXPECT_EQ(message(4, 2), "index to count is out of range");
    // Adding 1 to this count would overflow an int, so the range check has to work without that
    // sum.
    EXPECT_EQ(message(1, INT32_MAX), "index to count is out of range");
    EXPECT_NE(message(1, -1), "");
    // The failed calls left the list untouched.
    EXPECT_EQ(list.Count(), 5);
}

TEST(CollectionExtensions, ExchangeKeepsTheLength) {
    std::queue<char> queue;
    // An empty queue hands the new value straight back and stays empty, so the length is the same
    // before and after.
    EXPECT_EQ(Exchange(queue, 'c'), 'c');
    EXPECT_TRUE(queue.empty());
    queue.push('a');
    queue.push('b');
    EXPECT_EQ(Exchange(queue, 'c'), 'a');
    EXPECT_EQ(queue.back(), 'c');
    std::stack<char> stack;
    EXPECT_EQ(Exchange(stack, 'c'), 'c');
    stack.push('a');
    EXPECT_EQ(Exchange(stack, 'c'), 'a');
    EXPECT_EQ(stack.top(), 'c');
}

TEST(CollectionExtensions, SetsAndBits) {
    Set<int> set = {1, 2, 3};
    Remove(set, 2, 3, 9);
    EXPECT_EQ(set, Set<int>{1});
    set.Add(2);
    // Counts what was really removed: the first 2, but neither its repetition nor the missing 5.
    EXPECT_EQ(RemoveAll(set, List<int>{2, 2, 5}), 1);
    // 33 bits need a second 32-bit word. Bit 32 is the lowest bit there, but in a 64-bit word it
    // stands for 2^32.
    std::vector<bool> bits(33);
    EXPECT_TRUE(None(bits) && All({}) && !Any({}));
    Flip(bits, 0);
    Flip(bits, 32);
    EXPECT_EQ(ToInt32(bits), (List<uint32_t>{1, 1}));
    EXPECT_EQ(ToInt64(bits), List<uint64_t>{(1ull << 32) + 1});
    EXPECT_THROW(Flip(bits, 33), Error);
}

} // namespace
