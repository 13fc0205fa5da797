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

// What the schedules put in force in other features.
namespace ScheduleHooks {

template <class T>
using Takes = Hook<void(const Shared<T>& manifest, const Shared<tavro_App_API::Schedule>& schedule)>;

// The shop: what comes between the first and the last of these takes the place of all sales before.
inline Hook<void()> BeginSales;
inline Takes<SaleSettingDatas::SaleSettingData> AddSale;
inline Takes<SaleDressupSettingDatas::SaleDressupSettingData> AddClothesSale;
inline Takes<SaleSettingOrder> AddOrder;
inline Takes<SaleSettingOfferOrder> AddOfferOrder;
inline Takes<SaleSettingDaily> SetDailySale;
inline Hook<void()> EndSales;
// None while the game is offline, and those that are on when it is not.
inline Hook<void()> ForgetSales, ListSales;
// Queues the news of what is on sale, with NoticePopup::AddSale.
inline Hook<void()> AnnounceSales;

// Tests with groups of players: one group of a test, and then the end of them. Without any the player leaves all.
inline Takes<ABTestData> AddTestGroup;
inline Hook<void(bool hasTests)> JudgeTests;
// The test about the opening that the player takes part in, and that the player has skipped it.
inline Hook<ABTestManager::OpeningSkipState()> GetOpeningSkipState;
inline Hook<void(ABTestManager::OpeningSkipTiming timing)> EnableOpeningSkip;

// The island is at a step that it may still take back.
inline Hook<bool()> IsIslandUndecided;

} // namespace ScheduleHooks
