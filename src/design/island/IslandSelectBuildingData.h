#pragma once

#include "design/DesignTable.h"

// The designs for the buildings on the island.
struct IslandSelectBuildingData : DesignTable<IslandSelectBuildingData> {
    ENUM(eReleaseConditionType, int32_t, NONE, ISLAND);

    struct IslandSelectBuildingInfo {
        static constexpr std::string_view prefixname = "ISLAND_BUILDING_";

        int32_t id = 0;             // item id
        int32_t sectionid = 0;      // of the island
        int32_t indexselection = 0; // the place of the building in the section
        int32_t choiceid = 0;       // number of the design for this place
        int32_t cost = 0;           // below 0 if it isn't for sale
        int32_t costtype = 0;       // item with which it is paid; -1 if it isn't for sale
        Text templatekey;
        Text imagekey;
        int32_t templatenum = 0; // number of parts, each of which has a template
        int32_t conversionitemid = 0;
        int32_t releaseconditiontype = 0; // an eReleaseConditionType
        Text releaseconditionparam;       // a step of the island's progress

        Text Templatekey(int32_t partIndex) const;
        Text KeyName() const;
        Text LocalizedName() const;
        const Text& IconFileName() const { return imagekey; }
        bool IsCostJewel() const { return costtype == 1 || costtype == 2; }
        bool IsMeetReleaseCondition() const;
        DESCRIBED(IslandSelectBuildingInfo);
    };

    int32_t version = 0;
    // By id. Sorted by id after Init.
    Dict<int32_t, Shared<IslandSelectBuildingInfo>> data = Dict<int32_t, Shared<IslandSelectBuildingInfo>>::Empty();
    // Ids of the designs, by the item with which they are paid. Made by Init.
    Dict<int32_t, List<int32_t>> RequiredMaterialForBuildingDict = Dict<int32_t, List<int32_t>>::Empty();

    void Init();
    static Shared<IslandSelectBuildingData> Deserialize(ByteView bytes); // initializes the table, too
    Shared<IslandSelectBuildingInfo> GetInfoFromMasterId(int32_t masterId) const { return data.Get(masterId); }
    // Returns the designs for a place that the player owns. With isCostCheck, includes those that they could buy.
    using Infos = List<Shared<IslandSelectBuildingInfo>>;
    Infos GetInfosFromSectionIdAndSelection(int32_t sectionId, int32_t selection, bool isCostCheck) const;
    // Returns the designs for the whole section of this design that the player owns or could buy. Returns null if there
    // is no such design.
    Infos GetSectionInfosFromMasterId(int32_t masterId) const;
    // If two designs have the same number, returns the last one.
    Shared<IslandSelectBuildingInfo> GetInfoFromSectionIdAndSelectionAndChoiceId(int32_t sectionId, int32_t selection,
                                                                                 int32_t choiceId) const;
    int32_t GetSectionInfoNum(int32_t sectionId, int32_t selection) const;
    Text GetTemplateKey(int32_t sectionId, int32_t selection, int32_t choiceId, int32_t partIndex) const;
    // True if there is a design for this material that the player doesn't own, in a section that is restored.
    bool IsRequiredMaterialYet(int32_t itemId) const;
    DESCRIBED(IslandSelectBuildingData);
};
