#pragma once

#include "design/DesignTable.h"

// Short series of stages with stories and a reward: those of the island's sections, and tours.
struct SubQuestData : DesignTable<SubQuestData> {
    static constexpr int32_t MaterialTourID = 100000; // the first id of tours

    struct Item {
        int32_t rewarditemid = 0;
        int32_t rewarditemnum = 0;
        int32_t rewardrate = 0; // weight in the draw
        DESCRIBED(Item);
    };

    struct Set {
        ENUM(SubQuestType, int32_t, Normal, MaterialTour, MonsterTour, LimitedTour);

        int32_t setid = 0;
        int32_t sectionid = 0;
        int32_t groupindex = 0; // position in the section's series
        int32_t iconid = 0;     // id of a companion
        Text titlekey;
        Text subtitlekey;
        Text releasekey; // key of the island's step that unlocks it; for tours the number of a stage
        // Story ids. Below 0 for none; for the introduction, 0 also means none.
        int32_t introductionstoryid = 0;
        int32_t startstoryid = 0;
        int32_t endstoryid = 0;
        List<int32_t> stageidlist;
        Text iconimagename;
        int32_t tourtype = 0; // a SubQuestType; only LimitedTour makes a difference
        int32_t limitnum = 0; // plays per day, for limited tours
        int32_t sortid = 0;
        List<Shared<Item>> itemlist; // the first one is the main reward
        Text rewardkey;

        bool IsTour() const { return setid >= MaterialTourID; }
        SubQuestType type() const;
        // Returns the analytics' number: 1 for the island's sub-quests, 2 and 3 for tours whose icon is or isn't a
        // stage.
        int32_t GetActionLogSubQuestType() const;
        DESCRIBED(Set);
    };

    int32_t version = 0;
    List<Shared<Set>> setlist;

    // By the condition that unlocks them. Made by Initialize.
    Dict<Text, Shared<Set>> SetListReleaseCondition = Dict<Text, Shared<Set>>::Empty();
    Dict<int32_t, List<Shared<Set>>> MaterialTourSetListReleaseCondition = Dict<int32_t, List<Shared<Set>>>::Empty();

    void Initialize();

    // These return null if there is no such set.
    Shared<Set> GetSubQuestSet(int32_t setid) const;
    Shared<Set> GetSubQuestSet(int32_t sectionId, int32_t groupIndex) const;
    Shared<Set> GetSubQuestSetFromStageId(int32_t stageid) const;
    Shared<Set> GetReleaseSubQuest(const Text& releaseKey) const;
    List<Shared<Set>> GetReleaseMaterialTour(int32_t releaseId) const;
    // These return the tour whose main reward is this material, except for limited tours, and all tours that are
    // unlocked together with it.
    Shared<Set> GetMaterialTourSet(int32_t materialID) const;
    List<Shared<Set>> GetReleaseMaterialTourFromMaterialID(int32_t materialId) const;

    int32_t GetActionLogQuestIdFromStageId(int32_t stageid) const; // -1 for a stage that belongs to no set
    bool IsLimitedTour(int32_t stageId) const;

    Shared<Item> GetItem(int32_t setid) const; // returns the main reward
    Shared<Item> GetItemLottery(int32_t setid) const;
    DESCRIBED(SubQuestData);
};
