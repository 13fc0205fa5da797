#pragma once

#include "popups/shop/SellingPopup.h"
#include "ui/dialogs/PopupManager.h"

namespace Define::Item {
enum class BoosterId : int32_t;
}
namespace engine {
class Image;
}

// Sells one product for jewels: a booster that the player has none of, or a full gauge in the fight against a monster.
//     if (co_await BuyBoosterPopup::Show(booster, PopupManager::CloseType::Hide)) icon->UpdateDisplay(true, true);
class BuyBoosterPopup : public SellingPopup {
public:
    static constexpr int32_t ChargeNow = 6300; // the product that fills the gauge

    // True once it is bought and the dialog has closed.
    static Task<bool> Show(Define::Item::BoosterId booster, PopupManager::CloseType closeType);
    static Task<bool> Show(int32_t shopItemId, PopupManager::CloseType closeType, Define::Item::BoosterId booster = {});

private:
    void InitPopup(const Shared<Product>& product);
    bool HasBooster() const;
    void OnClick_Buy() { StartTask(this, Buy()); }
    Task<> Buy();

    Ref<Label> Title, Desc, ItemNum;
    Ref<Image> Icon;
    Define::Item::BoosterId m_Booster{}; // 0 for another product
    bool m_IsBought = false;
    DESCRIBED(BuyBoosterPopup);
};
