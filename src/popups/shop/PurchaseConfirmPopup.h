#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class SaleThing;

// Asks the player to confirm a purchase, and shows the contents and the price.
class PurchaseConfirmPopup : public PopupBase {
public:
    static Task<bool> Show(Shared<SaleItem> sale); // returns true to buy it

    void ScaleFit() override {} // its StageFrame scales it

private:
    void InitPopup(const SaleItem& sale);
    void OnClick_Purchase();

    Ref<Label> Title, Desc;
    List<Ref<SaleThing>> Things;
    bool m_Buys = false;
    DESCRIBED(PurchaseConfirmPopup);
};
