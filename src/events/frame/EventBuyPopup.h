#pragma once

#include "popups/shop/SellingPopup.h"

// Sells an advantage in an event, such as an immediate attack or a boost. Each has its own template.
class EventBuyPopup : public SellingPopup {
public:
    struct Deal {
        const char* Address = nullptr;
        int32_t Product = 0;
        Text Explain;
        Define::ActionLog::USE_SPOT Use{};
        int64_t UseId = 0;
        Define::ActionLog::CHARGE_LIST_TYPE Store{};
        std::function<bool()> MayBuy; // returns false if the player wouldn't get it any more; null means always true
        std::function<void()> Also;   // grants the purchase; saved together with the price
    };
    static Task<bool> Show(Deal deal); // returns true if it was bought

    void OnClick_Play() { StartTask(this, Buy()); }

private:
    bool IsStillToBeHad() const override { return !m_Deal.MayBuy || m_Deal.MayBuy(); }
    Task<> Buy();

    Ref<Label> CountText;
    Deal m_Deal;
    bool m_IsBought = false;
    DESCRIBED(EventBuyPopup);
};
