#pragma once

#include "core/Prelude.h"

namespace engine {
struct AdvertValue;
}

// An advert unit may have others in its place that fill only above a price. What the unit's adverts have paid in the
// last seven days tells which of them is worth a try:
//     floors.RegisterCandidates(unit, {{5, "dear"}, {2.5, "fair"}});
//     const Nullable<AdMultiFloorManager::Candidate> better = floors.GetCandidate(unit);
class AdMultiFloorManager {
public:
    struct Candidate {
        double cpm = 0; // the least that a thousand showings bring, in dollars
        Text adUnitId;
        DESCRIBED(Candidate);
    };

    AdMultiFloorManager();

    void RegisterCandidates(const Text& parentAdUnitId, List<Candidate> candidates);
    // The dearest one below what the unit has brought, or none.
    Nullable<Candidate> GetCandidate(const Text& parentAdUnitId) const;
    double GetReferentialCpm(const Text& parentAdUnitId) const; // no number when nothing was shown, 0 without a record

    void RecordAdPaid(const Text& parentAdUnitId, const AdvertValue& value);
    void RecordNoFill(const Text& parentAdUnitId); // counts as a showing for nothing

    Text GetDebugInfo() const;
    void ClearStorage();

    struct Entry {
        uint32_t count = 0;   // showings
        int64_t usdValue = 0; // millionths of a dollar
        DESCRIBED(Entry);
    };
    struct Performance {
        Dict<int32_t, Entry> _entryByDate = Dict<int32_t, Entry>::Empty(); // by day, as in 20260131
        DESCRIBED(Performance);
    };

private:
    void Record(const Text& parentAdUnitId, int64_t micros);

    Dict<Text, Performance> m_Performances = Dict<Text, Performance>::Empty();
    Dict<Text, List<Candidate>> m_Candidates = Dict<Text, List<Candidate>>::Empty(); // the dearest first
};
