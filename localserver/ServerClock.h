#pragma once

#include "Store.h"

// The time that the server tells: the machine's own, unless an empty battery has set that back by years. Then it goes
// on from the last time that the store knows.
class ServerClock {
public:
    using Machine = int64_t (*)(); // Unix seconds, or those since any start

    explicit ServerClock(Store& store) : ServerClock(store, BuiltAt(), MachineTime, RunTime) {}
    ServerClock(Store& store, int64_t built, Machine time, Machine runTime);

    int64_t Now();

private:
    static int64_t BuiltAt();
    static int64_t MachineTime();
    static int64_t RunTime();

    Store& m_Store;
    const int64_t m_Earliest; // that can be right
    const Machine m_Time, m_RunTime;
    int64_t m_Last, m_LastRun, m_Stored;
};
