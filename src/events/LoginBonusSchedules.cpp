/*
 * Finds the running schedule of a log-in gift by its id, and reads the JSON manifest that the
 * schedule carries.
 */
#include "events/LoginBonusSchedules.h"

#include "design/events/LoginBonusIndividualManifest.h"
#include "design/events/Schedule.h"
#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "events/ScheduleManager.h"

using tavro_App_API::Schedule;

Shared<Schedule> LoginBonusSchedules::Find(const Text& id) {
    const auto& schedules = ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList;
    const auto* found = schedules.Find([&](const Shared<Schedule>& schedule) { return schedule->ScheduleID == id; });
    // The search yields a pointer into the list, which is null if no id matches.
    return found ? *found : nullptr;
}

LoginBonusIndividualManifest LoginBonusSchedules::ManifestOf(const Schedule& schedule) {
    try {
        return Json::Read<LoginBonusIndividualManifest>(schedule.Manifest.View());
    } catch (const std::exception& error) {
        // The error ends here, so one unreadable manifest doesn't stop a caller that goes through
        // several schedules.
        Log::Error("Log-in bonus " + schedule.ScheduleID.Str() + ": " + error.what());
    }
    return {};
}
