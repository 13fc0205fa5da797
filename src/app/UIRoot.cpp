/*
 * Gives the rest of the game access to the shared layers of the screen and controls a few of them
 * itself. Most methods switch or place one element at once. The character beside a dialog is
 * different: StandBeside remembers the dialog, and OnLateUpdate then sorts the picture above or
 * below the dialogs each frame. The loading bar is filled by SetLoaded and finally removed by
 * HideLoading, which also lets the connection panel appear.
 */
#include "app/UIRoot.h"

#include "app/TalkView.h"
#include "app/states/GameStateManager.h"
#include "app/title/Splash.h"
#include "characters/Character3DSystemController.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "puzzle/PuzzleGame.h"
#include "server/ConnectingPanel.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(UIRoot, FIELD(NormalCanvas), FIELD(FrontCanvas), FIELD(FadeCanvas), FIELD_AS(m_Splash, "Splash"),
          FIELD(FadeCover), FIELD(FadeEfcLoading), FIELD(PictureParent), FIELD(FirstLoadingGauge),
          FIELD(FirstLoadingGaugeFill), FIELD(CharacterUICanvas), FIELD_AS(mCharacter3DSystem, "Character3DSystem"),
          FIELD_AS(mCharacter3DImage_LF, "Character3DImage_LF"),
          FIELD_AS(mCharacter3DImage_2D_LF, "Character3DImage_2D_LF"), FIELD(BoosterBoomerangSlider),
          FIELD(BoosterBoomerangIcon), FIELD(BoosterBoomerangFrame), FIELD(TutorialCanvasPuzzle),
          FIELD(TutorialCanvas3D), FIELD(TutorialCanvas), FIELD(Talk), FIELD(MovieCanvas), FIELD(MissionNoticeParent),
          FIELD(TapToSkip));

namespace {

// The minimum width of the bar, because of its round ends.
constexpr float EmptyGauge = 33, FullGauge = 500, GaugeHeight = 55;

} // namespace

int UIRoot::GetCanvasOrder(CanvasType type) const {
    // A type outside the three known ones ends as an empty reference, and so gives 0 like a
    // missing canvas.
    const Ref<Canvas> canvas = type == CanvasType::NormalCanvas  ? NormalCanvas
                               : type == CanvasType::FadeCanvas  ? FadeCanvas
                               : type == CanvasType::FrontCanvas ? FrontCanvas
                                                                 : Ref<Canvas>();
    return canvas ? canvas->SortingOrder() : 0;
}

Ref<Transform> UIRoot::AboveDialogs() {
    // Falls back in steps: no manager, no root in it, or a root without a front canvas all lead to
    // the dialogs' own transform.
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    return root && root->FrontCanvas ? root->FrontCanvas->GetTransform() : PopupManager::Instance()->GetTransform();
}

ScreenFader::FadeParts UIRoot::GetFadeParts() const { return {FadeCover, FadeEfcLoading, PictureParent}; }

void UIRoot::TapToSkipDisplay(bool _disp) { TapToSkip->SetActive(_disp); }

// The two pictures share one 3D system, which has to run while either is visible. Each public
// variant passes false for the other picture, so showing one hides the other, and switching either
// off hides both and stops the system's object.
void UIRoot::DisplayCharacter3D(bool isSolid, bool isFlat) {
    mCharacter3DImage_LF->SetActive(isSolid);
    mCharacter3DImage_2D_LF->SetActive(isFlat);
    mCharacter3DSystem->GetSceneObject()->SetActive(isSolid || isFlat);
}
void UIRoot::DisplayCharacter3D_LF(bool _enable) { DisplayCharacter3D(_enable, false); }
void UIRoot::DisplayCharacter3D_2D_LF(bool _enable) { DisplayCharacter3D(false, _enable); }
void UIRoot::PlaceCharacter3D_2D(const Rect& place) {
    // The size for which the gauge was laid out. This GaugeHeight hides the one above, which
    // belongs to the loading bar.
    constexpr float GaugeWidth = 470, GaugeHeight = 100;
    // The gauge follows the width of the place alone: a place 235 wide gives the scale 0.5.
    const float scale = place.width / GaugeWidth;
    const auto put = [](const Ref<SceneObject>& object, Vector2 center) {
        // With both anchors in the middle of the parent, the position counts from its centre, and
        // the size delta is the full size.
        RectTransform& rect = *object->GetTransform()->AsRect();
        rect.SetAnchorMin({0.5f, 0.5f});
        rect.SetAnchorMax({0.5f, 0.5f});
        rect.SetAnchoredPosition(center);
        return &rect;
    };
    // The picture is larger than the cat, so that it has room to jump. The cat is less than half as high, and stands
    // above the lower edge. It isn't centred, because its wand is longer than its tail.
    constexpr float Picture = 1.53f, Feet = 0.341f, Aside = 0.1f;
    // At scale 0.5, the ground lies 40 units above the lower edge, on the upper part of the gauge.
    // A place 200 high gives a picture with sides of 306, whose centre is then about 104 above the
    // ground.
    const float side = place.height * Picture, ground = place.y + GaugeHeight * 0.8f * scale;
    put(mCharacter3DImage_2D_LF, {place.Center().x + place.width * Aside, ground + side * Feet})
        ->SetSizeDelta({side, side});
    // The gauge is scaled as a whole, unlike the picture, which gets a new size. Half the scaled
    // height lifts its centre, so that it rests on the lower edge.
    put(BoosterBoomerangSlider, {place.Center().x, place.y + GaugeHeight / 2 * scale})
        ->SetLocalScale({scale, scale, 1});
}
void UIRoot::StandBeside(Ref<PopupBase> dialog) { m_Beside = dialog; }
void UIRoot::OnLateUpdate() {
    constexpr int Over = 5, Under = -1; // relative to the dialogs' canvas
    if (!IsDispCharacter3D() || !PopupManager::IsExist()) return;
    const PopupManager& dialogs = *PopupManager::Instance();
    // The dialog must still be open but no longer on top. Once it has closed, other dialogs don't
    // push the cat down.
    const bool isCovered = dialogs.CurrentPopup() != m_Beside && dialogs.ActivePopup().Contains(m_Beside);
    // The order is set on the nearest canvas found from the picture upwards. With the dialogs at
    // 10, it becomes 15, or 9 when covered.
    mCharacter3DImage_LF->GetComponent<Canvas>(Search::Above)
        ->SetSortingOrder(NormalCanvas->SortingOrder() + (isCovered ? Under : Over));
}
// Looks at the picture for dialogs alone, so the cat beside the board doesn't count. A hidden
// parent also makes this false.
bool UIRoot::IsDispCharacter3D() const { return mCharacter3DImage_LF->IsActiveInHierarchy(); }

void UIRoot::Reset3DSystemState() { mCharacter3DSystem->ResetState(); }
void UIRoot::Setup3DSystemSlider(Ref<PuzzleGame> pg, bool useBooster) {
    mCharacter3DSystem->SetupSlider(pg, useBooster);
}
void UIRoot::ChangeDispSlider(Ref<PuzzleGame> pg, bool isDisp) { mCharacter3DSystem->ChangeDispSlider(pg, isDisp); }

void UIRoot::SetLoaded(float share) {
    // Half the progress gives 33 + 467 * 0.5 = 266.5 units. The share isn't clamped, so callers
    // must keep it between 0 and 1.
    FirstLoadingGaugeFill->GetTransform()->AsRect()->SetSizeDelta(
        {EmptyGauge + (FullGauge - EmptyGauge) * share, GaugeHeight});
}

void UIRoot::HideLoading() {
    // Ends a fade that is still running, so that two don't change the same alpha.
    KillTweens(FirstLoadingGauge);
    TweenAlpha(FirstLoadingGauge, 0, 0.5f).OnComplete(this, [this] {
        // The object is switched off after the fade, since doing it earlier would cut the fade
        // short. The connection panel waits until then, too, and may be absent.
        FirstLoadingGauge->GetSceneObject()->SetActive(false);
        if (const Ref<ConnectingPanel> panel = ConnectingPanel::Find()) panel->EnableShow();
    });
}
