#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Something that the keeper of the market asks. Its templates differ in words and pictures only.
//     if (co_await MarketQuestion::Ask("VipShortPopup")) co_await SubscriptionLegalPopup::Show(sale);
class MarketQuestion : public PopupBase {
public:
    static Task<bool> Ask(Text address); // true for yes

    void ScaleFit() override {} // its StageFrame scales it
    void OK() override;

private:
    bool m_IsYes = false;
    DESCRIBED(MarketQuestion);
};
