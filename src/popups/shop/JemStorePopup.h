#pragma once

#include "core/define/ActionLog.h"
#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

class CockpitHeader;
class JemStoreItem;
class JemStoreShelves;
class StageFrame;

// The market on the beach. Its stall sells jewels, sets and the subscription for money, and on its other side clothes
// and boosters for the tickets that subscribers get.
class JemStorePopup : public PopupBase {
public:
    using Tab = SaleItem::Product::Tab;
    using Sale = Shared<SaleItem>;

    ENUM(Page, int32_t, Purchase, Vip, Jewel);
    // True when the player has bought something here. The analytics hear what it was short for.
    static Task<bool> Show(Define::ActionLog::CHARGE_LIST_TYPE purpose, Page page = Page::Purchase);
    // The same shelves with tabs for money, for the subscription and for what is sold for jewels.
    static Task<bool> ShowTabs(Page page = Page::Purchase);

    using PopupBase::Close;
    void Close() override;
    void ScaleFit() override {} // it covers the screen
    void OnUpdate() override;

private:
    struct Side {
        Tab Sells{};
        Ref<JemStoreShelves> Shelves;
        List<Ref<SceneObject>> Parts; // all that only this side has
        DESCRIBED(Side);
    };

    static constexpr std::string_view Tabbed = "ShopPopup";
    static Task<bool> Open(Text address, int32_t side);
    void InitPopup(int32_t side);
    void Explain();
    void ShowSide(int32_t side);
    void Fill(int32_t side);
    void FillAll();
    void OnClick_JemStore() {
        if (!m_IsBusy) ShowSide(0);
    }
    void OnClick_VipStore();
    // JemStorePopupTabs.cpp
    void Turn(int32_t side);
    void OnClick_TabJewel() { Turn(0); }
    void OnClick_TabVip() { Turn(1); }
    void OnClick_TabSale() { Turn(2); }
    void OnClick_LeftCursor() { Turn(m_Side - 1); }
    void OnClick_RightCursor() { Turn(m_Side + 1); }
    void OnClick_VipBuy();
    void OnClick_VipDetail();

    // JemStorePopupBuying.cpp
    Task<> Open();
    Task<> Restore();
    Task<> Buy(Sale sale);
    Task<bool> BuyWithMoney(Sale sale);
    Task<bool> BuyWithTickets(Sale sale);
    Task<> BuyWithJewels(Sale sale);
    Task<> Take(Sale sale, Define::ActionLog::USE_SPOT use, Define::ActionLog::GET_SPOT get);
    static Sale FindPass();
    Task<bool> OfferPass(Sale pass);
    Task<> Welcome();
    Task<bool> WatchAdvert(Sale sale);

    List<Side> Sides; // the jewels' one first
    Ref<CockpitHeader> Header;
    Ref<JemStoreItem> Pass; // in tall windows, where it has no place on the shelves
    Ref<StageFrame> Frame;

    int32_t m_Side = 0;
    bool m_IsTall = false, m_IsBusy = false, m_HasBought = false, m_HasTabs = false, m_HasEndlessHearts = false;
    bool m_HasAsked = false; // the store for its prices: now an empty shelf has a reason
    DESCRIBED(JemStorePopup);
};
