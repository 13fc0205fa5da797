#pragma once

#include "TitleTest.h"
#include "home/HomeGame.h"

// A player who has been here before, on the island.
struct HomeTest : TitleTest {
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }

    // Closes what greets him on the way.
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
    // By the back key alone.
    void GoBackHome() {
        Await([&] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            if (front && IsFront(front->Id().Str().c_str())) PressBack();
            return IsAtHome();
        });
    }
};
