#pragma once

#include "island/IslandManager.h"
#include "island/IslandSectionBaseController.h"

// The sections of the island, in the order of the scene. What has a range holds both its ends.
class IslandSectionManager : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using Section = Ref<IslandSectionBaseController>;

    List<Section> SectionDataList = List<Section>::Empty();

    // Finds them, and brings their houses into the state of the save.
    void InitSections();

    Section GetSectionData(int32_t progressId) const; // none where there is none, like the next
    Section GetSectionDataFromSectionId(int32_t sectionId) const;
    Section GetSectionDataFromKeyword(const Text& keyword) const;
    bool IsSectionClear(int32_t sectionId) const;
    bool IsAreaComplete(int32_t areaId) const;
    int32_t GetSectionIdIfEndProgress(int32_t progressId) const; // which that step completes, or -1
    // Whose facility lets visitors in, in their order.
    List<int32_t> GetOpenFacilityIdList(int32_t areaId) const;
    Ref<FacilityBaseController> GetFacilityController(int32_t sectionId) const; // or none
    void UpdateFacilityEventController(); // opens those whose section has been completed
    int32_t GetNumSavedMewkin() const;
    // What a step has changed: who lives there, the section of the step, and ways and who goes his rounds. The first of
    // these open before the step is shown.
    void UpdateSectionMewkin(bool isForce);
    void UpdateSection(int32_t progressId);
    void UpdateWays(bool isOpenFirst);
    // Whoever has been saved is a companion of the player from then on.
    void TakeSavedMewkin() const;
    bool IsSectionProgressing() const;
    // The next thing to do there is to find out who needs help.
    bool IsSelectMewkinInTrouble(const Text& missionKeyword, int32_t progressId) const;
};
