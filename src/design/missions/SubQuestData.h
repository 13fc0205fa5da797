#pragma once

#include "design/DesignTable.h"

// Short chains of stages with stories and a reward: those of the island's sections, and tours.
struct SubQuestData : DesignTable<SubQuestData> {
    static constexpr int32_t MaterialTourID = 100000; // tours have ids from here on

    struct Item {
        int32_t rewarditemid = 0;
        int32_t rewarditemnum = 0;
        int32_t rewardrate = 0; // the higher, the more often it is drawn
        DESCRIBED(Item);
    };

    struct Set {
        ENUM(SubQuestType, int32_t, Normal, MaterialTour, MonsterTour, LimitedTour);

        int32_t setid = 0;
        int32_t sectionid = 0;
        int32_t groupindex = 0; // its place in the section's chain
        int32_t iconid = 0;     // a companion
        Text titlekey;
        Text subtitlekey;
        Text releasekey; // the step of the island's progress that opens it; a number for tours
        // Stories. Below 0 there is none; the one at the start may not be 0 either.
        int32_t introductionstoryid = 0;
        int32_t startstoryid = 0;
        int32_t endstoryid = 0;
        List<int32_t> stageidlist;
        Text iconimagename;
        int32_t tourtype = 0; // a SubQuestType; only LimitedTour counts
        int32_t limitnum = 0; // plays a day, for limited tours
        int32_t sortid = 0;
        List<Shared<Item>> itemlist; // the first is the main reward
        Text rewardkey;

        bool IsTour() const { return setid >= MaterialTourID; }
        SubQuestType type() const;
        // 1 for the island's, 2 and 3 for tours with and without a stage as their icon.
        int32_t GetActionLogSubQuestType() const;
        DESCRIBED(Set);
    };

    int32_t version = 0;
    List<Shared<Set>> setlist;

    // By what opens them. Made by Initialize.
    Dict<Text, Shared<Set>> SetListReleaseCondition = Dict<Text, Shared<Set>>::Empty();
    Dict<int32_t, List<Shared<Set>>> MaterialTourSetListReleaseCondition = Dict<int32_t, List<Shared<Set>>>::Empty();

    void Initialize();

    // All answer none, or an absent list, when there is no such set.
    Shared<Set> GetSubQuestSet(int32_t setid) const;
    Shared<Set> GetSubQuestSet(int32_t sectionId, int32_t groupIndex) const;
    Shared<Set> GetSubQuestSetFromStageId(int32_t stageid) const;
    Shared<Set> GetReleaseSubQuest(const Text& releaseKey) const;
    List<Shared<Set>> GetReleaseMaterialTour(int32_t releaseId) const;
    // The tour whose main reward is this material, and all that open together with it.
    Shared<Set> GetMaterialTourSet(int32_t materialID) const;
    List<Shared<Set>> GetReleaseMaterialTourFromMaterialID(int32_t materialId) const;

    int32_t GetActionLogQuestIdFromStageId(int32_t stageid) const; // -1 for a stage of no set
    bool IsLimitedTour(int32_t stageId) const;

    Shared<Item> GetItem(int32_t setid) const; // the main reward
    Shared<Item> GetItemLottery(int32_t setid) const;
    DESCRIBED(SubQuestData);
};
