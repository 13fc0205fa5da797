#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Offers the subscription. Players who had it before see another text.
class OfferVipPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, NONE = -1, BUY, DETAIL);

    static Task<SelectedItem> Show(Shared<SaleItem> sale);

    void ScaleFit() override {} // its StageFrame scales it

private:
    void InitPopup(const SaleItem& sale);
    void Choose(SelectedItem item);
    void OnClick_Buy() { Choose(SelectedItem::BUY); }
    void OnClick_Detail() { Choose(SelectedItem::DETAIL); }

    Ref<SceneObject> BannerA, BannerB;
    Ref<Label> VipPrice;
    SelectedItem m_Item = SelectedItem::NONE;
    DESCRIBED(OfferVipPopup);
};
