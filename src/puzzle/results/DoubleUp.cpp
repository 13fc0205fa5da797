#include "puzzle/results/DoubleUp.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "core/define/Stage.h"
#include "design/events/EventSeasonPassNSData.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/UiHooks.h"

namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

// What the stage has brought of the event's own.
int32_t PointsOf(const WinParamter& win) {
    return std::max(
        {win.board_tokens, win.searchEvent_PickaxePoint, win.fashionFortune_FortunePoint, win.bingo_eventPoint});
}

// Whether there is still something that they bring nearer.
bool AreOfUse(EventType event) {
    const ScheduleManager& events = *ScheduleManager::Instance();
    const auto hasMore = [](const auto& season, const auto& design) {
        return season && design && season->CurrentSeasonPassPointTotal < design->GetNeedTokenTotalMax();
    };
    switch (event) {
        case EventType::SeasonPassES:
            return hasMore(events.mCurrentSave_SeasonPassES(), events.mCurrentSchedule_SeasonPassESData);
        case EventType::SeasonPassNS:
            return hasMore(events.mCurrentSave_SeasonPassNS(), events.mCurrentSchedule_SeasonPassNSData);
        case EventType::SearchEvent: { // once it is over, pickaxes are only changed for acorns
            const auto ruins = events.mCurrentSave_SearchEvent();
            return ruins && ruins->IsPlayEnable() && !ruins->HasPickaxesForAll();
        }
        case EventType::FashionFortune: {
            const auto attic = events.mCurrentSave_FashionFortune();
            return attic && !attic->CanPayForAll();
        }
        default: return true;
    }
}

// Those of events that are played on stages of the map.
template <class Record>
Record OnMap(const Data::User::IEventSave& save, int32_t points, bool isBought) {
    const bool isAfterAll = GetStageContext().mStageType == StageType::EndContents;
    return {.play_id = ActionLogManager::Instance()->playid,
            .stage_id = ToText(Gains::StageId()),
            .stage_type = isAfterAll ? 2 : 1,
            .ev_id = save.GetActionLogEventID(),
            .e_level = isAfterAll ? Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID() : 0,
            .result = isBought,
            .point_num = points};
}

template <class Record>
Record OfEvent(const Data::User::EventStageSave& save, int32_t points, bool isBought) {
    return {.play_id = ActionLogManager::Instance()->playid,
            .stage_id = ToText(Gains::StageId()),
            .stage_index = save.CurrentStageDispID - 1,
            .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
            .stage_type = GetStageContext().mStageType,
            .ev_id = save.GetActionLogEventID(),
            .result = isBought,
            .point_num = points};
}

} // namespace

DoubleUp DoubleUp::Draw(const WinParamter& win) {
    constexpr int32_t Always = 10000;
    const StageEvent* event = StageEvent::Current();
    if (!event || event->Product == 0 || !AreOfUse(event->Event)) return {};
    const StageEvent::Again rule = event->MoreForJewels();
    const int32_t points = PointsOf(win);
    if (points < std::max(rule.Least, 1) || !UiHooks::IsOfferOnSale(event->Product)) return {};
    const auto product = ShopManager::Find(event->Product);
    return product && Random::Range(0, Always) < rule.Rate ? DoubleUp{product, points, rule.Times} : DoubleUp();
}

void DoubleUp::Give() const { EventProgress::AddAgain(Sum() - Points); }

void DoubleUp::Tell(bool isBought) const {
    using namespace ActionLog;
    const ScheduleManager& events = *ScheduleManager::Instance();
    const EventType event = GetStageContext().mEventType;
    if (event == EventType::SearchEvent) {
        if (const auto save = events.mCurrentSave_SearchEvent())
            Send_doubleup_search(OnMap<ActionLog_doubleup_search>(*save, Points, isBought));
    } else if (event == EventType::FashionFortune) {
        if (const auto save = events.mCurrentSave_FashionFortune())
            Send_doubleup_fashion(OnMap<ActionLog_doubleup_fashion>(*save, Points, isBought));
    } else if (const auto bingo = events.mCurrentSave_Bingo(); event == EventType::Bingo && bingo) {
        Send_tripleup_bingo({.play_id = ActionLogManager::Instance()->playid,
                             .stage_id = ToText(Gains::StageId()),
                             .stage_index = bingo->CurrentStageDispID - 1,
                             .ev_id = bingo->GetActionLogEventID(),
                             .result = isBought});
    } else if (const auto save = EventProgress::SaveOf(event)) {
        if (EventProgress::Battle())
            Send_doubleup_raid(OfEvent<ActionLog_doubleup_raid>(*save, Points, isBought), false);
        else Send_doubleup_season(OfEvent<ActionLog_doubleup_season>(*save, Points, isBought), false);
    }
}
