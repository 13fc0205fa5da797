/*
 * Places a balloon with the values of a list entry that is found by button name, and turns on the
 * matching arrow. InitPopup finds the entry, Place adapts its position to the screen and the
 * canvas, and SetArrawDir switches the arrows. If no entry has the name, the position and the
 * arrows stay as they were.
 */
#include "ui/dialogs/FloatingBalloonPopup.h"

#include "core/device/ScreenUtil.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"

COMPONENT(FloatingBalloonPopup, BASE(PopupBase), FIELD(PopupInfoList), FIELD(ArrowTop), FIELD(ArrowBottom),
          FIELD(ArrowRight), FIELD(ArrowLeft), FIELD(IsX), FIELD(IsY), FIELD(IsCanvasScale), FIELD(IsR));
DESCRIBE(FloatingBalloonPopup::PopupInfo, FIELD(NameButton), FIELD(Position), FIELD(ArrowDir));

void FloatingBalloonPopup::InitPopup(const Text& nameButton) {
    IsSortBlackFilterOnClose = false;
    for (const PopupInfo& info : PopupInfoList) {
        if (info.NameButton != nameButton) continue;
        GetTransform()->SetLocalPosition(Place(info.Position));
        SetArrawDir(info.ArrowDir);
    }
}

Vector3 FloatingBalloonPopup::Place(Vector3 position) {
    if (IsR) {
        const Types::Size screen = ScreenUtil::GetScreenSize();
        // The ratio is 1 at 1920x1080. At 2160x1080 it is 1.125, so an x of 900 becomes 800.
        const float ratio = 1080.0f * static_cast<float>(screen.Width) / (1920.0f * static_cast<float>(screen.Height));
        if (IsX) position.x /= ratio;
        if (IsY) position.y /= ratio;
    }
    if (const Ref<Canvas> canvas =
            IsCanvasScale ? GetSceneObject()->GetComponent<Canvas>(Search::Above) : Ref<Canvas>()) {
        const Vector3 scale = canvas->GetTransform()->LocalScale();
        if (IsX) position.x /= scale.x;
        if (IsY) position.y *= scale.y;
    }
    return position;
}

void FloatingBalloonPopup::SetArrawDir(eArrowDirection direction) {
    // The order must match the enum after None, whose value 0 hides all four.
    const Ref<SceneObject> arrows[] = {ArrowTop, ArrowBottom, ArrowRight, ArrowLeft};
    for (int i = 0; i < 4; ++i) arrows[i]->SetActive(i + 1 == static_cast<int>(direction));
}
