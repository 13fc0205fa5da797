#pragma once

#include "assets/AddressManifest.h"
#include "engine/values/ByteView.h"

namespace Types {

// Which bundles there are, and which one holds an asset. Catalogs come from outside: one is either read whole or
// refused.
struct AddressCatalog {
    Dict<Text, Shared<AddressManifest>> Manifest; // by the name of the bundle
    Dict<Text, Text> AddressMap;                  // from the address of an asset to its bundle
    Dict<Text, List<Text>> LabelMap;              // the bundles that carry a label
    List<uint32_t> Flags;
    // All assets ship with the application, so that no other catalog is needed.
    bool IsBuiltInOnly = false;

    // Throws when the bytes are no catalog, or one whose bundles would lie outside their folder.
    static Shared<AddressCatalog> Read(ByteView bytes);

    // The bundle's entry, or none.
    Shared<AddressManifest> Find(const Text& bundleName) const { return Manifest.Get(bundleName); }

    DESCRIBED(AddressCatalog);

private:
    void BeforeWrite();
    void AfterRead();
};

} // namespace Types
