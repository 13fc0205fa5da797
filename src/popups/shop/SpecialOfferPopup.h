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

// Shows the limited offers of the market, each on a page of its own: sales, or an offer in steps. It closes after a
// sale was bought, and stays open between the steps of an offer.
class SpecialOfferPopup : public SalePopup {
public:
    // The tab is Sale or SpecialOffer. The purpose tells the analytics why the dialog was opened. Returns the ids of
    // the bought products.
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
    Ref<JemStoreItemSale> SaleItemBase; // templates, like OfferItemBase
    Ref<JemStoreItemOffer> OfferItemBase;
    List<Ref<SceneObject>> SaleParts, OfferParts; // parts for sales only, and for offers in steps only
    Ref<SceneObject> PageDotBase, Empty, Before, After;
    Ref<Label> TitleText;
    Ref<SaleTime> LimitTime;

    List<Sale> m_Sales = List<Sale>::Empty();
    List<Ref<SceneObject>> m_Pages = List<Ref<SceneObject>>::Empty(), m_Dots = List<Ref<SceneObject>>::Empty();
    int32_t m_Page = 0;
    DESCRIBED(SpecialOfferPopup);
};
