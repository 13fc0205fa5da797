#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// A group of missions. Some groups have a treasure box, which opens with keys from the missions.
struct MissionDatas {
    ENUM(MissionType, int32_t, Daily = 1, Collaboration);

    struct RewardData {
        int32_t itemid = 0;
        int32_t num = 0;
        DESCRIBED(RewardData);
    };

    struct TreasureBoxData {
        int32_t needkeynum = 0;
        List<Shared<RewardData>> rewards = List<Shared<RewardData>>::Empty();
        DESCRIBED(TreasureBoxData);
    };

    struct MissionData {
        bool valid = false; // offered from the start
        int32_t id = 0;
        int32_t orderid = 0; // within its group
        int32_t priorityid = 0;
        int32_t uitype = 0;
        int32_t unlockid = 0;
        // Stages that count. 0: all, 1: those of the city, 2: of sub-quests, 3: as 1, and those of events.
        int32_t stagetype = 0;
        int32_t rewardkeynum = 0;
        Shared<RewardData> reward = New<RewardData>();
        Shared<RewardData> insteadreward = New<RewardData>(); // for players who have the other one already
        int32_t kind = 0;                                     // a Define::Mission::KIND
        List<int32_t> values = {0, 0, 0};                     // the first is how many it takes
        const MissionDatas* groupData = nullptr;              // set by Initialize, and none once the group is gone

        MissionType GetMissionType() const;
        bool IsMissionValidTime(DateTime now) const { return !groupData || groupData->IsMissionValidTime(now); }
        DateTime validtime_start() const { return groupData ? groupData->validtime_start : DateTime::Min; }
        DateTime validtime_end() const { return groupData ? groupData->validtime_end : DateTime::Min; }
        DESCRIBED(MissionData);
    };

    int32_t groupid = 0;
    int32_t version = 0;
    Text KeyName;
    int32_t groupPriorityId = 0;
    Shared<TreasureBoxData> treasurebox = New<TreasureBoxData>();
    Dict<int32_t, Shared<MissionData>> datas = Dict<int32_t, Shared<MissionData>>::Empty();

    // Whoever reads the group sets them. It is always valid while one of them is left as it is.
    DateTime validtime_start = DateTime::Min;
    DateTime validtime_end = DateTime::Max;

    ~MissionDatas();
    // Fills the player's list of current missions of this group with all that are valid, unless it has some.
    void Initialize(List<int32_t>& currentMissions);
    Text LocalizedName() const;
    bool IsMissionValidTime(DateTime now) const;
    MissionType GetMissionType() const { return static_cast<MissionType>(groupid / 1000); }
    DESCRIBED(MissionDatas);
};
