#include "TitleTest.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/puzzle/StageDatas.h"
#include "events/ScheduleManager.h"
#include "guide/stories/StoryDemoManager.h"
#include "home/HomeGame.h"
#include "home/HomeHud.h"
#include "island/IslandInputManager.h"
#include "island/NextProgressMarkers.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "session/GameInput.h"
#include "session/StageContext.h"

namespace {

constexpr const char *Play = "HomeGame/Frame/Footer/RightBottom/Normal",
                     *Monster = "HomeGame/Frame/Footer/RightBottom/Monster";

struct HomeRoadTest : TitleTest {
    using Flag = Define::OtherFlag::Id;
    using Tutorial = Define::IslandTutorialData::Id;
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    static Ref<PuzzleGame> Stage() {
        const List<Ref<PuzzleGame>> games = Scenes::FindAll<PuzzleGame>();
        return games.IsEmpty() ? Ref<PuzzleGame>() : games[0];
    }
    static Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
    void LeaveTitle(int32_t stage, bool knowsIsland) {
        Begin();
        Await(CanPlay);
        ThePlayer().OtherFlag.On(Flag::PlayedFirstPuzzle);
        if (knowsIsland) KnowIsland();
        ThePlayer().SetCurrentStageID(stage);
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
    }
    void ComeHome() {
        LeaveTitle(1001004, true);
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
    // This stage begins with a lesson.
    Await([] { return Stage() && Stage()->Flow->mState == StageFlow::STATE::SEQUENCE_TUTORIAL; });
    EXPECT_FALSE(HomeGame::IsExist());
    EXPECT_EQ(Data::UserData::Instance()->mItem->LifeCount(), hearts - 1);

    Stage()->End->GoHome();
    Await(IsAtHome);
    PressBack();
    Answer("CommonPopupMini", "Panel/Buttons/OK");
    Await(CanPlay);
}

// After the first stage, the player creates their cat. A story leads to the next stage, and another one to the island,
// where the first step is marked.
TEST_F(HomeRoadTest, LeadsANewPlayerToTheFirstStepOfTheIsland) {
    LeaveTitle(1001002, false);
    const auto plays = [] { return Stage() && Stage()->Flow->mState >= StageFlow::STATE::SEQUENCE_TUTORIAL; };
    Await(plays);
    EXPECT_TRUE(ThePlayer().OtherFlag.IsOn(Flag::FirstCharactorMake));
    EXPECT_EQ(StoryDemoManager::Instance()->StoryId, 70);

    // A player who leaves the stage before winning returns to it, without the story.
    StoryDemoManager::Instance()->StoryId = -1;
    Stage()->End->GoHome();
    Await([] { return !Stage(); });
    Await(plays);
    EXPECT_EQ(StoryDemoManager::Instance()->StoryId, -1);
    ThePlayer().SetCurrentStageID(1001003); // as if the player had won it
    ThePlayer().OtherFlag.On(Flag::EncountScorvane);
    Stage()->End->GoHome();
    Await(IsAtHome);
    EXPECT_EQ(StoryDemoManager::Instance()->StoryId, 71);
    EXPECT_TRUE(ThePlayer().OtherFlag.IsOn(Flag::InputName));
    EXPECT_NE(ThePlayer().UserName, "Player");
    EXPECT_TRUE(ThePlayer().IslandTutorialFlag.IsOn(Tutorial::FirstEnterIsland));
    EXPECT_TRUE(GetGameInput().mBackKeyEnable && IslandInputManager::Instance()->IsEnableTouch());
    Frames(30);
    EXPECT_FALSE(HomeGame::Instance()->Hud->IsIdleFooterAnimation());

    // A player with too few acorns is led to the stages.
    IslandManager::Instance()->Markers->Make(1);
    Answer("AcornShortPopup", "Panel/Buttons/PlayPuzzle");
    Await([] { return IsFront("StagePlayPopup") && !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
    PressBack();
    Await(IsAtHome);

    Data::UserData::Instance()->mItem->AddAcorn(20);
    IslandManager::Instance()->Markers->Make(1);
    Answer("GetItemPopup", "Panel/Buttons/Close"); // the first present for new players
    Answer("LoginBonusRookiePopup", "Frame/Buttons/Receive");
    Await([] { return Data::UserData::Instance()->mIsland->IsPassedProgressId(1) && IsAtHome(); });
    Frames(30);
    EXPECT_TRUE(ThePlayer().IslandTutorialFlag.IsOn(Tutorial::PlayPuzzle));
    OpenOffer();
}

// After a side quest, the player returns to the dialog of the side quests.
TEST_F(HomeRoadTest, LeadsBackToTheSideQuests) {
    ComeHome();
    Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_17"); // unlocks the side quests
    Data::UserData::Instance()->mSubQuest->RegisterClearedInfo(0);
    GetStageContext().mStageType = Define::Stage::StageType::Sub;
    GameStateManager::Instance()->SetNextGameState(State::Puzzle);
    Await([] { return IsFront("SubQuestPopup"); });
    Frames(30);
    PressBack();
    Await(IsAtHome);
}

// Once a monster has appeared, its fight is offered before the next stage, until the player wins or the monster leaves.
TEST_F(HomeRoadTest, LeadsToTheMonstersOfTheRunningEvent) {
    GoTo("EmergencyQuest");
    ComeHome();
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    Await([&] { return static_cast<bool>(events->mCurrentSchedule_EmergencyQuestData); });
    const auto quest = events->mCurrentSave_EmergencyQuest();
    events->mCurrentSchedule_EmergencyQuestData->BaseData->PuzzleStartBGM = "RC_BGM_026";
    for (const auto& stage : events->mCurrentSchedule_EmergencyQuestData->StageDataList) {
        SCOPED_TRACE(stage->StageID);
        ++quest->QuestIndex;
        quest->IsActive = true;
        quest->IsShowing = false;
        OpenOffer();
        EXPECT_EQ(GetStageContext().mStage->stageid, stage->StageID);
        EXPECT_EQ(SoundManager::Instance()->GetPlayBGM(), "RC_BGM_026");
        PressBack();
        Await(IsAtHome);
        Frames(30);
        EXPECT_TRUE(FindObject(Monster)->IsActiveInHierarchy());
        EXPECT_FALSE(FindObject(Play)->IsActiveInHierarchy());
        quest->MonsterLostTimeAt = 0;
        Frames(2);
        EXPECT_FALSE(FindObject(Monster)->IsActiveInHierarchy());
        EXPECT_TRUE(FindObject(Play)->IsActiveInHierarchy());
    }
}

} // namespace
