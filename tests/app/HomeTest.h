#pragma once

#include "TitleTest.h"
#include "home/HomeGame.h"

// Starts with a returning player on the island.
struct HomeTest : TitleTest {
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }

    // Starts the game and goes to the island. Closes all dialogs on the way.
    void ComeHome(int32_t nextStage = 1001004) {
        Begin();
        Await(CanPlay);
        KnowIsland();
        Save().mPlayer->SetCurrentStageID(nextStage);
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
        Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
        GoBackHome();
        Frames(30); // the buttons slide in
    }
    // Returns to the home screen, with the back key only.
    void GoBackHome() {
        Await([&] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            if (front && IsFront(front->Id().Str().c_str())) PressBack();
            return IsAtHome();
        });
    }
};
