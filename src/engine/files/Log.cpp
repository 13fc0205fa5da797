/*
 * Sends each log entry either to the newest living Capture or, if there is none, to standard error
 * when its level is detailed enough. The named functions and Counted all end in Write, which makes
 * this choice. One mutex guards the list of captures, their entries and the counts of recurring
 * texts, while the level is an atomic that is read without it.
 */
#include "engine/files/Log.h"

#include <sys/time.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <unordered_map>

namespace engine::Log {
namespace {

// Indexed by Level, so the order must match the enumeration.
constexpr const char* Names[] = {"ERROR", "warning", "info", "debug", "verbose"};

std::atomic<Level> s_Level = Level::Info;

// Never destroyed, because other statics may log during their destruction.
struct Captures {
    std::mutex Lock;
    std::vector<Capture*> Live;
    std::unordered_map<std::string, uint64_t> Counts;
};
Captures& GetCaptures() {
    static Captures& captures = *new Captures;
    return captures;
}

void Print(Level level, std::string_view text) {
    timeval now;
    gettimeofday(&now, nullptr);
    tm local;
    localtime_r(&now.tv_sec, &local);
    char head[64];
    const int length =
        std::snprintf(head, sizeof head, "%02d:%02d:%02d.%03d %-7s ", local.tm_hour, local.tm_min, local.tm_sec,
                      static_cast<int>(now.tv_usec / 1000), Names[static_cast<int>(level)]);
    // Writes the line in one call, so that lines of several threads don't mix.
    std::string line(head, length);
    // The head is 21 characters long, as the longest names fill the 7 columns exactly.
    line.append(text).append("\n");
    std::fwrite(line.data(), 1, line.size(), stderr);
}

} // namespace

void Write(Level level, std::string_view text) {
    {
        Captures& captures = GetCaptures();
        std::lock_guard lock(captures.Lock);
        if (!captures.Live.empty()) {
            // The level isn't checked here, so a capture also gets entries that would not be
            // printed.
            captures.Live.back()->m_Entries.push_back({level, std::string(text)});
            return;
        }
    }
    // A smaller value is more severe: at Info, errors and warnings pass, but Debug doesn't. The
    // lock is already released, so printing doesn't hold up other threads.
    if (level <= s_Level) Print(level, text);
}

void Counted(Level level, std::string_view text) {
    // The count is copied out, so that the lock is released before Write takes the same mutex.
    // Holding it would be a deadlock.
    uint64_t count;
    {
        Captures& captures = GetCaptures();
        std::lock_guard lock(captures.Lock);
        // Keeps the memory bounded. Afterwards a known text counts as new and is logged again as a
        // first occurrence.
        if (captures.Counts.size() > 10'000) captures.Counts.clear(); // the texts seem to differ each time
        count = ++captures.Counts[std::string(text)];
    }
    // Finds the smallest power of ten that isn't below the count. A count of 10 gives 10 and is
    // logged; 11 gives 100 and is dropped.
    uint64_t round = 1;
    while (round < count) round *= 10;
    if (count != round) return;
    if (count == 1) Write(level, text);
    else Write(level, std::string(text) + " (for the " + std::to_string(count) + "th time)");
}

void Error(std::string_view text) { Write(Level::Error, text); }
void Warning(std::string_view text) { Write(Level::Warning, text); }
void Info(std::string_view text) { Write(Level::Info, text); }
void Debug(std::string_view text) { Write(Level::Debug, text); }
void Verbose(std::string_view text) { Write(Level::Verbose, text); }

void SetLevel(Level level) { s_Level = level; }
Level GetLevel() { return s_Level; }

Capture::Capture() {
    std::lock_guard lock(GetCaptures().Lock);
    GetCaptures().Live.push_back(this);
    // A text that was counted earlier would otherwise not reach this capture until its next power
    // of ten.
    GetCaptures().Counts.clear();
}

Capture::~Capture() {
    std::lock_guard lock(GetCaptures().Lock);
    // Removes by address, not from the end, so captures may end in any order.
    std::erase(GetCaptures().Live, this);
}

std::vector<Entry> Capture::Entries() const {
    std::lock_guard lock(GetCaptures().Lock);
    // Returns a copy, since other threads may add entries once the lock is released.
    return m_Entries;
}

int Capture::Count(Level level, std::string_view part) const {
    std::lock_guard lock(GetCaptures().Lock);
    return static_cast<int>(std::ranges::count_if(m_Entries, [&](const Entry& entry) {
        // An empty part is found in every text, so the default counts all entries of the level.
        return entry.Level == level && entry.Text.find(part) != std::string::npos;
    }));
}

void Capture::Clear() {
    std::lock_guard lock(GetCaptures().Lock);
    m_Entries.clear();
}

} // namespace engine::Log
