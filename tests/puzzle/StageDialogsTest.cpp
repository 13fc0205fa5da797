/*
 * Opens a stage with its display and plays through the dialogs that interrupt it, such as those
 * for a pause, a loss, an offer or the return of an absent player. The fixture shows the stage and
 * waits until it can be paused. The tests then open a dialog, wait until it is in front and
 * playable, press its buttons and check that the stage runs again. Save data and stage context are
 * reached globally, so the tests set them before the step that reads them.
 */
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/ShopHooks.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "development/StageViewer.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/objects/TreeContent.h"
#include "engine/text/Format.h"
#include "popups/puzzle/LostRewards.h"
#include "popups/shop/BuyBoosterPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/StageSign.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/shop/ShopVip.h"
#include "server/records/ContestRecords.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"

// Tests the dialogs during a stage.
struct StageDialogsTest : PopupTest {
    Ref<PuzzleGame> Game;
    // Raised by the callbacks of GoOn and Leave, so a test can tell which way a dialog has ended.
    int GoneOn = 0, Left = 0;

    // The flag is set first, so that the player counts as past the first stages; one test takes it
    // back. The pause button may not accept clicks as soon as the stage is shown, hence the last
    // wait, without which a test's first click could be lost.
    StageDialogsTest() {
        Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::EncountScorvane);
        const auto shown = StartProcessTask(StageViewer::Show(14));
        RunUntil([&] { return !shown.IsRunning(); });
        Game = (*shown.Result())->GetComponent<PuzzleGame>(Search::Below);
        GetStageContext().mStage = New<Stage>();
        RunUntil([&] { return View().IsClickPause(); });
    }
    PuzzleHudView& View() const { return *Game->Hud->View(); }
    // Being in front isn't enough: a dialog that is still opening isn't playable, and a button
    // pressed then could be ignored.
    void WaitFor(const char* dialog) {
        RunUntil([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return front && front->Id() == dialog && front->IsPlayable();
        });
    }
    // The manager can still be busy when its count is zero, so both are awaited.
    void WaitForNone() {
        RunUntil([&] { return Manager->GetActivePopupCount() == 0 && !Manager->IsBusy(); });
    }
    Callback<> GoOn() {
        return {Process, [this] { ++GoneOn; }};
    }
    Callback<> Leave() {
        return {Process, [this] { ++Left; }};
    }
};

// A pause stops the stage, but not the animation of its dialogs. Closing them in any way continues the stage.
TEST_F(StageDialogsTest, APauseEnds) {
    for (const List<const char*>& way : {List<const char*>{"Close"}, List<const char*>{"Resume"},
                                         List<const char*>{"Retry", "Continue"}, List<const char*>{"Map", "End"}}) {
        SCOPED_TRACE(way.Last());
        // Wrapped in Text to compare the characters, as two plain pointers would compare
        // addresses. Only the way over the map has paid, so the lost heart is checked both shown
        // and hidden.
        const bool hasPaid = way.Last() == Text("End");
        Data::UserData::Instance()->mItem->IsConsumeLifePlayingPuzzle = hasPaid; // the player has paid a heart
        View().OnClickPause();
        WaitFor("PausePopup");
        EXPECT_EQ(Time::Scale(), 0);
        for (const char* button : way) {
            RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
            Press(button);
            // Here the addresses suffice, because both pointers come from the same list. The last
            // button closes the dialogs, so no further one is awaited.
            if (button == way.Last()) break;
            WaitFor("GiveupPopup");
            EXPECT_TRUE(Game->End->IsPause);
            EXPECT_EQ(FindObject("GiveupPopup/UnitLostHeart")->IsActive(), hasPaid);
        }
        WaitForNone();
        EXPECT_EQ(Time::Scale(), 1);
        EXPECT_FALSE(Game->End->IsPause);
        RunUntil([&] { return View().IsClickPause(); });
    }
}

TEST_F(StageDialogsTest, APauseEndsThoughItsDialogCantBeFilled) {
    ExpectError("");
    // The popup has neither settings nor buttons, so it is closed through the manager below.
    const char* bare = R"([{"Name": "PausePopup", "RectTransform": {}, "PausePopup": {}}])";
    ResManager::Instance()->Replace("PausePopup",
                                    New<Template>(TreeContent(bare).Build(Scenes::Templates(), AssetLinks({}))[0]));
    View().OnClickPause();
    WaitFor("PausePopup");
    EXPECT_TRUE(Game->End->IsPause);
    Manager->Close();
    WaitForNone();
    EXPECT_FALSE(Game->End->IsPause);
}

TEST_F(StageDialogsTest, ALostStageLeadsToTheNextTryByItself) {
    View().OpenLoseDialog(GoOn(), Leave());
    RunUntil([&] { return GoneOn == 1; });
    WaitForNone();
    EXPECT_EQ(Left, 0);
}

TEST_F(StageDialogsTest, NewPlayersAreNotOfferedToGoOnForJewels) {
    Data::UserData::Instance()->mPlayer->OtherFlag.Off(Define::OtherFlag::Id::EncountScorvane);
    View().OpenContinueDialog(0, 0, {}, Leave());
    WaitFor("RetryPopup");
    Press("Close");
    RunUntil([&] { return Left == 1; });
    EXPECT_EQ(GoneOn, 0);
}

TEST_F(StageDialogsTest, TheStageWaitsForAPlayerWhoWasAway) {
    Lifecycle::Pause(true);
    EXPECT_TRUE(Game->End->IsPause);
    // No frame passes between these calls, so the second absence begins before the dialog can be
    // answered. One closing must still end the pause.
    Lifecycle::Pause(false);
    Lifecycle::Pause(true); // paused once more
    WaitFor("ResumePopup");
    Press("Close");
    WaitForNone();
    EXPECT_FALSE(Game->End->IsPause);
}

// A player who pays in a browser leaves the game for a while.
TEST_F(StageDialogsTest, WhatIsSoldStaysOpenForAPlayerWhoWasAway) {
    // The task is kept because it runs as long as the dialog waits for an answer; the return to
    // the game must not end it.
    const auto bought =
        StartProcessTask(BuyBoosterPopup::Show(BuyBoosterPopup::ChargeNow, PopupManager::CloseType::Back));
    WaitFor("BuyBoosterPopup");
    Lifecycle::Pause(true);
    Lifecycle::Pause(false);
    Frames(60);
    EXPECT_TRUE(bought.IsRunning());
    EXPECT_EQ(Manager->CurrentPopup()->Id(), "BuyBoosterPopup");
    EXPECT_FALSE(Game->End->IsPause);
}

TEST_F(StageDialogsTest, GivingUpLosesWhatTheStageWouldHaveBrought) {
    using Define::Stage::EventType;
    using Define::Stage::StageType;
    using Quest = Data::User::Player::MasterQuestData;
    StageContext& stage = GetStageContext();
    Quest& quest = *Data::UserData::Instance()->mPlayer->MasterQuestSaveData;
    // Writes the rewards as one text, such as "12x3 ", so that a comparison covers ids, numbers,
    // order and unwanted extras.
    const auto lost = [&](bool isLossCounted = false) {
        Text text = "";
        for (const LostReward& reward : FindLostRewards(*Game, isLossCounted))
            text += Format("{0}x{1} ", reward.ItemId, reward.Num);
        return text;
    };
    EXPECT_EQ(lost(), "");
    stage.mEventType = EventType::Bingo;
    EXPECT_EQ(lost(), "12x1 ");
    stage.PuzzleBingo3RateChanceValidStage = true;
    EXPECT_EQ(lost(), "12x3 ");

    // Ends the bingo case, so that its item 12 doesn't mix with the quest's item 7.
    stage.mEventType = EventType::None;
    stage.IsMasterQuestStage = true;
    stage.MasterQuestPuzzleStartResponse = New<tavro_App_API::GetMasterQuestPuzzleStartResponse>();
    stage.mPuzzleStageParData->Difficulty = PuzzleStageData::eDifficluty::HARD;
    quest.Set(Quest::FlagBit::MatchingComplete, true);
    quest.Set(Quest::FlagBit::WatchedStartPopup, true);
    quest.PlayCount = 1;
    EXPECT_EQ(lost(), "7x4 ");
    // This loss is already in the count, and the flag says so; the result stays at 4 as for a
    // first try.
    quest.LosePlayCount = 1;
    EXPECT_EQ(lost(true), "7x4 ") << "out of moves at the first try";
    quest.PlayCount = 2; // not the first attempt
    EXPECT_EQ(lost(), "7x2 ");
}

TEST_F(StageDialogsTest, TheBackKeyDoesOneThingAtATime) {
    const auto isArmed = [&] { return Game->Flow->mState == StageFlow::STATE::BOOSTER_SELECT; };
    Data::UserData::Instance()->mItem->AddFreeBooster(static_cast<int32_t>(Define::Item::Id::FreeBoosterPointCrush), 1,
                                                      0);
    Press("Icons/Point/BoosterIcon");
    Frames(30);
    EXPECT_TRUE(isArmed());
    PressBack();
    Frames(60);
    EXPECT_FALSE(isArmed());
    EXPECT_FALSE(Game->End->IsPause) << "it has put the booster back";
    PressBack();
    WaitFor("PausePopup");
    PressBack();
    WaitForNone();
    Frames(30);
    EXPECT_EQ(Manager->GetActivePopupCount(), 0);
    EXPECT_FALSE(Game->End->IsPause);

    Game->InStageBoosters->OpenNekoCannonSelectUI();
    Frames(30);
    // The frame after the key lasts 0.1 seconds, as long as six at 60 per second. The key must
    // still act once: if it ended the aiming and then also opened the pause, the last check would
    // fail.
    Input::PressKey(Key::Back);
    Frames(1, 0.1f); // on a slow computer
    Frames(60);
    EXPECT_EQ(Game->Flow->mState, StageFlow::STATE::NORMAL);
    EXPECT_FALSE(Game->End->IsPause) << "it has ended the aiming of the cannon";
}

// The stage waits for the end of its effects.
TEST_F(StageDialogsTest, AnEffectEndsThoughItCantBeFilled) {
    for (const char* error : {"ConditionIcon", "can't be filled"}) ExpectError(error);
    // The view finds its icon by path, but the icon has no settings, so the filling fails one
    // level below the view. The callback must come nevertheless.
    const char* bare = R"([{"Name": "PuzzleStartView", "RectTransform": {}, "PuzzleStartView": {"m_Icons": ["./Icon"]},
                               "Children": [{"Name": "Icon", "RectTransform": {}, "ConditionIcon": {}}]}])";
    ResManager::Instance()->Replace("PuzzleStartView",
                                    New<Template>(TreeContent(bare).Build(Scenes::Templates(), AssetLinks({}))[0]));
    Game->Hud->DisplayStartView(GoOn());
    RunUntil([&] { return GoneOn == 1; });
}

TEST_F(StageDialogsTest, EventsAndTheMasterQuestCountTheirOwnStages) {
    StageContext& stage = GetStageContext();
    stage.mStage->displayid = 120;
    EXPECT_EQ(StageSign::NumberOfStage(), 120);
    // The displayid stays at 120 but no longer counts: the number is now the quest's ID plus one,
    // here 6 + 1 = 7.
    stage.IsMasterQuestStage = true;
    Data::UserData::Instance()->mPlayer->MasterQuestSaveData->CurrentMasterQuestID = 6;
    EXPECT_EQ(StageSign::NumberOfStage(), 7);
}

// The chosen speed also applies to the next stage. Players without a subscription are told about it.
TEST_F(StageDialogsTest, SubscribersPlayFaster) {
    constexpr const char* Button = "GameSpeed/Speed";
    Press(Button);
    WaitFor("GameSpeedPopup");
    Press("Close");
    WaitForNone();
    EXPECT_EQ(Time::Scale(), 1);
    bool wasInStore = false;
    ShopHooks::HasJewelStore = [] { return true; };
    // Takes the place of the store and reports it closed at once, as if the player came back
    // without a purchase.
    ShopHooks::OpenJewelStore = [&](auto, const Callback<>& closed) {
        wasInStore = true;
        closed();
    };
    Press(Button);
    WaitFor("GameSpeedPopup");
    Press("OK");
    RunUntil([&] { return wasInStore; });
    Frames(2);

    const auto vip = Data::UserData::Instance()->mShop->VIP();
    // The subscription is valid from now on, so the button changes the speed instead of opening
    // the dialog.
    vip->purchase->purchasetime = DateTimeUtil::NowSeconds();
    vip->purchase->expiretime = vip->purchase->purchasetime + 1000;
    Press(Button);
    EXPECT_EQ(Time::Scale(), 1.4f);
    View().PauseGameSpeed(); // the result is shown at normal speed
    EXPECT_EQ(Time::Scale(), 1);
    // These calls imitate the start of another stage: the speed of 1.4 has to come back without a
    // press. The next press then returns to 1.
    View().ResetGameSpeed();
    View().InitGameSpeed();
    View().ResumeGameSpeed();
    EXPECT_EQ(Time::Scale(), 1.4f);
    RunUntil([&] { return View().IsClickPause(); });
    Press(Button);
    EXPECT_EQ(Time::Scale(), 1);
}
