#pragma once

#include "events/fashion/FashionDresses.h"
#include "popups/shop/SellingPopup.h"

class FashionChests;
class RewardUnit;

// Sells another piece of clothing in place of the one drawn for a grade of the boxes. The offer is limited in time.
class FashionFortuneRedrawPopup : public SellingPopup {
public:
    // Returns true if the player has changed the clothes.
    static Task<bool> Show(Shared<FashionChests> chests, int32_t grade);

    void OnClick_Buy() { StartTask(this, Buy()); }
    void OnUpdate() override;

private:
    bool IsStillToBeHad() const override;
    void Fill();
    void ShowTime();
    Task<> Buy();
    Task<> Renew();

    Ref<RewardUnit> DressIconImage, ChangeDressIconImage;
    Ref<Label> TimeLimitText;
    Shared<FashionChests> m_Chests;
    int32_t m_Grade = 0;
    FashionDresses::Offer m_Offer;
    bool m_IsBought = false, m_IsRenewing = false;
    DESCRIBED(FashionFortuneRedrawPopup);
};
