/*
 * Checks units, insets, screenshots and rotation of the device, and saving a picture as a file.
 * The fixture replaces the screen with one that has a notch, and the tests change its size and
 * facing through Device. Insets are stored by a separate update and read later, so the order of
 * those calls matters. Screenshots answer through a callback some time after the call, so these
 * tests turn the clock until it comes.
 */
#include "core/device/ScreenUtil.h"

#include "core/device/ShareUtil.h"
#include "core/device/StorageUtils.h"
#include "engine/draw/Texture2D.h"
#include "engine/platform/Screen.h"
#include "engine/testing/GameTest.h"

#include <png.h>

namespace {

struct NotchedScreen : Screen {
    // This leaves 240 free on the left of a screen 2400 wide. The rect does not follow Resize.
    Rect SafeArea() const override { return Rect(240, 0, 2160, 1080); }
};

struct ScreenUtilTest : GameTest {
    ScreenUtilTest() { Resize(2400, 1080); }
    void Resize(int width, int height) {
        Device.Width = width;
        Device.Height = height;
    }

    // Members are initialised before the constructor's body, so Resize can already use this there.
    Screen& Device = Screen::Use<NotchedScreen>();
};

// The width is 1920 units, a factor of 0.8, which turns 1080 into 864.
TEST_F(ScreenUtilTest, KnowsTheGamesOwnUnits) { EXPECT_EQ(ScreenUtil::GetLogicScreenSize(), Vector2(1920, 864)); }

TEST_F(ScreenUtilTest, TellsTheInsets) {
    EXPECT_EQ(ScreenUtil::SafeAreaPadding(), Vector4()) << "nothing is known yet";
    ScreenUtil::UpdateSafeArea();
    EXPECT_EQ(ScreenUtil::SafeAreaPadding(), Vector4(240, 0, 0, 0));
    // The left inset of 240 pixels times 0.8 is 192 units.
    EXPECT_TRUE(Same(ScreenUtil::LogicSafeAreaPadding(), Vector4(192, 0, 0, 0)));
}

TEST_F(ScreenUtilTest, CutsLargeInsets) {
    // An area that covers the whole screen is refused, and nothing is stored.
    EXPECT_FALSE(ScreenUtil::validateSafeArea(Rect(0, 0, 2400, 1080)));
    EXPECT_EQ(ScreenUtil::SafeArea(), Rect());
    EXPECT_TRUE(ScreenUtil::validateSafeArea(Rect(240, 0, 2160 - 24, 1080)));
    // The left inset of 240 is cut to 120, while the 24 on the right is small enough to stay.
    // UpdateSafeArea, tested above, keeps the full 240.
    EXPECT_EQ(ScreenUtil::SafeAreaPadding(), Vector4(120, 24, 0, 0));
}

TEST_F(ScreenUtilTest, TakesPicturesOfTheScreen) {
    // Sizes are meant for a screen 960 high and grow with the real one: 400 * 1080 / 960 = 450.
    // Then the longer side is limited to 512 and the other follows in proportion, cut to a whole
    // number: 100 by 1000 becomes 51 by 512.
    const struct {
        int ScreenHeight, Width, Height, ExpectedWidth, ExpectedHeight;
    } cases[] = {
        {1080, 400, 400, 450, 450}, {1440, 400, 400, 512, 512}, {960, 1024, 512, 512, 256}, {960, 100, 1000, 51, 512}};
    for (const auto& each : cases) {
        Resize(1920, each.ScreenHeight);
        Shared<Texture2D> picture;
        bool answered = false;
        const Rect part(0, 0, static_cast<float>(each.Width), static_cast<float>(each.Height));
        ScreenUtil::GetScreenShotTexture(
            {Process, [&](const Shared<Texture2D>& taken) { picture = taken, answered = true; }}, part, 512);
        // The callback must not run inside the call itself.
        EXPECT_FALSE(answered);
        RunUntil([&] { return answered; }, 100000);
        EXPECT_EQ(picture->Width(), each.ExpectedWidth);
        EXPECT_EQ(picture->Height(), each.ExpectedHeight);
    }
}

TEST_F(ScreenUtilTest, AnswersWithoutAPictureAfterAFailure) {
    ExpectError("No picture of the screen");
    int answers = 0;
    // An empty rect makes the picture fail. The sum tells the cases apart: 1 is a single answer
    // without a texture, while a texture would add 10.
    ScreenUtil::GetScreenShotTexture({Process, [&](const Shared<Texture2D>& taken) { answers += taken ? 10 : 1; }},
                                     Rect(), 512);
    Frames(2);
    EXPECT_EQ(answers, 1);
}

TEST_F(ScreenUtilTest, LocksAndReleasesTheScreen) {
    // A landscape that is already set is kept, and automatic turning is locked to the left one.
    // Only one of the two turns stays allowed.
    const struct {
        Orientation Before, Locked;
    } cases[] = {{Orientation::LandscapeRight, Orientation::LandscapeRight},
                 {Orientation::Automatic, Orientation::LandscapeLeft}};
    for (const auto& each : cases) {
        Device.Facing = each.Before;
        Device.TurnsToLandscapeLeft = Device.TurnsToLandscapeRight = true;
        ScreenUtil::FixDeviceRotate();
        EXPECT_EQ(Device.Facing, each.Locked);
        EXPECT_NE(Device.TurnsToLandscapeLeft, Device.TurnsToLandscapeRight);
        ScreenUtil::ReleaseFixDeviceRotate();
        // Releasing goes to automatic in both cases, whatever was set before the lock.
        EXPECT_EQ(Device.Facing, Orientation::Automatic);
        EXPECT_TRUE(Device.TurnsToLandscapeLeft && Device.TurnsToLandscapeRight);
    }
    Device.Facing = Orientation::LandscapeRight;
    ScreenUtil::ChangeDeviceRotateToPortrait();
    EXPECT_EQ(Device.Facing, Orientation::Portrait);
    ScreenUtil::RestoreDeviceRotate(true);
    // Unlike a release, restoring returns to the facing from before portrait.
    EXPECT_EQ(Device.Facing, Orientation::LandscapeRight);
}

TEST_F(ScreenUtilTest, SavesAPictureForSharing) {
    EXPECT_EQ(ShareUtil::SaveRenderTexture(nullptr), "");
    const Shared<Texture2D> picture = New<Texture2D>(2, 3);
    List<Color32> pixels = picture->Pixels();
    // The six reds run from 0 to 200, so they fit a byte and a swapped row or column would show.
    for (int i = 0; i < pixels.Count(); ++i) pixels[i] = {static_cast<uint8_t>(i * 40), 7, 9, 255};
    picture->SetPixels(pixels);
    const Text path = ShareUtil::SaveRenderTexture(picture);
    EXPECT_TRUE(path.EndsWith("/Savetemp.png"));

    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    ASSERT_TRUE(png_image_begin_read_from_file(&image, path.Str().c_str()));
    // The format is chosen after the header has been read, since beginning the read fills in the
    // image's own.
    image.format = PNG_FORMAT_RGBA;
    // Width 2 and height 3 are checked in one number.
    ASSERT_EQ(image.width * 10 + image.height, 23u);
    Color32 read[6];
    // A row takes 2 * 4 bytes. The negative stride stores the rows from the bottom up, the order
    // of the texture's pixels.
    ASSERT_TRUE(png_image_finish_read(&image, nullptr, read, -8, nullptr));
    for (int i = 0; i < 6; ++i) EXPECT_EQ(read[i], pixels[i]) << i;
    EXPECT_GT(StorageUtils::GetFreeDiscSpaceMB(), 0);
}

} // namespace
