#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class SaleThing;

// Asks the player to confirm a purchase for tickets, and shows the item, the price and the player's tickets.
class VipItemBuyPopup : public PopupBase {
public:
    static Task<bool> Show(Shared<SaleItem> sale); // returns true to buy it

    void ScaleFit() override {} // its StageFrame scales it

private:
    void InitPopup(const SaleItem& sale);
    void OnClick_Buy();

    Ref<Label> Title, Held, Price;
    Ref<SceneObject> Once;
    List<Ref<SaleThing>> Things;
    bool m_Takes = false;
    DESCRIBED(VipItemBuyPopup);
};
