#pragma once

#include "save/SaveSection.h"

namespace Data::User {

// The companion cats that the player owns or has met. Nothing here saves; callers save the section.
class Mewkin : public SaveSection {
public:
    List<int32_t> PossessionMewkinIdList = List<int32_t>::Empty(); // oldest first
    List<int32_t> GetEventMewkinIdList = List<int32_t>::Empty();   // owned, but not introduced to the player yet
    List<int32_t> MewkinCompleteRewardGroupInfoList = List<int32_t>::Empty();
    int64_t RecruitNextChangeTime = 0;
    List<int32_t> RecruitRandomList = List<int32_t>::Empty();
    List<int32_t> PickupList = List<int32_t>::Empty();
    bool IsUpdateRandomList = false;
    bool IsDeparture = false;
    int64_t ExpeditionReturningTime = 0; // as DateTime::ToBinary returns it, in UTC
    List<int32_t> ExpeditionRewardRareRandomList = List<int32_t>::Empty();
    Dict<int32_t, int32_t> ExpeditionPointItemInventoryDic;
    Dict<int32_t, int32_t> ExpeditionPointItemDic;
    Dict<int32_t, int32_t> ExpeditionRewardItemDic;
    bool IsPerformanceDeparture = false;
    int32_t RewardId = 0;
    int32_t ExpeditionPoint = 0;
    List<int32_t> MewkinContactedIdList = List<int32_t>::Empty();

    // Returns false if the player owns it already. With isGetEvent the home introduces the companion.
    bool AddPossessionMewkinIdList(int32_t id, bool isGetEvent);
    bool RemovePossessionMewkinIdList(int32_t id) { return PossessionMewkinIdList.Remove(id); }
    void ClearPossessionMewkinIdList() { PossessionMewkinIdList.Clear(); }
    bool IsPossesionMewkin(int32_t id) const { return PossessionMewkinIdList.Contains(id); }
    int32_t GetLastPossesionMewkinId() const; // -1 for none

    bool AddGetEventMewkinIdList(int32_t id);
    bool RemoveGetEventMewkinIdList(int32_t id) { return GetEventMewkinIdList.Remove(id); }

    // Notes that the player has the reward for this group of the picture book. Returns false if that was known.
    bool AddMewkinCompleteRewardGroupInfoList(int32_t id);
    bool IsReceivedCompleteRewardGroup(int32_t id) const { return MewkinCompleteRewardGroupInfoList.Contains(id); }

    // Companions that the player has touched.
    bool AddMewkinContactedIdList(int32_t id);
    bool RemoveMewkinContactedIdList(int32_t id) { return MewkinContactedIdList.Remove(id); }
    bool IsContactedMewkin(int32_t id) const { return MewkinContactedIdList.Contains(id); }

    void AfterRead();

private:
    DESCRIBED(Mewkin);
};

} // namespace Data::User
