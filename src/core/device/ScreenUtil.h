#pragma once

#include "core/types/Size.h"
#include "engine/async/Callback.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector4.h"

namespace engine {
class Texture2D;
}

// The screen in pixels and in the game's own units, 1920 wide and as high as the screen's shape gives. Everything is
// counted from the lower left corner; insets stand as left, right, lower, upper.
namespace ScreenUtil {

// What notches and rounded corners leave free, as of the last update. The canvases update it.
void UpdateSafeArea();
Rect SafeArea();
Vector4 SafeAreaPadding();
Vector4 SafeAreaPaddingRatio();
Vector4 LogicSafeAreaPadding();
// Takes this area, cut to insets of 5 % of the width and 6 % of the height, if one of them is larger. Tells whether.
bool validateSafeArea(Rect safeArea);

Types::Size GetScreenSize(); // in pixels
Vector2 GetLogicScreenSize();

// A part of what this frame shows, in units of a screen 960 high, at most so many pixels long. After a failure there is
// no picture.
void GetScreenShotTexture(Callback<Shared<Texture2D>> finishcb, Rect logicsize, int32_t maxpixellong);

// Turning the device: fix and change remember how it was, release and restore bring that back.
void BackupDeviceRotate();
void RestoreDeviceRotate(bool useBackupOrientation);
void FixDeviceRotate(); // on the landscape side on which it is
void ReleaseFixDeviceRotate();
void ChangeDeviceRotateToPortrait();

} // namespace ScreenUtil
