#include "design/events/ReadManifest.h"

#include "design/events/Schedule.h"
#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

bool ReadManifest(const TypeInfo& type, void* manifest, const tavro_App_API::Schedule& schedule) {
    if (schedule.Manifest.IsEmpty()) return false;
    try {
        const JsonValue value = Json::Parse(schedule.Manifest.View());
        if (value.IsNull()) return false;
        Json::Read(type, manifest, value);
        return true;
    } catch (const std::exception& error) {
        Log::Warning(Format("The manifest of schedule {0} ({1}, {2}) is unreadable: {3}", schedule.ScheduleID,
                            schedule.ScheduleCategory, schedule.ScheduleType, error.what()));
        return false;
    }
}
