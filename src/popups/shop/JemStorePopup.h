#pragma once

#include "core/define/ActionLog.h"
#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

class CockpitHeader;
class JemStoreItem;
class JemStoreShelves;
class StageFrame;

// The store. One side sells jewels, sets and the subscription for money; the other side sells clothes and boosters for
// the tickets that subscribers get.
class JemStorePopup : public PopupBase {
public:
    using Tab = SaleItem::Product::Tab;
    using Sale = Shared<SaleItem>;

    ENUM(Page, int32_t, Purchase, Vip, Jewel);
    // Returns true if the player has bought something. The purpose tells the analytics what the player needed.
    static Task<bool> Show(Define::ActionLog::CHARGE_LIST_TYPE purpose, Page page = Page::Purchase);
    // Opens the store with tabs for money, for the subscription and for jewels.
    static Task<bool> ShowTabs(Page page = Page::Purchase);

    using PopupBase::Close;
    void Close() override;
    void ScaleFit() override {} // it covers the screen
    void OnUpdate() override;

private:
    struct Side {
        Tab Sells{};
        Ref<JemStoreShelves> Shelves;
        List<Ref<SceneObject>> Parts; // visible on this side only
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

    List<Side> Sides; // the first one sells jewels
    Ref<CockpitHeader> Header;
    Ref<JemStoreItem> Pass; // shown in tall windows, where the subscription doesn't fit on the shelves
    Ref<StageFrame> Frame;

    int32_t m_Side = 0;
    bool m_IsTall = false, m_IsBusy = false, m_HasBought = false, m_HasTabs = false, m_HasEndlessHearts = false;
    bool m_HasAsked = false; // the payment store has been asked for its prices, so empty shelves can be explained
    DESCRIBED(JemStorePopup);
};
