/*
 * Puts a single event schedule straight into the ScheduleManager, so that an event can be shown
 * without the rest of the game. Begin() first replaces the event tables, then stores the schedule,
 * then makes the manager update and waits for it to report the end of loading. Competitors are
 * added only after that wait, since BringRival() and BringEaters() write into the event saves that
 * the manager holds as current. Each of them does nothing if there is no save of its kind.
 */
#include "development/EventViewer.h"

#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/player/Player.h"
#include "server/records/GoodsRecords.h"
#include "session/MasterDataLoader.h"

namespace EventViewer {
namespace {

// Uses the event tables of the build, which players have to download.
void UseDesigns() {
    // Tables are registered without this ending: "EventBingo.bytes" would replace the asset
    // "EventBingo".
    constexpr std::string_view Ending = ".bytes";
    for (const Text& file : Files::FindFiles(Folders::Package() + "/../baked/tables_new", "Event*.bytes")) {
        // A path without a slash is kept whole, since rfind() then returns npos, and npos + 1 is
        // 0.
        const std::string name = file.Str().substr(file.Str().rfind('/') + 1);
        ResManager::Instance()->Replace(name.substr(0, name.size() - Ending.size()), New<TextAsset>(Files::Read(file)));
    }
}

// Adds competitors to the eating contest.
void BringEaters() {
    using Eater = Data::User::EventEatingContestSave::EatingContestUser;
    // Null unless the event that was begun has an eating contest, so other kinds of events leave
    // here.
    const auto contest = ScheduleManager::Instance()->mCurrentSave_EatingContest();
    if (!contest) return;
    const struct {
        const char* Name;
        int32_t Score, Power, Hat, Coat, Fur;
    } eaters[] = {{"Mimi", 4610, 380, 110000, 130003, 100000},
                  {"Basil", 2810, 240, 110002, 130001, 100004},
                  {"Ember", 3350, 410, 110003, 130002, 100003},
                  {"Juniper", 1610, 290, 110005, 130004, 100002}};
    for (const auto& [name, score, power, hat, coat, fur] : eaters) {
        const auto eater = contest->EatingContestUsers.Add(New<Eater>());
        eater->Name = name;
        eater->Score = score;
        eater->RirePower = power;
        // The count is read after Add(), so this is the eater's own index in the list: 0 to 3 if
        // the list was empty.
        eater->GroupID = contest->EatingContestUsers.Count() - 1;
        *eater->UserMewkinData = {.HelmItemId = hat, .WearItemId = coat, .MaterialItemId = fur};
    }
}

// Adds two racers, the player under the own friend code with 620 points and a rival with 540, so
// the player is ahead.
void BringRival() {
    using Racer = Data::User::EventGrunbelRaceSave::CompetitionRankingMatchingUsers;
    const auto race = ScheduleManager::Instance()->mCurrentSave_GrunbelRace();
    if (!race) return;
    const Text& me = Data::UserData::Instance()->mPlayer->FriendCode;
    for (const auto& [id, score] : {std::pair(me, 620), {Text("rival"), 540}}) {
        const auto racer = race->CompetitionRankingMatchingUsersList.Add(New<Racer>());
        racer->FriendID = id;
        racer->Name = "Juniper";
        racer->Score = score;
        *racer->UserMewkinData = {.HelmItemId = 110005, .WearItemId = 130002, .MaterialItemId = 100002};
    }
    // Marks the start of the race as watched already.
    race->Set(Data::User::IEventSave::FlagBit::WatchedStartRace);
}

} // namespace

Task<> Begin(Text kind) {
    constexpr int64_t Day = 24 * 3600;
    const int64_t now = DateTimeUtil::NowSeconds();
    // The event began a second ago and ends in seven days, so it is running at the time of the
    // update below.
    const tavro_App_API::Schedule event{.BufferedAt = now + 8 * Day,
                                        .InvalidAt = now + 7 * Day,
                                        .Manifest = R"({"args": ["1", "1000"]})",
                                        .ScheduleCategory = "Event",
                                        .ScheduleID = "1",
                                        .ScheduleType = kind,
                                        .ValidAt = now - 1};
    UseDesigns();
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    schedules->mScheduleResponse = New<tavro_App_API::ScheduleResponse>();
    schedules->mScheduleResponse->Schedules = {event};
    // The manager gets the schedule twice, in the list of the response and in the dictionary by
    // ID, where it is an object of its own.
    schedules->mSchedulesDict.Put(event.ScheduleID, New<tavro_App_API::Schedule>(event));
    // Shared with the handler, which may still be called after the wait has timed out and this
    // coroutine's variables are gone.
    const auto isLoaded = std::make_shared<bool>(false);
    schedules->OnLoadFinishedEvent.AppendOnce(schedules, [isLoaded](auto...) { *isLoaded = true; });
    MasterDataLoader::IsRemoteDataLoaded = true; // makes the schedules use the tables above; no others are loaded
    schedules->UpdateActiveSchedules();
    // The flag is set only during the call above, so that code that runs later doesn't take the
    // remote data for loaded.
    MasterDataLoader::IsRemoteDataLoaded = false;
    // Real time limits the wait to three seconds. If no design was found, the error is logged
    // below and the viewer goes on without it.
    const double latest = Time::RealSeconds() + 3;
    co_await Until([&] { return *isLoaded || Time::RealSeconds() > latest; });
    BringRival();
    BringEaters();
    if (!*isLoaded) Log::Error("content/bundles/tables_new has no first design for " + kind.Str());
}

} // namespace EventViewer
