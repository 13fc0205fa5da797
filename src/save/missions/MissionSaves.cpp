/*
 * Keeps each mission's value and status in a dictionary per group, and the achievements' progress
 * in dictionaries by type. A mission id leads to its group through MissionIDHelper, and
 * GetMissionSave then creates whatever is still absent on the way. Status and change marks share
 * one byte of flags, which SetValue and SetStatus update together with the data. The mission's own
 * id isn't stored, so AfterRead has to restore it from the dictionary's key.
 */
#include "save/missions/MissionSaves.h"

#include "core/define/Common.h"
#include "core/hooks/MissionHooks.h"
#include "design/missions/MissionDatas.h"
#include "design/missions/MissionIDHelper.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {
namespace {

constexpr int32_t KeysOffFirstBox = 5; // the first treasure box needs fewer keys

} // namespace

// The strings are the names in the stored form. Renaming a member is harmless as long as its
// string stays, but changing a string loses the value in existing saves.
DESCRIBE(MissionSaves::MissionSave, FIELD_AS(m_Value, "_mValue0"), FIELD_AS(m_Flags, "_mFlags"));
DESCRIBE(MissionSaves::MissionGroupSave, FIELD(mCurrentMissionIdList), FIELD(mMissionSaveDict),
         FIELD_AS(DailyExpireTime, "mExpireTime", Today), FIELD(mLoginExpireTime, Anytime), FIELD(mNeedKeyNum),
         FIELD(mTreasureBoxKeyNum));
DESCRIBE(MissionSaves, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag), FIELD(mMissionGroupSaveDict),
         FIELD(InAppAchivementProgressDict), FIELD(InAppAchivementRecievedPresentDict),
         FIELD(InAppAchivementLastLoginTime, Past));

void MissionSaves::AfterRead() {
    MakeMissing(mMissionGroupSaveDict, InAppAchivementProgressDict, InAppAchivementRecievedPresentDict);
    for (auto& [groupid, group] : mMissionGroupSaveDict) MakeMissing(group);
}

void MissionSaves::MissionGroupSave::AfterRead() {
    MakeMissing(mCurrentMissionIdList, mMissionSaveDict);
    for (auto& [missionid, mission] : mMissionSaveDict) {
        // A missing mission must be filled in before the next line writes to it. IncValueGroup
        // relies on that id to find the mission's group.
        MakeMissing(mission);
        mission->m_MissionId = missionid;
    }
}

int64_t MissionSaves::MissionGroupSave::DailyStartTime() const {
    return DailyExpireTime < 1 ? 0 : DailyExpireTime - Define::Common::DAY_TO_SECOND;
}

Shared<MissionSaves::MissionGroupSave> MissionSaves::GetMissionGroupSave(int32_t groupid, bool create) {
    // Without create, an unknown group gives null, so callers that pass false must check the
    // result.
    if (const Shared<MissionGroupSave> group = mMissionGroupSaveDict.Get(groupid); group || !create) return group;
    const auto group = New<MissionGroupSave>();
    // Both numbers start equal, as no key has been earned yet: a box that needs 20 keys starts at
    // 15. Without daily missions for the group, both stay 0.
    if (const Shared<MissionDatas> missions = MissionHooks::DailyMissions(groupid))
        group->mNeedKeyNum = group->mTreasureBoxKeyNum = missions->treasurebox->needkeynum - KeysOffFirstBox;
    return mMissionGroupSaveDict.Put(groupid, group);
}

Shared<MissionSaves::MissionSave> MissionSaves::GetMissionSave(int32_t missionid) {
    // This is a reference to the dictionary's slot, so the assignment below also stores the new
    // mission. Queries such as IsMissionClear come through here too and leave an entry behind.
    Shared<MissionSave>& mission =
        GetMissionGroupSave(MissionIDHelper::GetGroupID(missionid), true)->mMissionSaveDict.GetOrAdd(missionid);
    if (!mission) {
        mission = New<MissionSave>();
        mission->m_MissionId = missionid;
    }
    return mission;
}

void MissionSaves::RemoveMissionSave(int32_t missionid) {
    // Passing false keeps a removal from creating the group.
    if (const auto group = GetMissionGroupSave(MissionIDHelper::GetGroupID(missionid), false))
        group->mMissionSaveDict.Remove(missionid);
}

int32_t MissionSaves::GetMissionClearCount(const MissionDatas& mdatas) {
    int32_t count = 0;
    // A closed mission counts as clear too: with one CLEAR, one CLOSE and one NOTCLEAR this gives
    // 2, while GetMissionCloseCount gives 1.
    for (const auto& [id, mission] : mdatas.datas) count += IsMissionClear(mission->id);
    return count;
}

int32_t MissionSaves::GetMissionCloseCount(const MissionDatas& mdatas) {
    int32_t count = 0;
    for (const auto& [id, mission] : mdatas.datas) count += IsMissionClosed(mission->id);
    return count;
}

void MissionSaves::SetInAppAchievementProgress(int32_t achievementTypeId, int32_t progress) {
    InAppAchivementProgressDict.Put(achievementTypeId, progress);
}

int32_t MissionSaves::GetInAppAchievementProgress(int32_t achievementTypeId) const {
    return InAppAchivementProgressDict.Get(achievementTypeId);
}

void MissionSaves::SetInAppAchievementRecievedPresent(int32_t achievementTypeId, int32_t achievementId) {
    InAppAchivementRecievedPresentDict.GetOrAdd(achievementTypeId).Add(achievementId);
}

void MissionSaves::MissionSave::SetValue(int32_t value) {
    // An equal value must not mark the mission as changed for the server.
    if (value == m_Value) return;
    m_Value = value;
    Set(NeedServerSaves, true);
}

void MissionSaves::MissionSave::IncValueGroup(int32_t groupID) {
    if (groupID == MissionIDHelper::GetGroupID(m_MissionId)) IncValue();
}

MissionSaves::MissionSave::MISSIONSTATUS MissionSaves::MissionSave::Status() const {
    // CLOSE is tested first because a closed mission has both bits set.
    return Is(StatusClose) ? MISSIONSTATUS::CLOSE : Is(StatusClear) ? MISSIONSTATUS::CLEAR : MISSIONSTATUS::NOTCLEAR;
}

void MissionSaves::MissionSave::SetStatus(MISSIONSTATUS status) {
    const uint8_t before = m_Flags;
    switch (status) {
        case MISSIONSTATUS::CLEAR: Set(StatusClear, true); break;
        case MISSIONSTATUS::CLOSE: Set(StatusClear | StatusClose, true); break;
        default: Set(StatusClear | StatusClose, false); break;
    }
    // The comparison covers the whole byte: going from 0 to CLEAR gives 2, then 3 with the mark.
    // Setting CLEAR again leaves 3 and marks nothing new.
    if (m_Flags != before) Set(NeedServerSaves, true);
}

void MissionSaves::MissionSave::ResetProgress() {
    // Only the status and the value go back; the opening effect and the two analytics marks keep
    // their state.
    SetStatus(MISSIONSTATUS::NOTCLEAR);
    SetValue(0);
}

} // namespace Data::User
