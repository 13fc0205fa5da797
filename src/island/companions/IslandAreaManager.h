#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class AnimatorController;
}
class BridgeController;
class MirelAreaController;

// The areas of the island. The first one is open from the start; the others open one after the other, and the next one
// shows what is to come.
class IslandAreaManager : public Component {
public:
    struct BridgeData {
        Ref<::BridgeController> BridgeController;
        int32_t ToAreaId = 0;
        DESCRIBED(BridgeData);
    };
    struct AreaData {
        int32_t AreaId = 0;
        Ref<SceneObject> AreaObject;
        int32_t ReleaseVersion = 0; // of the game's data
        bool IsReleased = false, IsPreReleased = false;
        List<Ref<SceneObject>> PreReleaseObjects = List<Ref<SceneObject>>::Empty();
        List<BridgeData> BridgeList = List<BridgeData>::Empty();
        Text AnimatorName = ""; // of its visitors; empty when they have their own
        Shared<::AnimatorController> AnimatorController;
        int32_t MaxTouristMewkinGeneCap = 0, MaxTouristMewkinNum = 0; // when it is filled, and at most

        int32_t NowTouristMewkinNum() const;
        DESCRIBED(AreaData);
    };
    struct ReleaseAreaData {
        int32_t AreaId = 0;
        Text ProgressName; // the step that opens it
        DESCRIBED(ReleaseAreaData);
    };
    static constexpr int32_t FirstVersionToCome = 2234;

    List<Shared<AreaData>> AreaDataList = List<Shared<AreaData>>::Empty();
    List<ReleaseAreaData> ReleaseAreaDataList = List<ReleaseAreaData>::Empty();
    Ref<::MirelAreaController> MirelAreaController;

    // As the save has it.
    void InitArea();
    void UpdateReleased(); // which are open
    void CountRoom();      // for visitors
    // Goes on also where one can't be loaded.
    Task<> PreLoadingAnimator();
    Shared<AreaData> GetAreaData(int32_t areaId) const; // none for an unknown one
    const ReleaseAreaData* GetReleaseAreaData(int32_t areaId) const;
    bool IsAreaSetting(int32_t areaId) const; // it is more than an outlook
    bool CheckKeyItemCompleteArea(int32_t areaId) const;
    bool IsReleasedArea(int32_t areaId) const;
    // The camera can't go there yet.
    bool IsInClosedArea(const Ref<Transform>& place) const;
    bool IsPreReleasedArea(int32_t areaId) const;
    void UpdateCompleteSection(int32_t sectionId, int32_t addNum);

private:
    DESCRIBED(IslandAreaManager);
};
