#pragma once

#include "assets/AddressablePseudo.h"

namespace engine {
class Bundle;
class Stream;
} // namespace engine

// One bundle from the first need for it until nobody needs it any more. Its file is fetched when it is missing, read
// through its cipher, and stays open as long as the record lives.
class AddressablePseudo::BundleInfo {
public:
    // Begins at once. The address is a path in the package for a built-in bundle, and one of the web for others;
    // written is called when a file has come.
    static Shared<BundleInfo> Load(const Text& bundleName, Shared<Types::AddressManifest> manifest, Text address,
                                   bool isBuiltin, std::function<void()> written);
    BundleInfo(const Text& bundleName, Shared<Types::AddressManifest> manifest, Text address, bool isBuiltin,
               std::function<void()> written);

    // Also when it failed.
    bool IsLoaded() const { return !m_Loading; }
    const std::exception_ptr& Error() const { return m_Error; }
    const Text& Hash() const { return m_Manifest->Hash; }

    // None when there is no such asset.
    Task<Shared<Asset>> LoadAssetAsync(Text address);

    // Whether closing the bundle destroys what was loaded from it.
    bool unloadAllLoadedObjects = false;
    void Dispose();

private:
    static Task<> Run(Shared<BundleInfo> self);
    Task<> LoadFile();
    Task<> FetchFile();
    // False when the file is no sound bundle.
    Task<bool> Open();
    void Close();

    const Text m_Name; // with version and cipher
    const Shared<Types::AddressManifest> m_Manifest;
    const Text m_Address, m_Path;
    const bool m_IsBuiltin;
    const std::function<void()> m_Written;

    bool m_Loading = true, m_Disposed = false;
    std::exception_ptr m_Error;
    Shared<Stream> m_Stream;
    Shared<Bundle> m_Data;
    Dict<Text, Shared<Asset>> m_Atlases; // those that were asked for; their icons are needed again and again
};
