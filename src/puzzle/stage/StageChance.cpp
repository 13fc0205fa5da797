/*
 * Draws, keeps and expires the bonus prize of a stage. The prize lives in the player's save, one
 * for ordinary play and one for the master quest, and Current() picks between them by the stage
 * context. Settle() draws a new prize, confirms the one that is waiting, or strikes it out by
 * setting Id to -1; it saves after a draw or a strike. PromisedToBeginners() goes its own way and
 * reads the tables without touching the save.
 */
#include "puzzle/stage/StageChance.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/items/ItemConversion.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/island/Island.h"
#include "session/StageContext.h"

namespace StageChance {
namespace {

using MewkinRow = PuzzleRewardLotteryData::MewkinRewardGroupData;
using ItemRow = PuzzleRewardLotteryData::ItemRewardGroupData;
using Define::Item::BonusChanceType;

Data::UserData& Save() { return *Data::UserData::Instance(); }

bool IsDress(int32_t item) { return item >= 100000 && item <= 199999; }

// True if the player could win this prize now.
bool IsFree(const MewkinRow& row) {
    const Shared<IslandData> island = GetTables().IslandMasterData;
    if (!island || !Save().mIsland->IsPassedProgressId(island->GetProgressIdFromObjectName(row.releaseprogressid)))
        return false;
    // The prize is already offered in the other quest.
    const Prize& other = GetStageContext().IsMasterQuestStage ? *Save().mItem->NormalQuestLotteryItemData
                                                              : *Save().mItem->MasterQuestLotteryItemData;
    if (other.IsLottery && other.ChanceType == row.type && other.Id == row.id) return false;
    switch (static_cast<MewkinRow::Type>(row.type)) {
        case MewkinRow::Type::Mewkin: return !Save().mMewkin->IsPossesionMewkin(row.id);
        case MewkinRow::Type::EnvironmentBiology: return !Save().EnvironmentBiology->IsPossesion(row.id);
        default: return false;
    }
}
bool IsFree(const ItemRow& row) { return !IsDress(row.itemid) || !Save().mItem->HasDressUpItem(row.itemid); }

// Adds the weights of the available rows to sum, and draws one by weight. If sum isn't 0 before, the result may be
// null.
template <class Row>
Shared<Row> Draw(const List<Shared<Row>>& rows, int32_t& sum) {
    // Rows that can't be won drop out with their weight, so the others become more likely.
    List<Shared<Row>> free;
    for (const auto& row : rows) {
        if (!IsFree(*row)) continue;
        free.Add(row);
        sum += row->probability;
    }
    if (free.IsEmpty()) return nullptr;
    // With weights 30, 50 and 20 and a draw of 60, left goes to 30 and then to -20, which picks
    // the second row.
    int32_t left = sum > 0 ? Random::Range(0, sum) : 0;
    for (const auto& row : free)
        if ((left -= row->probability) < 0) return row;
    return nullptr;
}

void Draw(Prize& prize) {
    const Shared<PuzzleRewardLotteryData> table = GetTables().PuzzleRewardLotteryMasterData;
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    // Set before the tables are checked: even a draw that finds nothing counts as done, with Id -1
    // for no prize.
    prize = {.ChanceType = static_cast<int32_t>(BonusChanceType::Bonus), .Id = -1, .IsLottery = true};
    if (!table || !stage) return;
    int32_t sum = 0;
    const auto guest = Draw(table->GetMewkinRewardGroupList(stage->mewkinlotterygroup), sum);
    if (guest) {
        prize.Id = guest->id;
        prize.Num = 1;
        // A guest row without a positive id is a blank, and the items get their turn. The guests'
        // weights stay in sum, so with 400 from guests and 600 from items, a draw of 600 or more
        // yields no item.
        if (guest->id > 0) {
            prize.ChanceType = guest->type;
            return;
        }
    }
    if (const auto item = Draw(table->GetItemRewardGroupList(stage->itemlotterygroup), sum)) {
        prize.Id = item->itemid;
        prize.Num = item->itemnum;
    }
}

} // namespace

Prize& Current() {
    const Data::User::Item& items = *Save().mItem;
    return GetStageContext().IsMasterQuestStage ? *items.MasterQuestLotteryItemData : *items.NormalQuestLotteryItemData;
}

Prize PromisedToBeginners() {
    constexpr int32_t Certain = 10000;
    const StageContext& stage = GetStageContext();
    const Shared<PuzzleRewardLotteryData> table = GetTables().PuzzleRewardLotteryMasterData;
    if (!stage.IsBeginnerEventStage() || !table || !stage.mPuzzleStage) return {};
    const auto group = table->GetItemRewardGroupList(stage.mPuzzleStage->itemlotterygroup);
    // Only a group with a single, certain row makes a promise; otherwise the prize stays empty.
    if (group.Count() != 1 || group[0]->probability != Certain) return {};
    const auto given = ItemHelper::GetConversionItem(group[0]->itemid, group[0]->itemnum).Item;
    return {.ChanceType = static_cast<int32_t>(BonusChanceType::Bonus), .Id = given.Id, .Num = given.Num};
}

State Settle() {
    Prize& prize = Current();
    const int32_t stage = GetStageContext().mStage ? GetStageContext().mStage->displayid : 0;
    if (!prize.IsLottery && prize.StageID != stage) {
        Draw(prize);
        // Draw() replaces the whole prize, so the stage has to be noted afterwards.
        prize.StageID = stage;
        Save().SaveItemData();
        return prize.Id > 0 ? State::Drawn : State::None;
    }
    // A drawn prize holds while PlayNum is 0 and the stage is the same; otherwise it is struck out
    // below.
    if (prize.PlayNum == 0 && prize.StageID == stage && prize.IsLottery && prize.Id >= 0)
        return prize.Id > 0 ? State::Known : State::None;
    prize.Id = -1;
    Save().SaveItemData();
    return State::None;
}

} // namespace StageChance
