#include "TitleTest.h"
#include "engine/frame/FrameLoop.h"
#include "engine/ui/Label.h"

namespace {

struct SplashTest : TitleTest {};

TEST_F(SplashTest, SaysHowMuchRoomIsMissingAndEnds) {
    Device::Get().FixedFreeSpace = 0;
    Begin();
    Await([] { return Scenes::Find("UIRoot/FrontCanvas/PopupManager/CommonPopupMini") != nullptr; });
    Frames(30);
    const Text text = FindObject<Label>("CommonPopupMini/Body")->GetText();
    EXPECT_TRUE(text.Contains(" MB of free storage") && !text.Contains("needs 0")) << text.View();
    Press("CommonPopupMini/Panel/Buttons/OK");
    Await([] { return FrameLoop::HasQuit(); });
}

} // namespace
