/*
 * Checks a list of postures that can be edited, stepped through node by node, or sampled by a rate
 * between its ends. Make builds a collection by writing its private fields through their
 * descriptions, and Places reads the x positions back. Later tests lean on both. The same path can
 * be a chain, which ends at its last node, or a ring, which goes on with the first. The final test
 * looks at a single Posture, which carries only the parts that were set.
 */
#include "core/drawing/PostureCollection.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/objects/TreeContent.h"
#include "engine/testing/GameTest.h"

namespace {

using Types::Posture;

struct PostureCollectionTest : GameTest {};

// Creates a collection with these positions on the x axis, as scenes contain it.
Ref<PostureCollection> Make(std::initializer_list<float> places, bool isNode = true, bool isRing = false,
                            int32_t parts = 2) {
    // A fresh component is read-only, so that flag has to be cleared before Add has any effect.
    const Ref<PostureCollection> made = SceneObject::Create("postures")->AddComponent<PostureCollection>();
    *GetField(*made, "m_IsReadOnly").As<bool>() = false;
    *GetField(*made, "m_IsNode").As<bool>() = isNode;
    *GetField(*made, "m_ConnectTerminatePosition").As<bool>() = isRing;
    *GetField(*made, "m_TransformType").As<Posture::TransformType>() = Posture::TransformType(parts);
    // The angle repeats the place, so a test that reads only rotations can still tell which node
    // it got.
    for (const float x : places) made->Add({Vector3(x, 0, 0), Vector3(0, x, 0)});
    return made;
}

List<float> Places(Ref<PostureCollection> collection) {
    List<float> places = List<float>::Empty();
    for (const PostureTriple& triple : collection->AsReadOnly()) places.Add(triple.Position.Value().x);
    return places;
}

TEST_F(PostureCollectionTest, IsReadOnlyUnlessTheSceneSaysOtherwise) {
    const Ref<PostureCollection> made = SceneObject::Create("postures")->AddComponent<PostureCollection>();
    // Adding to a read-only collection is ignored without an error.
    made->Add({Vector3::One});
    EXPECT_EQ(made->Count(), 0);
    EXPECT_EQ(made->NearIndex({}), PostureCollection::INDEX_NONE);
    int node = -1;
    Posture posture;
    // With no postures there is nothing to step to or to sample, and both calls say so by
    // returning false.
    EXPECT_FALSE(made->TryGetNextNode(node, posture) || made->TryGetProgressNode(0, posture));
}

TEST_F(PostureCollectionTest, ComesFromContent) {
    const TreeContent content(R"([{"Name": "Path", "PostureCollection": {"m_TransformType": 6, "m_IsNode": true,
        "m_Positions": [[0, 0, 0], [4, 0, 0]], "m_Angles": [[0, 0, 0], [0, 90, 0]],
        "m_Scales": [[1, 1, 1], [1, 1, 1]]}}])");
    // Content fills the fields directly, so this works without Add although nothing here clears
    // the read-only flag.
    const Ref<SceneObject> path = content.Build(Scenes::Templates(), AssetLinks({}))[0];
    Posture posture;
    EXPECT_TRUE(path->GetComponent<PostureCollection>()->TryGetProgressNode(0.5f, posture));
    // Halfway, the position lies between 0 and 4 and the angle between 0 and 90.
    EXPECT_EQ(posture.Position().x, 2);
    EXPECT_EQ(posture.EularAngles().y, 45);
}

TEST_F(PostureCollectionTest, StepsAlongItsNodes) {
    Posture posture;
    const Ref<PostureCollection> chain = Make({0, 10, 20});
    // -1 stands before the first node, so the first step lands on 0. The step that fails leaves
    // the number at 2.
    int node = -1;
    while (chain->TryGetNextNode(node, posture)) EXPECT_EQ(posture.Position().x, node * 10);
    EXPECT_EQ(node, 2);
    node = 0;
    EXPECT_FALSE(chain->TryGetPrevNode(node, posture));

    const Ref<PostureCollection> ring = Make({0, 10, 20}, true, true, 2 | 4);
    EXPECT_TRUE(ring->TryGetPrevNode(node, posture));
    // On a ring the number runs on past the ends and is not folded back: -1 means the last node
    // here, and 3 means the first one below.
    EXPECT_EQ(node, -1);
    EXPECT_EQ(posture.EularAngles().y, 20);
    EXPECT_EQ(posture.EnableType, 6);
    // The mask 2 | 4 enables position and rotation only, so the scale reads as one.
    EXPECT_EQ(posture.Scale(), Vector3::One);
    node = 2;
    EXPECT_TRUE(ring->TryGetNextNode(node, posture));
    EXPECT_EQ(node, 3);
    EXPECT_EQ(posture.Position().x, 0);
}

TEST_F(PostureCollectionTest, FindsAPlaceOnTheWay) {
    const auto place = [](Ref<PostureCollection> collection, float rate) {
        Posture posture;
        EXPECT_TRUE(collection->TryGetProgressNode(rate, posture));
        return posture.Position().x;
    };
    const Ref<PostureCollection> chain = Make({0, 10, 20}), ring = Make({0, 10, 20}, true, true);
    // A chain holds rates at its ends. A ring keeps the fraction, so 1.25 acts as 0.25 and gives
    // 5, and -0.25 acts as 0.75 and gives 15. Whole rates are special: 1 and 7 stay on the last
    // node, -3 on the first. The stretch that closes the ring takes no part, as 0.25 gives 5 on
    // both.
    for (const auto& [rate, onChain, onRing] : {std::tuple(0.5f, 10, 10),
                                                {0.25f, 5, 5},
                                                {-3.0f, 0, 0},
                                                {7.0f, 20, 20},
                                                {1.25f, 20, 5},
                                                {-0.25f, 0, 15},
                                                {1.0f, 20, 20}}) {
        EXPECT_EQ(place(chain, rate), onChain) << rate;
        EXPECT_EQ(place(ring, rate), onRing) << rate;
    }
    EXPECT_EQ(chain->GetCenterPosition().x, 10);
    // 5 is equally far from the nodes at 0 and 10, and the later one wins.
    EXPECT_EQ(chain->NearIndex({5, 0, 0}), 1);
}

TEST_F(PostureCollectionTest, NeverEditsTheLastOne) {
    const Ref<PostureCollection> made = Make({1, 2, 3});
    made->Swap(0, 1);
    // Index 2 is the last one, so this swap does nothing, and neither does the edit of index 2
    // below. Shuffling leaves the last place alone too.
    made->Swap(0, 2);
    EXPECT_EQ(Places(made), (List<float>{2, 1, 3}));
    made->Edit(0, {Vector3(7, 0, 0), nullptr, 2});
    made->Edit(2, {Vector3(8, 0, 0)});
    EXPECT_EQ(Places(made), (List<float>{7, 1, 3}));
    made->Shuffle();
    EXPECT_EQ(Places(made)[2], 3);
    made->Clamp(1);
    EXPECT_EQ(made->Count(), 1);
    // An insertion past the end throws and leaves the collection as it was.
    EXPECT_THROW(made->Insert(2, {}), Error);
    EXPECT_EQ(made->Count(), 1);
}

TEST_F(PostureCollectionTest, APostureCarriesWhatWasSet) {
    const Ref<Transform> t = SceneObject::Create("t")->GetTransform();
    t->SetLocalPosition({1, 2, 3});
    Posture posture;
    // A posture with nothing set has nothing to differ in, so it equals any transform but null.
    EXPECT_TRUE(posture.EqualsLocal(t));
    EXPECT_FALSE(posture.EqualsLocal(nullptr));
    posture.SetScale({2, 2, 2});
    posture.Apply(t);
    // Only the scale was set, so applying it must not touch the position.
    EXPECT_EQ(t->LocalPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(t->LocalScale(), Vector3(2, 2, 2));
    const Posture taken = Posture::FromLocalTransform(t);
    // The object has no parent, so its local and global values agree.
    EXPECT_TRUE(taken.EqualsLocal(t) && taken.EqualsGlobal(t));
    t->SetLocalPosition({1.01f, 2, 3});
    EXPECT_FALSE(taken.EqualsLocal(t));
    posture.SetRotation(Quaternion::Euler(0, -90, 0));
    // Angles are read back from the rotation as positive numbers, so -90 becomes 270.
    EXPECT_NEAR(posture.EularAngles().y, 270, 1e-3);
}

} // namespace
