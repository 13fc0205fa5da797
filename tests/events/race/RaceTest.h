/*
 * Prepares a race for the tests built on it: it starts the event, calls RaceFinish on its save,
 * keeps the network local and scripts the matching answer, in which the rival comes without a
 * name.
 */
#pragma once

#include "engine/platform/Device.h"
#include "events/EventTest.h"

// A race of the player against a rival that the server has chosen.
struct RaceTest
    : EventTest<&ScheduleManager::mCurrentSchedule_GrunbelRace, &ScheduleManager::mCurrentSchedule_GrunbelRaceData> {
    RaceTest() {
        Begin("Snoutle_Race", "EventGrunbelRaceData00001");
        Plan->Manifest = R"({"args": ["1", "1000"]})";
        Reached = ScheduleManager::Instance()->mCurrentSave_GrunbelRace();
        Reached->RaceFinish();
        Data::UserData::Instance()->mPlayer->FriendCode = "me";
        Device::Get().FixedReachability = Network::Local;
        // An empty object answers whatever has no script of its own.
        Web.On("/", {.Body = "{}"});
        Web.On("/competition-race/ranking/matching", {.Body = R"({"RankingCount": 3, "CompetitionRankingMatchingUsers":
            [{"FriendID": "me", "Name": "Mimi"}, {"FriendID": "rival10tk__", "Name": ""}]})"});
    }
    Shared<Data::User::EventGrunbelRaceSave> Reached;
};
