#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/values/Color.h"

namespace engine {
class CanvasGroup;
class Component;
class Image;
class SceneObject;
} // namespace engine

// How the screen is covered and uncovered.
ENUM(FadeType, int32_t, NORMAL, LOADING, TIPS, WAVESCREEN, EASE_INQUINT, SCREENSHOT);
// The change between two parts of the game, by which the loading screen chooses its page.
ENUM(TipsDisplay, int32_t, PuzzleEntry = 1, PuzzleOther, TitleToHome, InHome, InPuzzle, GameToTitle, PuzzleToPuzzle);

// A screen that closes over the game and opens again. Always calls the callback, unless another movement replaces this
// one.
class ScreenCover {
public:
    virtual void WaitAnime() = 0;
    virtual void CloseAnime(TipsDisplay between, Callback<> closed) = 0;
    virtual void OpenAnime(Callback<> opened) = 0;
    virtual bool IsAnimePlay() const = 0;

    // If set, the next page explains diagonal moves or the first monster, which the player has just met.
    bool IsAfterNanameTutorial = false, IsAfterFirstFlarnoxButtle = false;

protected:
    ~ScreenCover() = default;
};

// Covers the screen with a colour, a picture or the loading screen. Set the parameters, then fade, and wait for
// IsFadeFinished:
//     manager->SetFadeParam(Color::Black, 0.5f, FadeType::NORMAL, TipsDisplay::PuzzleOther);
//     manager->FadeOut();
//     co_await Until([&] { return manager->IsFadeFinished; });
class ScreenFader {
public:
    void SetFadeParam(Color col, float time, FadeType fadeType, TipsDisplay _td);
    void SetFadeParam(FadeType type) { fadeType = type; }
    void SetFadeInParam(Color col, float time) { m_In = {col, time}; }
    void SetFadeOutParam(Color col, float time) { m_Out = {col, time}; }

    void FadeIn() { FadeIn(m_In.Tint, m_In.Seconds); }
    void FadeIn(Color col, float time);
    void FadeOut(bool isIgnoreTime = false) { FadeOut(m_Out.Tint, m_Out.Seconds, isIgnoreTime); }
    // Covers the screen. Below 0.03 seconds, the screen is covered at once, unless isIgnoreTime is set.
    void FadeOut(Color col, float time, bool isIgnoreTime = false);
    // Covers the screen with a screenshot of itself.
    void ScreenShotFadeStart(Callback<> _finishCallback);

    void LoadingScreenFadeOut(Callback<> _finishcb);
    void LoadingScreenFadeIn(Callback<> _finishcb);
    void InitLoadingScreenFirst();
    bool IsLoadingScreenAnime();
    void SetScreenNanameTutorialFlag() {
        if (ScreenCover* screen = LoadingScreen()) screen->IsAfterNanameTutorial = true;
    }
    void SetScreenFirstFlarnoxButtleFlag() {
        if (ScreenCover* screen = LoadingScreen()) screen->IsAfterFirstFlarnoxButtle = true;
    }

    FadeType CurrentFadeType() const { return fadeType; }
    bool IsFadeout = false;      // true while the screen is covered
    bool IsFadeFinished = false; // false during a fade

    // Objects on the fade canvas. Each may be null.
    struct FadeParts {
        Ref<Image> Cover;
        Ref<CanvasGroup> Character, Picture;
    };

    Callback<> OnFadeOutStart; // called once, when the loading screen starts to close
    Callback<> OnFadeOutFinish, OnFadeInFinish;

protected:
    ScreenFader() = default;
    ~ScreenFader() = default;

    void ResetFades();
    virtual Component& FadeHost() = 0;
    virtual FadeParts GetFadeParts() = 0;

private:
    struct Side {
        Color Tint = Color::Black;
        float Seconds = 0.5f;
    };

    Routine Fade(Color from, Color to, float seconds, bool isOut);
    Routine PlaceTips();
    void DeleteTips();
    void Finish(bool isOut);
    ScreenCover* LoadingScreen();
    Routine CoverWithPicture(Callback<> done);

    Side m_In, m_Out;
    FadeType fadeType = FadeType::NORMAL;
    TipsDisplay tipsDisplay = TipsDisplay::PuzzleOther;
    Ref<SceneObject> mPictureGO;
    Routine m_Fading;
};
