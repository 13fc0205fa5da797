/*
 * Describes the component, whose dictionary leads from a tap event to its transform.
 */
#include "island/tapevents/IslandTapEventUnit.h"

#include "engine/objects/Transform.h"

COMPONENT(IslandTapEventUnit, FIELD(TapEventUnitDict));
