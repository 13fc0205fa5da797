/*
 * Converts the screen's safe area into insets in pixels, ratios and logical units, takes
 * screenshots, and switches the permitted rotations. The inset functions all work from s_SafeArea,
 * which UpdateSafeArea and validateSafeArea write, so they are only as recent as the last of these
 * calls. Screenshots run as a coroutine that reads the pixels, shrinks them if needed and answers
 * through a callback. The rotation functions share one saved set of settings.
 */
#include "core/device/ScreenUtil.h"

#include "core/GameUtilTexture.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Log.h"
#include "engine/platform/Screen.h"
#include "engine/values/Numbers.h"
#include "engine/values/Static.h"

namespace ScreenUtil {

namespace {

constexpr float LogicWidth = 1920, PictureHeight = 960;
// Limits as fractions: left and right of the screen's width, top and bottom of its height.
constexpr float PADDINGLIMIT_RATIO_LEFT = 0.05f, PADDINGLIMIT_RATIO_RIGHT = 0.05f;
constexpr float PADDINGLIMIT_RATIO_TOP = 0.06f, PADDINGLIMIT_RATIO_BOTTOM = 0.06f;

Static<Rect> s_SafeArea; // empty until the first update

struct Rotation {
    Orientation Facing = Orientation::Automatic;
    bool ToPortrait = false, ToPortraitUpsideDown = false, ToLandscapeLeft = false, ToLandscapeRight = false;
};
// There is room for one backup, so a second one replaces the first, and pairs of fixing and
// releasing can't be nested.
Static<Rotation> s_Backup;

Vector2 ScreenSize() { return {static_cast<float>(Screen::Get().Width), static_cast<float>(Screen::Get().Height)}; }

// Right and top are what remains beyond the area: with a width of 2400, x = 100 and width = 2200,
// the right inset is 2400 - 2300 = 100.
Vector4 PaddingOf(Rect area) {
    const Vector2 screen = ScreenSize();
    return {area.x, screen.x - (area.x + area.width), area.y, screen.y - (area.y + area.height)};
}

Vector4 RatioOf(Vector4 padding) {
    const Vector2 screen = ScreenSize();
    return {padding.x / screen.x, padding.y / screen.x, padding.z / screen.y, padding.w / screen.y};
}

void Allow(Rotation rotation) {
    Screen& screen = Screen::Get();
    screen.TurnsToPortrait = rotation.ToPortrait;
    screen.TurnsToPortraitUpsideDown = rotation.ToPortraitUpsideDown;
    screen.TurnsToLandscapeLeft = rotation.ToLandscapeLeft;
    screen.TurnsToLandscapeRight = rotation.ToLandscapeRight;
    screen.Facing = rotation.Facing;
}

// Returns the picture unchanged if neither side exceeds maxpixellong; smaller pictures are never
// enlarged.
Task<Shared<Texture2D>> Capture(Rect pixels, int32_t maxpixellong) {
    // The pixels are read only when the frame is complete.
    co_await EndOfFrame();
    const int32_t width = ToInt(pixels.width), height = ToInt(pixels.height);
    const Shared<Texture2D> picture = Texture2D::OfScreen(ToInt(pixels.x), ToInt(pixels.y), width, height);
    if (width <= maxpixellong && height <= maxpixellong) co_return picture;
    const float shape = static_cast<float>(width) / static_cast<float>(height);
    const float length = static_cast<float>(maxpixellong);
    // The longer side becomes maxpixellong and the other follows the shape. With a limit of 1000,
    // 2000 x 1000 has shape 2 and becomes 1000 x 500, while 1000 x 2000 has shape 0.5 and becomes
    // 500 x 1000.
    const Vector2Int size = width > height ? Vector2Int(maxpixellong, ToInt(length / shape))
                                           : Vector2Int(ToInt(length * shape), maxpixellong);
    co_return co_await GameUtil::ResizeTexture2D(picture, size, true, {});
}

// Always calls finishcb, since the caller's screen waits for it.
Task<> CaptureAndAnswer(Callback<Shared<Texture2D>> finishcb, Rect pixels, int32_t maxpixellong) {
    Shared<Texture2D> picture;
    try {
        picture = co_await Capture(pixels, maxpixellong);
    } catch (...) {
        Log::Error("No picture of the screen: " + DescribeError(std::current_exception()));
    }
    // This stays outside the try block, so an exception from the callback isn't logged as a failed
    // capture. After a failure, picture is still null here.
    finishcb(picture);
}

} // namespace

void UpdateSafeArea() { s_SafeArea = Screen::Get().SafeArea(); }
Rect SafeArea() { return s_SafeArea; }

// Without the test, an area not yet read would give insets as large as the whole screen.
Vector4 SafeAreaPadding() { return s_SafeArea == Rect() ? Vector4() : PaddingOf(s_SafeArea); }
Vector4 SafeAreaPaddingRatio() { return RatioOf(SafeAreaPadding()); }
// Ratios carry over between units: a left inset of 5 % of the width is 96 of 1920 units.
Vector4 LogicSafeAreaPadding() {
    const Vector4 ratio = SafeAreaPaddingRatio();
    const Vector2 size = GetLogicScreenSize();
    return {ratio.x * size.x, ratio.y * size.x, ratio.z * size.y, ratio.w * size.y};
}

// On a 2000 x 1000 screen, a left inset of 150 is 0.075 of the width and is cut to 0.05, or 100
// pixels. With no other insets, the stored area becomes x = 100, width = 1900 and the full height.
bool validateSafeArea(Rect safeArea) {
    const Vector4 ratio = RatioOf(PaddingOf(safeArea));
    // One inset at or above its limit is enough to go on; then all four are rebuilt, and those
    // below their limit keep their size.
    if (ratio.x < PADDINGLIMIT_RATIO_LEFT && ratio.y < PADDINGLIMIT_RATIO_RIGHT &&
        ratio.z < PADDINGLIMIT_RATIO_BOTTOM && ratio.w < PADDINGLIMIT_RATIO_TOP)
        return false;
    const Vector2 screen = ScreenSize();
    const float left = std::min(ratio.x, PADDINGLIMIT_RATIO_LEFT) * screen.x;
    const float right = std::min(ratio.y, PADDINGLIMIT_RATIO_RIGHT) * screen.x;
    const float lower = std::min(ratio.z, PADDINGLIMIT_RATIO_BOTTOM) * screen.y;
    const float upper = std::min(ratio.w, PADDINGLIMIT_RATIO_TOP) * screen.y;
    s_SafeArea = Rect(left, lower, screen.x - (left + right), screen.y - (lower + upper));
    return true;
}

Types::Size GetScreenSize() { return {Screen::Get().Width, Screen::Get().Height}; }

// A screen of 2400 x 1200 pixels gives 1920 x 960 units.
Vector2 GetLogicScreenSize() {
    const Vector2 screen = ScreenSize();
    return {LogicWidth, screen.y / screen.x * LogicWidth};
}

void GetScreenShotTexture(Callback<Shared<Texture2D>> finishcb, Rect logicsize, int32_t maxpixellong) {
    // The height alone sets the scale for both axes: on a screen 1440 pixels high it is 1.5, so x
    // = 100 becomes 150. These units equal those of GetLogicScreenSize only if the screen is twice
    // as wide as high.
    const float scale = ScreenSize().y / PictureHeight;
    const Rect pixels(logicsize.x * scale, logicsize.y * scale, logicsize.width * scale, logicsize.height * scale);
    StartProcessTask(CaptureAndAnswer(std::move(finishcb), pixels, maxpixellong));
}

void BackupDeviceRotate() {
    const Screen& screen = Screen::Get();
    s_Backup = Rotation{screen.Facing, screen.TurnsToPortrait, screen.TurnsToPortraitUpsideDown,
                        screen.TurnsToLandscapeLeft, screen.TurnsToLandscapeRight};
}

void RestoreDeviceRotate(bool useBackupOrientation) {
    Rotation rotation = s_Backup;
    // Only the facing is replaced; the permitted sides still come from the backup.
    if (!useBackupOrientation) rotation.Facing = Orientation::Automatic;
    Allow(rotation);
}

void FixDeviceRotate() {
    // The backup comes first because the next line reads the facing from it.
    BackupDeviceRotate();
    const bool right = s_Backup.Facing == Orientation::LandscapeRight;
    // Exactly one side stays permitted. Any facing other than LandscapeRight, Automatic included,
    // leads to LandscapeLeft.
    Allow({right ? Orientation::LandscapeRight : Orientation::LandscapeLeft, false, false, !right, right});
}

void ReleaseFixDeviceRotate() { RestoreDeviceRotate(false); }

void ChangeDeviceRotateToPortrait() {
    BackupDeviceRotate();
    Allow({Orientation::Portrait, true, false, false, false});
}

} // namespace ScreenUtil
