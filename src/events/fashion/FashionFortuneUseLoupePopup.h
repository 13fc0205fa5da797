#pragma once

#include "popups/shop/SellingPopup.h"

class FashionChests;

// Sells a look into a closed box.
class FashionFortuneUseLoupePopup : public SellingPopup {
public:
    static Shared<Product> Loupe(); // includes the price
    static Task<bool> Show(Shared<FashionChests> chests, int32_t eventId);

    void OnClick_Buy() { StartTask(this, Buy()); }

private:
    bool IsStillToBeHad() const override;
    Task<> Buy();

    Shared<FashionChests> m_Chests;
    int32_t m_EventId = 0; // for the analytics
    bool m_IsBought = false;
    DESCRIBED(FashionFortuneUseLoupePopup);
};
