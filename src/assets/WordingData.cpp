/*
 * Describes the fields of the wording tables and registers the tables as data assets.
 */
#include "assets/WordingData.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(WordingData, FIELD(mDict));
DATA_ASSET(WordingData);
DESCRIBE(WordingSpriteInfo, FIELD(mAtlas), FIELD(mFile));
DESCRIBE(WordingSpriteData, FIELD(mDict));
DATA_ASSET(WordingSpriteData);
