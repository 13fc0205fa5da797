/*
 * Describes the two stored fields and registers the type as a data asset.
 */
#include "design/puzzle/StageConfigurationData.h"

#include "engine/assets/DataAsset.h"
#include "engine/draw/Sprite.h"

DESCRIBE(StageConfigurationData, FIELD(data), FIELD(SpriteList));
DATA_ASSET(StageConfigurationData);
