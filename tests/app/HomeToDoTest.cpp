#include "HomeTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/missions/AchievementData.h"
#include "design/missions/MissionDatas.h"
#include "events/MissionManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "ui/missions/AchievementManager.h"

namespace {

constexpr int32_t Login = 101; // the achievement for days of playing
using Status = Data::User::MissionSaves::MissionSave::MISSIONSTATUS;

struct HomeToDoTest : HomeTest {
    void OpenList() {
        HomeGame::Instance()->ChangeState(HomeGame::STATE::ToDo);
        Await([] { return IsFront("DailyChallengePopup"); });
        Frames(30);
    }
    HomeToDoTest() { ComeHome(1001016); }
};

// Four missions give the keys for the first treasure box.
TEST_F(HomeToDoTest, BringsEachRewardOnce) {
    Data::User::Item& items = *Save().mItem;
    const auto& missions = MissionManager::Instance()->DailyMissions()->datas;
    for (const auto& [id, mission] : missions) Save().mMissions->GetMissionSave(id)->SetStatus(Status::CLEAR);
    OpenList();
    const int32_t acorns = items.Acorn(), jewels = items.Jewel();
    constexpr const char* First =
        "DailyChallengePopup/Frame/Panel/DailyPage/Scroll/Viewport/Challenges/Challenge(Clone)/ReceiveBtn";
    for (int32_t taken = 1; taken < 4; ++taken) {
        Press(First); // the first remaining mission
        Frames(15);
        EXPECT_EQ(items.Acorn(), acorns + 10 * taken);
        EXPECT_EQ(items.Jewel(), jewels);
    }
    Press(First);
    EXPECT_EQ(items.Acorn(), acorns + 40);
    EXPECT_EQ(items.Jewel(), jewels + 10);
    Answer("GetItemPopup", "Panel/Buttons/Close");
    Await([] { return IsFront("DailyChallengePopup"); });
    Frames(60); // the box closes before the dialog
    PressBack();
    Await(IsAtHome);
}

TEST_F(HomeToDoTest, GivesTheNextLevelOfAnAchievement) {
    using Features = FunctionReleaseManager;
    Features::Instance()->ReleaseFunctionWithoutPerformance(Features::eFunction::InAppAchievement);
    AchievementManager::Instance()->SetProgress(Login, 5, true);
    const int32_t jewels = Save().mItem->Jewel();
    OpenList();
    Press("DailyChallengePopup/Frame/Panel/Tabs/Records");
    Frames(30);
    Press(
        "DailyChallengePopup/Frame/Panel/AchievementPage/Scroll/Viewport/Achievements/Achievement(Clone)/"
        "RecieveReward");
    const auto prize = GetTables().AchievementData->GetReward(10101)->RewardList[0];
    EXPECT_EQ(Save().mItem->Jewel(), jewels + prize->ItemNum);
    Answer("GetItemPopup", "Panel/Buttons/Close");
    Await([] { return IsFront("DailyChallengePopup"); });
    EXPECT_EQ(AchievementManager::Instance()->GetSmallestIdDontReceivedPresentForEachType(Login), 10102);
}

// The lesson starts as soon as the button is visible.
TEST_F(HomeToDoTest, TeachesWhereAchievementsAre) {
    using Tutorial = Define::IslandTutorialData::Id;
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    const auto ask = [&] {
        tutorials->Untaught.Clear();
        tutorials->RequestTutorial(Tutorial::InAppAchievement);
        Frames(5);
    };
    ask();
    Await(IsAtHome);
    EXPECT_FALSE(Save().mPlayer->IslandTutorialFlag.IsOn(Tutorial::InAppAchievement));
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0002_08");
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
    Frames(60);
    ask();
    Await([&] { return static_cast<bool>(tutorials->mTutorialWindow); });
    Frames(60);
    // The lesson asks for the second button only.
    for (const char* button : {"Footer/RightBottom/Normal", "Header/Left/ToDo"}) {
        EXPECT_EQ(PopupManager::Instance()->GetActivePopupCount(), 0);
        TouchDown(std::string("HomeGame/Frame/") + button);
        TouchUp();
        Frames(15);
    }
    Await([] { return IsFront("DailyChallengePopup"); });
    EXPECT_TRUE(FindObject("DailyChallengePopup/Frame/Panel/AchievementPage")->IsActiveInHierarchy());
    EXPECT_TRUE(Save().mPlayer->IslandTutorialFlag.IsOn(Tutorial::InAppAchievement));
}

TEST_F(HomeToDoTest, TeachesWhereTheShopIs) {
    using Tutorial = Define::IslandTutorialData::Id;
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    Save().mPlayer->IslandTutorialFlag.Off(Tutorial::Shop);
    Frames(60);
    tutorials->RequestTutorial(Tutorial::Shop);
    Await([&] { return static_cast<bool>(tutorials->mTutorialWindow); });
    Frames(60);
    for (int taps = 0; taps < 2; ++taps) { // only the second tap presses the button
        TouchDown("HomeGame/Frame/Footer/LeftBottom/Shop");
        TouchUp();
        Frames(30);
    }
    Await([] { return IsFront("JemStorePopup"); });
    EXPECT_TRUE(Save().mPlayer->IslandTutorialFlag.IsOn(Tutorial::Shop));
    PressBack();
    Await(IsAtHome);
}

// The button appears only after the stage or the step of the island that unlocks it.
TEST_F(HomeTest, TeachesAButtonThatHasJustOpened) {
    using Tutorial = Define::IslandTutorialData::Id;
    ComeHome(1001009);
    Save().mPlayer->IslandTutorialFlag.Off(Tutorial::Shop);
    Frames(4);
    const auto teaches = [](Tutorial lesson) {
        const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
        return tutorials->mTutorialWindow && tutorials->RequestFunction == lesson;
    };
    Save().mPlayer->SetCurrentStageID(1001010);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    Await([&] { return teaches(Tutorial::Shop); });
    Save().mPlayer->IslandTutorialFlag.On(Tutorial::Shop2);
    for (int taps = 0; taps < 2; ++taps) {
        Frames(60);
        TouchDown("HomeGame/Frame/Footer/LeftBottom/Shop");
        TouchUp();
    }
    Await([] { return IsFront("JemStorePopup"); });

    for (const auto& step : GetTables().IslandMasterData->progressList) {
        Save().mIsland->SetProgress(0, step->id, false);
        if (step->objectname == "S0002_08") break;
    }
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
    Await([&] { // closes other dialogs that come first
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        if (front && IsFront(front->Id().Str().c_str())) PressBack();
        return teaches(Tutorial::InAppAchievement);
    });
}

} // namespace
