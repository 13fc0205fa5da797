#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/values/Dict.h"
#include "island/field/IslandObjectLayoutData.h"

namespace engine {
class Renderer;
class Template;
} // namespace engine
class IslandManager;

// Keeps only those things of the island in the scene that may be seen: the ones around the place at which the camera
// looks. It loads a few in each frame, the nearest first, and removes them once the view has left them behind. So an
// island can be as long as it likes.
class IslandDynamicLoader : public Component {
public:
    using Layout = IslandObjectLayoutData::IslandObjectLayout;

    static Ref<IslandDynamicLoader> Of(const IslandManager& island); // null for an island without one

    // Starts from the beginning, with nothing loaded.
    void Init();
    void EnableDynamicLoader(); // from the next frame on
    void DisableDynamicLoader() { IsLoadEnable = false; }
    // True if everything that can be seen from here is loaded.
    bool IsReadyDynamicLoader() const { return IsReady; }

    // Allows a thing to exist at all, which depends on the progress.
    void RegisterWithLoadInfoList(int32_t layoutId) { Permit(layoutId, true); }
    void UnregisterWithLoadInfoList(int32_t layoutId) { Permit(layoutId, false); }
    // Removes a thing if it is too far away.
    void CheckRemove(int32_t layoutId, int32_t priority);
    void RemoveAll();

    // Show and hide what is too small for the map.
    void RenderOnMapExclusion();
    void RenderOffMapExclusion();

    void OnUpdate() override;

private:
    struct Thing {
        Shared<Layout> What;
        Ref<Transform> Parent;
        Ref<SceneObject> Object; // null while it isn't loaded
        bool IsPermitted = true, IsLoading = false, IsMissing = false;
    };
    void Permit(int32_t layoutId, bool isPermitted);
    void FindLookPoint();
    float Reach(int32_t priority) const { return (priority ? DistanceLoadPriority1 : DistanceLoadPriority0) * m_Width; }
    bool IsWanted(Thing& thing);
    void Load(int32_t layoutId);
    void Create(int32_t layoutId, const Shared<Template>& made);
    static void Remove(Thing& thing);

    float DistanceLoadPriority0 = 34, DistanceRemovePriority0 = 42;
    float DistanceLoadPriority1 = 26, DistanceRemovePriority1 = 34;
    float MapExclusionSize = 2; // largest side of things that the map leaves out
    Shared<::IslandObjectLayoutData> IslandObjectLayoutData;

    Dict<int32_t, Thing> m_Things = Dict<int32_t, Thing>::Empty();
    // What to load: a sort key, which is lowest for the first, and the id.
    std::vector<std::pair<float, int32_t>> m_Near;
    List<Ref<Renderer>> MapExclusionList = List<Ref<Renderer>>::Empty();
    Vector3 PosCameOrigin; // the point at which the camera looks
    float m_Width = 1;     // how much wider the view is than the common one
    int32_t m_Round = 0;
    bool IsLoadEnable = false, IsReady = false;
    DESCRIBED(IslandDynamicLoader);
};
