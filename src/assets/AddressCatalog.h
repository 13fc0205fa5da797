#pragma once

#include "assets/AddressManifest.h"
#include "engine/values/ByteView.h"

namespace Types {

// Lists all bundles, and the bundle of each asset. Catalogs are untrusted: they are either read completely or refused.
struct AddressCatalog {
    Dict<Text, Shared<AddressManifest>> Manifest; // by name of the bundle
    Dict<Text, Text> AddressMap;                  // maps the address of an asset to its bundle
    Dict<Text, List<Text>> LabelMap;              // the bundles with each label
    List<uint32_t> Flags;
    // True if the application contains all assets, so that no other catalog is needed.
    bool IsBuiltInOnly = false;

    // Throws if the bytes aren't a catalog, or if it names files outside of the bundles' folder.
    static Shared<AddressCatalog> Read(ByteView bytes);

    // Returns the bundle's entry, or null.
    Shared<AddressManifest> Find(const Text& bundleName) const { return Manifest.Get(bundleName); }

    DESCRIBED(AddressCatalog);

private:
    void BeforeWrite();
    void AfterRead();
};

} // namespace Types
