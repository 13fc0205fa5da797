/*
 * Turns the sale plans of a JSON file into schedules with start and end times. Reading swaps the
 * names of conditions for numbers first, so that the entries fit their types. SchedulesAt then
 * finds the turns around a given time, fills in a copy of the plan's sale for each, and has
 * Announce write that copy into the manifest.
 */
#include "SaleCalendar.h"

#include "Call.h"
#include "DataFile.h"
#include "engine/describe/Json.h"

DESCRIBE(SalePlan, FIELD(Every), FIELD(On), FIELD(Days), FIELD(Clothes), FIELD(Together), FIELD(FromStage),
         FIELD(Sale));

namespace {

using Setting = SaleSettingDatas::SaleSettingData;

constexpr int64_t FirstId = 1500000000, Second = 1, DaySeconds = 86400, DayChange = 18 * 3600, Never = 4102444800;

// Two ids per offer are enough, since SchedulesAt returns at most two neighbouring turns: offer
// 300 gets 1500000600 in even turns and 1500000601 in odd ones.
tavro_App_API::Schedule Announce(const Setting& sale, int64_t start, int64_t end, int64_t turn) {
    return {.BufferedAt = end,
            .InvalidAt = end,
            .Manifest = Json::Write(sale, Json::Form::WithoutAbsent),
            .ScheduleCategory = "Sale",
            .ScheduleID = ToText(FirstId + sale.offerid * 2 + turn % 2),
            .ScheduleType = "Sale",
            .ValidAt = start};
}

// Replaces the names of conditions by their numbers. Leaves unknown names, which then don't fit the type.
JsonValue WithNumbers(const JsonValue& value) {
    if (value.GetKind() == JsonValue::Kind::List) {
        auto items = List<JsonValue>::Empty();
        for (const JsonValue& item : value.Items()) items.Add(WithNumbers(item));
        return items;
    }
    if (value.GetKind() != JsonValue::Kind::Dict) return value;
    Dict<Text, JsonValue> members = value.Members();
    for (auto& [key, member] : members) {
        const auto number =
            key == "type" ? EnumOf<SaleSettingDatas::ConditionType>.Parse(member.ToText().View()) : Nullable<int64_t>();
        member = number.HasValue() ? JsonValue(number.Value()) : WithNumbers(member);
    }
    return members;
}

} // namespace

List<SalePlan> SalePlan::Read(const JsonValue& file) {
    return DataFile::ReadEntries<SalePlan>("sales.json", WithNumbers(file));
}

List<tavro_App_API::Schedule> SalePlan::SchedulesAt(int64_t now) const {
    auto schedules = List<tavro_App_API::Schedule>::Empty();
    // Returning here also keeps an Every of 0 out of the division below.
    if (Every < 1) {
        schedules.Add(Announce(*Sale, 0, Never, 0));
        return schedules;
    }
    const int64_t today = GameDay(now), present = (today - On) / Every;
    for (const int64_t turn : {present, present + 1}) {
        // With Every 7, On 5 and Days 2, turn 0 starts at 5 * 86400 + 64800 = 496800 and ends at
        // 669599.
        const int64_t start = (turn * Every + On) * DaySeconds + DayChange;
        const int64_t end = start + Days * DaySeconds - Second; // the end is inclusive
        if (end < now) continue;
        Setting sale = *Sale;
        sale.starttime = start;
        sale.endtime = end;
        sale.resaleid = static_cast<int32_t>(turn); // a new id for each run, so that the purchase limit starts anew
        if (!Clothes.IsEmpty()) sale.equipid = List<int32_t>::Empty();
        // The turns go round the list: with 5 clothes and 2 per run, turn 7 counts 14 and 15,
        // which are the clothes at 4 and 0.
        for (int64_t i = turn * Together; !Clothes.IsEmpty() && i < (turn + 1) * Together; ++i)
            sale.equipid.Add(Clothes[static_cast<int32_t>(i % Clothes.Count())]);
        schedules.Add(Announce(sale, start, end, turn));
    }
    return schedules;
}
