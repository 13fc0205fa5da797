/*
 * Checks that scenes and templates written as JSON become objects with filled fields, and that
 * scenes are loaded, replaced and unloaded in order. Each test registers its content as resource
 * files, asks for a scene and lets frames run until it is there. The visitors write their greeting
 * into a common story when they wake and when they end, so the story shows both the order and
 * whether the fields were filled before waking. Errors in content are announced beforehand and
 * must not stop the rest from loading.
 */
#include "../assets/TestResources.h"
#include "engine/assets/Resources.h"
#include "engine/async/UiEvent.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Layers.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct Visitor : Component {
    Text Greeting;
    Ref<RectTransform> Seat;
    List<Ref<Visitor>> Friends;
    // An object and a template: content writes the first as "@Bag" and the second as "Bag".
    Ref<SceneObject> Luggage;
    Shared<Template> Ticket;

    UiEvent<> OnCall;
    void Wave(int times) { s_Story += std::to_string(times) + " waves "; }

    void OnAwake() override { s_Story += Greeting.Str() + " "; }
    void OnDestroy() override { s_Story += "bye-" + Greeting.Str() + " "; }

    static inline Static<std::string> s_Story;
    DESCRIBED(Visitor);
};
COMPONENT(Visitor, FIELD(Greeting), FIELD(Seat), FIELD(Friends), FIELD(Luggage), FIELD(Ticket), FIELD(OnCall),
          OPERATION(Wave));

struct SceneLoadingTest : GameTest {
    TestResources Files;

    void AddScene(const std::string& name, const char* content) {
        Files.Add("Scenes/" + name + ".scene", ByteView(Text(content)));
    }
    static std::string Told() { return std::exchange<std::string>(Visitor::s_Story, {}); }
};

TEST_F(SceneLoadingTest, FillsFieldsAndWakesWhenAllIsThere) {
    Layers::SetNames({"Default", "UI"});
    Files.Add("Bag.template", R"([{"Name": "bag", "Visitor": {"Greeting": "zip"}}])");
    // Paths start at the object that holds the component: "." is itself, "./bench" its child, and
    // "../../pier" goes from the deck over the ship to the roots. A name after a colon picks a
    // component.
    AddScene("Port", R"([
        {"Name": "pier", "Layer": "UI", "Tags": 5, "Transform": {"Position": [1, 2, 3], "Angles": [0, 90, 0]},
         "Visitor": [{"Greeting": "hi", "Seat": "./bench", "Friends": [".", null, "ship/deck"], "Luggage": "@Bag", "Ticket": "Bag"},
                     {"Greeting": "ho", "Enabled": false,
                      "OnCall": [{"Target": ".:Visitor", "Operation": "Wave", "Integer": 2}]}],
         "Children": [{"Name": "bench", "RectTransform": {"SizeDelta": [30, 10]}}]},
        {"Name": "ship", "Active": false, "Children": [{"Name": "deck", "Visitor": {"Friends": ["../../pier:Visitor"]}}]}
    ])");
    const SceneOperation loading = Scenes::Load("Port");
    EXPECT_FALSE(loading.IsDone());
    RunUntil([&] { return loading.IsDone(); });
    // The second visitor is disabled but wakes all the same, as its object is active. The deck
    // below the inactive ship stays silent, and so does the bag, which is a template.
    EXPECT_EQ(Told(), "hi ho ");

    const Ref<SceneObject> pier = Scenes::Find("pier");
    const Ref<Visitor> visitor = pier->GetComponent<Visitor>();
    const Ref<Transform> bench = pier->GetTransform()->Child(0);
    // The layer is given by name and becomes its place in the list set above.
    EXPECT_EQ(pier->Layer(), 1);
    EXPECT_EQ(pier->Tags(), 5u);
    EXPECT_EQ(pier->GetScene()->Name(), "Port");
    EXPECT_TRUE(Same(bench->Position() - bench->LocalPosition(), Vector3(1, 2, 3))) << bench->Position().z;
    EXPECT_TRUE(Same(pier->GetTransform()->Forward(), Vector3(1, 0, 0)));
    EXPECT_EQ(visitor->Seat, bench);
    EXPECT_EQ(visitor->Seat->Size(), Vector2(30, 10));
    ASSERT_EQ(visitor->Friends.Count(), 3);
    EXPECT_EQ(visitor->Friends[0], visitor);
    EXPECT_FALSE(visitor->Friends[1]);
    EXPECT_EQ(visitor->Friends[2]->Name(), "deck");
    EXPECT_FALSE(pier->GetComponents<Visitor>()[1]->IsEnabled());

    // The event was filled from content and calls Wave with the integer written there.
    pier->GetComponents<Visitor>()[1]->OnCall();
    EXPECT_EQ(Told(), "2 waves ");

    // The fields of the visitor still use the bag, so it must survive this and can be copied
    // afterwards.
    Resources::DropUnused();
    EXPECT_EQ(Instantiate(visitor->Luggage)->Name(), "bag(Clone)");
    EXPECT_EQ(Told(), "zip ");
}

TEST_F(SceneLoadingTest, NamesWhatDoesNotFitAndLoadsTheRest) {
    // Each visitor has one fault. Whatever else is written next to it is still applied, such as
    // the greeting beside the unknown field.
    AddScene(
        "Port",
        R"([{"Name": "pier", "Boat": {}, "Visitor": [{"Greeting": 5}, {"Seat": "./nowhere", "Luggage": "."}, {"Luggage": "@Missing"},
                          {"Greetings": "x", "Greeting": "hello"}]}])");
    for (const char* error :
         {"pier: no component class is named Boat", "pier, Visitor: Visitor.Greeting: 5 in place of a text",
          "pier, Visitor: Visitor.Seat: there is no object ./nowhere",
          "pier, Visitor: Visitor.Luggage: there is no object @Missing", "pier, Visitor: there is no field Greetings",
          "there is no scene Town"})
        ExpectError(error);
    Scenes::Load("Port");
    const SceneOperation missing = Scenes::LoadAlone("Town");
    // A scene that does not exist still ends its operation, and the pier stays although Town was
    // to replace everything.
    RunUntil([&] { return missing.IsDone(); });
    // The visitors before the last one have no greeting and leave only spaces.
    EXPECT_TRUE(Told().ends_with("hello "));
    EXPECT_TRUE(Scenes::Find("pier")->GetComponents<Visitor>()[1]->Luggage) << "next to the seat that is missing";
}

TEST_F(SceneLoadingTest, ChangesAndExtendsWhatIsLikeATemplate) {
    // The ferry changes the deck it got from the template, found by its name, and adds a flag that
    // the template does not have.
    AddScene("Port", R"([{"Name": "pier", "Children": [
        {"Like": "Boat", "Name": "ferry", "Visitor": {"Greeting": "ahoy"}, "Children": [
            {"Name": "deck", "Active": false}, {"Name": "flag"}]},
        {"Like": "Boat"}, {"Like": "Raft"}]}, {"Like": "Boat", "Name": "wreck", "Active": false}])");
    Files.Add("Boat.template", R"([{"Name": "boat", "Visitor": {"Greeting": "hello"}, "Children": [{"Name": "deck"}]}])");
    ExpectError("there is no template Raft");
    Scenes::Load("Port");
    RunUntil([] { return static_cast<bool>(Scenes::Find("pier")); });
    // The ferry wakes with its changed greeting and never says hello. The wreck is inactive and
    // says nothing.
    EXPECT_EQ(Told(), "ahoy hello ");
    EXPECT_FALSE(Scenes::Find("pier/ferry/deck"));
    EXPECT_TRUE(Scenes::Find("pier/ferry/flag"));
    EXPECT_TRUE(Scenes::Find("pier/boat/deck"));
    EXPECT_FALSE(Scenes::Find("wreck"));
    // Find passes over inactive objects, so the wreck shows only among the roots.
    EXPECT_EQ(Scenes::Find("pier")->GetScene()->Roots().Count(), 2) << "it is there";
}

TEST_F(SceneLoadingTest, SeveralComponentsOfACopyAreChangedInTheirOrder) {
    // The entries match the template's visitors by position: the empty one leaves the first as it
    // is, the second is changed, and the third has no counterpart.
    AddScene("Port", R"([{"Like": "Boat", "Visitor": [{}, {"Greeting": "two"}, {"Greeting": "three"}]}])");
    Files.Add("Boat.template", R"([{"Name": "boat", "Visitor": [{"Greeting": "1"}, {"Greeting": "2"}]}])");
    Scenes::Load("Port");
    RunUntil([] { return static_cast<bool>(Scenes::Find("boat")); });
    EXPECT_EQ(Told(), "1 two three ") << "what is more is added";
}

TEST_F(SceneLoadingTest, AloneItReplacesAllButTheSurvivors) {
    AddScene("Port", R"([{"Name": "pier", "Visitor": {"Greeting": "port"}}])");
    AddScene("Town", R"([{"Name": "gate", "Visitor": {"Greeting": "town"}}])");
    const Ref<SceneObject> keeper = SceneObject::Create("keeper");
    // The keeper is marked to outlast the change of scenes; the guest is not and goes with the
    // rest.
    Scenes::Survive(keeper);
    const Ref<SceneObject> guest = SceneObject::Create("guest");
    Scenes::Load("Port");
    const SceneOperation loading = Scenes::LoadAlone("Town");
    RunUntil([&] { return loading.IsDone(); });
    // The port is loaded completely and ends again before the town wakes, in the order of the
    // requests.
    EXPECT_EQ(Told(), "port bye-port town ");
    EXPECT_TRUE(keeper);
    EXPECT_FALSE(guest);
    EXPECT_EQ(Scenes::Active()->Name(), "Town");
}

Routine Travel(std::string& story) {
    co_await Scenes::Load("Port");
    story += "there ";
    co_await Scenes::Unload("Port");
    story += "back ";
    // The scene is no longer loaded, and waiting for this must end all the same.
    co_await Scenes::Unload("Port");
    // Both are asked for at once. The unloading has to wait for the loading, so when it ends both
    // are done.
    const SceneOperation loading = Scenes::Load("Port"), unloading = Scenes::Unload("Port");
    co_await unloading;
    story += loading.IsDone() ? "both" : "?";
}

TEST_F(SceneLoadingTest, EveryUnloadingEnds) {
    AddScene("Port", R"([{"Name": "pier", "Visitor": {"Greeting": "port"}}])");
    // The routine keeps this reference across its waits, which works because the story is static.
    std::string& story = Visitor::s_Story;
    const Routine travel = SceneObject::Create("cat")->AddComponent<Visitor>()->StartRoutine(Travel(story));
    RunUntil([&] { return !travel.IsRunning(); });
    // The first space comes from the cat's own visitor, which has no greeting.
    EXPECT_EQ(Told(), " port there bye-port back port bye-port both");
    EXPECT_FALSE(Scenes::Find("pier"));
}

} // namespace
} // namespace engine
