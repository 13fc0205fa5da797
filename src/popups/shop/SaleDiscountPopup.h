#pragma once

#include "popups/shop/SalePopup.h"

namespace engine {
class Label;
}
class JemStoreItemSale;

// One product for less than usual. Who leaves without it is asked once, and has then seen it.
class SaleDiscountPopup : public SalePopup {
public:
    static Task<bool> Show(Sale sale); // whether it was bought

    // By how many percent it costs less, rounded up.
    static int32_t RateOf(double price, double before);

    void Close() override;

private:
    void InitPopup(const Sale& sale);
    void ShowSales() override;
    Task<> AfterSale(Sale sale) override;
    void OnRefused(const Sale& sale) override;
    Task<> AskToLeave();
    void Leave(bool counts);
    void OnClick_SaleInfo() { OpenHelp(); }

    Ref<JemStoreItemSale> Cell;
    Ref<Label> TitleText, TextSaleMessage, TextDiscountRate, TextPriceBeforeDiscount, Now;
    List<Ref<SceneObject>> Comparison; // with the usual price
    Sale m_Sale;
    Task<> m_Question;
    bool m_HasAsked = false;
    DESCRIBED(SaleDiscountPopup);
};
