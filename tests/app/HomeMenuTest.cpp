#include "TitleTest.h"
#include "core/define/OtherFlag.h"
#include "home/HomeGame.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace {

struct HomeMenuTest : TitleTest {
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    // A player who has been here before.
    void ComeHome() {
        using Flag = Define::OtherFlag::Id;
        Begin();
        Await(CanPlay);
        Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
        for (const Flag flag :
             {Flag::PlayedFirstPuzzle, Flag::FirstCharactorMake, Flag::EncountScorvane, Flag::InputName})
            player.OtherFlag.On(flag);
        player.SetCurrentStageID(1001004);
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
        Await(IsAtHome);
        Frames(30); // the buttons slide in
    }
    void AwaitMenu() {
        Await([] { return IsFront("OptionMenuPopup"); });
        Frames(30);
    }
};

TEST_F(HomeMenuTest, LeadsBackFromEachOfItsPages) {
    ComeHome();
    Press("HomeGame/Frame/Header/Right/OptionMenuPopup/Button");
    AwaitMenu();
    for (const char* page : {"Notice", "Setting", "Infomation", "SupportID", "GoToTitle"}) {
        Press(Text("OptionMenuPopup/") + page);
        Await([] { return !IsFront("OptionMenuPopup") && PopupManager::Instance()->GetActivePopupCount() > 0; });
        Frames(30);
        PressBack();
        AwaitMenu();
    }
    PressBack();
    Await(IsAtHome);
}

} // namespace
