/*
 * Sells one product in a dialog and reports whether it was bought. The two methods of the battle
 * screen describe their offer as a Deal, which holds the product, the texts, the log entries and
 * the effect on the battle. Show hands it to the popup before it opens, Buy passes it on to the
 * sale, and the screen draws its values again afterwards.
 */
#include "events/battle/CoopMonsterBattleBuyPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/battle/CoopMonsterBattleESPopup.h"
#include "save/UserData.h"
#include "save/events/EventSaves.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(CoopMonsterBattleBuyPopup, BASE(SellingPopup), FIELD(CountText), OPERATION(OnClick_Play));

using Define::ActionLog::CHARGE_LIST_TYPE;
using Define::ActionLog::USE_SPOT;

Task<bool> CoopMonsterBattleBuyPopup::Show(Deal deal) {
    const auto product = ShopManager::Find(deal.Product);
    // A product that the shop doesn't know counts as not bought, and no popup opens.
    if (!product) co_return false;
    const auto fill = [=](const Ref<CoopMonsterBattleBuyPopup>& popup) {
        popup->m_Deal = deal;
        popup->m_IsBought = false;
        popup->CountText->SetText(deal.Explain);
        popup->Offer(product);
    };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<CoopMonsterBattleBuyPopup>(
        deal.Address, PopupManager::CloseType::Back, fill);
    // No popup comes back in some cases, and that also counts as not bought.
    co_return closed && closed->m_IsBought;
}

Task<> CoopMonsterBattleBuyPopup::Buy() {
    m_IsBought = co_await Sell(m_Deal.Use, m_Deal.UseId, m_Deal.Store, m_Deal.Also);
    // After a failed sale the popup stays open, so the player can try again or go back.
    if (m_IsBought) Close();
}

// The first one ever has a price of its own.
Task<> CoopMonsterBattleESPopup::BuyAttack() {
    constexpr int32_t First = 6100, BeforeOthers = 5999;
    if (!m_Battle->MayAttackNow()) co_return;
    const Data::User::EventSaves& events = *Data::UserData::Instance()->mEventSaves;
    const bool isFirst =
        IsOfCity() ? !events.IsCoopMonsterBattleNSAttackNowUsed() : !events.IsCoopMonsterBattleESAttackNowUsed();
    // The effect holds the battle and not the screen. It still reaches the battle of this offer if
    // Fill has replaced m_Battle meanwhile.
    const auto battle = m_Battle;
    // The products follow the cost: 1 leads to 6000, 3 to 6002. Only the first purchase uses 6100,
    // and each kind of event counts its own first one.
    co_await CoopMonsterBattleBuyPopup::Show(
        {.Address = "CoopMonsterBattleAttackNowPopup",
         .Product = isFirst ? First : BeforeOthers + m_Battle->Standing()->AttackNowCost,
         .Explain = Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_ATTACKNUM"), m_Battle->AttacksLeft()),
         .Use = USE_SPOT::CoopMonsterBattleAttackNow,
         .UseId = m_Reached->CurrentLevel + 1,
         .Store = CHARGE_LIST_TYPE::CoopMonsterBattleAttackNow,
         .Also = [battle] { battle->AttackNow(); }});
    ShowMission();
}

Task<> CoopMonsterBattleESPopup::BuyMore() {
    constexpr int32_t OfStages = 6112, OfCity = 6113;
    if (!m_Battle->MayRaiseAttack()) co_return;
    const auto battle = m_Battle;
    // The rate is a percentage of the normal attack, and the text names the increase: 150 is shown
    // as 50.
    co_await CoopMonsterBattleBuyPopup::Show(
        {.Address = "CoopMonsterBattleAttackUpPopup",
         .Product = IsOfCity() ? OfCity : OfStages,
         .Explain = Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_ATTACKUP"),
                           m_Reached->getMaster()->BaseData->AttackUpRate - 100),
         .Use = USE_SPOT::CoopMonsterBattleAttackUp,
         .UseId = m_Reached->GetActionLogEventID(),
         .Store = CHARGE_LIST_TYPE::CoopMonsterBattleAttackUp,
         .Also = [battle] { battle->RaiseAttack(); }});
    ShowMission();
    ShowTeam();
}
