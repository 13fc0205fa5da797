#pragma once

#include "design/DesignTable.h"

// The designs in which the buildings of the island can be built.
struct IslandSelectBuildingData : DesignTable<IslandSelectBuildingData> {
    ENUM(eReleaseConditionType, int32_t, NONE, ISLAND);

    struct IslandSelectBuildingInfo {
        static constexpr std::string_view prefixname = "ISLAND_BUILDING_";

        int32_t id = 0;             // of the item
        int32_t sectionid = 0;      // of the island
        int32_t indexselection = 0; // the building's place in the section
        int32_t choiceid = 0;       // among the designs of this place
        int32_t cost = 0;           // below 0 when it is not for sale
        int32_t costtype = 0;       // the item that pays; -1 when it is not for sale
        Text templatekey;
        Text imagekey;
        int32_t templatenum = 0; // parts of the building, with a template each
        int32_t conversionitemid = 0;
        int32_t releaseconditiontype = 0; // an eReleaseConditionType
        Text releaseconditionparam;       // the step of the island's progress

        Text Templatekey(int32_t partIndex) const;
        Text KeyName() const;
        Text LocalizedName() const;
        const Text& IconFileName() const { return imagekey; }
        bool IsCostJewel() const { return costtype == 1 || costtype == 2; }
        bool IsMeetReleaseCondition() const;
        DESCRIBED(IslandSelectBuildingInfo);
    };

    int32_t version = 0;
    // By id, and in the order of the ids after Init.
    Dict<int32_t, Shared<IslandSelectBuildingInfo>> data = Dict<int32_t, Shared<IslandSelectBuildingInfo>>::Empty();
    // The designs that an item pays; made by Init.
    Dict<int32_t, List<int32_t>> RequiredMaterialForBuildingDict = Dict<int32_t, List<int32_t>>::Empty();

    void Init();
    static Shared<IslandSelectBuildingData> Deserialize(ByteView bytes); // ready for use
    Shared<IslandSelectBuildingInfo> GetInfoFromMasterId(int32_t masterId) const { return data.Get(masterId); }
    // The designs for a place, as far as the player owns them or, with the check, could buy them.
    using Infos = List<Shared<IslandSelectBuildingInfo>>;
    Infos GetInfosFromSectionIdAndSelection(int32_t sectionId, int32_t selection, bool isCostCheck) const;
    // Those of the design's whole section that the player owns or could buy; absent when there is no such design.
    Infos GetSectionInfosFromMasterId(int32_t masterId) const;
    // Of two designs with the same number the last one counts.
    Shared<IslandSelectBuildingInfo> GetInfoFromSectionIdAndSelectionAndChoiceId(int32_t sectionId, int32_t selection,
                                                                                 int32_t choiceId) const;
    int32_t GetSectionInfoNum(int32_t sectionId, int32_t selection) const;
    Text GetTemplateKey(int32_t sectionId, int32_t selection, int32_t choiceId, int32_t partIndex) const;
    // Whether the player lacks a design that this material pays, in a section that is restored.
    bool IsRequiredMaterialYet(int32_t itemId) const;
    DESCRIBED(IslandSelectBuildingData);
};
