#pragma once

#include "app/loading/ScreenFader.h"
#include "engine/objects/Component.h"
#include "engine/values/Rect.h"

namespace engine {
class Canvas;
class RectTransform;
} // namespace engine
class Character3DSystemController;
class PopupBase;
class PuzzleGame;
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
    // Returns where things stand above the dialogs. Without a root, as in tests, they stand among them.
    static Ref<Transform> AboveDialogs();

    // --- Views that several features share, each with a place of its own. They are empty or hidden until one needs
    // them.

    // Under the dialogs: the player's cat, with the gauge of its boomerang.
    Ref<Canvas> CharacterUICanvas;
    Ref<SceneObject> BoosterBoomerangSlider, BoosterBoomerangIcon, BoosterBoomerangFrame;
    Ref<Character3DSystemController> mCharacter3DSystem;
    void DisplayCharacter3D_LF(bool _enable);    // beside a dialog, over the whole screen
    void DisplayCharacter3D_2D_LF(bool _enable); // beside the board
    void PlaceCharacter3D_2D(const Rect& place); // from the middle of a canvas; the gauge lies at its lower edge
    bool IsDispCharacter3D() const;              // beside a dialog
    void StandBeside(Ref<PopupBase> dialog);     // others that open over it also dim and cover the cat
    void OnLateUpdate() override;
    void Reset3DSystemState();
    void Setup3DSystemSlider(Ref<PuzzleGame> pg, bool useBooster);
    void ChangeDispSlider(Ref<PuzzleGame> pg, bool isDisp);
    // Over the dialogs: what tutorials show in the puzzle, over 3D views such as the home, and over everything.
    Ref<Canvas> TutorialCanvasPuzzle, TutorialCanvas3D, TutorialCanvas;
    Ref<TalkView> Talk; // stories
    Ref<Canvas> MovieCanvas;
    Ref<RectTransform> MissionNoticeParent; // at the upper edge
    // The sign that a tap cuts short what is going on.
    void TapToSkipDisplay(bool _disp);

private:
    void DisplayCharacter3D(bool isSolid, bool isFlat);

    Ref<PopupBase> m_Beside; // where the cat stands
    Ref<SceneObject> mCharacter3DImage_LF, mCharacter3DImage_2D_LF;
    Ref<Splash> m_Splash;
    Ref<SceneObject> TapToSkip;
    Ref<Image> FadeCover;
    Ref<CanvasGroup> FadeEfcLoading, PictureParent, FirstLoadingGauge;
    Ref<Image> FirstLoadingGaugeFill;

    DESCRIBED(UIRoot);
};
