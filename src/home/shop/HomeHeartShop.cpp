/*
 * Leads taps on two header counters to the screens of hearts and jewels, and runs the heart
 * screen; each way in is logged under its own number.
 */
#include "home/shop/HomeHeartShop.h"

#include "analytics/MenuLogs.h"
#include "home/puzzle/HomeStages.h"
#include "home/shop/HomeShop.h"
#include "popups/items/LoseHeartPopup.h"
#include "ui/header/CockpitHeader.h"

using S = HomeGame::STATE;

void HomeHeartShop::Connect(HomeGame& home) {
    const auto openHearts = [&home] {
        if (!home.IsBusy()) home.ChangeState(S::HeartShop);
    };
    const auto openShop = [&home] {
        constexpr int32_t EnteredShop = 3; // for the analytics
        // This check comes before the log, so a tap that opens nothing isn't counted.
        if (home.IsBusy()) return;
        ActionLog::Send_island_enter({.enter = EnteredShop});
        home.ChangeState(S::Shop);
    };
    if (home.mHomeHeader) home.mHomeHeader->SetCallBack({&home, openHearts}, {&home, openShop}, {});
    HomeShop::Prepare();
}

Task<> HomeHeartShop::OnHeartShop_Enter(HomeGame& home) {
    constexpr int32_t EnteredHearts = 2; // for the analytics
    ActionLog::Send_island_enter({.enter = EnteredHearts});
    // The play popup is left to the idle callback, since this screen's state is still running
    // here.
    if (co_await LoseHeartPopup::Show()) home.SetCallbackToIdle({&home, [&home] { home.Stages->OpenPlayPopup(); }});
}
