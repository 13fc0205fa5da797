#include "../analytics/WaitingLogs.h"
#include "HomeTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/island/IslandData.h"
#include "design/island/VisitorInfo.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Pacing.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Extras.h"
#include "engine/platform/Permissions.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "guide/stories/StoryDemoManager.h"
#include "home/HomeRequests.h"
#include "home/SpeechBubble.h"
#include "home/companions/MewkinViewUIController.h"
#include "home/items/GetReturnGift.h"
#include "home/player/HomeProfiles.h"
#include "home/player/HomeVisit.h"
#include "home/player/NameTag.h"
#include "home/puzzle/HomeBtnPlay.h"
#include "home/puzzle/HomeStages.h"
#include "island/IslandCameraController.h"
#include "island/IslandGains.h"
#include "island/NextProgressMarkers.h"
#include "island/companions/AvatarFriendIslandController.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/IslandVisitors.h"
#include "popups/WardrobeItems.h"
#include "popups/island/ComingSoonPopup.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/RirePower.h"
#include "session/StageContext.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"
#include "ui/buttons/TavroButton.h"
#include "ui/companions/EfcGetMewkinFocus.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

struct HomeScreenTest : HomeTest {
    void AwaitMenu() {
        Await([] { return IsFront("OptionMenuPopup"); });
        Frames(30);
    }
};

TEST_F(HomeScreenTest, ComesBackFromEachPageOfItsMenu) {
    ComeHome();
    Press("HomeGame/Frame/Header/Right/OptionMenuPopup/Button");
    AwaitMenu();
    for (const char* page : {"Notice", "JemDetail", "Setting", "Infomation", "SupportID", "GoToTitle"}) {
        Press(Text("OptionMenuPopup/Frame/Panel/Pages/") + page);
        Await([] { return !IsFront("OptionMenuPopup") && PopupManager::Instance()->GetActivePopupCount() > 0; });
        Frames(30);
        PressBack();
        AwaitMenu();
    }
    PressBack();
    Await(IsAtHome);
}

// Speech bubbles must be readable even if the speaker stands at the edge of the screen.
TEST_F(HomeScreenTest, ShowsWhatIsSaidOnTheIsland) {
    ComeHome();
    const Ref<SceneObject> speaker = SceneObject::Create("Speaker");
    const auto bubble = [] {
        const List<Ref<SpeechBubble>> all = Scenes::FindAll<SpeechBubble>();
        return all.IsEmpty() ? Ref<SpeechBubble>() : all[0];
    };
    int below = 0;
    for (const Vector3 place : {Vector3(-60, 0, 0), Vector3(60, 0, 0), Vector3(0, 0, 0), Vector3(0, 0, 4),
                                Vector3(0, 0, 7), Vector3(0, 0, 10), Vector3(0, 0, 14)}) {
        speaker->GetTransform()->SetPosition(place);
        IslandHooks::SpeechMewkin(speaker, "Hello there! It is a fine day for a walk on the beach.", "Basil", true, 1);
        Await([&] { return static_cast<bool>(bubble()); });
        Frames(15);
        const Ref<RectTransform> area = HomeGame::Instance()->TalkWindowMoveArea;
        const Ref<Transform> window = bubble()->GetTransform()->Find("Window");
        const Vector3 middle = area->ToLocal(window->Position());
        const Vector2 half = window->AsRect()->Size() / 2;
        EXPECT_LE(std::abs(middle.x) + half.x, area->Size().x / 2 + 1) << place.x;
        // The bubble must not cover the speaker.
        const Ref<Canvas> canvas = area->GetSceneObject()->GetComponent<Canvas>(Search::Above);
        const Vector3 chest = IslandManager::Instance()->Camera->WorldToScreen(place + Vector3(0, 0.6f, 0));
        const Vector2 body = canvas->FromScreen(Vector2(chest), area);
        if (area->GetRect().Contains(body)) {
            EXPECT_GT(std::abs(middle.y - body.y), half.y) << place.z;
            below += middle.y < body.y;
        }
        Await([&] { return !bubble(); });
    }
    EXPECT_GT(below, 0);
}

TEST_F(HomeScreenTest, PresentsACompanionWhereItLives) {
    ComeHome();
    Data::User::Mewkin& cats = *Data::UserData::Instance()->mMewkin;
    constexpr int32_t Somebody = 12, Nobody = 99999;
    for (const int32_t id : {Somebody, Nobody}) cats.AddPossessionMewkinIdList(id, true);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    Await([] { return !Scenes::FindAll<EfcGetMewkinFocus>().IsEmpty(); });
    const Text name = MewkinData::Find(Somebody)->LocalizeMewkinName();
    EXPECT_TRUE(FindObject<Label>("TextTitle")->GetText().Contains(name.View()));
    Await(IsAtHome);
    EXPECT_TRUE(cats.GetEventMewkinIdList.IsEmpty());
}

TEST_F(HomeScreenTest, LeadsFromTheWholeIslandToOneOfItsPlaces) {
    ComeHome();
    const Ref<IslandCameraController> camera = IslandManager::Instance()->CameraController;
    camera->SwitchToBirdview();
    Await([&] { return camera->CheckCameraState(IslandCameraController::CameraState::BIRDVIEW); });
    Frames(30);
    EXPECT_TRUE(IslandManager::Instance()->Companions->IsHidden());
    Press("HomeGame/Frame/Map/IconParent/UnitMapIcon(Clone)");
    Await(IsAtHome);
    EXPECT_FALSE(Scenes::Find("HomeGame/Frame/Map"));
    EXPECT_FALSE(IslandManager::Instance()->Companions->IsHidden());
    Frames(60);
    Press("HomeGame/Frame/Header/Left/DressUpMenuPopup/Button"); // the buttons are back
    Await([] { return IsFront("DressUpPopup"); });
}

TEST_F(HomeScreenTest, PresentsNewMaterialsAndTicketsOnce) {
    ComeHome();
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    for (const int32_t id : {500, 502, 532}) items.AddItem(id, 3, DateTimeUtil::NowSeconds());
    Dict<int32_t, int32_t>& lost = HomeGame::Instance()->Requests->m_LostItems;
    lost.Put(10201, 2); // not used before its time was over
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    for (const char* dialog : {"GetMaterialPopup", "GetMyHomeTicketPopup"}) {
        Await([&] { return IsFront(dialog); });
        EXPECT_TRUE(items.GetNotShowNewIslandMaterialItemList().IsEmpty());
        Frames(30);
        Press(dialog + Text("/Panel/Buttons/Close"));
        Await([&] { return !IsFront(dialog); });
    }
    Await(IsAtHome);
    EXPECT_TRUE(lost.IsEmpty());
}

// The new step is sent to the server, so that friends see the current island.
TEST_F(HomeScreenTest, MakesAStepFromTheMenuOfTheIsland) {
    ComeHome();
    const int told = Heard("/me/island");
    const int32_t next = IslandManager::Instance()->Markers->ReleaseProgressList.First();
    Data::UserData::Instance()->mItem->AddAcorn(100);
    Press("HomeGame/Frame/Footer/LeftBottom/IslandManagementPopup/Button");
    Await([] { return IsFront("IslandManagementPopup"); });
    Frames(30);
    Press("IslandManagementPopup/Panel/Status/Progress");
    Await([=] { return Data::UserData::Instance()->mIsland->IsPassedProgressId(next); });
    EXPECT_EQ(Pacing::TargetRate(), 60);
    Await(IsAtHome);
    EXPECT_GT(Heard("/me/island"), told);

    Frames(25, 1); // without input the frame rate drops
    EXPECT_EQ(Pacing::TargetRate(), 30);
}

TEST_F(HomeScreenTest, CoversTheCatOfAStageWithWhatOpensOverIt) {
    ComeHome(1001030);
    Press("HomeGame/Frame/Footer/RightBottom/Normal");
    Await([] { return IsFront("StagePlayPopup"); });
    const auto standsBefore = [] {
        return FindObject<Canvas>("UIRoot/CharacterDialogCanvas")->SortingOrder() >
               FindObject<Canvas>("UIRoot/NormalCanvas")->SortingOrder();
    };
    Frames(2);
    EXPECT_TRUE(standsBefore());
    const auto asked = StartProcessTask(CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "", "Hello"));
    Await([] { return IsFront("CommonPopupMini"); });
    Frames(2);
    EXPECT_FALSE(standsBefore());
    PressBack();
    Await([] { return IsFront("StagePlayPopup"); });
    Frames(2);
    EXPECT_TRUE(standsBefore());
    Await([] { return !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
    PressBack();
    Await([] { return !PopupManager::Instance()->CurrentPopup(); });
    StartProcessTask(ComingSoonPopup::Show(ComingSoonPopup::Type::Puzzle));
    Await([] { return IsFront("ComingSoonPopup"); });
    Frames(2);
    EXPECT_TRUE(standsBefore()) << "the cat itself tells it";
}

TEST_F(HomeScreenTest, TeachesTheCatItsSkills) {
    ComeHome();
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    for (const int32_t lesson : {49, 55}) player.IslandTutorialFlag.On(lesson);
    player.SetCurrentStageID(1001041);
    player.mLatestClearStageID = 1001040;
    Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    Await([] { return IsFront("RireRankUpPopup"); });
    GoBackHome();
    EXPECT_FALSE(Data::UserData::Instance()->RirePower->LearnedRirePowerSkillIdList.IsEmpty());
    Frames(60);
    Press("HomeGame/Frame/Header/Left/DressUpMenuPopup/Power/Display");
    Answer("RireRankPopup", "Frame/Panel/Close");
    Await(IsAtHome);
}

TEST_F(HomeScreenTest, LeadsToSubQuestsAndBack) {
    ComeHome();
    Data::UserData::Instance()->mPlayer->SetCurrentStageID(1001022); // unlocks the first tour
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    Await(IsAtHome);
    Frames(60);
    Press("HomeGame/Frame/Footer/LeftBottom/SubQuest/Button");
    Await([] { return IsFront("SubQuestPopup"); });
    Frames(30);
    Press("SubQuestPopup/Panel/Scroll/Viewport/Contents/Unit(Clone)/BtnChallenge");
    Await([] { return IsFront("StagePlayPopup"); });
    EXPECT_EQ(GetStageContext().SubQuestStageId, 3000001);
    Await([] { return PopupManager::Instance()->CurrentPopup()->IsPlayable(); });
    Frames(60);
    PressBack();
    Await([] { return IsFront("SubQuestPopup"); });
    Frames(30);
    PressBack();
    Await(IsAtHome);
}

// Each press of the back key closes only one step.
TEST_F(HomeScreenTest, LeavesTheCameraStepByStep) {
    ComeHome();
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Photo);
    const auto lens = HomeGame::Instance()->GetSceneObject()->GetComponent<MewkinViewUIController>(Search::Below, true);
    Await([=] { return lens->IsShow(); });
    Frames(5);
    Press("HomeGame/MewkinViewUI/SafeArea/ShotButton");
    Frames(70);
    Permissions::Get().StoresPictures = false;
    Press("HomeGame/MewkinViewUI/BlockPreview/Save");
    Await([] { return IsFront("CommonPopup") && PopupManager::Instance()->CurrentPopup()->IsPlayable(); });
    PressBack();
    Await([] { return PopupManager::Instance()->GetActivePopupCount() == 0; });
    EXPECT_TRUE(lens->GetTransform()->Find("BlockPreview")->GetSceneObject()->IsActive());
    PressBack();
    Frames(5);
    EXPECT_TRUE(lens->IsShow());
    PressBack();
    Await(IsAtHome);
}

// First, a story introduces the character who needs help.
TEST_F(HomeScreenTest, TellsOfANewSubQuest) {
    ComeHome();
    constexpr int32_t Section = 0;
    Data::UserData::Instance()->mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_17");
    Data::UserData::Instance()->mSubQuest->RegisterClearedInfo(Section);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    Await([] { return StoryDemoManager::Instance()->IsPlaying(); });
    Await([] {
        if (StoryDemoManager::Instance()->IsPlaying()) StoryDemoManager::Instance()->OnSkipPushed();
        return IsFront("SubQuestPopup");
    });
    EXPECT_TRUE(Data::UserData::Instance()->mSubQuest->IsOpen(Section));
    Frames(30);
    PressBack();
    Await(IsAtHome);
}

TEST_F(HomeScreenTest, OpensPresents) {
    ComeHome();
    using Present = Data::User::Present;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    Present& presents = *Data::UserData::Instance()->mPresent;
    presents.AddLocalPresent(Present::ENUM_TYPE::COMPENSATION, "Sorry!", {{2, 20}, {5, 10}});
    presents.AddLocalPresent(Present::ENUM_TYPE::OPERATION, "Hello!", {{1000, 2}}); // island materials
    presents.AddLocalPresent(Present::ENUM_TYPE::FRIEND_PRESENT, "From a friend", {{5, 5}});
    const int32_t jewels = items.Jewel(), acorns = items.Acorn();
    Press("HomeGame/Frame/Header/Right/OptionMenuPopup/Button");
    AwaitMenu();
    Press("OptionMenuPopup/Frame/Panel/Pages/Present");
    for (const char* button : {"Buttons/GetAll", "Scroll/Viewport/Contents/Unit(Clone)/ReceiveButton"}) {
        Await([] { return IsFront("OptionPresentBoxPopup"); });
        Frames(30);
        Press(Text("OptionPresentBoxPopup/Panel/") + button);
        Answer("GetItemPopup", "Panel/Buttons/Close");
    }
    EXPECT_TRUE(presents.PresentDataList.IsEmpty());
    EXPECT_EQ(items.Jewel(), jewels + 20);
    EXPECT_EQ(items.Acorn(), acorns + 15);
    Await([] { return IsFront("OptionPresentBoxPopup"); });
    Frames(30);
    PressBack();
    AwaitMenu();
}

TEST_F(HomeScreenTest, SendsAPresentToAFriendWhoVisits) {
    const Text id = "M7RAK4LKE2QX";
    ComeHome();
    const auto info = New<FriendInfoData>();
    info->AppVersion = 2233;
    info->LastLogin = static_cast<int32_t>(DateTimeUtil::NowSeconds());
    FriendManager::Instance()->SetFriendInfoData(id, info, true);
    FriendManager::Instance()->SetFriendMyMewkinData(id, R"({"WearItemId":130003})");
    for (const auto& step : GetTables().IslandMasterData->progressList) // opens the places for visitors
        Save().mIsland->SetProgress(0, step->id, false);
    for (const char* stranger : {"a", "b"})
        Save().mIsland->FriendVisitorInfoDic.Put(
            stranger, New<VisitorInfo>(VisitorInfo{.FriendID = stranger, .MewkinData = New<VisitMyMewkinData>()}));
    IslandManager::Instance()->Visitors->LoadAvatarFriendIsland();
    Ref<NameTag> tag;
    Await([&] {
        for (const Ref<NameTag>& each : Scenes::FindAll<NameTag>())
            if (each->GetMode() == NameTag::Mode::Present) tag = each;
        return static_cast<bool>(tag);
    });
    for (const auto& cat : Scenes::FindAll<AvatarFriendIslandController>())
        if (cat->Visitor().FriendID != id && cat->Visitor().FriendID != "a") Destroy(cat->GetSceneObject());
    for (int i = 0; i < 60; ++i, Frames(1)) // puts the cats side by side, where their names would overlap
        for (const auto& cat : Scenes::FindAll<AvatarFriendIslandController>())
            cat->GetTransform()->SetPosition({0, 0.3f, -2.5f});
    const auto tags = Scenes::FindAll<NameTag>();
    ASSERT_EQ(tags.Count(), 2);
    EXPECT_GT(std::abs(tags[0]->GetTransform()->LocalPosition().y - tags[1]->GetTransform()->LocalPosition().y), 60);

    Server.Add({.Path = "/friends/good", .Body = "{}"});
    IslandGains::Fly(static_cast<int32_t>(Define::Item::Id::Acorn), 8, tag->GetSceneObject());
    tag->OnClick_Name();
    Await([] { return !Scenes::FindAll<GetReturnGift>().IsEmpty(); }); // the reward for a present
    EXPECT_EQ(tag->GetMode(), NameTag::Mode::Talk);
    EXPECT_EQ(UserDataManager::Instance()->DisplayAcorn(), Save().mItem->Acorn());
}

// The button is marked until the player has opened it.
TEST_F(HomeScreenTest, TellsOfNewStages) {
    constexpr const char* Mark = "HomeGame/Frame/Footer/RightBottom/New";
    ComeHome();
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_02");
    HomeGame::Instance()->Requests->m_PossibleNewStageId = 250;
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    Await([] { return IsFront("QuestAddPopup"); });
    PressBack();
    Await(IsAtHome);
    Frames(30);
    EXPECT_TRUE(FindObject(Mark)->IsActiveInHierarchy());
    Press("HomeGame/Frame/Footer/RightBottom/Normal");
    Await([] { return IsFront("StagePlayPopup"); });
    GoBackHome();
    EXPECT_FALSE(FindObject(Mark)->IsActive());
}

struct Honors : Achievements {
    std::vector<std::string> Got;
    void Unlock(const Text& id) override { Got.push_back(id.Str()); }
};

// Includes achievements that were earned before the platform was connected.
TEST_F(HomeScreenTest, UnlocksAchievementsOfThePlatform) {
    const Honors& honors = Achievements::Use<Honors>();
    Begin();
    Await(CanPlay);
    KnowIsland();
    Save().mPlayer->mLatestClearStageID = 1001050;
    Press("DefaultCanvas/TitleScreen/Play");
    Download();
    GoBackHome();
    EXPECT_EQ(honors.Got, (std::vector<std::string>{"tavro.stage1", "tavro.stage50"}));
}

// An arrow appears after a while, first at the mark and then at its button. It returns when the player closes the mark.
TEST_F(HomeScreenTest, PointsAtTheFirstTask) {
    constexpr int32_t First = 1;
    ComeHome(1001002); // no welcome present yet
    Save().mIsland->RevertProgress(0, First);
    NextProgressMarkers& marks = *IslandManager::Instance()->Markers;
    marks.UpdateProgressUI();
    const auto isActive = [](const char* arrow) { return FindObject(arrow)->IsActiveInHierarchy(); };
    for (int i = 0; i < 2; ++i) {
        Frames(150);
        EXPECT_TRUE(isActive("NextProgress/Block/Arrow"));
        Press("NextProgress/Block");
        Frames(15);
        EXPECT_TRUE(isActive("NextProgress/Block/Button/Arrow"));
        marks.CloseNextProgressUI3D();
    }
}

TEST_F(HomeScreenTest, LeadsToWhatIsMissing) {
    ComeHome();
    Press("HomeGame/Frame/Footer/LeftBottom/ComingSoon/Button");
    Await([] { return IslandManager::Instance()->Markers->IsOpenNextProgressUI(); });
    Frames(30);
    Data::UserData::Instance()->mItem->SubLifeCount(1);
    Frames(2);
    Press("HomeGame/Frame/Header/Counters/Hearts/BuyButton");
    Await([] { return IsFront("LoseHeartPopup"); });
    PressBack();
    Await(IsAtHome);
    Frames(30);
    Press("HomeGame/Frame/Header/Counters/Jewels/BuyButton");
    Await([] { return IsFront("JemStorePopup") && Scenes::Find("Sale4005"); }); // the server's sales are there

    PressBack();
    Await(IsAtHome);
}

// The wardrobe leads to the stages that give the material for an item, wherever the player has opened it.
TEST_F(HomeScreenTest, LeadsFromTheWardrobeToItsMaterials) {
    constexpr int32_t Material = 502;
    ComeHome();
    Save().mItem->AddItem(Material, 1, DateTimeUtil::NowSeconds());
    Save().mItem->SetShowNewIslandMaterialItem(Material, true, false);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Option_Profile);
    Answer("OptionProfilePopup", "Buttons/ChangeIcon");
    Await([] { return IsFront("DressUpPopup") && !FindObject<DressUpPopupController>("DressUpPopup")->IsBusy(); });
    Frames(30);
    Press("TabRow/FUR");
    Frames(30);
    FindObject<ScrollView>("DressUpPopup/Frame/Wardrobe/Panel/Large")
        ->SetVerticalPosition(1); // the list begins at the item that is worn
    Frames(2);
    for (const char* button : {"", "/BuyButton"}) PressItem(*this, "Petal Fur", button);
    Answer("MaterialsShortPopup", "Buttons/SearchMaterial");
    Await([] { return IsFront("StagePlayPopup"); });
    GoBackHome();
}

TEST_F(HomeScreenTest, VisitsTheIslandOfAnotherPlayerAndComesBack) {
    ComeHome();
    const Text neighbour = "M7RAK4LKE2QX";
    const auto isBuilt = [] { return Data::UserData::Instance()->mIsland->IsPassedProgressKey("S0000_08"); };
    ASSERT_FALSE(isBuilt());
    Nullable<bool> hasGone;
    const auto visit = [&](Text id) -> Task<> {
        hasGone = co_await HomeVisit::Go(id, HomeVisit::VisitType::FriendPop);
    };
    StartTask(HomeGame::Instance(), visit("NOBODY"));
    Await([&] { return hasGone.HasValue(); });
    EXPECT_FALSE(hasGone.Value());
    Await(IsAtHome);

    StartProcessTask(HomeProfiles::ShowFriendInfo(neighbour));
    EXPECT_TRUE(IsAtHome()) << "the player is free until the server has answered";
    Await([] { return IsFront("PlayerInfoPopup"); });
    Frames(30);
    Press("PlayerInfoPopup/Frame/Panel/Buttons/VisitButton");
    Await([] { return IsFront("CommonPopupMini"); });
    Frames(30);
    Press("CommonPopupMini/Panel/Buttons/OK");
    Await([] { return HomeGame::Instance()->State() == HomeGame::STATE::FriendWait; });
    EXPECT_TRUE(isBuilt());
    EXPECT_TRUE(IslandManager::Instance()->Markers->NextProgressUI3DList.IsEmpty());
    EXPECT_FALSE(Data::UserData::Instance()->SavePlayerData());
    Press("HomeGame/Frame/Visit/Return/Button");
    Await(IsAtHome);
    EXPECT_FALSE(isBuilt());
    EXPECT_FALSE(Scenes::Find("HomeGame/Frame/Visit"));
    EXPECT_FALSE(IslandManager::Instance()->Markers->ReleaseProgressList.IsEmpty());
}

TEST_F(HomeScreenTest, TheNextMastersCupBeginsWhileThePlayerIsAtHome) {
    ComeHome();
    auto& cup = *Save().mPlayer->MasterQuestSaveData;
    using enum Data::User::Player::MasterQuestData::FlagBit;
    Save().mPlayer->mLatestClearStageID = StageIDHelper::DisplayIDToStageID(cup.MaxStageID);
    for (const auto done : {WatchedStartPopup, MatchingDataSet}) cup.Set(done, true);
    cup.InvalidAt = static_cast<int32_t>(DateTimeUtil::NowSeconds()) + 60;
    const int32_t number = cup.MasterQuestCount;
    Frames(1, 400); // until the schedules are looked at
    Await([&] { return cup.MasterQuestCount > number; });
}

// A player who takes part in the Masters' Cup can play new main stages as well, which then come first.
TEST_F(HomeScreenTest, OffersMainStagesBeforeThoseOfTheMastersCup) {
    ComeHome();
    const Ref<HomeGame> home = HomeGame::Instance();
    home->mPlayBtnMaster->SetActive(true);
    home->mPlayBtnMaster->GetComponent<TavroButton>()->SetInteractable(true, false);
    ASSERT_TRUE(home->Stages->CanPlayMasterQuest());
    // As the power-up challenge and contests do. Only the latter tell the analytics, as the play buttons do.
    for (const bool isMaster : {false, true}) {
        home->mPlayBtnNormal->SetActive(!isMaster);
        for (const auto open : {&HomeStages::OpenLatestStagePlayPopup, &HomeStages::OpenPlayPopupFromJob}) {
            GetStageContext().IsMasterQuestStage = !isMaster;
            TakeLogs();
            ((*home->Stages).*open)();
            EXPECT_EQ(GetStageContext().IsMasterQuestStage, isMaster);
        }
        EXPECT_EQ(WaitingLogs("island_enter", "enter"), List<int32_t>({isMaster ? 15 : 9}));
    }
}

} // namespace
