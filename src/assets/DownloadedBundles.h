#pragma once

#include "core/Prelude.h"

namespace Types {
struct AddressManifest;
}

// The list of the bundle files that were put on the device: name, hash and cipher of each.
class DownloadedBundles {
public:
    // As it stands on the device; empty when there is none.
    static DownloadedBundles Read();
    // Replaces the one on the device.
    void Write() const;
    // Adds a line to the one on the device.
    static void Append(const Text& bundleName, const Types::AddressManifest& manifest);

    // This very version of the bundle.
    bool Contains(const Text& bundleName, const Types::AddressManifest& manifest) const;
    bool ContainsAnyVersion(const Text& bundleName) const;
    bool Remove(const Text& bundleName, const Text& hash, int32_t cipher);
    // All versions of the bundles whose names pass. False when there were none.
    bool RemoveBundles(const std::function<bool(const Text& bundleName)>& test);

private:
    Dict<Text, Text> m_Lines; // with the name of the bundle
};
