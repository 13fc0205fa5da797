/*
 * Loads assets by address for callers who may ask at the same time, and caches them by priority.
 * Load answers from the cache, joins a running load of the same address, or starts Run, which
 * answers the waiting requests and keeps the asset. An entry kept by Run shares a lease on the
 * bundles, so they stay held until the entry goes. Further methods put copies of templates into
 * the scene and relink their shaders.
 */
#include "assets/ResManager.h"

#include "assets/AddressableKeyHelper.h"
#include "assets/AddressablePseudo.h"
#include "core/GameUtilMaterials.h"
#include "core/extensions/CollectionExtensions.h"
#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shader.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"

COMPONENT(ResManager);

Text ResManager::AddressOf(int32_t key) { return AddressableKeyHelper::GetAddress(key); }

void ResManager::Init() {
    AutoDestroy = false;
    IsReady = false;
}

Routine ResManager::Initialize() {
    IsReady = true;
    co_return;
}

// An entry whose object was destroyed counts as not cached, so Load fetches it again and Keep
// overwrites it.
Shared<Asset> ResManager::Find(const Text& address) const {
    const Kept* kept = keepObjects.Find(address);
    return kept && !kept->Object->IsDestroyed() ? kept->Object : nullptr;
}

Observable<Shared<Asset>> ResManager::Load(const Text& address, Request request) {
    // The first Finish only tests the class. An asset of another class isn't answered here but
    // goes through a load, which ends in Failed if the class is still wrong.
    if (const Shared<Asset> asset = Find(address); asset && request.Finish(asset, false)) {
        Kept& kept = *keepObjects.Find(address);
        kept.Priority = std::max(kept.Priority, request.Priority);
        // The answer comes last, because the callback may change the cache and the reference to
        // the entry would then no longer hold.
        request.Finish(asset, true);
        return {};
    }
    if (const Shared<Process>* process = loadingProcesses.Find(address)) {
        (*process)->Requests.Add(std::move(request));
        return (*process)->Loaded;
    }
    const auto process = New<Process>();
    process->Address = address;
    process->Requests.Add(std::move(request));
    // Registered before the task starts, so that a load that ends at once still finds its entry to
    // remove.
    loadingProcesses.Put(address, process);
    // Those who wait get their answer even if the cache goes meanwhile.
    StartProcessTask(Run(process, this));
    return process->Loaded;
}

Task<> ResManager::Run(Shared<Process> process, Ref<ResManager> cache) {
    const Text& address = process->Address;
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    // The pointer is null, but a shared_ptr calls its deleter all the same when the last copy
    // goes. If no request keeps the asset, that is at the end of Run, also after a failed load.
    const Lease lease(nullptr, [=](void*) { layer->Release(process->Address); });
    Shared<Asset> asset;
    Nullable<Types::WebRequestException> networkError;
    try {
        asset = co_await layer->LoadAssetAsync<Asset>(address);
        if (!asset) Log::Warning("The bundle of " + address.Str() + " does not hold it");
    } catch (const Types::WebRequestException& error) {
        networkError = error;
    } catch (const std::exception& error) {
        Log::Warning(address.Str() + " cannot be loaded: " + error.what());
    }
    // After UnloadAndReleseAll, the address may belong to a newer process, which must stay.
    // Removing the entry before the answers also keeps a callback that asks for the same address
    // from adding to the list during the loop below.
    if (cache && cache->loadingProcesses.Get(address) == process) cache->loadingProcesses.Remove(address);

    for (const Request& request : process->Requests) {
        if (networkError.HasValue()) {
            request.NetworkError(networkError.Value());
        } else if (asset && request.Finish(asset, false)) {
            // Kept before the answer, so that the callback already finds the asset in the cache.
            // One request may fail for its class while the others still succeed.
            if (cache && request.Priority != CachePriority::None) cache->Keep(address, request.Priority, asset, lease);
            request.Finish(asset, true);
        } else {
            request.Failed();
        }
    }
    if (asset) process->Loaded.Next(asset);
    else process->Loaded.Complete();
}

void ResManager::Keep(const Text& address, CachePriority priority, const Shared<Asset>& asset, const Lease& lease) {
    const Kept* present = keepObjects.Find(address);
    // A priority is never lowered while the object lives: an asset kept for Tips and requested
    // again for Scene stays at Tips.
    if (present && !present->Object->IsDestroyed()) priority = std::max(priority, present->Priority);
    keepObjects.Put(address, {asset, priority, lease});
}

void ResManager::RemoveIf(const std::function<bool(const Text&, const Kept&)>& test) {
    // The addresses are collected first, as removing entries inside the loop would disturb the
    // iteration.
    List<Text> addresses;
    for (const auto& entry : keepObjects)
        if (entry.Value.Priority != CachePriority::Permanent && test(entry.Key, entry.Value)) addresses.Add(entry.Key);
    for (const Text& address : addresses) keepObjects.Remove(address);
}

void ResManager::RemoveAddressableCaches(CachePriority priority, const List<Text>& spare) {
    RemoveIf(
        [&](const Text& address, const Kept& kept) { return kept.Priority == priority && !spare.Contains(address); });
}

void ResManager::RemoveAddressableCachesLessThan(CachePriority priority) {
    // For Permanent nothing at all is removed. For Scene, the entries from Check up to Scene go,
    // while Se and higher stay.
    if (priority == CachePriority::Permanent) return;
    RemoveIf([&](const Text&, const Kept& kept) { return kept.Priority <= priority; });
}

void ResManager::RemoveAddressableCache(const Text& address) {
    const Kept* kept = keepObjects.Find(address);
    if (kept && kept->Priority != CachePriority::Permanent) keepObjects.Remove(address);
}

// Permanent entries go too, as this doesn't pass through RemoveIf. A running load still answers
// its requests afterwards, and may put its asset into the cache again.
void ResManager::UnloadAndReleseAll() {
    keepObjects.Clear();
    loadingProcesses.Clear();
    objectCache.Clear();
}

void ResManager::GetDownloadSizeAsync(List<Text>& labels, Callback<int64_t> callback) {
    AddIfNeed(labels, Text(""));
    // The lambda captures nothing and takes its arguments by value: the coroutine can outlive this
    // method, and captures would be gone with the lambda, while parameters live on in the
    // coroutine.
    const auto ask = [](List<Text> labels, Callback<int64_t> callback) -> Task<> {
        const int64_t bytes = co_await AddressablePseudo::Instance()->GetDownloadSizeAsync(labels);
        callback(bytes);
    };
    StartTask(this, ask(labels, std::move(callback)));
}

Ref<SceneObject> ResManager::InstantiateSceneObject(const Shared<Template>& original, Ref<Transform> parent,
                                                    bool worldPositionStays) {
    return Instantiate(original->Root(), parent, worldPositionStays);
}

void ResManager::ShaderLink(Ref<SceneObject> root) {
    Dict<Text, Shared<Material>> linked;
    for (const Ref<Renderer>& renderer : root->GetComponents<Renderer>(Search::Below, true)) {
        List<Shared<Material>> materials = renderer->SharedMaterials();
        for (Shared<Material>& material : materials) {
            // Empty slots are skipped but stay in the list, so the other materials keep their
            // places.
            if (!material || !material->GetShader()) continue;
            const Text& shader = material->GetShader()->Name();
            // Two materials "Leaf" with the shader "Toon" share the key "Leaf_Toon", and the
            // second is replaced by the first. If Shader::Find finds nothing, the material keeps
            // its own shader.
            const Text key = material->Name() + "_" + shader;
            if (const Shared<Material>* same = linked.Find(key)) {
                material = *same;
                continue;
            }
            if (const Shared<Shader> own = Shader::Find(shader)) material->SetShader(own);
            linked.Add(key, material);
        }
        renderer->SetMaterials(materials);
    }
    List<Ref<Graphic>> texts;
    for (const Ref<Label>& label : root->GetComponents<Label>(Search::Below, true)) texts.Add(label);
    GameUtil::ReattachShader(texts);
}

void ResManager::InstantiateSceneObjectAsync(const Shared<Template>& original, Ref<Transform> parent,
                                             bool worldPositionStays) {
    // The copies stand in an object that is switched off, so that each wakes only in its turn.
    const Ref<SceneObject> waiting = SceneObject::Create("Waiting");
    waiting->SetActive(false);
    // The whole copy is made here in one go; only the moves to the parent are spread over the
    // frames.
    Instantiate(original->Root(), waiting->GetTransform(), worldPositionStays);
    Instance()->StartRoutine(InstanceObject(waiting, parent, worldPositionStays));
}

Routine ResManager::InstanceObject(Ref<SceneObject> waiting, Ref<Transform> parent, bool worldPositionStays) {
    const Ref<Transform> row = waiting->GetTransform();
    // If the parent is null or goes away meanwhile, the loop ends and the remaining copies are
    // destroyed with the waiting object.
    while (parent && row->ChildCount() > 0) {
        const Ref<Transform> next = row->Child(0);
        int place = 0;
        for (const Ref<Transform>& child : next->Children()) {
            child->SetParent(row, worldPositionStays);
            // The children line up right behind their former parent, so objects come out depth
            // first: A with the children B and D, and C below B, gives A, B, C, D. They must leave
            // before A moves, or they would go with it in the same frame.
            child->SetSiblingIndex(++place);
        }
        next->SetParent(parent, worldPositionStays);
        co_await Frame();
    }
    Destroy(waiting);
}
