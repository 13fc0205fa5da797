/*
 * Sells a multiplication of the points from a won stage. Show() checks the product and the event,
 * fills the dialog and returns m_IsBought once it has closed. Buy() first checks that the offer
 * still holds, then asks the server if the event is a team battle, and only then takes the payment
 * through Sell(), which also receives m_Give to grant the points. The order matters: the player
 * must not pay for points that the server hasn't multiplied.
 */
#include "popups/shop/DoubleUpChancePopup.h"

#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "core/define/Stage.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/results/FinishPosts.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "server/ApiRequest.h"
#include "server/BriefCalls.h"
#include "server/ConnectingPanel.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(DoubleUpChancePopup, BASE(SellingPopup), FIELD(Title), FIELD(BeforeToken), FIELD(AfterToken), FIELD(Before),
          FIELD(After), OPERATION(OnClick_Buy));

namespace {

using Data::User::IEventSave;
using Define::ActionLog::USE_SPOT;
using Define::Item::Id;
using Define::Stage::EventType;

// Both kinds of team battle need the server's consent in Buy() and share one entry in the log.
bool IsBattle(EventType event) {
    return event == EventType::CoopMonsterBattleES || event == EventType::CoopMonsterBattleNS;
}

USE_SPOT UseFor(EventType event) {
    return IsBattle(event)                      ? USE_SPOT::BuyCoopMonsterBattleDoubleUpChance
           : event == EventType::SearchEvent    ? USE_SPOT::BuySearchEventDoubleUpChance
           : event == EventType::FashionFortune ? USE_SPOT::BuyFashionFortuneDoubleUpChance
                                                : USE_SPOT::BuyDoubleUpChance;
}

} // namespace

Task<bool> DoubleUpChancePopup::Show(Shared<Product> product, int32_t points, EventType event,
                                     std::function<void()> give, std::function<bool()> isOfUse) {
    // Later code uses StageEvent::Find(m_Event) without a check and relies on this one.
    if (!product || !StageEvent::Find(event)) co_return false;
    const auto fill = [=](const Ref<DoubleUpChancePopup>& popup) {
        popup->InitPopup(product, points, event);
        popup->m_Give = give;
        popup->m_IsOfUse = isOfUse;
    };
    const Ref<DoubleUpChancePopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<DoubleUpChancePopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsBought;
}

// Returns 0 for an event that StageEvent doesn't know.
int32_t DoubleUpChancePopup::TokenOf(EventType event) {
    const StageEvent* kind = StageEvent::Find(event);
    return kind ? static_cast<int32_t>(kind->Token) : 0;
}

void DoubleUpChancePopup::InitPopup(const Shared<Product>& product, int32_t points, EventType event) {
    // The product lists the points, but these are granted by m_Give, so its items are removed.
    const auto price = New<Product>(*product);
    // Only the copy loses its items. The product itself is shared with the caller and must keep
    // them.
    price->items = List<Shared<ShopItemDatas::Item>>::Empty();
    Offer(price);
    m_Event = event;
    m_Points = points;
    m_IsBuying = m_IsBought = false;
    SoundManager::Instance()->Play("RC_SE_047", {.Port = Define::Common::Port::SE3, .Priority = 10});
    Before->SetText(Format("{0}", points));
    // With 40 points and Times 3, the labels show 40 and 120 under the title for three. Any other
    // factor gets the general title.
    const int32_t times = StageEvent::Find(event)->MoreForJewels().Times;
    After->SetText(Format("{0}", times * points));
    Title->SetText(
        LocalizeManager::GetWording(times == 3 ? "DOUBLEUPCHANCEPOPUP_TITLE3" : "DOUBLEUPCHANCEPOPUP_TITLE"));
    const auto show = [this](const Shared<Sprite>& sprite) {
        BeforeToken->SetSprite(sprite);
        AfterToken->SetSprite(sprite);
    };
    ItemHelper::GetIconSprite(TokenOf(event), {this, show});
}

// Without isOfUse the offer has no upper limit, and only the event's save has to exist.
bool DoubleUpChancePopup::IsStillToBeHad() const {
    return StageEvent::Find(m_Event)->Save() && (!m_IsOfUse || m_IsOfUse());
}

Task<> DoubleUpChancePopup::Buy() {
    // Each click starts a new Buy(). While an earlier one is still waiting for the server or the
    // payment, the new one ends here, so the player isn't charged twice.
    if (m_IsBuying) co_return;
    const RaisedFlag buying(m_IsBuying);
    const Hold untilPaid(this);
    // Checked before the server is asked, since otherwise it could multiply the points for a
    // player who can't pay or comes too late. A refused offer skips the question but still goes to
    // Sell().
    const bool isRefused = !IsStillToBeHad() || HasLostCampaign() || !ShopManager::CanPay(*Offered());
    if (IsBattle(m_Event) && !isRefused && !co_await AskServer()) {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::CloseOnly,
                                  LocalizeManager::GetWording("NETWORK_ERROR"),
                                  LocalizeManager::GetWording("NETWORKERROR_DESC"));
    } else {
        // The save is looked up again after the wait for the server. If it is gone, the log gets 0
        // as the event id.
        const Shared<IEventSave> save = StageEvent::Find(m_Event)->Save();
        m_IsBought = co_await Sell(UseFor(m_Event), save ? save->GetActionLogEventID() : 0,
                                   Define::ActionLog::CHARGE_LIST_TYPE::DoubleUp, m_Give);
    }
    // After a failure the dialog stays open, so the player can try again.
    if (m_IsBought) Close();
}

// Returns true if the server has multiplied the points for the player's team. Without that, the player doesn't pay. The
// server only knows wins that were reported, so it reports this one first if necessary.
Task<bool> DoubleUpChancePopup::AskServer() const {
    const auto battle = StageEvent::Find(m_Event)->Save().As<Data::User::EventCoopMonsterBattleESSave>();
    const auto session = GetStageContext().GetCoopMonsterBattlePuzzleStartResponse;
    // Without a connection, a battle save or the response from the start of the stage, there is
    // nothing to ask with. Buy() then shows the network error and takes no jewels.
    if (GetService().OfflineMode || !battle || !session) co_return false;
    const ConnectingPanel::Held sign(false); // shows a loading icon if it takes long
    BriefCalls::EndPauses();
    // An unreported win ends the attempt, because the server couldn't match the request below to
    // it.
    if (co_await FinishPosts::PostRaid(battle) == FinishPosts::Rest::Unheard) co_return false;
    // Score holds the points before the multiplication, the same number as in the label Before.
    const tavro_App_API::PostRaidDoubleUpRequest again{.PuzzleSessionID = session->PuzzleSessionID,
                                                       .RaidID = ToText(battle->ScheduleId),
                                                       .StageID = ToText(battle->CurrentStageDispID - 1),
                                                       .Score = m_Points};
    const auto answer = co_await tavro_App_API::ApiRequest::PostRaidPuzzleDoubleUp.Ask(again, {.Mute = true});
    // An empty answer means no, and the error dialog is left to Buy().
    co_return static_cast<bool>(answer);
}
