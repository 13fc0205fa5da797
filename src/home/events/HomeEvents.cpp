/*
 * Leads the player through an event: its introduction, its screen, its stages and its end. A type
 * is looked up twice, as a Row for the states and request flags of the home and as a GameEvent for
 * the behaviour, while the event's save records which parts were seen. Begin introduces an event
 * and then changes the state to its screen, whereas BeginAndOpen does both within one state.
 * Contests take a shorter path through Visit. Since dialogs and stories suspend these tasks,
 * values that may change meanwhile are read beforehand.
 */
#include "home/events/HomeEvents.h"

#include "analytics/EventLogs.h"
#include "analytics/MenuLogs.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "engine/assets/Bundle.h"
#include "events/GameEvent.h"
#include "guide/stories/StoryDemoManager.h"
#include "home/HomeEntry.h"
#include "home/events/HomeEventRows.h"
#include "home/puzzle/HomeStages.h"
#include "island/IslandManager.h"
#include "island/IslandMusic.h"
#include "save/UserData.h"
#include "save/events/EventSaves.h"
#include "save/player/Player.h"
#include "server/BriefCalls.h"
#include "session/StageContext.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PopupManager.h"

using Data::User::IEventSave;
using Define::Stage::EventType;
using Define::Stage::StageType;
using HomeEventRows::Row;
using Seen = IEventSave::FlagBit;
using S = HomeGame::STATE;

namespace {

Data::UserData& TheSave() { return *Data::UserData::Instance(); }

void CountEntry() {
    constexpr int32_t Event = 17; // for the analytics
    ActionLog::Send_island_enter({.enter = Event});
}

// Tells the story of an event. If the player has seen its first part with an earlier event, the second one is told.
Task<> Tell(int32_t first, int32_t second) {
    Data::User::EventSaves& events = *TheSave().mEventSaves;
    // With stories 12 and 13, the first event tells 12 and marks it, and later events tell 13. The
    // mark is always put on the first story, and only if the story was really shown. A number
    // below 1 means that there is nothing to tell.
    const int32_t story = events.IsFirstStoryWatched(first) ? second : first;
    if (story < 1) co_return;
    if (co_await StoryDemoManager::ShowIslandStory(story)) events.AddFirstStoryWatched(first);
}

// Starts the event, and saves all changes together.
void StartAnew(const Row& row, const GameEvent& event, IEventSave& save) {
    // Switching the lessons off makes the tutorials appear again for this event. Items, the player
    // and events are stored separately, so all three are saved here.
    event.Begin();
    save.Set(Seen::WatchedStartPopup);
    for (const auto lesson : row.Lessons)
        if (lesson != HomeEventRows::Lesson::None) TheSave().mPlayer->IslandTutorialFlag.Off(lesson);
    TheSave().SaveItemData();
    TheSave().SavePlayerData();
    TheSave().SaveEventData();
}

// Introduces the event. Returns whether the player wants to see its screen.
Task<bool> Meet(HomeGame& home, const Row& row, const GameEvent& event, IEventSave& save) {
    // Needs a running event, which both callers check. The copy is made before the story, during
    // which the event may change.
    const GameEvent::About about = event.Running().Value();
    co_await Tell(about.StartStory, about.SecondStartStory);
    // Comes after the story, so an introduction that is broken off there is not marked as seen.
    StartAnew(row, event, save);
    home.Requests.get()->*row.StartDue = false; // the schedules may have requested it again during the story
    event.Welcome();
    if (event.Stages != EventType::None)
        ActionLog::Send_event_attend({.ev_id = save.GetActionLogEventID(),
                                      .event_type = event.Stages,
                                      .schedule_id = save.GetActionLogScheduleID(),
                                      .e_level = TheSave().mPlayer->GetMaterQuestCurrentID()});
    co_return co_await event.Invite();
}

Task<> End(HomeGame& home, const Row& row, const GameEvent& event, GameEvent::About about, IEventSave& save) {
    // The end is told once for each save, and only when the event itself agrees.
    if (save.Has(Seen::WatchedEndPopup) || !event.MayEnd(save)) co_return;
    co_await Tell(about.EndStory, about.SecondEndStory);
    // Some events have no request for a result.
    if (row.ResultDue) home.Requests.get()->*row.ResultDue = false;
    save.Set(Seen::WatchedEndPopup);
    TheSave().SaveEventData();
}

// Deletes cached dialogs before an event with stages of its own opens, since it needs much memory.
void MakeRoom() {
    // The dialogs go first, so that the assets they held can then be unloaded as unused.
    const Ref<PopupManager> popups = PopupManager::Instance();
    if (popups->GetActivePopupCount() > 0) return; // an open dialog shows something else
    popups->DeleteAll();
    Bundle::UnloadUnused();
}

} // namespace

Task<> HomeEvents::Begin(HomeGame& home, Type type) {
    // The type must have a row, since the result is used without a test. Contests have none and go
    // through Show or Invite instead.
    const Row& row = *HomeEventRows::Find(type);
    const GameEvent& event = *GameEvent::Find(type);
    const Shared<IEventSave> save = event.Save();
    if (!save || !event.Running().HasValue()) co_return;
    if (save->GetInvalidRemainTime() < 1) co_return; // it has ended while other dialogs were open
    // The event is already marked as introduced here, even if the player declines to see its
    // screen.
    if (!co_await Meet(home, row, event, *save)) co_return;
    CountEntry();
    home.ChangeState(row.Screen);
}

Task<> HomeEvents::Open(HomeGame& home, Type type) {
    const Row& row = *HomeEventRows::Find(type);
    const GameEvent& event = *GameEvent::Find(type);
    const Shared<IEventSave> save = event.Save();
    // Read now, since the next event may start in the meantime.
    const Nullable<GameEvent::About> about = event.Running();
    if (!save || !about.HasValue()) co_return;
    // Done before the icons are loaded, so that they find the room.
    if (row.Play != S::None) MakeRoom();
    co_await event.LoadIcons();
    event.PlayMusic(0);
    const GameEvent::Left left = co_await event.Show();
    if (left == GameEvent::Left::Plays) {
        // Events with stages of their own have a dialog for them. For others the player has used the home's play
        // buttons, and the home is already changing its state.
        if (row.Play != S::None) home.ChangeState(row.Play);
        co_return;
    }
    // Reached only if the player leaves without playing. After Plays the task has returned above,
    // and the event's music is left as it is.
    SoundManager::Instance()->SetFixBgm(false);
    if (IslandManager::HasInstance()) IslandManager::Instance()->Music->PlayBGM_Progress();
    if (left == GameEvent::Left::Ended) co_await End(home, row, event, about.Value(), *save);
}

Task<> HomeEvents::BeginAndOpen(HomeGame& home, Type type) {
    const Row& row = *HomeEventRows::Find(type);
    const GameEvent& event = *GameEvent::Find(type);
    const Shared<IEventSave> save = event.Save();
    if (!save || !event.Running().HasValue()) co_return;
    const bool isNew = !save->Has(Seen::WatchedStartPopup);
    // The introduction is only tried while time remains. Declining it also skips the screen.
    if (isNew && (save->GetInvalidRemainTime() < 1 || !co_await Meet(home, row, event, *save))) co_return;
    // An event introduced earlier opens only if its save is still open, while a new one has just
    // passed the test of its time.
    if (isNew || save->IsOpen()) co_await Open(home, type);
}

Task<> HomeEvents::Invite(HomeGame& home, Type type) {
    const GameEvent& event = *GameEvent::Find(type);
    if (!co_await event.Invite()) {
        // Nothing was shown because there were no rivals, so the next screen still counts as the first one.
        const Shared<IEventSave> save = event.Save();
        if (save && !save->Has(Seen::WatchedStartPopup)) --home.Entry->mOnEnterCnt;
        co_return;
    }
    home.ChangeState(HomeEventRows::FindContest(type)->Screen);
}

Task<GameEvent::Left> HomeEvents::ShowContest(const GameEvent& contest, bool isAsked) {
    // isAsked means that the player opened the contest. Only then is a failure to show it
    // reported; a result that appears by itself fails silently.
    if (isAsked) BriefCalls::EndPauses();
    const GameEvent::Left left = co_await contest.Show();
    if (isAsked && left == GameEvent::Left::Unseen) co_await NetworkErrorPopup::Tell();
    co_return left;
}

static Task<> Visit(HomeGame& home, HomeEvents::Type type, bool isAsked) {
    // Also cleared when the player opens the contest, so that the same result does not appear
    // again by itself.
    home.Requests.get()->*HomeEventRows::FindContest(type)->ResultDue = false; // it is shown now
    const GameEvent::Left left = co_await HomeEvents::ShowContest(*GameEvent::Find(type), isAsked);
    if (left == GameEvent::Left::Plays) home.Stages->OpenPlayPopupFromJob();
}

Task<> HomeEvents::Show(HomeGame& home, Type type) { return Visit(home, type, true); }
Task<> HomeEvents::ShowResult(HomeGame& home, Type type) { return Visit(home, type, false); }

Task<> HomeEvents::Remind(HomeGame&, Type type) { co_await GameEvent::Find(type)->Remind(); }

Task<> HomeEvents::PlayStage(HomeGame& home, Type type) {
    // If no stage is played, the player returns to the event's screen. This is not counted as
    // another entry.
    if (!co_await home.Stages->PlayOfEvent(*GameEvent::Find(type))) GoTo(home, type, false);
}

Task<> HomeEvents::SellBox(HomeGame&, Type type) {
    const GameEvent& event = *GameEvent::Find(type);
    if (event.Save() && event.Running().HasValue()) co_await event.SellBox();
}

bool HomeEvents::GoTo(HomeGame& home, Type type, bool counts) {
    const GameEvent* event = GameEvent::Find(type);
    const Shared<IEventSave> save = event ? event->Save() : nullptr;
    // Refuses without changing the state if the event is unknown, has no save or has not begun.
    // The second given by ValidAt already counts as begun.
    if (!save || DateTimeUtil::NowSeconds() < save->ValidAt) return false;
    home.ChangeState(HomeEventRows::Find(type)->Screen);
    if (counts) CountEntry();
    return true;
}

bool HomeEvents::Return(HomeGame& home) {
    StageContext& stage = GetStageContext();
    // Only these two requests are handled here. Any other value stays in the stage context.
    const bool isWanted = stage.TransitionEventDirectRequest == EventType::BeginnerEvent ||
                          stage.TransitionEventDirectRequest == EventType::SeasonPassNS;
    // Taken back even if a direct request wins, so that it cannot bring the player to an event on
    // a later return.
    const bool comesBack = std::exchange(stage.IsEventDirectShowCheck, false);
    const EventType wanted = isWanted    ? std::exchange(stage.TransitionEventDirectRequest, EventType::None)
                             : comesBack ? stage.mEventType
                                         : EventType::None;
    const GameEvent* event = GameEvent::Find(wanted);
    if (!event) return false;
    const Row& row = *HomeEventRows::Find(event->Kind);
    const bool isOwn = row.Play != S::None, wasOwn = stage.mStageType == StageType::Event;
    // After a stage, the kind of stage must fit the event. BINGO has stages of its own, so the
    // player comes back to it from an event stage but not from a usual one. SEARCHEVENT has none,
    // so there it is the other way round. A direct request skips this test.
    if (!isWanted && isOwn != wasOwn) return false;
    // The screen opens directly, so popups waiting for the same event are dropped.
    home.Requests.get()->*row.StartDue = false;
    if (row.ResultDue) home.Requests.get()->*row.ResultDue = false;
    return GoTo(home, event->Kind, true);
}
