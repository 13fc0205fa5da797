#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The log trial: a companion crosses a river on logs. Won stages fill a gauge, which gives the points for it.
class EventLogTrialSave : public IEventSave {
public:
    struct LogStatus {
        List<int32_t> Status; // by log; 1 for a safe one
        DESCRIBED(LogStatus);
    };

    int32_t CurrentLevel = 0; // the row that the companion has reached
    int32_t MewkinLinePosition = 0;
    int32_t MewkinRowPosition = 0;
    List<Shared<LogStatus>> LogStatusList; // by row
    int32_t GaugeValue = 0;                // progress towards the next point
    int32_t GaugeTotalValue = 0;
    int32_t GetPointTotal = 0;
    int32_t UsePointTotal = 0;
    int32_t GaugeLevel = 0; // index of the gauge's size

    // Fills the gauge, gives the points that are due, and saves the items. The caller saves the events.
    void AddGauge(int32_t addValue);

    bool IsOpen() const override; // also requires that the player has unlocked the event
private:
    DESCRIBED(EventLogTrialSave);
};

} // namespace Data::User
