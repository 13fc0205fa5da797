#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine

// What the subscription brings, and its terms. Nobody can begin it without having had them before him; without a sale
// they are there to be read.
class SubscriptionLegalPopup : public PopupBase {
public:
    // True when the player wants to begin it.
    static Task<bool> Show(Shared<SaleItem> sale = {},
                           PopupManager::CloseType closeType = PopupManager::CloseType::Back);

    void ScaleFit() override {} // its StageFrame scales it

private:
    void InitPopup(const Shared<SaleItem>& sale);
    Task<> ShowTerms();
    void OnClick_Buy();
    Task<> ShowSettings(); // those of the store, where a member can end it
    void OnClick_Settings() { StartTask(this, ShowSettings()); }

    Ref<SceneObject> BuyBtnBlock, SettingsBlock, FreeImage;
    Ref<Label> PriceText, Tickets, Renews, Terms;
    Ref<ScrollView> Paper;
    bool m_Buys = false;
    DESCRIBED(SubscriptionLegalPopup);
};
