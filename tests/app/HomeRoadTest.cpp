#include "TitleTest.h"
#include "core/define/OtherFlag.h"
#include "home/HomeGame.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

namespace {

constexpr const char* Play = "HomeGame/Frame/Footer/RightBottom/Normal";

struct HomeRoadTest : TitleTest {
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    static Ref<PuzzleGame> Stage() {
        const List<Ref<PuzzleGame>> games = Scenes::FindAll<PuzzleGame>();
        return games.IsEmpty() ? Ref<PuzzleGame>() : games[0];
    }
    // A player who has been here before.
    void ComeHome() {
        Begin();
        Await(CanPlay);
        Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
        player.OtherFlag.On(Define::OtherFlag::Id::PlayedFirstPuzzle);
        player.SetCurrentStageID(1001004);
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
        Await(IsAtHome);
        Frames(30); // the buttons slide in
    }
    void OpenOffer() {
        Press(Play);
        Await([] { return IsFront("StagePlayPopup") && !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
        Frames(30);
    }
};

TEST_F(HomeRoadTest, LeadsIntoAStageAndBackAndToTheTitle) {
    ComeHome();
    const int32_t hearts = Data::UserData::Instance()->mItem->LifeCount();
    OpenOffer();
    PressBack();
    Await(IsAtHome);
    EXPECT_EQ(Data::UserData::Instance()->mItem->LifeCount(), hearts);
    Frames(30);

    OpenOffer();
    Press("StagePlayPopup/Start/Play");
    Await([] { return Stage() && Stage()->Flow->mState == StageFlow::STATE::SEQUENCE_TUTORIAL; }); // this one teaches
    EXPECT_FALSE(HomeGame::IsExist());
    EXPECT_EQ(Data::UserData::Instance()->mItem->LifeCount(), hearts - 1);

    Stage()->End->GoHome();
    Await(IsAtHome);
    PressBack();
    Answer("CommonPopupMini", "Panel/Buttons/OK");
    Await(CanPlay);
}

} // namespace
