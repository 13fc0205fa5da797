/*
 * Runs the events of the home against the local server: their screens and lessons, failures of the
 * server, analytics, and what is handed over after their end. Many tests choose an event with
 * GoTo, come home at a certain stage, wait for the schedule's data and set flags in the save, so
 * that start dialogs and lessons stay away. Then they change the home's state and watch dialogs,
 * save or arrived records. Tests about time move the server's clock instead of waiting, and do so
 * before the game begins.
 */
#include "../analytics/ArrivedRecords.h"
#include "../analytics/WaitingLogs.h"
#include "HomeTest.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/items/ItemHelper.h"
#include "engine/async/WorkerPool.h"
#include "engine/frame/FrameLoop.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventScreen.h"
#include "events/seasonpass/PassLevels.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/events/HomeEvents.h"
#include "popups/player/OptionFriendPopup.h"
#include "popups/puzzle/PuzzleWinPopup.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/WinProcess.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/events/EventSpRankingSave.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/store/PracticeStore.h"

namespace {

struct HomeEventsTest : HomeTest {
    static constexpr const char *Pass = "SeasonPassNSPopup_00001", *Play = "HomeGame/Frame/Footer/RightBottom/Normal";

    // Hides the inherited Await, so waiting for a condition has to name HomeTest. The default
    // argument is evaluated at the call, so the place is that of the test and not this line.
    void Await(const char* dialog, std::source_location place = std::source_location::current()) {
        HomeTest::Await([=] { return IsFront(dialog); }, place);
        Frames(30); // the buttons slide in
    }
    void OpenOffer() {
        Press(Play);
        // The popup can be in front while it is still busy, so both are checked before anything is
        // pressed.
        HomeTest::Await(
            [] { return IsFront("StagePlayPopup") && !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
        Frames(30);
    }
    void SendLogs() {
        FrameLoop::RequestPause(true); // the game sends queued records when it is paused
        // Frames have to run between the two requests, or the game would not notice the pause.
        Frames();
        FrameLoop::RequestPause(false);
    }
    // Starts the game again, with the server's clock this many seconds ahead, and comes home.
    void StartAnew(int64_t ahead) {
        // Background work of the old game has to end before the restart takes its state away.
        FinishWorkers();
        Restart();
        // The offset counts from the real time, not from the previous offset, so a smaller value
        // than last time sets the clock back. It is set before Begin, so that the new game starts
        // with it.
        Server.SetClockAhead(ahead);
        Begin();
        HomeTest::Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Play");
        // The home already exists while it is in its Init state, so existence alone would be too
        // early for the back key.
        HomeTest::Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
        GoBackHome();
        Frames(5);
    }
};

// A player who closes the offered stage returns to the event's screen.
TEST_F(HomeEventsTest, OfferTheStagesOfTheCityOverTheirScreens) {
    GoTo("SeasonPassNS");
    ComeHome(1001030); // a stage without lessons
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    // The data arrives some time after the home is shown, and the save and the screen are used
    // only after that.
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SeasonPassNSData); });
    // With this flag and the next one, neither the start dialog nor the lesson comes between the
    // home and the event's screen.
    events->mCurrentSave_SeasonPassNS()->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SeasonPassNSEvent);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::SeasonPassNS);
    Await(Pass);
    // The second round shows that returning works again after the first return.
    for (int i = 0; i < 2; ++i) {
        OpenOffer();
        PressBack();
        Await(Pass);
    }
    EXPECT_EQ(SoundManager::Instance()->GetPlayBGM(), "RC_BGM_053");

    // A player who has played the stage returns there, too.
    OpenOffer();
    Press("StagePlayPopup/Start/Play");
    // Searches anew at each call, because the puzzle appears only when its scene has been loaded.
    const auto stage = [] { return Scenes::FindAll<PuzzleGame>(); };
    HomeTest::Await([&] { return !stage().IsEmpty() && stage()[0]->Flow->mState == StageFlow::STATE::NORMAL; });
    stage()[0]->End->GoHome();
    Await(Pass);
    // The dialog's id and the name of its object differ: waiting uses the id in Pass, pressing
    // uses the object's path.
    Press("SeasonPassPopup/Frame/Close");
    HomeTest::Await(IsAtHome);
}

// A hard stage has another button on the home screen, which the lesson must point at.
TEST_F(HomeEventsTest, ExplainThatTheNextStageCountsAlsoIfItIsHard) {
    GoTo("SeasonPassNS");
    ComeHome(1001038);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SeasonPassNSData); });
    // Only the start dialog counts as seen. The lesson's flag stays off, since the lesson is what
    // this test wants to see.
    events->mCurrentSave_SeasonPassNS()->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::SeasonPassNS);
    const Text sentence = LocalizeManager::GetWording("TUTORIAL_SEASONPASS_EVENT_001_NS");
    bool isTold = false;
    // Each round reads all labels of the lesson's window and then touches the screen to go on. The
    // result is collected with "or", because the sentence needs to appear in only one of the
    // rounds. The loop ends when the save marks the lesson as done.
    HomeTest::Await([&] {
        if (const Ref<SceneObject> window = TutorialUIManager::Instance()->mTutorialWindow) {
            for (const Ref<Label>& label : window->GetComponents<Label>(Search::Below))
                isTold |= label->GetText() == sentence;
            TouchDown("SeasonPassPopup/Frame/Close");
            TouchUp();
        }
        Frames(15);
        return Save().mPlayer->IslandTutorialFlag.IsOn(Define::IslandTutorialData::Id::SeasonPassNSEvent);
    });
    EXPECT_TRUE(isTold);
}

// If the server accepts calls but never responds, a stage must still start, and its result must let the player
// continue.
TEST_F(HomeEventsTest, HoldNobodyInAStageWithoutAnswers) {
    using Seen = Data::User::IEventSave::FlagBit;
    constexpr double Most = 20; // seconds; includes loading, also on a busy machine
    GoTo("SP_Ranking");
    ComeHome(1001030);
    const auto ranking = ScheduleManager::Instance()->mCurrentSave_SpRanking();
    // Makes the player a matched member of the ranking, so that the stage and its result concern
    // the contest.
    for (const Seen flag : {Seen::WatchedStartPopup, Seen::MatchingComplete, Seen::MatchingDataSet}) ranking->Set(flag);
    // Far longer than any timeout, since the game's clock runs faster here.
    Server.Add({.Path = "/api/", .Count = 1000, .Delay = 2});
    OpenOffer();
    double start = Time::RealSeconds();
    Press("StagePlayPopup/Start/Play");
    const auto stage = [] { return Scenes::FindAll<PuzzleGame>(); };
    HomeTest::Await([&] { return !stage().IsEmpty() && stage()[0]->Flow->mState == StageFlow::STATE::NORMAL; });
    // Measured in real seconds, since the game's own clock runs faster in tests and would say
    // little about how long a player waits.
    EXPECT_LT(Time::RealSeconds() - start, Most);

    GetStageContext().PuzzleSPRankingValidStage = true; // as if the server had only failed during the stage
    // Together with the flag above, this empty response lets the win count for the ranking, so
    // that a finish request arises.
    GetStageContext().GetSpRankingPuzzleStartResponse = New<tavro_App_API::GetCompetitionPuzzleStartResponse>();
    start = Time::RealSeconds();
    // Processes the win before its result is read for the popup in the next line.
    stage()[0]->Wins->Process();
    PuzzleWinPopup::Show(stage()[0]->Wins->Result(), {}, {});
    HomeTest::Await([&] {
        if (IsFront("GetItemPopup")) PressBack(); // a random prize for winning at the first try
        const auto result = PopupManager::Instance()->CurrentPopup().As<PuzzleWinPopup>();
        // The popup may be missing or another one may be in front; both give an empty result here,
        // and the wait goes on.
        return result && result->IsSetupEnd;
    });
    EXPECT_LT(Time::RealSeconds() - start, Most);
    // Exactly one request is kept, although no call was answered in time: none would lose the win,
    // two would report it twice.
    EXPECT_EQ(ranking->CompetitionPuzzleFinishRequestList.Count(), 1) << "it is told later";
    Server.EndFaults();
}

// When the game shows a result by itself and the server fails, it shows no error, since it will try again later. A
// player who opens the contest is told.
TEST_F(HomeEventsTest, TellOnlyWhoAsksThatTheContestsAreAway) {
    using S = HomeGame::STATE;
    using Seen = Data::User::IEventSave::FlagBit;
    GoTo("SP_Ranking");
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SpRankingData); });
    const auto ranking = events->mCurrentSave_SpRanking();
    for (const Seen flag : {Seen::WatchedStartPopup, Seen::MatchingComplete, Seen::MatchingDataSet}) ranking->Set(flag);
    // Only calls for contests fail, so that the rest of the home works as usual.
    Server.Add({.Path = "/competition/", .Count = 100, .Status = 500, .Body = "{}"});
    // The first state is the one the game enters by itself, the second the one of a player who
    // opens the contest.
    for (const S shown : {S::ShowEventSpRankingResultPop, S::ShowEventSpRankingPop}) {
        bool isTold = false;
        HomeGame::Instance()->ChangeState(shown);
        HomeTest::Await([&] {
            // Notes the error and closes it at once, since the home could not come to the front
            // otherwise.
            if (IsFront("NetworkErrorPopup")) isTold = true, PressBack();
            return IsAtHome();
        });
        EXPECT_EQ(isTold, shown == S::ShowEventSpRankingPop);
    }
}

// The play button of a race does what that of the home does, and so the analytics count it once, too.
TEST_F(HomeEventsTest, LeadFromARaceToTheNextStage) {
    // Being constexpr, it can be used in the lambda below without a capture.
    constexpr const char* Race = "GrunbelRacePopup_00001/Frame/PuzzlePlayButton";
    GoTo("Snoutle_Race");
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_GrunbelRaceData); });
    HomeGame::Instance()->ChangeState(HomeGame::STATE::ShowDialogBeginEventGrunbelRace);
    Await("GrunbelRaceStartPopup_00001");
    Press("GrunbelRaceStartPopup_00001/Panel/Buttons/Play");
    HomeTest::Await([] { return IsFront("GrunbelRacePopup_00001") && FindObject(Race)->IsActiveInHierarchy(); });
    Press(Race);
    HomeTest::Await([] { return IsFront("StagePlayPopup"); });
    // The record waits in the game until a pause, so without this call the loop below would find
    // nothing.
    SendLogs();
    int32_t entered = 0;
    HomeTest::Await([&] {
        // The server's list is read from the start in each round, so the count has to begin at
        // zero again, or records would be counted repeatedly.
        entered = 0;
        for (const ArrivedRecord& record : ArrivedRecords(Server))
            entered += record.Kind == "island_enter" && record.Fields["enter"].ToInt() == 9;
        return entered > 0;
    });
    // The loop ends with the first arrival, but a duplicate sent along with it would raise the
    // count to two.
    EXPECT_EQ(entered, 1);
    GoBackHome();
}

TEST_F(HomeEventsTest, OpenByALinkWhoeverKnowsThem) {
    GoTo("Bingo");
    ComeHome(1001030);
    // The island's progress, the lesson and the start dialog are settled beforehand, so that only
    // the link decides what opens.
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0004_03");
    Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::BingoEvent);
    const auto bingo = ScheduleManager::Instance()->mCurrentSave_Bingo();
    bingo->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    // The second pair names an event that doesn't exist. No dialog is awaited for it, but its flag
    // must be cleared all the same, or the game would keep trying.
    for (const auto& [event, dialog] : {std::pair{bingo->ID, "BingoPopup_00001"}, {"none", nullptr}}) {
        // Starts other events first, whose dialogs would get in the way.
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
        GoBackHome();
        // Sets what a link with campaign=Event and a sid leaves in the save, as DeepLinkTest
        // checks, without going through the title.
        Save().mPlayer->DeepLinkEventFlag = true;
        Save().mPlayer->DeepLinkEventSid = event;
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
        if (dialog) Await(dialog);
        GoBackHome();
        EXPECT_FALSE(Save().mPlayer->DeepLinkEventFlag);
    }
}

// Both the start of the event and its screen ask the server about other players, but the player attends only once.
TEST_F(HomeEventsTest, TellTheAnalyticsOnceWhoHasCome) {
    GoTo("SearchEvent");
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SearchEventData); });
    // Drops the records of the way home, so that the counts below concern the event alone.
    TakeLogs();
    HomeGame::Instance()->ChangeState(HomeGame::STATE::ShowDialogBeginEventSearchEvent);
    Await("SearchEventStartPopup_00001");
    // Set before Play is pressed, because the lesson would otherwise begin on the screen that this
    // button opens.
    Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SearchEvent);
    Press("SearchEventStartPopup/Panel/Buttons/Play");
    Await("SearchEventPopup_00001");
    // Leaves and opens the screen again, since a further visit must not count as attending either.
    GoBackHome();
    HomeGame::Instance()->ChangeState(HomeGame::STATE::SearchEvent);
    Await("SearchEventPopup_00001");
    SendLogs();
    int32_t come = 0, asked = 0;
    HomeTest::Await([&] {
        come = asked = 0;
        for (const ArrivedRecord& record : ArrivedRecords(Server)) {
            come += record.Kind == "event_attend" && record.Fields["event_type"].ToInt() == 4;
            asked += record.Kind == "event_organize_search";
        }
        // Waits for both searches and not for the attendance, so that a second attendance has had
        // its chance to arrive before the check.
        return asked == 2;
    });
    EXPECT_EQ(come, 1);
}

// The list of schedules may be updated while the opening story plays. This must not start the event again afterwards.
TEST_F(HomeEventsTest, BeginOnceWithTheirOpening) {
    GoTo("FashionFortune");
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_FashionFortuneData); });
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0004_03");
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::UnlockFashionFortune);
    // A reference into the running schedule, so changing it changes when the event ends for the
    // game.
    int64_t& end = events->mCurrentSchedule_FashionFortune->InvalidAt;
    // Puts the end seven seconds into the past and keeps the planned one for later.
    const int64_t planned = std::exchange(end, DateTimeUtil::NowSeconds() - 7);
    const Ref<HomeGame> home = HomeGame::Instance();
    // Begins the event directly. As it is over, the task must finish by itself within the next
    // three frames.
    const auto late = StartTask(home, HomeEvents::Begin(*home, HomeEvents::Type::FASHIONFORTUNE));
    Frames(3);
    EXPECT_FALSE(late.IsRunning()) << "it is over";
    end = planned;
    HomeGame::Instance()->ChangeState(HomeGame::STATE::ShowDialogBeginEventFashionFortune);
    LocalServerTest::Await([] { return StoryDemoManager::Instance()->IsScriptPlaying; });
    // Updates the list right in the middle of the story, which is the moment this test is about.
    events->UpdateActiveSchedules();
    Await("FashionFortuneStartPopup_00001");
    const Text schedule = events->mCurrentSchedule_FashionFortune->ScheduleID;
    EXPECT_TRUE(Save().mEventSaves->IsFirstStoryWatched(207));
    // The three points serve as a mark that must survive two more entries of the home.
    Save().mItem->SetFashionFortunePoint(3);
    for (int i = 0; i < 2; ++i) {
        GoBackHome();
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    }
    GoBackHome();
    EXPECT_EQ(Save().mItem->FashionFortunePoint(), 3);
}

// The payment for the ticket arrives when no season is running any more.
TEST_F(HomeEventsTest, HandOverALateTicketWithItsPresents) {
    const int64_t now = std::time(nullptr), year = 365 * 86'400;
    const List<tavro_App_API::Schedule> planned = Server.Events().Between(now, now + year);
    // The result points into the list, which therefore has to live as long as it is used.
    const auto* season = planned.Find([](const auto& event) { return event.ScheduleType == "SeasonPass"; });
    // One hour after the season's buffer time. The absolute time becomes an offset by subtracting
    // the present.
    Server.SetClockAhead(season->BufferedAt + 3600 - now);
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    ASSERT_FALSE(events->mCurrentSave_SeasonPassES());
    const auto reached = New<Data::User::EventSeasonPassESSave>();
    // Builds the save of a player who reached the fourth level but had no ticket. It is put
    // directly among the saves, because the server runs no season at this time.
    reached->SyncSchedule(*season);
    reached->EventId = 1;
    reached->CurrentSeasonPassLevel = 4;
    reached->CurrentSeasonPassPointTotal = reached->BeforeSeasonPassPoint = 100;
    reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    Save().mEventSaves->mSaves.Put(reached->ID, reached);
    // A later season, which was started while the clock was wrong.
    const auto next = New<Data::User::EventSeasonPassESSave>();
    next->SyncSchedule(*season);
    next->ValidAt += year;
    next->EventId = 1;
    next->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    // Both saves were filled from the same schedule, so this one needs a key of its own.
    Save().mEventSaves->mSaves.Put("next", next);

    const Ref<ShopManager> shop = ShopManager::Instance();
    // The store's prices have to be known before something is bought.
    HomeTest::Await([&] { return shop->Buying->IsCompleteGetTierInfo(); });
    // Answers the store's question with a purchase at once, so no dialog has to be served.
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [](auto) -> Task<PracticeStore::Choice> {
        co_return PracticeStore::Choice::Buy;
    };
    PaymentStore::Current()->Buy("tavro.seasonpass.ticket");
    // The payment is now open: it is known to the shop but not yet handed over. Entering the home
    // is what settles it.
    HomeTest::Await([&] { return !shop->Buying->IsRemainTransaction().IsEmpty(); });
    HomeGame::Instance()->ChangeState(HomeGame::STATE::Enter);
    Await("SeasonPassPopup_00001");
    HomeTest::Await([&] { return reached->IsPurchasedTicket; });
    Await("GetItemPopup"); // shows the ticket
    // The presents must be in the save while the dialog is still showing the ticket, not only
    // after it is closed.
    EXPECT_EQ(reached->TicketRewardReceiveDataList.Count(), 5) << "the game may end before he has seen them";
    GoBackHome();
    // The ticket belongs to the season that was played, not to the one with the later start.
    EXPECT_FALSE(next->IsPurchasedTicket);
    EXPECT_TRUE(shop->Buying->IsRemainTransaction().IsEmpty());
    Frames(5);
    EXPECT_FALSE(events->mCurrentSave_SeasonPassES()) << "it was there for this alone";
}

// The screen of the ruins leads to friends, since they can help.
TEST_F(HomeEventsTest, LeadToTheIslandsOfFriends) {
    GoTo("SearchEvent");
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SearchEventData); });
    using Lesson = Define::IslandTutorialData::Id;
    // Both lessons would otherwise take the touches meant for the screen and its button.
    for (const Lesson lesson : {Lesson::SearchEvent, Lesson::SearchEventFriendAdd})
        Save().mPlayer->IslandTutorialFlag.On(lesson);
    HomeGame::Instance()->ChangeState(HomeGame::STATE::SearchEvent);
    Await("SearchEventPopup_00001");
    const auto screen = FindObject<EventScreen>("SearchEventPopup");
    HomeTest::Await([&] { return !screen->IsBusy(); });
    Press("SearchEventPopup/AddFriendButtonObject");
    Await("OptionFriendPopup");
    HomeTest::Await([] { return !FindObject<OptionFriendPopup>("OptionFriendPopup")->IsBusy(); });
    Frames(30);
    // A friend has to be selected in the list before the visit button is pressed.
    Press("Contents/Unit(Clone)/ButtonSelect");
    Frames(30);
    Press("OptionFriendPopup/ButtonVisit");
    Answer("CommonPopupMini", "Panel/Buttons/OK");
    HomeTest::Await([] { return HomeGame::Instance()->State() == HomeGame::STATE::FriendWait; });
    // On the friend's island the back key would first close a dialog that is still open, so the
    // test waits until there is none.
    HomeTest::Await([] { return PopupManager::Instance()->GetActivePopupCount() == 0; });
    Frames(30);
    PressBack();
    HomeTest::Await(IsAtHome);
}

// The clock was wrong for one start of the game, so that the season seemed to be over. The local server uses the same
// clock.
TEST_F(HomeEventsTest, KeepASeasonWhoseEndWasShownTooEarly) {
    const int64_t now = std::time(nullptr), year = 365 * 86'400;
    const List<tavro_App_API::Schedule> planned = Server.Events().Between(now, now + year);
    // Skips a season that ends within the next hour, as it could be over before the test is done.
    const auto* season = planned.Find(
        [=](const auto& event) { return event.ScheduleType == "SeasonPass" && now + 3600 < event.InvalidAt; });
    // One hour after the season's start, or no offset if that has already passed. A season
    // starting in ten hours gives 39,600 seconds; one that started yesterday gives a negative
    // number, which becomes zero.
    const int64_t begun = std::max(season->ValidAt + 3600 - now, int64_t{0}), later = 54 * 86'400;
    // Looks the save up at each call, because a restart loads new objects and older pointers still
    // show the former game.
    const auto find = [&] {
        return Save().mEventSaves->mSaves.Get(season->ScheduleID).As<Data::User::EventSeasonPassESSave>();
    };
    Server.SetClockAhead(begun);
    ComeHome(1001030);
    const auto reached = find();
    ASSERT_TRUE(reached);
    reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    reached->IsPurchasedTicket = true;
    // The flag and the ticket are changed in memory only; unless they are saved here, the restart
    // would lose them.
    Save().SaveEventData();
    StartAnew(begun + later);
    // With the clock 54 days further on the season seems over, but one such start must not remove
    // its save.
    EXPECT_TRUE(find());
    // Sets the clock back to a minute after the first visit, when the season is running.
    StartAnew(begun + 60);
    const auto kept = find();
    ASSERT_TRUE(kept);
    EXPECT_TRUE(kept->IsPurchasedTicket);
    EXPECT_EQ(ScheduleManager::Instance()->mCurrentSave_SeasonPassES(), kept);
    EXPECT_TRUE(kept->IsOpen());
}

// Returns the save of an event of the last year, in which the player has paid for something.
template <class T>
Shared<T> AddOldEvent(Define::Schedule::EVENTTYPE type, const char* id) {
    const auto save = New<T>();
    save->InitWork();
    save->ID = id;
    save->Type = type;
    save->EventId = 1;
    for (const auto flag : {T::FlagBit::WatchedStartPopup, T::FlagBit::HasPaid}) save->Set(flag);
    // The list and the caller share the object, so the caller can still fill in details after this
    // line.
    Data::UserData::Instance()->mEventSaves->mSaves.Put(id, save);
    return save;
}

// The player comes back two months after the season's end. The first start could be due to a wrong clock, and at the
// second one the season's design can't be loaded. Other events with something left are over as well, and one of their
// saves is damaged.
TEST_F(HomeEventsTest, HandOverWhatWasPaidForLongAfterTheirEnd) {
    using enum Define::Schedule::EVENTTYPE;
    constexpr int64_t Day = 86'400, Hour = 3600;
    constexpr int32_t Pickaxes = 7, Buttons = 10'000, Cakes = 50, Hungry = 1000;
    const int64_t now = std::time(nullptr);
    const List<tavro_App_API::Schedule> planned = Server.Events().Between(now, now + 365 * Day);
    const auto* season = planned.Find([=](const auto& event) { return event.ScheduleType == "SeasonPassNS"; });
    const int64_t begun = std::max(season->ValidAt + Hour - now, int64_t{0}), later = begun + 70 * Day;
    const auto find = [&] {
        return Save().mEventSaves->mSaves.Get(season->ScheduleID).As<Data::User::EventSeasonPassNSSave>();
    };
    Server.SetClockAhead(begun);
    ComeHome(1001030);
    // A reference, so that the wait in the next line sees the data when it arrives.
    const auto& design = ScheduleManager::Instance()->mCurrentSchedule_SeasonPassNSData;
    HomeTest::Await([&] { return static_cast<bool>(design); });
    const auto reached = find();
    reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    reached->IsPurchasedTicket = true;
    // With the points of the last level, all presents of the ticket are due.
    reached->CurrentSeasonPassPointTotal = design->GetNeedTokenTotalMax();
    // Finds a garment among the ticket's presents, which later shows whether they were handed
    // over. It stays zero if there is none.
    int32_t dress = 0;
    for (const WinEntry& present : PassLevels(design, reached).AllForTicket())
        if (ItemHelper::IsDressUpItem(present.ItemId)) dress = present.ItemId;
    ASSERT_FALSE(Save().mItem->HasDressUpItem(dress));
    using Battle = Data::User::EventCoopMonsterBattleESSave;
    // This battle has neither players nor a monster, unlike "904" below. It must not stop the
    // others from being settled, and the wait below doesn't ask for its removal.
    AddOldEvent<Battle>(COOPMONSTERBATTLE_ES, "900");
    AddOldEvent<Data::User::EventBingoSave>(BINGO, "901")->TicketNum = 3;
    AddOldEvent<Data::User::EventSearchEventSave>(SEARCHEVENT, "902");
    // Pickaxes, like the buttons below, are kept with the player's items and not in the event's
    // save.
    Save().mItem->SetSearchEventFreePickaxe(Pickaxes);
    AddOldEvent<Data::User::EventFashionFortuneSave>(FASHIONFORTUNE, "903");
    Save().mItem->SetFashionFortunePoint(Buttons);
    const auto battle = AddOldEvent<Battle>(COOPMONSTERBATTLE_ES, "904");
    for (int32_t place = 0; place < 4; ++place) battle->UserList.Add(New<Battle::UserData>());
    // The cakes lie with the last of the four players; the others have none.
    battle->UserList.Last()->TokenNum = Cakes;
    battle->Monster = New<Battle::MonsterData>(Battle::MonsterData{Hungry, Hungry});
    battle->Mission = New<Battle::MissionData>();
    battle->Mission->MissionId = 1;
    battle->Mission->MissionProgress = 10'000;
    battle->GaugeList = {New<Battle::GaugeData>()};
    battle->AttackNow = New<Battle::AttackNowData>();
    Save().SaveAll();

    StartAnew(later);
    Frames(30);
    ASSERT_TRUE(find());
    // After the first late start nothing may have been exchanged or handed over yet.
    EXPECT_FALSE(Save().mItem->HasDressUpItem(dress));
    EXPECT_EQ(Save().mItem->SearchEventFreePickaxe(), Pickaxes);
    // Gives the season a number without a design, so that its data can't be loaded at the next
    // start, and remembers the real one.
    const int32_t number = std::exchange(find()->EventId, 99);
    Save().SaveEventData();
    StartAnew(later + Day + Hour);
    // Holds the battle itself, so that its monster can still be examined after the save has left
    // the list.
    const auto fought = Save().mEventSaves->mSaves["904"].As<Battle>();
    HomeTest::Await([&] {
        if (IsFront("GetItemPopup")) PressBack();
        const auto& saves = Save().mEventSaves->mSaves;
        return IsAtHome() && !saves.Contains("901") && !saves.Contains("902") && !saves.Contains("903") &&
               !saves.Contains("904");
    });
    EXPECT_EQ(Save().mItem->SearchEventFreePickaxe(), 0);
    EXPECT_EQ(Save().mItem->FashionFortunePoint(), 0) << "all boxes are open, and the medal has been given";
    // 1000 less the 50 cakes that were left makes 950.
    EXPECT_EQ(fought->Monster->Hp, Hungry - Cakes) << "the mission was done";
    // The other events are settled, but the season must stay as long as its design is missing, or
    // the paid presents would be lost.
    ASSERT_TRUE(find());
    // With the right number the design can be loaded again, so the next start, an hour later, can
    // hand over the presents and remove the save.
    find()->EventId = number;
    Save().SaveEventData();
    StartAnew(later + Day + 2 * Hour);
    HomeTest::Await([&] { return !find(); });
    EXPECT_TRUE(Save().mItem->HasDressUpItem(dress));
}

// An impatient player presses the back key again and again. The remaining pickaxes must still be exchanged.
TEST_F(HomeEventsTest, ExchangeWhatIsLeftForPlayersInAHurry) {
    GoTo("SearchEvent");
    ComeHome(1001030);
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    HomeTest::Await([&] { return static_cast<bool>(events->mCurrentSchedule_SearchEventData); });
    const auto plan = events->mCurrentSchedule_SearchEvent;
    const auto reached = events->mCurrentSave_SearchEvent();
    reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    // Ends the event five seconds ago; the next line carries this over into the save.
    plan->InvalidAt = DateTimeUtil::NowSeconds() - 5;
    Save().mEventSaves->UpdateSave(*plan);
    // Waits 0 to 16 frames between presses, so that the back key meets the exchange at a different
    // moment in each round.
    for (int pause = 1; pause < 18; ++pause) { // in frames
        // Undoes the end of the previous round, so that each round has something to exchange.
        reached->IsEventEnd = false;
        Save().mItem->SetSearchEventFreePickaxe(7);
        HomeGame::Instance()->ChangeState(HomeGame::STATE::SearchEvent);
        HomeTest::Await([] { return PopupManager::Instance()->GetActivePopupCount() > 0; });
        // The limit lets the test go on to its check if a dialog can't be closed, instead of
        // running forever.
        for (int i = 0; i < 5000 && PopupManager::Instance()->GetActivePopupCount() > 0; ++i) {
            PressBack();
            Frames(pause - 1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // for the server
        }
        EXPECT_EQ(Save().mItem->SearchEventFreePickaxe(), 0) << pause;
        HomeTest::Await(IsAtHome);
    }
}

} // namespace
