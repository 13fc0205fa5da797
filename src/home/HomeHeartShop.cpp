#include "home/HomeHeartShop.h"

#include "analytics/MenuLogs.h"
#include "home/HomeStages.h"
#include "popups/items/LoseHeartPopup.h"
#include "ui/header/CockpitHeader.h"

using S = HomeGame::STATE;

void HomeHeartShop::Connect(HomeGame& home) {
    const auto open = [&home] {
        if (!home.IsBusy()) home.ChangeState(S::HeartShop);
    };
    if (home.mHomeHeader) home.mHomeHeader->SetCallBack({&home, open}, {}, {});
}

Task<> HomeHeartShop::OnHeartShop_Enter(HomeGame& home) {
    constexpr int32_t EnteredHearts = 2; // for the analytics
    ActionLog::Send_island_enter({.enter = EnteredHearts});
    if (co_await LoseHeartPopup::Show()) home.SetCallbackToIdle({&home, [&home] { home.Stages->OpenPlayPopup(); }});
}
