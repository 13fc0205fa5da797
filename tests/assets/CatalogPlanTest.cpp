/*
 * Checks the plan of groups and entries in memory: its sort order, and what creating, labelling,
 * moving and detaching entries does to it.
 */
#include "assets/AddressablePseudoSettings.h"

#include <gtest/gtest.h>

using Define::Common::Order;
using Group = AddressablePseudoGroup;

namespace {

struct CatalogPlan : testing::Test {
    Shared<Group> Add(const char* name, Group::AccessMode access = Group::AccessMode::Remote) {
        const auto group = New<Group>();
        group->SetName(name);
        group->m_LoadType = access;
        return Plan.m_Groups.Add(group);
    }
    AddressablePseudoSettings Plan;
};

} // namespace

TEST_F(CatalogPlan, OrdersGroupsAndEntries) {
    Add("B");
    Add("Z", Group::AccessMode::Font);
    // A null group must not disturb the sorting, and it yields no name.
    Plan.m_Groups.Add(nullptr);
    Add("Default Local Group", Group::AccessMode::Local);
    Add("A", Group::AccessMode::Local);
    Plan.OrderBy(Order::Ascending);
    // The default group leads and the font group comes next, before A, although Z is last by name.
    EXPECT_EQ(Plan.GetGroupNames(), (List<Text>{"Default Local Group", "Z", "A", "B"}));
    Plan.OrderBy(Order::Descending);
    EXPECT_EQ(Plan.GetGroupNames(), (List<Text>{"B", "A", "Z", "Default Local Group"}));

    // Case does not count, a space and an underscore come before digits, and a hyphen is passed
    // over, which puts "UIAdditive" before "UI-Blur".
    const List<Text> sorted = {"bg_Flutter 01_mat", "bg_Flutter_mat", "bg_Flutter2",
                               "BG_Fluttera",       "UIAdditive",     "UI-Blur"};
    const Shared<Group> group = Plan.GetGroup("A");
    for (int i = sorted.Count() - 1; i >= 0; --i) group->CreateAssetEntry(sorted[i], "id", false);
    group->OrderBy(Order::Ascending);
    for (int i = 0; i < sorted.Count(); ++i) EXPECT_EQ(group->m_Entries[i]->m_Address, sorted[i]);
}

TEST_F(CatalogPlan, LabelsAndMovesEntries) {
    const Shared<Group> builtIn = Add("BuiltInUI"), downloaded = Add("UI");
    const auto cat = builtIn->CreateAssetEntry("Cat", "id", false);
    EXPECT_EQ(builtIn->CreateAssetEntry("Cat", "id", false), cat);
    EXPECT_TRUE(builtIn->GetAssetEntryByLabel("").IsEmpty());
    cat->SetLabels({"animals", "pets"});
    EXPECT_EQ(Plan.GetEntryByLabel("pets").Count(), 1);
    // Dog exists nowhere and the second Cat has already moved; neither may do harm. After the
    // move, Cat is also found under dl_other.
    Plan.MoveEntry("UI", List<Text>{"Cat", "Dog", "Cat"});
    EXPECT_TRUE(builtIn->m_Entries.IsEmpty());
    EXPECT_EQ(Plan.GetEntryByLabel("dl_other"), (List<Group::Entry>{cat}));
    const auto other = downloaded->CreateAssetEntry("Cat", "", true);
    EXPECT_NE(other, cat);
    EXPECT_EQ(Plan.GetMissingEntryGroupNames(), (List<Text>{"UI"}));
    // Removes both entries named Cat, so the address is gone altogether.
    downloaded->DetachMissingEntries();
    EXPECT_FALSE(Plan.HasAddress("Cat"));
}
