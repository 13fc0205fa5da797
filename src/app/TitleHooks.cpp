/*
 * Fills each hook with a default, so that the title can call it before a feature is connected.
 * Questions answer false, and the other hooks do nothing. GetTitleHooks returns one shared set, in
 * which the defaults are replaced.
 */
#include "app/TitleHooks.h"

#include "engine/values/Static.h"

namespace {

constexpr auto No = [] { return false; };
// Accepts arguments of any number and type, so it fits hooks with different signatures. A callback
// among them is not called.
constexpr auto Nothing = [](const auto&...) {};

} // namespace

TitleHooks::TitleHooks()
    : ConvertSaveToV2000(Nothing),
      ConvertSaveToV2120(Nothing),
      RestoreData(Nothing),
      RecoverSave(Nothing),
      IsAppRestored(No),
      MoveRestoredApp(Nothing),
      IsMigrating(No),
      FetchSchedules(Nothing),
      UpdateSchedules(Nothing),
      HasEmergencyNotice(No),
      MustShowEmergencyNotice(No),
      ShowNotices(Nothing),
      ShowBanners(Nothing),
      ForgetSales(Nothing),
      ListSales(Nothing),
      LogConfiscated(Nothing),
      LogRestored(Nothing) {}

TitleHooks& GetTitleHooks() {
    static Static<TitleHooks> s_Hooks;
    return s_Hooks;
}
