#pragma once

#include "popups/shop/SalePopup.h"

namespace engine {
class Label;
}
class JemStoreItemSale;

// Offers a single product at a discount. If the player closes it without buying, it asks once whether they are sure.
class SaleDiscountPopup : public SalePopup {
public:
    static Task<bool> Show(Sale sale); // returns true if it was bought

    // Returns the discount in percent, rounded up.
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
    List<Ref<SceneObject>> Comparison; // the parts that show the usual price
    Sale m_Sale;
    Task<> m_Question;
    bool m_HasAsked = false;
    DESCRIBED(SaleDiscountPopup);
};
