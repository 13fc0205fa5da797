#include "assets/AssetHooks.h"
#include "core/define/Ad.h"
#include "core/define/Mewkin.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/events/SettingManifest.h"
#include "design/player/QuestionnaireDatas.h"
#include "engine/assets/TextAsset.h"
#include "engine/colliders/CapsuleCollider.h"
#include "engine/describe/MessagePack.h"
#include "events/BeginEvent.h"
#include "events/MissionManager.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/HomeGame.h"
#include "home/shop/HomeOffers.h"
#include "island/IslandItemColliderData.h"
#include "island/IslandSceneTest.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/IslandOffers.h"
#include "island/companions/MewkinTouristController.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/UiHooks.h"

#include <functional>

namespace {

using namespace Define::Mewkin;
using Flag = Define::OtherFlag::Id;

struct IslandOffersTest : IslandSceneTest {
    Ref<HomeGame> Home;
    int AdvertsShown = 0;
    bool Watches = true;

    IslandOffersTest() {
        IslandHooks::HasOffer = &HomeOffers::HasOffer;
        IslandHooks::ShowOffer = &HomeOffers::ShowOffer;
        AssetHooks::IsRemoteDataLoaded = [] { return true; };
        GetTables().QuestionnaireMasterData->appearance_probability = 0;
        GetTables().QuestionnaireMasterData->datas.Clear();
        UiHooks::OfferAdvert = [this](Define::Ad::UseType use, const Callback<bool>& watched) {
            AdvertsShown += use == Define::Ad::UseType::Jewel;
            watched(Watches);
        };
        UserDataManager::Instance(); // loads the save
        RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
        Reach("S0004_03");
        for (const char* other : {"S0000_18", "S0002_08"}) Save().mIsland->GetInfoPerIsland(0)->AddProgressKey(other);
        FunctionReleaseManager::Instance()->ReleaseFunctions();
        Home = SceneObject::Create("Home")->AddComponent<HomeGame>();
        Home->SetEnabled(false); // there are no buttons in this test
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static void AskSomething() {
        const auto question = New<QuestionnaireDatas::QuestionnaireData>();
        question->id = 7;
        question->num = 3;
        question->rewardId = 2;
        question->rewardNum = 4;
        GetTables().QuestionnaireMasterData->datas.Put(7, question);
        GetTables().QuestionnaireMasterData->appearance_probability = 100;
    }
    static void SellAdverts() {
        UiHooks::IsOfferOnSale = [](int32_t id) { return id == Define::Ad::ADMEWKIN_SHOPID; };
    }
    void BeginVote() {
        ScheduleManager& events = *ScheduleManager::Instance();
        events.mCurrentSchedule_PopularityVote = BeginEvent("PopularityVote");
        events.mCurrentSchedule_PopularityVoteData = New<EventPopularityVoteData>();
        events.mCurrentSchedule_PopularityVoteData->BaseData = New<EventPopularityVoteData::BaseDataModel>(
            EventPopularityVoteData::BaseDataModel{.IsMission = 1, .MissionPresentCount = 3});
        GetTables().mSettingManifest = New<SettingManifest>();
        GetTables().mSettingManifest->enableDailyChallenge = 1;
        Save().mPlayer->OtherFlag.On(Flag::FirstResourceDownloadedAfterReloaded);
        MissionDatas missions{.groupid = 1001};
        missions.datas.Put(1, New<MissionDatas::MissionData>());
        ResManager::Instance()->Replace("DailyMissionData", New<TextAsset>(MessagePack::Write(missions)));
        bool isLoaded = false;
        MissionManager::Instance()->ReloadMissionData({Process, [&](bool) { isLoaded = true; }});
        RunUntil([&] { return isLoaded; });
    }
    Ref<MewkinTouristController> Find(int32_t mewkin) const {
        for (const auto& cat : Island->Companions->MewkinTouristList)
            if (cat && cat->MewkinInfo->mewkinid == mewkin) return cat;
        return nullptr;
    }
    void Tap(int32_t mewkin) {
        Home->ChangeState(HomeGame::STATE::Idle);
        IslandOffers::Tap(*Find(mewkin)->GetComponent<IslandItemColliderData>());
    }
    void CloseDialog() {
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        Manager->CurrentPopup()->Close();
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
};

TEST_F(IslandOffersTest, NobodyComesWithoutAnOffer) {
    const struct {
        int32_t Who;
        std::function<void()> Offer;
    } cases[] = {{ADMOV_ID, SellAdverts}, {SURVEY_ID, AskSomething}, {VOTE_ID, [this] { BeginVote(); }}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.Who);
        BuildAgain();
        Frames(20);
        EXPECT_FALSE(Find(one.Who));
        one.Offer();
        BuildAgain();
        RunUntil([&] { return static_cast<bool>(Find(one.Who)); });
    }
    EXPECT_EQ(Save().mActionLogSaves->AdMobMewkinAppearData->mCountDay, 5) << "with each of them";
    Island->Companions->RemoveMewkinTourist(VOTE_ID);
    IslandOffers::LoadVote(*Island);
    IslandOffers::LoadVote(*Island);
    RunUntil([&] { return static_cast<bool>(Find(VOTE_ID)); });
    Frames(20);
    int32_t voters = 0;
    for (const auto& cat : Island->Companions->MewkinTouristList) voters += cat && cat->MewkinInfo->mewkinid == VOTE_ID;
    EXPECT_EQ(voters, 1) << "asked twice, it comes once";
    GetService().OfflineMode = true;
    BuildAgain();
    Frames(20);
    for (const auto& one : cases) EXPECT_FALSE(Find(one.Who)) << one.Who;
}

// The cat leaves after the advert: with the jewels, or without them if the player hasn't watched it.
TEST_F(IslandOffersTest, WhoeverHasShownAnAdvertGoes) {
    SellAdverts();
    for (const bool watches : {false, true}) {
        Watches = watches;
        BuildAgain();
        RunUntil([&] { return static_cast<bool>(Find(ADMOV_ID)); });
        const int32_t jewels = Save().mItem->Jewel();
        Tap(ADMOV_ID);
        IslandOffers::Tap(*Find(ADMOV_ID)->GetComponent<IslandItemColliderData>()); // a second tap has no effect
        if (watches) CloseDialog();
        EXPECT_EQ(Save().mItem->Jewel(), jewels + (watches ? 50 : 0));
        RunUntil([&] { return !Find(ADMOV_ID); });
        EXPECT_EQ(Home->State(), HomeGame::STATE::Enter);
    }
    EXPECT_EQ(AdvertsShown, 2);
}

TEST_F(IslandOffersTest, WhoeverHasAskedGoesAndAVoteStays) {
    AskSomething();
    BeginVote();
    BuildAgain();
    RunUntil([&] { return Find(SURVEY_ID) && Find(VOTE_ID); });
    const int32_t jewels = Save().mItem->Jewel();
    Tap(SURVEY_ID);
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    for (const char* button : {"AnswerPanel/Answer2", "Buttons/Answer"}) {
        Press(button);
        Frames(5);
    }
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "GetItemPopup"; });
    EXPECT_EQ(Save().mItem->Jewel(), jewels + 4);
    CloseDialog();
    RunUntil([&] { return !Find(SURVEY_ID); });
    for (int32_t times = 1; times < 3; ++times) {
        Tap(VOTE_ID);
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "PomvelRankingPopup"; });
        CloseDialog();
        Frames(5);
        EXPECT_TRUE(Find(VOTE_ID)->GetComponent<CapsuleCollider>()->IsEnabled());
    }
}

} // namespace
