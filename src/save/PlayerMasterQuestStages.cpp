/*
 * Walks through a list of stages in a circle, with an index that marks the current one.
 */
#include "save/PlayerMasterQuestData.h"

// The row of stages of the master quest.
namespace Data::User {

// An index outside the list gives the first stage, so the index + 1 of GetNextMasterQuestStageId
// wraps around at the end. An empty list gives 0.
int32_t Player::MasterQuestData::StageAt(int32_t index) const {
    const List<int32_t>& stages = MasterQuestStageIdDataList;
    if (stages.IsEmpty()) return 0;
    return stages[index >= 0 && index < stages.Count() ? index : 0];
}

void Player::MasterQuestData::SetNextStage() {
    ++CurrentMasterQuestID;
    // With three stages, index 2 becomes 3 and returns to 0, while CurrentMasterQuestID keeps
    // counting.
    if (++CurrentMasterQuestTableIndex >= MasterQuestStageIdDataList.Count()) CurrentMasterQuestTableIndex = 0;
}

int32_t Player::GetMasterQuestStageId() const {
    return MasterQuestSaveData->StageAt(MasterQuestSaveData->CurrentMasterQuestTableIndex);
}
int32_t Player::GetNextMasterQuestStageId() const {
    return MasterQuestSaveData->StageAt(MasterQuestSaveData->CurrentMasterQuestTableIndex + 1);
}

} // namespace Data::User
