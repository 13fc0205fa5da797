#pragma once

#include "core/Prelude.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

class IslandSectionBaseController;

// Marks a place of the island that the player can build in several designs. It stands beside the step of the progress
// that builds there, or beside a building of the heroine. While the player tries designs, the save keeps the old one:
//     site->ChangeTargetsSectionBuilding(design);
//     wantsIt ? site->Save() : site->Revert();
class IslandEditModeData : public Component {
public:
    using Design = IslandSelectBuildingData::IslandSelectBuildingInfo;
    ENUM(ENUM_EDIT_AREA_TYPE, int32_t, NORMAL, MIREL);
    // What kind of place it is, which decides about its icon.
    ENUM(ENUM_EDIT_TYPE, int32_t, NONE, VACANT, HOUSE, STATUE, DECORATION, NATURE, GROUND, TABLE, CHAIR, LIGHT, PARASOL,
         NIKUYAKI, HOUSE_SMALL, ISLAND, AIRSHIP, FLAG, DRUM, WATER, ONSEN, SHIP, OTHER);

    ENUM_EDIT_AREA_TYPE EditAreaType = ENUM_EDIT_AREA_TYPE::NORMAL;
    ENUM_EDIT_TYPE EditType = ENUM_EDIT_TYPE::NONE; // places with NONE can't be edited
    int32_t CompletionListIndex = 0;                // of the place within its section
    bool IsEnableHideObject = false;                // it may stay empty
    Vector3 IconPosOffset;
    int32_t ChoiceID = -1, ChoiceIDBefore = -1; // the design that shows, and the saved one

    bool IsMirel() const { return EditAreaType == ENUM_EDIT_AREA_TYPE::MIREL; }
    int32_t SectionID() const; // -1 while the island has none for it
    int32_t ProgressID() const;
    Ref<Transform> IconPlace() const;
    IslandSelectBuildingData::Infos SelectBuildingInfoList() const; // what the player has or could buy
    static bool IsOwned(const Design& design);
    bool IsEditable() const; // the player has built it
    bool IsComplete() const; // the player has all designs
    bool IsPossible() const; // the player could buy another design now

    // Starts to try designs, beginning with the saved one.
    void Begin();
    void ChangeTargetsSectionBuilding(int32_t choiceId);
    void Save();
    void Revert();

private:
    Ref<IslandSectionBaseController> Section() const;
    void ReloadEditSectionObject() const;   // updates what else in the section depends on the building
    int32_t ItemOf(int32_t choiceId) const; // -1 for none

    DESCRIBED(IslandEditModeData);
};
