/*
 * Connects the header's buttons to the states HeartShop and Shop, and shows the popup for hearts.
 */
#include "home/HomeHeartShop.h"

#include "analytics/MenuLogs.h"
#include "home/HomeShop.h"
#include "home/HomeStages.h"
#include "popups/items/LoseHeartPopup.h"
#include "ui/header/CockpitHeader.h"

using S = HomeGame::STATE;

void HomeHeartShop::Connect(HomeGame& home) {
    const auto open = [&home](S shop) {
        return Callback<>(&home, [&home, shop] {
            // Checked at each tap, since the home's state may have changed after the connection.
            if (!home.IsBusy()) home.ChangeState(shop);
        });
    };
    if (home.mHomeHeader) home.mHomeHeader->SetCallBack(open(S::HeartShop), open(S::Shop), {});
    HomeShop::Prepare();
}

Task<> HomeHeartShop::OnHeartShop_Enter(HomeGame& home) {
    constexpr int32_t EnteredHearts = 2; // for the analytics
    ActionLog::Send_island_enter({.enter = EnteredHearts});
    // Opening the play popup is put off until the home next enters Idle, when this screen is over.
    if (co_await LoseHeartPopup::Show()) home.SetCallbackToIdle({&home, [&home] { home.Stages->OpenPlayPopup(); }});
}
