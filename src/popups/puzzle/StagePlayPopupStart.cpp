/*
 * Handles every way out of the stage dialog: paying for the stage and starting it, or leaving it
 * with or without a wish to go elsewhere. Taps start tasks that hold a busy flag while they wait
 * for a dialog, an advert or the network, and the click handlers ignore taps in the meantime. Play
 * checks hearts and tickets, then asks for a session, and only then does Start pay, close the
 * dialog and call the play callback. The other paths end in Close, which starts Leave, so a task
 * must drop its own flag before it calls Close.
 */
#include "analytics/EventLogs.h"
#include "analytics/PuzzleLogs.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/device/ScreenUtil.h"
#include "design/puzzle/PuzzleStage.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/events/PowUpBonusPopup.h"
#include "popups/items/LoseHeartPopup.h"
#include "popups/items/LoseTicketSubQuestPopup.h"
#include "popups/puzzle/EmergencyQuestFrame.h"
#include "popups/puzzle/HeartChance.h"
#include "popups/puzzle/PuzzleCampaignBlock.h"
#include "popups/puzzle/StagePlayBoosters.h"
#include "popups/puzzle/StagePlayHearts.h"
#include "popups/puzzle/StagePlayLesson.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/hud/StageFrame.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageSessions.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"

// Starting the stage, and leaving the dialog without it.

using CloseType = PopupManager::CloseType;
using Define::Stage::EventType;

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Returns true if the team battle has ended, so that its stages bring nothing any more.
bool IsBattleOver() {
    const StageEvent* event = StageEvent::Current();
    // Other events, or none, never count as over here. Without a save the battle counts as running
    // too.
    if (!event || event->Event != EventType::CoopMonsterBattleES) return false;
    const Shared<Data::User::IEventSave> save = event->Save();
    return save && save->GetInvalidRemainTime() < 1;
}

// Tells the analytics how the player has reacted to the link to the beginners' event.
void TellBeginnerEvent(const Ref<SceneObject>& offer, int32_t result, int32_t plays) {
    // Nothing is sent unless the link was visible. The callers pass 2 when the stage starts, 1
    // when the player follows the link, and 0 when the player leaves in another way.
    if (!offer->IsActive()) return;
    const Data::User::ActiionLogSaves& logs = *Save().mActionLogSaves;
    ActionLog::Send_begginer_dialog(
        {.result = result, .lose_cnt = plays, .stage_id = logs.GetLastStageID(), .ev_id = logs.mLastEventID});
}

} // namespace

// Also called by WatchForHeart once the advert has been watched, so these checks apply to that
// path as well. An emergency quest can't be started in its last second, since less than 1 second
// counts as over.
void StagePlayPopup::OnClick_Play() {
    if (IsBusy() || !Boosters->HasAllThatIsNeeded() ||
        (GetStageContext().PuzzleEmergencyValidStage && EmergencyQuestFrame::SecondsLeft() < 1))
        return;
    StartTask(this, IsBattleOver() ? TellTooLate() : Play());
}

// A heart is missing only if all four conditions hold. With 0 hearts, a stage that costs one and
// no infinite hearts, the result is true, but it turns false as soon as an advert has been
// watched.
bool StagePlayPopup::NeedsHeart() const {
    const Data::User::Item& items = *Save().mItem;
    return !items.mIsInfinityLifeState && items.LifeCount() < 1 && !m_HasHeartChance && StageLaunch::CostsHeart();
}

// Each check that fails ends the task before anything has been paid, so the player can simply tap
// again.
Task<> StagePlayPopup::Play() {
    const Holding holding(*this, Playing);
    // Read before the waits below and handed on to Start, so that the payment follows the same
    // state as the heart check even if the infinite hearts run out during the request.
    const bool isInfinityLife = Save().mItem->mIsInfinityLifeState;
    if (NeedsHeart()) {
        // The stage doesn't start after this dialog, whatever its result. The player has to tap
        // play again, and the hearts are then checked anew.
        if (co_await LoseHeartPopup::Show()) {
            Boosters->UpdateDisplayBoosterIcons(true);
            co_await Boosters->CheckBoosterAnimationWait();
        }
        co_return;
    }
    if (GetStageContext().IsSubQuestStage) {
        Save().mItem->RecoverTicket(); // adds the free tickets of a new day
        if (Save().mItem->Ticket() < 1) {
            co_await LoseTicketSubQuestPopup::Show();
            co_return;
        }
    }
    // The request comes before the payment, so a failed connection costs the player neither a
    // heart nor a ticket.
    const bool hasPlace = co_await StageSessions::Open();
    if (!IsShowing() || !m_Play) co_return; // something else has closed the dialog meanwhile
    if (!hasPlace) {
        co_await NetworkErrorPopup::Tell();
        co_return;
    }
    Start(isInfinityLife);
}

// Runs without a wait from the payment to the play callback, so no tap or update can come in
// between. The caller must have made sure that m_Play is set.
void StagePlayPopup::Start(bool isInfinityLife) {
    StageContext& stage = GetStageContext();
    ForgetWay(); // the player may have tapped a link while the request was running
    Lessons->End();
    if (TutorialUIManager::IsExist())
        TutorialUIManager::Instance()->IsTutorialUseBeforeBooster = Lessons->IsGiftChosen();
    Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::PlayPuzzle); // saved with the payment
    // Kept for the analytics below, which expect the count from before the payment.
    const int32_t plays = Save().mPlayer->mStatsPlayCnt;                               // without this one
    StageLaunch::Pay({.IsInfinityLife = isInfinityLife, .HasHeartChance = m_HasHeartChance});
    TellBeginnerEvent(ToBeginnerEvent, 2, plays);
    StageSessions::TellActivity();
    const StageEvent* event = StageEvent::Current();
    const bool isOfBigEvent = event && !event->HasOwnStages && event->Event != EventType::EmergencyQuest;
    if (isOfBigEvent && stage.PushStagePlayLocation == 1) stage.IsEventDirectShowCheck = true;
    // Both callbacks are emptied before the dialog closes, and play lives on in a local variable
    // so that it can be called afterwards. An empty m_Play also tells Play that the dialog is
    // finished.
    m_Cancel = {};
    const Callback<> play = std::exchange(m_Play, {});
    // The base class is called directly, because the dialog's own Close would do nothing while
    // Playing is set, and would otherwise start Leave.
    PopupBase::Close(true);
    play();
}

void StagePlayPopup::Close() {
    if (!IsBusy()) StartTask(this, Leave());
}

Task<> StagePlayPopup::Leave() {
    // Only a player who has watched an advert for a heart is asked, since leaving gives that heart
    // up. If the player decides to stay, the wish for an event is dropped as well, or it would
    // still be pending in the open dialog.
    if (m_HasHeartChance) {
        const Holding holding(*this, Leaving);
        if (!co_await CommonPopup::Ask("AdMovieCancelPopup", CommonPopup::ButtonType::OkAndCancel,
                                       LocalizeManager::GetWording("COMMON_CONFIRM"), "", CloseType::Hide))
            co_return ForgetWay();
    }
    GetStageContext().PuzzleEmergencyValidStage = false;
    Campaign->SetActive(false);
    // The request for an event is only read here and stays set, unlike in ForgetWay, because the
    // player is really leaving.
    TellBeginnerEvent(ToBeginnerEvent,
                      GetStageContext().TransitionEventDirectRequest == EventType::BeginnerEvent ? 1 : 0,
                      Save().mPlayer->mStatsPlayCnt);
    GetStageContext().IsNoUseHeartStage = false;
    PopupBase::Close(false);
}

// Cancels the way to an event or its ticket, since the player stays in the dialog.
void StagePlayPopup::ForgetWay() {
    // Used when the player stays after all, and by Start, where the stage takes precedence over
    // any link.
    StageContext& stage = GetStageContext();
    const EventType wanted = std::exchange(stage.TransitionEventDirectRequest, EventType::None);
    // For other events, the flag leads back to the event's screen.
    if (wanted == EventType::SeasonPassNS) stage.IsEventDirectShowCheck = false;
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    // Either season pass may be absent, so each is looked up and reset on its own.
    if (const auto season = schedules->mCurrentSave_SeasonPassES()) season->toBuyTicket = false;
    if (const auto season = schedules->mCurrentSave_SeasonPassNS()) season->toBuyTicket = false;
}

void StagePlayPopup::OnClickToBeginnerEvent() {
    // Must be set before Close, since Leave reads it to report 1 instead of 0. If Play is running,
    // Close does nothing and Start clears the request again.
    GetStageContext().TransitionEventDirectRequest = EventType::BeginnerEvent;
    Close();
}

void StagePlayPopup::OnClick_PowUp() {
    if (!IsBusy()) StartTask(this, ExplainPowerUp());
}

Task<> StagePlayPopup::ExplainPowerUp() {
    const Holding holding(*this, PowerUpDialog);
    co_await PowUpBonusPopup::Show(CloseType::Hide);
}

void StagePlayPopup::OnUpdate() {
    const Vector2 window = ScreenUtil::GetLogicScreenSize(); // tall windows have no cat beside the dialog
    // A window of 750 x 1334 takes the tall place, one of 1334 x 750 doesn't. This is checked each
    // frame, so it follows a rotation.
    ThinkMewkinHeart->GetComponent<TallPlace>()->Take(window.x < window.y);
    ShowPowerUp();
    // The button follows the chosen boosters in each frame, by the same condition that
    // OnClick_Play checks.
    Hearts->GetComponent<TavroButton>()->SetInteractable(Boosters->HasAllThatIsNeeded(), false);
    // While another task or dialog is active, the end of the quest waits. It is noticed in the
    // first frame in which the dialog is free again.
    if (!GetStageContext().PuzzleEmergencyValidStage || IsBusy() || !IsPlayable()) return;
    if (EmergencyQuestFrame::SecondsLeft() < 1) StartTask(this, TellTooLate());
}

// Tells the player that the monster has left, or that the battle has ended.
Task<> StagePlayPopup::TellTooLate() {
    // Cleared before the wait, so that OnUpdate doesn't report the same end a second time.
    GetStageContext().PuzzleEmergencyValidStage = false;
    {
        const Holding holding(*this, QuestTimeUp);
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("COMMON_ITEM_USELIMIT_EXPIRE_TITLE"),
                                  LocalizeManager::GetWording("COMMON_OUTOFTERM"));
    }
    // The inner block has ended by now and released QuestTimeUp. Inside it, Close would be ignored
    // and the dialog would stay open.
    Close();
}

void StagePlayPopup::OnClick_EmergencyQuestCancel() {
    if (!IsBusy()) StartTask(this, SkipQuest());
}

Task<> StagePlayPopup::SkipQuest() {
    {
        const Holding holding(*this, QuestSkip);
        const auto fill = [](CommonPopup& popup) {
            popup.SetOkButtonText(LocalizeManager::GetWording("EMERGENCY_BTN_SKIP"));
        };
        // If the player declines, the quest and its flags stay as they were and the dialog remains
        // open.
        if (!co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, "",
                                       LocalizeManager::GetWording("EMERGENCY_SKIP_POP"), CloseType::Back, fill))
            co_return;
        StageContext& stage = GetStageContext();
        const Ref<ScheduleManager> schedules = ScheduleManager::IsExist() ? ScheduleManager::Instance() : nullptr;
        // Without a schedule manager or a quest save there is nothing to end or report, but the
        // dialog still closes below.
        if (const auto quest = schedules ? schedules->mCurrentSave_EmergencyQuest() : nullptr) {
            // Ends the quest for good, so it is saved at once and doesn't depend on how the dialog
            // closes.
            quest->IsActive = quest->IsShowing = false;
            Save().SaveEventData();
            ActionLog::Send_interruption_skip(
                {.interrupt_index = quest->QuestIndex,
                 .occurrence_num = quest->QuestIndex,
                 .left_time = quest->MonsterLostTimeAt - DateTimeUtil::NowSeconds(),
                 .reward_item = stage.mPuzzleStage
                                    ? ActionLog::CreateParameterQuestReward(*stage.mPuzzleStage, stage.mEventType)
                                    : "",
                 .ev_id = schedules->GetPuzzleLogEventID(),
                 .event_type = stage.mEventType,
                 .e_level = Save().mPlayer->GetMaterQuestCurrentID()},
                false);
        }
        stage.PuzzleEmergencyValidStage = false;
    }
    // Called after QuestSkip has been released. It leads to Leave, which may still ask about a
    // heart from an advert.
    Close();
}

void StagePlayPopup::OnClick_HeartChance() {
    if (!IsBusy()) StartTask(this, WatchForHeart());
}

Task<> StagePlayPopup::WatchForHeart() {
    {
        const Holding holding(*this, WatchingAdvert);
        // The result stays in the member, so the heart still counts on a later tap if the start
        // fails, for example for lack of a connection.
        m_HasHeartChance = co_await ::HeartChance::Watch();
        if (!m_HasHeartChance) co_return;
    }
    // Must come after the block, because OnClick_Play ignores calls while WatchingAdvert is set.
    // NeedsHeart is now false, so no hearts are offered for sale.
    OnClick_Play();
}
