/*
 * Adds up the sizes of the bundles behind labels or addresses, and finds out which of them still
 * have to be downloaded. Labels lead through a catalog's LabelMap to bundle names and from there
 * to manifests, whose FileSize is summed. CalcDownloadSize compares these with the files and the
 * record of downloads, and keeps its total in m_CacheDownloadSize for GetDownloadSizeAsync.
 * MarkDownloads writes the two marker files that VerifyDamagedResources and CleanUpResources
 * delete when they finish.
 */
#include "assets/AddressableKeyHelper.h"
#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "assets/DownloadedBundles.h"
#include "core/DateTimeUtil.h"
#include "engine/files/Files.h"

using Types::AddressCatalog;
using Types::AddressManifest;

namespace {

// Returns the bundles with any of these labels, without duplicates.
Dict<Text, Shared<AddressManifest>> BundlesOf(const Shared<AddressCatalog>& catalog, const List<Text>& labels) {
    // Keyed by bundle name, so a bundle with two of the labels is counted once. A null catalog
    // gives an empty result.
    Dict<Text, Shared<AddressManifest>> bundles;
    if (!catalog) return bundles;
    for (const Text& label : labels)
        for (const Text& name : catalog->LabelMap.Get(label))
            if (const Shared<AddressManifest> manifest = catalog->Find(name)) bundles.TryAdd(name, manifest);
    return bundles;
}

} // namespace

Task<int64_t> AddressablePseudo::GetDownloadSizeAsync(List<Text> labels) {
    co_await Until([this] { return !IsBusy(); });
    const Text key = ToDownloadDictKeys(labels);
    // CalcDownloadSize stores its total under the key made from the same labels, so the lookup
    // below finds it. With a cached total, dlSizeMax and dlSizeCount stay as they are.
    if (!m_CacheDownloadSize.Contains(key)) CalcDownloadSize(labels);
    co_return m_CacheDownloadSize[key];
}

List<AddressablePseudo::MissingBundle> AddressablePseudo::CalcDownloadSize(const List<Text>& labels) {
    const DownloadedBundles downloaded = DownloadedBundles::Read();
    List<MissingBundle> missing = List<MissingBundle>::Empty();
    int64_t total = 0;
    for (const CatalogType type : {CatalogType::External, CatalogType::Font}) {
        for (const auto& bundle : BundlesOf(Catalog(type), labels)) {
            const Text path = BundlePath(type, bundle.Key, *bundle.Value);
            // A bundle counts as present only if it is recorded, its file exists and the size
            // matches. With a FileSize of 1000 and a file of 400, the full 1000 is added, not the
            // remaining 600.
            if (downloaded.Contains(bundle.Key, *bundle.Value) && Files::Exists(path) &&
                Files::Size(path) == bundle.Value->FileSize)
                continue;
            missing.Add({bundle.Key, bundle.Value, type});
            total += bundle.Value->FileSize;
        }
    }
    m_CacheDownloadSize.Put(ToDownloadDictKeys(labels), total);
    dlSizeMax = total;
    // If nothing is missing, the count of the previous download is kept.
    if (total != 0) dlSizeCount = 0;

    // This is a reference, so the assignment below changes the player data itself. The data is
    // saved only when the flag turns from false to true; nothing here sets it back.
    bool& canOffline = AssetHooks::Player().CanOfflineMode;
    if (missing.IsEmpty() && !canOffline && labels.Find([](const Text& label) { return label.Contains("dl_other"); })) {
        canOffline = true;
        AssetHooks::SavePlayerData();
    }
    return missing;
}

int64_t AddressablePseudo::GetBuiltinDataSize(const List<Text>& labels) const {
    int64_t total = 0;
    // For built-in bundles only a missing file counts; neither its size nor the record of
    // downloads is checked.
    for (const auto& bundle : BundlesOf(Catalog(CatalogType::BuiltIn), labels))
        if (!Files::Exists(BundlePath(CatalogType::BuiltIn, bundle.Key, *bundle.Value)))
            total += bundle.Value->FileSize;
    return total;
}

int64_t AddressablePseudo::GetDataSize(const List<Text>& addresses) const {
    int64_t total = 0;
    for (const Text& address : addresses) {
        for (const Shared<AddressCatalog>& catalog : m_Catalog) {
            const Text* name = catalog ? catalog->AddressMap.Find(address) : nullptr;
            const Shared<AddressManifest> manifest = name ? catalog->Find(*name) : nullptr;
            // An address that this catalog can't resolve is looked for in the next one. The first
            // catalog with a manifest ends the search, so each address adds at most one size.
            if (!manifest) continue;
            total += manifest->FileSize;
            break;
        }
    }
    // Sizes are added per address: two addresses in one bundle of 500 give 1000. Unknown addresses
    // add nothing.
    return total;
}

int64_t AddressablePseudo::GetDataSize(const List<int32_t>& keys) const {
    List<Text> addresses;
    for (const int32_t key : keys) addresses.Add(AddressableKeyHelper::GetAddress(key));
    return GetDataSize(addresses);
}

void AddressablePseudo::MarkDownloads() {
    const Text verify = OnDevice(RESOURCE_VERIFIED_PATH), cleanUp = OnDevice(RESOURCE_CLEANUP_PATH);
    // An existing marker is left alone, so the clean-up file keeps the time at which it was first
    // written.
    if (!Files::Exists(verify)) Files::Write(verify, "");
    if (!Files::Exists(cleanUp)) Files::Write(cleanUp, std::to_string(DateTimeUtil::NowSeconds()));
}
