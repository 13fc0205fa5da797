/*
 * Loads assets from bundles and counts how many loads need each bundle. A load finds the bundle by
 * the address, raises the count of that bundle and its dependencies, and gets a record for each,
 * which m_CacheData shares between loads. Release goes through the same names, and closes a bundle
 * when its count reaches 0.
 */
#include "assets/BundleInfo.h"
#include "assets/DownloadedBundles.h"
#include "engine/files/Log.h"

using Types::AddressCatalog;
using Types::AddressManifest;

Task<Shared<Asset>> AddressablePseudo::LoadAnyAsync(Text address) {
    if (IsBusy()) co_await Init();
    if (const Shared<AddressCatalog> catalog = GetCatalogByAddress(address)) {
        const Text bundleName = catalog->AddressMap[address];
        const Shared<BundleInfo> record = co_await LoadBundles(bundleName);
        // During the wait, the bundle may have been released, or another load may have replaced
        // its record. Such a record must neither be used nor remove its successor.
        const bool isKept = m_CacheData.Get(bundleName) == record;
        if (record->Error()) {
            // Removed, so that the next load tries again.
            if (isKept) m_CacheData.Remove(bundleName);
            std::rethrow_exception(record->Error());
        }
        if (isKept) co_return co_await record->LoadAssetAsync(address);
    }
    throw Error(ErrorKind::Key, "[AAP] " + address.Str() + " is not found object. (no open bundle holds it)");
}

Task<Shared<AddressablePseudo::BundleInfo>> AddressablePseudo::LoadBundles(Text bundleName) {
    // The requested bundle is the first name, so records[0] is its record, and the loop over
    // failed dependencies starts at 1.
    const List<Text> names = WithDependencies(bundleName);
    // Counted before anything can fail, so a failed load is released like any other. After two
    // loads from one bundle the count is 2, and the first Release leaves it open.
    for (const Text& name : names) ++mABRefCounter.GetOrAdd(name);
    // Shared, because the callbacks can outlive this call when its task is cancelled.
    const auto hasFetched = std::make_shared<bool>(false);
    List<Shared<BundleInfo>> records;
    for (const Text& name : names) records.Add(MakeRecord(name, hasFetched));
    co_await Until([&] { return !records.Find([](const auto& record) { return !record->IsLoaded(); }); });
    // The first error is passed on to the caller.
    for (int i = 1; i < records.Count(); ++i)
        if (records[i]->Error() && m_CacheData.Get(names[i]) == records[i])
            Log::Warning("The bundle " + bundleName.Str() + " does without " + names[i].Str() + ": " +
                         DescribeError(records[i]->Error()));
    if (*hasFetched) MarkDownloads();
    co_return records[0];
}

Shared<AddressablePseudo::BundleInfo> AddressablePseudo::MakeRecord(const Text& bundleName,
                                                                    const std::shared_ptr<bool>& hasFetched) {
    const Shared<AddressCatalog> catalog = GetCatalogByBundleName(bundleName);
    // A dependency that is in no catalog ends the whole load, whereas one that fails to load only
    // causes a warning.
    if (!catalog) ThrowError(ErrorKind::Key, "[AAP] no catalog has the bundle " + bundleName.Str());
    const Shared<AddressManifest> manifest = catalog->Find(bundleName);
    if (const Shared<BundleInfo> record = m_CacheData.Get(bundleName)) {
        // A failed bundle is loaded again, and a new version replaces the old one.
        if (!record->Error() && record->Hash() == manifest->Hash) return record;
        // The count belongs to the name and not to the record, so it stays valid for the
        // replacement.
        record->Dispose();
    }
    const bool isBuiltin = catalog == Catalog(CatalogType::BuiltIn);
    const Text file = manifest->FileName(bundleName);
    const CatalogType server = catalog == Catalog(CatalogType::Font) ? CatalogType::Font : CatalogType::External;
    const Text address = isBuiltin ? InPackage(file) : DomainOf(server) + "/" + file;
    const auto written = [this, bundleName, manifest, isBuiltin, hasFetched] {
        DownloadedBundles::Append(bundleName, *manifest);
        // The stored sizes still include this bundle as missing.
        ClearDownloadSize();
        if (!isBuiltin) *hasFetched = true;
    };
    return m_CacheData.Put(bundleName, BundleInfo::Load(bundleName, manifest, address, isBuiltin, written));
}

List<Text> AddressablePseudo::WithDependencies(const Text& bundleName) const {
    // A set, so shared or circular dependencies are visited once. If "menu" needs "font" and
    // "icons", and "font" needs "icons", the result is "menu", "font", "icons".
    Set<Text> names = {bundleName};
    for (int i = 0; i < names.Count(); ++i) { // the list grows in the loop
        // A copy, because adding names below can move the elements of the list.
        const Text name = names.Values()[i];
        const Shared<AddressCatalog> catalog = GetCatalogByBundleName(name);
        if (!catalog) continue;
        for (const Text& dependency : catalog->Find(name)->Dependencies) names.Add(dependency);
    }
    return names.Values();
}

void AddressablePseudo::Release(const Text& address) {
    const Shared<AddressCatalog> catalog = GetCatalogByAddress(address);
    if (!catalog) return;
    for (const Text& name : WithDependencies(catalog->AddressMap[address])) {
        int32_t& count = mABRefCounter.GetOrAdd(name);
        // Stops at 0, because a negative count would let a later load's bundle be closed too
        // early.
        count = std::max(count - 1, 0);
        const Shared<BundleInfo> record = m_CacheData.Get(name);
        if (count > 0 || !record) continue;
        // A load that still waits for this record notices by the removed entry that it was
        // released.
        m_CacheData.Remove(name);
        record->Dispose();
    }
}

void AddressablePseudo::ReleaseAll() {
    // Earlier loads must not be released after this: Release would then lower the count of a newer
    // load of the same bundle, and could close it.
    mABRefCounter.Clear();
    for (const Shared<BundleInfo>& record : std::exchange(m_CacheData, {}).Values()) record->Dispose();
}

void AddressablePseudo::SetUnloadAllLoadedObjects(const Text& address) {
    const Shared<AddressCatalog> catalog = GetCatalogByAddress(address);
    if (!catalog) return;
    // Affects only the records that exist now, so it has to be called after the load, and again
    // when a bundle was closed and reopened.
    for (const Text& name : WithDependencies(catalog->AddressMap[address]))
        if (const Shared<BundleInfo> record = m_CacheData.Get(name)) record->unloadAllLoadedObjects = true;
}
