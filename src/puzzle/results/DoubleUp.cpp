/*
 * Decides whether a won stage is followed by an offer to buy more points for its event, and
 * handles the answer. Draw builds the offer from the current event and returns an empty DoubleUp
 * as soon as a condition fails. IsOfUse asks whether the event still has a use for points. Give
 * passes on the points beyond those that the stage gave, and Tell logs the offer together with the
 * answer.
 */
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
#include "save/events/EventCoopMonsterBattleNSSave.h"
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

// Returns the points that the stage has given for its event.
int32_t PointsOf(const WinParamter& win) {
    // Takes the largest and doesn't add them up, so the result is right as long as a stage fills
    // one of these fields. Without points in them it is 0, and Draw makes no offer.
    return std::max(
        {win.board_tokens, win.searchEvent_PickaxePoint, win.fashionFortune_FortunePoint, win.bingo_eventPoint});
}

// True if more points are useful. After the end of a season, that is only the case if they reach another level.
bool CanUse(const Shared<Data::User::EventSeasonPassESSave>& season, const Shared<EventSeasonPassESData>& design,
            int32_t more) {
    if (!season || !design) return false;
    const int32_t total = season->CurrentSeasonPassPointTotal;
    // While the season runs, points help until the total for the last level is reached.
    // Afterwards, if the next level starts at 100 points, a total of 95 with 10 more qualifies,
    // but 80 with 10 more doesn't.
    return season->GetInvalidRemainTime() > 0 ? total < design->GetNeedTokenTotalMax()
                                              : design->GetLv(total + more) > design->GetLv(total);
}

// Creates the record for events that are played on the stages of the map.
template <class Record>
Record OnMap(const Data::User::IEventSave& save, int32_t points, bool isBought) {
    // EndContents stages are logged as type 2 with the current quest, others as type 1 with level
    // 0.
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
    // The index counts from 0, so the stage with display ID 1 is logged as 0.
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
    // Rates are in ten-thousandths: 2500 makes the offer in about a quarter of the cases.
    constexpr int32_t Always = 10000;
    const StageEvent* event = StageEvent::Current();
    if (!event || event->Product == 0) return {};
    const StageEvent::Again rule = event->MoreForJewels();
    const DoubleUp offer{ShopManager::Find(event->Product), PointsOf(win), rule.Times};
    // At least one point is needed even if the rule's Least is 0, since there would be nothing to
    // multiply otherwise.
    if (!offer.Product || offer.Points < std::max(rule.Least, 1) || !offer.IsOfUse()) return {};
    // The sale is tested first, so no random number is drawn for a product that isn't on sale.
    return UiHooks::IsOfferOnSale(event->Product) && Random::Range(0, Always) < rule.Rate ? offer : DoubleUp();
}

bool DoubleUp::IsOfUse() const {
    const ScheduleManager& events = *ScheduleManager::Instance();
    const StageEvent* event = StageEvent::Current();
    const Shared<Data::User::IEventSave> save = event ? event->Save() : nullptr;
    // Holds for each kind of event, so the cases below can assume that there is a save and that
    // some time is left.
    if (!save || save->GetBufferedRemainTime() < 1) return false;
    switch (event->Event) {
        case EventType::SeasonPassES:
            // The extra points come without those of the stage, so the level is right if the total
            // in the save already contains the stage's own points.
            return CanUse(events.mCurrentSave_SeasonPassES(), events.mCurrentSchedule_SeasonPassESData, Sum() - Points);
        case EventType::SeasonPassNS:
            return CanUse(events.mCurrentSave_SeasonPassNS(), events.mCurrentSchedule_SeasonPassNSData, Sum() - Points);
        case EventType::SearchEvent: // after the end, pickaxes can only be exchanged for acorns
            return save->IsPlayEnable() && !events.mCurrentSave_SearchEvent()->HasPickaxesForAll();
        case EventType::FashionFortune: // after the end, the points of one stage are hardly enough for a box
            return save->GetInvalidRemainTime() > 0 && !events.mCurrentSave_FashionFortune()->CanPayForAll();
        case EventType::CoopMonsterBattleES:
        case EventType::CoopMonsterBattleNS: // the server only doubles wins in a session that it has opened
            return !save.As<Data::User::EventCoopMonsterBattleESSave>()->IsEventEnd &&
                   GetStageContext().GetCoopMonsterBattlePuzzleStartResponse;
        default: return true; // the picnic can still be used after its end
    }
}

// Nothing here records that the points were given, so a second call would pass them on again.
void DoubleUp::Give() const { EventProgress::AddAgain(Sum() - Points); }

void DoubleUp::Tell(bool isBought) const {
    using namespace ActionLog;
    const ScheduleManager& events = *ScheduleManager::Instance();
    // The event comes from the stage context here, whereas Draw and IsOfUse use
    // StageEvent::Current(). Search and fashion events without a save log nothing, but a bingo
    // event without one goes on to the last branch.
    const EventType event = GetStageContext().mEventType;
    if (event == EventType::SearchEvent) {
        if (const auto save = events.mCurrentSave_SearchEvent())
            Send_doubleup_search(OnMap<ActionLog_doubleup_search>(*save, Points, isBought));
    } else if (event == EventType::FashionFortune) {
        if (const auto save = events.mCurrentSave_FashionFortune())
            Send_doubleup_fashion(OnMap<ActionLog_doubleup_fashion>(*save, Points, isBought));
    } else if (const auto bingo = events.mCurrentSave_Bingo(); event == EventType::Bingo && bingo) {
        // Unlike the other records, this one has no point count.
        Send_tripleup_bingo({.play_id = ActionLogManager::Instance()->playid,
                             .stage_id = ToText(Gains::StageId()),
                             .stage_index = bingo->CurrentStageDispID - 1,
                             .ev_id = bingo->GetActionLogEventID(),
                             .result = isBought});
    } else if (const auto save = EventProgress::SaveOf(event)) {
        // Serves the events that have no branch of their own. EventProgress::Battle() decides
        // between the raid and the season record.
        if (EventProgress::Battle())
            Send_doubleup_raid(OfEvent<ActionLog_doubleup_raid>(*save, Points, isBought), false);
        else Send_doubleup_season(OfEvent<ActionLog_doubleup_season>(*save, Points, isBought), false);
    }
}
