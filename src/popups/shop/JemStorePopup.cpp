/*
 * Runs the window of the store: opens it, fills its sides with goods, switches between them and
 * keeps them current. Open passes a callback that sets the mode and calls InitPopup, which renews
 * the sales, fills the shelves, shows a side and starts the task that loads prices. Items on the
 * shelves call back into the purchase tasks. These share m_IsBusy with the rest of the class, and
 * while it is up the player can neither close the window nor change sides.
 */
#include "popups/shop/JemStorePopup.h"

#include "analytics/ActionLogManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "guide/tutorials/IslandLessons.h"
#include "popups/shop/JemStoreShelves.h"
#include "puzzle/hud/StageFrame.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/shop/Ad.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/header/CockpitHeader.h"

DESCRIBE(JemStorePopup::Side, FIELD(Sells), FIELD(Shelves), FIELD(Parts));
COMPONENT(JemStorePopup, BASE(PopupBase), FIELD(Sides), FIELD(Header), FIELD(Pass), FIELD(Frame),
          OPERATION(OnClick_JemStore), OPERATION(OnClick_VipStore), OPERATION(OnClick_TabJewel),
          OPERATION(OnClick_TabVip), OPERATION(OnClick_TabSale), OPERATION(OnClick_LeftCursor),
          OPERATION(OnClick_RightCursor), OPERATION(OnClick_VipBuy), OPERATION(OnClick_VipDetail));

Task<bool> JemStorePopup::Show(Define::ActionLog::CHARGE_LIST_TYPE purpose, Page page) {
    ActionLogManager::Instance()->chargeListType = static_cast<int64_t>(purpose);
    // The page's number becomes the index of the side that is shown first: Vip is 1 and opens
    // Sides[1].
    return page == Page::Jewel ? ShowTabs(page) : Open("JemStorePopup", static_cast<int32_t>(page));
}

Task<bool> JemStorePopup::Open(Text address, int32_t side) {
    const auto fill = [=](const Ref<JemStorePopup>& popup) {
        // Has to be set before InitPopup, because Fill reads it to decide whether the order
        // setting applies.
        popup->m_HasTabs = address == Tabbed;
        popup->InitPopup(side);
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<JemStorePopup>(address, PopupManager::CloseType::Hide, fill);
    co_return closed && closed->m_HasBought;
}

static bool HasEndlessHearts() { return Data::UserData::Instance()->mItem->GetInfinityLifeRemineSec() > 0; }

void JemStorePopup::InitPopup(int32_t side) {
    // Open reads m_HasBought after the window has closed, so the flags are reset at the next
    // opening and not at closing.
    m_IsBusy = m_HasBought = m_HasAsked = false;
    InitBtnLow();
    // The sales are renewed before FillAll puts them on the shelves, the same order as in OnUpdate
    // when the hearts change.
    for (const Side& each : Sides) ShopManager::Instance()->Lists->CreateOnSaleDict(each.Sells);
    m_IsTall = Frame->IsTall();
    FillAll();
    ShowSide(side);
    OnOpend.AppendOnce(this, [this] { Explain(); });
    // Filling with nothing destroys the items that the shelves have created.
    OnClose.Append(this, [this] {
        for (const Side& each : Sides)
            if (each.Shelves) each.Shelves->Fill({}, {});
    });
    StartTask(this, Open());
}

// Explains the store at the first visit from the island, unless an earlier payment has to be completed first.
void JemStorePopup::Explain() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::Shop2;
    const Purchases& buying = *ShopManager::Instance()->Buying;
    const bool isTaught = Data::UserData::Instance()->mPlayer->IslandTutorialFlag.IsOn(static_cast<int32_t>(Lesson));
    if (isTaught || !IslandLessons::IsIslandFree()) return;
    // During maintenance the lesson plays even if a payment is left, since the task that completes
    // payments stops then too.
    if (buying.IsPurchaseMaintenance() || buying.IsRemainTransaction(Tab::Purchase).IsEmpty())
        StartTask(this, IslandLessons::PlayHere(Lesson));
}

void JemStorePopup::OnUpdate() {
    if (std::exchange(m_IsTall, Frame->IsTall()) != m_IsTall) FillAll();
    // Fill records the new state of the hearts, which ends this condition. A change during a
    // purchase waits until m_IsBusy falls.
    if (Sides[m_Side].Sells == Tab::Jewel && !m_IsBusy && m_HasEndlessHearts != HasEndlessHearts()) {
        // Some sales are only for players without unlimited hearts.
        ShopManager::Instance()->Lists->CreateOnSaleDict(Tab::Jewel);
        Fill(m_Side);
    }
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const auto& shelves = Sides[m_Side].Shelves;
    // A present that is scrolled out of view keeps its dot, because Shows asks for an item that
    // has been created and is active.
    if (!data->mPlayer->IsShowAdPresentNotice || m_IsBusy || !shelves || !shelves->Shows(StoreGoods::PresentProduct))
        return;
    data->mPlayer->IsShowAdPresentNotice = false; // the red dot has been seen
    data->mAd->mDatas[static_cast<int32_t>(Define::Ad::UseType::Present)]->mLastTime = DateTimeUtil::Now();
    data->SaveViewedAdCount();
    data->SavePlayerData();
}

void JemStorePopup::FillAll() {
    for (int32_t i = 0; i < Sides.Count(); ++i) Fill(i);
}

void JemStorePopup::Fill(int32_t side) {
    if (!Sides[side].Shelves) return;
    if (Sides[side].Sells == Tab::Jewel) m_HasEndlessHearts = HasEndlessHearts();
    const Callback<const Sale&> buy{
        this, [this](const Sale& sale) {
            const auto product = sale->mShopData(); // the present is paid for by an advert
            // Buy takes everything except goods for jewels, and tells adverts, tickets and money
            // apart itself.
            const bool isForJewels = product->id != StoreGoods::PresentProduct &&
                                     product->costtype == static_cast<int32_t>(SaleItem::Product::CostType::Jewels);
            StartTask(this, isForJewels ? BuyWithJewels(sale) : Buy(sale));
        }};
    const ShopManager& shop = *ShopManager::Instance();
    StoreGoods goods = StoreGoods::On(Sides[side].Sells);
    // The order setting applies to the first side of the layout with tabs. Elsewhere the null
    // pointer leaves the goods as they came.
    if (const auto order = m_HasTabs && side == 0 ? shop.Catalog->GetOrderSetting(true) : nullptr)
        goods.Arrange(*order);
    if (side == 0) {
        // In a tall window the first subscription moves to Pass and leaves the list, or it would
        // be shown twice. Of two subscriptions, one still goes on the shelves. Other sides leave
        // Pass alone.
        const bool hasPass = m_IsTall && !goods.Subscriptions.IsEmpty();
        Pass->GetSceneObject()->SetActive(hasPass);
        if (hasPass) Pass->Show(goods.Subscriptions[0], buy);
        if (hasPass) goods.Subscriptions.RemoveAt(0);
    }
    Sides[side].Shelves->Fill(goods, buy);
    // The shelves hide their notices at each Fill, so they have to be worked out again here.
    if (m_HasAsked) Sides[side].Shelves->ShowEmpty();
}

void JemStorePopup::ShowSide(int32_t side) {
    // The index isn't checked here. Turn does that for the tabs and cursors.
    m_Side = side;
    // A part may belong to one side only: if sides 0 and 2 both listed it, showing side 0 would
    // switch it on and then off again.
    for (int32_t i = 0; i < Sides.Count(); ++i)
        for (const Ref<SceneObject>& part : Sides[i].Parts) part->SetActive(i == side);
    Header->SetNumContentsButton_VipTicket(Data::UserData::Instance()->mItem->AllVipTicket());
    if (Sides[side].Sells != Tab::Vip) Header->ChangeContentsButton_VipTicketToJem();
    else Header->ChangeContentsButton_JemToVipTicket();
}

void JemStorePopup::OnClick_VipStore() {
    if (m_IsBusy) return;
    ShowSide(1);
    StartTask(this, Welcome());
}

void JemStorePopup::Close() {
    // A request to close during a purchase is dropped and not kept for later, so the purchase
    // tasks lower m_IsBusy before they call Close themselves.
    if (!m_IsBusy) PopupBase::Close();
}
