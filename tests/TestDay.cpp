#include <dlfcn.h>
#include <sys/time.h>

#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <string>

// Events, visitors and gifts differ from day to day. So that tests always meet the same ones, they begin on 28 December
// 2026, 10:00 UTC, whenever they run. TEST_DAY=2027-03-29 sets another day, on which some tests won't find what they
// expect. The linker prefers the functions below to those of the system, also for calls from libraries.

namespace {

int MachineClock(clockid_t clock, timespec* now) {
    static const auto next = reinterpret_cast<decltype(&clock_gettime)>(dlsym(RTLD_NEXT, "clock_gettime"));
    return next(clock, now);
}

// Returns by how many seconds the calendar of the tests is ahead of the machine's.
time_t FindShift() {
    // Set for the processes that tests start, so that all have the same time.
    constexpr const char* Known = "TEST_CLOCK_SHIFT";
    if (const char* shift = std::getenv(Known)) return std::atoll(shift);
    const char* wanted = std::getenv("TEST_DAY");
    tm day = {.tm_hour = 10};
    const char* rest = strptime(wanted ? wanted : "2026-12-28", "%Y-%m-%d", &day);
    if (!rest || *rest) {
        std::fprintf(stderr, "TEST_DAY must look like 2027-03-29\n");
        std::exit(2);
    }
    timespec now;
    MachineClock(CLOCK_REALTIME, &now);
    const time_t shift = timegm(&day) - now.tv_sec;
    setenv(Known, std::to_string(shift).c_str(), 1);
    return shift;
}

} // namespace

extern "C" {

int clock_gettime(clockid_t clock, timespec* now) noexcept {
    const int result = MachineClock(clock, now);
    static const time_t shift = FindShift();
    if (result == 0 && (clock == CLOCK_REALTIME || clock == CLOCK_REALTIME_COARSE)) now->tv_sec += shift;
    return result;
}

int timespec_get(timespec* now, int base) noexcept {
    return base == TIME_UTC && clock_gettime(CLOCK_REALTIME, now) == 0 ? base : 0;
}

int gettimeofday(timeval* now, void*) noexcept {
    timespec exact;
    const int result = clock_gettime(CLOCK_REALTIME, &exact);
    *now = {exact.tv_sec, exact.tv_nsec / 1000};
    return result;
}

time_t time(time_t* copy) noexcept {
    timespec now;
    clock_gettime(CLOCK_REALTIME, &now);
    if (copy) *copy = now.tv_sec;
    return now.tv_sec;
}

} // extern "C"
