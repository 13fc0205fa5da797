#pragma once

#include "core/define/Schedule.h"

// Converts the names that the game server uses in schedules. An unknown name gives the first value, for notices OTHER.
namespace ScheduleHelper {

Define::Schedule::CATEGORY GetTypeFromScheduleCategory(const Text& _Category);
Define::Schedule::EVENTTYPE GetEventTypeFromScheduleType(const Text& _type);
Define::Schedule::NOTICETYPE GetNoticeTypeFromScheduleType(const Text& _subtype);
Define::Schedule::SALETYPE GetSaleTypeFromScheduleType(const Text& _type);
Define::Schedule::CONTROLTYPE GetControlTypeFromScheduleType(const Text& _type);
Define::Schedule::CAMPAIGNTYPE GetCampaignTypeFromScheduleType(const Text& _type);
Define::Schedule::ABTESTTYPE GetABTestTypeFromScheduleType(const Text& _type);

} // namespace ScheduleHelper
