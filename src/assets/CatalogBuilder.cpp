/*
 * Turns packed bundles into encrypted files and a catalog that leads from addresses and labels to
 * bundle names. Each Add writes one bundle and gathers its entries in m_Catalog. Write must come
 * last, because it stores that catalog and removes the files that Put hasn't recorded.
 */
#include "assets/CatalogBuilder.h"

#include "assets/BundleCipher.h"
#include "engine/assets/Packer.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/MemoryStream.h"

using Types::AddressManifest;

CatalogBuilder::CatalogBuilder(Text folder) : m_Folder(std::move(folder)) {
    m_Catalog.Manifest = Dict<Text, Shared<AddressManifest>>::Empty();
    m_Catalog.AddressMap = Dict<Text, Text>::Empty();
    m_Catalog.LabelMap = Dict<Text, List<Text>>::Empty();
}

void CatalogBuilder::Add(const PackedBundle& bundle, CipherMode cipher, const List<Text>& labels) {
    const auto manifest = New<AddressManifest>();
    manifest->Hash = bundle.Hash;
    manifest->CRC = bundle.Crc;
    // BundleInfo compares this count of unencrypted bytes with the size of the stored file, so a
    // cipher must not change the length.
    manifest->FileSize = bundle.Content.Count();
    manifest->Dependencies = bundle.Dependencies;
    // Derived from the content, so that every build creates the same file.
    manifest->Salt = Digest::Md5(bundle.Name + bundle.Hash);
    manifest->Labels = labels;
    manifest->CM = cipher;
    for (const auto& asset : bundle.Addresses) {
        m_Catalog.AddressMap.Add(asset.Key, bundle.Name);
        // BundleInfo keeps the assets listed here in memory after their first load.
        if (asset.Value == "SpriteAtlas") manifest->SpriteAtlasName.Add(asset.Key);
    }
    for (const Text& label : labels) m_Catalog.LabelMap.GetOrAdd(label).Add(bundle.Name);
    m_Catalog.Manifest.Add(bundle.Name, manifest);

    const auto file = New<MemoryStream>();
    // The cipher stream takes the salt, hash and mode from the manifest, so these must be set
    // before this call.
    OpenBundleCipher(file, *manifest)->WriteAll(bundle.Content);
    Put(manifest->FileName(bundle.Name), file->Content());
}

void CatalogBuilder::Put(const Text& name, ByteView content) {
    const Text path = Files::Join(m_Folder, name);
    Files::MakeFolder(Files::FolderOf(path));
    Files::Refresh(path, content);
    m_Files.Add(path);
}

void CatalogBuilder::Write(bool isBuiltInOnly) {
    m_Catalog.IsBuiltInOnly = isBuiltInOnly;
    const Bytes stored = MessagePack::Write(m_Catalog);
    Types::AddressCatalog::Read(stored); // throws during the build if the game wouldn't accept the catalog
    Put("catalog.bytes", stored);
    Put("catalog.hash", HexOf(Digest::Md5(stored)));
    // By now Put has recorded the bundles and both catalog files, so what is deleted here is left
    // over from earlier builds.
    for (const Text& file : Files::FindFiles(m_Folder))
        if (!m_Files.Contains(file)) Files::Delete(file);
}
