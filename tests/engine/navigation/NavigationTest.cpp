/*
 * Checks path finding, obstacles, areas and walking agents on one sloped square of ground. The
 * fixture builds the ground before each test, and the tests then put walls and agents on it with
 * its helpers. Questions about paths and free places go to the current navigation mesh right after
 * a change, without a frame in between. Agents do need frames: a new destination is pending at
 * first, and the agent then walks until it has no path left. On the slope y is a tenth of x, so
 * (5, 0.5, 0) lies on the ground.
 */
#include "engine/colliders/MeshCollider.h"
#include "engine/draw/Mesh.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationArea.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

// A square ground of 20 by 20 units that rises to the right.
struct NavigationTest : GameTest {
    // Kept so that a test can hang an area below it or take its collider away.
    Ref<SceneObject> Ground;

    NavigationTest() {
        const Shared<Mesh> mesh = New<Mesh>();
        mesh->SetVertices({{{-10, -1, -10}}, {{-10, -1, 10}}, {{10, 1, 10}}, {{10, 1, -10}}});
        mesh->AddPart({0, 1, 2, 0, 2, 3});
        Ground = SceneObject::Create("Ground");
        Ground->AddComponent<MeshCollider>()->SetMesh(mesh);
        Ground->AddComponent<NavigationGround>();
    }
    // The size applies before the turn: {1, 2, 8} reaches from z = -4 to 4 at 0 degrees, and
    // equally far along x at 90 degrees.
    static Ref<NavigationObstacle> Wall(Vector3 at, float degrees, Vector3 size) {
        const Ref<SceneObject> wall = SceneObject::Create("Wall");
        wall->GetTransform()->SetPosition(at);
        wall->GetTransform()->SetLocalEulerAngles({0, degrees, 0});
        const Ref<NavigationObstacle> obstacle = wall->AddComponent<NavigationObstacle>();
        obstacle->SetSize(size);
        return obstacle;
    }
    static Ref<NavigationAgent> Cat(Vector3 at) {
        const Ref<SceneObject> cat = SceneObject::Create("Cat");
        cat->GetTransform()->SetPosition(at);
        return cat->AddComponent<NavigationAgent>();
    }
    // The small reach keeps the ground beside a wall from answering for a point inside it.
    static bool IsFree(Vector3 at) { return NavigationGround::Current()->FindNearest(at, 0.1f).HasValue(); }
    // Start and end count as corners, so a straight way has 2 and each bend adds one.
    static size_t Corners(Vector3 from, Vector3 to) {
        return NavigationGround::Current()->FindPath(from, to).Corners.size();
    }
};

TEST_F(NavigationTest, LeadsAroundWhatStandsThere) {
    EXPECT_EQ(Corners({-5, 0, 0}, {5, 0, 0}), 2u);
    const Ref<NavigationObstacle> wall = Wall({0, 0, 0}, 0, {1, 2, 8});
    // The wall blocks z from -4 to 4, so the way bends at both corners of one of its ends.
    EXPECT_EQ(Corners({-5, 0, 0}, {5, 0, 0}), 4u);
    wall->GetTransform()->SetPosition({0, 0, 8});
    EXPECT_EQ(Corners({-5, 0, 0}, {5, 0, 0}), 2u) << "it was moved away";
    wall->GetTransform()->SetPosition({0, 0, 0});
    // The wall is back in the way, but an inactive object cuts no hole.
    wall->GetSceneObject()->SetActive(false);
    EXPECT_EQ(Corners({-5, 0, 0}, {5, 0, 0}), 2u);
    EXPECT_FALSE(IsFree({20, 0, 0}));
}

TEST_F(NavigationTest, TurnsHolesWithTheirObjects) {
    Wall({0, 0, 0}, 45, {1, 2, 8}); // diagonal, from the lower left to the upper right when seen from above
    // The point is 2.8 units from the centre along the wall, which reaches 4. The next one is as
    // far away across the wall, where it reaches only 0.5.
    EXPECT_FALSE(IsFree({2, 0.2f, 2}));
    EXPECT_TRUE(IsFree({2, 0.2f, -2}));
}

TEST_F(NavigationTest, WalksThereAndStopsExactly) {
    const Ref<NavigationAgent> cat = Cat({-5, 0, 0});
    // Until a destination is set, the agent's own position stands for it.
    EXPECT_EQ(cat->Destination(), cat->GetTransform()->Position());
    Wall({0, 0, 0}, 0, {1, 2, 8});
    cat->SetSpeed(10);
    cat->SetBrakesByItself(false);
    const Vector3 door(5, 0.5f, 0);
    cat->SetDestination(door);
    EXPECT_TRUE(cat->IsPathPending());
    Frames();
    // The straight line would be 10 long; around an end of the wall it is about 13.
    EXPECT_GT(cat->RemainingDistance(), 11);
    float widest = 0;
    RunUntil([&] {
        widest = std::max(widest, std::abs(cat->GetTransform()->Position().z));
        return !cat->HasPath();
    });
    EXPECT_GT(widest, 4) << "it went through the wall";
    EXPECT_NEAR(Distance(cat->GetTransform()->Position(), door), 0, 0.01f) << "on the slope";
    EXPECT_EQ(cat->Destination(), door);
}

TEST_F(NavigationTest, PlansForWhoTurnsFirst) {
    const Ref<NavigationAgent> cat = Cat({-5, -0.5f, 0});
    // The agent only plans here: its transform must stay where it is while the steering target
    // still shows the way. With no wall between, that target is the destination itself.
    cat->SetDrivesPosition(false);
    cat->SetDrivesRotation(false);
    cat->SetSpeed(0);
    cat->SetDestination({5, 0, 5});
    Frames(10);
    EXPECT_NEAR(cat->SteeringTarget().z, 5, 0.01f);
    EXPECT_EQ(cat->GetTransform()->Position(), Vector3(-5, -0.5f, 0));
}

TEST_F(NavigationTest, EndsNearWhatCannotBeReached) {
    // Each wall stands 3 from the middle and reaches 3.5 to both sides, so that neighbours overlap
    // at the corners and leave no gap.
    for (const float degrees : {0, 90, 180, 270}) // four walls around a closed yard
        Wall(Quaternion::Euler(0, degrees, 0) * Vector3(3, 0, 0), degrees, {1, 4, 7});
    const Ref<NavigationAgent> cat = Cat({-8, 0, 0});
    cat->SetSpeed(10);
    cat->SetDestination({0, 0, 0});
    Frames();
    RunUntil([&] { return !cat->HasPath(); });
    EXPECT_EQ(cat->Status(), NavigationAgent::PathStatus::Partial);
    // The distance counts to the end of the partial path, not to the destination behind the walls.
    EXPECT_EQ(cat->RemainingDistance(), 0);
    const Vector3 at = cat->GetTransform()->Position();
    // The larger coordinate tells how far out the agent stands, whichever wall it came to. The
    // outer faces are at 3.5.
    EXPECT_NEAR(std::max(std::abs(at.x), std::abs(at.z)), 4, 0.5f) << "not at the wall";
}

TEST_F(NavigationTest, NobodyWaitsForAPathWithoutGround) {
    const Ref<NavigationAgent> cat = Cat({-5, -0.5f, 0});
    cat->SetDestination({5, 0.5f, 0});
    Frames();
    EXPECT_TRUE(cat->HasPath());
    // The collider is gone only at the end of a frame, so one has to pass before the ground is
    // renewed.
    Destroy(Ground->GetComponent<MeshCollider>());
    Frames();
    NavigationGround::Renew();
    EXPECT_FALSE(NavigationGround::Current());
    cat->SetDestination({0, 0, 5});
    Frames();
    EXPECT_FALSE(cat->IsPathPending());
    EXPECT_EQ(cat->RemainingDistance(), 0);
    EXPECT_EQ(cat->Status(), NavigationAgent::PathStatus::Invalid);
}

// Four agents swap their places in pairs, in the open and in a lane that is too narrow for two.
TEST_F(NavigationTest, GetsPastOthersWithoutTouchingThem) {
    // The walls of the second round leave a lane from z = -0.6 to 0.6. There only the arrival is
    // checked, in the open also the distance kept.
    for (const bool isNarrow : {false, true}) {
        if (isNarrow)
            for (const float z : {-2.6f, 2.6f}) Wall({0, 0, z}, 0, {8, 4, 4});
        const Vector3 places[] = {{-6, -0.6f, 0}, {6, 0.6f, 0}, {-6, -0.6f, 1}, {6, 0.6f, 1}};
        std::vector<Ref<NavigationAgent>> cats;
        for (int i = 0; i < 4; ++i) {
            cats.push_back(Cat(places[i]));
            cats[i]->SetRoom(0.5f);
            cats[i]->SetSpeed(1 + 0.2f * static_cast<float>(i));
            // Flipping the lowest bit pairs 0 with 1 and 2 with 3.
            cats[i]->SetDestination(places[i ^ 1]);
        }
        float nearest = 100;
        Frames();
        RunUntil([&] {
            for (int i = 0; i < 4; ++i)
                for (int k = 0; k < i; ++k)
                    nearest = std::min(nearest, Distance(cats[i]->NextPosition(), cats[k]->NextPosition()));
            return std::ranges::none_of(cats, [](const auto& cat) { return cat->HasPath(); });
        });
        if (!isNarrow) EXPECT_GT(nearest, 0.55f);
        for (int i = 0; i < 4; ++i) EXPECT_NEAR(Distance(cats[i]->NextPosition(), places[i ^ 1]), 0, 0.1f);
        // The next round must start without these agents, and they are gone only after a frame.
        for (const auto& cat : cats) Destroy(cat->GetSceneObject());
        Frames();
    }
}

TEST_F(NavigationTest, KnowsNamedAreas) {
    const Ref<SceneObject> port = SceneObject::Create("Port", Ground->GetTransform());
    const Ref<NavigationArea> area = port->AddComponent<NavigationArea>();
    // The area covers z from -2 to 2 across the whole ground. Inside it the ground no longer
    // counts as Walkable, and z = 6 lies outside.
    area->Set("Port", {20, 4, 4});
    const NavigationMesh& mesh = *NavigationGround::Current();
    EXPECT_TRUE(mesh.FindNearest({0, 0, 0}, 0.5f, mesh.AreaNamed("Port")).HasValue());
    EXPECT_FALSE(mesh.FindNearest({0, 0, 0}, 0.5f, mesh.AreaNamed("Walkable")).HasValue());
    EXPECT_FALSE(mesh.FindNearest({0, 0, 6}, 0.5f, mesh.AreaNamed("Port")).HasValue());
    EXPECT_EQ(mesh.AreaNamed("Moon"), 0);
}

} // namespace
} // namespace engine
