/*
 * Registers the component and the fields that describe its collider.
 */
#include "island/IslandItemColliderData.h"

COMPONENT(IslandItemColliderData, FIELD(mAttr), FIELD(mParent), FIELD(mLinkObject));
