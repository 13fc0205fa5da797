#pragma once

#include "core/Prelude.h"

namespace engine {
struct AdvertValue;
}

// Chooses the price floor at which adverts are requested. An advert unit may have alternative units, each of which only
// fills above a price. The earnings of the last seven days tell which of them is worth a try:
//     floors.RegisterCandidates(unit, {{5, "dear"}, {2.5, "fair"}});
//     const Nullable<AdMultiFloorManager::Candidate> better = floors.GetCandidate(unit);
class AdMultiFloorManager {
public:
    struct Candidate {
        double cpm = 0; // the price floor: dollars per thousand impressions
        Text adUnitId;
        DESCRIBED(Candidate);
    };

    AdMultiFloorManager();

    void RegisterCandidates(const Text& parentAdUnitId, List<Candidate> candidates);
    // Returns the alternative with the highest floor below the unit's recent earnings. Empty if there is none.
    Nullable<Candidate> GetCandidate(const Text& parentAdUnitId) const;
    // Returns what the unit has earned in the last seven days, in dollars per thousand impressions. NaN if it had no
    // impressions in these days, 0 if it has never had any.
    double GetReferentialCpm(const Text& parentAdUnitId) const;

    void RecordAdPaid(const Text& parentAdUnitId, const AdvertValue& value);
    void RecordNoFill(const Text& parentAdUnitId); // counts as an impression that has earned nothing

    Text GetDebugInfo() const;
    void ClearStorage();

    struct Entry {
        uint32_t count = 0;   // impressions
        int64_t usdValue = 0; // in millionths of a dollar
        DESCRIBED(Entry);
    };
    struct Performance {
        Dict<int32_t, Entry> _entryByDate = Dict<int32_t, Entry>::Empty(); // by day, such as 20260131
        DESCRIBED(Performance);
    };

private:
    void Record(const Text& parentAdUnitId, int64_t micros);

    Dict<Text, Performance> m_Performances = Dict<Text, Performance>::Empty();
    // Sorted by floor, the highest first.
    Dict<Text, List<Candidate>> m_Candidates = Dict<Text, List<Candidate>>::Empty();
};
