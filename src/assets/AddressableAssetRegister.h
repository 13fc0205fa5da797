#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

// Assets that authors want in one group of the catalogs, under one label.
class AddressableAssetRegister : public Asset {
public:
    Text GroupName;
    Text LabelName;
    List<Shared<Asset>> mDatas = List<Shared<Asset>>::Empty();
    DESCRIBED(AddressableAssetRegister);
};
