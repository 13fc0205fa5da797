#pragma once

#include <cstdint>

// The key of each asset, under the name of its address without blanks and hyphens: AddressableKeyEnum::CommonPopupMini.
// All stand in content/asset-keys.txt; files of texts have none. No class: its members would cost every source seconds.
namespace AddressableKeyEnum {

#define ASSET_KEY(key, name, address) constexpr int32_t name = key;
#include "assets/NamedAssetKeys.inc"
#undef ASSET_KEY

} // namespace AddressableKeyEnum
