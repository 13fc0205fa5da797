#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

// Assets that authors assign to a group and a label of the catalogs.
class AddressableAssetRegister : public Asset {
public:
    Text GroupName;
    Text LabelName;
    List<Shared<Asset>> mDatas = List<Shared<Asset>>::Empty();
    DESCRIBED(AddressableAssetRegister);
};
