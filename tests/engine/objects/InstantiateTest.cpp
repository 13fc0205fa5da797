/*
 * Checks what a copy of an object takes over. Described fields are copied, shared values are
 * duplicated, and references to something inside the copied tree are turned to its counterpart in
 * the copy, while those to the outside stay. The fixture builds an inactive basket below a table,
 * so that nothing wakes before a test asks for it. The tests then copy the basket or the whole
 * table, which decides whether the table is inside or outside.
 */
#include "engine/objects/Instantiate.h"

#include "engine/async/Callback.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct Price {
    int Coins = 0;
    DESCRIBED(Price);
};
DESCRIBE(Price, FIELD(Coins));

struct Basket : Component {
    int Count = 1;
    Text Label;
    Shared<Price> Cost;
    Ref<SceneObject> Lid, Table;
    List<Ref<Basket>> Others;
    Dict<Ref<SceneObject>, int> Weights;

    // From here on nothing is named in COMPONENT, so a copy starts with fresh values.
    Callback<> OnOpen;
    Routine Sway;
    int Wakes = 0;
    void OnAwake() override {
        ++Wakes;
        EXPECT_EQ(Label, "apples") << "woke before it was complete";
    }

    DESCRIBED(Basket);
};
COMPONENT(Basket, FIELD(Count), FIELD(Label), FIELD(Cost), FIELD(Lid), FIELD(Table), FIELD(Others), FIELD(Weights));

Routine Endless() {
    while (true) co_await Frame();
}

struct InstantiateTest : GameTest {
    InstantiateTest() {
        // Has to come before the component is added, since OnAwake expects the label that is set
        // further down.
        Original->SetActive(false);
        Original->SetLayer(3);
        Basket = Original->AddComponent<engine::Basket>();
        Basket->Label = "apples";
        Basket->Cost = New<Price>();
        Basket->Cost->Coins = 5;
        Basket->Lid = SceneObject::Create("lid", Original->GetTransform());
        Basket->Table = Table;
        // A reference to itself and an empty one, to see both in the copy.
        Basket->Others = {Basket, nullptr};
        Basket->Weights = {{Basket->Lid, 2}, {Table, 9}};
    }
    // Must stand before Original, whose initializer uses it.
    Ref<SceneObject> Table = SceneObject::Create("table");
    Ref<SceneObject> Original = SceneObject::CreateRect("basket", Table->GetTransform());
    Ref<engine::Basket> Basket;
};

TEST_F(InstantiateTest, CopiesValuesAndTurnsInnerReferences) {
    Original->SetActive(true);
    Basket->Count = 7;
    Basket->OnOpen.Set(Process, [] {});
    Basket->Sway = Basket->StartRoutine(Endless());

    // Copying a component copies its whole object and returns the component's counterpart.
    const Ref<engine::Basket> copy = Instantiate(Basket);
    const SceneObject& object = *copy->GetSceneObject();
    EXPECT_EQ(object.Path(), "basket(Clone)");
    EXPECT_EQ(object.Layer(), 3);
    // The original has woken once already, so a copied counter would show 2.
    EXPECT_EQ(copy->Wakes, 1);
    EXPECT_EQ(copy->Count, 7);
    EXPECT_EQ(copy->Cost->Coins, 5);
    EXPECT_NE(copy->Cost, Basket->Cost);

    const Ref<SceneObject> lid = copy->GetTransform()->Child(0)->GetSceneObject();
    EXPECT_EQ(lid->Name(), "lid");
    EXPECT_EQ(copy->Lid, lid);
    EXPECT_EQ(copy->Table, Table) << "what is outside stays the same";
    EXPECT_EQ(copy->Others, (List<Ref<engine::Basket>>{copy, nullptr}));
    // Keys are turned as well: the inner lid becomes the new lid, the outer table stays.
    EXPECT_EQ(copy->Weights[lid], 2);
    EXPECT_EQ(copy->Weights[Table], 9);

    EXPECT_FALSE(copy->OnOpen);
    EXPECT_FALSE(copy->Sway);
}

TEST_F(InstantiateTest, ATemplateNeverWakesAndGivesItsCopiesWhatCodeChanged) {
    // What is in the scene of templates neither wakes nor is found, even when active.
    Scenes::Move(Table, Scenes::Templates());
    Original->SetActive(true);
    Frames();
    EXPECT_EQ(Basket->Wakes, 0);
    EXPECT_TRUE(Scenes::FindAll<engine::Basket>().IsEmpty());
    EXPECT_FALSE(Scenes::Find("basket"));
    Basket->Lid->SetActive(false);

    const Ref<SceneObject> copy = Instantiate(Table);
    const Ref<engine::Basket> basket = copy->GetComponent<engine::Basket>(Search::Below);
    EXPECT_EQ(basket->Wakes, 1);
    EXPECT_FALSE(basket->Lid->IsActive());
    // The table itself was copied this time, so the reference to it is an inner one.
    EXPECT_EQ(basket->Table, copy);
}

TEST_F(InstantiateTest, KeepsThePlaceInTheParentOrInTheWorld) {
    Table->GetTransform()->SetPosition({10, 0, 0});
    Original->GetTransform()->SetLocalPosition({1, 0, 0});
    Original->GetTransform()->SetLocalEulerAngles({0, 0, 350});
    const Ref<Transform> shelf = SceneObject::Create("shelf")->GetTransform();
    shelf->SetPosition({-5, 0, 0});
    const Ref<Transform> local = Instantiate(Original, shelf)->GetTransform();
    // The local place is kept: -5 + 1 = -4. With true as the last argument the place in the world
    // is kept, 10 + 1 = 11.
    EXPECT_EQ(local->Position(), Vector3(-4, 0, 0));
    EXPECT_EQ(local->LocalEulerAngles(), Vector3(0, 0, 350));
    EXPECT_EQ(Instantiate(Original, shelf, true)->GetTransform()->Position(), Vector3(11, 0, 0));
}

} // namespace
} // namespace engine
