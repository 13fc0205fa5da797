#pragma once

#include "Store.h"

// The server's time. This is the machine's time, unless an empty battery has set that back by years. Then the clock
// continues from the last stored time.
class ServerClock {
public:
    using Machine = int64_t (*)(); // returns Unix seconds, or seconds since any start

    ServerClock(Store& store, int64_t built) : ServerClock(store, built, MachineTime, RunTime) {}
    ServerClock(Store& store, int64_t built, Machine time, Machine runTime);

    int64_t Now();

private:
    static int64_t MachineTime();
    static int64_t RunTime();

    Store& m_Store;
    const int64_t m_Earliest; // earlier machine times are wrong
    const Machine m_Time, m_RunTime;
    int64_t m_Last, m_LastRun, m_Stored;
};
