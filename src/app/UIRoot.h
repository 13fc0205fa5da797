#pragma once

#include "app/loading/ScreenFader.h"
#include "engine/objects/Component.h"

namespace engine {
class Canvas;
}
class Splash;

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

private:
    Ref<Splash> m_Splash;
    Ref<Image> FadeCover;
    Ref<CanvasGroup> FadeEfcLoading, PictureParent, FirstLoadingGauge;
    Ref<Image> FirstLoadingGaugeFill;

    DESCRIBED(UIRoot);
};
