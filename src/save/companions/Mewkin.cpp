#include "save/companions/Mewkin.h"

#include "save/IdList.h"
#include "save/MakeMissing.h"

namespace Data::User {

DESCRIBE(Mewkin, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mFileCheckFlag), FIELD(PossessionMewkinIdList),
         FIELD(GetEventMewkinIdList), FIELD(MewkinCompleteRewardGroupInfoList), FIELD(RecruitNextChangeTime),
         FIELD(RecruitRandomList), FIELD(PickupList), FIELD(IsDeparture), FIELD(ExpeditionReturningTime),
         FIELD(ExpeditionRewardRareRandomList), FIELD(ExpeditionPointItemInventoryDic), FIELD(ExpeditionPointItemDic),
         FIELD(ExpeditionRewardItemDic), FIELD(IsPerformanceDeparture), FIELD(RewardId), FIELD(ExpeditionPoint),
         FIELD(MewkinContactedIdList));

void Mewkin::AfterRead() {
    MakeMissing(PossessionMewkinIdList, GetEventMewkinIdList, MewkinCompleteRewardGroupInfoList, RecruitRandomList,
                PickupList, ExpeditionRewardRareRandomList, MewkinContactedIdList);
}

bool Mewkin::AddPossessionMewkinIdList(int32_t id, bool isGetEvent) {
    if (!AddId(PossessionMewkinIdList, id)) return false;
    if (isGetEvent) AddGetEventMewkinIdList(id);
    return true;
}

int32_t Mewkin::GetLastPossesionMewkinId() const { return LastId(PossessionMewkinIdList); }

bool Mewkin::AddGetEventMewkinIdList(int32_t id) { return AddId(GetEventMewkinIdList, id); }
bool Mewkin::AddMewkinCompleteRewardGroupInfoList(int32_t id) { return AddId(MewkinCompleteRewardGroupInfoList, id); }
bool Mewkin::AddMewkinContactedIdList(int32_t id) { return AddId(MewkinContactedIdList, id); }

} // namespace Data::User
