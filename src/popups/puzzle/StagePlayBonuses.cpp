/*
 * Displays what running events add to a stage, and records the promises as flags in the stage
 * context and as planned amounts in the events' saves. Setup hides or refreshes every part, and
 * ShowEvents then branches by stage type: event stages go to ShowFirstTry, emergency stages only
 * set flags, and map stages get at most one card. ShowTicket must follow Setup, which hides the
 * ticket again. Announce must follow it too, because it reads the triple flag set there.
 */
#include "popups/puzzle/StagePlayBonuses.h"

#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "popups/events/SeasonPassTicketEffects.h"
#include "popups/puzzle/StageBonusUnit.h"
#include "popups/puzzle/StagePlayBonusChancePopup.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

COMPONENT(StagePlayBonuses, FIELD(EventNormalItem), FIELD(EventHardItem), FIELD(Ticket), FIELD(MastersDouble),
          FIELD(MastersDoubleText));

using ItemId = Define::Item::Id;
using Define::Stage::EventType;
using Define::Stage::StageType;

namespace {

// Returns the save if the event's design is loaded and the event can be played, or null.
template <class Save, class Design>
Shared<Save> Playable(const Shared<Save>& save, const Shared<Design>& design) {
    // Null stands for every reason not to offer the event, so callers need to test only one
    // pointer.
    return save && design && save->IsPlayEnable() ? save : nullptr;
}

bool IsHard() {
    // Without stage data the stage counts as not hard, which selects the normal card.
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->Difficulty == PuzzleStageData::eDifficluty::HARD;
}

} // namespace

void StagePlayBonuses::Setup() {
    Ticket->GetSceneObject()->SetActive(false);
    ShowMastersDouble();
    ShowEvents();
}

void StagePlayBonuses::OnUpdate() {
    const RectTransform& row = *GetTransform()->AsRect();
    // A row 900 wide whose content prefers 1200 is scaled to 0.75. With content of 600 the
    // quotient is 1.5, and the limit of 1 keeps the row from growing.
    const float all = Layout::Measure(row, Axis::Horizontal).Preferred, scale = std::min(row.Size().x / all, 1.0f);
    // An empty row has a preferred width of 0, which makes the quotient meaningless. The
    // comparison avoids setting an unchanged scale in each frame.
    if (all > 0 && scale != row.LocalScale().x) GetTransform()->SetLocalScale({scale, scale, 1});
}

void StagePlayBonuses::ShowTicket(const Ref<PopupBase>& popup) {
    if (!ScheduleManager::IsExist()) return;
    const StageContext& stage = GetStageContext();
    const ScheduleManager& schedules = *ScheduleManager::Instance();
    const bool isOfMap = stage.mStageType == StageType::Normal || stage.mStageType == StageType::EndContents;
    const auto show = [&](const auto& save, const auto& design) {
        const auto season = Playable(save, design);
        const auto pass = season ? design->SeasonPassBaseData : nullptr;
        // A pass whose ticket adds no moves, neither at the start nor on continuing, has nothing
        // to show: 0 + 0 is left out, 0 + 3 is not.
        if (!pass || pass->TicketBonusMove + pass->TicketBonusMoveContinue < 1) return;
        Ticket->GetSceneObject()->SetActive(true);
        Ticket->Init(popup, *pass, season->IsPurchasedTicket, isOfMap);
    };
    // Stages of the map use the NS season, and event stages the ES season, but only if they belong
    // to that event.
    if (isOfMap) show(schedules.mCurrentSave_SeasonPassNS(), schedules.mCurrentSchedule_SeasonPassNSData);
    else if (stage.mStageType == StageType::Event && stage.mEventType == EventType::SeasonPassES)
        show(schedules.mCurrentSave_SeasonPassES(), schedules.mCurrentSchedule_SeasonPassESData);
}

// Announces triple rewards once for each stage. They are displayed from then on.
Task<> StagePlayBonuses::Announce() {
    const StageContext& stage = GetStageContext();
    const StageEvent* event = stage.mStageType == StageType::Event ? StageEvent::Current() : nullptr;
    const auto bingo = event ? event->Save().As<Data::User::EventBingoSave>() : nullptr;
    const bool isLucky = stage.PuzzleBingo3RateChanceValidStage;
    // Stores the new state and compares the old one with it. From false to true it saves and
    // announces, from true to true it does nothing, and from true to false it only saves, so that
    // the next lucky stage is announced again.
    if (!bingo || std::exchange(bingo->IsTripleChance, isLucky) == isLucky) co_return;
    // Saved before the animation, so that leaving the game during it doesn't bring the
    // announcement back.
    Data::UserData::Instance()->SaveEventData();
    if (isLucky) co_await StagePlayBonusChancePopup::ShowBingoChance();
}

void StagePlayBonuses::ShowMastersDouble() {
    using Quest = Data::User::Player::MasterQuestData;
    const StageContext& stage = GetStageContext();
    const Quest& quest = *Data::UserData::Instance()->mPlayer->MasterQuestSaveData;
    // The test for the stage's data also protects the access to its difficulty below.
    const bool isShown = stage.IsMasterQuestStage && stage.mPuzzleStageParData && quest.PlayCount == 0 &&
                         quest.IsInPeriod() && quest.IsOn(Quest::FlagBit::MatchingComplete) &&
                         quest.IsOn(Quest::FlagBit::WatchedStartPopup) && !GetService().OfflineMode;
    MastersDouble->SetActive(isShown);
    // The factor grows by 2 with each difficulty: value 0 gives x2, 1 gives x4 and 2 gives x6.
    if (isShown)
        MastersDoubleText->SetText(Format("x{0}", 2 + 2 * static_cast<int32_t>(stage.mPuzzleStageParData->Difficulty)));
}

// Shows that the first try brings twice as many tokens. At the second try, the card drops out.
void StagePlayBonuses::PromiseTokens(ItemId item, int32_t plays) {
    // With 0 plays the card stays and the flag is set; with 1 the card appears just to fall, and
    // the flag is cleared; from 2 on nothing is shown, and the flag keeps the false from
    // ShowEvents.
    if (plays > 1) return;
    EventNormalItem->Show(static_cast<int32_t>(item), "x2", true);
    GetStageContext().Puzzle2RateChanceValidStage = plays < 1;
    if (plays == 1) EventNormalItem->Drop();
}

// Shows the bonus for the first try of a stage that belongs to an event.
void StagePlayBonuses::ShowFirstTry() {
    const StageEvent* event = StageEvent::Current();
    const auto save = event ? event->Reached() : nullptr;
    if (!save) return;
    const auto pass = save.As<Data::User::EventSeasonPassESSave>();
    const auto battle = save.As<Data::User::EventCoopMonsterBattleESSave>();
    // The boost doesn't depend on the number of tries, so it is set before the return below.
    if (battle && battle->IsTokenBoost) GetStageContext().PuzzleCampaignValidStage = true;
    if ((pass && pass->EnableFirstTwiceChance > 0 && !pass->IsCompleted) ||
        (battle && battle->EnableFirstTwiceChance > 0))
        return PromiseTokens(event->Token, save->PlayCount);

    // Reached by all events without a double first try. The schedule is only consulted for a bingo
    // save that has no plays yet.
    const auto bingo = save.As<Data::User::EventBingoSave>() && save->PlayCount < 1
                           ? ScheduleManager::Instance()->mCurrentSchedule_BingoData
                           : nullptr;
    const auto place = bingo ? bingo->GetStageData(save->CurrentStageIndex) : nullptr;
    if (!place || place->ChanceStage == 0) return;
    EventNormalItem->Show(static_cast<int32_t>(event->Token), "x3", true);
    // Announce compares this flag with the saved one.
    GetStageContext().PuzzleBingo3RateChanceValidStage = true;
}

void StagePlayBonuses::ShowEvents() {
    StageContext& stage = GetStageContext();
    // The context outlives the dialog, and several paths below return without touching these
    // flags, so a previous stage's values would remain.
    stage.PuzzleBingo3RateChanceValidStage = stage.Puzzle2RateChanceValidStage = stage.PuzzleValueUpChanceValidStage =
        false;
    EventNormalItem->Hide();
    EventHardItem->Hide();
    if (!ScheduleManager::IsExist()) return;
    if (stage.mStageType == StageType::Event) return ShowFirstTry();
    ScheduleManager& schedules = *ScheduleManager::Instance();
    // These two saves are taken without the Playable test, because their plans have to be cleared
    // even when the event can't be played now.
    const auto search = schedules.mCurrentSave_SearchEvent();
    const auto fashion = schedules.mCurrentSave_FashionFortune();
    const auto season = Playable(schedules.mCurrentSave_SeasonPassNS(), schedules.mCurrentSchedule_SeasonPassNSData);
    const auto battle =
        Playable(schedules.mCurrentSave_CoopMonsterBattleNS(), schedules.mCurrentSchedule_CoopMonsterBattleNSData);

    // Forgets what other stages have promised.
    if (search) search->PickaxeCountPlans = 0;
    if (fashion) fashion->FortunePointNum = 0;
    if (stage.mStageType == StageType::Emergency) {
        const auto quest = schedules.mCurrentSchedule_EmergencyQuestData;
        // Without a loaded quest no event counts, so the flag becomes false.
        const auto counts = [&](int64_t event) {
            return quest && quest->BaseData && quest->BaseData->CountsFor(event);
        };
        if (season) {
            stage.Puzzle2RateChanceValidStage = counts(season->ScheduleId);
        } else if (battle) {
            // Asked only when no season can be played; the two events never set the flag together.
            stage.Puzzle2RateChanceValidStage = counts(battle->ScheduleId);
            if (battle->IsTokenBoost) stage.PuzzleCampaignValidStage = true;
        }
        return;
    }

    const bool isOfMap = stage.mStageType == StageType::Normal || stage.mStageType == StageType::EndContents;
    // Keeps the save and the card in step: the number shown as "x5" is the same 5 that is stored
    // as planned.
    const auto promise = [&](ItemId item, int32_t& planned, int32_t num, bool isFirst) {
        planned = num;
        (IsHard() ? EventHardItem : EventNormalItem)->Show(static_cast<int32_t>(item), Format("x{0}", num), isFirst);
        stage.PuzzleValueUpChanceValidStage = isFirst;
    };
    // The order below is the priority: the first event that fits takes the card. One whose honor
    // item has been won, or a completed season, is passed over and leaves room for the next.
    bool isFirst = false;
    if (isOfMap && Playable(search, schedules.mCurrentSchedule_SearchEventData) && !search->GotHonorItem) {
        // Needs a statement of its own: the call receives isFirst to fill it in, and promise must
        // read it only afterwards.
        const int32_t num = search->GetPickaxeCount(isFirst);
        promise(ItemId::SearchEventFreePickaxe, search->PickaxeCountPlans, num, isFirst);
    } else if (isOfMap && Playable(fashion, schedules.mCurrentSchedule_FashionFortuneData) && !fashion->GotHonorItem) {
        const int32_t num = fashion->GetFortunePointCount(isFirst);
        promise(ItemId::FashionFortunePoint, fashion->FortunePointNum, num, isFirst);
    } else if (isOfMap && season && !season->IsCompleted) {
        PromiseTokens(ItemId::SeasonPassNSEventToken, season->GetPuzzlePlayCount());
    } else if (isOfMap && battle) {
        PromiseTokens(ItemId::CoopMonsterBattleNSEventToken, battle->GetPuzzlePlayCount());
        // Applies at every try, even when PromiseTokens shows no card any more.
        if (battle->IsTokenBoost) stage.PuzzleCampaignValidStage = true;
    }
}
