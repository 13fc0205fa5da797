#include "popups/puzzle/StagePlayPopup.h"

#include "analytics/WaitingLogs.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "core/define/TutorialFlag.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/EventPuzzleCampaignManifest.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/assets/TextAsset.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/testing/Driver.h"
#include "engine/ui/Label.h"
#include "events/BeginEvent.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "puzzle/hud/ConditionIcon.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/events/EventSpRankingSave.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"
#include "ui/buttons/TavroButton.h"

using Define::Item::BoosterId;

struct StagePlayPopupTest : PopupTest {
    int Played = 0, Cancelled = 0;

    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

    bool Choose(int32_t stage) {
        const auto chosen = StartProcessTask(StageLaunch::Choose(stage));
        RunUntil([&] { return !chosen.IsRunning(); });
        return *chosen.Result();
    }
    Ref<StagePlayPopup> Offer(bool isRetry = false) {
        StagePlayPopup::Open(isRetry, {Process, [this] { ++Played; }}, {Process, [this] { ++Cancelled; }});
        return WaitUntilReady();
    }
    Ref<StagePlayPopup> WaitUntilReady() {
        Ref<StagePlayPopup> popup;
        RunUntil([&] {
            popup = Manager->CurrentPopup().As<StagePlayPopup>();
            return popup && popup->IsPlayable() && !popup->IsBusy();
        });
        return popup;
    }
    // Makes the stage offer this item as a random prize.
    static void Promise(int32_t item) {
        const auto row = New<PuzzleRewardLotteryData::ItemRewardGroupData>();
        row->itemid = item;
        row->itemnum = row->probability = 1;
        GetTables().PuzzleRewardLotteryMasterData->ItemRewardGroupDict.Put(-7, {row});
        GetStageContext().mPuzzleStage->itemlotterygroup = -7;
    }
    static void Lose(const char* address) { ResManager::Instance()->Replace(address, New<TextAsset>(Bytes())); }
};

TEST_F(StagePlayPopupTest, OffersTheNextStageAndStartsIt) {
    ASSERT_TRUE(Choose(StageLaunch::NextStageId()));
    EXPECT_EQ(GetStageContext().mStage->displayid, 1);
    EXPECT_GT(GetStageContext().mPuzzleStageParData->MoveLimit, 0);
    Offer();
    Press("Play");
    RunUntil([&] { return Played == 1; });
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    Frames(3);
    EXPECT_EQ(Played, 1);
    EXPECT_EQ(Cancelled, 0);
    EXPECT_EQ(Items().LifeCount(), 4);

    Offer();
    Press("Close");
    RunUntil([&] { return Cancelled == 1; });
    EXPECT_EQ(Played, 1);
    EXPECT_EQ(Items().LifeCount(), 4);
}

// The goals are only replaced if the monster has a picture.
TEST_F(StagePlayPopupTest, AFightShowsItsGoals) {
    constexpr int32_t Fight = 1001064;
    ASSERT_TRUE(Choose(Fight));
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    const auto monster = GetTables().MonsterData->GetMonster(stage->mMonsterKind);
    for (const char* picture : {"", "monster_0056"}) {
        SCOPED_TRACE(picture);
        monster->puzzle_atlas = *picture ? "IconTargetAtlas" : "";
        monster->puzzle_image = picture;
        const Ref<StagePlayPopup> popup = Offer();
        const auto icons = popup->GetSceneObject()->GetComponents<ConditionIcon>(Search::Below);
        EXPECT_EQ(icons.Count(), *picture ? 1 : stage->GetLastClearConditions().Count());
        Press("Close");
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

TEST_F(StagePlayPopupTest, ASideQuestTellsWhatItIsAboutAndCostsATicket) {
    constexpr int32_t Tour = 100001;
    Data::UserData::Instance()->mSubQuest->RegisterMaterialTourClearedInfo(
        GetTables().SubQuestMasterData->GetSubQuestSet(Tour));
    ASSERT_TRUE(Choose(3000001));
    GetStageContext().SubQuestSectionId = Tour;
    Offer();
    EXPECT_EQ(FindObject<Label>("QuestRow/SubQuest/TextTitle")->GetText(), "Driftwood Bay");
    EXPECT_TRUE(FindObject("Play/Ticket")->IsActive());
    const int32_t tickets = Items().Ticket(), hearts = Items().LifeCount();
    Press("Play");
    RunUntil([&] { return Played == 1; });
    EXPECT_EQ(Items().Ticket(), tickets - 1);
    EXPECT_EQ(Items().LifeCount(), hearts);
}

TEST_F(StagePlayPopupTest, AStageThatIsNotThereChangesNothing) {
    ASSERT_TRUE(Choose(StageLaunch::NextStageId()));
    EXPECT_FALSE(Choose(1009999));
    EXPECT_EQ(GetStageContext().mStage->displayid, 1);
}

// The player must always be able to start the stage, whatever the dialog shows first and whatever of it is missing. The
// same applies when the dialog returns after another one.
TEST_F(StagePlayPopupTest, PlayWorksWhateverComesFirst) {
    const auto teach = [] { Data::UserData::Instance()->mPlayer->mDayStatsPlayCnt = 2; };
    struct Case {
        const char* Name;
        std::function<void()> Prepare;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"nothing", [] {}},
             {"a prize", [] { Promise(4); }},
             {"a prize that can't be presented",
              [] {
                  Promise(4);
                  Lose("StagePlayBonusChance");
              }},
             {"a lesson without anybody who gives it", teach},
             {"a lesson",
              [&] {
                  teach();
                  SceneObject::Create("Tutorials")->AddComponent<TutorialUIManager>();
              }},
             {"a lesson that can't be shown",
              [&] {
                  teach();
                  Lose("TutorialWindow");
              }},
             {"no goals", [] { Lose("ConditionIconL"); }},
             {"no atlas", [] { Lose("PuzzleBoardAtlas"); }},
             {"no tables", [] { GetTables().PuzzleRewardLotteryMasterData = nullptr; }},
         }) {
        SCOPED_TRACE(c.Name);
        Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
        player.mLastStageID = 1001018;
        player.TutorialFlag = {};
        *Items().NormalQuestLotteryItemData = {.Id = -1};
        Items().AddLifeCount(5 - Items().LifeCount());
        ASSERT_TRUE(Choose(1001018));
        c.Prepare();
        const int before = Played;
        Offer();
        bool isClosed = false;
        Manager->Show(
            "RetryPopup", PopupManager::CloseType::Hide,
            {Process, [&](const Ref<PopupBase>& above) { above->OnClose.Append(Process, [&] { isClosed = true; }); }});
        RunUntil(
            [&] { return Manager->CurrentPopup()->Id() == "RetryPopup" && Manager->CurrentPopup()->IsPlayable(); });
        Press("Close");
        RunUntil([&] { return isClosed; });
        WaitUntilReady();
        Press("Play");
        RunUntil([&] { return Played == before + 1; });
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
    EXPECT_EQ(Cancelled, 0);
}

TEST_F(StagePlayPopupTest, APlayerWhoIsStuckGetsABoosterOnce) {
    ASSERT_TRUE(Choose(1001018));
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    player.mLastStageID = 1001018;
    player.mDayStatsPlayCnt = 2;
    for (int i = 0; i < 2; ++i) {
        Offer();
        EXPECT_EQ(Items().GetBooster(BoosterId::BoosterMissilexBomb), 1);
        EXPECT_EQ(GetStageContext().mUsePuzzlePreBoosters.Contains(BoosterId::BoosterMissilexBomb), i == 0);
        Press("Close");
        RunUntil([&] { return Cancelled == i + 1; });
    }
}

// Another dialog may interrupt the animations of this one.
TEST_F(StagePlayPopupTest, PlayWorksAfterAnInterruption) {
    ASSERT_TRUE(Choose(1001016));
    Promise(4);
    StagePlayPopup::Open(false, {Process, [this] { ++Played; }}, {});
    RunUntil([&] {
        const auto popup = Manager->CurrentPopup().As<StagePlayPopup>();
        return popup && popup->IsPlayable() && popup->IsBusy();
    });
    Manager->Show("RetryPopup", PopupManager::CloseType::Hide);
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "RetryPopup" && Manager->CurrentPopup()->IsPlayable(); });
    Press("RetryPopup/Panel/Buttons/Close");
    WaitUntilReady();
    EXPECT_TRUE(Driver::FindObject("ItemChanceBlock")->IsActive());
    Press("Play");
    RunUntil([&] { return Played == 1; });
}

// The random prize stays the same until the stage is played. Then it is won or lost.
TEST_F(StagePlayPopupTest, PromisesAPrizeForOnePlay) {
    ASSERT_TRUE(Choose(1001018));
    Promise(4);
    const auto isPromised = [] { return Driver::FindObject("ItemChanceBlock")->IsActive(); };
    for (const char* way : {"Close", "Play"}) {
        Offer();
        EXPECT_TRUE(isPromised());
        Press(way);
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
    Offer(true);
    EXPECT_FALSE(isPromised());
}

TEST_F(StagePlayPopupTest, TakesTheBoostersThatAreChosen) {
    ASSERT_TRUE(Choose(1001018));
    Items().AddItem(static_cast<int32_t>(Define::Item::Id::FreeBoosterRainbow), 2, 0);
    Offer();
    Press("Horn");
    EXPECT_TRUE(GetStageContext().mUsePuzzlePreBoosters.Contains(BoosterId::BoosterRainbow));
    Frames(30);
    Press("Horn");
    EXPECT_TRUE(GetStageContext().mUsePuzzlePreBoosters.IsEmpty());
    Frames(30);
    Press("Horn");
    Frames(30);
    Press("Play");
    RunUntil([&] { return Played == 1; });
    EXPECT_EQ(Items().GetBooster(BoosterId::BoosterRainbow), 1);
}

// The first lessons of a new player leave the boosters alone.
TEST_F(StagePlayPopupTest, OnlyLessonsAboutNewPiecesLockTheBoosters) {
    Items().AddItem(static_cast<int32_t>(Define::Item::Id::FreeBoosterRainbow), 1, 0);
    for (int32_t number = 5; number <= 13; ++number) {
        SCOPED_TRACE(number);
        ASSERT_TRUE(Choose(1001000 + number));
        const Ref<StagePlayPopup> popup = Offer();
        EXPECT_EQ(FindObject("Horn/Lock")->IsActive(), number == 8);
        popup->Close();
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

// Events have their own numbering of stages, and the first attempt at a stage can give more.
TEST_F(StagePlayPopupTest, TheFirstTryAtAStageOfAnEventBringsMore) {
    using Define::Stage::EventType;
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    const auto pass = events.mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    pass->SeasonPassBaseData->DataId = 1;
    pass->SeasonPassStageDataList.Add(New<EventSeasonPassESData::EventSeasonPassStageData>())->StageID = 6000016;
    events.mCurrentSave_SeasonPassES()->EnableFirstTwiceChance = 1;
    events.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    const auto bingo = events.mCurrentSchedule_BingoData = New<EventBingoData>();
    bingo->BaseData->DataId = 1;
    const auto lucky = bingo->StageDataList.Add(New<EventBingoData::EventBingoStageData>());
    lucky->StageID = 6000046;
    lucky->ChanceStage = 1;

    const StageContext& stage = GetStageContext();
    for (const auto& [event, isMore] : {std::pair{EventType::SeasonPassES, &StageContext::Puzzle2RateChanceValidStage},
                                        {EventType::Bingo, &StageContext::PuzzleBingo3RateChanceValidStage}}) {
        SCOPED_TRACE(EnumName(event).View());
        for (const auto& [way, isFirst] : {std::pair{"Close", true}, {"Play", true}, {"Close", false}}) {
            const auto chosen = StartProcessTask(StageLaunch::ChooseOfEvent(event));
            RunUntil([&] { return !chosen.IsRunning(); });
            Offer();
            EXPECT_EQ(FindObject<Label>("StageNumber/Number")->GetText(), "1");
            EXPECT_EQ(stage.*isMore, isFirst);
            Press(way);
            RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
        }
    }
}

// A monster and a campaign can appear at the same time.
TEST_F(StagePlayPopupTest, HasRoomForAllThatIsPromised) {
    ASSERT_TRUE(Choose(1001018));
    Offer();
    for (const char* promise : {"Bonuses/Campaign/Block", "Bonuses/Quest"}) FindObject(promise)->SetActive(true);
    Frames(3);
    const RectTransform &quest = *FindObject("Bonuses/Quest")->GetRect(), &panel = *FindObject("Panel")->GetRect();
    EXPECT_LT(panel.ToLocal(quest.ToWorld(quest.GetRect().Max())).x, panel.GetRect().Max().x);
}

// The additional moves from a season's ticket are shown during a campaign, too.
TEST_F(StagePlayPopupTest, ShowsWhatATicketBringsBesideACampaign) {
    TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_SeasonPassNS = BeginEvent("SeasonPassNS");
    events.mCurrentSave_SeasonPassNS()->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    events.mCurrentSchedule_SeasonPassNSData = New<EventSeasonPassNSData>();
    events.mCurrentSchedule_SeasonPassNSData->SeasonPassBaseData->TicketBonusMove = 3;
    events.mCurrent_PuzzleCampaignManifest = New<EventPuzzleCampaignManifest>();
    events.mCurrent_PuzzleCampaignManifest->schedule = BeginEvent("PuzzleCampaign");
    Data::UserData::Instance()->mPlayer->mLatestClearStageID = 1001017;
    ASSERT_TRUE(Choose(StageLaunch::NextStageId()));
    GetTables().PuzzleRewardLotteryMasterData = nullptr; // a random prize would be shown instead
    Offer();
    RunUntil([] { return FindObject("Bonuses/Campaign/Block")->IsActive(); });
    Frames(30);
    EXPECT_TRUE(FindObject("Bonuses/Ticket")->IsActive());
}

// The cat has another place in tall windows.
TEST_F(StagePlayPopupTest, TheThoughtOfAHeartFollowsTheWindow) {
    Offer(true);
    const Ref<RectTransform> heart = FindObject("StagePlayPopup/Panel/ThinkMewkinHeart")->GetRect();
    const Vector2 wide = heart->AnchoredPosition();
    std::swap(Screen::Get().Width, Screen::Get().Height);
    Frames(3);
    EXPECT_NE(heart->AnchoredPosition(), wide);
    std::swap(Screen::Get().Width, Screen::Get().Height);
    Frames(3);
    EXPECT_EQ(heart->AnchoredPosition(), wide);
}

TEST_F(StagePlayPopupTest, PromisesNothingOfTheStageBefore) {
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_SearchEvent = BeginEvent("SearchEvent");
    const auto ruins = events.mCurrentSave_SearchEvent();
    ASSERT_TRUE(Choose(1001018));
    StageContext& stage = GetStageContext();
    stage.mStageType = Define::Stage::StageType::Emergency; // a monster's stage is played instead
    ruins->PickaxeCountPlans = 2;
    stage.PuzzleCampaignValidStage = true;
    stage.PuzzleCampaignMaterialUpRatio = 2;
    Offer();
    EXPECT_EQ(ruins->PickaxeCountPlans, 0);
    EXPECT_LT(stage.PuzzleCampaignMaterialUpRatio, 0) << "the campaign is over";
}

// Stages of the event for beginners cost no hearts and use none of the player's boosters. If a stage teaches a booster,
// it begins with one.
TEST_F(StagePlayPopupTest, BeginnersAreLentWhatTheyLearn) {
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_BeginnerEvent = BeginEvent("BeginnerEvent");
    const auto design = events.mCurrentSchedule_BeginnerEventData = New<EventBeginnerEventData>();
    design->BaseData->DataId = 1;
    for (const int32_t stage : {6000002, 6000003}) {
        const auto row = design->StageDataList.Add(New<EventBeginnerEventData::EventStageData>());
        row->StageID = stage;
        row->StageTitle = "BEGINNEREVENT_STAGE_1";
    }
    Items().AddLifeCount(-Items().LifeCount());
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On( // this lesson would select the boosters for the player
        Define::IslandTutorialData::Id::BeginnerEventBoomerang);
    const auto& taken = GetStageContext().mUsePuzzlePreBoosters;
    for (const bool lends : {false, true}) {
        SCOPED_TRACE(lends);
        events.mCurrentSave_BeginnerEvent()->CurrentStageIndex = lends;
        const auto chosen = StartProcessTask(StageLaunch::ChooseOfEvent(Define::Stage::EventType::BeginnerEvent));
        RunUntil([&] { return !chosen.IsRunning(); });
        Offer();
        EXPECT_EQ(FindObject<Label>("StageTitleText")->GetText(), LocalizeManager::GetWording("BEGINNEREVENT_STAGE_1"));
        for (const char* booster : {"Horn", "Boomerang"}) {
            EXPECT_EQ(FindObject<TavroButton>("Start/Play")->Interactable(), !lends);
            Press(booster);
            Frames(30);
        }
        EXPECT_EQ(taken.Count(), lends);
        EXPECT_EQ(taken.Contains(BoosterId::BoosterBoomerang), lends);
        EXPECT_FALSE(FindObject("Boomerang/NumBack")->IsActive()) << "the player's own don't count here";
        Press("Start/Play");
        RunUntil([&] { return Played == 1 + lends; });
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

// The event for winning streaks shows the boosters with which the stage begins, and a help button.
TEST_F(StagePlayPopupTest, ShowsTheLevelOfWinsInARow) {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    schedules->mCurrentSchedule_PowerUp = BeginEvent("PowerUp");
    const auto info = New<EventPowerUpData::LevelInfo>(EventPowerUpData::LevelInfo{.level = 1, .boosters = {5000}});
    schedules->mCurrentSchedule_PowerUpData = New<EventPowerUpData>(EventPowerUpData{.levelTable = {info}});
    const auto save = schedules->mCurrentSave_PowerUp();
    save->mLevel = 3; // higher than the last level
    ASSERT_TRUE(Choose(1001016));
    Offer();
    EXPECT_FALSE(FindObject("PowerUp")->IsActive());
    save->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::OpenEvent_PowerUp);
    RunUntil([] { return FindObject("PowerUp")->IsActive(); });
    Press("StagePlayPopup/Panel/PowerUp");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "PowUpBonusPopup" && Manager->CurrentPopup()->IsPlayable(); });
    Press("PowUpBonusPopup/Play");
    WaitUntilReady();
    Press("StagePlayPopup/Play");
    RunUntil([&] { return Played == 1; });

    StageContext& stage = GetStageContext(); // stages for beginners don't count for the event
    stage.mPuzzlePowerUpValidStage = true;   // left over from the previous stage
    stage.mStageType = Define::Stage::StageType::Event;
    stage.mEventType = Define::Stage::EventType::BeginnerEvent;
    StageLaunch::Pay({});
    EXPECT_FALSE(stage.mPuzzlePowerUpValidStage);
}

// Between two seasons of the Masters' Cup, its stages can be played but give no cups.
TEST_F(StagePlayPopupTest, PromisesCupsOnlyWhileTheyCount) {
    using Term = Data::User::Player::MasterQuestData;
    Term& term = *Data::UserData::Instance()->mPlayer->MasterQuestSaveData;
    for (const auto flag : {Term::FlagBit::MatchingComplete, Term::FlagBit::WatchedStartPopup}) term.Set(flag, true);
    ASSERT_TRUE(Choose(1001016));
    GetStageContext().IsMasterQuestStage = true;
    for (const bool isOver : {false, true}) {
        term.InvalidAt = static_cast<int32_t>(DateTimeUtil::NowSeconds()) + (isOver ? -1 : 100);
        Offer();
        EXPECT_NE(FindObject("MastersDouble")->IsActive(), isOver);
        Press("Close");
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

// Before a stage, the game asks the server to count it for a running ranking. If the server can't be reached, the stage
// begins anyway. Only a response without a session prevents that, and then nothing is spent.
TEST_F(StagePlayPopupTest, AsksTheServerForAPlaceInARanking) {
    using FlagBit = Data::User::IEventSave::FlagBit;
    Device::Get().FixedReachability = Network::Local;
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    schedules->mCurrentSchedule_SpRanking = BeginEvent("SP_Ranking");
    const auto ranking = schedules->mCurrentSave_SpRanking();
    ranking->Set(FlagBit::WatchedStartPopup);
    ranking->Set(FlagBit::MatchingComplete);
    ASSERT_TRUE(ranking->IsPlayEnable());

    struct Case {
        const char* Name;
        ScriptedAnswer Answer;
        bool IsPlayed, Counts;
    };
    for (const Case& c : {
             Case{"away", {.Status = 503}, true, false},
             Case{"no place", {.Body = R"({"PuzzleSessionRecords": []})"}, false, true},
             Case{"a place",
                  {.Body = R"({"PuzzleSessionRecords": [{"PuzzleSessionID": "s", "RankingID": "SP_Ranking"}]})"},
                  true,
                  true},
         }) {
        SCOPED_TRACE(c.Name);
        Web.On("/competition/puzzle/start", c.Answer);
        ASSERT_TRUE(Choose(1001016));
        const int before = Played, hearts = Items().LifeCount();
        Offer();
        Press("Play");
        if (!c.IsPlayed) {
            RunUntil([&] {
                return Manager->CurrentPopup()->Id() == "NetworkErrorPopup" && Manager->CurrentPopup()->IsPlayable();
            });
            Press("NetworkErrorPopup/Panel/Buttons/Ok");
            WaitUntilReady();
            Press("StagePlayPopup/Panel/Close");
        }
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
        EXPECT_EQ(Played, before + c.IsPlayed);
        EXPECT_EQ(Items().LifeCount(), hearts - c.IsPlayed);
        EXPECT_EQ(GetStageContext().PuzzleSPRankingValidStage, c.Counts);
    }
}

// After five attempts at the same stage, the dialog offers to go to the event for beginners.
TEST_F(StagePlayPopupTest, TellsTheAnalyticsWhoGoesToTheBeginnersEvent) {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    schedules->mCurrentSchedule_BeginnerEvent = BeginEvent("BeginnerEvent");
    schedules->mCurrentSave_BeginnerEvent()->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    ASSERT_TRUE(Choose(1001016));
    Data::UserData::Instance()->mPlayer->mLastStageID = 1001016;
    Data::UserData::Instance()->mPlayer->mStatsPlayCnt = 5;
    for (const char* way : {"Play", "Panel/Close", "ToBeginnerEvent"}) {
        Offer();
        Press((std::string("StagePlayPopup/") + way).c_str());
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
    EXPECT_EQ(TakeLogs("begginer"), R"(
begginer_dialog {"result":2,"lose_cnt":5,"stage_id":"1001016","ev_id":0}
begginer_dialog {"result":0,"lose_cnt":6,"stage_id":"1001016","ev_id":0}
begginer_dialog {"result":1,"lose_cnt":6,"stage_id":"1001016","ev_id":0})");
}
