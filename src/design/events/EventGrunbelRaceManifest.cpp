/*
 * Describes the manifest's inherited fields and reads the target score from argument 1.
 */
#include "design/events/EventGrunbelRaceManifest.h"

#include "engine/text/Parse.h"

DESCRIBE(EventGrunbelRaceManifest, BASE(EventManifest));

int32_t EventGrunbelRaceManifest::GetTargetScore() const { return ParseOr(Argument(1), 0); }
