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

// The elements that are on the screen in every state of the game: the canvases for screens and dialogs, the fades and
// the splash screen.
class UIRoot : public Component {
public:
    ENUM(CanvasType, int32_t, NormalCanvas, FadeCanvas, FrontCanvas);

    // Returns the sorting order of a canvas, or 0 if it is missing.
    int GetCanvasOrder(CanvasType type) const;
    ScreenFader::FadeParts GetFadeParts() const;

    // Sets the progress bar of the start, from 0 to 1.
    void SetLoaded(float share);
    void HideLoading();

    Ref<Splash> GetSplash() const { return m_Splash; } // null after the start
    Ref<Canvas> NormalCanvas, FrontCanvas, FadeCanvas;
    // Returns the parent for objects that lie above the dialogs. Without a UIRoot, as in tests, returns the parent of
    // the dialogs.
    static Ref<Transform> AboveDialogs();

    // --- Shared views, each with a fixed place. They are empty or hidden until a feature needs them.

    // The player's cat and the gauge of its boomerang, below the dialogs.
    Ref<Canvas> CharacterUICanvas;
    Ref<SceneObject> BoosterBoomerangSlider, BoosterBoomerangIcon, BoosterBoomerangFrame;
    Ref<Character3DSystemController> mCharacter3DSystem;
    void DisplayCharacter3D_LF(bool _enable);    // shows the cat beside a dialog, over the whole screen
    void DisplayCharacter3D_2D_LF(bool _enable); // shows the cat beside the board
    // The place is in canvas units, measured from the centre of the canvas. The gauge lies at its lower edge.
    void PlaceCharacter3D_2D(const Rect& place);
    bool IsDispCharacter3D() const;          // true while the cat is shown beside a dialog
    void StandBeside(Ref<PopupBase> dialog); // dialogs that open over this one also cover the cat
    void OnLateUpdate() override;
    void Reset3DSystemState();
    void Setup3DSystemSlider(Ref<PuzzleGame> pg, bool useBooster);
    void ChangeDispSlider(Ref<PuzzleGame> pg, bool isDisp);
    // The tutorials' canvases above the dialogs: in the puzzle, over 3D views such as the home screen, and over
    // everything.
    Ref<Canvas> TutorialCanvasPuzzle, TutorialCanvas3D, TutorialCanvas;
    Ref<TalkView> Talk; // for stories
    Ref<Canvas> MovieCanvas;
    Ref<RectTransform> MissionNoticeParent; // at the upper edge of the screen
    // Shows or hides the sign that a tap skips the current animation.
    void TapToSkipDisplay(bool _disp);

private:
    void DisplayCharacter3D(bool isSolid, bool isFlat);

    Ref<PopupBase> m_Beside; // the dialog beside which the cat stands
    Ref<SceneObject> mCharacter3DImage_LF, mCharacter3DImage_2D_LF;
    Ref<Splash> m_Splash;
    Ref<SceneObject> TapToSkip;
    Ref<Image> FadeCover;
    Ref<CanvasGroup> FadeEfcLoading, PictureParent, FirstLoadingGauge;
    Ref<Image> FirstLoadingGaugeFill;

    DESCRIBED(UIRoot);
};
