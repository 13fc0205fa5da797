/*
 * Covers and uncovers the screen, one fade at a time. FadeIn and FadeOut stop the running routine
 * and start Fade, which either hands over to the loading screen or tweens the cover and the
 * picture on it. Finish then sets the flags and calls the matching callback, so a fade that was
 * stopped before its end reports nothing. The parameters stay set from one fade to the next.
 */
#include "app/loading/ScreenFader.h"

#include "assets/ResManager.h"
#include "core/device/ScreenUtil.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture2D.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"

namespace {

constexpr float ShortestSeconds = 0.03f;
constexpr const char* TipsAddress = "TIPS001";
// Seconds after which the game continues even if the loading screen hasn't finished.
constexpr float LongestLoadingScreen = 10;

void SetAlpha(const Ref<CanvasGroup>& group, float alpha) {
    if (group) group->SetAlpha(alpha);
}

} // namespace

void ScreenFader::SetFadeParam(Color col, float time, FadeType type, TipsDisplay _td) {
    m_In = m_Out = {col, time};
    fadeType = type;
    tipsDisplay = _td;
}

void ScreenFader::ResetFades() { SetFadeParam(Color::Black, 0.5f, FadeType::NORMAL, TipsDisplay::PuzzleOther); }

void ScreenFader::FadeIn(Color col, float time) {
    // A time that is too short makes the cover start clear, so the screen is free at once. The
    // fade still runs for 0.03 seconds and ends in the usual way.
    const bool isShort = time < ShortestSeconds;
    m_Fading.Stop();
    m_Fading = FadeHost().StartRoutine(
        Fade(isShort ? Color::Clear : col, Color::Clear, std::max(time, ShortestSeconds), false));
}

void ScreenFader::FadeOut(Color col, float time, bool isIgnoreTime) {
    const bool isShort = time < ShortestSeconds && !isIgnoreTime;
    m_Fading.Stop();
    m_Fading = FadeHost().StartRoutine(Fade(isShort ? col : Color::Clear, col, isShort ? ShortestSeconds : time, true));
}

Routine ScreenFader::Fade(Color from, Color to, float seconds, bool isOut) {
    IsFadeFinished = false;
    // Copied, because SetFadeParam can change the member while this routine waits.
    const FadeType type = fadeType;
    const FadeParts parts = GetFadeParts();
    // The picture on the cover that belongs to this kind of fade, and fades together with it.
    const Ref<CanvasGroup> shown = type == FadeType::LOADING ? parts.Character
                                   : type == FadeType::TIPS  ? parts.Picture
                                                             : Ref<CanvasGroup>();
    if (type == FadeType::WAVESCREEN) {
        if (parts.Cover) parts.Cover->SetEnabled(false);
        DeleteTips();
        co_await Seconds(0);
        // Shared, because the answer can come after this routine has reached its limit or been
        // stopped.
        const auto done = std::make_shared<bool>(false);
        const Callback<> answer(Process, [done] { *done = true; });
        if (isOut) {
            std::exchange(OnFadeOutStart, nullptr)();
            LoadingScreenFadeOut(answer);
        } else {
            LoadingScreenFadeIn(answer);
        }
        // The loading screen drops the callback when another movement replaces this one, so the
        // limit keeps the fade from waiting forever.
        const double limit = Time::RealSeconds() + LongestLoadingScreen;
        co_await Until([&] { return *done || Time::RealSeconds() > limit; });
        Finish(isOut);
        co_return;
    }

    for (const Ref<CanvasGroup>& group : {parts.Character, parts.Picture})
        if (group != shown) SetAlpha(group, 0);
    // The picture must be there before the tweens start, so covering waits for its load.
    if (type == FadeType::TIPS && isOut) co_await PlaceTips();
    else if (type != FadeType::TIPS && type != FadeType::LOADING) DeleteTips();

    if (parts.Cover) {
        KillTweens(parts.Cover);
        // A screenshot gets its final colour at once and skips the tween below, since it looks
        // like the screen it covers.
        parts.Cover->SetColor(type == FadeType::SCREENSHOT && isOut ? to : from);
        parts.Cover->SetEnabled(true);
    }
    co_await Seconds(0);
    if (shown) {
        KillTweens(shown);
        TweenAlpha(shown, isOut ? 1 : 0, seconds);
    }
    if (parts.Cover && !(type == FadeType::SCREENSHOT && isOut)) {
        Tween fade = TweenColor(parts.Cover, to, seconds).SetClock(Clock::Real);
        fade.SetEase(type == FadeType::EASE_INQUINT ? Ease::InQuint : Ease::OutQuad);
        co_await fade;
    }
    // Only the cover's tween is awaited, so the group is put to its end value here.
    SetAlpha(shown, isOut ? 1 : 0);
    if (!isOut) {
        if (parts.Cover) {
            parts.Cover->SetEnabled(false);
            // Otherwise a later colour fade would tint the old screenshot.
            if (type == FadeType::SCREENSHOT) parts.Cover->SetSprite(nullptr);
        }
        DeleteTips();
    }
    Finish(isOut);
}

void ScreenFader::Finish(bool isOut) {
    // The flags come first, so a callback that reads them sees the finished fade.
    IsFadeout = isOut;
    IsFadeFinished = true;
    (isOut ? OnFadeOutFinish : OnFadeInFinish)();
}

Routine ScreenFader::PlaceTips() {
    // mPictureGO holds a single picture, so the former one has to go before it is overwritten.
    DeleteTips();
    const Ref<CanvasGroup> parent = GetFadeParts().Picture;
    if (!parent) co_return;
    const auto answered = std::make_shared<bool>(false);
    const Callback<> end(Process, [answered] { *answered = true; });
    const auto place = [this, parent, answered](const Shared<Template>& picture) {
        if (parent) mPictureGO = Instantiate(picture->Root(), parent->GetTransform());
        *answered = true;
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(TipsAddress, {&FadeHost(), place},
                                                           ResManager::CachePriority::None, {Process, end}, end);
    co_await Until([&] { return *answered; });
}

void ScreenFader::DeleteTips() {
    if (mPictureGO) Destroy(std::exchange(mPictureGO, nullptr));
}

// Looked up by name for each call, so no pointer is kept after the object is gone. Without the
// object this gives null, and the two functions below call their callback at once.
ScreenCover* ScreenFader::LoadingScreen() {
    const Ref<SceneObject> object = Scenes::Find("ScreenWave");
    return object ? object->GetComponent<ScreenCover>().Get() : nullptr;
}

void ScreenFader::LoadingScreenFadeOut(Callback<> _finishcb) {
    if (ScreenCover* screen = LoadingScreen()) screen->CloseAnime(tipsDisplay, std::move(_finishcb));
    else _finishcb();
}

void ScreenFader::LoadingScreenFadeIn(Callback<> _finishcb) {
    if (ScreenCover* screen = LoadingScreen()) screen->OpenAnime(std::move(_finishcb));
    else _finishcb();
}

void ScreenFader::InitLoadingScreenFirst() {
    if (ScreenCover* screen = LoadingScreen()) screen->WaitAnime();
}

bool ScreenFader::IsLoadingScreenAnime() {
    const ScreenCover* screen = LoadingScreen();
    return screen && screen->IsAnimePlay();
}

void ScreenFader::ScreenShotFadeStart(Callback<> _finishCallback) {
    // Not kept in m_Fading, because FadeOut stops that routine and would end this one before it
    // could call `done`.
    FadeHost().StartRoutine(CoverWithPicture(std::move(_finishCallback)));
}

Routine ScreenFader::CoverWithPicture(Callback<> done) {
    // The frame has to be fully drawn before the screen is read.
    co_await EndOfFrame();
    const Types::Size size = ScreenUtil::GetScreenSize();
    const Shared<Texture2D> picture = Texture2D::OfScreen(0, 0, size.Width, size.Height);
    if (const Ref<Image> cover = GetFadeParts().Cover) cover->SetSprite(New<Sprite>(picture));
    co_await Seconds(0);
    SetFadeParam(Color::White, 0.5f, FadeType::SCREENSHOT, TipsDisplay::PuzzleOther);
    FadeOut();
    // Both flags are needed: after an earlier uncovering, IsFadeFinished can still be true, but
    // IsFadeout is false.
    co_await Until([&] { return IsFadeFinished && IsFadeout; });
    done();
}
