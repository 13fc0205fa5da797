#pragma once

#include "engine/values/Vector3.h"
#include "ui/dialogs/PopupBase.h"

// A balloon beside the button that it explains, with an arrow that points at it.
class FloatingBalloonPopup : public PopupBase {
public:
    ENUM(eArrowDirection, int32_t, None, Top, Bottom, Right, Left);

    void InitPopup(const Text& nameButton);
    void SetArrawDir(eArrowDirection direction);

private:
    struct PopupInfo {
        Text NameButton;
        Vector3 Position;
        eArrowDirection ArrowDir = eArrowDirection::None;
        DESCRIBED(PopupInfo);
    };
    Vector3 Place(Vector3 position);

    List<PopupInfo> PopupInfoList; // if several have the button's name, the last one is used
    Ref<SceneObject> ArrowTop, ArrowBottom, ArrowRight, ArrowLeft;
    // The position is adapted to the aspect ratio (IsR) and to the canvas scale, along the chosen axes.
    bool IsX = false, IsY = false, IsCanvasScale = false, IsR = false;
    DESCRIBED(FloatingBalloonPopup);
};
