#pragma once

#include "popups/shop/SellingPopup.h"

// Sells what helps in an event, such as an attack at once or a boost. Each has a template of its own.
class EventBuyPopup : public SellingPopup {
public:
    struct Deal {
        const char* Address = nullptr;
        int32_t Product = 0;
        Text Explain;
        Define::ActionLog::USE_SPOT Use{};
        int64_t UseId = 0;
        Define::ActionLog::CHARGE_LIST_TYPE Store{};
        std::function<bool()> MayBuy; // whether the player still gets it; always without this function
        std::function<void()> Also;   // what the player gets, saved together with the price
    };
    static Task<bool> Show(Deal deal); // true when it was bought

    void OnClick_Play() { StartTask(this, Buy()); }

private:
    bool IsStillToBeHad() const override { return !m_Deal.MayBuy || m_Deal.MayBuy(); }
    Task<> Buy();

    Ref<Label> CountText;
    Deal m_Deal;
    bool m_IsBought = false;
    DESCRIBED(EventBuyPopup);
};
