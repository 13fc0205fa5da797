/*
 * Checks how the schedule manager turns the server's list into running events, sales, notices and
 * settings. A test describes the list with Plan, hands it over with Fetch or FetchAndUpdate, moves
 * the server's time and then looks at the manager's current schedules, the event saves or the
 * callbacks. A change of the plan reaches the manager with the next fetch and not before. The
 * expected values rely on ids that follow the order of planning, from 1 on, and on an end at Now +
 * 100 where a test gives none.
 */
#include "ScheduleTest.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/events/AdSettingManifest.h"
#include "design/events/CompetitionData.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/NoticeManifest.h"
#include "design/events/SettingManifest.h"
#include "engine/async/WorkerPool.h"
#include "events/ScheduleHooks.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/events/EventSpRankingSave.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

namespace {

using namespace Data::User;
using Define::Schedule::EVENTTYPE;

// Adds the saves of the events and the home's check for finished events. Saves looks the
// dictionary up on each call, so it stays right after a restart has replaced the user data.
struct ScheduleManagerTest : ScheduleTest<> {
    static Dict<Text, Shared<IEventSave>>& Saves() { return Data::UserData::Instance()->mEventSaves->mSaves; }
    // Restarts the game at this time, and returns the events that the home finds to be over.
    List<Text> CheckInNewStart(int64_t now) {
        // The save has to be written completely before the restart, hence the wait for the
        // workers. Otherwise Load could read an older state.
        Data::UserData::Instance()->SaveEventData();
        FinishWorkers();
        Restart();
        Device::Get().FixedReachability = Network::Local;
        Data::UserData::Instance()->Load(false);
        // The restart replaces the manager, so the member has to follow before the next fetch.
        Manager = ScheduleManager::Instance();
        Fetch();
        DateTimeUtil::SetServerTime(now);
        return Check();
    }
    // Writes down what the manager tells, in its order: the id of the schedule for an event that
    // is over, "expired" with the id for a save that is given up, and at the end whether the saves
    // have changed. The callbacks fill a local list that is returned at once, so they have to run
    // within the call.
    List<Text> Check() {
        List<Text> told;
        Manager->StartCheckFinishedEvents(
            {Process,
             [&](const Shared<Schedule>& schedule, const Shared<IEventSave>&) { told.Add(schedule->ScheduleID); }},
            {Process, [&](const Shared<IEventSave>& save) { told.Add("expired " + save->ID); }},
            {Process, [&](bool hasChanged) { told.Add(hasChanged ? "changed" : "none"); }});
        return told;
    }
};

TEST_F(ScheduleManagerTest, FetchesTheListOnce) {
    List<Text> told;
    // The name shows which of the calls got an answer, while the result only tells whether the
    // manager accepted the call.
    const auto start = [&](const char* name) {
        return Manager->StartGetScheduleConnection(true, {Process, [&told, name] { told.Add(name); }},
                                                   {Process, [&told] { told.Add("failed"); }});
    };
    Plan("Event", "Bingo", R"({"args":["1"]})");
    GetService().OfflineMode = true;
    EXPECT_FALSE(start("offline"));
    GetService().OfflineMode = false;
    EXPECT_TRUE(start("first"));
    // Joins the request under way. The call is accepted, but its callback isn't kept, and the same
    // holds for the next one, when the list is there. So "first" is told alone, after a single
    // request.
    EXPECT_TRUE(start("while it is on its way"));
    RunUntil([&] { return !Manager->IsConnecting(); });
    EXPECT_TRUE(start("when it is there"));
    Frames(3);
    EXPECT_EQ(told, List<Text>{"first"});
    EXPECT_EQ(Web.Calls().Count(), 1);
    EXPECT_TRUE(Manager->GetSchedule("1"));

    // Makes the manager ask again although it has a list. The failed answer leaves that list in
    // use and the need for an update standing, so a later start can try again.
    Manager->SetOutdated();
    Web.On("/schedules", {.Status = 500, .Body = "{}"});
    EXPECT_TRUE(start("never"));
    RunUntil([&] { return !Manager->IsConnecting(); });
    EXPECT_EQ(told, (List<Text>{"first", "failed"}));
    EXPECT_TRUE(Manager->NeedUpdate());
    Manager->UpdateActiveSchedules();
    EXPECT_TRUE(Manager->mCurrentSchedule_Bingo) << "the last list serves on";
}

// The player may go on after the computer has slept for days with the title open.
TEST_F(ScheduleManagerTest, FetchesAnOldListAgain) {
    Fetch();
    // The first round expects one request in total, so a list just fetched is not fetched twice.
    // After a day of real time the second round expects another.
    for (const int calls : {1, 2}) {
        Manager->StartGetScheduleConnection(true);
        RunUntil([&] { return !Manager->IsConnecting(); });
        EXPECT_EQ(Web.Calls().Count(), calls);
        Time::PassRealSeconds(86400);
    }
}

TEST_F(ScheduleManagerTest, TellsOnceWhatBeginsAndEnds) {
    int changes = 0;
    Plan("Event", "Bingo");
    Plan("Sale", "Sale");
    // Both run from Now + 50 up to Now + 100, so they begin and end together.
    for (Schedule& schedule : Planned.Schedules) schedule.ValidAt = Now + 50;
    Fetch();
    Manager->OnChangeValidSchedules.Append(Process, [&] { ++changes; });
    // Runs three frames at the new time. A change that was told in each frame would give 3 instead
    // of 1.
    const auto at = [&](int64_t seconds) {
        changes = 0;
        DateTimeUtil::SetServerTime(Now + seconds);
        Frames(3);
        return changes;
    };
    EXPECT_EQ(at(49), 0);
    // Two schedules begin in the same second, and listeners hear of it once.
    EXPECT_EQ(at(50), 1);
    EXPECT_EQ(at(99), 0);
    // Asks for the change to be told again although no schedule has begun or ended.
    Manager->SetDirtyChangeActions();
    EXPECT_EQ(at(99), 1);
    GetService().OfflineMode = true;
    EXPECT_EQ(at(99), 0);
    GetService().OfflineMode = false;
    EXPECT_EQ(at(99), 1) << "all are new again";
    EXPECT_EQ(at(100), 1);
    // Removes the listener and forgets what was seen. The next frames look at the schedules
    // afresh, which sets the flag again, but nobody is told.
    Manager->ClearActions();
    EXPECT_FALSE(Manager->HasFirstMonitorSchedules);
    EXPECT_EQ(at(100), 0);
    EXPECT_TRUE(Manager->HasFirstMonitorSchedules);
}

// Checks the last second of sales and notices, of events, and of their results.
TEST_F(ScheduleManagerTest, PutsInForceWhatIsDue) {
    List<Text> told;
    // Writes the title and the seconds from Now to the end, so "a100" is notice a with its end at
    // Now + 100.
    Manager->OnLoadFinishedNotice.Append(Process, [&](auto type, const Shared<NoticeManifest>& notice, const Text&) {
        told.Add(EnumName(type) + " " + notice->Title + std::to_string(notice->InvalidAt - Now));
    });
    Manager->OnLoadFinishedSale.Append(Process, [&](auto type, const Text&, int64_t) { told.Add(EnumName(type)); });
    Manager->OnLoadFinishedEvent.Append(Process, [&](EVENTTYPE type, const Text&) { told.Add(EnumName(type)); });
    Manager->OnFinishedUpdateSchedules.Append(Process, [&] { told.Add("all"); });

    Plan("Notice", "Emergency", R"({"title":"a"})");
    Plan("Notice", "important", R"({"title":"b"})");
    Plan("Sale", "Order");
    Plan("Event", "PowerUp", R"({"args":["1"]})");
    Plan("Event", "Bingo", R"({"args":["1"]})");
    Plan("Event", "PuzzleCampaign");
    Plan("Event", "CollaboCode");
    Plan("Event", "EventMission", R"({"address":"Missions"})"); // has to wait for the downloaded tables
    Plan("Sale", "Sale", R"({"conditions":[null]})"); // the shop would fail at this entry
    Plan("LoginBonus", "");
    Plan("Campaign", "Campaign");
    Plan("Sale", "Order", "{}", 180);
    // The second order sale runs from Now + 150 to Now + 180, so it hasn't begun at either of the
    // first two times checked.
    Planned.Schedules.Last().ValidAt = Now + 150;
    Fetch();
    const auto at = [&](int64_t seconds) {
        told.Clear();
        DateTimeUtil::SetServerTime(Now + seconds);
        Manager->UpdateActiveSchedules();
        return told;
    };
    // In the last second everything playable is told, in a fixed order and with "all" at the end.
    // The login bonus has no callback here and shows only in its list, and the mission event and
    // the sale with the null condition are left out.
    EXPECT_EQ(at(99), (List<Text>{"EMERGENCY a100", "OTHER b100", "ORDER", "POWERUP", "BINGO", "PUZZLECAMPAIGN",
                                  "COLLABOCODE", "all"}));
    EXPECT_EQ(Manager->mCurrentSchedule_EmergencyNotice.Count(), 1);
    EXPECT_EQ(Manager->mCurrent_CollaboCodeManifest.Count(), 1);
    // From its end on, a notice, a power-up or a campaign with codes is gone. Bingo and the puzzle
    // campaign stay for their results, and the login bonus stays listed too.
    EXPECT_EQ(at(100), (List<Text>{"ORDER", "BINGO", "PUZZLECAMPAIGN", "all"}));
    EXPECT_TRUE(Manager->mCurrentSchedule_EmergencyNotice.IsEmpty());
    EXPECT_TRUE(Manager->mCurrent_CollaboCodeManifest.IsEmpty());
    EXPECT_FALSE(Manager->mCurrentSchedule_PowerUp);
    EXPECT_EQ(Manager->mCurrentSchedule_LoginBonusList.Count(), 1);
    // With the results over as well, the update still reports that it has finished.
    EXPECT_EQ(at(200), List<Text>{"all"});
    EXPECT_TRUE(Manager->mCurrentSchedule_LoginBonusList.IsEmpty());
}

TEST_F(ScheduleManagerTest, LiftsRulesWhoseTimeIsOver) {
    Plan("Sale", "Interstitial");
    Plan("Segmentation", "");
    // The first round puts both rules in force. The plan is emptied at its end, so the second
    // round fetches a list without them, and the manager has to take them back by itself.
    for (const bool isInForce : {true, false}) {
        FetchAndUpdate();
        EXPECT_EQ(static_cast<bool>(GetTables().mInterstitialManifest), isInForce);
        EXPECT_EQ(static_cast<bool>(GetTables().mSegmantationManifest), isInForce);
        Planned.Schedules.Clear();
    }
}

TEST_F(ScheduleManagerTest, LeavesOutWhatCannotBeRead) {
    // Among these are a JSON object that is cut off, an array in place of an object, and fields of
    // the wrong types. Each goes through all the categories and again through three types with
    // readers of their own.
    for (const char* broken : {"", "null", "{", "[]", R"({"args":7,"title":[],"maxstage":"x","test_kind":{}})"}) {
        for (const char* category : {"Notice", "Event", "Sale", "Control", "ABTest", "Segmentation"})
            Plan(category, "", broken);
        Plan("Event", "Bingo", broken);
        Plan("Event", "CollaboCode", broken);
        Plan("Control", "AD", broken);
    }
    // This manifest can be read, but its design id is no number, so Bingo must not begin.
    Plan("Event", "Bingo", R"({"args":["none"]})");
    // The good entries come after the broken ones. They take effect only if no broken one has
    // stopped the update.
    Plan("Control", "Setting", R"({"asset_bundle_version":7})");
    Plan("Control", "AD", R"({"market":"m","os":"android","kind":1,"childUnitInfos":[{"useType":3,"cmp":[0.5]}]})");
    int sales = 0;
    bool hasTests = false;
    // Expected once for the whole update, however many sales the list holds.
    ScheduleHooks::EndSales = [&] { ++sales; };
    ScheduleHooks::JudgeTests = [&](bool any) { hasTests = any; };
    FetchAndUpdate();
    EXPECT_EQ(sales, 1);
    EXPECT_TRUE(hasTests);
    EXPECT_FALSE(Manager->mCurrentSchedule_Bingo);
    EXPECT_EQ(GetTables().mSettingManifest->asset_bundle_version, 7);
    EXPECT_TRUE(Data::UserData::Instance()->mActionLogSaves->mActionLogList.Last()->flag_body.Contains("0, 7"));
    // Adverts are found by market and kind. The kind 1 of the manifest is ChildInfo.
    const auto adverts = AdSettingManifest::Find("m", AdSettingManifest::Kind::ChildInfo);
    ASSERT_TRUE(adverts);
    EXPECT_EQ(adverts->childUnitInfos[0]->cmp, List<double>{0.5});
}

TEST_F(ScheduleManagerTest, WaitsForAnIslandThatMayTurnBack) {
    Plan("Event", "Bingo", R"({"args":["1"]})");
    // While the island may still turn back, the update is put off as a whole, and mLateUpdate
    // remembers that it is due.
    ScheduleHooks::IsIslandUndecided = [] { return true; };
    FetchAndUpdate();
    EXPECT_TRUE(Manager->mLateUpdate);
    EXPECT_FALSE(Manager->mCurrentSchedule_Bingo);
}

TEST_F(ScheduleManagerTest, TellsTheSavesOfEventsTheirDesign) {
    // The first argument is the id of the event. For the season pass the second one becomes
    // EnableFirstTwiceChance.
    Plan("Event", "SeasonPass", R"({"args":["12","1"]})");
    Plan("Event", "Bingo", R"({"args":["34"]})");
    FetchAndUpdate();
    const Shared<EventSeasonPassESSave> pass = Manager->mCurrentSave_SeasonPassES();
    EXPECT_EQ(std::tuple(pass->EventId, pass->EnableFirstTwiceChance), std::tuple(12, 1));
    const Shared<EventBingoSave> bingo = Manager->mCurrentSave_Bingo();
    EXPECT_EQ(std::tuple(bingo->EventId, bingo->ScheduleId), std::tuple(34, 2));
    // Asking again gives the same save and not a new one, while an event that isn't running has
    // none.
    EXPECT_EQ(Manager->mCurrentSave_Bingo(), bingo);
    EXPECT_FALSE(Manager->mCurrentSave_SpRanking());
    // The test itself saves nothing before the restart, so the id must have been written when the
    // event was set up.
    Restart();
    Data::UserData::Instance()->Load(false);
    EXPECT_EQ(Saves()["1"]->EventId, 12) << "they are saved";
}

TEST_F(ScheduleManagerTest, PlaysAContestToItsEndBeforeTheNext) {
    const char* manifest = R"({"args":["1"]})";
    // Both contests run at the same time, and as long as neither has begun, the later one is
    // chosen.
    Plan("Event", "SP_Ranking", manifest);
    Plan("Event", "SP_Ranking", manifest);
    FetchAndUpdate();
    EXPECT_EQ(Manager->mCurrentSchedule_SpRanking->ScheduleID, "2") << "nobody has begun either";
    // Now the player has begun the first contest and been matched, so the next update has to go
    // back to it.
    Saves()["1"]->Set(IEventSave::FlagBit::WatchedStartPopup);
    Saves()["1"]->Set(IEventSave::FlagBit::MatchingComplete);
    Manager->UpdateActiveSchedules();
    EXPECT_EQ(Manager->mCurrentSchedule_SpRanking->ScheduleID, "1");
}

TEST_F(ScheduleManagerTest, HandsOverEventsThatHaveEnded) {
    constexpr int64_t Day = 86'400;
    const char *mission = R"({"address":"a"})", *none = R"({"address":""})";
    // These get the ids 1 to 7. The mission events 4 and 5 have no usable address, and 7 is the
    // only one that still runs after Now + 100.
    Plan("Event", "PowerUp");
    Plan("Event", "Bingo");
    Plan("Event", "EventMission", mission);
    Plan("Event", "EventMission", none);
    Plan("Event", "EventMission", "{");
    Plan("Event", "CollaboCode");
    Plan("Event", "PowerUp", "{}", 3 * Day, 3 * Day);
    // These two saves belong to no schedule in the list. The results of "gone" are already over,
    // those of "late" last three more days.
    for (const auto& [id, end] : {std::pair("gone", Now - 1), {"late", Now + 3 * Day}}) {
        const auto save = New<EventBingoSave>();
        save->ID = id;
        save->BufferedAt = end;
        Saves().Put(id, save);
    }
    for (const char* id : {"early", "paid early"}) { // begun while the clock was ahead
        const auto save = New<EventBingoSave>();
        save->ValidAt = Now + 3 * Day;
        save->BufferedAt = Now + 9 * Day;
        Saves().Put(id, save);
    }
    // A payment protects the save, which would otherwise be dropped as one that begins in the
    // future.
    Saves()["paid early"]->Set(IEventSave::FlagBit::HasPaid);
    EXPECT_EQ(Check(), List<Text>{"none"}) << "without a list nothing is known to be over";
    FetchAndUpdate();
    EXPECT_EQ(Check(), List<Text>{"changed"}) << "it is noted";
    EXPECT_EQ(Check(), List<Text>{"none"});
    DateTimeUtil::SetServerTime(Now + 100);
    // Events 1, 2 and 3 have ended. The missions without an address and the campaign with codes,
    // 6, are not handed over.
    EXPECT_EQ(Check(), (List<Text>{"1", "2", "3", "changed"}));
    // An end has to stand for a day before a save is given up, in case the clock was wrong. The
    // ends of 1 and 3 were noted at Now + 100, so a day later, at Now + Day + 100, their saves may
    // go.
    EXPECT_EQ(CheckInNewStart(Now + Day - 1), (List<Text>{"1", "3", "2", "none"})) << "too early";
    EXPECT_EQ(CheckInNewStart(Now + Day + 100), (List<Text>{"1", "3", "expired gone", "2", "changed"}));
    // 1, 3, "gone" and "early" have been removed, the last one without a word. Bingo, 2, is kept
    // and told again by the next check.
    EXPECT_EQ(Saves().Keys(), (List<Text>{"7", "4", "5", "late", "paid early", "2", "6"}));
    EXPECT_EQ(Check(), (List<Text>{"2", "none"}));
}

TEST_F(ScheduleManagerTest, LosesNothingToAClockThatWasAhead) {
    constexpr int64_t Day = 86'400;
    // The season ends after 10 days and its results after 14, so a clock that is 20 days ahead
    // sees both as over.
    Plan("Event", "SeasonPass", R"({"args":["1"]})", 10 * Day, 14 * Day);
    FetchAndUpdate();
    Manager->mCurrentSave_SeasonPassES()->IsPurchasedTicket = true;
    const auto planned = Planned.Schedules;
    // Repeats the change between the wrong and the right clock. The right one moves on by a day
    // per round and stays well before the end of the season.
    for (int start = 0; start < 3; ++start) { // with its clock ahead, the server no longer lists the season
        Planned.Schedules = List<Schedule>::Empty();
        Plan("Event", "Bingo", "{}", 30 * Day, 40 * Day);
        // Gives the other event an id of its own, so that it isn't taken for the season, whose
        // save is under "1".
        Planned.Schedules.First().ScheduleID = "another";
        EXPECT_EQ(CheckInNewStart(Now + 20 * Day), List<Text>{"changed"}) << "it is only noted";
        Saves()["1"]->Set(IEventSave::FlagBit::WatchedEndPopup); // set by the home after it has shown the results
        Planned.Schedules = planned;
        // With the right time and the old list, the noted end is taken back, which changes the
        // saves once more.
        EXPECT_EQ(CheckInNewStart(Now + start * Day), List<Text>{"changed"}) << "it still runs";
        Manager->UpdateActiveSchedules();
        const Shared<EventSeasonPassESSave> pass = Manager->mCurrentSave_SeasonPassES();
        EXPECT_TRUE(pass->IsPurchasedTicket);
        EXPECT_FALSE(pass->Has(IEventSave::FlagBit::WatchedEndPopup)) << "its end is still to come";
    }
}

TEST_F(ScheduleManagerTest, OpensEventsForPlayersWhoAreFarEnough) {
    // Bingo and the power-up carry the same condition, which the player doesn't meet. It holds
    // back Bingo alone.
    Plan("Event", "Bingo", R"({"args":["1"],"release_condition":2})");
    Plan("Event", "LogTrial", R"({"args":["1"],"release_condition":1,"release_condition_param":-1})");
    Plan("Event", "PowerUp", R"({"args":["1"],"release_condition":2})");
    FetchAndUpdate();
    EXPECT_FALSE(Manager->IsReleaseConditinoEvent(EVENTTYPE::BINGO));
    EXPECT_TRUE(Manager->IsReleaseConditinoEvent(EVENTTYPE::LOGTRIAL));
    EXPECT_TRUE(Manager->IsReleaseConditinoEvent(EVENTTYPE::POWERUP)) << "which is open to all";
    EXPECT_TRUE(Manager->IsReleaseConditinoEvent(EVENTTYPE::SEARCHEVENT)) << "without one";
    const int32_t stage = Data::UserData::Instance()->mPlayer->CurrentStageDisplayID();
    // The stage has to be beyond the parameter: the current stage itself isn't enough, one less
    // is. That is why -1 lets the log trial through above.
    EXPECT_FALSE(ScheduleManager::CheckReleaseCondition(1, stage));
    EXPECT_TRUE(ScheduleManager::CheckReleaseCondition(1, stage - 1));
}

// A power-up, a race, a battle and a contest: each begins once, and only while it can be played.
TEST_F(ScheduleManagerTest, BeginsEventsWithPlayersWhoHaveThem) {
    const char* manifest = R"({"args":["1"]})";
    for (const char* type : {"PowerUp", "Snoutle_Race", "CoopMonsterBattle", "EatingContest"})
        Plan("Event", type, manifest);
    FetchAndUpdate();
    Manager->mCurrentSchedule_PowerUpData = New<EventPowerUpData>();
    Manager->mCurrentSchedule_GrunbelRaceData = New<CompetitionData>();
    // The results stand in the order power-up, race, battle, contest, and last whether the contest
    // has started.
    const auto begin = [&] {
        return std::array{Manager->PowerUpChallengeStartCheck(), Manager->GrunbelRaceStartCheck(),
                          Manager->CoopMonsterBattleESStartCheck(), Manager->EatingContestStartCheck(),
                          Manager->IsEatingContestStarted()};
    };
    EXPECT_EQ(begin(), (std::array{false, false, true, true, false})) << "the first two are locked";
    using Flag = Define::OtherFlag::Id;
    for (const Flag event : {Flag::OpenEvent_PowerUp, Flag::OpenEvent_GrunbelRace})
        Data::UserData::Instance()->mPlayer->OtherFlag.On(event);
    EXPECT_EQ(begin(), (std::array{true, true, true, true, false}));
    // The watched start popup marks an event as begun. The first three can't begin again, while
    // the contest's check stays true and the contest now counts as started.
    for (const auto& [id, save] : Saves()) save->Set(IEventSave::FlagBit::WatchedStartPopup);
    EXPECT_EQ(begin(), (std::array{false, false, false, true, true}));
    // Takes the marks back, so that only the time can keep the events from beginning. No update
    // follows the change of time, so the schedules are still in place.
    for (const auto& [id, save] : Saves()) save->Set(IEventSave::FlagBit::WatchedStartPopup, false);
    DateTimeUtil::SetServerTime(Now + 100);
    EXPECT_EQ(begin(), (std::array{true, false, false, false, false})) << "a power-up is dropped with its schedule";
}

TEST_F(ScheduleManagerTest, NamesTheEventOfAStageForTheAnalytics) {
    using Define::Stage::EventType;
    using Define::Stage::StageType;
    Plan("Event", "Bingo", R"({"args":["3"]})");
    Plan("Event", "SearchEvent", R"({"args":["4"]})");
    FetchAndUpdate();
    // Sets the stage that is being played and asks for its event. An id is expected only where the
    // kind of stage belongs to the event: Event for Bingo, EndContents for the search event. Other
    // pairs give 0.
    const auto idAt = [&](StageType stage, EventType event) {
        GetStageContext().mStageType = stage;
        GetStageContext().mEventType = event;
        return Manager->GetPuzzleLogEventID();
    };
    EXPECT_EQ(idAt(StageType::Event, EventType::Bingo), Manager->mCurrentSave_Bingo()->GetActionLogEventID());
    EXPECT_EQ(idAt(StageType::Normal, EventType::Bingo), 0);
    EXPECT_EQ(idAt(StageType::EndContents, EventType::SearchEvent),
              Manager->mCurrentSave_SearchEvent()->GetActionLogEventID());
    EXPECT_EQ(idAt(StageType::Event, EventType::SearchEvent), 0);
    EXPECT_EQ(idAt(StageType::Normal, EventType::SeasonPassNS), 0) << "which does not run";
}

TEST_F(ScheduleManagerTest, AnnouncesBigEvents) {
    constexpr int64_t Day = 86400;
    // Plans an event that is to be announced up to three days ahead. The times count in seconds
    // from Now.
    const auto announce = [&](const char* type, int64_t start, int64_t end) {
        const Text id = Plan("Event", type, R"({"schedule_days":3})", end);
        Planned.Schedules.Last().ValidAt = Now + start;
        return id;
    };
    // Bingo is exactly three days away and so a moment too early, the search event is a minute
    // inside the three days, and the season pass has already begun. The contest is near enough but
    // isn't announced either, which leaves "2".
    announce("Bingo", 3 * Day, 9 * Day);
    announce("SearchEvent", 3 * Day - 60, 9 * Day);
    announce("SP_Ranking", Day, 9 * Day);
    announce("SeasonPass", -60, 9 * Day);
    bool isThere = false;
    Manager->GetSchedulesAnnounce({Process, [&](bool has) { isThere = has; }});
    RunUntil([&] { return isThere; });
    // Sets the time again after the wait, so that the three days are measured from exactly Now.
    DateTimeUtil::SetServerTime(Now);
    Manager->UpdateAnnounceNoticeInfo();
    // A reference to the player's own dictionary, which shows the later updates as well.
    auto& notices = Data::UserData::Instance()->mPlayer->EventAnnounceNoticeDict;
    EXPECT_EQ(notices.Keys(), List<Text>{"2"});
    EXPECT_TRUE(ScheduleManager::IsNeedEventScheduleNotice());
    ScheduleManager::CheckedEventScheduleNotice();
    EXPECT_FALSE(ScheduleManager::IsNeedEventScheduleNotice());

    // Index 1 is the search event, "2". Its end moves from 9 to 10 days, which must reach the
    // notice without making it new to the player again.
    Manager->mSchedulesAnnounceResponse->Schedules[1].InvalidAt += Day;
    Manager->UpdateAnnounceNoticeInfo();
    EXPECT_FALSE(ScheduleManager::IsNeedEventScheduleNotice()) << "it is known, though it ends later";
    EXPECT_EQ(notices["2"].EndTime, Now + 10 * Day);
    // A day past the new end the notice is removed.
    DateTimeUtil::SetServerTime(Now + 11 * Day);
    Manager->UpdateAnnounceNoticeInfo();
    EXPECT_TRUE(notices.IsEmpty());

    Web.ClearCalls();
    isThere = false;
    // The answer must come within the call this time, as no frames run before the check.
    Manager->GetSchedulesAnnounce({Process, [&](bool has) { isThere = has; }});
    EXPECT_TRUE(isThere);
    EXPECT_TRUE(Web.Calls().IsEmpty()) << "it is fetched once";
}

} // namespace
