/*
 * Gives the hooks defaults, so that schedules can call them before a feature has set its own.
 * Defaults that receive a callback call it at once, so no caller is left waiting.
 */
#include "events/ScheduleHooks.h"

#include "engine/values/Static.h"

namespace {

// Accepts any arguments, so it fits hooks of different signatures.
constexpr auto Nothing = [](const auto&...) {};

} // namespace

ScheduleHooks::ScheduleHooks()
    : BeginSales(Nothing),
      AddSale(Nothing),
      AddClothesSale(Nothing),
      AddOrder(Nothing),
      AddOfferOrder(Nothing),
      SetDailySale(Nothing),
      EndSales(Nothing),
      ForgetSales(Nothing),
      ListSales(Nothing),
      AnnounceSales(Nothing),
      TicketToRestore([] { return nullptr; }),
      AddTestGroup(Nothing),
      JudgeTests(Nothing),
      LoadMissions([](const Text&, const tavro_App_API::Schedule&, const Callback<bool>& loaded) { loaded(false); }),
      SetCodeMissions(Nothing),
      ReloadDailyMissions([](const Callback<bool>& loaded) { loaded(true); }),
      IsIslandUndecided([] { return false; }) {}

ScheduleHooks& GetScheduleHooks() {
    static Static<ScheduleHooks> s_Hooks;
    return s_Hooks;
}
