/*
 * Pins down how lists, dictionaries, texts and references behave at their edges: absent against
 * empty values, checked access, changes during a loop, and objects that are going away. The tests
 * build their own small values and share no state. Walker and Cat serve the Ref test, where a
 * reference must tell a leaving object from a destroyed one.
 */
#include <gtest/gtest.h>

#include "engine/Prelude.h"

namespace engine {
namespace {

TEST(List, AbsentEmptyAndChecked) {
    List<int> list;
    EXPECT_TRUE(list.IsAbsent());
    EXPECT_NE(list, List<int>::Empty());
    list.Add(3);
    EXPECT_FALSE(list.IsAbsent());
    EXPECT_THROW(list[1], Error);
    EXPECT_THROW(list[-1], Error);
    // The bools are stored singly and not packed into bits as std::vector<bool> may do, so Data
    // can point at them.
    List<bool> flags = {true, false};
    flags[1] = true;
    EXPECT_TRUE(flags.Data()[1]);
}

TEST(List, MovesItsEntriesAsAsked) {
    List<Text> list;
    // Inserting at half the count builds a, ba, bca, bdca, bdeca.
    for (const char* letter : {"a", "b", "c", "d", "e"}) list.Insert(list.Count() / 2, letter);
    EXPECT_EQ(list, (List<Text>{"b", "d", "e", "c", "a"}));
    // The list is its own source, so growing must not spoil the entries being read. Of the ten
    // entries, a and b then go twice, which makes 4.
    list.AddAll(list);
    EXPECT_EQ(list.RemoveIf([](const Text& text) { return text < "c"; }), 4);
    list.RemoveAt(0);
    EXPECT_EQ(list, (List<Text>{"e", "c", "d", "e", "c"}));
    list.Resize(6);
    EXPECT_TRUE(list.Last().IsAbsent());
    list.Resize(1);
    const List<Text> copy = list;
    list.Add("f");
    EXPECT_EQ(copy, List<Text>{"e"});
}

TEST(List, IsReadableWhenATestFails) {
    EXPECT_EQ(testing::PrintToString(List<Text>{"a", "b"}), R"({ "a", "b" })");
    EXPECT_EQ(testing::PrintToString(List<int>()), "absent");
    EXPECT_EQ(testing::PrintToString(Dict<Text, List<int>>{{"a", {1, 2}}}), R"({ ("a", { 1, 2 }) })");
}

TEST(Shared, LeadsToTheSameObjectAsEveryClass) {
    struct First {
        virtual ~First() = default;
        int A = 1;
    };
    struct Second {
        virtual ~Second() = default;
        int B = 2;
    };
    struct Both : First, Second {
        explicit Both(int* ends) : Ends(ends) {}
        ~Both() override { ++*Ends; }
        int* Ends;
    };
    int ends = 0;
    Shared<Second> second = New<Both>(&ends);
    EXPECT_EQ(second->B, 2);
    // First and Second are separate bases within Both, so the cast goes sideways through the whole
    // object. The two handles share ownership: the object ends when the last one lets go.
    Shared<First> first = second.As<First>();
    EXPECT_EQ(first->A, 1);
    EXPECT_EQ(second.As<Both>(), first.As<Both>());
    second = nullptr;
    EXPECT_EQ(ends, 0);
    first = nullptr;
    EXPECT_EQ(ends, 1);
    EXPECT_THROW((void)first->A, Error);
}

TEST(List, LoopsSeeEntriesThatTheirBodyAdds) {
    List<int> list = {1, 2};
    int sum = 0;
    // Three tens are added until the count is 5: 1 + 2 + 30 = 33. A range-based loop asks for its
    // end once, so the iterators must follow the list as it grows and survive its storage moving.
    for (int value : list) {
        sum += value;
        if (list.Count() < 5) list.Add(10);
    }
    EXPECT_EQ(sum, 33);
}

TEST(List, SortIsStableAndSurvivesAComparisonThatContradictsItself) {
    List<std::pair<int, int>> rows;
    for (int i = 0; i < 100; ++i) rows.Add({i % 3, i});
    rows.Sort([](auto& a, auto& b) { return a.first < b.first; });
    // Pairs compare by both parts, so strict order here also shows that rows with equal first
    // parts kept their order.
    for (int i = 1; i < 100; ++i) EXPECT_LT(rows[i - 1], rows[i]);
    int calls = 0;
    // With std::sort such a comparison would be undefined behaviour. Here the sort has to end and
    // keep its 100 entries.
    rows.Sort([&](auto&, auto&) { return ++calls % 3 != 0; });
    EXPECT_EQ(rows.Count(), 100);
}

TEST(Dict, KeepsInsertionOrderAlsoAfterRemovals) {
    Dict<Text, int> dict;
    for (int i = 0; i < 50; ++i) dict.Add(Text(std::to_string(i)), i);
    for (int i = 0; i < 50; i += 2) EXPECT_TRUE(dict.Remove(Text(std::to_string(i))));
    // A removed key comes back at the end, while Put leaves an existing one in its place. The 25
    // odd keys remain, so "0" gets index 25.
    dict.Add("0", 100);
    dict.Put("1", -1);
    EXPECT_EQ(dict.Count(), 26);
    EXPECT_EQ(dict.At(0).Value, -1);
    EXPECT_EQ(dict.At(25).Key, "0");
    EXPECT_EQ(dict["49"], 49);
    EXPECT_EQ(dict.Find("2"), nullptr);
    EXPECT_THROW(dict["2"], Error);
    EXPECT_THROW(dict.Add("49", 1), Error);
}

TEST(Dict, FindsItsKeysAgainAfterItWasEmptied) {
    Dict<int, int> dict;
    // Fills of different sizes follow one another in the same Dict, so traces of removed keys must
    // not hide new ones.
    for (const int count : {20, 5, 9, 3}) {
        for (int i = 0; i < count; ++i) dict.Add(i, i);
        for (int i = 0; i < count; ++i) EXPECT_TRUE(dict.Remove(i)) << i << " of " << count;
    }
}

TEST(Text, AbsentAndEmptyDifferButJoinAlike) {
    EXPECT_NE(Text(), Text(""));
    EXPECT_TRUE(Text().IsEmpty());
    EXPECT_EQ(Text() + "a", "a");
}

TEST(Text, CutsNeverSplitACharacter) {
    const Text text = "a\xF0\x9F\x90\xB1z"; // the cat face takes two UTF-16 units
    EXPECT_EQ(text.Length16(), 4u);
    // Both cuts fall between the two units of the cat, whose halves are dropped.
    EXPECT_EQ(text.Slice16(0, 2), "a");
    EXPECT_EQ(text.Slice16(2), "z");
    EXPECT_EQ(Text::FromUnits(text.Units()), text);
    // A character cut off after two of its three bytes gives one replacement character per byte.
    EXPECT_EQ(Text("\xE3\x81").Units(), u"\uFFFD\uFFFD");
}

struct Walker {
    virtual ~Walker() = default;
};
struct Cat : Object, Walker {
    int Lives = 9;
    void Leave() { MarkLeaving(); }
};

TEST(Ref, IsNoneWhileLeavingAndThrowsWhenGone) {
    auto cat = std::make_unique<Cat>();
    const Ref<Cat> ref = cat.get();
    const Ref<Walker> walker = cat.get();
    EXPECT_EQ(walker.As<Cat>(), ref);
    cat->Leave();
    // While leaving, the Ref tests false but the object can still be read; reading throws once it
    // is destroyed.
    EXPECT_FALSE(ref);
    EXPECT_EQ(ref->Lives, 9);
    cat.reset();
    const Cat next; // reuses the slot of the destroyed object
    EXPECT_FALSE(ref);
    EXPECT_THROW((void)ref->Lives, Error);
    EXPECT_EQ(ref, ref);
    EXPECT_NE(ref.Id(), next.Id());
}

} // namespace
} // namespace engine
