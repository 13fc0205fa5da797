#pragma once

#include "core/Prelude.h"

// Converts between asset keys, which code and tables use, and addresses, which catalogs use.
namespace AddressableKeyHelper {

// Returns all addresses; an asset's key is its index.
const List<Text>& AddressList();
// Returns an empty text for an unknown key.
Text GetAddress(int32_t index);
// For the key of a language's table "COMMON", returns the keys of all its text tables; for any other key, only that
// key.
List<int32_t> GetSameGroup(int32_t index);

} // namespace AddressableKeyHelper
