/*
 * Advances the saved hour by the time since the last check and turns sun and moon to match, always
 * half a circle apart.
 */
#include "island/IslandTime.h"

#include "core/DateTimeUtil.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <cmath>

static Data::User::Island& Save() { return *Data::UserData::Instance()->mIsland; }

float IslandTime::Hour() { return Save().IslandHour; }

void IslandTime::Turn() {
    MoonRotation = Hour() / MaxHourOfDay * 360;
    SunRotation = MoonRotation + 180;
}

void IslandTime::Init() { Turn(); }

void IslandTime::UpdateTime() {
    if (IsTimeStop || !DateTimeUtil::IsTimeKnown()) return;
    Data::User::Island& save = Save();
    const double now = DateTimeUtil::NowSecondsDouble();
    // With 3600 seconds to a day, 150 seconds make one hour.
    const double hours = SecondPerDay > 0 ? MaxHourOfDay / SecondPerDay * (now - save.IslandHourLastCheckSecond) : 0;
    const double hour = std::fmod(save.IslandHour + hours, MaxHourOfDay);
    // The remainder keeps its sign, so if the time was set back, -1 becomes 23.
    save.IslandHour = static_cast<float>(hour < 0 ? hour + MaxHourOfDay : hour);
    if (save.IslandHour >= MaxHourOfDay) save.IslandHour = 0; // by rounding
    save.IslandHourLastCheckSecond = now;
    Turn();
}
