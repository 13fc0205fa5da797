/*
 * Brings one bundle from the package or the web to a local file, opens it through its cipher
 * stream and loads assets from it. Load starts Run as a task of its own, and Run keeps a failure
 * in m_Error instead of passing it on, so callers wait for IsLoaded and then look at Error.
 * Dispose can arrive while a step is suspended, which is why m_Disposed is checked again after
 * waiting.
 */
#include "assets/BundleInfo.h"

#include "assets/AssetHooks.h"
#include "assets/BundleCipher.h"
#include "assets/Fetch.h"
#include "core/types/WebRequestException.h"
#include "engine/assets/Bundle.h"
#include "engine/files/FileStream.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"

namespace {

// While the island or a stage is being loaded, the player would wait forever, so the first error offers a way out.
void GuideAfterLoadError() {
    const auto settings = AssetHooks::SettingManifest();
    if (!settings.HasValue() || settings.Value().loadErrorImmediateGuidance < 1) return;
    const AssetHooks::LoadWatch watch = AssetHooks::Watch();
    // The members of watch are references, so the changes below reach their owner and limit each
    // popup. With ResearchBugCounter at 1 and ResearchBugSendLogCounter at 0, the first error
    // opens the popup and raises the latter to 1; the next error returns early.
    if (watch.ResearchBugCounter > 0) {
        if (watch.ResearchBugSendLogCounter > 0) return;
        ++watch.ResearchBugSendLogCounter;
        AssetHooks::OpenPopupAllDataDelete(AssetHooks::LoadTimeoutType::TitleToIsland);
    } else if (watch.IsLoadingStage && !watch.IsShowPopupForLoadStageTimeout) {
        watch.IsShowPopupForLoadStageTimeout = true;
        AssetHooks::OpenPopupAllDataDelete(AssetHooks::LoadTimeoutType::LoadStage);
    }
}

} // namespace

AddressablePseudo::BundleInfo::BundleInfo(const Text& bundleName, Shared<Types::AddressManifest> manifest, Text address,
                                          bool isBuiltin, std::function<void()> written)
    : m_Name(manifest->FileName(bundleName)),
      m_Manifest(manifest),
      m_Address(std::move(address)),
      m_Path(BundlePath(isBuiltin ? CatalogType::BuiltIn : CatalogType::External, bundleName, *manifest)),
      m_IsBuiltin(isBuiltin),
      m_Written(std::move(written)) {}

Shared<AddressablePseudo::BundleInfo> AddressablePseudo::BundleInfo::Load(const Text& bundleName,
                                                                          Shared<Types::AddressManifest> manifest,
                                                                          Text address, bool isBuiltin,
                                                                          std::function<void()> written) {
    const auto record = New<BundleInfo>(bundleName, manifest, std::move(address), isBuiltin, std::move(written));
    // Other callers may need the bundle while it is loading, so loading doesn't end with the first one.
    StartProcessTask(Run(record));
    return record;
}

// Takes a shared pointer so that the object outlives the loading even if every caller drops it.
Task<> AddressablePseudo::BundleInfo::Run(Shared<BundleInfo> self) {
    try {
        co_await self->LoadFile();
    } catch (...) {
        self->m_Error = std::current_exception();
        self->Close();
    }
    // Cleared last, after success and failure alike, so whoever waits for IsLoaded finds either an
    // open bundle or a stored error.
    self->m_Loading = false;
}

Task<> AddressablePseudo::BundleInfo::LoadFile() {
    // A file of the wrong size is replaced: with a FileSize of 5000, a file of 3200 bytes is
    // deleted and fetched again.
    if (Files::Exists(m_Path) && Files::Size(m_Path) != m_Manifest->FileSize) Files::Delete(m_Path);
    if (!Files::Exists(m_Path)) co_await FetchFile();
    bool isSound = co_await Open();
    if (!isSound && !m_Disposed) {
        GuideAfterLoadError();
        // Only a built-in bundle gets a second attempt here. For others Open has deleted the
        // damaged file, so the next Load downloads it anew.
        if (m_IsBuiltin) {
            co_await FetchFile();
            isSound = co_await Open();
        }
    }
    if (!isSound) throw engine::Error(ErrorKind::Io, "The bundle " + m_Name.Str() + " cannot be loaded");
}

Task<> AddressablePseudo::BundleInfo::FetchFile() {
    if (m_IsBuiltin) {
        co_await CopyFromPackage(m_Address, m_Path);
    } else {
        const auto request = New<WebRequest>(WebMethod::Get, m_Address);
        request->Timeout = 0;
        co_await Fetch(request);
        // An empty body counts as a failure even if the request succeeded, so no empty file is
        // stored.
        if (!HasSucceeded(*request) || request->Answer()->Body.IsEmpty()) throw Types::WebRequestException(*request);
        co_await StoreAnswer(m_Path, request->Answer());
    }
    // Also runs after a copy from the package.
    m_Written();
}

Task<bool> AddressablePseudo::BundleInfo::Open() {
    if (m_Disposed) co_return false;
    m_Stream = OpenBundleCipher(New<FileStream>(m_Path), *m_Manifest);
    m_Data = Bundle::Open(m_Stream, m_Manifest->CRC);
    // m_Disposed is tested first because Dispose sets m_Data to null, which the second test would
    // dereference.
    co_await Until([this] { return m_Disposed || !m_Data->IsOpening(); });
    if (m_Disposed) co_return false;
    if (m_Data->IsOpen()) co_return true;
    // Releases the file before it is deleted, since some platforms refuse to delete an open file.
    Close();
    // Its size is correct, so it wouldn't be recognised as damaged otherwise.
    Log::Warning("The bundle " + m_Name.Str() + " is damaged and was deleted");
    Files::Delete(m_Path);
    co_return false;
}

void AddressablePseudo::BundleInfo::Close() {
    // The bundle reads through the stream, so it is closed first. Both pointers end as null, which
    // makes a repeated Close harmless.
    if (m_Data) m_Data->Close(unloadAllLoadedObjects);
    if (m_Stream) m_Stream->Close();
    m_Data = nullptr;
    m_Stream = nullptr;
}

void AddressablePseudo::BundleInfo::Dispose() {
    m_Disposed = true;
    m_Atlases.Clear();
    Close();
}

// The caller must keep this object alive until the task ends, because the coroutine holds only a
// plain this pointer.
Task<Shared<Asset>> AddressablePseudo::BundleInfo::LoadAssetAsync(Text address) {
    co_await Until([this] { return IsLoaded(); });
    if (const Shared<Asset>* atlas = m_Atlases.Find(address)) co_return *atlas;
    // Null after a failed load or after Dispose.
    if (!m_Data) co_return nullptr;
    const Shared<Asset> asset = (co_await m_Data->Load<Asset>(address)).ValueOr(nullptr);
    // If Dispose ran during the load, the atlas isn't kept, since that would refill the list that
    // Dispose has cleared.
    if (asset && !m_Disposed && m_Manifest->SpriteAtlasName.Contains(address)) m_Atlases.Put(address, asset);
    co_return asset;
}
