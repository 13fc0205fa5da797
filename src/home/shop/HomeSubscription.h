#pragma once

#include "home/HomeGame.h"

// The subscription, as the player meets it at home: whether it goes on, the tickets of each month, and its end.
class HomeSubscription : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void AskForCheck() { m_IsCheckDue = true; } // at each return to the home
    bool IsCheckDue() const;
    bool IsChecking() const { return m_IsChecking; } // the store's answer is still to come

    void OnClick_VipCard(); // tells what the subscription brings
    Task<> OnVipCheckMode_Enter();
    Task<> OnVipRestoreMode_Enter();

private:
    Task<> Renew();
    Task<> ShowTerms();

    bool m_IsCheckDue = true, m_IsChecking = false;
};
