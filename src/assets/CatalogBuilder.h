#pragma once

#include "assets/AddressCatalog.h"

namespace engine {
struct PackedBundle;
}

// Puts packed bundles into a folder together with the catalog that names them, as the game reads them from its package
// or downloads them:
//     CatalogBuilder catalog(package + "/assets/aa/Google");
//     for (const PackedBundle& bundle : packer.Pack()) catalog.Add(bundle, CipherMode::Fast, {"dl_other"});
//     catalog.Write();
class CatalogBuilder {
public:
    explicit CatalogBuilder(Text folder);

    void Add(const PackedBundle& bundle, CipherMode cipher, const List<Text>& labels = {});
    // A built-in catalog alone may say that there is no other one.
    // What else lies in the folder goes.
    void Write(bool isBuiltInOnly = false);

private:
    void Put(const Text& name, ByteView content);

    Text m_Folder;
    List<Text> m_Files = List<Text>::Empty(); // their paths
    Types::AddressCatalog m_Catalog;
};
