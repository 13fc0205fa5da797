/*
 * Loads and unloads scenes across frames. A load request puts an entry into s_Loading and asks
 * Resources for the content; when the result arrives, the entry is taken out, the objects are
 * built and woken, and the caller's operation ends through the main queue. An unload request for a
 * scene that is still loading waits in that entry, and the scene is then removed right after it
 * was opened.
 */
#include "engine/assets/Resources.h"
#include "engine/files/Log.h"
#include "engine/frame/MainQueue.h"
#include "engine/frame/Time.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scene.h"
#include "engine/objects/TreeContent.h"
#include "engine/values/Static.h"

namespace engine {

// The content of a scene, from which its objects are created each time.
struct SceneFile : Asset {
    SceneFile(TreeContent content, AssetLinks links) : Content(std::move(content)), Links(std::move(links)) {}
    TreeContent Content;
    AssetLinks Links;
};

namespace {

struct SceneReader : AssetReader {
    TreeContent Content;

    static List<Text> References(ByteView content) { return TreeContent(content.View()).References(); }

    void Decode(Bytes content) override { Content = TreeContent(ByteView(content).View()); }
    Shared<Asset> Finish(const AssetLinks& links) override { return New<SceneFile>(std::move(Content), links); }
};
const AssetFormat<SceneReader> s_Scenes("Scene", ".scene");

struct Loading {
    // Tells apart loads of the same name, which can be pending at the same time.
    uint32_t Id;
    Text Name;
    List<SceneOperation> Unloads; // unloading that was requested while the scene was loading
};
Static<List<Loading>> s_Loading;
Static<uint32_t> s_LastId;

} // namespace

SceneOperation Scenes::Load(const Text& name) { return BeginLoading(name, false); }
SceneOperation Scenes::LoadAlone(const Text& name) { return BeginLoading(name, true); }

SceneOperation Scenes::BeginLoading(const Text& name, bool alone) {
    const SceneOperation operation = SceneOperation::Begin();
    const uint32_t id = ++s_LastId;
    // Has to be added before the subscription below, because open dereferences the entry without a
    // test.
    s_Loading.Add({id, name, {}});
    const auto open = [=](const Shared<SceneFile>& file) {
        // A copy, because the entry is removed next, while its Unloads are still needed further
        // down.
        const Loading loading = *s_Loading.Find([&](const Loading& each) { return each.Id == id; });
        s_Loading.RemoveIf([&](const Loading& each) { return each.Id == id; });
        // The operations end, whatever the result.
        EndLater(operation);
        for (const SceneOperation& unload : loading.Unloads) EndLater(unload);
        if (!file) return Log::Error("there is no scene " + name.Str());
        const Ref<Scene> scene = Open(*file, name, alone);
        // The scene is opened even if an unload is waiting, so a LoadAlone still replaces the
        // other scenes.
        if (!loading.Unloads.IsEmpty()) Remove(scene);
    };
    Resources::LoadLater<SceneFile>("Scenes/" + name).Subscribe(Process, open);
    return operation;
}

Ref<Scene> Scenes::Open(const SceneFile& file, const Text& name, bool alone) {
    // The scene is complete before its first object wakes, and the scenes that it replaces are gone.
    const Ref<Scene> scene = Create(name);
    // Keeps the objects asleep while Build creates them. The flag is cleared below, before the
    // roots are refreshed.
    scene->m_Dormant = true;
    const List<Ref<SceneObject>> roots = file.Content.Build(scene, file.Links);
    if (alone) {
        for (const Ref<Scene>& other : Loaded())
            if (other != Surviving()) Remove(other);
        Lifecycle::DestructionPoint();
        Time::MarkSceneLoad();
    }
    scene->m_Dormant = false;
    if (alone) SetActive(scene);
    // Code that runs while one root wakes may destroy another one, whose reference is then null.
    for (const Ref<SceneObject>& root : roots)
        if (root) Lifecycle::Refresh(*root);
    return scene;
}

// Removes the first loaded scene of that name, so two scenes with the same name take two calls.
// The surviving scene is passed over.
SceneOperation Scenes::Unload(const Text& name) {
    const SceneOperation operation = SceneOperation::Begin();
    for (const Ref<Scene>& scene : Loaded()) {
        if (scene->Name() != name || scene == Surviving()) continue;
        Remove(scene);
        EndLater(operation);
        return operation;
    }
    Loading* loading = s_Loading.Find([&](const Loading& each) { return each.Name == name; });
    if (!loading) return {};
    loading->Unloads.Add(operation);
    return operation;
}

// Ends the operation in the next frame, when the objects have been destroyed or woken.
void Scenes::EndLater(const SceneOperation& operation) {
    PostToMain([operation] { operation.End(); });
}

} // namespace engine
