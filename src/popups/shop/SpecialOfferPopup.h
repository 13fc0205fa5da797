#pragma once

#include "core/define/ActionLog.h"
#include "engine/values/Vector2Int.h"
#include "popups/shop/SalePopup.h"

namespace engine {
class Label;
}
class JemStoreItemOffer;
class JemStoreItemSale;
class SaleTime;
class SnapScrollRect;

// What the market offers for a while, each on a page of its own: sales, or an offer in steps. It closes when a sale was
// bought, and stays open between the steps.
class SpecialOfferPopup : public SalePopup {
public:
    // Of Tab::Sale or Tab::SpecialOffer. The analytics hear what it was opened for. Tells which products were bought.
    static Task<List<int32_t>> Show(Tab tab, Define::ActionLog::CHARGE_LIST_TYPE purpose);

private:
    void InitPopup(Tab tab);
    void ShowSales() override;
    Task<> AfterSale(Sale sale) override;
    Ref<SceneObject> MakePage(const Sale& sale);
    void ShowPage(int32_t page);
    void Turn(int32_t by);
    void OnClick_Before() { Turn(-1); }
    void OnClick_After() { Turn(1); }
    void NoteSeen() const;
    void OnClick_SaleInfo() { OpenHelp(); }

    Ref<SnapScrollRect> Pages;
    Ref<JemStoreItemSale> SaleItemBase; // templates, like the next
    Ref<JemStoreItemOffer> OfferItemBase;
    List<Ref<SceneObject>> SaleParts, OfferParts; // that only one of them has
    Ref<SceneObject> PageDotBase, Empty, Before, After;
    Ref<Label> TitleText;
    Ref<SaleTime> LimitTime;

    List<Sale> m_Sales = List<Sale>::Empty();
    List<Ref<SceneObject>> m_Pages = List<Ref<SceneObject>>::Empty(), m_Dots = List<Ref<SceneObject>>::Empty();
    int32_t m_Page = 0;
    DESCRIBED(SpecialOfferPopup);
};
