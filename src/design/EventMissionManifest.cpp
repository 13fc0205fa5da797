/*
 * Describes the mission manifest as its address plus the EventManifest fields.
 */
#include "design/EventMissionManifest.h"

DESCRIBE(EventMissionManifest, FIELD(address), BASE(EventManifest));
