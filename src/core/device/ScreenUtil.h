#pragma once

#include "core/types/Size.h"
#include "engine/async/Callback.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector4.h"

namespace engine {
class Texture2D;
}

// The size, safe area and rotation of the screen, in pixels or in logical units. The screen is 1920 units wide, and its
// height follows from the aspect ratio. The origin is the lower left corner. Insets are ordered left, right, bottom,
// top.
namespace ScreenUtil {

// Reads the safe area, which excludes notches and rounded corners. The canvases call this; the functions below return
// the last result.
void UpdateSafeArea();
Rect SafeArea();
Vector4 SafeAreaPadding();
Vector4 SafeAreaPaddingRatio();
Vector4 LogicSafeAreaPadding();
// Sets the safe area if at least one of its insets reaches the limit: 5 % of the width or 6 % of the height. Larger
// insets are reduced to the limit. Returns false if the safe area stays as it was.
bool validateSafeArea(Rect safeArea);

Types::Size GetScreenSize(); // in pixels
Vector2 GetLogicScreenSize();

// Takes a screenshot of a part of this frame. The rectangle is in units of a screen that is 960 high. If the picture is
// longer than maxpixellong, it is scaled down. The callback gets null after a failure.
void GetScreenShotTexture(Callback<Shared<Texture2D>> finishcb, Rect logicsize, int32_t maxpixellong);

// These control the rotation of the device's screen. FixDeviceRotate and ChangeDeviceRotateToPortrait save the current
// settings; ReleaseFixDeviceRotate and RestoreDeviceRotate restore them. Without useBackupOrientation, the screen then
// rotates automatically.
void BackupDeviceRotate();
void RestoreDeviceRotate(bool useBackupOrientation);
void FixDeviceRotate(); // keeps the current landscape side
void ReleaseFixDeviceRotate();
void ChangeDeviceRotateToPortrait();

} // namespace ScreenUtil
