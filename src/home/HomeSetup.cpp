/*
 * Brings the game's data up to date while the home is built, and keeps the schedules fresh while
 * it is open. InitRoutine runs the steps in order, starts the slow server work as separate tasks
 * and finally hands over to the WaitFadeIn state. FollowSchedules registers the handlers through
 * which changed schedules reach UpdateSchedules, and PollSchedules asks for new ones every few
 * minutes. The flag m_AwaitsNotices links the two parts: the setup raises it, and the next
 * UpdateSchedules uses it up.
 */
#include "home/HomeSetup.h"

#include "assets/AddressablePseudo.h"
#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/async/Wait.h"
#include "engine/files/Log.h"
#include "events/MissionManager.h"
#include "events/OstrelEngineManager.h"
#include "events/ScheduleHooks.h"
#include "events/ScheduleManager.h"
#include "home/HomeExits.h"
#include "home/HomeNotices.h"
#include "home/HomeReports.h"
#include "home/HomeRequests.h"
#include "home/events/HomeEvents.h"
#include "home/items/HomeLoginBonus.h"
#include "home/puzzle/HomeMasterQuest.h"
#include "home/puzzle/HomePlayButtons.h"
#include "home/shop/HomePurchases.h"
#include "home/shop/HomeSales.h"
#include "home/shop/HomeSubscription.h"
#include "island/IslandManager.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/MirelAreaController.h"
#include "popups/events/NoticePopup.h"
#include "puzzle/stage/PlatformAchievements.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "shop/adverts/VideoAdsManager.h"
#include "social/PresentBox.h"

namespace {

constexpr int64_t SecondsOfADay = 86'400;

// Runs a step of the setup. If it throws, only this step is missing.
void Try(const char* what, const std::function<void()>& step) {
    // Takes a plain function, so a step can't await anything in here. Errors that don't derive
    // from std::exception pass through.
    try {
        step();
    } catch (const std::exception& error) {
        Log::Error(std::string("Home, ") + what + ": " + error.what());
    }
}

} // namespace

// Loads presents from the server, once the player can open them.
static Task<> FetchPresents() {
    if (Data::UserData::Instance()->mItem->IsGotRemoteClothesIconAtlas) PresentBox::UseDownloadedClothesIcons();
    if (Data::UserData::Instance()->mIsland->IsPassedProgressKey("S0000_02")) co_await PresentBox::Fetch(true);
}

// Waits for the island, which knows the cats that the player has helped.
static Task<> UnlockAchievements() {
    // Also ends if there is no island manager, or the task would wait for an island that may never
    // come.
    co_await Until([] { return !IslandManager::HasInstance() || IslandManager::Instance()->IsEndInit; });
    PlatformAchievements::CatchUp();
}

Task<> HomeSetup::InitRoutine() {
    m_Home.mLoading = true;
    // Has its own handler because it must be awaited, which Try can't do. The steps below run even
    // if the buttons fail.
    try {
        co_await m_Home.Plays->ShowPlayButton();
    } catch (const std::exception& error) {
        Log::Error(std::string("Home, the play buttons: ") + error.what());
    }
    Data::UserData::Instance()->mPlayer->HasShowNoticePopup = false;
    // Must be set before the schedules are followed, as UpdateSchedules takes it back and decides
    // about the news only if it finds it set.
    m_AwaitsNotices = true;
    m_Home.Purchases->TryAgain();
    m_Home.Subscription->AskForCheck();
    m_Home.Sales->BeginVisit();
    Try("schedules", [this] { FollowSchedules(); });
    Try("help for those who lose", [] { OstrelEngineManager::Instance()->UpdateEngineSetting(); });
    Try("new stages", [this] { OpenStages(); });
    Try("the master quest", [this] { HomeMasterQuest::FollowSeason(m_Home, true); });
    // Started, not awaited: it waits for the island, and the setup must not be held up by that.
    StartTask(&m_Home, UnlockAchievements());
    Try("missions", [] {
        MissionManager::Instance()->UpdateActiveMission();
        MissionManager::Instance()->UpdateMission_Login();
    });
    const int64_t started = Data::UserData::Instance()->mPlayer->LatestStartUpTime;
    const auto running = static_cast<int64_t>(DateTimeUtil::realtimeSinceStartup());
    // Compares seconds of running time. If the stored start is 100, the flag is set from 86,500
    // on, since 86,500 - 100 is exactly one day.
    m_Home.Requests->m_IsOverflowStartUpTime = running - started >= SecondsOfADay;
    Try("the first views", [] {
        const Ref<IslandManager> island = IslandManager::IsExist() ? IslandManager::Instance() : nullptr;
        if (island && island->IslandAreaManager && island->IslandAreaManager->MirelAreaController)
            island->IslandAreaManager->MirelAreaController->InitOpeningCameraPosition();
    });
    // Offline, the only task is to wait for the server. Otherwise three tasks run side by side,
    // and the setup ends without waiting for them.
    if (GetService().OfflineMode) {
        StartTask(&m_Home, HomeReports::LookForServer(m_Home));
    } else {
        StartTask(&m_Home, HomeReports::Send(m_Home));
        StartTask(&m_Home, FetchPresents());
        StartTask(&m_Home, HomeLoginBonus::BringUpToDate(m_Home));
    }
    // The last step, when the requests that the screens depend on have been set.
    m_Home.ChangeState(STATE::WaitFadeIn);
    m_Home.mLoading = false;
}

void HomeSetup::UpdateSchedules() {
    // Drops whatever was added before, so it has to stay ahead of the calls that fill the news.
    NoticePopup::Clear();
    ScheduleManager::Instance()->UpdateActiveSchedules();
    if (!GetService().OfflineMode) {
        ScheduleHooks::ListSales();
        ScheduleHooks::AnnounceSales(); // adds them to the news, which were just cleared
    }
    // The table may not be loaded yet; the check is then left to a later update.
    if (GetTables().mSettingManifest) m_Home.Exits->CheckOpenNewStage();
    if (!m_Home.IsBusy()) HomeMasterQuest::FollowSeason(m_Home, true); // an open screen may show the current one
    // Runs once for each setup: the exchange clears the flag, so later updates leave the news
    // closed.
    if (std::exchange(m_AwaitsNotices, false)) HomeNotices::DecideNotice();
    VideoAdsManager::Instance()->AdRequestAll();
}

// Applies the schedules again. The title has already done so, but the events' designs need tables that are loaded
// later.
void HomeSetup::FollowSchedules() {
    using Define::Schedule::NOTICETYPE;
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    const auto add = [](NOTICETYPE type, const Shared<NoticeManifest>& notice, const Text& id) {
        if (type != NOTICETYPE::EMERGENCY) NoticePopup::AddSchedule(type, *notice, id); // the title shows those
    };
    // The three handlers are set before the schedules are marked as changed and requested, so that
    // they don't miss the first results.
    schedules->OnLoadFinishedNotice.Set(&m_Home, add);
    schedules->OnLoadFinishedEvent.Set(&m_Home,
                                       [this](auto type, const Text& id) { HomeEvents::Announce(m_Home, type, id); });
    schedules->OnChangeValidSchedules.Set(&m_Home, [this] { UpdateSchedules(); });
    schedules->SetDirtyChangeActions();
    // Requests the schedules if they are missing: after a failed request, and after a new log-in.
    schedules->StartGetScheduleConnection(true, {&m_Home, [this] { UpdateSchedules(); }});
    // Started after the first request, and its own first request follows 300 seconds later at the
    // earliest.
    m_Home.StartRoutine(PollSchedules());
}

Routine HomeSetup::PollSchedules() {
    constexpr double Interval = 300;
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    for (;;) {
        co_await Seconds(Interval);
        // The answer may change what an open screen shows, so the request waits until the home is
        // free.
        co_await Until([this] { return !m_Home.IsBusy(); });
        // Marks the schedules as old before asking, so that those already loaded don't count as
        // current.
        schedules->SetOutdated();
        schedules->StartGetScheduleConnection(true, {&m_Home, [this] { UpdateSchedules(); }});
        // Waits for both the connection and the asset catalog, as the next line needs the result
        // of the catalog's check.
        co_await Until([&] { return !schedules->IsConnecting() && !AddressablePseudo::Instance()->IsBusy(); });
        // The player may have opened something during the wait, so this is tested again. If the
        // home is busy, the next round looks once more.
        if (!m_Home.IsBusy() && AddressablePseudo::Instance()->HasUpdatableCatalog) m_Home.ChangeState(STATE::Enter);
    }
}

void HomeSetup::OpenStages() {
    constexpr int32_t FewestStages = 190; // open from the beginning, so they are not announced
    // A reference into the save: the assignments below change the player's data directly.
    int32_t& open = Data::UserData::Instance()->mPlayer->mMaxStageDisplayID;
    open = std::max(open, FewestStages);
    // Has to run before the number is raised to the newest stage, or there would be no difference
    // left to find. With 0 saved and a newest stage of 250, it runs while the number is 190, and
    // only then does the number become 250.
    m_Home.Exits->CheckOpenNewStage();
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // The number never falls: a saved 260 stays 260 if the table says 250. Without the table it
    // stays as it is.
    if (settings) open = std::max(open, settings->maxstage);
    Data::UserData::Instance()->SavePlayerData();
}
