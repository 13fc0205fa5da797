#pragma once

#include "assets/LoadHandle.h"
#include "core/SceneSingleton.h"
#include "core/types/WebRequestException.h"
#include "engine/assets/Resources.h"
#include "engine/async/Callback.h"
#include "engine/async/Subject.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"

namespace engine {
class Template;
}

// Loads assets, and caches them until their priority is removed. The callback is called at once if the asset is cached:
//     ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(
//         AddressableKeyEnum::HudAtlas, {this, [this](const Shared<SpriteAtlas>& atlas) { Fill(atlas); }},
//         ResManager::CachePriority::Scene);
class ResManager : public SceneSingleton<ResManager> {
public:
    // Tells how long an asset is cached. The highest priority of all its requests counts; None doesn't cache it.
    ENUM(CachePriority, int32_t, None, Check, StoryScript, PuzzleStage, ModeChange, MyAvatar, Scene, Se, Tips, Wording,
         Manual, Permanent, Length);

    // Calls networkerrorcb if the download fails, and failederrorcb if the asset is missing, damaged or of another
    // class. Returns the running load, or a null stream if the asset was cached.
    template <class T>
    Observable<Shared<Asset>> AddressableLoadAsset(const Text& address, Callback<Shared<T>> finishcb,
                                                   CachePriority cachepriority,
                                                   Callback<Types::WebRequestException> networkerrorcb = {},
                                                   Callback<> failederrorcb = {}) {
        const auto finish = [finishcb = std::move(finishcb)](const Shared<Asset>& asset, bool isAnswer) {
            const Shared<T> typed = asset.template As<T>();
            if (typed && isAnswer) finishcb(typed);
            return static_cast<bool>(typed);
        };
        return Load(address, {finish, cachepriority, std::move(networkerrorcb), std::move(failederrorcb)});
    }
    template <class T>
    Observable<Shared<Asset>> AddressableLoadAsset(int32_t key, Callback<Shared<T>> finishcb,
                                                   CachePriority cachepriority,
                                                   Callback<Types::WebRequestException> networkerrorcb = {},
                                                   Callback<> failederrorcb = {}) {
        return AddressableLoadAsset<T>(AddressOf(key), std::move(finishcb), cachepriority, std::move(networkerrorcb),
                                       std::move(failederrorcb));
    }
    // Returns null if the asset isn't cached.
    template <class T>
    Shared<T> GetAddressableCacheAsset(const Text& address) const {
        return Find(address).template As<T>();
    }
    template <class T>
    Shared<T> GetAddressableCacheAsset(int32_t key) const {
        return GetAddressableCacheAsset<T>(AddressOf(key));
    }
    bool IsLoading(const Text& address) const { return loadingProcesses.Contains(address); }

    // These remove assets from the cache, but never permanent ones.
    void RemoveAddressableCaches(CachePriority priority, const List<Text>& spare = {});
    void RemoveAddressableCachesLessThan(CachePriority priority); // includes this priority
    void RemoveAddressableCache(const Text& address);
    // Puts another asset into the cache for good, so that all later requests for the address get it.
    void Replace(const Text& address, const Shared<Asset>& asset) {
        Keep(address, CachePriority::Permanent, asset, {});
    }
    void RemoveAddressableCache(int32_t key) { RemoveAddressableCache(AddressOf(key)); }
    void UnloadAndReleseAll();

    // Calls back with the number of bytes that are still to be downloaded for these labels. Adds the empty label to the
    // list.
    void GetDownloadSizeAsync(List<Text>& labels, Callback<int64_t> callback);

    // Loads an asset that ships with the game as a plain file; null if it is missing. With useCache it stays loaded
    // until UnloadAndReleseAll.
    template <class T>
    Shared<T> LoadAsset(const Text& path, bool useCache = true) {
        const Shared<T> asset = Resources::Load<T>(path);
        if (useCache && asset) objectCache.Put(path, asset);
        return asset;
    }

    // Like LoadAsset, but in a later frame, unless the asset is cached. If it is missing, the handle's callback gets
    // null.
    template <class T>
    Shared<LoadHandle<T>> LoadAssetAsync(const Text& path, bool useCache = true) {
        const auto handle = New<LoadHandle<T>>();
        const Shared<T> present = useCache ? objectCache.Get(path).template As<T>() : Shared<T>();
        if (present) {
            handle->SetAsset(present);
            return handle;
        }
        Resources::LoadLater<T>(path).First().Subscribe(this, [this, path, useCache, handle](const Shared<T>& asset) {
            if (useCache && asset) objectCache.TryAdd(path, asset);
            handle->SetAsset(asset);
        });
        return handle;
    }

    // Replaces the shaders of all objects below the root with the game's shaders of the same name. Materials with the
    // same name and shader are merged.
    static void ShaderLink(Ref<SceneObject> root);

    static Ref<SceneObject> InstantiateSceneObject(const Shared<Template>& original, Ref<Transform> parent = {},
                                                   bool worldPositionStays = false);

    // Creates one object of the template in each frame. All become direct children of the parent, whatever their depth.
    static void InstantiateSceneObjectAsync(const Shared<Template>& original, Ref<Transform> parent,
                                            bool worldPositionStays = false);

    void LateAwake() override { Init(); }
    void Init();
    Routine Initialize();
    bool IsReady = false;

private:
    struct Request {
        // Returns false if the asset is of another class. Otherwise calls the callback, if isAnswer is true.
        std::function<bool(const Shared<Asset>& asset, bool isAnswer)> Finish;
        CachePriority Priority;
        Callback<Types::WebRequestException> NetworkError;
        Callback<> Failed;
    };
    // A running load, and all requests that wait for it.
    struct Process {
        Text Address;
        List<Request> Requests;
        Result<Shared<Asset>> Loaded;
    };
    // Releases the asset's bundles when the last copy is destroyed.
    using Lease = std::shared_ptr<void>;
    struct Kept {
        Shared<Asset> Object;
        CachePriority Priority;
        Lease Held;
    };

    static Text AddressOf(int32_t key);
    Shared<Asset> Find(const Text& address) const;
    Observable<Shared<Asset>> Load(const Text& address, Request request);
    static Routine InstanceObject(Ref<SceneObject> waiting, Ref<Transform> parent, bool worldPositionStays);
    static Task<> Run(Shared<Process> process, Ref<ResManager> cache);
    void Keep(const Text& address, CachePriority priority, const Shared<Asset>& asset, const Lease& lease);
    void RemoveIf(const std::function<bool(const Text& address, const Kept& kept)>& test);

    Dict<Text, Kept> keepObjects;
    Dict<Text, Shared<Process>> loadingProcesses;
    Dict<Text, Shared<Asset>> objectCache;
    DESCRIBED(ResManager);
};
