/*
 * Finds the catalog that lists a bundle, an address or a label, and converts sets of labels to
 * keys and back. The three look-ups share FindCatalog, so they agree on which catalog wins when
 * several match.
 */
#include "assets/AddressablePseudo.h"
#include "assets/DownloadedBundles.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"
#include "engine/text/Split.h"

using Types::AddressCatalog;

namespace {

template <class Test>
Shared<AddressCatalog> FindCatalog(const AddressablePseudo& layer, Test test) {
    using Type = AddressablePseudo::CatalogType;
    // Written out, because the values of the enumeration begin with External.
    for (const Type type : {Type::BuiltIn, Type::External, Type::Font})
        if (const Shared<AddressCatalog>& catalog = layer.Catalog(type); catalog && test(*catalog)) return catalog;
    return nullptr;
}

} // namespace

Shared<AddressCatalog> AddressablePseudo::GetCatalogByBundleName(const Text& bundleName) const {
    return FindCatalog(*this, [&](const AddressCatalog& catalog) { return catalog.Find(bundleName) != nullptr; });
}

Shared<AddressCatalog> AddressablePseudo::GetCatalogByAddress(const Text& address) const {
    return FindCatalog(*this, [&](const AddressCatalog& catalog) { return catalog.AddressMap.Contains(address); });
}

Shared<AddressCatalog> AddressablePseudo::GetCatalogByLabel(const Text& label) const {
    return FindCatalog(*this, [&](const AddressCatalog& catalog) { return catalog.LabelMap.Contains(label); });
}

List<Text> AddressablePseudo::GetAllLabels() const {
    Set<Text> labels = {""};
    for (const Shared<AddressCatalog>& catalog : m_Catalog)
        if (catalog)
            for (const auto& label : catalog->LabelMap) labels.Add(label.Key);
    return labels.Values();
}

// Takes a copy, so the caller's list keeps its order. "b", "a" and "a", "b" both give "a;b", but
// duplicates stay, and a label must not contain ";".
Text AddressablePseudo::ToDownloadDictKeys(List<Text> labels) {
    labels.Sort();
    return Join(labels, ";");
}

List<Text> AddressablePseudo::ConvertFromDownloadDictKey(const Text& key) {
    // The labels come back sorted, not in their first order.
    return IsBlank(key) ? List<Text>::Empty() : Split(key, ";");
}

bool AddressablePseudo::IsDownloaded(const Text& bundleName) const {
    const Shared<AddressCatalog>&builtIn = Catalog(CatalogType::BuiltIn), external = Catalog(CatalogType::External);
    if (builtIn && builtIn->Find(bundleName)) return true;
    const Shared<Types::AddressManifest> manifest = external ? external->Find(bundleName) : nullptr;
    // Both are needed: an entry in the list doesn't count once its file was deleted, nor does a
    // file that isn't listed.
    return manifest && DownloadedBundles::Read().ContainsAnyVersion(bundleName) &&
           Files::Exists(BundlePath(CatalogType::External, bundleName, *manifest));
}

bool AddressablePseudo::IsNetworkReachable() { return ZUNBridge::IsInternetReachable(); }
