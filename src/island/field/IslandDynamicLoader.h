#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/values/Dict.h"
#include "island/field/IslandObjectLayoutData.h"

namespace engine {
class Renderer;
class Template;
} // namespace engine
class IslandManager;

// Of all that stands here and there on the island it keeps in the scene only what may be seen: the things around the
// place at which the camera looks. They come a few in each frame, the nearest first, and go once the view has left them
// behind. So an island can be as long as it likes.
class IslandDynamicLoader : public Component {
public:
    using Layout = IslandObjectLayoutData::IslandObjectLayout;

    static Ref<IslandDynamicLoader> Of(const IslandManager& island); // none for an island without one

    // From the beginning, with nothing there.
    void Init();
    void EnableDynamicLoader(); // from the next frame on
    void DisableDynamicLoader() { IsLoadEnable = false; }
    // All that can be seen from here is there.
    bool IsReadyDynamicLoader() const { return IsReady; }

    // Whether a thing may be there at all; the progress decides.
    void RegisterWithLoadInfoList(int32_t layoutId) { Permit(layoutId, true); }
    void UnregisterWithLoadInfoList(int32_t layoutId) { Permit(layoutId, false); }
    // Lets a thing go that is too far away.
    void CheckRemove(int32_t layoutId, int32_t priority);
    void RemoveAll();

    // The map leaves out what is too small for it.
    void RenderOnMapExclusion();
    void RenderOffMapExclusion();

    void OnUpdate() override;

private:
    struct Thing {
        Shared<Layout> What;
        Ref<Transform> Parent;
        Ref<SceneObject> Object; // while it is there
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
    float MapExclusionSize = 2; // the largest side of what the map leaves out
    Shared<::IslandObjectLayoutData> IslandObjectLayoutData;

    Dict<int32_t, Thing> m_Things = Dict<int32_t, Thing>::Empty();
    std::vector<std::pair<float, int32_t>> m_Near; // what is to come: how soon, and which
    List<Ref<Renderer>> MapExclusionList = List<Ref<Renderer>>::Empty();
    Vector3 PosCameOrigin; // at which the camera looks
    float m_Width = 1;     // how much more is seen than in the common view
    int32_t m_Round = 0;
    bool IsLoadEnable = false, IsReady = false;
    DESCRIBED(IslandDynamicLoader);
};
