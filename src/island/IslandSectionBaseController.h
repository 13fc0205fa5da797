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

// A part of the island with a cat in trouble, its buildings and its other objects. Its steps are those of the island's
// table with its keyword. A derived class adds only what is special there:
//     void IslandSection0003Controller::UpdateSection() { ... } // one of its steps has been made
class IslandSectionBaseController : public Component {
public:
    // A place for a part of equipment: the index of the part in the design, and what stands there before.
    struct BuildingOriginInfo {
        int32_t index = 0;
        Ref<SceneObject> origin;
        DESCRIBED(BuildingOriginInfo);
    };
    // A building or a piece of ground. Before its construction begins, objects of the steps show what is left of it.
    struct BuildingInfo {
        Ref<Transform> BuildingOrigin;
        Text UnderConstructionTemplateKey;
        // For buildings without a design in the table.
        List<Text> CompletionObjectTemplateKeys = List<Text>::Empty();
        // Places of equipment; empty for a house.
        List<BuildingOriginInfo> BuildingOriginList = List<BuildingOriginInfo>::Empty();
        Ref<SceneObject> UnderConstruction, CompletionObject;
        TemplatePlacer Placer;
        DESCRIBED(BuildingInfo);
    };

    int32_t SectionId = 0, AreaId = 0;
    Text MissionKeyword;
    int32_t DirtyMewkinIcon = -1, MewkinIcon = -1;    // ids of the cat in trouble, before and after it has been helped
    int32_t StartProgressNo = -1, EndProgressNo = -1; // of the island's table; -1 while it has no such section
    List<Shared<BuildingInfo>> BuildingInfoList = List<Shared<BuildingInfo>>::Empty();
    // Objects that exist only for a part of the section's progress.
    List<Shared<SpecificObjectInfo>> SpecificSectionObjectInfoList = List<Shared<SpecificObjectInfo>>::Empty();
    Ref<::FacilityBaseController> FacilityController; // what visitors come for; null for none
    // The residents by the step with which they come, in the order of the steps, and animators that are synchronised.
    List<Shared<SectionProgressData>> SectionProgressList = List<Shared<SectionProgressData>>::Empty();
    List<Shared<AnimatorSynchroGroup>> AnimatorSynchroGroupList = List<Shared<AnimatorSynchroGroup>>::Empty();

    void OnEnable() override;
    void OnDisable() override;
    virtual void Init();                   // sets up everything as the save has it
    virtual void UpdateSection() {}        // called after a step of this section
    virtual void BetweenTimelineEvent() {} // called between the ship and the party for new visitors
    virtual void InitEditMode() {}         // called when the player begins to edit the island
    // Plays what only this section has in the show of a step. By default, the special object with this number appears.
    virtual Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place);
    // Does what a line of a story asks of this section.
    virtual Task<> UniquePerformForStory(StoryLine line);
    virtual void ReloadEditSectionObject(int32_t /*building*/, bool /*isPreview*/) {}

    // Updates the cats that live here to the steps that were made. A cat at work stays where it is, unless isForce is
    // set.
    virtual void UpdateSectionMewkin(bool isForce);
    void RemoveMewkinAll();
    void UpdateWayPointList(bool isOpenFirst);
    void UpdateBotMewkinList(bool isOpenFirst);
    // Returns the cat's present or last place. Null if no step has brought it yet.
    Ref<Transform> GetTransformMewkinInTrouble(int32_t mewkinId) const;
    void InitSync();

    bool Contains(int32_t progress) const {
        return StartProgressNo <= progress && progress <= EndProgressNo && progress >= 0;
    }
    // Opens the facility for visitors if the section is complete.
    void InitFacilityEventController();
    virtual void UpdateFacilityEventController();
    // Set up the buildings and the special objects as the save has them.
    void InitBuilding();
    void InitSpecificObject();
    Task<> CleanSpecificObjects(int32_t progressId); // removes those that end with this step
    // Play the construction. The old object disappears only when the new one can be shown.
    Task<> PerformDirtyToUnderConstruction(int32_t building, Ref<IslandProgressController> before);
    Task<> PerformUnderConstructionToCompletion(int32_t building);

    Shared<BuildingInfo> GetBuildingInfo(int32_t building) const; // null for an unknown number
    // Shows the building in this design, which the player may not have chosen yet.
    Task<> CreateCompletionObjectForSelectBuilding(int32_t building, int32_t design);
    // Removes the finished building. The construction site shows again, if there still is one.
    void DestroyCompletionObject(int32_t building);

    void InitWayPointList();
    void InitBotMewkinList();

private:
    bool IsPassed(int32_t building, bool isCompletion) const;
    Text CompletionKey(int32_t building, int32_t design, int32_t part) const;
    Task<Ref<SceneObject>> BuildDesign(int32_t building, int32_t design);
    static void Keep(BuildingInfo& info, const Ref<SceneObject>& house);
    // Shows the site or the finished building. Calls makeRoom as soon as it is loaded, or loading has failed.
    Task<> Put(int32_t building, bool isCompletion, bool isShown, std::function<void()> makeRoom = {});

    List<Routine> m_Searches = List<Routine>::Empty(); // for members of synchronised groups
    DESCRIBED(IslandSectionBaseController);
};
