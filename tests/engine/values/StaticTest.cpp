/*
 * Checks that a Static can be used like the value it wraps and that Statics::Reset puts changed
 * ones back to their initial values. The body runs twice, so the second round would see whatever
 * the first left behind.
 */
#include "engine/values/Static.h"

#include "engine/values/Text.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct Part : Object {
    int Size = 4;
};

struct Shop {
    static inline Static<int> s_Count{3};
    static inline Static<Ref<Part>> s_Newest;
    static inline Static<List<Text>> s_Names{{"a", "b"}};
    static inline Static<Text> s_Title{"shop"};
};

TEST(Static, IsUsedLikeItsValueAndStartsAnew) {
    Part part;
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(Shop::s_Count, 3);
        EXPECT_FALSE(Shop::s_Newest);
        EXPECT_EQ(Shop::s_Names.Count(), 2);
        EXPECT_EQ(Shop::s_Title, "shop");

        Shop::s_Count += 2;
        ++Shop::s_Count;
        Shop::s_Newest = &part;
        Shop::s_Names.Add("c");
        Shop::s_Title = {};
        EXPECT_EQ(Shop::s_Count, 6);
        EXPECT_EQ(Shop::s_Newest->Size, 4);
        EXPECT_EQ(Shop::s_Newest, Ref<Part>(&part));
        Text all;
        for (const Text& name : Shop::s_Names) all += name;
        EXPECT_EQ(all, "abc");
        EXPECT_TRUE(Shop::s_Title.IsAbsent());
        // Without this, round two would begin with a count of 6, three names and an absent title.
        Statics::Reset();
    }
}

} // namespace
} // namespace engine
