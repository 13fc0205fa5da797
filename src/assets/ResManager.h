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

// Loads assets and keeps them as long as their priority asks for. One call answers, in the same moment when the asset
// is there already:
//     ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(
//         AddressableKeyEnum::HudAtlas, {this, [this](const Shared<SpriteAtlas>& atlas) { Fill(atlas); }},
//         ResManager::CachePriority::Scene);
class ResManager : public SceneSingleton<ResManager> {
public:
    // An asset stays until its priority is dropped: that of the highest request since it was loaded. None keeps
    // nothing.
    ENUM(CachePriority, int32_t, None, Check, StoryScript, PuzzleStage, ModeChange, MyAvatar, Scene, Se, Tips, Wording,
         Manual, Permanent, Length);

    // An asset that cannot be loaded, is missing or of another class leads to one of the two error calls.
    // Gives the load that is under way as a stream; it is absent when the answer has come already.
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
    // Loads nothing; none when it is not there.
    template <class T>
    Shared<T> GetAddressableCacheAsset(const Text& address) const {
        return Find(address).template As<T>();
    }
    template <class T>
    Shared<T> GetAddressableCacheAsset(int32_t key) const {
        return GetAddressableCacheAsset<T>(AddressOf(key));
    }
    bool IsLoading(const Text& address) const { return loadingProcesses.Contains(address); }

    // Permanent ones stay in all three cases.
    void RemoveAddressableCaches(CachePriority priority, const List<Text>& spare = {});
    void RemoveAddressableCachesLessThan(CachePriority priority); // and of this one
    void RemoveAddressableCache(const Text& address);
    // Answers with this one from now on.
    void Replace(const Text& address, const Shared<Asset>& asset) {
        Keep(address, CachePriority::Permanent, asset, {});
    }
    void RemoveAddressableCache(int32_t key) { RemoveAddressableCache(AddressOf(key)); }
    void UnloadAndReleseAll();

    // What is left to fetch for these labels, in bytes. The list gets the empty label too.
    void GetDownloadSizeAsync(List<Text>& labels, Callback<int64_t> callback);

    // Those that ship with the program as plain files; used ones stay until everything is unloaded.
    template <class T>
    Shared<T> LoadAsset(const Text& path, bool useCache = true) {
        const Shared<T> asset = Resources::Load<T>(path);
        if (useCache && asset) objectCache.Put(path, asset);
        return asset;
    }

    // The same in a later frame. A missing one leaves the handle without an asset and calls it with none.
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

    // Gives all below the root the program's own shaders, and one material to all that have it under the same name.
    static void ShaderLink(Ref<SceneObject> root);

    static Ref<SceneObject> InstantiateSceneObject(const Shared<Template>& original, Ref<Transform> parent = {},
                                                   bool worldPositionStays = false);

    // All objects of the template side by side below the parent, one in each frame.
    static void InstantiateSceneObjectAsync(const Shared<Template>& original, Ref<Transform> parent,
                                            bool worldPositionStays = false);

    void LateAwake() override { Init(); }
    void Init();
    Routine Initialize();
    bool IsReady = false;

private:
    struct Request {
        // Hands the asset over; false when it is of another class. It may be asked without an answer.
        std::function<bool(const Shared<Asset>& asset, bool isAnswer)> Finish;
        CachePriority Priority;
        Callback<Types::WebRequestException> NetworkError;
        Callback<> Failed;
    };
    // A load that is under way, and all who wait for it.
    struct Process {
        Text Address;
        List<Request> Requests;
        Result<Shared<Asset>> Loaded;
    };
    // Gives the load back to the bundles when nobody holds it any more.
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
