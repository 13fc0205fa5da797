/*
 * Describes the design of the digging event, indexes its ruins, and determines what pickaxes find.
 * AfterRead builds the two dictionaries from RuinsDataList, so they must be rebuilt if that list
 * changes. For finds, PickaxeUseDropItems numbers the pickaxes and asks PickaxeUseDropItem about
 * each, which prefers the fixed table to the draw.
 */
#include "design/events/EventSearchEventData.h"

#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"

DESCRIBE(EventSearchEventData::BaseDataModel, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(StartStoryId), FIELD(EndStoryId), FIELD(SecondStartStoryId), FIELD(SecondEndStoryId),
         FIELD(PickaxeStartCount), FIELD(BallonTriggerItemUsageCount), FIELD(BallonTriggerItemOwnedCount),
         FIELD(PickaxeChangeItemID), FIELD(PickaxeChangeItemCount), FIELD(PickaxeDamage), FIELD(PickaxeDamageFriend),
         FIELD(SearchBGM), FIELD(BorderAddFriend), FIELD(RewardItemId), FIELD(DoubleUpChanceConditionNum),
         FIELD(DoubleUpChanceRate), FIELD(HonorItemId));
DESCRIBE(EventSearchEventData::EventMaterialItemDataModel, FIELD(ItemId));
DESCRIBE(EventSearchEventData::RuinsDataModel, FIELD(Id), FIELD(Type), FIELD(MaxHp), FIELD_AS(ItemSetId, "ItemSetID"),
         FIELD(Step));
DESCRIBE(EventSearchEventData::SearchEventItemDataModel, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(EventSearchEventData::RewardCompTableDataModel, FIELD(TableID), FIELD(SearchEventItemDataList));
DESCRIBE(EventSearchEventData::RewardTableDataModel, FIELD(Idx), FIELD(Rate), FIELD(SearchEventItemDataList));
DESCRIBE(EventSearchEventData, FIELD(BaseData), FIELD(EventMaterialItemList), FIELD(RuinsDataList),
         FIELD(RewardCompTableDataList), FIELD(RewardDropTableDataList), FIELD(FixedRewardDropTableDataList),
         FIELD(PickaxeGetDataList));

void EventSearchEventData::SetRuinsDataDict() {
    RuinsDataDict.Clear();
    StepRuinsIdDict.Clear();
    for (const Shared<RuinsDataModel>& ruin : RuinsDataList) {
        // The step's list gets the id only if the ruin was new, so a repeated row can't enter an
        // id twice or under a second step.
        if (RuinsDataDict.TryAdd(ruin->Id, ruin)) StepRuinsIdDict.GetOrAdd(ruin->Step).Add(ruin->Id);
        else Log::Warning(Format("Ruin {0} has more than one row; the first counts.", ruin->Id));
    }
}

List<Shared<EventSearchEventData::SearchEventItemDataModel>> EventSearchEventData::PickaxeUseDropItems(
    int32_t useCount, int32_t& totalUsed) const {
    auto found = Dict<int32_t, Shared<SearchEventItemDataModel>>::Empty();
    for (int32_t use = 0; use < useCount; ++use) {
        // The number is raised before the lookup, so the first pickaxe of the event is 1. If
        // totalUsed is 4 and useCount is 3, the pickaxes 5, 6 and 7 are looked up. Those that find
        // nothing count too.
        const Shared<SearchEventItemDataModel> drop = PickaxeUseDropItem(++totalUsed);
        if (!drop) continue;
        Shared<SearchEventItemDataModel>& sum = found.GetOrAdd(drop->ItemID);
        if (!sum) {
            // The sum needs an object of its own, because drop belongs to the design's tables and
            // adding to it would change later finds.
            sum = New<SearchEventItemDataModel>();
            sum->ItemID = drop->ItemID;
        }
        sum->ItemNum += drop->ItemNum;
    }
    return found.Values();
}

Shared<EventSearchEventData::SearchEventItemDataModel> EventSearchEventData::PickaxeUseDropItem(int32_t Count) const {
    // A fixed row decides the find even if its item list is empty: the result is then null,
    // without a draw.
    const auto* row = FixedRewardDropTableDataList.Find([&](const auto& entry) { return entry->Idx == Count; });
    if (!row) {
        int32_t total = 0;
        for (const Shared<RewardTableDataModel>& entry : RewardDropTableDataList) total += entry->Rate;
        // The search below subtracts the rates from this number in turn, and takes the row at
        // which it reaches 0 or less. With rates 30 and 70, a draw of 50 leaves 20 after the first
        // row and -50 after the second, which wins. The order of the rows therefore matters.
        int32_t drawn = Random::Range(0, total);
        // Since this includes 0, the first row gets one draw more than its rate, and the last row one less.
        row = RewardDropTableDataList.Find([&](const auto& entry) { return (drawn -= entry->Rate) <= 0; });
    }
    return row && !(*row)->SearchEventItemDataList.IsEmpty() ? (*row)->SearchEventItemDataList.First() : nullptr;
}
