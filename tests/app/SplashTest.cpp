/*
 * Lets the disk fill up during the splash and checks that the game names the missing space, then
 * quits on OK.
 */
#include "TitleTest.h"
#include "engine/frame/FrameLoop.h"
#include "engine/ui/Label.h"

namespace {

struct SplashTest : TitleTest {};

TEST_F(SplashTest, SaysHowMuchRoomIsMissingAndEnds) {
    Begin();
    Await([] { return Scenes::Find("UIRoot/SplashCanvas/Splash") != nullptr; });
    Device::Get().FixedFreeSpace = 0;
    Await([] { return Scenes::Find("UIRoot/FrontCanvas/PopupManager/CommonPopupMini") != nullptr; });
    Frames(30);
    const Text text = FindObject<Label>("CommonPopupMini/Body")->GetText();
    // The message must state an amount in MB, and a demand for 0 would tell the player nothing.
    EXPECT_TRUE(text.Contains(" MB of free storage") && !text.Contains("needs 0")) << text.View();
    Press("CommonPopupMini/Panel/Buttons/OK");
    Await([] { return FrameLoop::HasQuit(); });
}

} // namespace
