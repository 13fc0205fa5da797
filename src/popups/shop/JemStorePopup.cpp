#include "popups/shop/JemStorePopup.h"

#include "analytics/ActionLogManager.h"
#include "assets/LocalizeManager.h"
#include "engine/draw/Texture.h"
#include "engine/ui/RawImage.h"
#include "popups/items/GetItemPopup.h"
#include "popups/shop/JemStoreShelves.h"
#include "puzzle/hud/StageFrame.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "ui/header/CockpitHeader.h"

DESCRIBE(JemStorePopup::Side, FIELD(Sells), FIELD(Shelves), FIELD(Parts));
COMPONENT(JemStorePopup, BASE(PopupBase), FIELD(Sides), FIELD(WideOnly), FIELD(TallOnly), FIELD(Bays), FIELD(Header),
          FIELD(Pass), FIELD(Frame), OPERATION(OnClick_JemStore), OPERATION(OnClick_VipStore));

Task<bool> JemStorePopup::Show(Define::ActionLog::CHARGE_LIST_TYPE purpose) {
    ActionLogManager::Instance()->chargeListType = static_cast<int64_t>(purpose);
    const auto fill = [](const Ref<JemStorePopup>& popup) { popup->InitPopup(); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<JemStorePopup>(PopupManager::CloseType::Hide, fill);
    co_return closed && closed->m_HasBought;
}

void JemStorePopup::InitPopup() {
    m_IsBusy = m_HasBought = false;
    InitBtnLow();
    ShopManager::Instance()->Lists->CreateOnSaleDict(Tab::Purchase);
    ShopManager::Instance()->Lists->CreateOnSaleDict(Tab::Vip);
    m_IsTall = Frame->IsTall();
    for (int32_t i = 0; i < Sides.Count(); ++i) Fill(i);
    ShowSide(0);
    OnClose.Append(this, [this] {
        for (const Side& side : Sides) side.Shelves->Fill({}, {});
    });
    StartTask(this, Open());
}

void JemStorePopup::OnUpdate() {
    if (std::exchange(m_IsTall, Frame->IsTall()) == m_IsTall) return;
    for (int32_t i = 0; i < Sides.Count(); ++i) Fill(i);
}

void JemStorePopup::Fill(int32_t side) {
    const Callback<const Sale&> buy{this, [this](const Sale& sale) { StartTask(this, Buy(sale)); }};
    StoreGoods goods = StoreGoods::On(Sides[side].Sells);
    if (side == 0) {
        for (const Ref<SceneObject>& part : WideOnly) part->SetActive(!m_IsTall);
        for (const Ref<SceneObject>& part : TallOnly) part->SetActive(m_IsTall);
        const bool hasPass = m_IsTall && !goods.Subscriptions.IsEmpty();
        Pass->GetSceneObject()->SetActive(hasPass);
        if (hasPass) Pass->Show(goods.Subscriptions[0], buy);
        if (hasPass) goods.Subscriptions.RemoveAt(0);
    }
    Sides[side].Shelves->Fill(goods, buy);
}

void JemStorePopup::ShowSide(int32_t side) {
    m_Side = side;
    for (int32_t i = 0; i < Sides.Count(); ++i)
        for (const Ref<SceneObject>& part : Sides[i].Parts) part->SetActive(i == side);
    Header->SetNumContentsButton_VipTicket(Data::UserData::Instance()->mItem->AllVipTicket());
    if (side == 0) Header->ChangeContentsButton_VipTicketToJem();
    else Header->ChangeContentsButton_JemToVipTicket();
}

void JemStorePopup::OnClick_VipStore() { ShowSide(1); }

void JemStorePopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

// Prices first, then what was paid for earlier and has not arrived.
Task<> JemStorePopup::Open() {
    Purchases& buying = *ShopManager::Instance()->Buying;
    if (!buying.IsCompleteGetTierInfo() && co_await buying.GetTierInfo())
        for (int32_t i = 0; i < Sides.Count(); ++i) Fill(i);
    for (const Side& side : Sides) side.Shelves->ShowEmpty();
}

Task<> JemStorePopup::Buy(Sale sale) {
    if (std::exchange(m_IsBusy, true)) co_return;
    const bool isBought = co_await ShopManager::Instance()->Buying->PurchaseShopItem(sale);
    m_IsBusy = false;
    if (!isBought) co_return;
    m_HasBought = true;
    auto got = List<WinEntry>::Empty();
    for (const auto& item : sale->mShopData()->items)
        got.Add({.ItemId = item->itemid, .Num = item->num, .Type = item->type});
    co_await GetItemPopup::ShowAndCount(got, LocalizeManager::GetWording("COMMON_BUY_ITEM_AT_STORE"),
                                        PopupManager::CloseType::Hide);
    Close();
}
