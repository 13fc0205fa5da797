/*
 * Offers another piece in place of the clothes drawn for one grade, as a product chosen by how
 * often that grade has been drawn. Show fills the popup, waits until it closes and reads the
 * result from m_IsBought. Meanwhile OnUpdate runs the countdown and starts Renew when the offer
 * ends or the player already owns the piece. The offers themselves belong to the shared
 * FashionChests; m_Offer holds only what Fill last read, so Fill must run after a renewal.
 */
#include "events/fashion/FashionFortuneRedrawPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/fashion/FashionChests.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(FashionFortuneRedrawPopup, BASE(SellingPopup), FIELD(DressIconImage), FIELD(ChangeDressIconImage),
          FIELD(TimeLimitText), OPERATION(OnClick_Buy));

Task<bool> FashionFortuneRedrawPopup::Show(Shared<FashionChests> chests, int32_t grade) {
    // The event makes the first offer itself. Each change that the player buys costs more, up to the fifth.
    constexpr int32_t First = 7000, Prices = 5;
    // A draw count of 0 or 1 gives product 7000, 3 gives 7002, and 5 or more stays at 7004.
    const auto price = ShopManager::Find(First + std::clamp(chests->Dresses.DrawCount(grade) - 1, 0, Prices - 1));
    if (!price) co_return false;
    if (chests->Dresses.OfferOf(grade).ItemId < 1) chests->Dresses.RenewOffers();
    const auto fill = [=](const Ref<FashionFortuneRedrawPopup>& popup) {
        popup->m_Chests = chests;
        popup->m_Grade = grade;
        popup->m_IsBought = popup->m_IsRenewing = false;
        popup->Offer(price);
        popup->Fill();
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<FashionFortuneRedrawPopup>(PopupManager::CloseType::Back, fill);
    if (!closed) co_return false;
    chests->Dresses.TellDialog(grade, closed->m_IsBought);
    EventItems::Keep();
    co_return closed->m_IsBought;
}

void FashionFortuneRedrawPopup::Fill() {
    m_Offer = m_Chests->Dresses.OfferOf(m_Grade);
    const EventItems::Prize now = m_Chests->Dresses.PrizeOf(m_Grade);
    DressIconImage->Show({.ItemId = now.Id, .Num = now.Num});
    ChangeDressIconImage->Show({.ItemId = m_Offer.ItemId, .Num = 1});
    ShowTime();
}

void FashionFortuneRedrawPopup::ShowTime() {
    const int64_t left = std::max<int64_t>(m_Offer.Until - DateTimeUtil::NowSeconds(), 0);
    TimeLimitText->SetText(Format(LocalizeManager::GetWording("FASHIONFORTUNE_FASHION_CHANGE_CONFIRM"),
                                  DateTimeUtil::RemainTimeMsg(left).Message));
}

void FashionFortuneRedrawPopup::OnUpdate() {
    // m_Chests is null until Show has filled the popup. The flags keep the offer from being
    // replaced during or after a sale, and keep each frame from starting another Renew.
    if (!m_Chests || !IsPlayable() || m_IsBought || IsSelling() || m_IsRenewing) return;
    ShowTime();
    // The player may have bought the same clothes in the jewel store.
    const bool isOwned = Data::UserData::Instance()->mItem->HasDressUpItem(m_Offer.ItemId);
    if (isOwned || m_Offer.Until - DateTimeUtil::NowSeconds() < 1) StartTask(this, Renew());
}

// The offer has expired. There may be no other clothes left for this player.
Task<> FashionFortuneRedrawPopup::Renew() {
    const RaisedFlag renewing(m_IsRenewing);
    m_Chests->Dresses.RenewOffers();
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "",
                              LocalizeManager::GetWording("FASHIONFORTUNE_FASHION_CHANGE_LIMIT_OVER"));
    // Until the message is closed, m_Offer is still the old one. An item id below 1 after this
    // means that nothing is left to offer.
    Fill();
    if (m_Offer.ItemId < 1) Close();
}

bool FashionFortuneRedrawPopup::IsStillToBeHad() const {
    return m_Chests->CanOpenMore() && m_Chests->Dresses.IsChangeable(m_Grade);
}

Task<> FashionFortuneRedrawPopup::Buy() {
    if (m_IsRenewing || m_Offer.ItemId < 1) co_return;
    // The clothes are swapped in the callback given to Sell. The result must be stored before
    // Close, because Show reads it from the closed popup; without a sale the popup stays open.
    m_IsBought =
        co_await Sell(Define::ActionLog::USE_SPOT::FashionFortuneRedrawDress, m_Chests->Dresses.DrawCount(m_Grade) + 1,
                      Define::ActionLog::CHARGE_LIST_TYPE::FashionFortuneChange,
                      [this] { m_Chests->Dresses.SetDressReward(m_Grade); });
    if (m_IsBought) Close();
}
