#pragma once

#include "engine/values/Set.h"
#include "save/SaveSection.h"

struct MissionDatas;

namespace Data::User {

// The player's progress in missions, by group, and in achievements. Nothing here saves; callers save the section. Times
// are Unix seconds.
class MissionSaves : public SaveSection {
public:
    class MissionSave {
    public:
        ENUM(MISSIONSTATUS, int32_t, NOTCLEAR, CLEAR, CLOSE); // CLOSE once the player has received the reward

        int32_t Value0() const { return m_Value; }
        void SetValue(int32_t value);
        void AddValue(int32_t adder) { SetValue(m_Value + adder); }
        void IncValue() { AddValue(1); }
        void IncValueGroup(int32_t groupID); // only if the mission belongs to that group

        MISSIONSTATUS Status() const;
        void SetStatus(MISSIONSTATUS status);
        bool IsClear() const { return Status() != MISSIONSTATUS::NOTCLEAR; }
        bool IsClosed() const { return Status() == MISSIONSTATUS::CLOSE; }
        bool IsNeedClosed() const { return Status() == MISSIONSTATUS::CLEAR; } // the player can receive the reward
        void ResetProgress();

        bool watchedOpenEffect() const { return Is(WatchedOpenEffect); }
        void SetwatchedOpenEffect(bool value) { Set(WatchedOpenEffect, value); }
        // These tell whether the analytics were told that a third, and two thirds, are done.
        bool CheckedProgressLevel1() const { return Is(checked_progresslevel1); }
        bool CheckedProgressLevel2() const { return Is(checked_progresslevel2); }
        void SetCheckedProgressLevel1(bool value) { Set(checked_progresslevel1, value); }
        void SetCheckedProgressLevel2(bool value) { Set(checked_progresslevel2, value); }
        bool NeedServerSave() const { return Is(NeedServerSaves); } // true if it was ever changed

    private:
        friend class MissionSaves;
        enum FlagBit : uint8_t {
            NeedServerSaves = 1,
            StatusClear = 2,
            StatusClose = 4,
            WatchedOpenEffect = 8,
            checked_progresslevel1 = 16,
            checked_progresslevel2 = 32,
        };

        bool Is(FlagBit flag) const { return m_Flags & flag; }
        void Set(uint8_t flags, bool value) { m_Flags = value ? m_Flags | flags : m_Flags & ~flags; }

        int32_t m_Value = 0;
        uint8_t m_Flags = 0;
        int32_t m_MissionId = 0; // not stored
        DESCRIBED(MissionSave);
    };

    struct MissionGroupSave {
        List<int32_t> mCurrentMissionIdList = List<int32_t>::Empty(); // the current ones
        Dict<int32_t, Shared<MissionSave>> mMissionSaveDict = Dict<int32_t, Shared<MissionSave>>::Empty();
        int64_t DailyExpireTime = 0;    // when the missions of the day end
        int64_t mLoginExpireTime = 0;   // unused, but part of the stored form
        int32_t mNeedKeyNum = 0;        // keys that are missing to open the treasure box
        int32_t mTreasureBoxKeyNum = 0; // keys that it needs in total

        int64_t DailyStartTime() const; // 0 if there is no end
        void RegisterMissionId(int32_t missionid) { mCurrentMissionIdList.Add(missionid); }
        bool IsCurrentMissionId(int32_t missionid) const { return mCurrentMissionIdList.Contains(missionid); }

        void AfterRead();
        DESCRIBED(MissionGroupSave);
    };

    Dict<int32_t, Shared<MissionGroupSave>> mMissionGroupSaveDict = Dict<int32_t, Shared<MissionGroupSave>>::Empty();
    int64_t InAppAchivementLastLoginTime = 0; // the last log-in that was counted for the achievements

    Shared<MissionGroupSave> GetMissionGroupSave(int32_t groupid, bool create);
    void RemoveMissionGroupSave(int32_t groupid) { mMissionGroupSaveDict.Remove(groupid); }
    // Returns the mission's save, which is created if necessary, like its group.
    Shared<MissionSave> GetMissionSave(int32_t missionid);
    void RemoveMissionSave(int32_t missionid);
    MissionSave::MISSIONSTATUS GetMissionStatus(int32_t mid) { return GetMissionSave(mid)->Status(); }
    bool IsMissionClear(int32_t mid) { return GetMissionSave(mid)->IsClear(); }
    bool IsMissionClosed(int32_t mid) { return GetMissionSave(mid)->IsClosed(); }
    int32_t GetMissionClearCount(const MissionDatas& mdatas);
    int32_t GetMissionCloseCount(const MissionDatas& mdatas);

    // Achievements have levels, each with a reward.
    void SetInAppAchievementProgress(int32_t achievementTypeId, int32_t progress);
    int32_t GetInAppAchievementProgress(int32_t achievementTypeId) const;
    void SetInAppAchievementRecievedPresent(int32_t achievementTypeId, int32_t achievementId);

    Dict<int32_t, int32_t> InAppAchivementProgressDict = Dict<int32_t, int32_t>::Empty();
    Dict<int32_t, Set<int32_t>> InAppAchivementRecievedPresentDict = Dict<int32_t, Set<int32_t>>::Empty();

    void AfterRead();

private:
    DESCRIBED(MissionSaves);
};

} // namespace Data::User
