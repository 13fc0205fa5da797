#pragma once

#include "core/Prelude.h"
#include "core/define/Common.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class AnimatorController;
}
class BridgeController;
class MirelAreaController;

// The areas of the island. The first one is open from the start. The others open one after the other, and the next one
// already shows a preview.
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
        Text AnimatorName = ""; // animator of its visitors; empty if they use their own
        Shared<::AnimatorController> AnimatorController;
        // How many visitors are created here, and how many may be here at most.
        int32_t MaxTouristMewkinGeneCap = 0, MaxTouristMewkinNum = 0;

        int32_t NowTouristMewkinNum() const;
        DESCRIBED(AreaData);
    };
    struct ReleaseAreaData {
        int32_t AreaId = 0;
        Text ProgressName; // the step that opens it
        DESCRIBED(ReleaseAreaData);
    };
    static constexpr int32_t FirstVersionToCome = Define::Common::Ver + 1;

    List<Shared<AreaData>> AreaDataList = List<Shared<AreaData>>::Empty();
    List<ReleaseAreaData> ReleaseAreaDataList = List<ReleaseAreaData>::Empty();
    Ref<::MirelAreaController> MirelAreaController;

    // Sets up the areas as the save has them.
    void InitArea();
    void UpdateReleased(); // updates which areas are open
    void CountRoom();      // computes how many visitors each area may have
    // Loads the animators of all areas. Goes on if one of them fails.
    Task<> PreLoadingAnimator();
    Shared<AreaData> GetAreaData(int32_t areaId) const; // null for an unknown one
    const ReleaseAreaData* GetReleaseAreaData(int32_t areaId) const;
    bool IsAreaSetting(int32_t areaId) const; // the area can be played, and isn't only a preview
    bool CheckKeyItemCompleteArea(int32_t areaId) const;
    bool IsReleasedArea(int32_t areaId) const;
    // True if the place lies in an area where the camera can't go yet.
    bool IsInClosedArea(const Ref<Transform>& place) const;
    bool IsPreReleasedArea(int32_t areaId) const;
    void UpdateCompleteSection(int32_t sectionId, int32_t addNum);

private:
    DESCRIBED(IslandAreaManager);
};
