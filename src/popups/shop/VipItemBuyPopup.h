#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class SaleThing;

// Asks before something is taken for tickets: what it is, what it takes, and what the player has.
class VipItemBuyPopup : public PopupBase {
public:
    static Task<bool> Show(Shared<SaleItem> sale); // true to take it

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
