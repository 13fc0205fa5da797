#include "SaleCalendar.h"

#include "Call.h"
#include "engine/describe/Json.h"

DESCRIBE(SalePlan, FIELD(Every), FIELD(On), FIELD(Days), FIELD(Clothes), FIELD(Together), FIELD(FromStage),
         FIELD(Sale));

namespace {

using Setting = SaleSettingDatas::SaleSettingData;

constexpr int64_t FirstId = 1500000000, Second = 1, DaySeconds = 86400, DayChange = 18 * 3600, Never = 4102444800;

tavro_App_API::Schedule Announce(const Setting& sale, int64_t start, int64_t end, int64_t turn) {
    return {.BufferedAt = end,
            .InvalidAt = end,
            .Manifest = Json::Write(sale, Json::Form::WithoutAbsent),
            .ScheduleCategory = "Sale",
            .ScheduleID = ToText(FirstId + sale.offerid * 2 + turn % 2),
            .ScheduleType = "Sale",
            .ValidAt = start};
}

} // namespace

List<SalePlan> SalePlan::Read(Text file) {
    for (const auto& type : EnumOf<SaleSettingDatas::ConditionType>.Entries())
        file = file.Replace("\"type\": \"" + type.Name + "\"", "\"type\": " + ToText(type.Value));
    return Json::Read<List<SalePlan>>(file.View());
}

List<tavro_App_API::Schedule> SalePlan::SchedulesAt(int64_t now) const {
    auto schedules = List<tavro_App_API::Schedule>::Empty();
    if (Every < 1) {
        schedules.Add(Announce(*Sale, 0, Never, 0));
        return schedules;
    }
    const int64_t today = GameDay(now), present = (today - On) / Every;
    for (const int64_t turn : {present, present + 1}) {
        const int64_t start = (turn * Every + On) * DaySeconds + DayChange;
        const int64_t end = start + Days * DaySeconds - Second; // the end is inclusive
        if (end < now) continue;
        Setting sale = *Sale;
        sale.starttime = start;
        sale.endtime = end;
        sale.resaleid = static_cast<int32_t>(turn); // a new id for each run, so that the purchase limit starts anew
        if (!Clothes.IsEmpty()) sale.equipid = List<int32_t>::Empty();
        for (int64_t i = turn * Together; !Clothes.IsEmpty() && i < (turn + 1) * Together; ++i)
            sale.equipid.Add(Clothes[static_cast<int32_t>(i % Clothes.Count())]);
        schedules.Add(Announce(sale, start, end, turn));
    }
    return schedules;
}
