/*
 * Shows a bar and changing pictures while the requested labels are downloaded, then moves to the
 * state given with them. Download and KomaWait run side by side and meet through two flags:
 * mFinishKomaRequest asks the pictures to stop, and mAnimeEnd answers that they have. OnUpdate
 * moves the bar separately, so it may lag behind the real progress. SetDownloadInfo must be called
 * before the screen starts.
 */
#include "app/loading/DownloadScreen.h"

#include "assets/DownloadManager.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "session/GameInput.h"

#include <algorithm>

COMPONENT(DownloadScreen, FIELD(mGauge), FIELD(mProgress), FIELD(Panels));

namespace {

struct Request {
    List<Text> Labels = List<Text>::Empty();
    GameStateManager::GameStateType Next = GameStateManager::GameStateType::Title;
};
// Static, because the request is made before this screen's object exists.
Static<Request> s_Request;

constexpr float PanelSeconds = 10, FadeSeconds = 0.5f;

} // namespace

void DownloadScreen::SetDownloadInfo(const List<Text>& labels, GameStateManager::GameStateType next) {
    s_Request = Request{labels, next};
}

void DownloadScreen::OnStart() {
    for (int32_t i = 0; i < Panels.Count(); ++i) Panels[i]->SetAlpha(i == 0 ? 1.0f : 0.0f);
    StartTask(this, Download());
    StartRoutine(KomaWait());
}

// If the download fails, DownloadManager asks the player, and tries again or returns to the title.
Task<> DownloadScreen::Download() {
    // Without a manager there is nothing to wait for, so the next state follows at once.
    if (!DownloadManager::instance) co_return GoOn();
    const Reply<bool> finished;
    DownloadManager::instance->RequestDownload(
        DownloadManager::Mode::NORMAL, static_cast<const Request&>(s_Request).Labels,
        {.mCompleteCallback = finished.Tells<>(true),
         .mProgressCallback = {this, [this](float) { mCurProgress = DownloadManager::instance->GetProgress(); }}});
    co_await finished.Get();
    mCurProgress = 1;
    // The bar has to catch up first, or the screen would change before it looked full.
    co_await Until([this] { return mShowProgress >= 1; });
    // The order matters: KomaWait sets mAnimeEnd after it has seen this request, so waiting for
    // the answer first would never end.
    mFinishKomaRequest = true;
    co_await Until([this] { return mAnimeEnd; });
    GoOn();
}

void DownloadScreen::GoOn() {
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    manager->SetFadeParam(Color::Black, FadeSeconds, FadeType::TIPS, TipsDisplay::PuzzleOther);
    manager->SetNextGameState(static_cast<const Request&>(s_Request).Next);
}

// Moves the bar to the latest progress within at most a hundred frames, and never further.
void DownloadScreen::OnUpdate() {
    constexpr float Frames = 100, Slowest = 0.01f;
    if (mShowProgress >= mCurProgress) mChangeValue = 0;
    else if (mChangeValue == 0) mChangeValue = std::max((mCurProgress - mShowProgress) / Frames, Slowest);
    // The limit lets the bar land exactly on the target, which resets the step in the next frame.
    mShowProgress = std::min(mShowProgress + mChangeValue, mCurProgress);
    mGauge->SetFillAmount(mShowProgress);
    mProgress->SetText(Format("{0:f1}%", mShowProgress * 100));
}

// Ends after the given time, on the release of a touch, or when the download asks for the end,
// whichever comes first.
Routine DownloadScreen::TapOrTimeWait(float seconds) {
    for (float time = 0; time < seconds && !mFinishKomaRequest; time += Time::Delta()) {
        co_await Frame();
        if (GetGameInput().mTouchUpTrg) co_return;
    }
}

Routine DownloadScreen::KomaWait() {
    for (int32_t shown = 0; !mFinishKomaRequest && !Panels.IsEmpty();) {
        co_await TapOrTimeWait(PanelSeconds);
        // A finished download must not start another change of pictures. A fade that has already
        // begun runs to its end before the loop checks again.
        if (mFinishKomaRequest) break;
        const Ref<CanvasGroup> before = Panels[shown];
        shown = (shown + 1) % Panels.Count();
        TweenAlpha(before, 0, FadeSeconds);
        co_await TweenAlpha(Panels[shown], 1, FadeSeconds);
    }
    co_await Seconds(1); // leaves time to read the last picture
    // Reached even without pictures, since the loop is then skipped; otherwise Download would wait
    // forever.
    mAnimeEnd = true;
}
