/*
 * Keeps the ids of the companions that the player has, has won in events or has contacted, and of
 * the reward groups completed. The Add methods pass on whether AddId took the id, so callers can
 * tell a new one from a repeated one. Nothing here saves.
 */
#include "save/companions/Mewkin.h"

#include "save/IdList.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

// The next change of recruits and the return of an expedition may lie in the future, unlike the
// time of the save, so they are marked differently.
DESCRIBE(Mewkin, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag), FIELD(PossessionMewkinIdList),
         FIELD(GetEventMewkinIdList), FIELD(MewkinCompleteRewardGroupInfoList), FIELD(RecruitNextChangeTime, Anytime),
         FIELD(RecruitRandomList), FIELD(PickupList), FIELD(IsDeparture), FIELD(ExpeditionReturningTime, Anytime),
         FIELD(ExpeditionRewardRareRandomList), FIELD(ExpeditionPointItemInventoryDic), FIELD(ExpeditionPointItemDic),
         FIELD(ExpeditionRewardItemDic), FIELD(IsPerformanceDeparture), FIELD(RewardId), FIELD(ExpeditionPoint),
         FIELD(MewkinContactedIdList));

// Companions that could once be won under the ids of cats who work on the island.
static constexpr struct {
    // The pairs are applied in turn, so a new id must not be the old id of a later pair, or it
    // would be changed twice.
    int32_t Old, Now;
} Renumbered[] = {{31, 64}, {41, 67}};

void Mewkin::AfterRead() {
    // The lists must exist before the ids in them are renumbered.
    MakeMissing(PossessionMewkinIdList, GetEventMewkinIdList, MewkinCompleteRewardGroupInfoList, RecruitRandomList,
                PickupList, ExpeditionRewardRareRandomList, MewkinContactedIdList);
    // Both lists are changed alike, so that an event companion keeps its mark under the new id. A
    // list with 31 loses it and gets 64. Since the old id is gone afterwards, reading the result
    // again changes nothing.
    for (List<int32_t>* const ids : {&PossessionMewkinIdList, &GetEventMewkinIdList})
        for (const auto& [old, now] : Renumbered)
            if (ids->Remove(old)) AddId(*ids, now);
}

bool Mewkin::AddPossessionMewkinIdList(int32_t id, bool isGetEvent) {
    if (!AddId(PossessionMewkinIdList, id)) return false;
    // Reached only for a new companion. One that the player already has isn't marked as won in an
    // event here; AddGetEventMewkinIdList does that on its own.
    if (isGetEvent) AddGetEventMewkinIdList(id);
    return true;
}

int32_t Mewkin::GetLastPossesionMewkinId() const { return LastId(PossessionMewkinIdList); }

bool Mewkin::AddGetEventMewkinIdList(int32_t id) { return AddId(GetEventMewkinIdList, id); }
bool Mewkin::AddMewkinCompleteRewardGroupInfoList(int32_t id) { return AddId(MewkinCompleteRewardGroupInfoList, id); }
bool Mewkin::AddMewkinContactedIdList(int32_t id) { return AddId(MewkinContactedIdList, id); }

} // namespace Data::User
