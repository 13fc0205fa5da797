#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"
#include "island/sections/TemplatePlacer.h"

class FacilityBaseController;
class IslandObjectController;
class IslandProgressController;
class StoryLine;
struct AnimatorSynchroGroup;
struct SectionProgressData;
struct SpecificObjectInfo;

// A part of the island with a cat in trouble: its houses, and what they need. The steps of its progress are those of
// the island's table with its keyword. Who derives from it only says what is special there:
//     void IslandSection0003Controller::UpdateSection() { ... } // one of its steps has been made
class IslandSectionBaseController : public Component {
public:
    // Of equipment: which part of its design stands there, and what is seen before.
    struct BuildingOriginInfo {
        int32_t index = 0;
        Ref<SceneObject> origin;
        DESCRIBED(BuildingOriginInfo);
    };
    // A house, a well or a piece of ground. Until it is begun its steps show what is left of it.
    struct BuildingInfo {
        Ref<Transform> BuildingOrigin;
        Text UnderConstructionTemplateKey;
        List<Text> CompletionObjectTemplateKeys = List<Text>::Empty();                   // where no design is known
        List<BuildingOriginInfo> BuildingOriginList = List<BuildingOriginInfo>::Empty(); // none for a house
        Ref<SceneObject> UnderConstruction, CompletionObject;
        TemplatePlacer Placer;
        DESCRIBED(BuildingInfo);
    };

    int32_t SectionId = 0, AreaId = 0;
    Text MissionKeyword;
    int32_t DirtyMewkinIcon = -1, MewkinIcon = -1;    // the cat, before and after it has been helped
    int32_t StartProgressNo = -1, EndProgressNo = -1; // of the island's table; -1 while it has no such section
    List<Shared<BuildingInfo>> BuildingInfoList = List<Shared<BuildingInfo>>::Empty();
    // What is there only for a part of its progress.
    List<Shared<SpecificObjectInfo>> SpecificSectionObjectInfoList = List<Shared<SpecificObjectInfo>>::Empty();
    Ref<::FacilityBaseController> FacilityController; // what visitors come for, or none
    // Who lives there from which step on, in their order, and whose motions keep time.
    List<Shared<SectionProgressData>> SectionProgressList = List<Shared<SectionProgressData>>::Empty();
    List<Shared<AnimatorSynchroGroup>> AnimatorSynchroGroupList = List<Shared<AnimatorSynchroGroup>>::Empty();

    void OnEnable() override;
    void OnDisable() override;
    virtual void Init(); // as the save has it
    // A step within it has been made; the show of new visitors goes from the ship to the party; its look is being
    // changed, or one of its buildings has been.
    virtual void UpdateSection() {}
    virtual void BetweenTimelineEvent() {}
    virtual void InitEditMode() {}
    // The show of one of its steps, as far as it is this section's own: something comes that the step knows by number.
    virtual Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place);
    // What a line of a story asks this section for.
    virtual Task<> UniquePerformForStory(StoryLine line);
    virtual void ReloadEditSectionObject(int32_t /*building*/, bool /*isPreview*/) {}

    // The cats that live there, as far as the island has come. One at work stays where it is, unless it is forced.
    virtual void UpdateSectionMewkin(bool isForce);
    void RemoveMewkinAll();
    void UpdateWayPointList(bool isOpenFirst);
    void UpdateBotMewkinList(bool isOpenFirst);
    Ref<Transform> GetTransformMewkinInTrouble(int32_t mewkinId) const; // where it is or was last, or none
    void InitSync();

    bool Contains(int32_t progress) const {
        return StartProgressNo <= progress && progress <= EndProgressNo && progress >= 0;
    }
    // Visitors are let in once the section is complete.
    void InitFacilityEventController();
    virtual void UpdateFacilityEventController();
    // All houses as the save has them, and whatever else belongs to the section.
    void InitBuilding();
    void InitSpecificObject();
    Task<> CleanSpecificObjects(int32_t progressId); // those that go with this step
    // What stood there goes only when something comes in its place.
    Task<> PerformDirtyToUnderConstruction(int32_t building, Ref<IslandProgressController> before);
    Task<> PerformUnderConstructionToCompletion(int32_t building);

    Shared<BuildingInfo> GetBuildingInfo(int32_t building) const; // none where there is none
    // Shows the house in this design, in place of what stands there; also one that the player has not chosen yet.
    Task<> CreateCompletionObjectForSelectBuilding(int32_t building, int32_t design);
    // The site shows again, if there still is one.
    void DestroyCompletionObject(int32_t building);

    void InitWayPointList();
    void InitBotMewkinList();

private:
    bool IsPassed(int32_t building, bool isCompletion) const;
    Text CompletionKey(int32_t building, int32_t design, int32_t part) const;
    Task<Ref<SceneObject>> BuildDesign(int32_t building, int32_t design);
    static void Keep(BuildingInfo& info, const Ref<SceneObject>& house);
    // As soon as it can be shown, whatever stands there makes room.
    Task<> Put(int32_t building, bool isCompletion, bool isShown, std::function<void()> makeRoom = {});

    List<Routine> m_Searches = List<Routine>::Empty(); // for those whose motions keep time
    DESCRIBED(IslandSectionBaseController);
};
