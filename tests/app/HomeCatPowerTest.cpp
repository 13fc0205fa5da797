/*
 * Plays the lesson about the cat's power at home and presses the back key at each step. The
 * island's progress and the stage are put into the save at the title, before Play, so that the
 * home finds the lesson due.
 */
#include "TitleTest.h"
#include "core/define/IslandTutorialData.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeGame.h"
#include "island/IslandInputManager.h"
#include "session/GameInput.h"

namespace {

struct HomeCatPowerTest : TitleTest {
    static Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
};

// The lesson starts as soon as the home has a display for the cat's power. The back key doesn't end it, and it can be
// continued afterwards.
TEST_F(HomeCatPowerTest, IsExplained) {
    using Tutorial = Define::IslandTutorialData::Id;
    Begin();
    Await(CanPlay);
    KnowIsland();
    Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
    ThePlayer().SetCurrentStageID(1001030);
    Press("DefaultCanvas/TitleScreen/Play");
    Download();
    const auto explains = [] { return static_cast<bool>(TutorialUIManager::Instance()->mTutorialWindow); };
    Await([&] {
        // Closes dialogs that come before the lesson's window.
        if (PopupManager::Instance()->CurrentPopup()) PressBack();
        return explains();
    });
    // The lesson has three steps, and only the middle one shows a picture. Touching the power
    // button leads to the next step, and after the last one to the popup.
    for (const bool hasPicture : {false, true, false}) {
        Await(explains);
        Frames(30);
        EXPECT_EQ(static_cast<bool>(Scenes::Find("UIRoot/TutorialCanvas/RireRankTutorialImage(Clone)")), hasPicture);
        PressBack();
        TouchDown("HomeGame/Power");
        TouchUp();
        Frames(5);
    }
    Await([] { return IsFront("RireRankPopup"); });
    PressBack();
    Await([] { return HomeGame::Instance()->State() == HomeGame::STATE::Idle; });
    EXPECT_TRUE(ThePlayer().IslandTutorialFlag.IsOn(Tutorial::RirePowerSkillPopup));
    // A lesson that left either input disabled would lock the player out of the home.
    EXPECT_TRUE(GetGameInput().mBackKeyEnable && IslandInputManager::Instance()->IsEnableTouch());
}

} // namespace
