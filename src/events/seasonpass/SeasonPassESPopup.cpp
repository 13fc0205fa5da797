#include "events/seasonpass/SeasonPassESPopup.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "core/define/Schedule.h"
#include "core/define/ShopItem.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/items/ItemHelper.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/seasonpass/SeasonPassTicketBuyPopup.h"
#include "events/seasonpass/SeasonPassUnitController.h"
#include "save/UserData.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(SeasonPassESPopup, BASE(HomeStageScreen), FIELD(LevelText), FIELD(CurrentTokenText), FIELD(NeedTokenText),
          FIELD(AddTokenText), FIELD(StageDispIdText), FIELD(GaugeFillImage), FIELD(TokenIcon), FIELD(AddTokenObject),
          FIELD(ConversionItemText), FIELD(RenderImage), FIELD(SeasonPassTicketPurchased), FIELD(StagePlayButton),
          FIELD(SeasonPassTicketButton), FIELD(Line), OPERATION(OnClickBuyTicket));

using Charge = Define::ActionLog::CHARGE_LIST_TYPE;
using Tab = SaleItem::Product::Tab;

namespace {

Purchases& Buying() { return *ShopManager::Instance()->Buying; }
void SellFor(Charge purpose) { ActionLogManager::Instance()->chargeListType = static_cast<int64_t>(purpose); }

} // namespace

bool SeasonPassESPopup::IsNS() const { return Event().Kind == GameEvent::Type::SEASONPASS_NS; }

void SeasonPassESPopup::Fill() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    if (IsNS()) {
        m_Design = schedules->mCurrentSchedule_SeasonPassNSData;
        m_Reached = schedules->mCurrentSave_SeasonPassNS();
        NoteForLogs();
    } else {
        m_Design = schedules->mCurrentSchedule_SeasonPassESData;
        m_Reached = schedules->mCurrentSave_SeasonPassES();
    }
    m_Levels = std::make_unique<PassLevels>(m_Design, m_Reached);
    m_HasEnded = false;
    m_Tried = {};
    SellFor(Charge::Manual);
    const auto token = IsNS() ? Define::Item::Id::SeasonPassNSEventToken : Define::Item::Id::SeasonPassESEventToken;
    m_Levels->TakeTokens(token);
    ItemHelper::GetIconSprite(static_cast<int32_t>(token),
                              {this, [this](const Shared<Sprite>& icon) { TokenIcon->SetSprite(icon); }});
    ConversionItemText->SetActive(m_Design->SeasonPassBaseData->IsConversionItem);
    if (StageDispIdText)
        StageDispIdText->SetText(
            Format(LocalizeManager::GetWording("SEASONPASS_STAGE"), m_Reached->CurrentStageDispID));
    UiHooks::ShowMyMewkin(RenderImage, m_Design->SeasonPassBaseData->AvatarWaitAnimationName);
    AddTokenObject->SetActive(false);
    ShowTicket();
    ShowLine();
    ShowGauge(m_Reached->CurrentSeasonPassLevel, m_Reached->BeforeSeasonPassPoint);
    GoTo(m_Reached->CurrentSeasonPassLevel, 0);
}

void SeasonPassESPopup::ShowLine() {
    Line->GetItemListData().Clear();
    for (int32_t level = 0; level <= m_Levels->Last(); ++level)
        Line->AddData(New<SeasonPassRow>(
            SeasonPassRow{*m_Levels,
                          level,
                          m_Reached->CurrentSeasonPassLevel,
                          m_Reached->IsPurchasedTicket,
                          {this, [this](int32_t wanted, Track track) { Do(Take(wanted, track)); }}}));
    Line->UpdateView();
}

void SeasonPassESPopup::Shake(float strength) {
    for (const Ref<SceneObject>& cell : Line->Cells()) cell->GetComponent<SeasonPassUnitController>()->Shake(strength);
}

// The ticket is on sale until the season is forgotten.
void SeasonPassESPopup::ShowTicket() {
    SeasonPassTicketPurchased->SetActive(m_Reached->IsPurchasedTicket);
    SeasonPassTicketButton->GetSceneObject()->SetActive(!m_Reached->IsPurchasedTicket && IsTicketWorthIt());
    SeasonPassTicketButton->SetInteractable(!IsForgotten(), false);
    if (StagePlayButton) StagePlayButton->GetSceneObject()->SetActive(!IsOver());
}

// After the end, a ticket only gives the presents of the levels that were reached.
bool SeasonPassESPopup::IsTicketWorthIt() const {
    constexpr int32_t Fewest = 3;
    return !IsOver() || m_Levels->OwedForTicket().Presents >= Fewest;
}

void SeasonPassESPopup::ShowGauge(int32_t level, int32_t points) {
    const bool isLast = level >= m_Levels->Last();
    const int32_t need = m_Design->GetNeedToken(isLast ? level : level + 1);
    const int32_t inside = isLast ? need : std::max(points - m_Design->GetNeedTokenTotal(level), 0);
    GaugeFillImage->SetFillAmount(need > 0 ? std::min(static_cast<float>(inside) / static_cast<float>(need), 1.0f) : 1);
    LevelText->SetText(ToText(isLast ? level : level + 1));
    CurrentTokenText->SetText(ToText(inside));
    NeedTokenText->SetText(ToText(need));
}

void SeasonPassESPopup::GoTo(int32_t level, float seconds) {
    constexpr int32_t Before = 1, Visible = 5;
    const auto beyond = static_cast<float>(std::max(m_Levels->Last() + 1 - Visible, 1));
    const float place = std::clamp(static_cast<float>(level - Before) / beyond, 0.0f, 1.0f);
    if (seconds <= 0) return Line->ResetScrollPosition(place);
    TweenTo(
        this, place, seconds, [this] { return Line->ScrollPosition(); },
        [this](float position) { Line->ResetScrollPosition(position); });
}

Task<> SeasonPassESPopup::Due() {
    const auto lesson = IsNS() ? LessonId::SeasonPassNSEvent : LessonId::SeasonPassESEvent;
    if (const Text paid = HasSettled() ? "" : FindPaidTicket(); !paid.IsEmpty()) return Bring(paid);
    if (m_Reached->CurrentSeasonPassPointTotal != m_Reached->BeforeSeasonPassPoint) return Rise();
    if (!IsOver() && !Knows(lesson)) return Teach(lesson);
    if (IsOver() && !std::exchange(m_HasEnded, true)) return End();
    if (std::exchange(m_Reached->toBuyTicket, false)) {
        SellFor(Charge::SeasonPassStagePlay);
        return BuyTicket();
    }
    return HomeStageScreen::Due();
}

// Returns a ticket that was paid earlier, or whose payment has just arrived. If it can't be delivered, it isn't tried
// again and again.
Text SeasonPassESPopup::FindPaidTicket() {
    const Text paid = Buying().IsRemainTransaction(IsNS() ? Tab::SeasonPassNSTicket : Tab::SeasonPassESTicket);
    return std::exchange(m_Tried, paid) == paid ? "" : paid;
}

// The season is over for players who have received everything and aren't waiting for a ticket.
bool SeasonPassESPopup::IsThrough() const { return m_HasEnded && !m_Reached->CheckTransaction(); }

// Fills the gauge level by level, with increasing speed.
Task<> SeasonPassESPopup::Rise() {
    constexpr float Faster = 0.25f, Fastest = 5;
    const int32_t old = m_Reached->CurrentSeasonPassLevel, total = m_Reached->CurrentSeasonPassPointTotal;
    const int32_t next = m_Levels->LevelAt(total);
    AddTokenText->SetText(Format("+{0}", total - m_Reached->BeforeSeasonPassPoint));
    AddTokenObject->SetActive(true);
    UiHooks::ShowMyMewkin(RenderImage, "fan_clap");
    int32_t points = m_Reached->BeforeSeasonPassPoint;
    float speed = 1;
    for (int32_t level = old; level < m_Levels->Last() && points < total; ++level) {
        const int32_t below = m_Design->GetNeedTokenTotal(level), need = m_Design->GetNeedToken(level + 1);
        const int32_t end = std::min(total, below + need);
        ShowGauge(level, points);
        co_await FillGauge(points - below, end - below, need, 1 / speed);
        points = end;
        speed = std::min(speed + Faster, Fastest);
    }
    m_Levels->Reach();
    AddTokenObject->SetActive(false);
    ShowGauge(m_Reached->CurrentSeasonPassLevel, total);
    if (next > old) {
        constexpr float Flight = 0.7f, Shaking = 3.4f;
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_028, {.Priority = 127});
        GoTo(next, Flight);
        ShowLine();
        Shake(Shaking);
        UiHooks::ShowMyMewkin(RenderImage, "dance");
        co_await Seconds(Flight);
    }
    UiHooks::ShowMyMewkin(RenderImage, m_Design->SeasonPassBaseData->AvatarWaitAnimationName);
}

Task<> SeasonPassESPopup::FillGauge(int32_t from, int32_t to, int32_t need, float seconds) {
    for (float share = 0; share < 1; co_await Frame()) {
        share = std::min(share + Time::Delta() / seconds, 1.0f);
        const float points = static_cast<float>(from) + share * static_cast<float>(to - from);
        CurrentTokenText->SetText(ToText(static_cast<int32_t>(points)));
        GaugeFillImage->SetFillAmount(need > 0 ? points / static_cast<float>(need) : 1);
    }
}

// A small present drops into the basket. Valuable, multiple or unexpected ones are shown in the usual dialog, and so
// are bags of materials, since the dialog says that they wait in the present box.
Task<> SeasonPassESPopup::Take(int32_t level, Track track) {
    if (!m_Levels->IsOpen(level, track)) { // the player only wants to look at it
        const int32_t item = m_Levels->Look(level, track).ItemId;
        if (ItemHelper::IsDressUpItem(item)) UiHooks::PreviewDress({item}, {});
        co_return;
    }
    const bool isLarge = m_Levels->IsBest(level, track) || m_Levels->IsSwapped(level, track);
    const List<WinEntry> items = m_Levels->Take(level, track);
    ShowLine();
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_023, {.Priority = 127});
    const auto isWorthADialog = [](const WinEntry& item) {
        return item.Rarity > 0 || item.ItemId == static_cast<int32_t>(Define::Item::Id::MaterialBag);
    };
    if (isLarge || items.Count() > 1 || items.Find(isWorthADialog))
        co_await EventItems::Show(items, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
    else if (const Ref<SceneObject> cell = Line->FindCell(level); cell && !items.IsEmpty())
        cell->GetComponent<SeasonPassUnitController>()->Drop(track, RenderImage->GetTransform());
}

Task<> SeasonPassESPopup::TakeRest() {
    const List<WinEntry> items = m_Levels->TakeAll();
    ShowLine();
    co_await EventItems::Show(items, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
}

// Returns null if a ticket would give the player nothing.
Shared<SaleItem> SeasonPassESPopup::FindTicket() const {
    if (m_Reached->IsPurchasedTicket || IsForgotten() || !IsTicketWorthIt()) return nullptr;
    using enum Define::ShopItem::ID;
    const auto find = [](Define::ShopItem::ID id) {
        return ShopManager::Instance()->Lists->GetSaleItemByShopId(static_cast<int32_t>(id));
    };
    if (IsNS()) return find(SeasonPassTicket_NS);
    for (const auto id : {SeasonPassTicketFirstHalf, SeasonPassTicketLetterHalf})
        if (const auto sale = find(id)) return sale;
    return find(SeasonPassTicket);
}

void SeasonPassESPopup::OnClickBuyTicket() {
    if (IsBusy()) return;
    SellFor(Charge::Manual);
    Do(BuyTicket());
}

Task<> SeasonPassESPopup::BuyTicket() {
    if (const Shared<SaleItem> ticket = FindTicket()) co_await Sell(ticket);
    ShowTicket(); // the ticket may not be on sale any more
}

// Offers the ticket, and buys it if the player agrees. After the end, it only gives the presents that were reached. So
// nothing is paid if the season ends while the player is looking at all of them.
Task<bool> SeasonPassESPopup::Sell(Shared<SaleItem> ticket) {
    const bool wasOver = IsOver();
    const bool isWanted =
        wasOver ? co_await SeasonPassTicketBuyPopup::Show(Event().AddressOf("EndPopup"), ticket, "",
                                                          m_Levels->OwedForTicket().Items)
                : co_await SeasonPassTicketBuyPopup::Show(Event().AddressOf("TicketBuyPopup"), ticket,
                                                          m_Design->GetTicketMessage(), m_Levels->AllForTicket());
    if (isWanted)
        co_await Buy(ticket, [reached = m_Reached, wasOver] {
            return !reached->IsPurchasedTicket && reached->GetBufferedRemainTime() > 0 &&
                   (reached->GetInvalidRemainTime() < 1) == wasOver;
        });
    co_return isWanted;
}

// If the payment arrives later, so does the ticket.
Task<> SeasonPassESPopup::Buy(Shared<SaleItem> sale, std::function<bool()> isStillDue) {
    m_Tried = {};
    if (co_await Buying().PurchaseShopItem(sale, isStillDue)) co_return co_await Open(sale);
    if (!Buying().IsPurchaseDeferred(sale->mShopData()->productid)) co_return;
    m_Reached->IsPurchasedTicketDefferred = true;
    Data::UserData::Instance()->SaveEventData();
}

// If the ticket belongs to an earlier season, that one gets it.
Task<> SeasonPassESPopup::Bring(Text product) {
    const Shared<SaleItem> sale = co_await Buying().Restore(product);
    if (sale && m_Reached->IsPurchasedTicket) co_await Open(sale);
}

// Unlocks the presents. After the end they are granted before the animation, since a season that has returned for its
// ticket can't be opened again.
Task<> SeasonPassESPopup::Open(Shared<SaleItem> sale) {
    ActionLog::Send_ticket_season({.ev_id = m_Reached->GetActionLogEventID()});
    const List<WinEntry> rest = IsOver() ? m_Levels->TakeAll() : List<WinEntry>();
    List<WinEntry> goods;
    for (const auto& item : sale->mShopData()->items)
        goods.Add({.ItemId = item->itemid, .Num = item->num, .Type = item->type});
    co_await EventItems::Show(goods, LocalizeManager::GetWording("SEASONPASS_BUY_TICKET"));
    ShowTicket();
    ShowLine();
    Shake(2);
    co_await EventItems::Show(rest, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
}

// Offers the ticket until the player has paid or declines, and then takes all remaining presents. This also covers the
// case that the player came here to buy a ticket.
Task<> SeasonPassESPopup::End() {
    m_Reached->toBuyTicket = false;
    // If no purchase is pending, the store has cancelled the deferred payment.
    if (!m_Reached->CheckTransaction()) m_Reached->IsPurchasedTicketDefferred = false;
    ShowTicket();
    const auto find = [this] { return m_Reached->CheckTransaction() ? nullptr : FindTicket(); };
    while (const Shared<SaleItem> ticket = find()) {
        SellFor(Charge::SeasonPassLastChance);
        if (!co_await Sell(ticket)) break;
    }
    co_await TakeRest();
}
