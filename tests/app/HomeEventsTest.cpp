#include "HomeTest.h"
#include "assets/SoundManager.h"
#include "events/ScheduleManager.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventSeasonPassNSSave.h"

namespace {

struct HomeEventsTest : HomeTest {
    static constexpr const char *Pass = "SeasonPassNSPopup_00001", *Play = "HomeGame/Frame/Footer/RightBottom/Normal";

    void Await(const char* dialog, std::source_location place = std::source_location::current()) {
        HomeTest::Await([=] { return IsFront(dialog); }, place);
        Frames(30); // the buttons slide in
    }
    void OpenOffer() {
        Press(Play);
        HomeTest::Await(
            [] { return IsFront("StagePlayPopup") && !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
        Frames(30);
    }
};

// Whoever doesn't play comes back to where he was.
TEST_F(HomeEventsTest, OfferTheStagesOfTheCityOverTheirScreens) {
    GoTo("SeasonPassNS");
    ComeHome(1001030); // it teaches nothing
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SeasonPassNSData); });
    events->mCurrentSave_SeasonPassNS()->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SeasonPassNSEvent);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::SeasonPassNS);
    Await(Pass);
    for (int i = 0; i < 2; ++i) {
        OpenOffer();
        PressBack();
        Await(Pass);
    }
    EXPECT_EQ(SoundManager::Instance()->GetPlayBGM(), "RC_BGM_053");

    // And so does who has played.
    OpenOffer();
    Press("StagePlayPopup/Start/Play");
    const auto stage = [] { return Scenes::FindAll<PuzzleGame>(); };
    HomeTest::Await([&] { return !stage().IsEmpty() && stage()[0]->Flow->mState == StageFlow::STATE::NORMAL; });
    stage()[0]->End->GoHome();
    Await(Pass);
    Press("SeasonPassPopup/Frame/Close");
    HomeTest::Await(IsAtHome);
}

TEST_F(HomeEventsTest, OpenByALinkWhoeverKnowsThem) {
    GoTo("Bingo");
    ComeHome(1001030);
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0004_03");
    Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::BingoEvent);
    const auto bingo = ScheduleManager::Instance()->mCurrentSave_Bingo();
    bingo->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    for (const auto& [event, dialog] : {std::pair{bingo->ID, "BingoPopup_00001"}, {"none", nullptr}}) {
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter); // others begin now
        GoBackHome();
        Save().mPlayer->DeepLinkEventFlag = true;
        Save().mPlayer->DeepLinkEventSid = event;
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
        if (dialog) Await(dialog);
        GoBackHome();
        EXPECT_FALSE(Save().mPlayer->DeepLinkEventFlag);
    }
}

} // namespace
