/*
 * Deletes bundles and catalogs from the device and keeps the record of downloads in step where it
 * removes damaged or outdated bundles. VerifyDamagedResources and CleanUpResources wait for Init
 * if the object is busy, run only if their flag is set, and clear the flag and its marker file at
 * the end. Both collect their changes in a DownloadedBundles object and write it once. The
 * remaining methods delete single files by address, key or path and don't touch that record.
 */
#include "assets/AddressableKeyHelper.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadedBundles.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"

using Types::AddressCatalog;
using Types::AddressManifest;

namespace {

// The parts of a bundle's file name, "<path>_<cipher>_<hash>.bundle". An interrupted download has ".new" at the end.
struct BundleFileName {
    // Path identifies the bundle across versions; Hash and Cipher tell its versions apart.
    Text Path, Hash;
    int32_t Cipher = 0;
    bool IsUnfinished = false;

    // The name is taken apart from its end, so Path may itself contain underscores. For example,
    // "aa/my_font_1_abc.bundle.new" is unfinished and is cut to "aa/my_font_1_abc"; this gives the
    // hash "abc", then the cipher 1, and leaves the path "aa/my_font".
    explicit BundleFileName(std::string_view file) {
        IsUnfinished = file.ends_with(".new");
        file = file.substr(0, file.rfind(".bundle"));
        Hash = TakeLast(file);
        // This must follow the hash, because each call cuts the last part off. A part that isn't a
        // number gives 0.
        Cipher = ParseOr<int32_t>(TakeLast(file), 0);
        Path = file;
    }

private:
    static Text TakeLast(std::string_view& file) {
        // Without an underscore, rfind returns the largest size_t, and adding 1 would wrap round
        // to 0. The limits prevent this: for "abc" the mark is 3, the result is empty and the text
        // stays whole.
        const size_t mark = std::min(file.rfind('_'), file.size());
        const Text last = file.substr(std::min(mark + 1, file.size()));
        file = file.substr(0, mark);
        return last;
    }
};

// The hashes of the text bundles before version 2210.
constexpr struct OldWordings {
    // Each hash is the last part of a file name in DeleteSpecifiedAssetsFor2210, with one column
    // for each folder used there. The language is the end of the part before the cipher.
    const char *Language, *GoogleLocal, *IosLocal, *GoogleRemote, *IosRemote;
} c_OldWordings[] = {
    {"de", "1b378310a94347bf90e81e9fbc136396", "b523c187ac128153efa40562a6218e52", "a8431d6ef9098d1e282299b1264d5f40",
     "c4d5ad2e0b96e6d6c58f82a6a611938d"},
    {"en", "2d799c7223cfb504f8fe78bc60f4b8c9", "9c15f284d37caba150c9f0d33c748361", "8ea3cd5e1f01831454071d318d326cd3",
     "77ef2de3bc95c05430a46e2b5751538a"},
    {"es", "013d696ed927d15c62f0a5f5e83f1d41", "aed90ccf8a8cd215a32776c14a8ea6b9", "d9112c98bed4986e3dd3129d3fac5ed0",
     "ea360f4211292352f39abbfd7d5192e6"},
    {"fr", "043f2dcc8a278b5d1042298b9c940974", "61eebad83c1dd9ec224d8d17bd2f377d", "7aeddb3e804f5c4cec4bea42beeb3958",
     "e5b0b9080a30f0612f6124e5e3404e9f"},
    {"it", "7f9cf5a08fa46b348588c058af42a388", "708bb37b76b7c63b0bbd28512fe645d4", "5389ff6f542ca9a0f86d2eb6ed1de86b",
     "3785949ef39ede5638fbe9de4539d8ba"},
    {"jp", "cd90bf7af23ac2b40c6c11c6ac88b023", "dec78dbdccae85ba85327888bd099fbb", "06280b535d6f97f86794653535b77ca4",
     "aef60a4dacf0828fd53557097cab2a08"},
    {"ko", "552e41ee00b0a653008ca57ee90c7ef9", "078080d544b30d42c159d341a4f9182b", "a22585e59dbff4d2e3b5a6bb9439e40c",
     "e823bb5d4b2cef2729201015795db982"},
    {"ptbr", "34b7d6805d7a76967d2ef2f48677935d", "16ddf87da7d267692c0351ff0cbe3c18", "cd307c2956a103d7c2030f99bc171eb6",
     "9345e9f7b9b6261bd2f616f81fa9f96f"},
    {"zhcn", "f96fde922b5e8ccdbccc0882b1aae421", "8c5e5f1300230f7fa4e589ff4df0029f", "955144c0f2ca7f602af29e32489c7dd3",
     "91df2925149061083bb9e3c26b457638"},
    {"zhtw", "8699c319aff1939861c25471e26bef98", "9c2b0009c58d5f1c9636d4bdc84e0573", "00405f3e9646fe97312efeebdd941f9c",
     "6dd3e24cb7f160f6e54d1337b5889e94"},
};

} // namespace

// Returns true if at least one bundle was deleted. It checks sizes only, not the contents of the
// files.
Task<bool> AddressablePseudo::VerifyDamagedResources() {
    if (IsBusy()) co_await Init();
    if (!HasVerifyDamagedResource) co_return false;
    DownloadedBundles downloaded = DownloadedBundles::Read();
    bool hasDeleted = false;
    for (const CatalogType type : EnumValues<CatalogType>()) {
        if (!Catalog(type)) continue;
        for (const auto& bundle : Catalog(type)->Manifest) {
            // Only bundles that are recorded as downloaded in the version of the catalog are
            // checked.
            if (!bundle.Value || !downloaded.Contains(bundle.Key, *bundle.Value)) continue;
            const Text path = BundlePath(type, bundle.Key, *bundle.Value);
            // A missing file isn't damage here, and its record stays. CalcDownloadSize tests for
            // the file itself and so still counts it.
            if (!Files::Exists(path) || Files::Size(path) == bundle.Value->FileSize) continue;
            Log::Warning("The bundle " + path.Str() + " has a wrong size and was deleted");
            // Without its record and its file, the bundle counts as missing again in
            // CalcDownloadSize.
            downloaded.Remove(bundle.Key, bundle.Value->Hash, static_cast<int32_t>(bundle.Value->CM));
            Files::Delete(path);
            hasDeleted = true;
        }
    }
    if (hasDeleted) downloaded.Write();
    HasVerifyDamagedResource = false;
    // The marker goes after the record has been written, so a run that stops earlier leaves it in
    // place.
    Files::Delete(OnDevice(RESOURCE_VERIFIED_PATH));
    co_return hasDeleted;
}

// First it gathers what the catalogs expect, then drops records of bundles whose folders are gone,
// and at last deletes files that belong to a known bundle but not to its current version.
Task<> AddressablePseudo::CleanUpResources() {
    if (IsBusy()) co_await Init();
    if (!HasCleanUpResource) co_return;
    Set<Text> current, folders, present, lost; // present and lost contain names of bundles
    Dict<Text, Text> names;                    // by path without version
    for (const CatalogType type : EnumValues<CatalogType>()) {
        if (!Catalog(type)) continue;
        for (const auto& bundle : Catalog(type)->Manifest) {
            if (!bundle.Value) continue;
            const Text path = BundlePath(type, bundle.Key, *bundle.Value), folder = Files::FolderOf(path);
            // Several catalogs may list the same bundle name. It can therefore be in both sets,
            // and its records are dropped below only if none of its folders exists.
            const bool exists = Files::FolderExists(folder);
            (exists ? present : lost).Add(bundle.Key);
            if (exists) folders.Add(folder);
            current.Add(path);
            // An old file differs from the current one only in cipher and hash, so this key leads
            // from either to the bundle's name. For example, "x_0_old.bundle" and "x_0_new.bundle"
            // both have the path "x".
            names.Put(BundleFileName(path).Path, bundle.Key);
        }
    }

    DownloadedBundles downloaded = DownloadedBundles::Read();
    bool hasChanged =
        downloaded.RemoveBundles([&](const Text& name) { return lost.Contains(name) && !present.Contains(name); });
    for (const Text& folder : folders) {
        // The last star also matches unfinished downloads, which end in ".bundle.new".
        for (const Text& file : Files::FindFiles(folder, "*_*_*.bundle*")) {
            const BundleFileName parts(file);
            const Text* name = names.Find(parts.Path);
            // Files of unknown bundles are left alone. The paths found must have the same form as
            // those from BundlePath, or current files would not be recognised.
            if (!name || current.Contains(file)) continue;
            // The operator |= calls Remove every time, whereas || would skip it after the first
            // change. An unfinished file is deleted without touching the record, which may
            // describe a complete file of the same version.
            if (!parts.IsUnfinished) hasChanged |= downloaded.Remove(*name, parts.Hash, parts.Cipher);
            Files::Delete(file);
        }
    }
    if (hasChanged) downloaded.Write();
    HasCleanUpResource = false;
    Files::Delete(OnDevice(RESOURCE_CLEANUP_PATH));
}

// The address may come from any catalog; External only decides in which folder the file is
// deleted.
void AddressablePseudo::DeleteRemoteAssetInDevice(const Text& address) const {
    DeleteBundleOf(address, CatalogType::External);
}
void AddressablePseudo::DeleteLocalAssetInDevice(const Text& address) const {
    DeleteBundleOf(address, CatalogType::BuiltIn);
}

void AddressablePseudo::DeleteRemoteAssetInDevice(int32_t key) const {
    DeleteRemoteAssetInDevice(AddressableKeyHelper::GetAddress(key));
}
void AddressablePseudo::DeleteLocalAssetInDevice(int32_t key) const {
    DeleteLocalAssetInDevice(AddressableKeyHelper::GetAddress(key));
}

// Does nothing if the address has no catalog or its bundle no manifest. The whole bundle file
// goes, and with it the other assets that it holds.
void AddressablePseudo::DeleteBundleOf(const Text& address, CatalogType folder) const {
    const Shared<AddressCatalog> catalog = GetCatalogByAddress(address);
    if (!catalog) return;
    const Text& name = catalog->AddressMap[address];
    if (const Shared<AddressManifest> manifest = catalog->Find(name))
        Files::Delete(BundlePath(folder, name, *manifest));
}

void AddressablePseudo::DeleteRemoteCatalogInDevice() const {
    Files::Delete(HashPath(CatalogType::External));
    Files::Delete(CatalogPath(CatalogType::External));
}

void AddressablePseudo::DeleteFontCatalogInDevice() const {
    Files::Delete(HashPath(CatalogType::Font));
    Files::Delete(CatalogPath(CatalogType::Font));
}

// The path is used as given, without OnDevice, so the caller must pass the complete one.
void AddressablePseudo::DeleteSpecifiedAssets(const Text& path) const { Files::Delete(path); }

void AddressablePseudo::DeleteSpecifiedAssetsFor2210() const {
    // Both platforms' files are tried for each language, which makes four paths per row. The first
    // is "aa/Google/Local/builtinwordingde_0_" followed by the hash and ".bundle".
    for (const OldWordings& old : c_OldWordings) {
        const auto remove = [&](std::string_view folder, const char* hash) {
            Files::Delete(OnDevice(Format("aa/{0}{1}_0_{2}.bundle", folder, old.Language, hash)));
        };
        remove("Google/Local/builtinwording", old.GoogleLocal);
        remove("iOS/Local/builtinwording", old.IosLocal);
        remove("Google/Remote/wording", old.GoogleRemote);
        remove("iOS/Remote/wording", old.IosRemote);
    }
}
