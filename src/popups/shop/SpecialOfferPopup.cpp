/*
 * Shows the sales as a row of pages and keeps the dots, arrows, title and timer in line with the
 * current one. The static Show prepares the sales and their pictures, opens the dialog and waits
 * until it closes. InitPopup calls Begin, which calls ShowSales; this destroys and rebuilds the
 * pages, so it can run again when prices arrive or a sale has ended. Swipes and arrow buttons both
 * lead to Turn, which passes the new page to ShowPage.
 */
#include "popups/shop/SpecialOfferPopup.h"

#include "analytics/ActionLogManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "popups/shop/JemStoreItemOffer.h"
#include "popups/shop/JemStoreItemSale.h"
#include "popups/shop/SaleTime.h"
#include "puzzle/hud/StageFrame.h"
#include "save/UserData.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/lists/SnapScrollRect.h"

COMPONENT(SpecialOfferPopup, BASE(SalePopup), FIELD(Pages), FIELD(SaleItemBase), FIELD(OfferItemBase), FIELD(SaleParts),
          FIELD(OfferParts), FIELD(PageDotBase), FIELD(Empty), FIELD(Before), FIELD(After), FIELD(TitleText),
          FIELD(LimitTime), OPERATION(OnClick_SaleInfo), OPERATION(OnClick_Before), OPERATION(OnClick_After));

Task<List<int32_t>> SpecialOfferPopup::Show(Tab tab, Define::ActionLog::CHARGE_LIST_TYPE purpose) {
    ActionLogManager::Instance()->chargeListType = static_cast<int64_t>(purpose);
    // Must come first, since OnSale reads this dictionary. The pictures are then loaded before the
    // dialog opens.
    ShopManager::Instance()->Lists->CreateOnSaleDict(tab);
    co_await LoadPictures(OnSale(tab));
    const auto fill = [tab](const Ref<SpecialOfferPopup>& popup) { popup->InitPopup(tab); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<SpecialOfferPopup>(PopupManager::CloseType::Hide, fill);
    // Without a dialog to ask, nothing counts as bought.
    co_return closed ? closed->Sold() : List<int32_t>::Empty();
}

void SpecialOfferPopup::InitPopup(Tab tab) {
    const bool isOffer = tab == Tab::SpecialOffer;
    for (const Ref<SceneObject>& part : SaleParts) part->SetActive(!isOffer);
    for (const Ref<SceneObject>& part : OfferParts) part->SetActive(isOffer);
    // Must be reset before Begin, since ShowSales scrolls to m_Page; the dialog thus opens at the
    // first page.
    m_Page = 0;
    Pages->OnChangeIndex.Set(this, [this](Vector2Int) { Turn(0); });
    Begin(tab);
}

void SpecialOfferPopup::ShowSales() {
    for (const auto& parts : {m_Pages, m_Dots})
        for (const Ref<SceneObject>& part : parts) Destroy(part);
    m_Pages.Clear();
    m_Dots.Clear();
    m_Sales = OnSale(Sells());
    const int32_t pages = m_Sales.Count();
    const Vector2 size = Pages->Viewport()->Size();
    // Without sales, the content keeps the width of one page, so the view always has a page 0.
    Pages->Content()->SetSize({size.x * static_cast<float>(std::max(pages, 1)), size.y});
    Pages->SetPageNum({std::max(pages, 1), 1});
    for (int32_t i = 0; i < pages; ++i) {
        // Pages are added in the order of m_Sales, so both lists share their index. AfterSale
        // relies on this.
        const Ref<SceneObject>& page = m_Pages.Add(MakePage(m_Sales[i]));
        page->SetName(Format("Sale{0}", m_Sales[i]->mSaleSetting->offerid));
        // Half a page is added to each position: in a viewport 400 wide, the pages get x = 200,
        // 600 and 1000.
        page->GetRect()->SetAnchoredPosition({size.x * (static_cast<float>(i) + 0.5f), 0});
        // A single page gets no dot. m_Dots then stays empty, and the loop in ShowPage does
        // nothing.
        if (pages == 1) continue;
        const Ref<SceneObject>& dot = m_Dots.Add(Instantiate(PageDotBase, PageDotBase->GetTransform()->Parent()));
        dot->SetActive(true);
    }
    // Keeps the player's page after a rebuild, as far as it still exists: from page 2 with two
    // sales left, it goes to min(2, 1) = 1.
    Pages->ScrollTo({std::min(m_Page, std::max(pages - 1, 0)), 0}, true);
    // Shown only once the prices are known, since until then Open may still call ShowSales again
    // with more sales.
    Empty->SetActive(pages == 0 && ShopManager::Instance()->Buying->IsCompleteGetTierInfo());
    ShowPage(Pages->Page().x);
    NoteSeen();
}

Ref<SceneObject> SpecialOfferPopup::MakePage(const Sale& sale) {
    const Callback<const Sale&> buy{this, [this](const Sale& wanted) { Buy(wanted); }};
    // Generic, since the two templates have different types but are set up in the same way.
    const auto make = [&](const auto& base) {
        const auto page = Instantiate(base, Pages->Content());
        page->GetSceneObject()->template GetComponent<StageFrame>(Search::Above)->Adopt(page->GetSceneObject());
        page->Show(sale, buy);
        return page->GetSceneObject();
    };
    return Sells() == Tab::SpecialOffer ? make(OfferItemBase) : make(SaleItemBase);
}

// Turns the page. After a swipe, "by" is 0, since the view has moved already.
void SpecialOfferPopup::Turn(int32_t by) {
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_011);
    // The target isn't limited here. ShowPage hides the arrow at either end, so the buttons can't
    // lead past the first or last page.
    Pages->ScrollTo({Pages->Page().x + by, 0});
    ShowPage(Pages->Page().x);
}

void SpecialOfferPopup::ShowPage(int32_t page) {
    constexpr float Other = 0.4f;
    m_Page = page;
    for (int32_t i = 0; i < m_Dots.Count(); ++i)
        m_Dots[i]->GetComponent<CanvasGroup>()->SetAlpha(i == page ? 1 : Other);
    Before->SetActive(page > 0);
    After->SetActive(page + 1 < m_Sales.Count());
    // Null if there are no sales, since page 0 is shown even then. The title falls back to that of
    // the store.
    const Sale sale = page < m_Sales.Count() ? m_Sales[page] : nullptr;
    TitleText->SetText(sale ? sale->LocalizedName() : LocalizeManager::GetWording("PURCHASE_STORE_TITLE"));
    if (sale && Sells() == Tab::SpecialOffer) LimitTime->Show(sale, {});
    else LimitTime->GetSceneObject()->SetActive(false);
}

// Stores that the player has seen these offers, so that they aren't announced as new any more.
void SpecialOfferPopup::NoteSeen() const {
    bool isChanged = false;
    for (const Sale& sale : m_Sales) {
        const bool isNews = Sells() == Tab::SpecialOffer ||
                            sale->mSaleSetting->offertype == static_cast<int32_t>(SaleSettingDatas::OfferType::NORMAL);
        // A popcount other than 0 means the offer was noted before, so poptime keeps the time of
        // the first view. On the sale tab, only sales of type NORMAL are noted.
        if (!isNews || sale->mPlayerSaleInfo->popcount != 0) continue;
        sale->mPlayerSaleInfo->popcount = 1;
        sale->mPlayerSaleInfo->poptime = DateTimeUtil::NowSeconds();
        isChanged = true;
    }
    // Saves once for all offers, and not at all if each was noted before.
    if (isChanged) Data::UserData::Instance()->SaveShopData();
}

Task<> SpecialOfferPopup::AfterSale(Sale sale) {
    if (Sells() == Tab::Sale) co_return Close();
    // Compares the player's records, so the page is found even if the list now holds another
    // SaleItem for the same record. If none matches, nothing happens and the dialog stays open.
    // The component exists, since MakePage uses OfferItemBase for the tab SpecialOffer.
    for (int32_t i = 0; i < m_Sales.Count(); ++i)
        if (m_Sales[i]->mPlayerSaleInfo == sale->mPlayerSaleInfo)
            co_return co_await m_Pages[i]->GetComponent<JemStoreItemOffer>()->Advance();
}
