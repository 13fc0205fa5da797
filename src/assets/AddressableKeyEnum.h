#pragma once

#include <cstdint>

// Constants with the keys of assets, named after their addresses without blanks and hyphens:
// AddressableKeyEnum::CommonPopupMini. content/asset-keys.txt lists them; files of texts have no constants. A
// namespace, because the members of a class would add seconds to the compilation of every source.
namespace AddressableKeyEnum {

#define ASSET_KEY(key, name, address) constexpr int32_t name = key;
#include "assets/NamedAssetKeys.inc"
#undef ASSET_KEY

} // namespace AddressableKeyEnum
