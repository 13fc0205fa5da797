#include "TitleTest.h"
#include "app/StageContext.h"
#include "core/define/OtherFlag.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/puzzle/StageDatas.h"
#include "events/ScheduleManager.h"
#include "guide/stories/StoryDemoManager.h"
#include "home/HomeGame.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "save/UserData.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

namespace {

constexpr const char *Play = "HomeGame/Frame/Footer/RightBottom/Normal",
                     *Monster = "HomeGame/Frame/Footer/RightBottom/Monster";

struct HomeRoadTest : TitleTest {
    using Flag = Define::OtherFlag::Id;
    static bool IsAtHome() { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); }
    static Ref<PuzzleGame> Stage() {
        const List<Ref<PuzzleGame>> games = Scenes::FindAll<PuzzleGame>();
        return games.IsEmpty() ? Ref<PuzzleGame>() : games[0];
    }
    static Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
    void LeaveTitle(int32_t stage, std::initializer_list<Flag> flags) {
        Begin();
        Await(CanPlay);
        for (const Flag flag : flags) ThePlayer().OtherFlag.On(flag);
        ThePlayer().SetCurrentStageID(stage);
        Press("DefaultCanvas/TitleScreen/Play");
        Download();
    }
    // A player who has been here before.
    void ComeHome() {
        LeaveTitle(1001004,
                   {Flag::PlayedFirstPuzzle, Flag::FirstCharactorMake, Flag::EncountScorvane, Flag::InputName});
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

// After the first stage the player makes the cat. A story leads into the next stage, and another to the island.
TEST_F(HomeRoadTest, TellsANewPlayerTheFirstStories) {
    LeaveTitle(1001002, {Flag::PlayedFirstPuzzle});
    Await([] { return Stage() && Stage()->Flow->mState >= StageFlow::STATE::SEQUENCE_TUTORIAL; });
    EXPECT_TRUE(ThePlayer().OtherFlag.IsOn(Flag::FirstCharactorMake));
    EXPECT_EQ(StoryDemoManager::Instance()->StoryId, 70);
    ThePlayer().OtherFlag.On(Flag::EncountScorvane); // it was won
    Stage()->End->GoHome();
    Await(IsAtHome);
    EXPECT_EQ(StoryDemoManager::Instance()->StoryId, 71);
    EXPECT_TRUE(ThePlayer().OtherFlag.IsOn(Flag::InputName));
    EXPECT_NE(ThePlayer().UserName, "Player");
}

// Once a monster has come, it stands before the next stage until it is beaten or leaves.
TEST_F(HomeRoadTest, LeadsToTheMonstersOfTheRunningEvent) {
    ComeHome();
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    Await([&] { return static_cast<bool>(events->mCurrentSchedule_EmergencyQuestData); });
    const auto quest = events->mCurrentSave_EmergencyQuest();
    for (const auto& stage : events->mCurrentSchedule_EmergencyQuestData->StageDataList) {
        SCOPED_TRACE(stage->StageID);
        ++quest->QuestIndex;
        quest->IsActive = true;
        quest->IsShowing = false;
        OpenOffer();
        EXPECT_EQ(GetStageContext().mStage->stageid, stage->StageID);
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
