/*
 * Does the work of each frame in which the home rests. The checks that may leave Idle come first,
 * and each of them ends the frame's work when it changes the state. Then come the clean-up of
 * finished events, in the first frame only, the end of timed items and the daily refills.
 * Purchases left in finished events are settled by a task that runs beside all this and waits
 * until the home is free before it shows anything.
 */
#include "home/HomeIdle.h"

#include "assets/LocalizeManager.h"
#include "core/define/Item.h"
#include "engine/async/Wait.h"
#include "engine/files/Log.h"
#include "events/GameEvent.h"
#include "events/ScheduleManager.h"
#include "home/HomePause.h"
#include "home/island/HomeBirdview.h"
#include "home/puzzle/HomePowerUp.h"
#include "popups/items/GetItemPopup.h"
#include "puzzle/stage/EndlessItems.h"
#include "save/UserData.h"
#include "save/events/EventRankingSave.h"
#include "save/events/EventSaves.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "session/DeepLinkDetector.h"
#include "session/GameInput.h"
#include "social/FriendManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"

void HomeIdle::IdleWait() {
    if (GetGameInput().BackKeyTrg() && !m_Home.IsBusy() && PopupManager::Instance()->GetActivePopupCount() == 0 &&
        !FriendManager::IsVisiting())
        return m_Home.ChangeState(STATE::GoToTitle);
    if (HasNewLink()) return m_Home.ChangeState(STATE::GoToTitle);
    if (!m_Home.IsBusy() && HomeBirdview::IsDue()) return m_Home.ChangeState(STATE::Birdview);
    // Only on entering Idle, since the check goes through the events and may save. If a return
    // above skips it, it runs at the next entry that gets this far.
    if (m_Home.IsChangeStateTrg) ForgetEvents();
    EndTimes();
    RefillDailyCounts();
}

// Returns whether a new deep link was opened. It is handled at the title, so the player is asked to go there.
bool HomeIdle::HasNewLink() const {
    return DeepLinkDetector::Instance()->HasNew && !m_Home.IsBusy() &&
           PopupManager::Instance()->GetActivePopupCount() == 0 && !FriendManager::IsVisiting();
}

// Explains why a contest has disappeared, and its reward with it.
static Task<> TellOfMissedContest() {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("SPRANKING_TIMEUP"),
                              LocalizeManager::GetWording("SPRANKING_MISSED"));
}

// Gives the player what is left of a purchase in an event that is over, and then deletes the event's save. Throws, and
// keeps the save, if something can't be loaded.
static Task<> Settle(Ref<HomeGame> home, Shared<Data::User::IEventSave> event) {
    const GameEvent* kind = GameEvent::Find(event->Type);
    const Task<GameEvent::Settlement> loading = kind ? kind->Settle(event) : Task<GameEvent::Settlement>();
    // An unknown type of event, or one with nothing to settle, ends here and keeps its save.
    if (!loading) co_return;
    // Loading comes before all changes, so an error here leaves the event as it was.
    const GameEvent::Settlement settlement = co_await loading;
    const Ref<PopupManager> popups = PopupManager::Instance();
    // The player can act during the loading and may have opened a screen, so the presents wait
    // until nothing is open.
    co_await Until([=] { return !home->IsBusy() && popups->GetActivePopupCount() == 0 && !popups->IsBusy(); });
    const HomePause pause(*home, HomePause::KeepBars);
    // From here to the saving there is no wait, so nothing else can run between taking the
    // presents and deleting the event. Saving before the popup opens keeps the event from being
    // settled again if the game is closed while the popup is shown.
    const List<WinEntry> presents = settlement();
    Data::User::EventSaves& events = *Data::UserData::Instance()->mEventSaves;
    events.mSaves.Remove(event->ID);
    events.mFoundOver.Remove(event->ID);
    Data::UserData::Instance()->SaveEventData();
    if (!presents.IsEmpty())
        co_await GetItemPopup::ShowAndCount(presents, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"),
                                            PopupManager::CloseType::Back);
}

// If one event fails, the others are settled all the same.
static Task<> SettleAll(Ref<HomeGame> home, List<Shared<Data::User::IEventSave>> events) {
    // The list is passed by value, because the caller's list is gone before the first wait ends.
    // The events are settled one after the other, so their popups don't overlap.
    for (const auto& event : events) {
        try {
            co_await Settle(home, event);
        } catch (const std::exception& error) {
            Log::Warning("Presents of event " + event->ID.Str() + " are given later: " + error.what());
        }
    }
}

// Removes events whose results the player has seen, or which ended long ago.
void HomeIdle::ForgetEvents() {
    const auto save = [](bool hasForgotten) {
        if (hasForgotten) Data::UserData::Instance()->SaveEventData();
    };
    const auto end = [](const auto&, const Shared<Data::User::IEventSave>& save) { HomePowerUp::End(save); };
    if (!ScheduleManager::IsExist()) return;
    Data::User::EventSaves& events = *Data::UserData::Instance()->mEventSaves;
    // The state before the check, which may find more events that are over. The loop below
    // compares the two.
    const auto before = events.mFoundOver;
    List<Shared<Data::User::IEventSave>> owed;
    const auto settle = [&owed](const Shared<Data::User::IEventSave>& event) {
        if (event->IsOwed()) owed.Add(event);
    };
    // The functions use local variables by reference, so they must be called before this method
    // returns. The one for owed events only collects them, since settling needs waits.
    ScheduleManager::Instance()->StartCheckFinishedEvents({Process, end}, {Process, settle}, {Process, save});
    bool hasMissed = false;
    for (const auto& [id, time] : events.mFoundOver) {
        const auto contest = events.GetSave(id).As<Data::User::EventRankingSave>();
        // Only contests that this check has found over count, so the message is not repeated for
        // one that was already known. It also needs a result and a score of this player. Events of
        // other types give no contest here.
        hasMissed |= !before.Contains(id) && contest && contest->HasResult() &&
                     contest->HasScored(Data::UserData::Instance()->mPlayer->FriendCode);
    }
    if (hasMissed) StartTask(HomeGame::Instance(), TellOfMissedContest());
    // The flag is set only if something is owed, so an entry to Idle without such events does not
    // use up the one try.
    if (!owed.IsEmpty() && !std::exchange(m_HasSettled, true)) StartTask(&m_Home, SettleAll(&m_Home, owed));
}

void HomeIdle::EndTimes() {
    bool hasEnded = EndlessItems::EndLives();
    // The |= calls EndBooster for each item, even after one has ended; with || the later ones
    // would be skipped. infiniteLife_15 is left out because EndLives deals with the hearts.
    for (const Define::Item::Id item : Define::Item::InfiniteItemIdTbl)
        if (item != Define::Item::Id::infiniteLife_15) hasEnded |= EndlessItems::EndBooster(item);
    // Saves only after a change, since this runs in each frame of Idle.
    if (hasEnded) Data::UserData::Instance()->SaveItemData();
}

void HomeIdle::RefillDailyCounts() {
    const Shared<Data::UserData> save = Data::UserData::Instance();
    // Asked in each frame, so that a refill that falls due while the home stays open is noticed
    // too.
    save->mItem->RecoverTicket();
    save->mSubQuest->SubQuestLimitedCountRecover();
}
