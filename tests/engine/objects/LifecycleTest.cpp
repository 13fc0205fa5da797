/*
 * Checks when components hear of waking, starting, updating and ending, and what happens when they
 * change their own state meanwhile. A component writes each handler into a common story, and the
 * tests compare that text after each step. Reading the story empties it, so every comparison
 * covers just what happened since the last one. Activation is told inside the call that causes it,
 * while starts, updates and ordinary destruction need a frame.
 */
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

Static<std::string> s_Story;

struct Teller : Component {
    void OnAwake() override { s_Story += Name().Str() + " wakes, "; }
    void OnEnable() override { s_Story += Name().Str() + " on, "; }
    void OnStart() override { s_Story += Name().Str() + " starts, "; }
    void OnUpdate() override { s_Story += Name().Str() + " runs, "; }
    void OnDisable() override { s_Story += Name().Str() + " off, "; }
    void OnDestroy() override { s_Story += Name().Str() + " ends, "; }
};

struct LifecycleTest : GameTest {
    // The type is given explicitly so that the static converts to a plain string reference.
    static std::string Told() { return std::exchange<std::string>(s_Story, {}); }
};

TEST_F(LifecycleTest, LivesFromCreationToTheFramesEnd) {
    const Ref<SceneObject> house = SceneObject::Create("house");
    house->SetActive(false);
    const Ref<Teller> teller = house->AddComponent<Teller>();
    const Ref<Teller> door = SceneObject::Create("door", house->GetTransform())->AddComponent<Teller>();
    EXPECT_EQ(Told(), "");
    house->SetActive(true);
    // Parents come before children, and each one wakes and is switched on before the next wakes.
    EXPECT_EQ(Told(), "house wakes, house on, door wakes, door on, ");
    Frames();
    EXPECT_EQ(Told(), "house starts, door starts, house runs, door runs, ");
    // This switches off the one component, not its object, so the door below still runs.
    teller->SetEnabled(false);
    Frames();
    EXPECT_EQ(Told(), "house off, door runs, ");

    // References turn empty at once, but the handlers wait for the end of the frame. The door does
    // not run any more in that frame.
    Destroy(house);
    EXPECT_FALSE(house);
    EXPECT_FALSE(door);
    EXPECT_EQ(door->Name(), "door") << "running code may still use what is leaving";
    EXPECT_FALSE(Scenes::Find("door"));
    EXPECT_EQ(Told(), "");
    Frames();
    // All are switched off before the first one ends. The house was off already and does not say
    // so again.
    EXPECT_EQ(Told(), "door off, house ends, door ends, ");
    EXPECT_THROW(door->Name(), Error);
}

struct Shy : Teller {
    void OnEnable() override {
        Teller::OnEnable();
        GetSceneObject()->SetActive(false);
    }
};

TEST_F(LifecycleTest, MaySwitchItselfOffWhileItIsSwitchedOn) {
    const Ref<SceneObject> cat = SceneObject::Create("cat");
    cat->AddComponent<Shy>();
    // The object is inactive before its first frame, so neither a start nor an update follows.
    EXPECT_EQ(Told(), "cat wakes, cat on, cat off, ");
    Frames();
    EXPECT_EQ(Told(), "");
}

struct Quitter : Teller {
    // Does not call the base, so the story has no waking in it.
    void OnAwake() override { Destroy(this); }
};

TEST_F(LifecycleTest, OneThatDestroysItselfOnWakingNeverStarts) {
    const Ref<SceneObject> cat = SceneObject::Create("cat");
    const Ref<Quitter> quitter = cat->AddComponent<Quitter>();
    EXPECT_FALSE(quitter);
    EXPECT_FALSE(cat->GetComponent<Quitter>());
    Frames();
    // It did wake, so it hears its end, but it was never switched on. The object itself stays.
    EXPECT_EQ(Told(), "cat ends, ");
    EXPECT_TRUE(cat);
}

struct Early : Teller {
    static constexpr int UpdateOrder = -5;
};

TEST_F(LifecycleTest, RunsByOrderThenByAge) {
    for (const char* name : {"a", "b"}) SceneObject::Create(name)->AddComponent<Teller>();
    SceneObject::Create("first")->AddComponent<Early>();
    Frames();
    // Drops the first frame, which also holds the starts.
    Told();
    Frames();
    // The lower order goes first although it was created last; a and b have the same order and
    // follow their age.
    EXPECT_EQ(Told(), "first runs, a runs, b runs, ");
}

struct Broken : Component {
    // Using an empty reference throws, which serves as the error here.
    void OnUpdate() override { Ref<Component>()->Name(); }
};

TEST_F(LifecycleTest, AnErrorEndsOnlyItsHandlerAndNamesIt) {
    SceneObject::Create("bad")->AddComponent<Broken>();
    SceneObject::Create("good")->AddComponent<Teller>();
    ExpectError("bad, Broken::OnUpdate");
    Frames();
    EXPECT_NE(Told().find("good runs"), std::string::npos);
}

TEST_F(LifecycleTest, DestroyNowDoesItInsideTheCall) {
    const Ref<SceneObject> cat = SceneObject::Create("cat");
    const Ref<SceneObject> kitten = SceneObject::Create("kitten", cat->GetTransform());
    cat->AddComponent<Teller>();
    // The kitten already waits for the end of the frame when its parent goes at once. That frame
    // must not trip over it.
    Destroy(kitten);
    DestroyNow(cat);
    EXPECT_EQ(Told(), "cat wakes, cat on, cat off, cat ends, ");
    EXPECT_THROW(cat->Name(), Error);
    Frames();
    EXPECT_EQ(Told(), "");
}

TEST_F(LifecycleTest, WhatCanNotBeDestroyedLaterIsRefusedAtOnce) {
    const Ref<SceneObject> house = SceneObject::Create("house"), shed = SceneObject::Create("shed");
    // A transform can not be destroyed without its object. The error comes from this call, where
    // the cause can be seen, and not after the delay.
    EXPECT_THROW(Destroy(house->GetTransform(), 0.01f), Error);
    Destroy(shed, 0.01f);
    Frames(2);
    EXPECT_TRUE(shed.IsGone());
}

TEST_F(LifecycleTest, NothingWakesWhileTheGameQuits) {
    FrameLoop::RequestQuit();
    Frames();
    // The object is still made, but its component hears nothing.
    SceneObject::Create("late")->AddComponent<Teller>();
    EXPECT_EQ(Told(), "");
}

TEST_F(LifecycleTest, MovingKeepsThePlaceInTheWorld) {
    const Ref<Transform> ship = SceneObject::Create("ship")->GetTransform();
    ship->SetLocalPosition({10, 0, 0});
    ship->SetLocalEulerAngles({0, 90, 0});
    ship->SetLocalScale({2, 2, 2});
    const Ref<Transform> cat = SceneObject::Create("cat")->GetTransform();
    cat->SetPosition({10, 0, -4});
    cat->SetParent(ship);
    // The cat is 4 behind the ship along z. The ship's x axis points that way after the turn by 90
    // degrees, and its scale halves the 4 to 2.
    EXPECT_TRUE(Same(cat->LocalPosition(), Vector3(2, 0, 0)));
    EXPECT_TRUE(Same(cat->Position(), Vector3(10, 0, -4)));
    EXPECT_TRUE(Same(cat->WorldScale(), Vector3(1, 1, 1)));
    // The cat is already below the ship, so this would close a circle.
    EXPECT_THROW(ship->SetParent(cat), Error);
}

} // namespace
} // namespace engine
