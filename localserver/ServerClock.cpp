#include "ServerClock.h"

#include "engine/text/Format.h"
#include "engine/text/Parse.h"

#include <chrono>
#include <ctime>

namespace {

constexpr const char* Kind = "clock";
constexpr int64_t StoredEvery = 60;
// The current time can't be before the program was built. Allows for a build machine whose clock was ahead.
constexpr int64_t Doubt = 180 * 86400;

} // namespace

ServerClock::ServerClock(Store& store, int64_t built, Machine time, Machine runTime)
    : m_Store(store),
      m_Earliest(built - Doubt),
      m_Time(time),
      m_RunTime(runTime),
      m_Last(ParseOr<int64_t>(store.GetText("", Kind, "").View(), built)),
      m_LastRun(runTime()),
      m_Stored(m_Last) {}

int64_t ServerClock::Now() {
    const int64_t time = m_Time(), run = m_RunTime();
    m_Last = time >= m_Earliest ? time : m_Last + run - m_LastRun;
    m_LastRun = run;
    if (std::abs(m_Last - m_Stored) >= StoredEvery) {
        m_Stored = m_Last;
        try {
            m_Store.PutText("", Kind, "", ToText(m_Last));
        } catch (const Error&) { // the disk may be full; the call itself will report it
        }
    }
    return m_Last;
}

int64_t ServerClock::MachineTime() { return std::time(nullptr); }

int64_t ServerClock::RunTime() {
    using namespace std::chrono;
    return duration_cast<seconds>(steady_clock::now().time_since_epoch()).count();
}
