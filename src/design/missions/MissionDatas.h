#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// A group of missions. Some groups have a treasure box, which is opened with keys from the missions.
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
        bool valid = false; // available from the start
        int32_t id = 0;
        int32_t orderid = 0; // position in the group
        int32_t priorityid = 0;
        int32_t uitype = 0;   // not used
        int32_t unlockid = 0; // not used
        // The stages that count. 0: all; 1: normal stages; 2: sub-quests; 3: normal stages and events.
        int32_t stagetype = 0;
        int32_t rewardkeynum = 0;
        Shared<RewardData> reward = New<RewardData>();
        Shared<RewardData> insteadreward = New<RewardData>(); // the reward for players who own the other one already
        int32_t kind = 0;                                     // a Define::Mission::KIND
        List<int32_t> values = {0, 0, 0};                     // the first one is the required number
        // Set by Initialize; null after the group has been destroyed.
        const MissionDatas* groupData = nullptr;

        MissionType GetMissionType() const;
        bool IsMissionValidTime(DateTime now) const { return !groupData || groupData->IsMissionValidTime(now); }
        DateTime validtime_start() const { return groupData ? groupData->validtime_start : DateTime::Min; }
        DateTime validtime_end() const { return groupData ? groupData->validtime_end : DateTime::Min; }
        DESCRIBED(MissionData);
    };

    int32_t groupid = 0;
    int32_t version = 0;
    Text KeyName;
    int32_t groupPriorityId = 0; // not used
    Shared<TreasureBoxData> treasurebox = New<TreasureBoxData>();
    Dict<int32_t, Shared<MissionData>> datas = Dict<int32_t, Shared<MissionData>>::Empty();

    // The period, which must be set by the code that reads the group. If either time isn't set, the group is always
    // valid.
    DateTime validtime_start = DateTime::Min;
    DateTime validtime_end = DateTime::Max;

    ~MissionDatas();
    // Adds all valid missions to the player's list for this group, unless the list has some already.
    void Initialize(List<int32_t>& currentMissions);
    Text LocalizedName() const;
    bool IsMissionValidTime(DateTime now) const;
    MissionType GetMissionType() const { return static_cast<MissionType>(groupid / 1000); }
    DESCRIBED(MissionDatas);
};
