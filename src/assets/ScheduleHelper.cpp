/*
 * Turns the words in schedules into enum values. Most go through a lookup table of
 * Define::Schedule, while notices are compared here.
 */
#include "assets/ScheduleHelper.h"

#include "core/define/Schedule.h"

using namespace Define::Schedule;

namespace ScheduleHelper {

CATEGORY GetTypeFromScheduleCategory(const Text& _Category) { return CategoryTbl.Get(_Category); }
EVENTTYPE GetEventTypeFromScheduleType(const Text& _type) { return EventTypeTbl.Get(_type); }
// The text must match exactly: "Emergency" gives EMERGENCY, but "emergency" or an empty text gives
// OTHER.
NOTICETYPE GetNoticeTypeFromScheduleType(const Text& _subtype) {
    if (_subtype == "Important") return NOTICETYPE::IMPORTANT;
    return _subtype == "Emergency" ? NOTICETYPE::EMERGENCY : NOTICETYPE::OTHER;
}
SALETYPE GetSaleTypeFromScheduleType(const Text& _type) { return SaleTypeTbl.Get(_type); }
CONTROLTYPE GetControlTypeFromScheduleType(const Text& _type) { return ControlTypeTbl.Get(_type); }
CAMPAIGNTYPE GetCampaignTypeFromScheduleType(const Text& _type) { return CampaignTypeTbl.Get(_type); }
ABTESTTYPE GetABTestTypeFromScheduleType(const Text& _type) { return ABTestTypeTbl.Get(_type); }

} // namespace ScheduleHelper
