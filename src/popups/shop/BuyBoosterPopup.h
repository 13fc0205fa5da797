#pragma once

#include "popups/shop/SellingPopup.h"
#include "ui/dialogs/PopupManager.h"

namespace Define::Item {
enum class BoosterId : int32_t;
}
namespace engine {
class Image;
}

// Sells a single product for jewels: a booster that the player has run out of, or a full gauge in a fight against a
// monster.
//     if (co_await BuyBoosterPopup::Show(booster, PopupManager::CloseType::Hide)) icon->UpdateDisplay(true, true);
class BuyBoosterPopup : public SellingPopup {
public:
    static constexpr int32_t ChargeNow = 6300; // id of the product that fills the gauge

    // Returns true if the player has bought it. The dialog has closed by then.
    static Task<bool> Show(Define::Item::BoosterId booster, PopupManager::CloseType closeType);
    static Task<bool> Show(int32_t shopItemId, PopupManager::CloseType closeType, Define::Item::BoosterId booster = {});

private:
    void InitPopup(const Shared<Product>& product);
    bool HasBooster() const;
    void OnClick_Buy() { StartTask(this, Buy()); }
    Task<> Buy();

    Ref<Label> Title, Desc, ItemNum;
    Ref<Image> Icon;
    Define::Item::BoosterId m_Booster{}; // 0 for other products
    bool m_IsBought = false;
    DESCRIBED(BuyBoosterPopup);
};
