#pragma once

#include "assets/AddressCatalog.h"
#include "core/Singleton.h"
#include "engine/assets/Asset.h"
#include "engine/async/Observable.h"
#include "engine/async/Task.h"

// The catalogs of all assets, and the bundles that hold them. Bundles are fetched, opened and closed as they are
// needed:
//     const auto layer = AddressablePseudo::Instance();
//     const Shared<Texture> cat = co_await layer->LoadAssetAsync<Texture>("Cat"); // throws when it cannot be loaded
//     layer->Release("Cat");                                                      // once for each load
// All waits belong to the task that awaits them, so cancelling that one ends them.
class AddressablePseudo : public Singleton<AddressablePseudo> {
public:
    // The downloaded catalog of the current version, the one that ships with the application, and that of the fonts.
    ENUM(CatalogType, int32_t, External, BuiltIn, Font);
    ENUM(State, int32_t, Idle = 1, Initializing, LoadRemoteCatalog, WaitDownload, Downloading, CalcDownloadSize);

    // Below the data folder, where all that belongs to catalogs and bundles lies in "aa".
    static Text OnDevice(std::string_view path);
    // The built-in catalog, or the file of a built-in bundle.
    static Text InPackage(std::string_view file);

    // --- Start-up

    // Loads the catalogs. One that is under way is waited for, and later calls do nothing.
    Task<> Init();
    // The next Init starts afresh.
    void Reset();
    bool IsInitialised() const;
    bool IsBusy() const { return m_State != State::Idle; }
    bool HasExternalCatalog() const { return static_cast<bool>(Catalog(CatalogType::External)); }
    // Marks the built-in catalog as known, so that the next start takes it for no update.
    void SetupLocalHashifNeeds();
    Task<> LoadFontCatalog();

    bool CanLoadFont = false; // the fonts' catalog is there
    bool IsLoadedFontCatalog = false;
    List<Text> FirstDownloadLabels = List<Text>::Empty();
    List<Text> FontDownloadLabels = List<Text>::Empty();

    // --- The server's catalog

    // The folders on the content server, without a slash at the end. The first one is empty while the server has not
    // told its version.
    Text GetDomainURL() const;
    Text GetDomainURLFont() const;
    // Fetches it when it differs; IsLoadedRemoteCatalog tells whether a new one came.
    Task<> LoadRemoteCatalog(bool check_init = true);
    // Whether the device has the current one. If not, HasUpdatableCatalog is set until it has.
    Task<bool> EqualsRemoteCatalog();
    Task<bool> EqualsFontCatalog();

    bool IsLoadedRemoteCatalog = false;
    bool HasUpdatableCatalog = false;
    void ResetUpdatableCatalogFlag() { HasUpdatableCatalog = false; }
    int32_t ServerResourceVersion = 1; // of the last catalog that was fetched

    // --- Looking things up. The built-in catalog comes first, then the external one.

    const Shared<Types::AddressCatalog>& Catalog(CatalogType type) const { return m_Catalog[static_cast<int>(type)]; }
    Shared<Types::AddressCatalog> GetCatalogByBundleName(const Text& bundleName) const;
    Shared<Types::AddressCatalog> GetCatalogByAddress(const Text& address) const;
    Shared<Types::AddressCatalog> GetCatalogByLabel(const Text& label) const;
    // The empty label first.
    List<Text> GetAllLabels() const;
    // One text for a set of labels, whatever their order.
    static Text ToDownloadDictKeys(List<Text> labels);
    static List<Text> ConvertFromDownloadDictKey(const Text& key);
    // Whether it can be opened without a download.
    bool IsDownloaded(const Text& bundleName) const;
    static bool IsNetworkReachable();

    // --- Assets

    // None when the bundle has no such asset, or one of another class. Each load counts, a failed one too.
    template <class T>
    Task<Shared<T>> LoadAssetAsync(Text address) {
        const Shared<Asset> asset = co_await LoadAnyAsync(std::move(address));
        co_return asset.template As<T>();
    }
    // Gives one load back. A bundle that nobody needs any more is closed at once.
    void Release(const Text& address);
    void ReleaseAll();
    // When the bundles of this asset are closed, all that was loaded from them is destroyed.
    void SetUnloadAllLoadedObjects(const Text& address);

    // --- Downloads

    // Fetches all bundles of the labels that are not on the device: values from 0 to 1, then the end or an error.
    // It runs while someone listens.
    Observable<float> DownloadDependenciesAsObservable(const List<Text>& labels);
    static bool IsExistDownloadThread();
    void DownloadCancelFunc();

    uint8_t DownloadThreadCount = 5;
    // Bytes of the present download: all, and those done.
    static inline Static<int64_t> dlSizeMax, dlSizeCount;

    // What is left to fetch for these labels, in bytes.
    Task<int64_t> GetDownloadSizeAsync(List<Text> labels);
    void ClearDownloadSize() { m_CacheDownloadSize.Clear(); }
    // What is left to copy out of the package.
    int64_t GetBuiltinDataSize(const List<Text>& labels) const;
    // The sizes of the bundles behind the assets, one for each asset.
    int64_t GetDataSize(const List<Text>& addresses) const;
    int64_t GetDataSize(const List<int32_t>& keys) const;

    // --- Files on the device

    // Deletes downloaded bundles of a wrong size, after a download; true when there were any.
    Task<bool> VerifyDamagedResources();
    bool HasVerifyDamagedResource = false;
    // Deletes old versions of bundles.
    Task<> CleanUpResources();
    bool HasCleanUpResource = false;

    // The file of the bundle that holds the asset, so that it is fetched again.
    void DeleteRemoteAssetInDevice(const Text& address) const;
    void DeleteRemoteAssetInDevice(int32_t key) const;
    void DeleteLocalAssetInDevice(const Text& address) const;
    void DeleteLocalAssetInDevice(int32_t key) const;
    void DeleteRemoteCatalogInDevice() const;
    void DeleteFontCatalogInDevice() const;
    void DeleteSpecifiedAssets(const Text& path) const;
    // The wordings of versions before 2210.
    void DeleteSpecifiedAssetsFor2210() const;

private:
    class BundleInfo;
    class DownloadRun;

    // Puts the layer into a state until the operation ends in whatever way, unless another one has changed it by then.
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

    // A bundle that a download has to fetch, and the catalog that wants it.
    struct MissingBundle {
        Text Name;
        Shared<Types::AddressManifest> Manifest;
        CatalogType From;
    };

    void SetState(State state);
    static constexpr std::string_view SAVED_LOCAL_HASH_PATH = "aa/local.hash", RESOURCE_VERIFIED_PATH = "aa/resv.tmp",
                                      RESOURCE_CLEANUP_PATH = "aa/resc.tmp";
    // Where a catalog that was fetched is kept, with its hash.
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
    // The bundle and all that it depends on, each once.
    List<Text> WithDependencies(const Text& bundleName) const;

    List<MissingBundle> CalcDownloadSize(const List<Text>& labels);
    // For the checks at the next start.
    static void MarkDownloads();
    void DeleteBundleOf(const Text& address, CatalogType folder) const;

    State m_State{};
    uint32_t m_StateChanges = 0;
    Shared<Types::AddressCatalog> m_Catalog[3];
    Dict<Text, Shared<BundleInfo>> m_CacheData; // by the name of the bundle
    Dict<Text, int32_t> mABRefCounter;
    Dict<Text, int64_t> m_CacheDownloadSize; // by ToDownloadDictKeys
    int32_t timeoutSecond = 30;              // for a bundle; grows with each pass that leaves some out
};
