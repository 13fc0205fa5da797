/*
 * Raises the island's count of hidings while it lives and lowers it at its end, so several may
 * overlap.
 */
#include "island/companions/HiddenCompanions.h"

#include "core/Attempt.h"
#include "island/companions/IslandCompanions.h"

HiddenCompanions::HiddenCompanions(IslandManager& island) : m_Island(&island) { island.Companions->Hide(1); }

HiddenCompanions::~HiddenCompanions() {
    if (m_Island) Attempt("Showing the companions", [this] { m_Island->Companions->Hide(-1); });
}
