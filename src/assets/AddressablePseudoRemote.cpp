/*
 * Compares the stored hashes of the catalogs with those on the server, and fetches catalogs that
 * differ. LoadRemoteCatalog and LoadFontCatalog replace a catalog through FetchCatalog, while
 * EqualsCatalog only compares and sets HasUpdatableCatalog. All requests go through FetchFile,
 * which remembers in s_IsSilent whether the server was silent, and so sets how long the next
 * request waits.
 */
#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "assets/Fetch.h"
#include "core/define/Common.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

namespace {

// This timeout is short, because nothing can be shown before the fonts' catalog is fetched.
constexpr double c_FontCatalogTimeout = 3;
// The title waits for the other catalogs, too.
constexpr double c_LongestSilence = 8, c_FurtherSilence = 2;
// True if the last request got no response. Automatic requests then use a shorter timeout, until the player tries
// again.
Static<bool> s_IsSilent;

// Returns an empty text if the hash can't be read. Then the catalog is downloaded again.
Text ReadHash(const Text& file) {
    try {
        if (Files::Exists(file)) return Files::ReadText(file);
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
    return "";
}

// Returns null if the download fails.
Task<Shared<WebAnswer>> FetchFile(Text address, AddressablePseudo::CatalogType type) {
    const auto request = New<WebRequest>(WebMethod::Get, address);
    request->ConnectTimeout = request->Standstill = s_IsSilent ? c_FurtherSilence : c_LongestSilence;
    // Replaces the connection timeout set above, so fonts get 3 seconds for it whether or not the
    // server was silent before.
    if (type == AddressablePseudo::CatalogType::Font) request->ConnectTimeout = request->Timeout = c_FontCatalogTimeout;
    co_await Fetch(request);
    // Only timeouts count as silence; after any other end, the next request gets the longer
    // timeout again.
    s_IsSilent = request->End() == WebEnd::TimedOut || request->End() == WebEnd::ConnectTimedOut;
    co_return HasSucceeded(*request) ? request->Answer() : nullptr;
}

} // namespace

Text AddressablePseudo::GetDomainURL() const {
    const auto settings = AssetHooks::SettingManifest();
    if (!settings.HasValue()) return "";
    const int32_t version = settings.Value().asset_bundle_version;
    // Version 12345 gives the folders "123" and "012345": the division drops the last two digits,
    // and D6 pads to six.
    return Format("{0}/Google/{1}/{2:D6}", Define::Common::RESOURCE_DL_BASE_URL(), version / 100, version);
}

Text AddressablePseudo::GetDomainURLFont() const { return Define::Common::RESOURCE_DL_BASE_URL() + "/Google/Font5"; }

Text AddressablePseudo::DomainOf(CatalogType type) const {
    return type == CatalogType::Font ? GetDomainURLFont() : GetDomainURL();
}

bool AddressablePseudo::UsesRemoteCatalog() const {
    const Shared<Types::AddressCatalog>& builtIn = Catalog(CatalogType::BuiltIn);
    // False until the server's settings have arrived, so no catalog is requested from a folder
    // that isn't known yet.
    return AssetHooks::SettingManifest().HasValue() && builtIn && !builtIn->IsBuiltInOnly;
}

Task<> AddressablePseudo::LoadRemoteCatalog(bool check_init) {
    IsLoadedRemoteCatalog = false;
    if (check_init && IsBusy()) co_await Init();
    if (!UsesRemoteCatalog()) co_return;
    const StateScope scope(*this, State::LoadRemoteCatalog);
    // Read before the waits, so that it belongs to the same settings as the domain, even if new
    // ones arrive meanwhile.
    const int32_t version = AssetHooks::SettingManifest().Value().asset_bundle_version;
    const Text domain = GetDomainURL(), saved = ReadHash(HashPath(CatalogType::External));
    const Shared<WebAnswer> answer = co_await FetchFile(domain + "/catalog.hash", CatalogType::External);
    // An equal hash is not enough: if the stored catalog could not be read at the start, it has to
    // be fetched again.
    if (answer && answer->BodyText() == saved && HasExternalCatalog()) {
        HasUpdatableCatalog = false;
        co_return;
    }
    // Without a response the old hash is kept, so the next comparison finds a difference.
    const Text hash = answer ? answer->BodyText() : saved;
    // Tried even if the hash got no response. If that request timed out after 8 seconds, this one
    // waits only 2.
    const bool fetched = co_await FetchCatalog(CatalogType::External, domain, hash);
    s_IsSilent = false;
    if (!fetched) co_return;
    ServerResourceVersion = version;
    IsLoadedRemoteCatalog = true;
    HasUpdatableCatalog = false;
}

Task<> AddressablePseudo::LoadFontCatalog() {
    IsLoadedFontCatalog = false;
    const Text domain = GetDomainURLFont();
    const Shared<WebAnswer> answer = co_await FetchFile(domain + "/catalog.hash", CatalogType::Font);
    const Text hash = answer ? answer->BodyText() : "";
    IsLoadedFontCatalog = co_await FetchCatalog(CatalogType::Font, domain, hash);
}

Task<bool> AddressablePseudo::FetchCatalog(CatalogType type, Text domain, Text hash) {
    const Shared<WebAnswer> answer = co_await FetchFile(domain + "/catalog.bytes", type);
    if (!answer) co_return false;
    try {
        // Read throws before the assignment, so a damaged download leaves the old catalog in use
        // and its files untouched.
        m_Catalog[static_cast<int>(type)] = Types::AddressCatalog::Read(answer->Body);
        ClearDownloadSize();
        Files::MakeFolder(OnDevice(FolderOf(type)));
        Files::Write(CatalogPath(type), answer->Body);
        // Written last, so that after an interruption the old hash remains and the next comparison
        // fetches the catalog again.
        Files::WriteMarked(HashPath(type), hash);
    } catch (const Error& error) {
        Log::Warning("The server's " + EnumName(type).Str() + " catalog is refused: " + error.what());
        co_return false;
    }
    co_return true;
}

Task<bool> AddressablePseudo::EqualsRemoteCatalog() { return EqualsCatalog(CatalogType::External); }
Task<bool> AddressablePseudo::EqualsFontCatalog() { return EqualsCatalog(CatalogType::Font); }

Task<bool> AddressablePseudo::EqualsCatalog(CatalogType type) {
    if (IsBusy()) co_await Init();
    // Without a catalog on the server there is nothing to compare, and only an earlier finding
    // counts.
    if (!UsesRemoteCatalog()) co_return !HasUpdatableCatalog;
    const StateScope scope(*this, State::LoadRemoteCatalog);
    const auto markUpdatable = [this] {
        HasUpdatableCatalog = true;
        AssetHooks::Player().CatalogChanged = true;
    };
    const Text saved = ReadHash(HashPath(type));
    // Without a stored hash the catalog counts as outdated, even if the server then doesn't
    // answer.
    if (!Files::Exists(HashPath(type))) markUpdatable();
    s_IsSilent = false;
    const Shared<WebAnswer> answer = co_await FetchFile(DomainOf(type) + "/catalog.hash", type);
    // No answer counts as current, so being offline alone doesn't report an update.
    const bool isCurrent = !answer || (answer->BodyText() == saved && HasExternalCatalog());
    if (!isCurrent) markUpdatable();
    if (HasUpdatableCatalog) ClearDownloadSize();
    // The flag outlasts this call: once set, the result is false even if the hashes now match,
    // until LoadRemoteCatalog succeeds or ResetUpdatableCatalogFlag is called.
    co_return !HasUpdatableCatalog;
}
