#pragma once

#include "assets/AddressablePseudo.h"

namespace engine {
class Bundle;
class Stream;
} // namespace engine

// A bundle in use. Its file is downloaded if it is missing, decrypted while reading, and stays open as long as this
// object exists.
class AddressablePseudo::BundleInfo {
public:
    // Starts loading at once. The address is a path in the package for a built-in bundle, and a web address for others.
    // "written" is called when a file was downloaded.
    static Shared<BundleInfo> Load(const Text& bundleName, Shared<Types::AddressManifest> manifest, Text address,
                                   bool isBuiltin, std::function<void()> written);
    BundleInfo(const Text& bundleName, Shared<Types::AddressManifest> manifest, Text address, bool isBuiltin,
               std::function<void()> written);

    // Also true after an error.
    bool IsLoaded() const { return !m_Loading; }
    const std::exception_ptr& Error() const { return m_Error; }
    const Text& Hash() const { return m_Manifest->Hash; }

    // Returns null if there is no such asset.
    Task<Shared<Asset>> LoadAssetAsync(Text address);

    // Whether closing the bundle destroys everything loaded from it.
    bool unloadAllLoadedObjects = false;
    void Dispose();

private:
    static Task<> Run(Shared<BundleInfo> self);
    Task<> LoadFile();
    Task<> FetchFile();
    // Returns false if the file isn't a valid bundle.
    Task<bool> Open();
    void Close();

    const Text m_Name; // includes version and cipher
    const Shared<Types::AddressManifest> m_Manifest;
    const Text m_Address, m_Path;
    const bool m_IsBuiltin;
    const std::function<void()> m_Written;

    bool m_Loading = true, m_Disposed = false;
    std::exception_ptr m_Error;
    Shared<Stream> m_Stream;
    Shared<Bundle> m_Data;
    Dict<Text, Shared<Asset>> m_Atlases; // kept, because their sprites are needed again and again
};
