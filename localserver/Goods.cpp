#include "Accounts.h"
#include "DataFile.h"
#include "EventCalendar.h"
#include "SaleCalendar.h"
#include "core/define/Schedule.h"
#include "design/events/EventManifest.h"
#include "design/shop/SaleSettingDatas.h"
#include "engine/text/Characters.h"
#include "engine/text/Parse.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

constexpr int64_t Day = 86400;
constexpr int32_t CodesOfAProject = 1000;
constexpr int64_t SaleSchedules = 1000000000; // the first schedule id of permanent products

// Returns the schedule of a permanent product. Limited and personal offers have schedules of their own.
Schedule Sell(int32_t product) {
    using Sale = SaleSettingDatas::SaleSettingData;
    Sale sale{.offerid = product, .shopid = product, .specialofferid = -1, .permanent = 1, .duration = -1, .limit = -1};
    for (const auto list : {&Sale::mewkinid, &Sale::equipid, &Sale::buildingid, &Sale::biologyid, &Sale::abtest})
        sale.*list = List<int32_t>::Empty();
    sale.segments = sale.newsegments = List<int8_t>::Empty();
    sale.conditions = List<Shared<SaleSettingDatas::Condition>>::Empty();
    constexpr int64_t End = 4102444800;
    return {.BufferedAt = End,
            .InvalidAt = End,
            .Manifest = Json::Write(sale, Json::Form::WithoutAbsent),
            .ScheduleCategory = "Sale",
            .ScheduleID = ToText(SaleSchedules + product),
            .ScheduleType = "Sale"};
}

void AddEvents(const Call& call, const List<Schedule>& events, ScheduleResponse& answer) {
    for (Schedule event : events) {
        event.Manifest = event.Manifest.Replace("{server}", call.Server);
        answer.Schedules.Add(event);
    }
}

// A schedule from data/schedules.json. It may be limited to players who have reached a stage.
struct Plan : Schedule {
    int32_t FromStage = 0;
    bool ComesEachYear = false;
    JsonValue Content; // sent to the game as text
    DESCRIBED(Plan);

    // The game would take an unknown type for another one.
    void AfterRead() {
        using namespace Define::Schedule;
        const Text &category = ScheduleCategory, &type = ScheduleType;
        if (!CategoryTbl.Contains(category) || (category == "Event" && !EventTypeTbl.Contains(type)) ||
            (category == "Sale" && !SaleTypeTbl.Contains(type)) ||
            (category == "Control" && !ControlTypeTbl.Contains(type)))
            ThrowError(ErrorKind::Format, Format("there is no type \"{0}\" of the category \"{1}\"", type, category));
    }
};
DESCRIBE(Plan, FIELD(ScheduleID), FIELD(ScheduleCategory), FIELD(ScheduleType), FIELD(FromStage), FIELD(ComesEachYear),
         FIELD(ValidAt), FIELD(InvalidAt), FIELD(BufferedAt), FIELD_AS(Content, "Manifest"));

// Names the design of the season in the offer of its ticket, since the game gives the ticket to that one. Seasons of a
// kind never overlap. So the first in the list is the current one, whose ticket is sold until its results are over, or
// else the next one.
void NameSeason(const SaleSettingDatas::SaleSettingData& sale, const List<Schedule>& events) {
    using enum SaleSettingDatas::EventType;
    for (const auto& condition : sale.conditions) {
        if (condition->type != static_cast<int32_t>(SaleSettingDatas::ConditionType::EventOpen)) continue;
        const auto kind =
            static_cast<SaleSettingDatas::EventType>(condition->param.IsEmpty() ? 0 : condition->param[0]);
        const Text type = kind == SeasonPassES ? "SeasonPass" : kind == SeasonPassNS ? "SeasonPassNS" : "";
        const Schedule* season = events.Find([&](const Schedule& event) { return event.ScheduleType == type; });
        if (!season) continue;
        const Text design = Json::Read<EventManifest>(season->Manifest.View()).Argument(0);
        condition->param = {static_cast<int32_t>(kind), ParseOr(design.View(), 1)};
    }
}

void GiveSchedules(Call& call, ScheduleResponse& answer) {
    const int32_t stage = call.Player.IsAbsent() ? 0 : GetProfile(call.Data, call.Player).Level;
    constexpr const char* File = "schedules.json";
    for (Plan& plan : DataFile::ReadEntries<Plan>(File, DataFile::Read(File)["Schedules"])) {
        plan.Manifest = Json::Write(plan.Content);
        const int64_t later = plan.ComesEachYear ? UntilThisYear(plan.InvalidAt, call.Now) : 0;
        for (int64_t* time : {&plan.ValidAt, &plan.InvalidAt, &plan.BufferedAt}) *time += later;
        if (stage >= plan.FromStage) answer.Schedules.Add(plan);
    }
    for (const int32_t product : DataFile::ReadEntries<int32_t>("shop.json", DataFile::Read("shop.json")))
        answer.Schedules.Add(Sell(product));
    // Includes the coming week, so that a running game can begin events without asking again.
    const List<Schedule> events = EventsUntil(call, call.Now + 7 * Day);
    for (const SalePlan& plan : SalePlan::Read(DataFile::Read("sales.json"))) {
        if (stage < plan.FromStage) continue;
        NameSeason(*plan.Sale, events);
        answer.Schedules.AddAll(plan.SchedulesAt(call.Now));
    }
    for (Schedule& schedule : answer.Schedules) schedule.Manifest = schedule.Manifest.Replace("{server}", call.Server);
    AddEvents(call, events, answer);
}

// Counts wrong promotion codes and locks the player out for a while, so that nobody finds a code by trying.
struct WrongCodes {
    static constexpr int32_t Most = 10;
    static constexpr int64_t Seconds = 600; // how long the lock lasts and wrong codes are remembered

    int32_t Count = 0;
    int64_t Last = 0;

    bool AreRecent(int64_t now) const { return Last <= now && now < Last + Seconds; }
    int64_t LockedAt(int64_t now) const { return Count >= Most && AreRecent(now) ? Last + Seconds : 0; }
    DESCRIBED(WrongCodes);
};
DESCRIBE(WrongCodes, FIELD(Count), FIELD(Last));

void UseCode(Call& call, PromotionCodeUseResponse& answer) {
    constexpr int32_t Unknown = 43, Used = 44;
    constexpr const char* Wrong = "wrong-codes";
    auto wrong = call.Mine<WrongCodes>(Wrong);
    answer.LockedAt = wrong.LockedAt(call.Now);
    if (answer.LockedAt != 0) return;
    const Text code = ToUpper(call.Read<PromotionCodeUseRequest>().Code);
    constexpr const char* File = "promotion-codes.json";
    const auto gifts = Json::Read<Dict<Text, JsonValue>>(DataFile::Read(File));
    const JsonValue* gift = gifts.Find(code);
    if (!gift) {
        wrong = {.Count = wrong.AreRecent(call.Now) ? wrong.Count + 1 : 1, .Last = call.Now};
        const auto note = [&data = call.Data, player = call.Player, wrong] { data.Put(player, Wrong, "", wrong); };
        answer.LockedAt = wrong.LockedAt(call.Now);
        if (answer.LockedAt != 0) return note();
        throw Refusal{400, Unknown, note};
    }
    const Text before = call.Data.GetText(call.Player, "used-code", code);
    if (!call.Data.GetText(call.Player, "present", before).IsAbsent()) return; // the game has repeated the request
    if (!before.IsAbsent()) throw Refusal{400, Used};
    const auto present = DataFile::ReadWhole<Present>(File, *gift);
    call.Data.PutText(call.Player, "used-code", code, SendPresent(call.Data, call.Player, present));
}

} // namespace

Text SendPresent(Store& data, const Text& to, const Present& present) {
    Present sent = present;
    sent.PresentID = RandomCode(4);
    // The game shows a single text to Japanese players only. With several texts, the second is the default for all
    // languages without their own, so the text is sent twice.
    if (!sent.Message.IsEmpty() && !sent.Message.Contains("|")) sent.Message = sent.Message + "|" + sent.Message;
    data.Put(to, "present", sent.PresentID, sent);
    return sent.PresentID;
}

void AddGoods(Operations& operations) {
    operations.Put(API::GetSchedules, Does<ScheduleResponse>(GiveSchedules));
    operations.Put(API::GetSchedulesAnnounce, Does<ScheduleResponse>([](Call& call, ScheduleResponse& answer) {
                       // Includes the coming month, since the game announces events a few days ahead.
                       AddEvents(call, EventsUntil(call, call.Now + 30 * Day), answer);
                   }));
    operations.Put(API::GetPresents, Does<GetPresentsResponse>([](Call& call, GetPresentsResponse& answer) {
                       answer.Presents = List<Present>::Empty();
                       for (const auto& [id, present] : call.Data.All<Present>(call.Player, "present"))
                           if (present.ExpirationAt == 0 || present.ExpirationAt > call.Now)
                               answer.Presents.Add(present);
                   }));
    operations.Put(API::PostPresentsAck, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       for (const Text& id : call.Read<PresentAckRequest>().PresentIDSlice)
                           call.Data.Remove(call.Player, "present", id);
                   }));
    operations.Put(API::GetPresentRestore,
                   Does<GetRestorePresentsResponse>([](Call& call, GetRestorePresentsResponse& answer) {
                       for (const auto& [id, data] : call.Data.All<RestoreData>(call.Player, "restore"))
                           answer.RestoreDataSlice.Add(data);
                   }));
    operations.Put(API::PutPresentRestoreAck, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       for (const Text& id : call.Read<PutRestorePresentsRequest>().RestoreIDs)
                           call.Data.Remove(call.Player, "restore", id);
                   }));
    operations.Put(API::GetConfiscateList, Does<ConfiscateListResponse>([](Call& call, ConfiscateListResponse& answer) {
                       for (const auto& [id, order] : call.Data.All<Confiscate>(call.Player, "confiscate"))
                           answer.ConfiscateList.Add(order);
                   }));

    operations.Put(API::PostPromotionCodeUse, Does<PromotionCodeUseResponse>(UseCode));
    const auto allocated = [](const Call& call, const Text& project) {
        return call.Data.AllTexts("", "external " + project).Count();
    };
    operations.Put(
        API::GetPromotionCodeExternalStock,
        Does<ExternalPromotionCodeStockResponse>([allocated](Call& call, ExternalPromotionCodeStockResponse& answer) {
            answer.MaxCode = CodesOfAProject;
            answer.UseCode = allocated(call, call.Inputs[0]);
        }));
    operations.Put(API::PostPromotionCodeExternalAllocation,
                   Does<AllocateExternalPromotionCodeResponse>(
                       [allocated](Call& call, AllocateExternalPromotionCodeResponse& answer) {
                           const Text project = call.Read<AllocateExternalPromotionCodeRequest>().ExternalProjectID;
                           const Text before = call.Data.GetText("", "external " + project, call.Player);
                           if (before.IsAbsent() && allocated(call, project) >= CodesOfAProject)
                               throw Refusal{400, ApiRequest::POSTPROMOTIONCODEEXTERNAL_CODE_RUNOUTOF};
                           answer.Code = before.IsAbsent() ? RandomCode(3) : before;
                           call.Data.PutText("", "external " + project, call.Player, answer.Code);
                       }));
}
