/*
 * Works out the points that a stage gives and whether the player can pay for the remaining chests.
 * Both take their numbers from the design of the current schedule, and give 0 or false without
 * one. The chests' state comes from OpenedRewardIndex, the player's points from the items.
 */
#include "save/events/EventFashionFortuneSave.h"

#include "design/events/EventFashionFortuneData.h"
#include "events/ScheduleManager.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/puzzle/PlayedStage.h"
#include "session/StageContext.h"

namespace Data::User {

// The last field is stored as GotHonortem; keep that spelling, since saves hold the value under
// it.
DESCRIBE(EventFashionFortuneSave, BASE(IEventSave), FIELD(ResultForceOpenCount), FIELD(IsEventEnd),
         FIELD(TotalUseFortunePointCount), FIELD(TotalGetFortunePointCount), FIELD(TotalUseKeyCount),
         FIELD(TotalUseLoupeCount), FIELD(TotalGetDressReward), FIELD(RandomPositionRewardIndex),
         FIELD(OpenedRewardIndex), FIELD(ExposedRewardIndex), FIELD(DressRewardIds), FIELD(DressChangeRewardIds),
         FIELD(DressChangeTimeLimits, Anytime), FIELD(DressRedrawCount), FIELD(DressRedrawFlg),
         FIELD_AS(GotHonorItem, "GotHonortem"));

int32_t EventFashionFortuneSave::GetFortunePointCount(bool& _isFisrtCharenge) const {
    const Shared<EventFashionFortuneData> data = ScheduleManager::Instance()->mCurrentSchedule_FashionFortuneData;
    // Without a design the stage counts as a first try, though it gives no points.
    _isFisrtCharenge = !data || PlayedStage::IsFirstTry();
    if (!data) return 0;
    return data->PuzzleClearFortunePointNum(PlayedStage::Number(), _isFisrtCharenge,
                                            GetStageContext().IsMasterQuestStage, PlayedStage::IsHard());
}

int32_t EventFashionFortuneSave::OpenedCount() const {
    int32_t count = 0;
    for (const bool isOpened : OpenedRewardIndex) count += isOpened;
    return count;
}

bool EventFashionFortuneSave::CanPayForAll() const {
    const Shared<EventFashionFortuneData> data = ScheduleManager::Instance()->mCurrentSchedule_FashionFortuneData;
    if (!data) return false;
    int32_t cost = 0;
    for (int32_t i = 0; i < data->RewardDataList.Count(); ++i)
        if (i >= OpenedRewardIndex.Count() || !OpenedRewardIndex[i]) cost += data->RewardDataList[i]->Cost;
    return UserData::Instance()->mItem->FashionFortunePoint() >= cost;
}

// Once the player has watched the end popup, the event can't be played, even if the base class
// would still allow it.
bool EventFashionFortuneSave::IsPlayEnable() const {
    return IEventSave::IsPlayEnable() && !Has(FlagBit::WatchedEndPopup);
}

void EventFashionFortuneSave::GoOn() {
    IEventSave::GoOn();
    // The event continues, so its end has to be shown again later.
    IsEventEnd = false;
}

} // namespace Data::User
