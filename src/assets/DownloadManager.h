#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Subscription.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

// Carries out the downloads that the game asks for: in the front, where the player waits for them, or in the back.
//     DownloadManager::instance->RequestDownload(Mode::NORMAL, labels, {.mCompleteCallback = {this, [this] { … }}});
// A failed one asks the player in the front, and begins again by itself in the back. It stands in the main scene.
class DownloadManager : public Component {
public:
    ENUM(State, int32_t, INIT, IDLE, GET_DOWNLOAD_SIZE, START, DOWNLOADING, LOAD_REMOTE_DATA, NEXT, WAIT, ERROR);
    ENUM(Mode, int32_t, NORMAL, BACK);
    // Hears of all downloads from now on.
    struct NotifyProgress {
        Callback<> mCompleteCallback;
        Callback<float> mProgressCallback; // from 0 to 1
        Callback<std::exception_ptr> mErrorCallback;
    };

    static inline Static<Ref<DownloadManager>> instance;

    void RequestDownload(Mode mode, const List<Text>& labels);
    void RequestDownload(Mode mode, const List<Text>& labels, const NotifyProgress& listener);
    void RequestNotifyProgress(const NotifyProgress& listener);
    // What the first start needs, in the back.
    void RequestFirstDownload();
    // The fonts of the player's language. One of the two is called at the end.
    void FontDownloadRequest(Callback<> _successCB, Callback<> _failedCB);
    void ChangeMode(Mode mode);
    void DisposeDownload();

    bool IsDownloading() const { return mState == State::DOWNLOADING; }
    bool IsBusy() const { return mState != State::IDLE; }
    // For the frame in which a download has come to its end.
    bool IsDownloadComplete() const { return mState == State::LOAD_REMOTE_DATA; }
    // Of all attempts at the present download together, from 0 to 1.
    float GetProgress() const { return mCurProgress; }
    void SetState(State state) { mState = state; }

    // What must be free to store so many bytes, since the old files go last.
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
    int m_Requests = 0, m_Disposals = 0; // so that what belongs to an older one falls silent
    Subscription m_Download;
    bool m_HasRun = false;

    int64_t mDonloadSize = 0;
    float mBaseProgress = 0; // reached by earlier attempts
    float m_RunProgress = 0;
    std::exception_ptr mException;
    double m_Pause = 0;       // before the next attempt in the back
    int64_t m_LeftBefore = 0; // bytes, when the last attempt began

    int64_t CheckDlSize = 0;  // of the last run; another one is logged as a new download
    int64_t DlSizeCount = -1; // of the last failure that was logged

    DESCRIBED(DownloadManager);
};
