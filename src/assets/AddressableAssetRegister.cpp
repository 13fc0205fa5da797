/*
 * Makes the register a data asset with its group, label and assets as described fields.
 */
#include "assets/AddressableAssetRegister.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(AddressableAssetRegister, FIELD(GroupName), FIELD(LabelName), FIELD(mDatas));
DATA_ASSET(AddressableAssetRegister);
