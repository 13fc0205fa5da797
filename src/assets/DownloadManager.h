#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Subscription.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

// Runs the game's downloads, either in the foreground, where the player waits, or in the background.
//     DownloadManager::instance->RequestDownload(Mode::NORMAL, labels, {.mCompleteCallback = {this, [this] { … }}});
// If a download fails, a dialog asks the player in the foreground, and the background download restarts by itself. The
// component is part of the main scene.
class DownloadManager : public Component {
public:
    ENUM(State, int32_t, INIT, IDLE, GET_DOWNLOAD_SIZE, START, DOWNLOADING, LOAD_REMOTE_DATA, NEXT, WAIT, ERROR);
    ENUM(Mode, int32_t, NORMAL, BACK);
    // Callbacks for the progress of all downloads.
    struct NotifyProgress {
        Callback<> mCompleteCallback;
        Callback<float> mProgressCallback; // from 0 to 1
        Callback<std::exception_ptr> mErrorCallback;
    };

    static inline Static<Ref<DownloadManager>> instance;

    void RequestDownload(Mode mode, const List<Text>& labels);
    void RequestDownload(Mode mode, const List<Text>& labels, const NotifyProgress& listener);
    void RequestNotifyProgress(const NotifyProgress& listener);
    // Downloads what the first start needs, in the background.
    void RequestFirstDownload();
    // Downloads the fonts of the player's language. Calls one of the two handlers at the end.
    void FontDownloadRequest(Callback<> _successCB, Callback<> _failedCB);
    void ChangeMode(Mode mode);
    void DisposeDownload();

    bool IsDownloading() const { return mState == State::DOWNLOADING; }
    bool IsBusy() const { return mState != State::IDLE; }
    // True in the frame in which a download ends.
    bool IsDownloadComplete() const { return mState == State::LOAD_REMOTE_DATA; }
    // The progress over all attempts of the current download, from 0 to 1.
    float GetProgress() const { return mCurProgress; }
    void SetState(State state) { mState = state; }

    // Returns the free space needed to store this many bytes; old files are deleted last.
    static int64_t MegabytesNeeded(int64_t bytes);
    static bool IsEnoughStorageCapacity(int64_t bytes);
    static bool IsNetworkReachable();

    Callback<> StartDownload, EndDownload;
    float mCurProgress = 0;

    void OnAwake() override { instance = this; }
    void OnStart() override;
    void OnUpdate() override;

private:
    enum class Outcome { Nothing, Done, Disposed };

    Task<> GetSize();
    void Begin();
    void Progress();
    void Finish();
    bool HasFontsAlone() const;
    void Complete();
    void Fail(const char* what, std::exception_ptr cause = nullptr);
    void HandleError();
    void AskPlayer();
    void TryAgain();
    Task<> TryAgainLater();

    Task<Outcome> DownloadInBack(List<Text> labels);
    Task<> DownloadFirst();
    Task<> DownloadFonts(Callback<> success, Callback<> failed);

    void SendLog(const char* kind);
    void SetWorkers() const;

    State mState = State::INIT;
    Mode mMode = Mode::NORMAL;
    List<Text> mLabels;
    List<NotifyProgress> mNotifyList;
    int m_Requests = 0, m_Disposals = 0; // counters that identify outdated callbacks
    Subscription m_Download;
    bool m_HasRun = false;

    int64_t mDonloadSize = 0;
    float mBaseProgress = 0; // the progress of earlier attempts
    float m_RunProgress = 0;
    std::exception_ptr mException;
    double m_Pause = 0;       // seconds before the next background attempt
    int64_t m_LeftBefore = 0; // bytes at the start of the last attempt

    int64_t CheckDlSize = 0;  // of the last run; a different size is logged as a new download
    int64_t DlSizeCount = -1; // of the last logged error

    DESCRIBED(DownloadManager);
};
