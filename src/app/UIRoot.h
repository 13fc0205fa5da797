#pragma once

#include "app/loading/ScreenFader.h"
#include "engine/objects/Component.h"

namespace engine {
class Canvas;
class RectTransform;
} // namespace engine
class Splash;
class TalkView;

// What lies on the screen whatever the game is doing: the canvases for screens and dialogs, the fades and the splash.
class UIRoot : public Component {
public:
    ENUM(CanvasType, int32_t, NormalCanvas, FadeCanvas, FrontCanvas);

    // 0 for a canvas that is missing.
    int GetCanvasOrder(CanvasType type) const;
    ScreenFader::FadeParts GetFadeParts() const;

    // The gauge of the start, from 0 to 1.
    void SetLoaded(float share);
    void HideLoading();

    Ref<Splash> GetSplash() const { return m_Splash; } // none once it is over
    Ref<Canvas> NormalCanvas, FrontCanvas, FadeCanvas;

    // --- Views that several features share, each with a place of its own. They are empty or hidden until one needs
    // them.

    // Under the dialogs: the 3D characters with their light, and the gauge of the boomerang beside them.
    Ref<Canvas> CharacterUICanvas;
    Ref<SceneObject> UI3DLight;
    Ref<SceneObject> BoosterBoomerangSlider, BoosterBoomerangIcon, BoosterBoomerangFrame;
    // Over the dialogs: what tutorials show in the puzzle, over 3D views such as the home, and over everything.
    Ref<Canvas> TutorialCanvasPuzzle, TutorialCanvas3D, TutorialCanvas;
    Ref<TalkView> Talk; // stories
    Ref<Canvas> MovieCanvas;
    Ref<RectTransform> MissionNoticeParent; // at the upper edge
    // The sign that a tap cuts short what is going on.
    void TapToSkipDisplay(bool _disp);

private:
    Ref<Splash> m_Splash;
    Ref<SceneObject> TapToSkip;
    Ref<Image> FadeCover;
    Ref<CanvasGroup> FadeEfcLoading, PictureParent, FirstLoadingGauge;
    Ref<Image> FirstLoadingGaugeFill;

    DESCRIBED(UIRoot);
};
