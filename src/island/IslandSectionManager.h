#pragma once

#include "island/IslandManager.h"
#include "island/IslandSectionBaseController.h"

// The sections of the island, in the order of the scene. What has a range holds both its ends.
class IslandSectionManager : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using Section = Ref<IslandSectionBaseController>;

    List<Section> SectionDataList = List<Section>::Empty();

    // Finds the sections, and sets them up as the save has them.
    void InitSections();

    Section GetSectionData(int32_t progressId) const; // null if there is none, like the next two
    Section GetSectionDataFromSectionId(int32_t sectionId) const;
    Section GetSectionDataFromKeyword(const Text& keyword) const;
    bool IsSectionClear(int32_t sectionId) const;
    bool IsAreaComplete(int32_t areaId) const;
    int32_t GetSectionIdIfEndProgress(int32_t progressId) const; // the section that this step completes, or -1
    // Returns the sections whose facility is open for visitors, in the order of the scene.
    List<int32_t> GetOpenFacilityIdList(int32_t areaId) const;
    Ref<FacilityBaseController> GetFacilityController(int32_t sectionId) const; // null if there is none
    void UpdateFacilityEventController(); // opens the facilities of completed sections
    int32_t GetNumSavedMewkin() const;
    // Apply what a step has changed: the residents, the step's section, and way points with the cats on their rounds.
    // The last call comes twice: before the step's show for those with IsOpenFirst, and afterwards for the others.
    void UpdateSectionMewkin(bool isForce);
    void UpdateSection(int32_t progressId);
    void UpdateWays(bool isOpenFirst);
    // Makes rescued cats companions of the player.
    void TakeSavedMewkin() const;
    bool IsSectionProgressing() const;
    // True for steps that belong to no section, such as one that opens the next section, and for the last step of a
    // section. Then the player chooses whom to help next.
    bool IsSelectMewkinInTrouble(const Text& missionKeyword, int32_t progressId) const;
};
