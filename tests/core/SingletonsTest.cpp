/*
 * Checks the lifetimes of managers that live in the scene, of plain single objects and of cancel
 * tokens bound to a component. A scene manager is found or made by Instance, and a duplicate
 * removes itself when it wakes. Destruction is completed only as frames pass, so several tests act
 * between a Destroy and the next frame. The last test registers components by the paths of their
 * objects.
 */
#include "core/SceneSingleton.h"
#include "core/Singleton.h"
#include "core/types/SceneSingleton.h"
#include "engine/testing/GameTest.h"

namespace {

struct TestManager : SceneSingleton<TestManager> {
    int LateAwakes = 0;
    // Counted to show that it runs once, and only when the accepted manager wakes.
    void LateAwake() override { ++LateAwakes; }
};

struct SingletonsTest : GameTest {};

TEST_F(SingletonsTest, TheFirstManagerStaysAndDuplicatesGo) {
    EXPECT_FALSE(TestManager::IsExist());
    const Ref<SceneObject> sleeping = SceneObject::Create("sleeping");
    // The manager does not wake on an inactive object, so it must be found in the scene, not
    // through anything its waking stored.
    sleeping->SetActive(false);
    const Ref<TestManager> first = sleeping->AddComponent<TestManager>();
    EXPECT_EQ(TestManager::Instance(), first) << "an inactive one is found";
    EXPECT_EQ(first->LateAwakes, 0);

    const Ref<TestManager> second = SceneObject::Create("second")->AddComponent<TestManager>();
    // The duplicate is gone right after being added, although the first one has not woken yet.
    EXPECT_FALSE(second);
    sleeping->SetActive(true);
    EXPECT_EQ(first->LateAwakes, 1);
    Frames(1);
    EXPECT_EQ(TestManager::Instance(), first) << "the duplicate's end leaves the first one alone";

    const Ref<SceneObject> below = SceneObject::Create("below", sleeping->GetTransform());
    Destroy(first);
    Frames(1);
    EXPECT_FALSE(TestManager::IsExist());
    EXPECT_FALSE(sleeping || below) << "a manager takes its object along";
    // With the old manager gone, Instance makes a new object named after the type.
    EXPECT_EQ(TestManager::Instance()->Name(), "TestManager");
}

TEST_F(SingletonsTest, ANewManagerOutlivesTheEndOfTheOldOne) {
    TestManager::Instance();
    // The next manager is made before the old one's end has run its course. That late end must not
    // clear the new instance.
    TestManager::DeleteInstance();
    const Ref<TestManager> next = TestManager::Instance();
    Frames(2);
    EXPECT_TRUE(next);
    EXPECT_EQ(TestManager::Instance(), next);
}

struct SmallManager : Types::SceneSingleton<SmallManager> {
    // This asks about the instance while Instance may still be creating it, and must neither make
    // a second one nor remove the first.
    void OnAwake() override { CheckInstance(); }
};

TEST_F(SingletonsTest, AManagerThatAsksWhileItWakesIsMadeOnce) {
    const Ref<SmallManager> first = SmallManager::Instance();
    const Ref<SmallManager> second = SceneObject::Create("second")->AddComponent<SmallManager>();
    EXPECT_FALSE(second);
    EXPECT_EQ(SmallManager::Instance(), first);
}

struct PlainService {
    int Value = 0;
};

TEST_F(SingletonsTest, PlainOnesAreMadeOnUse) {
    // Before the first use there is no instance to speak of, and asking does not make one.
    EXPECT_TRUE(Singleton<PlainService>::IsDisposed());
    Singleton<PlainService>::Instance()->Value = 5;
    EXPECT_EQ(Singleton<PlainService>::Instance()->Value, 5);
    Singleton<PlainService>::DeleteInstance();
    // Deleting drops the state too: the new object starts at 0, not 5.
    EXPECT_EQ(Singleton<PlainService>::Instance()->Value, 0);
}

TEST_F(SingletonsTest, TokensEndWithTheirComponent) {
    const Ref<Types::ComponentEx> screen = SceneObject::Create("screen")->AddComponent<Types::ComponentEx>();
    // This takes the first free key, so the next unnamed token gets "1".
    screen->GetCancellationToken();
    const auto [key, token] = screen->GetCancellationToken();
    EXPECT_EQ(key, "1");
    screen->CancelAsync("1");
    EXPECT_TRUE(token.IsCancelled());
    // Cancelling frees the key, and the next unnamed token takes it again.
    EXPECT_EQ(screen->GetCancellationToken().Key, "1");

    const CancelToken load = screen->GetCancellationToken("load");
    // With false the old token is only let go: it stays uncancelled, and the component no longer
    // keeps it under this name.
    screen->GetCancellationToken("load", false);
    EXPECT_FALSE(load.IsCancelled()) << "replaced, not cancelled";
    const CancelToken last = screen->GetCancellationToken("load");
    Destroy(screen);
    // Between Destroy and the next frame the component still answers, but with a token that is
    // cancelled already, so late work does not start.
    EXPECT_TRUE(screen->GetCancellationToken("late").IsCancelled());
    Frames(1);
    EXPECT_TRUE(last.IsCancelled());
}

TEST_F(SingletonsTest, ComponentsAreRegisteredByThePathsOfTheirObjects) {
    const Ref<Types::ComponentEx> house = SceneObject::Create("house")->AddComponent<Types::ComponentEx>();
    SceneObject::Create("door", house->GetTransform())->AddComponent<Types::ComponentEx>();
    Dict<Text, List<Ref<Types::ComponentEx>>> byPath;
    EXPECT_TRUE(house->TryRegisterComponentsInChildren(byPath));
    // The component itself is included, and a path runs from the root with a slash between names.
    EXPECT_EQ(byPath.Keys(), (List<Text>{"house", "house/door"}));
    List<Ref<TestManager>> none = {};
    EXPECT_FALSE(house->TryRegisterComponent(none));
    // When nothing is found the list stays absent and is not turned into an empty one.
    EXPECT_TRUE(none.IsAbsent());
}

} // namespace
