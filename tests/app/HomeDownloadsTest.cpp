#include "TitleTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "home/HomeGame.h"
#include "session/MasterDataLoader.h"

namespace {

// A player may start with the content that ships with the game. When the first part of the island is completed, all
// downloads must be finished and in use, whichever way they were started.
struct HomeDownloadsTest : TitleTest {
    static bool IsAtHome() { return IsIn(State::Puzzle) && HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    // Makes the downloads available or unavailable by changing their path on the server.
    static void SetDownloads(bool areThere) {
        const Text file = Folders::Temporary() + "/settings.ini", settings = Files::ReadText(file);
        Files::Write(file,
                     areThere ? settings.Replace("/away/", "/content/") : settings.Replace("/content/", "/away/"));
        Settings::Load(file);
    }
    void Begin() {
        TitleTest::Begin();
        Await(CanPlay);
        KnowIsland();
        Data::UserData::Instance()->mPlayer->SetCurrentStageID(1001004);
        Press("DefaultCanvas/TitleScreen/Play");
    }
    void FinishFirstPart() {
        const Shared<Data::UserData> save = Data::UserData::Instance();
        Await(IsAtHome);
        save->mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
        constexpr struct {
            const char *Dialog, *Button;
        } Answers[] = {{"AssetsDLPopup", "DL"}, {"NetworkResErrorPopup", "OK"}, {"AssetsDLPopup", "OK"}};
        Await([&] {
            for (const auto& [dialog, button] : Answers) {
                const Text path = Text(dialog) + "/Panel/Buttons/" + button;
                if (!IsFront(dialog) || !FindObject(path.View())->IsActiveInHierarchy()) continue;
                Frames(15); // clicks that follow too closely are ignored
                Press(path.View());
            }
            return save->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded) &&
                   IsAtHome();
        });
        EXPECT_TRUE(MasterDataLoader::IsRemoteDataLoaded);
        EXPECT_GT(GetTables().IslandMasterData->GetProgressIdFromObjectName("S0000_18"), 0) << "the island is dead";
    }
};

TEST_F(HomeDownloadsTest, GoesOnWithWhatTheTitleHasFetched) {
    Begin();
    Download();
    FinishFirstPart();
}

TEST_F(HomeDownloadsTest, TakesOverWhatArrivesDuringThePlay) {
    Begin();
    Answer("AssetsDLPopup", "Panel/Buttons/ChoiceDlPlaying");
    FinishFirstPart();
}

// The home must use the downloaded tables without being reloaded.
TEST_F(HomeDownloadsTest, TakesOverWhatArrivesInADialogAtHome) {
    Begin();
    Await([] { return IsFront("AssetsDLPopup"); });
    SetDownloads(false);
    Answer("AssetsDLPopup", "Panel/Buttons/ChoiceDlPlaying");
    Await(IsAtHome);
    SetDownloads(true);
    FinishFirstPart();
}

TEST_F(HomeDownloadsTest, LetsANewPlayerBeginWithoutThem) {
    SetDownloads(false);
    Begin();
    Await(IsAtHome);
    SetDownloads(true);
    FinishFirstPart();
}

} // namespace
