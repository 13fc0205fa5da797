/*
 * Sells an immediate attack and a stronger attack through the shared EventBuyPopup. Both methods
 * first ask m_Battle whether the purchase is allowed, then pass the dialog a product, a text and
 * two callbacks: one repeats that check, the other applies the effect. The callbacks hold a shared
 * pointer to the battle, so they don't depend on this screen. Both redraw the mission once the
 * dialog has closed.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "engine/text/Format.h"
#include "events/battle/BattleTeam.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/CoopMonsterBattleESPopup.h"
#include "events/battle/CoopMonsterBattlePlayer.h"
#include "events/frame/EventBuyPopup.h"
#include "save/UserData.h"
#include "save/events/EventSaves.h"

using Define::ActionLog::CHARGE_LIST_TYPE;
using Define::ActionLog::USE_SPOT;

// The very first attack has a special price.
Task<> CoopMonsterBattleESPopup::BuyAttack() {
    // The product of a later attack is the base plus its cost: an AttackNowCost of 2 gives 5999 +
    // 2 = 6001.
    constexpr int32_t First = 6100, BeforeOthers = 5999;
    if (!m_Battle->MayAttackNow()) co_return;
    const Data::User::EventSaves& events = *Data::UserData::Instance()->mEventSaves;
    // Each kind of battle has its own flag, so an attack bought in one kind doesn't use up the
    // special price of the other.
    const bool isFirst =
        IsOfCity() ? !events.IsCoopMonsterBattleNSAttackNowUsed() : !events.IsCoopMonsterBattleESAttackNowUsed();
    const auto battle = m_Battle;
    co_await EventBuyPopup::Show(
        {.Address = "CoopMonsterBattleAttackNowPopup",
         .Product = isFirst ? First : BeforeOthers + m_Battle->Standing()->AttackNowCost,
         .Explain = Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_ATTACKNUM"), m_Battle->AttacksLeft()),
         .Use = USE_SPOT::CoopMonsterBattleAttackNow,
         .UseId = m_Reached->CurrentLevel + 1,
         .Store = CHARGE_LIST_TYPE::CoopMonsterBattleAttackNow,
         .MayBuy = [battle] { return battle->MayAttackNow(); }, // the regular attack may be due by now
         .Also = [battle] { battle->AttackNow(); }});
    // Needed without a purchase too, because time has passed while the dialog was open.
    ShowMission();
}

Task<> CoopMonsterBattleESPopup::BuyMore() {
    constexpr int32_t OfStages = 6112, OfCity = 6113;
    if (!m_Battle->MayRaiseAttack()) co_return;
    const auto battle = m_Battle;
    // The rate includes the normal strength of 100 percent, so a rate of 150 is announced as 50.
    const bool isBought =
        co_await EventBuyPopup::Show({.Address = "CoopMonsterBattleAttackUpPopup",
                                      .Product = IsOfCity() ? OfCity : OfStages,
                                      .Explain = Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_ATTACKUP"),
                                                        m_Reached->getMaster()->BaseData->AttackUpRate - 100),
                                      .Use = USE_SPOT::CoopMonsterBattleAttackUp,
                                      .UseId = m_Reached->GetActionLogEventID(),
                                      .Store = CHARGE_LIST_TYPE::CoopMonsterBattleAttackUp,
                                      .MayBuy = [battle] { return battle->MayRaiseAttack(); },
                                      .Also = [battle] { battle->RaiseAttack(); }});
    ShowMission();
    // The sound and the jumping below are only for a completed purchase.
    if (!isBought) co_return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_197);
    for (int32_t place = 0; place < m_Reached->UserList.Count(); ++place) {
        if (m_Team->IsEmpty(place)) continue;
        MewkinList[place]->Count(m_Reached->GetAttackUpBeforeToken(place));
        m_Field->Act(place, "jump");
    }
}
