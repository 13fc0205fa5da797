/*
 * Pays the bonus prize of a stage, if the stage was valid for one. GiveChance() picks the source:
 * beginner event stages use the prize that StageChance promises, other event stages give nothing,
 * and the rest use the draw stored in the item save. A stored draw is blanked before Pay() hands
 * it out, so a second call finds nothing to pay. Pay() then sorts it by kind into the companions,
 * the creatures or the items.
 */
#include "analytics/EventLogs.h"
#include "core/define/Stage.h"
#include "events/ScheduleManager.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/StageRewards.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/stage/StageChance.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/Mewkin.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

// The prize of a stage's bonus chance.
namespace StageRewards {
namespace {

using Define::Item::BonusChanceType;
using Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;
using Prize = Data::User::Item::LotteryItemData;

// The two lists are read by the same index in WinEntry::OfChance(), so they must grow together.
void ShowItem(WinParamter& win, int32_t itemid, int32_t num) {
    win.bonuschance_itemids.Add(itemid);
    win.bonuschance_values.Add(num);
    Gains::Give(itemid, num);
}

void Pay(WinParamter& win, const Prize& prize) {
    // Pays nothing for an id or number below 1.
    if (prize.Id < 1 || prize.Num < 1) return;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    switch (static_cast<BonusChanceType>(prize.ChanceType)) {
        case BonusChanceType::Mewkin:
            win.mewkinchance_itemid = prize.Id;
            data->mMewkin->AddPossessionMewkinIdList(prize.Id, true);
            // Companions are added to their own list, not through Gains::Give(), so the gain is
            // noted separately. Its id is offset: prize 3 is noted as ShopMewkin + 3. The count is
            // read after the addition and includes the new one.
            return Gains::Note(static_cast<int32_t>(Id::ShopMewkin) + prize.Id,
                               data->mMewkin->PossessionMewkinIdList.Count());
        case BonusChanceType::EnvironmentBiology:
            win.environmentbiologychance_itemid = prize.Id;
            data->EnvironmentBiology->AddPossessionIdList(prize.Id);
            data->EnvironmentBiology->AddGetEventIdList(prize.Id);
            return Gains::Note(static_cast<int32_t>(Id::ShopEnvironmentBiology) + prize.Id,
                               data->EnvironmentBiology->PossessionIdList.Count());
        case BonusChanceType::Bonus: return ShowItem(win, prize.Id, prize.Num);
    }
}

void GiveBeginnerReward(WinParamter& win) {
    const Prize prize = StageChance::PromisedToBeginners();
    if (prize.Id < 1 || prize.Num < 1) return;
    ShowItem(win, prize.Id, prize.Num);
    const auto save = ScheduleManager::Instance()->mCurrentSave_BeginnerEvent();
    ActionLog::Send_receive_reward_begginer({.item_id = prize.Id,
                                             .get_num = prize.Num,
                                             .stage_index = save ? save->LastStageDispID : 0,
                                             .ev_id = Data::UserData::Instance()->mActionLogSaves->mLastEventID});
}

} // namespace

void GiveChance(WinParamter& win) {
    const StageContext& stage = GetStageContext();
    if (!stage.PuzzleMewkinChanceValidStage) return;
    // Returns for all event stages, so a draw stored for a normal stage isn't used up by them.
    if (stage.mStageType == StageType::Event) {
        if (stage.mEventType == EventType::BeginnerEvent) GiveBeginnerReward(win);
        return;
    }
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const Shared<Prize> prize =
        stage.IsMasterQuestStage ? items.MasterQuestLotteryItemData : items.NormalQuestLotteryItemData;
    if (!prize) return;
    // A copy is needed because prize points into the save, and the next lines blank it there.
    const Prize drawn = *prize;
    prize->Id = -1;
    prize->IsLottery = false;
    // The draw is already gone at this point: with a PlayNum of 2 the prize is lost, not kept for
    // another stage.
    if (drawn.IsLottery && drawn.PlayNum == 1) Pay(win, drawn); // only if the stage was won at the first try
}

} // namespace StageRewards
