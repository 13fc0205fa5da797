#include "TitleTest.h"
#include "home/HomeGame.h"
#include "session/MasterDataLoader.h"

namespace {

// A player may begin with what the game ships with. Once the first part of the island is done, everything must be there
// and in use, however it comes.
struct HomeDownloadsTest : TitleTest {
    static constexpr const char* Done = "UIRoot/NormalCanvas/PopupManager/AssetsDLPopup/Panel/Buttons/OK";
    static bool IsAtHome() { return IsIn(State::Puzzle) && HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    void Begin(const char* way) {
        TitleTest::Begin();
        Await(CanPlay);
        KnowIsland();
        Data::UserData::Instance()->mPlayer->SetCurrentStageID(1001004);
        Press("DefaultCanvas/TitleScreen/Play");
        Answer("AssetsDLPopup", way);
    }
    void FinishFirstPart() {
        const Shared<Data::UserData> save = Data::UserData::Instance();
        Await(IsAtHome);
        save->mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
        Await([&] {
            const Ref<SceneObject> done = Scenes::Find(Done);
            if (done && done->IsActiveInHierarchy()) Press(Done);
            return save->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded) &&
                   IsAtHome();
        });
        EXPECT_TRUE(MasterDataLoader::IsRemoteDataLoaded);
    }
};

TEST_F(HomeDownloadsTest, GoesOnWithWhatTheTitleHasFetched) {
    Begin("Panel/Buttons/DL");
    FinishDownload();
    FinishFirstPart();
}

TEST_F(HomeDownloadsTest, TakesOverWhatArrivesDuringThePlay) {
    Begin("Panel/Buttons/ChoiceDlPlaying");
    FinishFirstPart();
}

} // namespace
