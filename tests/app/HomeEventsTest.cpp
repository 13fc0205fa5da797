#include "../analytics/ArrivedRecords.h"
#include "../analytics/WaitingLogs.h"
#include "HomeTest.h"
#include "assets/SoundManager.h"
#include "engine/frame/FrameLoop.h"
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

// The event begins anew, and its screen asks who else is there.
TEST_F(HomeEventsTest, TellTheAnalyticsOnceWhoHasCome) {
    GoTo("SearchEvent");
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SearchEventData); });
    TakeLogs();
    HomeGame::Instance()->ChangeState(HomeGame::STATE::ShowDialogBeginEventSearchEvent);
    Await("SearchEventStartPopup_00001");
    Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SearchEvent);
    Press("SearchEventStartPopup/Panel/Buttons/Play");
    Await("SearchEventPopup_00001");
    GoBackHome();
    HomeGame::Instance()->ChangeState(HomeGame::STATE::SearchEvent);
    Await("SearchEventPopup_00001");
    FrameLoop::RequestPause(true); // whoever leaves sends what waits
    Frames();
    FrameLoop::RequestPause(false);
    int32_t come = 0, asked = 0;
    HomeTest::Await([&] {
        come = asked = 0;
        for (const ArrivedRecord& record : ArrivedRecords(Server)) {
            come += record.Kind == "event_attend" && record.Fields["event_type"].ToInt() == 4;
            asked += record.Kind == "event_organize_search";
        }
        return asked == 2;
    });
    EXPECT_EQ(come, 1);
}

} // namespace
