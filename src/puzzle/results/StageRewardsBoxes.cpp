#include "analytics/IslandLogs.h"
#include "analytics/ItemLogs.h"
#include "analytics/PuzzleLogs.h"
#include "app/StageContext.h"
#include "core/DateTimeUtil.h"
#include "core/ItemGetLog.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "design/island/IslandTapEventData.h"
#include "design/island/IslandTapEventRewardData.h"
#include "design/shop/ShopItemDatas.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/StageRewards.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

// What fills with each stage, and the places of the island that a monster holds.
namespace StageRewards {
namespace {

using Define::ActionLog::GET_SPOT;
using Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;
using BoxData = ShopItemDatas::BoxData;

Data::UserData& Save() { return *Data::UserData::Instance(); }

bool HasJewelBox() {
    return FunctionReleaseManager::Instance()->IsReleaseFunction(FunctionReleaseManager::eFunction::Cashbox);
}

Shared<BoxData> FindBox(ShopItemDatas::JemBoxType type) {
    const Shared<ShopItemDatas> shop = GetTables().mShopItemDatas;
    return shop ? shop->GetBoxData(type) : nullptr;
}

// As much as a stage gives and the box has room for.
int32_t Fill(Id item, const BoxData& box) {
    const int32_t added = std::min(box.addperstage, box.maxsaving - Save().mItem->GetItemInventry(item));
    if (added < 1) return 0;
    Gains::Give(item, added);
    return added;
}

template <class Record>
Record Describe(int32_t held, const BoxData& box) {
    const Data::User::ActiionLogSaves& logs = *Save().mActionLogSaves;
    return {held, box.maxsaving, box.addperstage, logs.mLastStageType, logs.mLastEventID, logs.GetLastStageID()};
}

} // namespace

void FillJewelBox(WinParamter& win) {
    const StageContext& stage = GetStageContext();
    const Shared<BoxData> box = FindBox(ShopItemDatas::JemBoxType::Normal);
    if (!box || stage.IsSubQuestStage || stage.IsBeginnerEventStage() || !HasJewelBox()) return;
    win.jewel_box = Fill(Id::JewelBox, *box);
    if (win.jewel_box > 0)
        ActionLog::Send_jewelry_box(Describe<ActionLog::ActionLog_jewelry_box>(Save().mItem->JewelBox(), *box), false);
}

void FillRewardBox(WinParamter& win) {
    const StageContext& stage = GetStageContext();
    const Shared<BoxData> box = FindBox(ShopItemDatas::JemBoxType::CoopMonsterBattleESReward);
    if (!box) return;
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    Id item{};
    if (stage.mStageType == StageType::Event && stage.mEventType == EventType::CoopMonsterBattleES) {
        const auto save = events->mCurrentSave_CoopMonsterBattleES();
        const auto data = events->mCurrentSchedule_CoopMonsterBattleESData;
        if (save && data && data->BaseData && save->CurrentStageDispID >= data->BaseData->RewardBoxTriggerStageNum)
            item = Id::CoopMonsterBattleESRewardBox;
    } else if (stage.mEventType == EventType::CoopMonsterBattleNS) {
        const auto save = events->mCurrentSave_CoopMonsterBattleNS();
        if (save && (save->ShowRewardBox || stage.PuzzleEmergencyValidStage)) item = Id::CoopMonsterBattleNSRewardBox;
    }
    if (item == Id{}) return;
    win.coopmonsterebattle_reward_box = Fill(item, *box);
    if (win.coopmonsterebattle_reward_box < 1) return;
    if (item == Id::CoopMonsterBattleNSRewardBox) events->mCurrentSave_CoopMonsterBattleNS()->ShowRewardBox = true;
    ActionLog::Send_reward_box(Describe<ActionLog::ActionLog_reward_box>(Save().mItem->GetItemInventry(item), *box),
                               false);
}

void GiveTapEvent() {
    if (GetStageContext().mStageType != StageType::Boss) return;
    const Shared<IslandTapEventData> places = GetTables().IslandTapEventMasterData;
    const auto place = places ? places->GetTapEventInfoFromStageId(Gains::StageId()) : nullptr;
    if (!place) return;
    Data::User::Island& island = *Save().mIsland;
    const int32_t itemid = island.GetTapEventItemID(place->id), num = island.GetTapEventItemCount(place->id);
    if (itemid > 0 && num > 0) {
        if (itemid == static_cast<int32_t>(Id::FreeJewel)) UserDataManager::Instance()->AddNeedEffectJewels(num, false);
        Gains::Give(itemid, num, GET_SPOT::TAP_EVENT, place->id);
    }
    ActionLog::Send_tap_event_receive({.tap_event_id = place->id, .tap_event_type = place->eventtype, .type = 1});

    const int64_t now = DateTimeUtil::NowSeconds();
    const int64_t next = island.GetTapEventRecoverTime(place->id), last = island.GetTapEventTapTime(place->id);
    const int64_t from = now < next || now < last ? std::max(last, next) : now;
    const auto renewed = New<Data::User::Island::TapEventData>();
    renewed->Id = place->id;
    renewed->TapTime = now;
    renewed->NextTapTime = from + place->revivalsec;
    const Shared<IslandTapEventRewardData> rewards = GetTables().IslandTapEventRewardMasterData;
    if (const auto reward = rewards ? rewards->GetRewarItem(place->id) : nullptr) {
        renewed->ItemId = reward->itemid;
        renewed->ItemNum = reward->itemnum;
        renewed->Rare = reward->itemrare;
    }
    island.ChangeTapEvent(renewed);
}

} // namespace StageRewards
