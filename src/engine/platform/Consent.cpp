/*
 * Simulates asking for consent by changing Status at once; a non-empty Fault leaves it as it was.
 */
#include "engine/platform/Consent.h"

namespace engine {

void Consent::Update(Callback<Text> updated) {
    // An obtained consent survives an update; after Forget the region decides again.
    if (Fault.IsEmpty() && Status == ConsentStatus::Undetermined) Status = StatusOfRegion;
    AnswerLater(updated, Fault);
}

void Consent::ShowForm(Callback<Text> closed) {
    if (Fault.IsEmpty()) Status = ConsentStatus::Obtained;
    AnswerLater(closed, Fault);
}

} // namespace engine
