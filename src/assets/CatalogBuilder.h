#pragma once

#include "assets/AddressCatalog.h"

namespace engine {
struct PackedBundle;
}

// Writes packed bundles and their catalog to a folder, in the format that the game reads from its package or downloads:
//     CatalogBuilder catalog(package + "/assets/aa/Google");
//     for (const PackedBundle& bundle : packer.Pack()) catalog.Add(bundle, CipherMode::Fast, {"dl_other"});
//     catalog.Write();
class CatalogBuilder {
public:
    explicit CatalogBuilder(Text folder);

    void Add(const PackedBundle& bundle, CipherMode cipher, const List<Text>& labels = {});
    // Writes the catalog and deletes all other files in the folder. Only a built-in catalog may be marked as the only
    // one.
    void Write(bool isBuiltInOnly = false);

private:
    void Put(const Text& name, ByteView content);

    Text m_Folder;
    List<Text> m_Files = List<Text>::Empty(); // their paths
    Types::AddressCatalog m_Catalog;
};
