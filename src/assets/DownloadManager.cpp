/*
 * Drives one download at a time as a state machine that OnUpdate advances: GET_DOWNLOAD_SIZE,
 * START, DOWNLOADING, LOAD_REMOTE_DATA and back to IDLE. In WAIT, a task or callback decides the
 * next state. ERROR leads to a dialog or a timed retry, and both go back to asking for the size.
 * m_Requests grows with each request and disposal, so that suspended work can tell that it is
 * outdated. The start-up tasks at the end build on this: they wait for IDLE, request a background
 * download and record the outcome in the save.
 */
#include "assets/DownloadManager.h"

#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/device/StorageUtils.h"
#include "core/device/ZUNBridge.h"
#include "core/extensions/CollectionExtensions.h"
#include "core/hooks/TextHooks.h"
#include "engine/assets/Bundle.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/platform/Screen.h"

using Define::Common::DownloadResourceMode;
using Define::OtherFlag::Id;

COMPONENT(DownloadManager);

namespace {

constexpr double c_FirstPause = 1, c_LongestPause = 60;

AddressablePseudo& Layer() { return *AddressablePseudo::Instance(); }

} // namespace

// INIT counts as busy, so DownloadInBack holds back its request until this has run.
void DownloadManager::OnStart() { mState = State::IDLE; }

void DownloadManager::OnUpdate() {
    switch (mState) {
        case State::GET_DOWNLOAD_SIZE:
            // Set before the task starts. Otherwise the next frame would start a second query, or
            // this line would overwrite the state set by a task that finishes at once.
            mState = State::WAIT;
            StartTask(this, GetSize());
            break;
        case State::START:
            mState = State::DOWNLOADING;
            Begin();
            break;
        case State::DOWNLOADING: Progress(); break;
        case State::LOAD_REMOTE_DATA: Finish(); break;
        case State::ERROR:
            // Threads that are still downloading may finish first, so that a retry doesn't overlap
            // with them.
            if (!AddressablePseudo::IsExistDownloadThread()) HandleError();
            break;
        default: break;
    }
}

// Only records the request, and the next OnUpdate acts on it. Raising m_Requests outdates a
// pending size query or retry, and disposing the subscription stops reports from the previous run.
void DownloadManager::RequestDownload(Mode mode, const List<Text>& labels) {
    ++m_Requests;
    m_Download.Dispose();
    mLabels = labels;
    mMode = mode;
    mBaseProgress = 0;
    m_Pause = 0;
    mState = State::GET_DOWNLOAD_SIZE;
}

void DownloadManager::RequestDownload(Mode mode, const List<Text>& labels, const NotifyProgress& listener) {
    RequestNotifyProgress(listener);
    RequestDownload(mode, labels);
}

void DownloadManager::RequestNotifyProgress(const NotifyProgress& listener) {
    // Listeners stay registered for later downloads too, so entries without a single usable
    // callback are dropped here to keep the list short.
    mNotifyList.RemoveIf([](const NotifyProgress& old) {
        return !old.mCompleteCallback && !old.mProgressCallback && !old.mErrorCallback;
    });
    mNotifyList.Add(listener);
}

Task<> DownloadManager::GetSize() {
    const int request = m_Requests;
    std::exception_ptr error;
    int64_t size = 0;
    AddIfNeed(mLabels, Text(""));
    try {
        size = co_await Layer().GetDownloadSizeAsync(mLabels);
    } catch (...) {
        error = std::current_exception();
    }
    // A newer request or a disposal owns the state now, so this result must not touch it.
    if (request != m_Requests) co_return;
    mDonloadSize = size;
    m_RunProgress = 0;
    mCurProgress = mBaseProgress;
    mState = State::START;
    // Comes after the state was set to START, so that ERROR replaces it and Begin doesn't run.
    if (error) Fail("the size of a download cannot be told", error);
}

void DownloadManager::Begin() {
    // A retry with the same number of bytes left continues the logged download, so its load ID,
    // start time and error count are kept.
    if (CheckDlSize != mDonloadSize) {
        const AssetHooks::DownloadLog log = AssetHooks::ActionLog();
        ++log.mResourceLoadID;
        log.mResourceDLSize = mDonloadSize;
        log.mResourceDLErrorCount = 0;
        log.mResourceDLStartTime = DateTimeUtil::NowSeconds();
        log.mResourceDLType = AssetHooks::Player().OtherFlag.IsOn(Id::FirstResourceDownloaded) ? 3 : 2;
        SendLog("download_start");
    }
    CheckDlSize = mDonloadSize;
    m_HasRun = true;
    // Must be cleared before subscribing, or Progress would take the error of the previous attempt
    // for a new one.
    mException = nullptr;
    Screen::Get().StaysOn = true;
    SetWorkers();
    // Listeners receive the progress of this attempt alone, whereas GetProgress covers all
    // attempts. The last callback runs with a null error on success and then sets the progress to
    // 1, which Progress takes as the end.
    m_Download = Layer().DownloadDependenciesAsObservable(mLabels).Subscribe(
        this,
        [this](float progress) {
            m_RunProgress = progress;
            for (const NotifyProgress& listener : mNotifyList.Snapshot()) listener.mProgressCallback(progress);
        },
        [this](std::exception_ptr error) {
            if (error) mException = error;
            else m_RunProgress = 1;
        });
    StartDownload();
}

void DownloadManager::Progress() {
    // Scales this attempt into what was left by earlier ones. If they reached 0.4 and this one is
    // at 0.5, the result is 0.4 + 0.5 * 0.6 = 0.7, so the bar never jumps back on a retry.
    mCurProgress = m_RunProgress < 1 ? mBaseProgress + m_RunProgress * (1 - mBaseProgress) : 1;
    if (mException) {
        mState = State::ERROR;
    } else if (m_RunProgress >= 1) {
        Bundle::UnloadUnused();
        mState = State::LOAD_REMOTE_DATA;
    }
}

void DownloadManager::Finish() {
    Screen::Get().StaysOn = false;
    AssetHooks::ActionLog().mResourceDLFinishTime = DateTimeUtil::NowSeconds();
    SendLog("download_finish");
    EndDownload();
    const AssetHooks::PlayerFields player = AssetHooks::Player();
    // Fonts alone don't count as the first complete download, so the flag and the bundle version
    // stay as they are.
    if (HasFontsAlone()) return Complete();

    player.OtherFlag.On(Id::FirstResourceDownloaded);
    player.CatalogChanged = false;
    player.BundleVersion = AssetHooks::SettingManifest().ValueOr({}).asset_bundle_version;
    AssetHooks::SavePlayerData();
    // A background download ends here without switching to the downloaded icons and design tables.
    if (mMode == Mode::BACK) return Complete();

    // Keeps OnUpdate from calling Finish again while the tables load. It must be set before the
    // load starts, because the hook may call back immediately, as its default does.
    mState = State::WAIT;
    AssetHooks::SetDownloadedAtlasAddress();
    const int request = m_Requests;
    const auto loaded = [=, this] {
        if (request == m_Requests) Complete();
    };
    // Unreadable bundles were deleted, so another attempt downloads them again.
    const auto failed = [=, this] {
        if (request == m_Requests) Fail("downloaded design tables cannot be read");
    };
    AssetHooks::StartLoadRemoteMasterDatas({this, loaded}, {this, failed});
}

// Reads the state again, since the player may have decided about the rest of the game meanwhile.
bool DownloadManager::HasFontsAlone() const {
    // An empty list of font labels gives false, and empty labels among the requested ones are
    // ignored.
    const List<Text>& fonts = Layer().FontDownloadLabels;
    return !fonts.IsEmpty() &&
           !mLabels.Find([&](const Text& label) { return !label.IsEmpty() && !fonts.Contains(label); });
}

void DownloadManager::Complete() {
    // No byte count equals -1, so the first error of the next download is logged whatever its
    // size.
    DlSizeCount = -1;
    // Set before the listeners are called, so that one of them can request the next download
    // without its state being overwritten. The snapshot lets them register further listeners
    // during the loop.
    mState = State::IDLE;
    for (const NotifyProgress& listener : mNotifyList.Snapshot()) listener.mCompleteCallback();
}

void DownloadManager::Fail(const char* what, std::exception_ptr cause) {
    mException = std::make_exception_ptr(Error(ErrorKind::Io, what, std::move(cause)));
    mState = State::ERROR;
}

void DownloadManager::HandleError() {
    // Repeated errors with the same number of bytes left are logged once. With 500 bytes left, the
    // first error is sent and the second isn't; after progress to 300 the next one is sent again.
    if (DlSizeCount != mDonloadSize) {
        const AssetHooks::DownloadLog log = AssetHooks::ActionLog();
        log.mResourceDLSize = mDonloadSize;
        ++log.mResourceDLErrorCount;
        SendLog("download_error");
    }
    DlSizeCount = mDonloadSize;
    mState = State::WAIT;
    for (const NotifyProgress& listener : mNotifyList.Snapshot()) listener.mErrorCallback(mException);
    if (mState != State::WAIT) return; // a listener has changed the state
    if (mMode == Mode::NORMAL) AskPlayer();
    else StartTask(this, TryAgainLater());
}

void DownloadManager::AskPlayer() {
    BigBitFlag& flags = AssetHooks::Player().OtherFlag;
    flags.On(Id::FirstResourceDownloadCoercion);
    flags.Off(Id::CompleteDownloadResource);
    AssetHooks::SavePlayerData();
    // The default ReturnToTitle disposes the download, which moves WAIT to IDLE. The screen is
    // released here too, whatever hook is connected.
    const auto cancel = [] {
        AssetHooks::ReturnToTitle();
        Screen::Get().StaysOn = false;
    };
    AssetHooks::ShowDownloadError(TextHooks::GetWording("RESOURCEDL_ERROR_TITLE2"),
                                  TextHooks::GetWording("RESOURCEDL_ERROR_MSG"), {this, &DownloadManager::TryAgain},
                                  {this, cancel});
}

void DownloadManager::TryAgain() {
    // Keeps the progress reached so far as the start of the next attempt. RequestDownload resets
    // it to 0 instead.
    mBaseProgress = mCurProgress;
    mState = State::GET_DOWNLOAD_SIZE;
}

Task<> DownloadManager::TryAgainLater() {
    const int request = m_Requests;
    // After progress, the next attempt may start soon. Bundles that were downloaded in vain aren't progress.
    const bool isNearer = m_Pause == 0 || mDonloadSize < m_LeftBefore;
    m_LeftBefore = mDonloadSize;
    // Without progress the pauses are 1, 2, 4, 8, 16, 32 and then 60 seconds; fewer bytes left
    // bring the pause back to 1.
    m_Pause = isNearer ? c_FirstPause : std::min(m_Pause * 2, c_LongestPause);
    Screen::Get().StaysOn = false; // the server may be unreachable for hours
    // If the player starts to wait for the download, the next attempt starts immediately.
    co_await Until([this, request, end = Time::RealSeconds() + m_Pause] {
        return Time::RealSeconds() >= end || mMode == Mode::NORMAL || request != m_Requests;
    });
    if (request == m_Requests) TryAgain();
}

void DownloadManager::ChangeMode(Mode mode) {
    if (mode == mMode) return;
    if (IsDownloading()) {
        AssetHooks::ActionLog().mResourceDLFinishTime = DateTimeUtil::NowSeconds();
        // Sent before mMode changes, so the record carries the mode that is being left.
        SendLog("download_switch");
    }
    mMode = mode;
    SetWorkers();
}

// A foreground download gets five threads, a background one a single thread to leave capacity for
// the game.
void DownloadManager::SetWorkers() const { Layer().DownloadThreadCount = mMode == Mode::NORMAL ? 5 : 1; }

// Does nothing before the first Begin. Both counters are raised: m_Requests outdates suspended
// work, and m_Disposals lets DownloadInBack return Disposed. The second one is separate because a
// new request also raises m_Requests but isn't a disposal.
void DownloadManager::DisposeDownload() {
    if (!m_HasRun) return;
    ++m_Requests;
    ++m_Disposals;
    Layer().DownloadCancelFunc();
    m_Download.Dispose();
    DlSizeCount = -1;
    mState = State::IDLE;
    Screen::Get().StaysOn = false;
}

void DownloadManager::SendLog(const char* kind) {
    const AssetHooks::DownloadLog log = AssetHooks::ActionLog();
    const int64_t all = AddressablePseudo::dlSizeMax, done = AddressablePseudo::dlSizeCount;
    // The type is sent one lower than stored, so 2 and 3 become 1 and 2. The kind is compared as
    // text, since equal literals needn't share an address. The rate is a percentage, 25 for 30 of
    // 120 bytes, and 0 if the total is 0, which avoids a division by zero.
    AssetHooks::SendActionLog({
        .Kind = kind,
        .SendNow = kind != std::string_view("download_start"),
        .load_id = log.mResourceLoadID,
        .type = log.mResourceDLType - 1,
        .pop_seg = mMode == Mode::NORMAL,
        .asset_version = AssetHooks::SettingManifest().ValueOr({}).asset_bundle_version,
        .size = log.mResourceDLSize,
        .device_name = ZUNBridge::getDeviceModel(),
        .os = ZUNBridge::getOSName(),
        .internet_connection = ZUNBridge::GetInternetReachability(),
        .error_count = log.mResourceDLErrorCount,
        .progress_rate = all > 0 ? static_cast<float>(done) / static_cast<float>(all) * 100 : 0,
        .time = log.mResourceDLFinishTime - log.mResourceDLStartTime,
        .start_time = log.mResourceDLStartTime,
        .end_time = log.mResourceDLFinishTime,
    });
}

// Rounds up to whole megabytes and then doubles: 1,500,000 bytes become 2 and then 4, while 0
// bytes stay 0.
int64_t DownloadManager::MegabytesNeeded(int64_t bytes) { return (bytes + 1'048'575) / 1'048'576 * 2; }

bool DownloadManager::IsEnoughStorageCapacity(int64_t bytes) {
    // The comparison is strict, so exactly 4 MB free isn't enough if 4 are needed.
    return MegabytesNeeded(bytes) < StorageUtils::GetFreeDiscSpaceMB();
}

bool DownloadManager::IsNetworkReachable() { return ZUNBridge::GetInternetReachability() != 0; }

// --- Downloads of the start-up

void DownloadManager::RequestFirstDownload() { StartTask(this, DownloadFirst()); }

void DownloadManager::FontDownloadRequest(Callback<> _successCB, Callback<> _failedCB) {
    if (IsNetworkReachable()) StartTask(this, DownloadFonts(_successCB, _failedCB));
    else _failedCB();
}

Task<DownloadManager::Outcome> DownloadManager::DownloadInBack(List<Text> labels) {
    AddIfNeed(labels, Text(""));
    int64_t size = 0;
    do { // another download may have started while the size was being computed
        co_await Until([this] { return !IsBusy(); });
        size = co_await Layer().GetDownloadSizeAsync(labels);
    } while (IsBusy());
    // Nothing is missing, so no request is made and no listener is notified.
    if (size <= 0) co_return Outcome::Nothing;
    const auto isDone = std::make_shared<bool>(false);
    // Taken before the request, so that a disposal at any later moment is noticed by the wait
    // below.
    const int disposals = m_Disposals;
    RequestDownload(Mode::BACK, labels, {.mCompleteCallback = {this, [=] { *isDone = true; }}});
    co_await Until([&] { return *isDone || m_Disposals != disposals; });
    co_return *isDone ? Outcome::Done : Outcome::Disposed;
}

Task<> DownloadManager::DownloadFirst() {
    if (AssetHooks::IsOffline() || AssetHooks::Player().DLResMode != DownloadResourceMode::Yet) co_return;
    const Outcome outcome = co_await DownloadInBack(Layer().FirstDownloadLabels);
    const AssetHooks::PlayerFields player = AssetHooks::Player();
    // The mode stays at Yet, so a later RequestFirstDownload tries again.
    if (outcome == Outcome::Disposed) co_return;
    if (outcome == Outcome::Nothing) {
        // Without a download Finish never ran, so what it would have recorded is set here.
        player.OtherFlag.On(Id::FirstResourceDownloaded);
        player.CatalogChanged = false;
    } else {
        player.DLResMode = DownloadResourceMode::Compact;
        player.CanOfflineMode = true;
    }
    AssetHooks::SavePlayerData();
}

Task<> DownloadManager::DownloadFonts(Callback<> success, Callback<> failed) {
    co_await Until([] { return AssetHooks::IsSaveLoaded(); });
    AssetHooks::Player().DLResMode = DownloadResourceMode::Font;
    AssetHooks::SavePlayerData();
    // Stays Disposed if the size query throws, so that an error takes the same path to the failure
    // handler as a disposal.
    Outcome outcome = Outcome::Disposed;
    try {
        outcome = co_await DownloadInBack(Layer().FontDownloadLabels);
    } catch (const Error& error) {
        Log::Error(std::string("The fonts cannot be downloaded: ") + error.what());
    }
    const AssetHooks::PlayerFields player = AssetHooks::Player();
    const bool hasFirst = player.OtherFlag.IsOn(Id::FirstResourceDownloaded);
    // Changes the mode only if it is still Font, so a choice made during the download survives. It
    // becomes Full if the first download was completed, and otherwise Yet, which lets
    // DownloadFirst run.
    if (player.DLResMode == DownloadResourceMode::Font)
        player.DLResMode = hasFirst ? DownloadResourceMode::Full : DownloadResourceMode::Yet;
    // Nothing counts as success too, because the fonts are already stored then.
    if (outcome != Outcome::Disposed) player.OtherFlag.On(Id::FontDownloaded);
    AssetHooks::SavePlayerData();
    if (outcome == Outcome::Disposed) failed();
    else success();
}
