#pragma once

#include "analytics/WaitingLogs.h"
#include "core/DateTimeUtil.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTable.h"
#include "design/events/Schedule.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "events/GameEvent.h"
#include "events/ScheduleManager.h"
#include "save/events/EventRankingSave.h"
#include "save/events/EventSaves.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

// A running event with its first design from the content.
template <auto Running, auto Design>
struct PlannedEvent {
    static constexpr int64_t Day = 24 * 3600;

    using T = typename std::remove_reference_t<decltype(std::declval<ScheduleManager&>().*Design)>::Element;

    void Begin(const char* type, const char* table) {
        const auto design = New<T>();
        const Text file = Folders::Package() + "/../baked/tables_new/" + table + ".bytes";
        ASSERT_TRUE(ReadDesignTable(TypeOf<T>, design.Get(), Files::Read(file)));
        Begin(type, design);
    }
    void Begin(const char* type, const Shared<T>& design) {
        using tavro_App_API::Schedule;
        const int64_t now = DateTimeUtil::NowSeconds();
        // Adds ten minutes, so that the last of the seven days doesn't begin during the test on a slow machine.
        const int64_t end = now + 7 * Day + 600;
        Plan = New<Schedule>(Schedule{.BufferedAt = end + Day,
                                      .InvalidAt = end,
                                      .Manifest = R"({"args": ["1"]})",
                                      .ScheduleCategory = "Event",
                                      .ScheduleID = "1",
                                      .ScheduleType = type,
                                      .ValidAt = now - 1});
        ScheduleManager& schedules = *ScheduleManager::Instance();
        schedules.mSchedulesDict.Put("1", Plan);
        schedules.*Running = Plan;
        schedules.*Design = design;
        const auto save = Data::UserData::Instance()->mEventSaves->GetSave("1");
        if (!save.template As<Data::User::EventRankingSave>())
            save->ScheduleId = save->EventId = 1; // contests set no id
        save->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    }
    // Moves the end of the event to this time from now. Below 0 the event is over, and below -86,400 seconds its
    // results are gone as well.
    void EndIn(int64_t seconds) {
        Plan->InvalidAt = DateTimeUtil::NowSeconds() + seconds;
        Plan->BufferedAt = Plan->InvalidAt + Day;
        Data::UserData::Instance()->mEventSaves->UpdateSave(*Plan);
    }
    const GameEvent& Event() const {
        return *GameEvent::Find((ScheduleManager::Instance().Get()->*Running)
                                    ? Data::UserData::Instance()->mEventSaves->GetSave("1")->Type
                                    : Define::Schedule::EVENTTYPE{});
    }

    Shared<tavro_App_API::Schedule> Plan;
};

// Base class for tests of one event. The template arguments are the event's fields in the ScheduleManager:
//     struct LogTrialTest : EventTest<&ScheduleManager::mCurrentSchedule_LogTrial,
//                                     &ScheduleManager::mCurrentSchedule_LogTrialData> {
//         LogTrialTest() { Begin("LogTrial", "EventLogTrialData00001"); }
//     };
template <auto Running, auto Design>
struct EventTest : PopupTest, PlannedEvent<Running, Design> {
    EventTest() {
        TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
        TakeLogs(); // removes the records of the start
    }
};
