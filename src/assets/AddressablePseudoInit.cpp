/*
 * Starts the layer: reads the catalogs on the device and in the package, looks for that of the
 * fonts, notes which checks are due, and then asks the server for a newer catalog. Init guards
 * these steps with the state. A zero state, which is none of the named ones, means that Init has
 * yet to run.
 */
#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "assets/DownloadedBundles.h"
#include "core/GameUtil.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/text/Parse.h"

using Types::AddressCatalog;

namespace {

// Nothing can be shown before the fonts' catalog is loaded, so the number of attempts is limited.
constexpr int c_FontCatalogAttempts = 3;
constexpr double c_FontCatalogPause = 1;
constexpr double c_LongestFontCatalogWait = 4; // no attempt starts after this many seconds

// 2592000 seconds, which are 30 days.
constexpr int64_t c_CleanUpInterval = 30 * 24 * 3600;

// Returns null if the catalog is missing or damaged.
Shared<AddressCatalog> ReadCatalog(const Text& path, Bytes* stored = nullptr) {
    try {
        const Bytes content = Files::Read(path);
        const Shared<AddressCatalog> catalog = AddressCatalog::Read(content);
        // Set only after the catalog was read without an error, so the caller never gets the bytes
        // of a refused one.
        if (stored) *stored = content;
        return catalog;
    } catch (const Error& error) {
        Log::Warning("The catalog " + path.Str() + " is refused: " + error.what());
        return nullptr;
    }
}

// The marker contains the time of the first download since the last clean-up. If it can't be read, the clean-up is due,
// and writes it again.
bool IsCleanUpDue(const Text& marker) {
    if (Files::IsMissing(marker)) return false;
    try {
        return DateTimeUtil::NowSeconds() - ParseOr<int64_t>(Files::ReadText(marker), 0) >= c_CleanUpInterval;
    } catch (const Error& error) {
        Log::Warning(error.what());
        return true;
    }
}

} // namespace

// IsBusy is also true for the zero state, so this is false before the first Init and after Reset.
// It stays false if the built-in catalog can't be read, even when the state is Idle.
bool AddressablePseudo::IsInitialised() const { return !IsBusy() && Catalog(CatalogType::BuiltIn); }

Task<> AddressablePseudo::Init() {
    ClearDownloadSize();
    co_await Until([this] { return m_State != State::Initializing; });
    // If the run that was awaited ended early, the state is zero again, and this call does the
    // work itself.
    if (m_State != State{}) co_return;
    const StateScope scope(*this, State::Initializing, State{});
    LoadLocalCatalogs();
    co_await FindFontCatalog();

    if (Files::Exists(OnDevice(RESOURCE_VERIFIED_PATH))) HasVerifyDamagedResource = true;
    if (IsCleanUpDue(OnDevice(RESOURCE_CLEANUP_PATH))) HasCleanUpResource = true;

    // With true, the call would find the layer busy and await Init, which would wait for this very
    // run to end.
    co_await LoadRemoteCatalog(false);
    // Raises the counter of changes, so the scope leaves Idle in place instead of going back to
    // the zero state.
    SetState(State::Idle);
}

void AddressablePseudo::LoadLocalCatalogs() {
    for (Shared<AddressCatalog>& catalog : m_Catalog) catalog = nullptr;
    const Text saved = CatalogPath(CatalogType::External);
    // FetchCatalog writes the hash last, so a first download that was interrupted has none and is
    // ignored.
    if (Files::Exists(saved) && Files::Exists(HashPath(CatalogType::External)))
        m_Catalog[static_cast<int>(CatalogType::External)] = ReadCatalog(saved);

    Bytes stored;
    m_Catalog[static_cast<int>(CatalogType::BuiltIn)] = ReadCatalog(InPackage("catalog.bytes"), &stored);
    if (!Catalog(CatalogType::BuiltIn)) return Log::Error("The application has no catalog of its assets");
    // An error here doesn't unload the catalog, and as the hash is stored last, the next start
    // tries again.
    try {
        NoteBuiltInCatalog(stored);
    } catch (const Error& error) {
        Log::Warning(std::string("The change of the built-in catalog is not stored: ") + error.what());
    }
}

void AddressablePseudo::NoteBuiltInCatalog(const Bytes& stored) {
    const Text hash = GameUtil::GenerateHash(stored), hashFile = OnDevice(SAVED_LOCAL_HASH_PATH);
    if (Files::Exists(hashFile) && Files::ReadText(hashFile) == hash) return;

    // The flag is part of the player's data, so the change waits until the save is loaded.
    AssetHooks::OnSaveLoaded().First().Subscribe(Process, [] {
        AssetHooks::Player().OtherFlag.Off(Define::OtherFlag::Id::CompleteDownloadResource);
        AssetHooks::SavePlayerData();
    });
    // Bundles that are now part of the application are deleted from the device, together with their old versions.
    DownloadedBundles downloaded = DownloadedBundles::Read();
    const auto& builtIn = Catalog(CatalogType::BuiltIn)->Manifest;
    if (downloaded.RemoveBundles([&](const Text& name) { return builtIn.Contains(name); })) downloaded.Write();
    // BundlePath puts copies of built-in bundles here, and these come from the previous package.
    Files::EmptyFolder(OnDevice("aa/Google/Local"));
    // Done last, so that an interrupted update starts again.
    Files::MakeFolder(OnDevice("aa"));
    Files::WriteMarked(hashFile, hash);
}

void AddressablePseudo::SetupLocalHashifNeeds() {
    const Text hashFile = OnDevice(SAVED_LOCAL_HASH_PATH);
    // An existing hash is kept even if it is outdated, so that NoteBuiltInCatalog still notices
    // the change.
    if (Files::Exists(hashFile)) return;
    const Text hash = GameUtil::GenerateHash(Files::Read(InPackage("catalog.bytes")));
    Files::MakeFolder(OnDevice("aa"));
    Files::WriteMarked(hashFile, hash);
}

Task<> AddressablePseudo::FindFontCatalog() {
    const Text saved = CatalogPath(CatalogType::Font);
    if (Files::Exists(saved) && Files::Exists(HashPath(CatalogType::Font))) {
        m_Catalog[static_cast<int>(CatalogType::Font)] = ReadCatalog(saved);
        CanLoadFont = static_cast<bool>(Catalog(CatalogType::Font));
        if (CanLoadFont) co_return;
        // Removes the unreadable files, so that they are not tried again at the next start.
        DeleteFontCatalogInDevice();
    }
    CanLoadFont = false;
    const double begin = DateTimeUtil::realtimeSinceStartup();
    for (int attempt = 0; attempt < c_FontCatalogAttempts && ZUNBridge::IsInternetReachable(); ++attempt) {
        if (attempt > 0) co_await RealSeconds(c_FontCatalogPause);
        // Checked after the pause, which therefore counts. Attempts that fail at once start at
        // about 0, 1 and 2 seconds; if the first takes 4 seconds, the time is 5 and no other
        // follows.
        if (DateTimeUtil::realtimeSinceStartup() - begin > c_LongestFontCatalogWait) break;
        co_await LoadFontCatalog();
        CanLoadFont = IsLoadedFontCatalog;
        if (CanLoadFont) co_return;
    }
    Log::Warning("The catalog of the fonts is neither on the device nor on the server");
}
