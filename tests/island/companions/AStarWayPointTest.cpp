/*
 * Searches routes through a small net of way points and looks up points by group and by area. The
 * constructor builds the net by hand, and At gives access to each point by its letter. The tests
 * then close, remove or retype points and compare the new answers with the old ones, so the order
 * of the steps within a test matters.
 */
#include "island/companions/AStarWayPointList.h"

#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

using namespace AStarAlgorithm;

// Way points in a square with two paths, a - b - c and a - d - c, and a dead end e behind c.
struct AStarWayPointTest : GameTest {
    Ref<AStarWayPointList> Ways;
    Dict<Text, Ref<WayPoint>> At = Dict<Text, Ref<WayPoint>>::Empty();

    AStarWayPointTest() {
        // The digits in this name and in that of the group below match the numbers 7 and 3 in the
        // lookups of KnowsItsGroups.
        const Ref<SceneObject> list = SceneObject::Create("WayPointList7");
        // Stays inactive until points and links are complete, so that the component added last
        // starts with the whole net.
        list->SetActive(false);
        const Ref<Transform> group = SceneObject::Create("Section3", list->GetTransform())->GetTransform();
        // By b the way from a to c is about 2.8 long, by d about 6.3, so the shortest route is
        // unambiguous.
        const struct {
            const char* Name;
            Vector3 Place;
        } places[] = {{"a", {0, 0, 0}}, {"b", {1, 0, 1}}, {"c", {2, 0, 0}}, {"d", {1, 0, -3}}, {"e", {3, 0, 0}}};
        for (const auto& [name, place] : places) {
            const Ref<SceneObject> point = SceneObject::Create(name, group);
            point->GetTransform()->SetPosition(place);
            At.Put(name, point->AddComponent<WayPoint>());
            At[name]->TargetType = TargetType::Normal;
        }
        for (const char* link : {"ab", "bc", "ad", "dc", "ce"}) {
            const Text from = std::string(1, link[0]), to = std::string(1, link[1]);
            // A relation leads one way only, so each link is entered at both ends.
            At[from]->RelationList.Add(At[to]);
            At[to]->RelationList.Add(At[from]);
        }
        Ways = list->AddComponent<AStarWayPointList>();
        list->SetActive(true);
    }
    // Makes a new search for each call, so that it sees the points as they are now. The names on
    // the route are joined, with the start first.
    Text Route(const char* from, const char* to, SearchState expected) {
        AStarWayPoint search(Ways->WayPointListAll, At[from], At[to]);
        EXPECT_EQ(search.SearchAll(), expected);
        Text names = "";
        for (const Ref<WayPoint>& point : search.GetRoute()) names = names + point->Name();
        return names;
    }
};

TEST_F(AStarWayPointTest, FindsOpenWays) {
    EXPECT_EQ(Route("a", "e", SearchState::Completed), "abce");
    At["b"]->CloseMove();
    EXPECT_EQ(Route("a", "e", SearchState::Completed), "adce");
    EXPECT_EQ(Route("a", "a", SearchState::Completed), "a");
    At["c"]->CloseMove();
    // Only c leads to e, so no way is left and the route holds just the start.
    EXPECT_EQ(Route("a", "e", SearchState::Incomplete), "a");
    // The relations of a still name d, which the list no longer knows. That is an error, not
    // merely a missing way.
    Ways->WayPointListAll.Remove(At["d"]);
    EXPECT_EQ(Route("a", "e", SearchState::Error), "a");
}

TEST_F(AStarWayPointTest, KnowsItsGroups) {
    EXPECT_EQ(Ways->GetWayPointList(3).Count(), 5);
    // The place is 0.1 from e and 0.9 from c, so c is next once e is closed.
    EXPECT_EQ(Ways->GetNearWayPointFromAreaDict(7, {2.9f, 0, 0}), At["e"]);
    At["e"]->CloseMove();
    EXPECT_EQ(Ways->GetNearWayPoint(3, {2.9f, 0, 0}), At["c"]);
    // With e closed as well, d is the only candidate left, which makes the random choice
    // predictable.
    for (const char* closed : {"a", "b", "c"}) At[closed]->IsTarget = false;
    EXPECT_EQ(Ways->GetRandomTargetWayPointFromAreaDict(7), At["d"]);
    // The choice by area leaves out points of this type, while GetRandomTargetWayPoint still
    // accepts them.
    At["d"]->TargetType = TargetType::Facility;
    EXPECT_FALSE(Ways->GetRandomTargetWayPointFromAreaDict(7));
    EXPECT_EQ(Ways->GetRandomTargetWayPoint(7), At["d"]);
}
