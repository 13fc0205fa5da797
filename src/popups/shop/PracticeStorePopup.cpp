#include "popups/shop/PracticeStorePopup.h"

#include "design/DesignTables.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PracticeStorePopup, BASE(PopupBase), FIELD(What), FIELD(Cost), OPERATION(OnClick_Buy),
          OPERATION(OnClick_PayLater), OPERATION(OnClick_CloseGame));

Task<PracticeStore::Choice> PracticeStorePopup::Show(Shared<PaymentStore::Product> product) {
    const auto fill = [product](const Ref<PracticeStorePopup>& popup) {
        popup->m_Choice = Choice::Refuse;
        popup->Cost->SetText(product->PriceText);
        popup->What->SetText(product->Id);
        for (const auto& [id, sold] : GetTables().mShopItemDatas->datas)
            if (sold->productid == product->Id) popup->What->SetText(sold->LocalizedName());
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<PracticeStorePopup>(PopupManager::CloseType::Back, fill);
    co_return closed ? closed->m_Choice : Choice::Refuse;
}

void PracticeStorePopup::Choose(Choice choice) {
    m_Choice = choice;
    Close();
}
