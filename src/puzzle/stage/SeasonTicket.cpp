/*
 * Maps an event to one of two season passes, reads that pass's save and current schedule from
 * ScheduleManager, and returns the base data if the ticket is bought.
 */
#include "puzzle/stage/SeasonTicket.h"

#include "core/define/Stage.h"
#include "design/events/EventSeasonPassNSData.h"
#include "events/ScheduleManager.h"
#include "save/events/EventSeasonPassNSSave.h"

using Define::Stage::EventType;

Shared<EventSeasonPassESData::EventSeasonPassBaseData> GetSeasonTicket(EventType event) {
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    Shared<Data::User::EventSeasonPassESSave> save;
    Shared<EventSeasonPassESData> data;
    if (event == EventType::SeasonPassES) {
        save = events->mCurrentSave_SeasonPassES();
        data = events->mCurrentSchedule_SeasonPassESData;
    } else if (event == EventType::SeasonPassNS) {
        save = events->mCurrentSave_SeasonPassNS();
        data = events->mCurrentSchedule_SeasonPassNSData;
    }
    // Other event types leave both pointers null and end here with null, too.
    return save && save->IsPurchasedTicket && data ? data->SeasonPassBaseData : nullptr;
}
