#pragma once

#include "home/HomeGame.h"

// The subscription at home: checks whether it was renewed, gives the monthly tickets, and tells the player when it
// ends.
class HomeSubscription : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void AskForCheck() { m_IsCheckDue = true; } // called at each return to the home
    bool IsCheckDue() const;
    bool IsChecking() const { return m_IsChecking; } // true until the store has answered

    void OnClick_VipCard(); // shows the terms of the subscription
    Task<> OnVipCheckMode_Enter();
    Task<> OnVipRestoreMode_Enter();

private:
    Task<> Renew();
    Task<> ShowTerms();

    bool m_IsCheckDue = true, m_IsChecking = false;
};
