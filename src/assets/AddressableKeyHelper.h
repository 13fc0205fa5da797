#pragma once

#include "core/Prelude.h"

// Assets are named by keys in code and in tables, and by addresses in the catalogs.
namespace AddressableKeyHelper {

// All addresses; the key of each is its place.
const List<Text>& AddressList();
// Empty for an unknown key.
Text GetAddress(int32_t index);
// For the key of a language's table "COMMON", those of all its wording tables; for any other key just that one.
List<int32_t> GetSameGroup(int32_t index);

} // namespace AddressableKeyHelper
