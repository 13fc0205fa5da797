/*
 * Registers the fields of a layout entry and of the list, and makes the list a data asset. There
 * is no logic here.
 */
#include "island/field/IslandObjectLayoutData.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(IslandObjectLayoutData::IslandObjectLayout, FIELD(NameObject), FIELD(NameTemplate), FIELD(PathParent),
         FIELD(LayoutId), FIELD(ProgressId), FIELD(Priority), FIELD(AreaId), FIELD(SectionId), FIELD(Position),
         FIELD(QuatRotaion), FIELD(Scale));
DESCRIBE(IslandObjectLayoutData, FIELD(IslandObjectLayoutList));
DATA_ASSET(IslandObjectLayoutData);
