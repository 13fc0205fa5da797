#pragma once

#include "core/Prelude.h"

namespace Types {
struct AddressManifest;
}

// The list of all bundle files on the device, with name, hash and cipher.
class DownloadedBundles {
public:
    // Reads the list from the device; empty if there is none.
    static DownloadedBundles Read();
    // Replaces the list on the device.
    void Write() const;
    // Appends a line to the list on the device.
    static void Append(const Text& bundleName, const Types::AddressManifest& manifest);

    // True if the device has this version of the bundle.
    bool Contains(const Text& bundleName, const Types::AddressManifest& manifest) const;
    bool ContainsAnyVersion(const Text& bundleName) const;
    bool Remove(const Text& bundleName, const Text& hash, int32_t cipher);
    // Removes all versions of the bundles for which test(name) is true. Returns false if there were none.
    bool RemoveBundles(const std::function<bool(const Text& bundleName)>& test);

private:
    Dict<Text, Text> m_Lines; // by line, with the bundle's name
};
