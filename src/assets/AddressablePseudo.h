#pragma once

#include "assets/AddressCatalog.h"
#include "core/Singleton.h"
#include "engine/assets/Asset.h"
#include "engine/async/Observable.h"
#include "engine/async/Task.h"

// Manages the catalogs of all assets, and the bundles that contain them. Bundles are downloaded, opened and closed as
// needed:
//     const auto layer = AddressablePseudo::Instance();
//     const Shared<Texture> cat = co_await layer->LoadAssetAsync<Texture>("Cat"); // throws when it cannot be loaded
//     layer->Release("Cat");                                                      // once for each load
// Waits belong to the task that awaits them, and end when it is cancelled.
class AddressablePseudo : public Singleton<AddressablePseudo> {
public:
    // The downloaded catalog of the current version, the one that ships with the application, and that of the fonts.
    ENUM(CatalogType, int32_t, External, BuiltIn, Font);
    ENUM(State, int32_t, Idle = 1, Initializing, LoadRemoteCatalog, WaitDownload, Downloading, CalcDownloadSize);

    // Returns a path in the data folder. Everything that belongs to catalogs and bundles is in "aa".
    static Text OnDevice(std::string_view path);
    // Returns the path of the built-in catalog, or of a built-in bundle.
    static Text InPackage(std::string_view file);

    // --- Start-up

    // Loads the catalogs. If that is in progress, waits for it; later calls do nothing.
    Task<> Init();
    // Makes the next Init start from scratch.
    void Reset();
    bool IsInitialised() const;
    bool IsBusy() const { return m_State != State::Idle; }
    bool HasExternalCatalog() const { return static_cast<bool>(Catalog(CatalogType::External)); }
    // Marks the built-in catalog as known, so that the next start doesn't treat it as an update.
    void SetupLocalHashifNeeds();
    Task<> LoadFontCatalog();

    bool CanLoadFont = false; // whether the fonts' catalog is available
    bool IsLoadedFontCatalog = false;
    List<Text> FirstDownloadLabels = List<Text>::Empty();
    List<Text> FontDownloadLabels = List<Text>::Empty();

    // --- The server's catalog

    // The folders on the content server, without a trailing slash. GetDomainURL is empty until the server has told its
    // version.
    Text GetDomainURL() const;
    Text GetDomainURLFont() const;
    // Downloads the catalog if it has changed; IsLoadedRemoteCatalog tells whether there was a new one.
    Task<> LoadRemoteCatalog(bool check_init = true);
    // Returns whether the device has the current catalog. If not, HasUpdatableCatalog is set until it has.
    Task<bool> EqualsRemoteCatalog();
    Task<bool> EqualsFontCatalog();

    bool IsLoadedRemoteCatalog = false;
    bool HasUpdatableCatalog = false;
    void ResetUpdatableCatalogFlag() { HasUpdatableCatalog = false; }
    int32_t ServerResourceVersion = 1; // of the last downloaded catalog

    // --- Look-ups. The built-in catalog comes first, then the downloaded one.

    const Shared<Types::AddressCatalog>& Catalog(CatalogType type) const { return m_Catalog[static_cast<int>(type)]; }
    Shared<Types::AddressCatalog> GetCatalogByBundleName(const Text& bundleName) const;
    Shared<Types::AddressCatalog> GetCatalogByAddress(const Text& address) const;
    Shared<Types::AddressCatalog> GetCatalogByLabel(const Text& label) const;
    // Returns all labels, beginning with the empty one.
    List<Text> GetAllLabels() const;
    // Converts a set of labels to a text that doesn't depend on their order.
    static Text ToDownloadDictKeys(List<Text> labels);
    static List<Text> ConvertFromDownloadDictKey(const Text& key);
    // True if the bundle is built in or was downloaded. Doesn't check the bundles on which it depends, and returns
    // false for downloaded fonts.
    bool IsDownloaded(const Text& bundleName) const;
    static bool IsNetworkReachable();

    // --- Assets

    // Returns null if the bundle has no such asset, or one of another class. Each load must be released, even if it has
    // failed.
    template <class T>
    Task<Shared<T>> LoadAssetAsync(Text address) {
        const Shared<Asset> asset = co_await LoadAnyAsync(std::move(address));
        co_return asset.template As<T>();
    }
    // Undoes one load. A bundle that isn't needed any more is closed immediately.
    void Release(const Text& address);
    void ReleaseAll();
    // When the bundles of this asset are closed, everything loaded from them is destroyed.
    void SetUnloadAllLoadedObjects(const Text& address);

    // --- Downloads

    // Downloads all missing bundles with these labels. Sends the progress from 0 to 1, and then the end or an error.
    // Runs as long as somebody is subscribed.
    Observable<float> DownloadDependenciesAsObservable(const List<Text>& labels);
    static bool IsExistDownloadThread();
    void DownloadCancelFunc();

    uint8_t DownloadThreadCount = 5;
    // The size of the current download in bytes: the total, and the finished part.
    static inline Static<int64_t> dlSizeMax, dlSizeCount;

    // Returns how many bytes are still to be downloaded for these labels.
    Task<int64_t> GetDownloadSizeAsync(List<Text> labels);
    void ClearDownloadSize() { m_CacheDownloadSize.Clear(); }
    // Returns how many bytes are still to be copied from the package.
    int64_t GetBuiltinDataSize(const List<Text>& labels) const;
    // Returns the total size of the bundles of these assets.
    int64_t GetDataSize(const List<Text>& addresses) const;
    int64_t GetDataSize(const List<int32_t>& keys) const;

    // --- Files on the device

    // Deletes downloaded bundles with a wrong size. Returns true if there were any. Both checks only run if their flag
    // is set, which each download does for the next start.
    Task<bool> VerifyDamagedResources();
    bool HasVerifyDamagedResource = false;
    // Deletes old versions of bundles.
    Task<> CleanUpResources();
    bool HasCleanUpResource = false;

    // Deletes the file of the bundle that contains the asset, so that it is downloaded again.
    void DeleteRemoteAssetInDevice(const Text& address) const;
    void DeleteRemoteAssetInDevice(int32_t key) const;
    void DeleteLocalAssetInDevice(const Text& address) const;
    void DeleteLocalAssetInDevice(int32_t key) const;
    void DeleteRemoteCatalogInDevice() const;
    void DeleteFontCatalogInDevice() const;
    void DeleteSpecifiedAssets(const Text& path) const;
    // Deletes the texts of versions before 2210.
    void DeleteSpecifiedAssetsFor2210() const;

private:
    class BundleInfo;
    class DownloadRun;

    // Sets the state while an operation runs, and then the state `after`, unless other code has changed it meanwhile.
    class StateScope {
    public:
        StateScope(AddressablePseudo& layer, State state, State after = State::Idle);
        ~StateScope();
        StateScope(const StateScope&) = delete;

    private:
        AddressablePseudo& m_Layer;
        const uint32_t m_Change;
        const State m_After;
    };

    // A bundle to download, and the catalog that lists it.
    struct MissingBundle {
        Text Name;
        Shared<Types::AddressManifest> Manifest;
        CatalogType From;
    };

    void SetState(State state);
    static constexpr std::string_view SAVED_LOCAL_HASH_PATH = "aa/local.hash", RESOURCE_VERIFIED_PATH = "aa/resv.tmp",
                                      RESOURCE_CLEANUP_PATH = "aa/resc.tmp";
    // Returns the path of a downloaded catalog. Its hash is stored beside it.
    static Text CatalogPath(CatalogType type) { return OnDevice(FolderOf(type)) + "/catalog.bytes"; }
    static Text HashPath(CatalogType type) { return OnDevice(FolderOf(type)) + "/catalog.hash"; }
    static std::string_view FolderOf(CatalogType type) { return type == CatalogType::Font ? "aa/Google/Font5" : "aa"; }
    static Text BundlePath(CatalogType type, const Text& bundleName, const Types::AddressManifest& manifest);

    void LoadLocalCatalogs();
    void NoteBuiltInCatalog(const Bytes& stored);
    Task<> FindFontCatalog();

    bool UsesRemoteCatalog() const;
    Text DomainOf(CatalogType type) const;
    Task<bool> FetchCatalog(CatalogType type, Text domain, Text hash);
    Task<bool> EqualsCatalog(CatalogType type);

    Task<Shared<Asset>> LoadAnyAsync(Text address);
    Task<Shared<BundleInfo>> LoadBundles(Text bundleName);
    Shared<BundleInfo> MakeRecord(const Text& bundleName, const std::shared_ptr<bool>& hasFetched);
    // Returns the bundle and everything it depends on, without duplicates.
    List<Text> WithDependencies(const Text& bundleName) const;

    List<MissingBundle> CalcDownloadSize(const List<Text>& labels);
    // Requests the checks at the next start.
    static void MarkDownloads();
    void DeleteBundleOf(const Text& address, CatalogType folder) const;

    State m_State{};
    uint32_t m_StateChanges = 0;
    Shared<Types::AddressCatalog> m_Catalog[3];
    Dict<Text, Shared<BundleInfo>> m_CacheData; // by name of the bundle
    Dict<Text, int32_t> mABRefCounter;
    Dict<Text, int64_t> m_CacheDownloadSize; // by the result of ToDownloadDictKeys
    int32_t timeoutSecond = 30;              // for a bundle; increases with each pass in which some are missing
};
