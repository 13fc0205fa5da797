/*
 * Links missions to their group, fills the player's list of missions and checks the group's
 * period. Initialize stores the group's address in each mission, so the group must stay where it
 * is until its destructor removes the links.
 */
#include "design/missions/MissionDatas.h"

#include "core/hooks/TextHooks.h"
#include "design/missions/MissionIDHelper.h"

DESCRIBE(MissionDatas::RewardData, FIELD(itemid), FIELD(num));
DESCRIBE(MissionDatas::TreasureBoxData, FIELD(needkeynum), FIELD(rewards));
DESCRIBE(MissionDatas::MissionData, FIELD(valid), FIELD(id), FIELD(orderid), FIELD(priorityid), FIELD(uitype),
         FIELD(unlockid), FIELD(stagetype), FIELD(rewardkeynum), FIELD(reward), FIELD(insteadreward), FIELD(kind),
         FIELD(values));
DESCRIBE(MissionDatas, FIELD(groupid), FIELD(version), FIELD(KeyName), FIELD(groupPriorityId), FIELD(treasurebox),
         FIELD(datas));

MissionDatas::MissionType MissionDatas::MissionData::GetMissionType() const {
    return static_cast<MissionType>(MissionIDHelper::GetMissionType(id));
}

MissionDatas::~MissionDatas() {
    for (const auto& [id, mission] : datas) {
        // Missions are shared and can outlive the group. One that another group has taken over
        // since keeps its link.
        if (mission && mission->groupData == this) mission->groupData = nullptr;
    }
}

void MissionDatas::Initialize(List<int32_t>& currentMissions) {
    // Read before the loop, because the first mission added would make the list look used.
    const bool isNew = currentMissions.IsEmpty();
    for (const auto& [id, mission] : datas) {
        mission->groupData = this;
        if (isNew && mission->valid) currentMissions.Add(mission->id);
    }
}

Text MissionDatas::LocalizedName() const { return TextHooks::GetWording(KeyName); }

bool MissionDatas::IsMissionValidTime(DateTime now) const {
    // Both ends of the period are included.
    const bool isBounded = validtime_start != DateTime::Min && validtime_end != DateTime::Max;
    return !isBounded || (validtime_start <= now && now <= validtime_end);
}
