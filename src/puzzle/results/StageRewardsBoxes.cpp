/*
 * Adds a small amount per won stage to the jewel box or an event's reward box, and settles a
 * monster that was beaten in a boss stage. Both boxes take the same path: FindBox() gets the
 * limits, Fill() adds what still fits, and Describe() builds the analytics record from the amount
 * held afterwards. If nothing fits, nothing is reported. GiveTapEvent() works apart from this and
 * leaves the giving to TapEventGain.
 */
#include "analytics/IslandLogs.h"
#include "analytics/ItemLogs.h"
#include "analytics/PuzzleLogs.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "design/island/IslandTapEventData.h"
#include "design/shop/ShopItemDatas.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/StageRewards.h"
#include "puzzle/results/TapEventGain.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"

// The boxes that fill up with each stage, and the places on the island that a monster occupies.
namespace StageRewards {
namespace {

using Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;
using BoxData = ShopItemDatas::BoxData;

Data::UserData& Save() { return *Data::UserData::Instance(); }

bool HasJewelBox() {
    return FunctionReleaseManager::Instance()->IsReleaseFunction(FunctionReleaseManager::eFunction::Cashbox);
}

// Returns null if the shop table is missing, so callers have to check the result before they use
// the box.
Shared<BoxData> FindBox(ShopItemDatas::JemBoxType type) {
    const Shared<ShopItemDatas> shop = GetTables().mShopItemDatas;
    return shop ? shop->GetBoxData(type) : nullptr;
}

// Adds the amount for one stage to the box, limited to its free space. Returns the added amount.
int32_t Fill(Id item, const BoxData& box) {
    // With 10 per stage, a maximum of 100 and 95 held, only 5 are added. At 100 or more held the
    // result is 0 or negative, and nothing is given.
    const int32_t added = std::min(box.addperstage, box.maxsaving - Save().mItem->GetItemInventry(item));
    if (added < 1) return 0;
    Gains::Give(item, added);
    return added;
}

// The braces fill the record by position, so its members must stay in this order. Call it after
// Fill(), so that held includes the new amount.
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
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    // Stays at this empty value unless a branch below picks a box; the check further down relies
    // on that.
    Id item{};
    if (stage.mStageType == StageType::Event && stage.mEventType == EventType::CoopMonsterBattleES) {
        const auto save = events->mCurrentSave_CoopMonsterBattleES();
        const auto data = events->mCurrentSchedule_CoopMonsterBattleESData;
        // The stage with the trigger number already counts: with a trigger of 5, stage 4 adds
        // nothing and stage 5 does.
        if (save && data && data->BaseData && save->CurrentStageDispID >= data->BaseData->RewardBoxTriggerStageNum)
            item = Id::CoopMonsterBattleESRewardBox;
    } else if (stage.mEventType == EventType::CoopMonsterBattleNS) {
        // This branch doesn't look at the stage type. An emergency stage can start the box, and
        // the ShowRewardBox flag set below then lets later stages of the event fill it too.
        const auto save = events->mCurrentSave_CoopMonsterBattleNS();
        if (save && (save->ShowRewardBox || stage.PuzzleEmergencyValidStage)) item = Id::CoopMonsterBattleNSRewardBox;
    }
    using Row = ShopItemDatas::JemBoxType;
    // Also picks the ES row if no box was chosen, but the next check returns before that row is
    // used.
    const Shared<BoxData> box = FindBox(item == Id::CoopMonsterBattleNSRewardBox ? Row::CoopMonsterBattleNSReward
                                                                                 : Row::CoopMonsterBattleESReward);
    if (item == Id{} || !box) return;
    win.coopmonsterebattle_reward_box = Fill(item, *box);
    if (win.coopmonsterebattle_reward_box < 1) return;
    // Set only after something was really added, so a failed first fill doesn't start the box.
    if (item == Id::CoopMonsterBattleNSRewardBox) events->mCurrentSave_CoopMonsterBattleNS()->ShowRewardBox = true;
    ActionLog::Send_reward_box(Describe<ActionLog::ActionLog_reward_box>(Save().mItem->GetItemInventry(item), *box),
                               false);
}

void GiveTapEvent() {
    constexpr int32_t ByFight = 1;
    if (GetStageContext().mStageType != StageType::Boss) return;
    const Shared<IslandTapEventData> places = GetTables().IslandTapEventMasterData;
    const auto place = places ? places->GetTapEventInfoFromStageId(Gains::StageId()) : nullptr;
    if (!place) return;
    // Returns the reward that was on offer before the next one replaced it, so item describes what
    // was given.
    const WinEntry item = TapEventGain::Take(*place, ByFight, true);
    if (static_cast<Id>(item.ItemId) == Id::FreeJewel)
        UserDataManager::Instance()->AddNeedEffectJewels(item.Num, false);
    // Without an item, the previous trophy stays in place.
    if (item.ItemId > 0) TapEventGain::LastTrophy = {place->id, item};
}

} // namespace StageRewards
