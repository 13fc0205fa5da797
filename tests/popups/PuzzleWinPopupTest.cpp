/*
 * Drives the dialogs that end a won stage and the ones that present items, companions and lessons.
 * Show chooses a stage, lets the test fill a WinParamter and change the stage context, then opens
 * the win dialog; WaitForButtons waits until its setup has ended, and Left tells which callback
 * has run. Many checks read the remaining gains in UserDataManager, which are amounts won but not
 * yet added to the counters. Save, schedules, tables and stage context are shared objects that the
 * tests change directly, so a change has to be made before the dialog needs it.
 */
#include "popups/puzzle/PuzzleWinPopup.h"

#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/events/EventSearchEventData.h"
#include "design/missions/SubQuestData.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "events/BeginEvent.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/companions/GetMewkinPopup.h"
#include "popups/items/GetItemPopup.h"
#include "popups/puzzle/WinRewardItem.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "server/records/ContestRecords.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/UiHooks.h"

struct PuzzleWinPopupTest : PopupTest {
    Text Left; // how the player has left the dialog

    // The stage choice runs to its end before fill is called, so it can't overwrite what fill sets
    // in the stage context. The dialog has only been requested when this returns; callers must
    // wait for Popup() or WaitForButtons(). Left isn't reset here, so a test that opens several
    // dialogs clears it itself.
    void Show(const std::function<void(WinParamter&)>& fill = {}) {
        const auto chosen = StartProcessTask(StageLaunch::Choose(1001001));
        RunUntil([&] { return !chosen.IsRunning(); });
        const auto win = New<WinParamter>();
        win->stagenumber = 1;
        if (fill) fill(*win);
        PuzzleWinPopup::Show(win, {Process, [this] { Left = "next"; }}, {Process, [this] { Left = "home"; }});
    }
    Ref<PuzzleWinPopup> Popup() { return Manager->CurrentPopup().As<PuzzleWinPopup>(); }
    // Popup() is tested first because there may be no win dialog in front yet. Tests that want to
    // see the dialog while amounts are still being counted wait for Popup() alone.
    void WaitForButtons() {
        RunUntil([this] { return Popup() && Popup()->IsSetupEnd; });
        Frames(30);
    }
};

TEST_F(PuzzleWinPopupTest, ShowsWhatWasWonAndLeadsOn) {
    UserDataManager::Instance()->AddNeedEffectJewels(4, false); // jewels from elsewhere, which the island will show
    Show([](WinParamter& win) {
        win.jewel_paid = 7;
        win.acorn = 20;
        win.jewel_box = 3;
    });
    RunUntil([this] { return static_cast<bool>(Popup()); });
    EXPECT_FALSE(FindObject("PuzzleWinPopup/Panel/Board")->IsActive()) << "it would be an empty shelf";
    WaitForButtons();
    EXPECT_TRUE(FindObject("PuzzleWinPopup/Panel/Board")->IsActive());
    // The 4 jewels were there before the dialog opened, so its own gains have to leave this
    // counter without clearing it. A reset to 0 would lose the 4 that another screen still has to
    // show.
    EXPECT_EQ(UserDataManager::Instance()->mGainJewelRemain, 4); // everything else has been added to the counters
    EXPECT_EQ(UserDataManager::Instance()->mGainAcornRemain, 0);
    Press("Buttons/Next");
    RunUntil([this] { return !Left.IsEmpty(); });
    EXPECT_EQ(Left, "next");
    EXPECT_EQ(UserDataManager::Instance()->mGainJewelRemain, 4);
    RunUntil([this] { return Manager->GetActivePopupCount() == 0; });
}

// The last stage of a quest gives additional acorns, which are shown as one amount.
TEST_F(PuzzleWinPopupTest, AllAcornsLieOnOneHeap) {
    Show([](WinParamter& win) {
        win.acorn = 10;
        win.reward_itemids = {static_cast<int32_t>(Define::Item::Id::Acorn)};
        win.reward_values = {60};
        Data::UserData::Instance()->mItem->AddItem(win.reward_itemids[0], 70, 0);
    });
    RunUntil([this] { return static_cast<bool>(Popup()); });
    EXPECT_EQ(UserDataManager::Instance()->mGainAcornRemain, 70) << "they are still to fly to the counter";
    WaitForButtons();
    const auto items = FindObject("Panel/Items")->GetComponents<WinRewardItem>(Search::Below);
    // Two rows here would mean that 10 and 60 were shown apart. The assertion ends the test on a
    // wrong count, because items[0] is read next.
    ASSERT_EQ(items.Count(), 1);
    EXPECT_EQ(items[0]->Entry().Num, 70);
    EXPECT_EQ(UserDataManager::Instance()->mGainAcornRemain, 0);
}

// The player starts in second place and overtakes the rival while the dialog is open. The test
// therefore looks at the lead mark twice, first while it must be hidden and then until it appears.
TEST_F(PuzzleWinPopupTest, ShowsBothRunnersOfARaceAndItsGoal) {
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_GrunbelRace = BeginEvent("Snoutle_Race");
    events.mCurrentSchedule_GrunbelRace->Manifest = R"({"args": ["1", "200"]})";
    Data::UserData::Instance()->mPlayer->FriendCode = "me";
    // The entry with the player's own FriendCode is the player's runner. The scores fit the change
    // of rank: without the 40 points of this stage, 120 would be 80 and so behind the rival's 95.
    for (const auto& [code, score] : {std::pair("me", 120), {"rival", 95}}) {
        using Runner = Data::User::EventGrunbelRaceSave::CompetitionRankingMatchingUsers;
        const auto runner = events.mCurrentSave_GrunbelRace()->CompetitionRankingMatchingUsersList.Add(New<Runner>());
        runner->FriendID = code;
        runner->Score = score;
    }
    Show([](WinParamter& win) {
        win.grunbelrace_point = 40;
        win.grunbelrace_rank_old = 2;
        win.grunbelrace_rank_new = 1;
        win.grunbelrace_end_request = true;
        GetStageContext().PuzzleGrunbelRaceValidStage = true;
        GetStageContext().PostGrunbelRacePuzzleFinishResponse =
            New<tavro_App_API::PostCompetitionPuzzleFinishResponse>();
    });
    constexpr const char* Lead = "Ranking/Board/Race/Player/First";
    RunUntil([&] { return static_cast<bool>(Popup()) && FindObject("Ranking/Board")->IsActive(); });
    EXPECT_FALSE(FindObject(Lead)->IsActive()) << "the player was behind";
    RunUntil([&] { return FindObject(Lead)->IsActive(); });
    EXPECT_TRUE(FindObject<Label>("Ranking/Board/TotalPoint")->GetText().Contains("200"));
}

// A fight is shown by its name, not by the number of its stage.
TEST_F(PuzzleWinPopupTest, NamesAFight) {
    Show([](WinParamter&) { GetStageContext().mStageType = Define::Stage::StageType::Boss; });
    RunUntil([this] { return static_cast<bool>(Popup()); });
    EXPECT_EQ(FindObject<Label>("StageName")->GetText(), LocalizeManager::GetWording("STAGEPLAY_REPEL"));
}

TEST_F(PuzzleWinPopupTest, NamesAQuest) {
    const Shared<SubQuestData::Set> quest = GetTables().SubQuestMasterData->setlist[0];
    Show([&](WinParamter&) {
        GetStageContext().IsSubQuestStage = true;
        GetStageContext().SubQuestStageId = quest->stageidlist[0];
    });
    RunUntil([this] { return static_cast<bool>(Popup()); });
    EXPECT_EQ(FindObject<Label>("StageName")->GetText(), LocalizeManager::GetWording(quest->titlekey));
}

// The progress of the stage's series is shown before the player leaves, also after its last stage.
TEST_F(PuzzleWinPopupTest, ShowsHowFarTheChainIs) {
    constexpr int32_t Section = 2;
    const Shared<Data::UserData> save = Data::UserData::Instance();
    save->mSubQuest->RegisterClearedInfo(Section);
    // Each round moves the section on by one stage. After the second move the series is complete,
    // so SubQuestComplete is awaited only in that round.
    for (const bool isLast : {false, true}) {
        save->mSubQuest->SetNextStageData(Section);
        save->SaveSubQuestData();
        Left = "";
        Show();
        GetStageContext().IsSubQuestStage = true;
        GetStageContext().SubQuestSectionId = Section;
        WaitForButtons();
        Press("Buttons/Map");
        // Builds a condition that becomes true once the object exists. The path is captured by
        // copy, as the returned lambda outlives the local variable.
        const auto shows = [](const char* what) {
            const Text path = Text("Canvas/PopupManager/PuzzleWinPopup/Panel/") + what;
            return [path] { return static_cast<bool>(Scenes::Find(path.View())); };
        };
        RunUntil(shows("SubQuest"));
        if (isLast) RunUntil(shows("SubQuestComplete"));
        RunUntil([this] { return Left == "home" && Manager->GetActivePopupCount() == 0; });
        Frames(5);
    }
}

// If there are too many items for the dialog, another one lists them all. All jewels are counted.
TEST_F(PuzzleWinPopupTest, ShowsAllThatWasGot) {
    auto items = List<WinEntry>::Empty();
    // The remainder spreads 20 entries over the ids 10200 to 10207, so ids repeat with different
    // amounts: 1, 9 and 17 all use 10201.
    for (int32_t i = 1; i <= 20; ++i) items.Add({.ItemId = 10200 + i % 8, .Num = i});
    items.Add({.ItemId = 2, .Num = 30});
    const auto shown = StartProcessTask(GetItemPopup::ShowAndCount(items, "Presents", PopupManager::CloseType::Close));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    // The jewel entry, id 2, is last in the list, but its 30 must be counted whether or not it
    // fits in the dialog.
    EXPECT_EQ(UserDataManager::Instance()->mGainJewelRemain, 30);
    Frames(30);
    Press("GetItemPopup/Panel/Buttons/Etc");
    // CurrentPopup() needs no null check here, since the item dialog stays open below the full
    // list and comes to the front again when that closes.
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "OptionPresentBoxAllPopup"; });
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Frames(30);
    Press("OptionPresentBoxAllPopup/Panel/Close");
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "GetItemPopup" && Manager->CurrentPopup()->IsPlayable(); });
    Frames(30);
    Press("GetItemPopup/Panel/Buttons/Close");
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_EQ(UserDataManager::Instance()->mGainJewelRemain, 0);
}

// Extra moves from several sources don't add up: only the largest number counts.
TEST_F(PuzzleWinPopupTest, ExtraMovesDontLookAsIfTheyAddedUp) {
    constexpr auto Moves = static_cast<int32_t>(Define::Item::Id::AddMoveItem);
    // The 3 offered moves are compared with what the player has. With 2 they are an improvement,
    // so both entries appear and the first reads +3. With 5 they change nothing, so only item
    // 10200 is left and the first label reads x1.
    for (const int32_t before : {2, 5}) {
        SCOPED_TRACE(before);
        Data::UserData::Instance()->mItem->AddAddMoveItem(before);
        const auto shown =
            StartProcessTask(GetItemPopup::Show({{.ItemId = Moves, .Num = 3}, {.ItemId = 10200, .Num = 1}}, "Present"));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        const auto items = FindObject("GetItemPopup/Panel/Items")->GetComponents<WinRewardItem>(Search::Below);
        EXPECT_EQ(items.Count(), before > 3 ? 1 : 2);
        EXPECT_EQ(items[0]->GetSceneObject()->GetComponent<Label>(Search::Below)->GetText(), before > 3 ? "x1" : "+3");
        Frames(30);
        Press("GetItemPopup/Panel/Buttons/Close");
        RunUntil([&] { return !shown.IsRunning(); });
        Frames(5);
    }
}

// The counter must show the current number of jewels from the first frame on.
TEST_F(PuzzleWinPopupTest, APresentOpensWithTheJewelsOfNow) {
    RunUntil([] { return UserDataManager::Instance()->IsInitilized; }); // waits until the save is loaded
    // The second round opens the dialog again after the amount has changed, so a text kept from
    // the first round would fail.
    for (const int32_t jewels : {40, 70}) {
        Data::UserData::Instance()->mItem->AddFreeJewel(jewels);
        const auto shown = StartProcessTask(GetItemPopup::Show({{.ItemId = 2, .Num = 30}}, "Present"));
        // Waits only for the object to be active, not for IsPlayable(), because the text must be
        // right before the opening has ended.
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->GetSceneObject()->IsActive(); });
        EXPECT_EQ(FindObject("JewelCounter/Number")->GetComponent<Label>()->GetText(),
                  ToText(UserDataManager::Instance()->DisplayJewel()));
        RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
        Frames(30);
        Press("GetItemPopup/Panel/Buttons/Close");
        RunUntil([&] { return !shown.IsRunning(); });
    }
}

// The close button is hidden during the lesson.
TEST_F(PuzzleWinPopupTest, LetsThePlayerGoOnAfterTheLessonAboutANewFriend) {
    const Ref<TutorialUIManager> lessons = SceneObject::Create("Tutorials")->AddComponent<TutorialUIManager>();
    const auto shown = StartProcessTask(GetMewkinPopup::Show(1, PopupManager::CloseType::Back));
    RunUntil([&] { return static_cast<bool>(lessons->mTutorialWindow); });
    Frames(60);
    // Press throws if the button can't be reached, which here shows that it is hidden.
    EXPECT_THROW(Press("GetMewkinPopup/Buttons/Close"), Error);
    Input::Press(0, {10, 10});
    Frames(3);
    Input::Release(0);
    RunUntil([&] { return !lessons->mTutorialWindow; });
    Frames(30);
    Press("GetMewkinPopup/Buttons/Close");
    RunUntil([&] { return !shown.IsRunning(); });
}

// Something else may close the dialog during the lesson. The next one must show its button again.
TEST_F(PuzzleWinPopupTest, CanBeLeftAfterALessonThatWasCutShort) {
    const Ref<TutorialUIManager> lessons = SceneObject::Create("Tutorials")->AddComponent<TutorialUIManager>();
    const auto first = StartProcessTask(GetMewkinPopup::Show(1, PopupManager::CloseType::Back));
    RunUntil([&] { return static_cast<bool>(lessons->mTutorialWindow); });
    // Closes the dialog while the lesson's window is still open, so the lesson doesn't reach its
    // normal end.
    Manager->CloseAll();
    RunUntil([&] { return !first.IsRunning(); });
    const auto next = StartProcessTask(GetMewkinPopup::Show(1, PopupManager::CloseType::Back));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    Frames(30);
    EXPECT_FALSE(lessons->mTutorialWindow);
    Press("GetMewkinPopup/Buttons/Close");
    RunUntil([&] { return !next.IsRunning(); });
}

// Companions and items that were won at random are shown first.
TEST_F(PuzzleWinPopupTest, PresentsWhatChanceHasBrought) {
    for (const char* dialog : {"GetMewkinPopup", "GetEnvironmentBiologyPopup", "GetItemPopup"}) {
        SCOPED_TRACE(dialog);
        Left = "";
        Show([&](WinParamter& win) {
            win.jewel_paid = 7;
            // dialog is a char pointer. Comparing it with a Text compares the characters, while
            // two pointers would be compared by address.
            if (dialog == Text("GetMewkinPopup")) win.mewkinchance_itemid = 1;
            if (dialog == Text("GetEnvironmentBiologyPopup")) win.environmentbiologychance_itemid = 1;
            if (dialog != Text("GetItemPopup")) return;
            win.bonuschance_itemids = {2};
            win.bonuschance_values = {5};
        });
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == dialog; });
        RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
        // At least 7, because the last round also brings 5 jewels as a bonus, which may be pending
        // along with the 7.
        EXPECT_GE(UserDataManager::Instance()->mGainJewelRemain, 7);
        Frames(5);
        Press("Close");
        WaitForButtons();
        EXPECT_EQ(UserDataManager::Instance()->mGainJewelRemain, 0);
        EXPECT_EQ(FindObject("PuzzleWinPopup/Panel")->GetComponent<CanvasGroup>()->Alpha(), 1) << "it is back";
        Press("Buttons/Next");
        RunUntil([this] { return !Left.IsEmpty() && Manager->GetActivePopupCount() == 0; });
        Frames(5);
    }
}

// The event's points from this stage can be bought a second time. The payment and the points are saved together.
TEST_F(PuzzleWinPopupTest, OffersThePointsOfAnEventAgain) {
    using Define::Item::Id;
    RunUntil([] { return UserDataManager::Instance()->IsInitilized; }); // waits until the save is loaded
    constexpr int32_t Offer = 110003007;
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    events->mCurrentSchedule_SearchEvent = BeginEvent("SearchEvent");
    events->mCurrentSave_SearchEvent()->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    const auto base = New<EventSearchEventData::BaseDataModel>();
    // The offer needs at least 4 points. The rounds below bring 3 and 4, so only the second one
    // leads to the offer.
    base->DoubleUpChanceConditionNum = 4;
    base->DoubleUpChanceRate = 10000;
    events->mCurrentSchedule_SearchEventData = New<EventSearchEventData>();
    events->mCurrentSchedule_SearchEventData->BaseData = base;
    const EventSearchEventData::RuinsDataModel ruin{.Id = 1, .MaxHp = 100};
    events->mCurrentSchedule_SearchEventData->RuinsDataList.Add(New<EventSearchEventData::RuinsDataModel>(ruin));
    // Copies a product of the table to get a full record and changes only the id of the copy,
    // which leaves the original as it is.
    const auto product = New<ShopItemDatas::ShopItemData>(*GetTables().mShopItemDatas->datas[1000]);
    product->id = Offer;
    GetTables().mShopItemDatas->datas.Put(Offer, product);
    UiHooks::IsOfferOnSale = [](int32_t shopId) { return shopId == Offer; };
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // Brings the balance to exactly the price: with a cost of 50 and 20 jewels, for example, 30
    // are added. After one purchase nothing may remain, so a missing payment would show below.
    items.AddFreeJewel(product->cost - items.Jewel());
    const int32_t hearts = items.LifeCount();
    for (const int32_t points : {3, 4}) {
        Left = "";
        Show([&](WinParamter& win) {
            GetStageContext().mEventType = Define::Stage::EventType::SearchEvent;
            win.searchEvent_PickaxePoint = points;
        });
        if (points == 4) {
            RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "DoubleUpChancePopup"; });
            RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
            Frames(5);
            Press("DoubleUpChancePopup/Buy");
        }
        WaitForButtons();
        Press("Buttons/Next");
        RunUntil([this] { return !Left.IsEmpty() && Manager->GetActivePopupCount() == 0; });
        Frames(5);
    }
    // Only the bought repetition is saved here. The 3 and the first 4 are just values for the
    // dialog, so the total is 4 and not 3 + 4 + 4 = 11.
    EXPECT_EQ(items.GetItemNum(static_cast<int32_t>(Id::SearchEventFreePickaxe)), 4);
    EXPECT_EQ(items.Jewel(), 0);
    EXPECT_EQ(items.LifeCount(), hearts) << "the offer only names what it doubles";
}

TEST_F(PuzzleWinPopupTest, LeadsBackWhereTheIslandWaits) {
    Show([](WinParamter& win) { win.gotomap = true; });
    WaitForButtons();
    EXPECT_FALSE(FindObject("Buttons/Next")->IsActive());
    Press("Buttons/Map");
    RunUntil([this] { return !Left.IsEmpty(); });
    EXPECT_EQ(Left, "home");
}

// The dialog is playable before its setup has ended. In that time the back key must do nothing;
// afterwards it runs the home callback.
TEST_F(PuzzleWinPopupTest, TheBackKeyLeadsHomeOnceThereIsAWay) {
    Show([](WinParamter& win) { win.jewel_paid = 7; });
    RunUntil([this] { return Popup() && Popup()->IsPlayable(); });
    PressBack();
    Frames(5);
    EXPECT_TRUE(Left.IsEmpty());
    WaitForButtons();
    PressBack();
    RunUntil([this] { return !Left.IsEmpty(); });
    EXPECT_EQ(Left, "home");
}

// The player can continue, even if the dialog can't be filled or can't show something.
TEST_F(PuzzleWinPopupTest, AFaultDoesNotHoldThePlayer) {
    ExpectError("");
    // The first round gives a null list of ids next to one value, so the dialog can't be filled.
    // The second round gives a matching pair and takes the object for the items away instead.
    for (const bool isFilled : {false, true}) {
        SCOPED_TRACE(isFilled);
        Left = "";
        Show([&](WinParamter& win) {
            win.reward_itemids = isFilled ? List<int32_t>{5} : nullptr;
            win.reward_values = {1};
        });
        RunUntil([this] { return Popup() && Popup()->IsPlayable(); });
        // This has to wait until the dialog exists, but must come before the wait for the buttons,
        // so that the object is missing while the setup goes on.
        if (isFilled) Destroy(FindObject("Items"));
        WaitForButtons();
        Press("Buttons/Next");
        RunUntil([this] { return !Left.IsEmpty() && Manager->GetActivePopupCount() == 0; });
        Frames(5);
    }
}

// After the first win, the next stage follows. The first clothes are explained before the player can continue.
TEST_F(PuzzleWinPopupTest, ExplainsWhatIsNew) {
    // Tells if pressing the button leads out of the dialog. It gives false both if the press is
    // refused and if it gets through without a callback. Left must be empty before, or an old
    // value would count as leaving.
    const auto leave = [this](const char* button) {
        try {
            Press(button);
        } catch (const std::exception&) {
            return false; // covered by a lesson
        }
        Frames(5);
        return !Left.IsEmpty();
    };
    Show([](WinParamter& win) { win.firstclear = true; });
    WaitForButtons();
    // Next doesn't lead on at once after the first win. As soon as the lesson's cursor is there,
    // Next works while Map stays blocked, so the player can only go on to the next stage.
    EXPECT_FALSE(leave("Buttons/Next"));
    const Ref<TutorialUIManager> lessons = TutorialUIManager::Instance();
    RunUntil([&] { return static_cast<bool>(lessons->mTutorialCursor); });
    EXPECT_FALSE(leave("Buttons/Map"));
    EXPECT_TRUE(leave("Buttons/Next"));
    EXPECT_FALSE(lessons->mTutorialBox);
    RunUntil([this] { return Manager->GetActivePopupCount() == 0; });

    // The same clothes are won twice. Only the first time brings the lesson; the second time Next
    // must work right after the setup.
    for (const bool isFirst : {true, false}) {
        Left = "";
        Frames(5);
        Show([](WinParamter& win) {
            win.reward_itemids = {100001};
            win.reward_values = {1};
        });
        WaitForButtons();
        EXPECT_EQ(FindObject("Items")->GetTransform()->ChildCount(), 1) << "nothing is left of the last result";
        if (isFirst) {
            RunUntil([&] { return static_cast<bool>(lessons->mTutorialWindow); });
            EXPECT_FALSE(leave("Buttons/Next"));
            Frames(30); // waits until the dialog is open
            Input::Press(0, {});
            Frames(2);
            Input::Release(0);
            RunUntil([&] { return !lessons->mTutorialWindow; });
            Frames(5);
        }
        EXPECT_TRUE(leave("Buttons/Next"));
        RunUntil([this] { return Manager->GetActivePopupCount() == 0; });
    }
}
