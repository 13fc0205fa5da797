#pragma once

#include "core/DateTimeUtil.h"
#include "design/events/Schedule.h"
#include "engine/describe/Json.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "server/records/GoodsRecords.h"

// Adds a server with schedules to a fixture that runs frames.
template <class Base = GameTest>
struct ScheduleTest : Base {
    using Schedule = tavro_App_API::Schedule;
    static constexpr int64_t Now = 1'750'000'000;

    tavro_App_API::ScheduleResponse Planned;
    Ref<ScheduleManager> Manager;

    ScheduleTest() {
        Device::Get().FixedReachability = Network::Local;
        Data::UserData::Instance()->Load(true);
        Planned.Schedules = List<Schedule>::Empty();
        Manager = ScheduleManager::Instance();
        this->Web.On("/schedules", [this](const WebCall&) {
            Planned.ServerTime = Now;
            return ScriptedAnswer{.Body = Json::Write(Planned).Str()};
        });
    }

    // Plans a schedule that began 100 seconds ago. Returns its id: "1" for the first one.
    Text Plan(const char* category, const char* type, const char* manifest = "{}", int64_t end = 100,
              int64_t bufferEnd = 200) {
        const Text id = std::to_string(Planned.Schedules.Count() + 1);
        Planned.Schedules.Add({.BufferedAt = Now + bufferEnd,
                               .InvalidAt = Now + end,
                               .Manifest = manifest,
                               .ScheduleCategory = category,
                               .ScheduleID = id,
                               .ScheduleType = type,
                               .ValidAt = Now - 100});
        return id;
    }
    void Fetch() {
        Manager->ClearResponce();
        Manager->StartGetScheduleConnection(true);
        this->RunUntil([this] { return !Manager->IsConnecting(); });
        ASSERT_FALSE(Manager->NeedUpdate());
        DateTimeUtil::SetServerTime(Now);
    }
    void FetchAndUpdate() {
        Fetch();
        Manager->UpdateActiveSchedules();
    }
};
