/*
 * Tests the cache above the asset layer: who gets an answer, how long an asset stays and when its
 * bundle closes. Requests mostly go through Ask, whose callbacks leave letters in Answers, and
 * RunUntil then lets frames pass until the expected letters are there. The manager is a singleton
 * that a test may delete, so Cache() fetches it anew on each call. The last tests cover the
 * helpers beside the cache: plain files, copies of templates, linked materials and LoadHandle.
 */
#include "assets/ResManager.h"

#include "assets/AssetTest.h"
#include "assets/LoadHandle.h"
#include "engine/assets/TextAsset.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"

namespace {

using Priority = ResManager::CachePriority;

struct ResManagerTest : AssetTest {
    // Cat and Dog share a bundle, while Rose has one of its own. The tests that load them still
    // have to call Start().
    ResManagerTest() { PublishInPackage({{"animals", {"Cat", "Dog"}}, {"plants", {"Rose"}}}, true); }

    ResManager& Cache() { return *ResManager::Instance(); }
    // Requests an asset. The response adds a letter to Answers: "a" for an asset, "n" for a network error, "f" for
    // another failure.
    template <class T = Note>
    void Ask(const Text& address, Priority priority) {
        Cache().AddressableLoadAsset<T>(address, {Process, [this](const Shared<T>&) { Answers += "a"; }}, priority,
                                        {Process, [this](const Types::WebRequestException&) { Answers += "n"; }},
                                        {Process, [this] { Answers += "f"; }});
    }
    void AskAndWait(const Text& address, Priority priority) {
        // Answers is emptied first, so that the next letter ends the wait, even that of a failure.
        // Earlier requests must be answered by then, or their letters would end it too soon.
        Answers = "";
        Ask(address, priority);
        RunUntil([&] { return Answers != ""; });
    }
    bool Has(const Text& address) { return static_cast<bool>(Cache().GetAddressableCacheAsset<Note>(address)); }

    std::string Answers;
};

} // namespace

TEST_F(ResManagerTest, LoadsOnceForAllWhoWait) {
    Start();
    // All three requests come before the load has ended. Each has its own callback, hence three
    // letters.
    Ask("Cat", Priority::Scene);
    Ask("Cat", Priority::None);
    Ask("Cat", Priority::Manual);
    EXPECT_TRUE(Cache().IsLoading("Cat"));
    RunUntil([&] { return Answers == "aaa"; });
    EXPECT_FALSE(Cache().IsLoading("Cat"));
    Cache().RemoveAddressableCachesLessThan(Priority::Scene); // the highest priority of all requests counts
    EXPECT_TRUE(Has("Cat"));
    Ask("Cat", Priority::Scene); // cached, so the callback is called at once
    EXPECT_EQ(Answers, "aaaa");
    // Cat outlived the removal below Scene, but it goes with the one below Manual.
    Cache().RemoveAddressableCachesLessThan(Priority::Manual);
    EXPECT_FALSE(Has("Cat"));
}

TEST_F(ResManagerTest, AnswersEachRequestOnceWhateverFails) {
    Start();
    Ask("Cow", Priority::Scene); // missing in all catalogs
    Ask("Cow", Priority::Scene);
    RunUntil([&] { return Answers == "ff"; });
    Answers = "";
    // Two requests for one address are judged separately: the wrong class gives "f" and doesn't
    // spoil the Note for the other request. Cat isn't cached afterwards, as the failed request
    // keeps nothing and the other one has priority None.
    Ask<Texture2D>("Cat", Priority::Scene); // the wrong class
    Ask("Cat", Priority::None);
    RunUntil([&] { return Answers == "fa"; });
    EXPECT_FALSE(Has("Cat"));
    EXPECT_FALSE(Cache().IsLoading("Cow"));
}

TEST_F(ResManagerTest, ClosesBundlesThatNobodyNeeds) {
    Start();
    // Finds out whether anything else still holds the bundle. It loads Cat directly from the
    // layer, asks for the assets to be destroyed on closing and gives its own hold back. If that
    // was the last hold, the bundle closes and the note is destroyed. The shared pointer keeps the
    // object itself, so that it can still be asked.
    const auto isOpen = [&] {
        const Shared<Note> cat = Load("Cat");
        // A closing bundle destroys its assets.
        Layer().SetUnloadAllLoadedObjects("Cat");
        Layer().Release("Cat");
        return !cat->IsDestroyed();
    };
    // With None, the asset is handed over but not kept, so its bundle closes again.
    AskAndWait("Cat", Priority::None);
    EXPECT_FALSE(isOpen());
    AskAndWait("Cat", Priority::Scene);
    // A later request with None must not take away the hold that Scene got.
    AskAndWait("Cat", Priority::None);
    EXPECT_TRUE(isOpen());
    Cache().RemoveAddressableCache("Cat");
    EXPECT_FALSE(isOpen());
    // One load fails because of its class and the other because of its address. Neither may keep the bundle open.
    Answers = "";
    Ask<Texture2D>("Cat", Priority::Scene);
    RunUntil([&] { return Answers == "f"; });
    EXPECT_FALSE(isOpen());
}

TEST_F(ResManagerTest, DropsWholePriorities) {
    Start();
    const auto fill = [&] {
        AskAndWait("Cat", Priority::Scene);
        AskAndWait("Dog", Priority::MyAvatar);
        AskAndWait("Rose", Priority::Permanent);
    };
    fill();
    // The list names exceptions, so Dog stays in spite of its priority.
    Cache().RemoveAddressableCaches(Priority::MyAvatar, {"Dog"});
    EXPECT_TRUE(Has("Dog"));
    Cache().RemoveAddressableCaches(Priority::MyAvatar);
    EXPECT_FALSE(Has("Dog"));
    // Don't infer the order of the priorities from their names: Cat with Scene outlives a removal
    // below Permanent, but not one below Manual. Rose with Permanent outlives both and even the
    // removal by its address. In this test, it goes only with UnloadAndReleseAll.
    Cache().RemoveAddressableCachesLessThan(Priority::Permanent);
    EXPECT_TRUE(Has("Cat"));
    Cache().RemoveAddressableCachesLessThan(Priority::Manual);
    Cache().RemoveAddressableCache("Rose");
    EXPECT_FALSE(Has("Cat"));
    EXPECT_TRUE(Has("Rose"));
    Cache().UnloadAndReleseAll();
    EXPECT_FALSE(Has("Rose"));
    // The cache must be usable after it was emptied; otherwise, these waits would not end.
    fill();
}

TEST_F(ResManagerTest, LoadsAgainAfterEverythingWasUnloaded) {
    Start();
    Ask("Cat", Priority::Scene);
    // This happens while the first load is under way. The load is forgotten at once, but its
    // request is still owed an answer, as is the next one.
    Cache().UnloadAndReleseAll();
    EXPECT_FALSE(Cache().IsLoading("Cat"));
    Ask("Cat", Priority::Scene);
    ResManager::DeleteInstance(); // the callbacks must be called all the same
    RunUntil([&] { return Answers == "aa"; });
}

TEST_F(ResManagerTest, LoadsPlainFilesLater) {
    Files::MakeFolder(Files::Join(Folders::Package(), "resources"));
    Files::Write(Files::Join(Folders::Package(), "resources/Hello.txt"), "hello");
    int calls = 0;
    const auto ask = [&](const Text& path) {
        // Paths are relative to the resources folder and have no extension: "Hello" finds
        // resources/Hello.txt.
        const auto handle = Cache().LoadAssetAsync<TextAsset>(path);
        handle->SetOnLoadFinish({Process, [&] { ++calls; }});
        return handle;
    };
    const auto hello = ask("Hello");
    EXPECT_FALSE(hello->IsDone());
    const auto missing = ask("Nothing");
    RunUntil([&] { return calls == 2; }); // also called for missing assets
    EXPECT_TRUE(hello->IsDone());
    // The callback tells that the attempt is over, while IsDone() tells that it succeeded. Code
    // that waits for IsDone() alone would hang on a missing file.
    EXPECT_FALSE(missing->IsDone());
    EXPECT_TRUE(ask("Hello")->IsDone()) << "kept for the next time";
}

TEST_F(ResManagerTest, GivesTheLoadThatIsUnderWay) {
    Start();
    int loads = 0;
    const auto watch = [&](const Text& address) {
        // A cached asset gives an empty load, so the result has to be tested before anyone
        // subscribes to it.
        const auto load = Cache().AddressableLoadAsset<Note>(address, {}, Priority::Scene);
        if (load) load.Subscribe(Process, [&](const Shared<Asset>&) { ++loads; });
        return static_cast<bool>(load);
    };
    EXPECT_TRUE(watch("Cat"));
    EXPECT_TRUE(watch("Cow")); // ends without an asset
    RunUntil([&] { return !Cache().IsLoading("Cat") && !Cache().IsLoading("Cow"); });
    // The subscriber for Cow isn't called, so the end of a failed load has to be seen in another
    // way, here by IsLoading().
    EXPECT_EQ(loads, 1);
    EXPECT_FALSE(watch("Cat"));
}

TEST_F(ResManagerTest, CopiesATemplateObjectByObject) {
    const Ref<SceneObject> house = SceneObject::Create("house");
    const Ref<SceneObject> door = SceneObject::Create("door", house->GetTransform());
    SceneObject::Create("lock", door->GetTransform());
    SceneObject::Create("roof", house->GetTransform());
    Scenes::Move(house, Scenes::Templates());
    const Ref<Transform> street = SceneObject::Create("street")->GetTransform();
    ResManager::InstantiateSceneObjectAsync(New<Template>(house), street);
    // One object is there right after the call. The copy then gets a few frames to finish.
    EXPECT_EQ(street->ChildCount(), 1);
    Frames(5);
    List<Text> names;
    for (const Ref<Transform>& child : street->Children()) names.Add(child->Name());
    // The order is depth first: lock, the child of door, comes before roof. The root alone gets
    // "(Clone)".
    EXPECT_EQ(names, (List<Text>{"house(Clone)", "door", "lock", "roof"}));
    EXPECT_FALSE(Scenes::Find("Waiting"));
}

TEST_F(ResManagerTest, LinksMaterialsOfTheSameNameIntoOne) {
    const Ref<SceneObject> root = SceneObject::Create("root");
    // Each round creates a new material, so the two have nothing but their name and shader in
    // common.
    for (int i = 0; i < 2; ++i) {
        const auto material = New<Material>(Shader::Find("Unlit"));
        material->SetName("Fur");
        SceneObject::Create("cat", root->GetTransform())->AddComponent<SpriteRenderer>()->SetMaterial(material);
    }
    ResManager::ShaderLink(root);
    const auto cats = root->GetComponents<SpriteRenderer>(Search::Below);
    // Both renderers must now hold the same material, so a change to it reaches both.
    EXPECT_EQ(cats[0]->SharedMaterial(), cats[1]->SharedMaterial());
}

TEST(LoadHandle, CallsWhicheverComesSecond) {
    LoadHandle<Note> handle;
    int calls = 0;
    handle.SetOnLoadFinish({Process, [&] { ++calls; }});
    EXPECT_EQ(calls, 0);
    handle.SetAsset(New<Note>());
    EXPECT_EQ(calls, 1);
    // The asset is already there, so this callback runs within the call: 1 + 10 = 11. If the first
    // callback ran again, the sum would be 12.
    handle.SetOnLoadFinish({Process, [&] { calls += 10; }});
    EXPECT_EQ(calls, 11);
}
