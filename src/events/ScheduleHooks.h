#pragma once

#include "design/shop/SaleDressupSettingDatas.h"
#include "design/shop/SaleSettingDatas.h"
#include "engine/async/Callback.h"

struct ABTestData;
struct EventCollaboCodeManifest;
struct SaleSettingDaily;
struct SaleSettingOfferOrder;
struct SaleSettingOrder;
namespace tavro_App_API {
struct Schedule;
}

// What the schedules put in force in other features. The main object connects those that are there.
struct ScheduleHooks {
    template <class T>
    using Takes = std::function<void(const Shared<T>& manifest, const Shared<tavro_App_API::Schedule>& schedule)>;

    // The shop: what comes between the first and the last of these takes the place of all sales before.
    std::function<void()> BeginSales;
    Takes<SaleSettingDatas::SaleSettingData> AddSale;
    Takes<SaleDressupSettingDatas::SaleDressupSettingData> AddClothesSale;
    Takes<SaleSettingOrder> AddOrder;
    Takes<SaleSettingOfferOrder> AddOfferOrder;
    Takes<SaleSettingDaily> SetDailySale;
    std::function<void()> EndSales;
    // None while the game is offline, and those that are on when it is not.
    std::function<void()> ForgetSales, ListSales;
    // Queues the news of what is on sale, with NoticePopup::AddSale.
    std::function<void()> AnnounceSales;
    // The ticket of a season pass that the player has paid for and not received: the ids of its event and of the
    // event's data.
    struct SeasonPassTicket {
        int32_t EventId = 0;
        int32_t DataId = 0;
    };
    std::function<Nullable<SeasonPassTicket>()> TicketToRestore;

    // Tests with groups of players: one group of a test, and then the end of them. Without any the player leaves all.
    Takes<ABTestData> AddTestGroup;
    std::function<void(bool hasTests)> JudgeTests;

    // Missions of an event, which must answer, and those of all campaigns with codes.
    std::function<void(const Text& address, const tavro_App_API::Schedule& schedule, const Callback<bool>& loaded)>
        LoadMissions;
    std::function<void(const List<Shared<EventCollaboCodeManifest>>& campaigns)> SetCodeMissions;
    // The daily missions, from the table that was downloaded; it must answer.
    std::function<void(const Callback<bool>& loaded)> ReloadDailyMissions;

    // The island is at a step that it may still take back.
    std::function<bool()> IsIslandUndecided;

    ScheduleHooks();
};

ScheduleHooks& GetScheduleHooks();
