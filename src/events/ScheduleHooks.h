#pragma once

#include "core/hooks/Hook.h"
#include "design/shop/SaleDressupSettingDatas.h"
#include "design/shop/SaleSettingDatas.h"
#include "engine/async/Callback.h"

struct ABTestData;
struct SaleSettingDaily;
struct SaleSettingOfferOrder;
struct SaleSettingOrder;
namespace ABTestManager {
enum class OpeningSkipState : int32_t;
enum class OpeningSkipTiming : int32_t;
} // namespace ABTestManager
namespace tavro_App_API {
struct Schedule;
}

// Hooks through which schedules take effect in other features.
namespace ScheduleHooks {

template <class T>
using Takes = Hook<void(const Shared<T>& manifest, const Shared<tavro_App_API::Schedule>& schedule)>;

// The shop's sales. Those added between BeginSales and the end replace all previous ones.
inline Hook<void()> BeginSales;
inline Takes<SaleSettingDatas::SaleSettingData> AddSale;
inline Takes<SaleDressupSettingDatas::SaleDressupSettingData> AddClothesSale;
inline Takes<SaleSettingOrder> AddOrder;
inline Takes<SaleSettingOfferOrder> AddOfferOrder;
inline Takes<SaleSettingDaily> SetDailySale;
inline Hook<void()> EndSales;
// ForgetSales removes all sales, because the game is offline; ListSales lists the current ones otherwise.
inline Hook<void()> ForgetSales, ListSales;
// Adds the sales to the news, with NoticePopup::AddSale.
inline Hook<void()> AnnounceSales;

// A/B tests: called for each group of a test, and then once at the end. Without any group, the player leaves all tests.
inline Takes<ABTestData> AddTestGroup;
inline Hook<void(bool hasTests)> JudgeTests;
// The A/B test of the opening: the player's state, and a report that the player has skipped it.
inline Hook<ABTestManager::OpeningSkipState()> GetOpeningSkipState;
inline Hook<void(ABTestManager::OpeningSkipTiming timing)> EnableOpeningSkip;

// True if the current step of the island can still be undone.
inline Hook<bool()> IsIslandUndecided;

} // namespace ScheduleHooks
