/*
 * Draws the list of stages for the master quest from main stages that the player has won, and
 * steps through it. SetupMasterQuestDataList groups the stages by background and deals them out in
 * rounds, so that neighbouring quests look alike. SetNextStage then moves the table index, which
 * starts again at the end of the list, and the quest id, which keeps counting. The getters of
 * Player read the list through StageAt.
 */
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "engine/values/Random.h"
#include "puzzle/PuzzleUtil.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"

// The stages of the master quest.
namespace Data::User {
namespace {

constexpr int32_t RoundLength = 5;

// The stages with the same background. All stages of a round have the same one.
struct Background {
    List<int32_t> Plain, Materials;
};

bool GivesMaterials(const PuzzleStage& puzzle) {
    return puzzle.rewarddatas.Find([](const Shared<PuzzleStage::RewardData>& reward) {
        return reward && ItemHelper::IsIslandMaterialItem(reward->itemid);
    });
}

// Returns the backgrounds with enough stages for a round. Their stages are shuffled.
List<Background> FindBackgrounds(int32_t maxNumber) {
    Dict<int32_t, List<int32_t>> plain, materials;
    if (const Shared<StageDatas> table = GetTables().mCurrentCityStageDatas) {
        for (const auto& [id, stage] : table->stages) {
            const Shared<PuzzleStage> puzzle = table->GetPuzzleStage(id);
            if (!puzzle || puzzle->masterquestexclusion == 1 || stage->displayid > maxNumber) continue;
            const auto result = UserData::Instance()->mStages->GetPuzzleStageSave(id);
            if (result && result->IsClear())
                (GivesMaterials(*puzzle) ? materials : plain).GetOrAdd(puzzle->bgid).Add(id);
        }
    }
    List<Background> backgrounds;
    // A round needs one background with both kinds of stages. A background without any materials
    // stage is left out, however many plain ones it has.
    for (const auto& [id, stages] : plain)
        if (materials.Contains(id) && stages.Count() >= RoundLength)
            backgrounds.Add({PuzzleUtil::Shuffle(stages), PuzzleUtil::Shuffle(materials[id])});
    return backgrounds;
}

// The list must not be empty. SetupMasterQuestDataList ensures this by checking both lists before
// each round.
int32_t TakeFirst(List<int32_t>& stages) {
    const int32_t first = stages.First();
    stages.RemoveAt(0);
    return first;
}

} // namespace

void Player::MasterQuestData::SetupMasterQuestDataList() {
    CurrentMasterQuestTableIndex = 0;
    MasterQuestStageIdDataList = List<int32_t>::Empty();
    List<Background> backgrounds = FindBackgrounds(MaxStageID);
    while (!backgrounds.IsEmpty()) {
        const int32_t index = Random::Range(0, backgrounds.Count());
        // These are references, so each stage taken below also leaves the background and can't be
        // drawn twice.
        auto& [plain, materials] = backgrounds[index];
        // With 12 plain and 3 materials stages, two full rounds leave 4 plain ones, and the
        // background is dropped. Each round uses up a materials stage, so the loop ends.
        if (plain.Count() < RoundLength || materials.IsEmpty()) {
            backgrounds.RemoveAt(index);
            continue;
        }
        // The quest id is included because the list may be drawn in the middle of a round. With id
        // 3 and an empty list, 0 + 3 + 1 is 4, so one plain stage is added; then 1 + 3 + 1 is 5,
        // and the materials stage follows.
        const auto isMaterialsTurn = [&] {
            return (MasterQuestStageIdDataList.Count() + CurrentMasterQuestID + 1) % RoundLength == 0;
        };
        while (!isMaterialsTurn()) MasterQuestStageIdDataList.Add(TakeFirst(plain));
        MasterQuestStageIdDataList.Add(TakeFirst(materials));
    }

    const Shared<UserData> data = UserData::Instance();
    Item::LotteryItemData& prize = *data->mItem->MasterQuestLotteryItemData;
    // The new value is built before the assignment, so ChanceType is kept while the fields that
    // aren't named return to their defaults.
    prize = {.ChanceType = prize.ChanceType, .Id = -1, .StageID = -1};
    data->SaveItemData();
}

int32_t Player::MasterQuestData::StageAt(int32_t index) const {
    const List<int32_t>& stages = MasterQuestStageIdDataList;
    if (stages.IsEmpty()) return 0;
    return stages[index >= 0 && index < stages.Count() ? index : 0];
}

void Player::MasterQuestData::SetNextStage() {
    ++CurrentMasterQuestID;
    // With 10 stages, index 9 is followed by 0. An empty list also leaves the index at 0.
    if (++CurrentMasterQuestTableIndex >= MasterQuestStageIdDataList.Count()) CurrentMasterQuestTableIndex = 0;
}

int32_t Player::GetMasterQuestStageId() const {
    return MasterQuestSaveData->StageAt(MasterQuestSaveData->CurrentMasterQuestTableIndex);
}
int32_t Player::GetNextMasterQuestStageId() const {
    // After the last stage this index is out of range, and StageAt then returns the first stage,
    // which is where SetNextStage goes too.
    return MasterQuestSaveData->StageAt(MasterQuestSaveData->CurrentMasterQuestTableIndex + 1);
}

} // namespace Data::User
