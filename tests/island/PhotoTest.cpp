/*
 * Opens the photo view on the island and works it through its buttons, from the shutter to saving,
 * sharing and closing. The gallery and the desktop are replaced, and the permission is switched,
 * so that a test can see what would leave the game. Frames run between the presses, because the
 * view needs time to move from one state to the next. Lens is shared by all steps of a test and is
 * shown by the test itself, not by the constructor.
 */
#include "IslandSceneTest.h"
#include "assets/LocalizeManager.h"
#include "characters/AvatarLife.h"
#include "core/define/OtherFlag.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Permissions.h"
#include "engine/platform/Sharing.h"
#include "home/companions/MewkinViewUIController.h"
#include "island/IslandCameraController.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"

namespace {

struct PhotoTest : IslandSceneTest {
    Ref<MewkinViewUIController> Lens;

    PhotoTest() {
        const auto make = [&](const Shared<Template>& original) {
            Lens = Instantiate(original->Root(), Manager->GetTransform()->Parent(), false)
                       ->GetComponent<MewkinViewUIController>();
        };
        ResManager::Instance()->AddressableLoadAsset<Template>("MewkinViewUI", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Lens); });
    }
};

// The player can store the photo. Closing the photo leads back to the camera, which has its own button to close it.
TEST_F(PhotoTest, KeepsAPicture) {
    struct Album : Gallery {
        void Save(const Text& album, const Text&, const Bytes& picture, Callback<bool, Text> saved) override {
            // Counts a picture only if it has content and goes to the right album, so either
            // mistake leaves the total at 0.
            Pictures += album == "Brindle" && picture.Count() > 0;
            saved(true, "");
        }
        int Pictures = 0;
    };
    const Album& album = Gallery::Use<Album>();
    Lens->Show();
    Frames(2);
    Press("SafeArea/ShotButton");
    Frames(30);
    // The second press must not store the same picture again, which is why the total below is 1
    // and not 2.
    for (int i = 0; i < 2; ++i) {
        Press("BlockPreview/Save");
        Frames(30);
    }
    EXPECT_EQ(album.Pictures, 1);

    // Has to be in place before the press, so that the shared text can be read back from its
    // clipboard.
    Desktop::Use<ScriptedDesktop>();
    Press("BlockPreview/Share");
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(Desktop::Get().Clipboard(), LocalizeManager::GetWording("COMMON_PHOTO_SHARE_BODY_TEXT"));
    PressBack();
    RunUntil([&] { return !Manager->CurrentPopup(); });
    Press("BlockPreview/Close");
    EXPECT_TRUE(Lens->IsShow());
    Frames(30);
    Press("SafeArea/Close");
    EXPECT_FALSE(Lens->IsShow());
}

TEST_F(PhotoTest, WalksWithThePlayersCatAndComesBack) {
    using State = IslandCameraController::CameraState;
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstCharactorMake);
    Frames(30);
    const Ref<AvatarLife> cat = Island->mAgentParent->GetComponent<AvatarLife>(Search::Below);
    Lens->Show();
    // Checks the camera and the cat together after each press: the cat is in TPS_MODE exactly when
    // the camera is in TPS_AVATAR, so neither may change alone.
    const auto press = [&](const char* button, State then) {
        Frames(30);
        Press(button);
        EXPECT_TRUE(Island->CameraController->CheckCameraState(then));
        EXPECT_EQ(cat->Doing() == AvatarLife::State::TPS_MODE, then == State::TPS_AVATAR);
    };
    press("SafeArea/WalkButton", State::TPS_AVATAR);
    press("SafeArea/WalkButton", State::ISLAND_FOCUS);
    // Walking starts once more so that the view is closed during a walk. Closing must then lead to
    // NORMAL, not to ISLAND_FOCUS as the walk button does.
    press("SafeArea/WalkButton", State::TPS_AVATAR);
    press("SafeArea/Close", State::NORMAL);
}

TEST_F(PhotoTest, TellsWhyAPictureIsNotKept) {
    Lens->Show();
    Frames(2);
    Press("SafeArea/ShotButton");
    Frames(30);
    // Storing is forbidden only after the shot, so the preview is open and the refusal meets the
    // save button alone.
    Permissions::Get().StoresPictures = false;
    Press("BlockPreview/Save");
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    // The shutter was pressed, yet the count stays at 0, since no picture was kept.
    EXPECT_EQ(Data::UserData::Instance()->mActionLogSaves->mTakePhotoNum, 0);
}

} // namespace
