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
    void Write(bool isBuiltInOnly = false);

private:
    Text m_Folder;
    Types::AddressCatalog m_Catalog;
};
