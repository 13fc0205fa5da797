/*
 * Describes the event's records and indexes the chests with clothes by grade once the data has
 * been read. The index holds positions in RewardDataList, so Init must run again if that list
 * changes.
 */
#include "design/events/EventFashionFortuneData.h"

#include "engine/files/Log.h"
#include "engine/text/Format.h"

DESCRIBE(EventFashionFortuneData::BaseDataModel, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(StartStoryId), FIELD(EndStoryId), FIELD(SecondStartStoryId), FIELD(SecondEndStoryId),
         FIELD(FortunePointStartNum), FIELD(BallonTriggerItemUsageCount), FIELD(BallonTriggerItemOwnedCount),
         FIELD(AvatarWaitAnimationName), FIELD(BGM), FIELD(DoubleUpChanceConditionNum), FIELD(DoubleUpChanceRate),
         FIELD(HonorItemId));
DESCRIBE(EventFashionFortuneData::FashionDataModel, FIELD(ItemID), FIELD(FirstGrade), FIELD(NextGrade), FIELD(Weight));
DESCRIBE(EventFashionFortuneData::RewardDataModel, FIELD(Grade), FIELD(Cost), FIELD(Type), FIELD(ItemID),
         FIELD(ItemNum));
DESCRIBE(EventFashionFortuneData, FIELD(BaseData), FIELD(FortunePointGetDataList), FIELD(FashionDataList),
         FIELD(RewardDataList));

// Starts with an empty dictionary, so a repeated call keeps no old positions.
void EventFashionFortuneData::Init() {
    DressRewardIndex = Dict<int32_t, int32_t>::Empty();
    for (int32_t index = 0; index < RewardDataList.Count(); ++index) {
        const RewardDataModel& chest = *RewardDataList[index];
        // Type is tested first, so other chests are neither added nor reported. If the chests at 2
        // and 5 both hold clothes of grade 1, TryAdd refuses the second and the entry stays 2.
        if (chest.Type == 1 && !DressRewardIndex.TryAdd(chest.Grade, index))
            Log::Warning(Format("Grade {0} has more than one chest with clothes; the first counts.", chest.Grade));
    }
}
