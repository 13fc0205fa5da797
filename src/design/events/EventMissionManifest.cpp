/*
 * Adds the address of the mission table to the inherited fields.
 */
#include "design/events/EventMissionManifest.h"

DESCRIBE(EventMissionManifest, FIELD(address), BASE(EventManifest));
