/*
 * Tests the offer to go on with a stage for jewels once the moves have run out. Offer opens the
 * dialog as a task on a small board, and Answer waits for its end: an absent result means that the
 * player gave up, an empty one that they bought moves without extras. Around this the tests check
 * prices, the free first offer, the warning about lost prizes, the log of lost rewards and the way
 * through a shop when jewels are short. The save, the stage context and the shop hooks are global
 * state that each test sets before the offer.
 */
#include "popups/puzzle/ContinuePopup.h"

#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "core/define/TutorialFlag.h"
#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventSeasonPassESData.h"
#include "engine/describe/Json.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "events/BeginEvent.h"
#include "events/EventTest.h"
#include "events/ScheduleManager.h"
#include "popups/puzzle/ContinueLogs.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/TestBoard.h"
#include "puzzle/stage/StageChance.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/records/ContestRecords.h"
#include "session/GameInput.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

using Type = ContinuePopup::PopupType;

struct ContinuePopupTest : PopupTest, TestBoard {
    StartedTask<ContinuePopup::Bonuses> Shown{Task<ContinuePopup::Bonuses>()};

    // PopupTest is the first base and so is complete when TestBoard receives it as its driver.
    // Changing the order of the bases would break that.
    ContinuePopupTest() : TestBoard(static_cast<Driver&>(*this)) {
        RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
        // No three equal letters stand next to each other in a row or column.
        Draw("gwbog\nogwgp\nwgbwo\n");
        GetStageContext().mStageType = Define::Stage::StageType::Normal;
        // With this flag on, the free first offer has already been used, so the tests deal with
        // real prices.
        Player().TutorialFlag.On(Define::TutorialFlag::Id::CONTINUE);
    }
    static Data::User::Player& Player() { return *Data::UserData::Instance()->mPlayer; }
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    // Adds the difference to the current number, which may be negative: going from 64 to 0 adds
    // -64.
    static void SetJewels(int32_t num) { Items().AddFreeJewel(num - Items().Jewel()); }

    // The parameter tells how often the player has already continued, and it decides the price.
    void Offer(int32_t continues = 0) {
        Shown = StartProcessTask(ContinuePopup::Show(Type::MOVES_LIMIT, continues, Game));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
    // Returns the player's choice, which is absent if they have given up.
    ContinuePopup::Bonuses Answer() {
        RunUntil([&] { return !Shown.IsRunning(); });
        return *Shown.Result();
    }
};

TEST_F(ContinuePopupTest, SellsMoreMovesAtAHigherPriceEachTime) {
    // The first offer costs 9 and the one after 12 continues costs 55, so the sum is spent
    // exactly.
    SetJewels(9 + 55);
    Offer();
    Press("ContinuePopup/Buy");
    EXPECT_EQ(Answer(), ContinuePopup::Bonuses::Empty());
    EXPECT_EQ(Items().Jewel(), 55);

    const auto last = GetTables().mShopItemDatas->datas[909];
    // The second item has the amount 0 and must be left out, which is why the answer below holds
    // one bonus and not two.
    last->items = {New<ShopItemDatas::Item>(10007, 2), New<ShopItemDatas::Item>(10008, 0)};
    Offer(12);
    Press("ContinuePopup/Buy");
    EXPECT_EQ(Answer().Count(), 1) << "what comes with it";
    EXPECT_EQ(Items().Jewel(), 0);
    EXPECT_EQ(Items().GetItemNum(10007), 2);
}

TEST_F(ContinuePopupTest, TellsWhichMovesTheTicketOfASeasonBrings) {
    ScheduleManager& events = *ScheduleManager::Instance();
    events.mCurrentSchedule_SeasonPassES = BeginEvent("SeasonPass");
    events.mCurrentSchedule_SeasonPassESData = New<EventSeasonPassESData>();
    // The label further down must show this 3.
    events.mCurrentSchedule_SeasonPassESData->SeasonPassBaseData->TicketBonusMoveContinue = 3;
    GetStageContext().mEventType = Define::Stage::EventType::SeasonPassES;
    for (const bool hasTicket : {false, true}) {
        events.mCurrentSave_SeasonPassES()->IsPurchasedTicket = hasTicket;
        Offer();
        const Ref<SceneObject> ticket = Manager->CurrentPopup()->GetTransform()->Find("Panel/Ticket")->GetSceneObject();
        EXPECT_EQ(ticket->IsActive(), hasTicket);
        if (hasTicket) {
            EXPECT_EQ(FindObject<Label>("Ticket/Bonuses/ContinueBonus")->GetText(), "Moves to go on: +3");
        }
        // The dialog must be closed and its task finished before the next round can make its own
        // offer.
        Manager->CurrentPopup()->Close();
        Answer();
    }
}

TEST_F(ContinuePopupTest, TakesTwoTapsForOne) {
    SetJewels(9 + 55);
    Offer();
    // Both calls come before another frame runs, so the dialog can't have closed in between. The
    // second must not take another price.
    for (int i = 0; i < 2; ++i) Manager->CurrentPopup()->Call("OnClick_Buy");
    Answer();
    // Gives a wrong second purchase time to show up in the jewels.
    Frames(60);
    EXPECT_EQ(Items().Jewel(), 55);
}

TEST_F(ContinuePopupTest, GivesTheFirstOneAway) {
    // Makes the next offer the free first one. With no jewels at all, a purchase can succeed only
    // as a gift.
    Player().TutorialFlag.Off(Define::TutorialFlag::Id::CONTINUE);
    SetJewels(0);
    PlannedEvent<&ScheduleManager::mCurrentSchedule_LogTrial, &ScheduleManager::mCurrentSchedule_LogTrialData> creek;
    creek.Begin("LogTrial", "EventLogTrialData00001");
    Offer();
    EXPECT_FALSE(FindObject("ContinuePopup/Campaign")->IsActive()) << "the event counts spent jewels";
    Press("ContinuePopup/Close");
    // Giving up doesn't use up the gift, so the next offer is still free.
    EXPECT_TRUE(Answer().IsAbsent());
    Offer();
    Press("ContinuePopup/Buy");
    EXPECT_FALSE(Answer().IsAbsent());
    Offer();
    Press("ContinuePopup/Buy");
    // The gift has been taken by now. The third offer has a price, and with 0 jewels the player
    // ends up in another dialog.
    RunUntil([&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini"; });
}

TEST_F(ContinuePopupTest, CanBeLeftAfterAnError) {
    ExpectError("no store");
    // The error arises while the dialog reacts to Buy. It must not leave the dialog locked, so
    // Close still has to work afterwards.
    ShopHooks::HasJewelStore = []() -> bool { throw std::runtime_error("no store"); };
    SetJewels(0);
    Offer();
    Press("ContinuePopup/Buy");
    Frames(30);
    Press("ContinuePopup/Close");
    EXPECT_TRUE(Answer().IsAbsent());
}

TEST_F(ContinuePopupTest, WarnsOfWhatIsLost) {
    GetStageContext().PuzzleMewkinChanceValidStage = true;
    StageChance::Prize& prize = StageChance::Current();
    prize.IsLottery = true;
    prize.PlayNum = 1;
    prize.Id = 10007;
    prize.Num = 1;
    prize.ChanceType = static_cast<int32_t>(Define::Item::BonusChanceType::Bonus);
    SetJewels(9);
    // Buying comes first because it keeps the prize, which the second round needs in order to be
    // warned again. The 9 jewels pay for the first round, and giving up costs nothing.
    for (const bool givesUp : {false, true}) {
        Offer();
        Press("ContinuePopup/Close");
        // The first Close only brings the warning. A back key that follows at once must not count
        // as the confirmation, or the prize would be lost by accident.
        PressBack(); // a hasty second press
        Frames(30);
        EXPECT_TRUE(Shown.IsRunning());
        Press(givesUp ? "ContinuePopup/Close" : "ContinuePopup/Buy");
        EXPECT_EQ(Answer().IsAbsent(), givesUp);
        // Giving up clears the prize, which leaves the id -1. After a purchase it is kept.
        EXPECT_EQ(StageChance::Current().Id, givesUp ? -1 : 10007);
    }
}

// Ranking points are listed separately from all other rewards.
TEST_F(ContinuePopupTest, TellsWhatWouldBeLost) {
    StageContext& stage = GetStageContext();
    stage.IsPuzzleEatingContestValidStage = stage.PuzzleSPRankingValidStage = stage.mPuzzlePowerUpValidStage = true;
    stage.GetEationgContestPuzzleStartResponse = New<tavro_App_API::GetCompetitionPuzzleStartResponse>();
    stage.mPuzzlePowerUpLevel = 2;
    // Both counters get the same value, so the checks depend on where the 5 is listed, not on its
    // size.
    GetPuzzleLog().eatingContestCounter = GetPuzzleLog().use_sp_piece = 5;
    for (const bool hasRanking : {false, true}) {
        // Only now does the ranking have a response from the start of the stage. In the first
        // round its points are therefore missing from the log, although the counter is already 5.
        if (hasRanking) stage.GetSpRankingPuzzleStartResponse = New<tavro_App_API::GetCompetitionPuzzleStartResponse>();
        ContinueLogs::Send({}, 1, 0, FindLostRewards(*Game));
        const JsonValue log =
            Json::Parse(Data::UserData::Instance()->mActionLogSaves->mActionLogList.Last()->flag_body);
        EXPECT_EQ(log["item_id"].ToText(), hasRanking ? "" : R"([{"item_type":0,"value":5}])");
        EXPECT_EQ(log["point_id"].ToText(), hasRanking ? R"([{"point_type":"SPRankingPoint","value":5}])" : "");
        // The power-up level of 2 is logged the same way in both rounds.
        EXPECT_EQ(log["continuous_win_bonus"].ToInt(), 2);
    }
}

TEST_F(ContinuePopupTest, LetsThePlayerLookAtTheBoard) {
    const char* panel = "Canvas/PopupManager/ContinuePopup/Panel";
    Offer();
    EXPECT_TRUE(Scenes::Find(panel));
    Press("ContinuePopup/Board");
    Frames(40);
    EXPECT_FALSE(Scenes::Find(panel)) << "it makes room";
    // The tap is in a corner, away from any button, and is held for a frame before it is released.
    Input::Press(0, {5, 5});
    Frames();
    TouchUp();
    EXPECT_TRUE(Scenes::Find(panel)) << "a tap anywhere leads back";
    Press("ContinuePopup/Board");
    // The button is the second way back. Close can be pressed only if the panel has returned.
    Press("ContinuePopup/Return");
    Press("ContinuePopup/Close");
    EXPECT_TRUE(Answer().IsAbsent());
}

// A player with too few jewels is led to any shop that sells them now, and returns to the offer once they have enough.
TEST_F(ContinuePopupTest, LeadsToWhatSellsJewels) {
    constexpr int32_t Special = static_cast<int32_t>(ShopItemDatas::ShopItemData::Tab::SpecialOffer);
    const char* panel = "Canvas/PopupManager/CommonPopupMini/PuzzleContinueToSale(Clone)";
    const auto isFront = [&](const char* id) {
        return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == id && Manager->CurrentPopup()->IsPlayable();
    };
    int32_t gain = 0;
    ShopHooks::HasOffers = [](int32_t tab) { return tab == Special; };
    // Stands in for the shop with a plain list whose closing brings the jewels.
    ShopHooks::OpenOffers = [&](int32_t, auto, const Callback<>& closed) {
        const auto fill = [&, closed](const Ref<CommonPopup>& list) {
            list->InitPopup(CommonPopup::ButtonType::CloseOnly, "Offers");
            // The gain is copied when the list opens. The jewels must be added before closed is
            // called, as the number is looked at again then.
            list->OnClose.Append(Process, [closed, jewels = gain] {
                Items().AddFreeJewel(jewels);
                closed();
            });
        };
        Manager->Show<CommonPopup>("CommonPopup", PopupManager::CloseType::Hide, {Process, fill});
    };
    SetJewels(2);
    Offer();
    Press("ContinuePopup/Buy");
    // The price is 9 and the player has 2. The first visit brings 0, so the same dialog must come
    // back. The second brings 7, which makes 9 and leads on to the offer.
    for (gain = 0; gain <= 7; gain += 7) {
        RunUntil([&] { return isFront("CommonPopupMini") && Scenes::Find(panel); });
        // Just the special offers have something to sell, so the parts for the other sales must be
        // missing.
        EXPECT_FALSE(Scenes::Find(Text(panel) + "/Buttons/Sale"));
        EXPECT_FALSE(Scenes::Find(Text(panel) + "/Law"));
        Press("CommonPopupMini/Offer");
        RunUntil([&] { return isFront("CommonPopup"); });
        Press("CommonPopup/Close");
    }
    RunUntil([&] { return isFront("ContinuePopup"); });
    Press("ContinuePopup/Buy");
    EXPECT_FALSE(Answer().IsAbsent());
    EXPECT_EQ(Items().Jewel(), 0);
}

// A tap that was made before the game was paused must not buy anything.
TEST_F(ContinuePopupTest, IgnoresTheTapThatWokeTheGame) {
    SetJewels(9);
    Offer();
    Press("ContinuePopup/Buy");
    // Set after the tap but before the next frames, in which the purchase would be made.
    GetGameInput().IsContinueBlock = true;
    Frames(30);
    EXPECT_EQ(Items().Jewel(), 9);
    // The test never resets the block, so it must have swallowed one tap and no more.
    Press("ContinuePopup/Buy");
    EXPECT_FALSE(Answer().IsAbsent());
}

} // namespace
