#include "popups/shop/DoubleUpChancePopup.h"

#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/Stage.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(DoubleUpChancePopup, BASE(SellingPopup), FIELD(BeforeToken), FIELD(AfterToken), FIELD(Before), FIELD(After),
          OPERATION(OnClick_Buy));

namespace {

using Define::ActionLog::USE_SPOT;
using Define::Item::Id;
using Define::Stage::EventType;
using M = ScheduleManager;
using Data::User::EventCoopMonsterBattleESSave;
using Data::User::IEventSave;

constexpr struct Kind {
    EventType Event;
    Id Token;
    USE_SPOT Use;
    Shared<IEventSave> (*Save)(const M& schedules);
} Kinds[] = {
    {EventType::SeasonPassES, Id::SeasonPassESEventToken, USE_SPOT::BuyDoubleUpChance,
     [](const M& schedules) -> Shared<IEventSave> { return schedules.mCurrentSave_SeasonPassES(); }},
    {EventType::CoopMonsterBattleES, Id::CoopMonsterBattleESEventToken, USE_SPOT::BuyCoopMonsterBattleDoubleUpChance,
     [](const M& schedules) -> Shared<IEventSave> { return schedules.mCurrentSave_CoopMonsterBattleES(); }},
    {EventType::SearchEvent, Id::SearchEventFreePickaxe, USE_SPOT::BuySearchEventDoubleUpChance,
     [](const M& schedules) -> Shared<IEventSave> { return schedules.mCurrentSave_SearchEvent(); }},
    {EventType::FashionFortune, Id::FashionFortunePoint, USE_SPOT::BuyFashionFortuneDoubleUpChance,
     [](const M& schedules) -> Shared<IEventSave> { return schedules.mCurrentSave_FashionFortune(); }},
    {EventType::SeasonPassNS, Id::SeasonPassNSEventToken, USE_SPOT::BuyDoubleUpChance,
     [](const M& schedules) -> Shared<IEventSave> { return schedules.mCurrentSave_SeasonPassNS(); }},
    {EventType::CoopMonsterBattleNS, Id::CoopMonsterBattleNSEventToken, USE_SPOT::BuyCoopMonsterBattleDoubleUpChance,
     [](const M& schedules) -> Shared<IEventSave> { return schedules.mCurrentSave_CoopMonsterBattleNS(); }},
};

const Kind* Find(EventType event) {
    for (const Kind& kind : Kinds)
        if (kind.Event == event) return &kind;
    return nullptr;
}

bool IsBattle(EventType event) {
    return event == EventType::CoopMonsterBattleES || event == EventType::CoopMonsterBattleNS;
}

} // namespace

Task<bool> DoubleUpChancePopup::Show(Shared<Product> product, int32_t points, EventType event,
                                     std::function<void()> give) {
    if (!product || !Find(event)) co_return false;
    const auto fill = [=](const Ref<DoubleUpChancePopup>& popup) {
        popup->InitPopup(product, points, event);
        popup->m_Give = give;
    };
    const Ref<DoubleUpChancePopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<DoubleUpChancePopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsBought;
}

int32_t DoubleUpChancePopup::TokenOf(EventType event) {
    const Kind* kind = Find(event);
    return kind ? static_cast<int32_t>(kind->Token) : 0;
}

void DoubleUpChancePopup::InitPopup(const Shared<Product>& product, int32_t points, EventType event) {
    // The sale names what it doubles; that is given by another way.
    const auto price = New<Product>(*product);
    price->items = List<Shared<ShopItemDatas::Item>>::Empty();
    Offer(price);
    m_Event = event;
    m_Points = points;
    m_IsBuying = m_IsBought = false;
    SoundManager::Instance()->Play("RC_SE_047", {.Port = Define::Common::Port::SE3, .Priority = 10});
    Before->SetText(Format("{0}", points));
    After->SetText(Format("{0}", 2 * points));
    const auto show = [this](const Shared<Sprite>& sprite) {
        BeforeToken->SetSprite(sprite);
        AfterToken->SetSprite(sprite);
    };
    ItemHelper::GetIconSprite(static_cast<int32_t>(Find(event)->Token), {this, show});
}

Task<> DoubleUpChancePopup::Buy() {
    const Kind& kind = *Find(m_Event);
    const Shared<IEventSave> save = kind.Save(*ScheduleManager::Instance());
    if (m_IsBuying || !save) co_return;
    m_IsBuying = true;
    if (!ShopManager::CanPay(*Offered())) {
        co_await Refuse(Define::ActionLog::CHARGE_LIST_TYPE::DoubleUp);
    } else if (IsBattle(m_Event) && !co_await AskServer()) {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::CloseOnly,
                                  LocalizeManager::GetWording("NETWORK_ERROR"),
                                  LocalizeManager::GetWording("NETWORKERROR_DESC"));
    } else {
        m_IsBought =
            co_await Sell(kind.Use, save->GetActionLogEventID(), Define::ActionLog::CHARGE_LIST_TYPE::DoubleUp, m_Give);
    }
    m_IsBuying = false;
    if (m_IsBought) Close();
}

Task<bool> DoubleUpChancePopup::AskServer() {
    const auto save = Find(m_Event)->Save(*ScheduleManager::Instance()).As<EventCoopMonsterBattleESSave>();
    const auto start = GetStageContext().GetCoopMonsterBattlePuzzleStartResponse;
    if (GetService().OfflineMode || !save || !start) co_return false;
    Nullable<bool> answer;
    const bool isSent = tavro_App_API::ApiRequest::PostRaidPuzzleDoubleUp(
        {.PuzzleSessionID = start->PuzzleSessionID,
         .RaidID = std::to_string(save->ScheduleId),
         .StageID = std::to_string(save->CurrentStageDispID - 1),
         .Score = m_Points},
        {this, [&] { answer = true; }}, {this, [&] { answer = false; }}, {.Mute = true, .ShowConnect = true});
    co_await Until([&] { return !isSent || answer.HasValue(); });
    co_return answer.ValueOr(false);
}
