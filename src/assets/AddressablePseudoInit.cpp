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

// Before anything can be shown, so the player must not wait long.
constexpr int c_FontCatalogAttempts = 3;
constexpr double c_FontCatalogPause = 1;
constexpr double c_LongestFontCatalogWait = 4; // after which no attempt begins

constexpr int64_t c_CleanUpInterval = 30 * 24 * 3600;

// None when it is missing or damaged.
Shared<AddressCatalog> ReadCatalog(const Text& path, Bytes* stored = nullptr) {
    try {
        const Bytes content = Files::Read(path);
        const Shared<AddressCatalog> catalog = AddressCatalog::Read(content);
        if (stored) *stored = content;
        return catalog;
    } catch (const Error& error) {
        Log::Warning("The catalog " + path.Str() + " is refused: " + error.what());
        return nullptr;
    }
}

// The marker tells when the first file came since the last clean-up. One that can't be read is written anew after that.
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

bool AddressablePseudo::IsInitialised() const { return !IsBusy() && Catalog(CatalogType::BuiltIn); }

Task<> AddressablePseudo::Init() {
    ClearDownloadSize();
    co_await Until([this] { return m_State != State::Initializing; });
    if (m_State != State{}) co_return;
    const StateScope scope(*this, State::Initializing, State{});
    LoadLocalCatalogs();
    co_await FindFontCatalog();

    if (Files::Exists(OnDevice(RESOURCE_VERIFIED_PATH))) HasVerifyDamagedResource = true;
    if (IsCleanUpDue(OnDevice(RESOURCE_CLEANUP_PATH))) HasCleanUpResource = true;

    co_await LoadRemoteCatalog(false);
    SetState(State::Idle);
}

void AddressablePseudo::LoadLocalCatalogs() {
    for (Shared<AddressCatalog>& catalog : m_Catalog) catalog = nullptr;
    const Text saved = CatalogPath(CatalogType::External);
    if (Files::Exists(saved) && Files::Exists(HashPath(CatalogType::External)))
        m_Catalog[static_cast<int>(CatalogType::External)] = ReadCatalog(saved);

    Bytes stored;
    m_Catalog[static_cast<int>(CatalogType::BuiltIn)] = ReadCatalog(InPackage("catalog.bytes"), &stored);
    if (!Catalog(CatalogType::BuiltIn)) return Log::Error("The application has no catalog of its assets");
    try {
        NoteBuiltInCatalog(stored);
    } catch (const Error& error) {
        Log::Warning(std::string("The change of the built-in catalog is not stored: ") + error.what());
    }
}

void AddressablePseudo::NoteBuiltInCatalog(const Bytes& stored) {
    const Text hash = GameUtil::GenerateHash(stored), hashFile = OnDevice(SAVED_LOCAL_HASH_PATH);
    if (Files::Exists(hashFile) && Files::ReadText(hashFile) == hash) return;

    AssetHooks::OnSaveLoaded().First().Subscribe(Process, [] {
        AssetHooks::Player().OtherFlag.Off(Define::OtherFlag::Id::CompleteDownloadResource);
        AssetHooks::SavePlayerData();
    });
    // What has moved into the application need not be on the device any more, and its old copies are of no use.
    DownloadedBundles downloaded = DownloadedBundles::Read();
    const auto& builtIn = Catalog(CatalogType::BuiltIn)->Manifest;
    if (downloaded.RemoveBundles([&](const Text& name) { return builtIn.Contains(name); })) downloaded.Write();
    Files::EmptyFolder(OnDevice("aa/Google/Local"));
    // Last, so that an update that is cut off here begins anew.
    Files::MakeFolder(OnDevice("aa"));
    Files::WriteMarked(hashFile, hash);
}

void AddressablePseudo::SetupLocalHashifNeeds() {
    const Text hashFile = OnDevice(SAVED_LOCAL_HASH_PATH);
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
        DeleteFontCatalogInDevice();
    }
    CanLoadFont = false;
    const double begin = DateTimeUtil::realtimeSinceStartup();
    for (int attempt = 0; attempt < c_FontCatalogAttempts && ZUNBridge::IsInternetReachable(); ++attempt) {
        if (attempt > 0) co_await RealSeconds(c_FontCatalogPause);
        if (DateTimeUtil::realtimeSinceStartup() - begin > c_LongestFontCatalogWait) break;
        co_await LoadFontCatalog();
        CanLoadFont = IsLoadedFontCatalog;
        if (CanLoadFont) co_return;
    }
    Log::Warning("The catalog of the fonts is neither on the device nor on the server");
}
