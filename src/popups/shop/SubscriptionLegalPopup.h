#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine

// Shows the benefits and the terms of the subscription. It always comes before the purchase. Without a sale, it is only
// for reading.
class SubscriptionLegalPopup : public PopupBase {
public:
    // Returns true if the player wants to subscribe.
    static Task<bool> Show(Shared<SaleItem> sale = {},
                           PopupManager::CloseType closeType = PopupManager::CloseType::Back);

    void ScaleFit() override {} // its StageFrame scales it

private:
    void InitPopup(const Shared<SaleItem>& sale);
    Task<> ShowTerms();
    void OnClick_Buy();
    Task<> ShowSettings(); // opens the payment store's settings, where a subscriber can cancel
    void OnClick_Settings() { StartTask(this, ShowSettings()); }

    Ref<SceneObject> BuyBtnBlock, SettingsBlock, FreeImage;
    Ref<Label> PriceText, Tickets, Renews, Terms;
    Ref<ScrollView> Paper;
    bool m_Buys = false;
    DESCRIBED(SubscriptionLegalPopup);
};
