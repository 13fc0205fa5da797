#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// A question of the shopkeeper. Its templates differ only in their texts and pictures.
//     if (co_await MarketQuestion::Ask("VipShortPopup")) co_await SubscriptionLegalPopup::Show(sale);
class MarketQuestion : public PopupBase {
public:
    static Task<bool> Ask(Text address); // returns true for yes

    void ScaleFit() override {} // its StageFrame scales it
    void OK() override;

private:
    bool m_IsYes = false;
    DESCRIBED(MarketQuestion);
};
