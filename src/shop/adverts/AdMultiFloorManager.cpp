/*
 * Keeps a daily tally of impressions and earnings for each parent unit, and uses it to pick a
 * dearer unit to ask first. Record adds to today's entry and stores the whole tally in the
 * preferences, from which the constructor restores it. GetCandidate compares the registered floors
 * with the average that GetReferentialCpm derives from the past days.
 */
#include "shop/adverts/AdMultiFloorManager.h"

#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Adverts.h"

#include <limits>

DESCRIBE(AdMultiFloorManager::Candidate, FIELD(cpm), FIELD(adUnitId));
DESCRIBE(AdMultiFloorManager::Entry, FIELD(count), FIELD(usdValue));
DESCRIBE(AdMultiFloorManager::Performance, FIELD(_entryByDate));

namespace {

constexpr std::string_view Key = "AdMultiFloorManager.performanceByAdUnitId";
constexpr int DaysThatCount = 7;

// Uses the device's time zone, like the advert networks.
int32_t DayBefore(int days) {
    const DateTime day = DateTime::LocalNow().AddDays(-days);
    // 7 March 2025 becomes 202503 * 100 + 7 = 20250307. A later day is always a larger number, so
    // days can be compared with < even across months and years.
    return (day.Year() * 100 + day.Month()) * 100 + day.Day();
}

} // namespace

AdMultiFloorManager::AdMultiFloorManager() {
    if (!Preferences::Contains(Key)) return;
    try {
        m_Performances = Json::Read<Dict<Text, Performance>>(Preferences::GetText(Key).View());
    } catch (const std::exception& error) { // the next record replaces it
        Log::Warning(Text("What adverts have paid can't be read: ") + error.what());
        m_Performances = Dict<Text, Performance>::Empty();
    }
    // Loops over a copy, since Remove changes the dictionary. The stored text keeps the old days
    // until the next Record.
    for (auto& [unit, performance] : m_Performances)
        for (const auto& [day, entry] : Dict<int32_t, Entry>(performance._entryByDate))
            if (day < DayBefore(DaysThatCount)) performance._entryByDate.Remove(day);
}

void AdMultiFloorManager::RegisterCandidates(const Text& parentAdUnitId, List<Candidate> candidates) {
    // GetCandidate relies on this order, since it takes the first floor that is low enough.
    candidates.Sort([](const Candidate& a, const Candidate& b) { return a.cpm > b.cpm; });
    m_Candidates.Put(parentAdUnitId, std::move(candidates));
}

Nullable<AdMultiFloorManager::Candidate> AdMultiFloorManager::GetCandidate(const Text& parentAdUnitId) const {
    const List<Candidate>* candidates = m_Candidates.Find(parentAdUnitId);
    if (!candidates) return {};
    const double paid = GetReferentialCpm(parentAdUnitId);
    // With floors 5 and 2.5 and earnings of 3.2, this picks 2.5. If the earnings are NaN, each
    // comparison is false and no candidate is returned.
    for (const Candidate& candidate : *candidates)
        if (candidate.cpm < paid) return candidate;
    return {};
}

double AdMultiFloorManager::GetReferentialCpm(const Text& parentAdUnitId) const {
    const Performance* performance = m_Performances.Find(parentAdUnitId);
    if (!performance) return 0;
    // On 10 March this covers 3 to 9 March. Today is left out, so what is recorded now affects the
    // choice from tomorrow on.
    const int32_t first = DayBefore(DaysThatCount), last = DayBefore(1);
    double dollars = 0, count = 0;
    for (const auto& [day, entry] : performance->_entryByDate) {
        if (day < first || day > last) continue;
        dollars += static_cast<double>(entry.usdValue) / 1'000'000;
        count += entry.count;
    }
    // 30,000 millionths from 10 impressions are 0.03 / 10 * 1000 = 3 dollars per thousand.
    return count > 0 ? dollars / count * 1000 : std::numeric_limits<double>::quiet_NaN();
}

void AdMultiFloorManager::RecordAdPaid(const Text& parentAdUnitId, const AdvertValue& value) {
    constexpr int32_t Estimated = 1, ByPublisher = 2;
    // Values of another precision or currency are skipped entirely. They don't raise the count
    // either, so the average stays as it is.
    if (value.Precision != Estimated && value.Precision != ByPublisher) return;
    if (value.Currency == "USD") Record(parentAdUnitId, value.Micros);
}

// Lowers the average: one advert that paid 4,000 millionths gives 4 dollars per thousand, but only
// 2 together with one missing fill.
void AdMultiFloorManager::RecordNoFill(const Text& parentAdUnitId) { Record(parentAdUnitId, 0); }

// Adds to today's record. The preferences are written to the disk when the game pauses or ends.
void AdMultiFloorManager::Record(const Text& parentAdUnitId, int64_t micros) {
    Entry& today = m_Performances.GetOrAdd(parentAdUnitId)._entryByDate.GetOrAdd(DayBefore(0));
    ++today.count;
    today.usdValue += micros;
    Preferences::SetText(Key, Json::Write(m_Performances));
}

Text AdMultiFloorManager::GetDebugInfo() const {
    return "_performanceByAdUnitId:\n" + Json::Write(m_Performances, Json::Form::Indented) +
           "\n\n_candidatesByAdUnitId:\n" + Json::Write(m_Candidates, Json::Form::Indented);
}

// The registered candidates stay, but the average is 0 until new earnings are recorded and their
// day has passed.
void AdMultiFloorManager::ClearStorage() {
    Preferences::Delete(Key);
    m_Performances.Clear();
}
