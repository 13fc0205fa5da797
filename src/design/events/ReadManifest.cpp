/*
 * Turns the JSON text of a schedule into a manifest whose type is passed in as a description. The
 * text is parsed, checked against that description and only then read into the caller's object, so
 * a missing record is found before anything is written. An exception on the way is logged and
 * becomes false.
 */
#include "design/events/ReadManifest.h"

#include "design/events/Schedule.h"
#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

// Throws for a null record in a list, at which the shop or the home would fail. Texts and numbers may be null.
static void CheckRecords(const TypeInfo& type, const JsonValue& value) {
    const TypeInfo& plain = type.Kind == TypeKind::Shared ? *type.Element : type;
    const auto check = [&](const JsonValue& item) {
        // The JSON [null] is rejected for a list of shared records but accepted for a list of
        // numbers.
        if (item.IsNull() && plain.Element->Kind == TypeKind::Shared)
            ThrowError(ErrorKind::Format, "an entry is missing");
        CheckRecords(*plain.Element, item);
    };
    if (plain.Kind == TypeKind::List)
        for (const JsonValue& item : value.Items()) check(item);
    if (plain.Kind == TypeKind::Dict)
        for (const auto& [key, item] : value.Members()) check(item);
    // Keys that the record doesn't describe are passed over by this check.
    if (plain.Kind == TypeKind::Record)
        for (const auto& [key, member] : value.Members())
            if (const Field* field = plain.Record->Find(key)) CheckRecords(*field->Type, member);
}

bool ReadManifest(const TypeInfo& type, void* manifest, const tavro_App_API::Schedule& schedule) {
    if (schedule.Manifest.IsEmpty()) return false;
    try {
        const JsonValue value = Json::Parse(schedule.Manifest.View());
        if (value.IsNull()) return false;
        CheckRecords(type, value);
        Json::Read(type, manifest, value);
        return true;
    } catch (const std::exception& error) {
        Log::Warning(Format("The manifest of schedule {0} ({1}, {2}) is unreadable: {3}", schedule.ScheduleID,
                            schedule.ScheduleCategory, schedule.ScheduleType, error.what()));
        return false;
    }
}
