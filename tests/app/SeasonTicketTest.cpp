/*
 * Plays through the ways to buy the ticket of a season and checks how often it is offered, how
 * often it is paid for and which presents arrive. ComeToSeason runs once and remembers the
 * season's save and its original end. Reach then resets the season for each case and moves the end
 * back, so it must come before EndSeason. Visit acts as the player, handling whichever dialog is
 * in front until the home is reached.
 */
#include "HomeTest.h"
#include "core/DateTimeUtil.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/events/Schedule.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventScreen.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSeasonPassESSave.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/store/PracticeStore.h"

namespace {

constexpr const char *Pass = "SeasonPassPopup_00001", *Ticket = "SeasonPassTicketBuyPopup_00001",
                     *LastOffer = "SeasonPassEndPopup_00001";
// When the season ends: not at all, before the player opens its screen, or while the ticket dialog
// is already open.
enum class End { No, Before, BehindTheOffer };

// The first fields describe the player and the season, while Offers and Payments are the expected
// counts. A payment made before the visit counts as well, so a ticket that was paid for already
// has 0 offers and 1 payment.
constexpr struct Case {
    const char* What;
    bool WantsTicket, IsPaid; // when the player opens the season's screen
    End Ends;
    bool TakesLastOffer;
    int32_t Offers, Payments;
    bool IsCalledOff = false; // the payment was pending, and is cancelled
} Cases[] = {
    {"a ticket while the season runs", true, false, End::No, false, 1, 1},
    {"one that was paid for already", true, true, End::No, false, 0, 1},
    {"the wish and the last offer together", true, false, End::Before, true, 1, 1},
    {"a wish that is refused at the end", true, false, End::Before, false, 1, 0},
    {"presents that can't be reached any more", true, false, End::BehindTheOffer, false, 2, 0},
    {"what is left of them", true, false, End::BehindTheOffer, true, 2, 1},
    {"one that was paid for when the season ends", true, true, End::Before, true, 0, 1},
    {"one whose payment the store has called off", false, false, End::Before, true, 1, 1, true},
};

// A player at a certain level of a season, with a store that counts the payments.
struct SeasonTicketTest : HomeTest {
    void ComeToSeason() {
        GoTo("SeasonPass");
        ComeHome(1001030);
        const Ref<ScheduleManager> events = ScheduleManager::Instance();
        Await([&] { return static_cast<bool>(events->mCurrentSchedule_SeasonPassESData); });
        Season = events->mCurrentSave_SeasonPassES();
        Save().mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::SeasonPassESEvent);
        Await([] { return Buying().IsCompleteGetTierInfo(); });
        // The store agrees at once and counts the request, whether it comes from a dialog or from
        // PayForTicket.
        dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [this](auto) -> Task<PracticeStore::Choice> {
            ++Payments;
            co_return PracticeStore::Choice::Buy;
        };
        // EndSeason overwrites the end time, so Reach needs this copy to let the season run again.
        m_End = Season->InValidAt;
    }
    void Reach(int32_t level) {
        using Seen = Data::User::IEventSave::FlagBit;
        EndAt(m_End);
        Season->Set(Seen::WatchedStartPopup);
        // An earlier case may have set this flag by showing the end of the season.
        Season->Set(Seen::WatchedEndPopup, false);
        Season->CurrentSeasonPassLevel = level;
        const auto& design = *ScheduleManager::Instance()->mCurrentSchedule_SeasonPassESData;
        Season->CurrentSeasonPassPointTotal = Season->BeforeSeasonPassPoint = design.GetNeedTokenTotal(level);
        Season->IsPurchasedTicket = false;
        Season->TicketRewardReceiveDataList.Clear();
        Season->FreeRewardReceiveDataList.Clear();
        Offers = Payments = 0;
    }
    void EndSeason() const { EndAt(DateTimeUtil::NowSeconds() - 5); }
    static void EndAt(int64_t time) {
        // The schedule and the save both hold an end time, so the save is updated from the changed
        // schedule.
        const auto plan = ScheduleManager::Instance()->mCurrentSchedule_SeasonPassES;
        plan->InvalidAt = time;
        Save().mEventSaves->UpdateSave(*plan);
    }
    // Buys directly from the store and stops once the transaction is waiting there. The ticket has
    // been paid for but not handed over, which is left to the visit.
    void PayForTicket() {
        PaymentStore::Current()->Buy("tavro.seasonpass.ticket");
        Await([] { return !Buying().IsRemainTransaction().IsEmpty(); });
    }
    // Opens the season's screen, buys what the case asks for, and leaves when nothing more is offered.
    void Visit(const Case& player) {
        HomeGame::Instance()->ChangeState(HomeGame::STATE::SeasonPassES);
        const auto rests = [] { return IsFront(Pass) && !FindObject<EventScreen>("SeasonPassPopup")->IsBusy(); };
        const auto isFront = [](const auto... dialog) { return (IsFront(dialog) || ...); };
        // Waits for the first dialog, because the player may still count as being at home right
        // after the change of state, and the loop would end before it began.
        Await([&] { return isFront(Pass, LastOffer, Ticket, "GetItemPopup"); });
        while (!IsAtHome()) {
            Await([&] {
                return rests() || isFront(LastOffer, Ticket, "GetItemPopup", "PurchaseErrorPopup") || IsAtHome();
            });
            Frames(15); // clicks that follow too closely are ignored
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            if (front && !front->IsPlayable()) continue; // the dialog is still opening
            // The season ends between the offer and the press on Buy. In "what is left of them"
            // this purchase isn't paid for, the last offer follows as the second one, and buying
            // that makes the single payment.
            if (IsFront(Ticket) && player.Ends == End::BehindTheOffer) EndSeason();
            Offers += isFront(Ticket, LastOffer);
            if (IsFront(Ticket)) Press("SeasonPassTicketBuyPopup/Panel/Buy");
            else if (IsFront(LastOffer) && player.TakesLastOffer) Press("SeasonPassEndPopup/Frame/Buy");
            else if (front) PressBack();
            // Waits until another dialog is in front, or none, so that the same offer isn't
            // counted or pressed twice.
            Await([&] { return !front || PopupManager::Instance()->CurrentPopup() != front; });
        }
    }
    static Purchases& Buying() { return *ShopManager::Instance()->Buying; }

    Shared<Data::User::EventSeasonPassESSave> Season;
    int32_t Offers = 0, Payments = 0;

private:
    int64_t m_End = 0;
};

TEST_F(SeasonTicketTest, IsPaidForOnceAndOnlyForWhatIsShown) {
    constexpr int32_t Level = 4;
    ComeToSeason();
    for (const Case& each : Cases) {
        SCOPED_TRACE(each.What);
        Reach(Level);
        // The payment comes first, so that in the case with both the ticket is bought while the
        // season still runs.
        if (each.IsPaid) PayForTicket();
        if (each.Ends == End::Before) EndSeason();
        Season->toBuyTicket = each.WantsTicket;
        Season->IsPurchasedTicketDefferred = each.IsCalledOff;
        Visit(each);
        EXPECT_EQ(Offers, each.Offers);
        EXPECT_EQ(Payments, each.Payments);
        EXPECT_EQ(Season->IsPurchasedTicket, each.Payments > 0);
        // The presents are compared only for seasons that have ended.
        if (each.Ends == End::No) continue;
        // Levels count from 0, so level 4 gives five free presents. The ticket adds another five,
        // but only to those who paid.
        EXPECT_EQ(Season->FreeRewardReceiveDataList.Count(), Level + 1);
        EXPECT_EQ(Season->TicketRewardReceiveDataList.Count(), each.Payments > 0 ? Level + 1 : 0);
    }
}

// Many players press the back key again and again to close all dialogs at home. They must still get their presents.
TEST_F(SeasonTicketTest, BringsItsPresentsToPlayersInAHurry) {
    ComeToSeason();
    Reach(4);
    // Sets the ticket directly, without the store, since only the handing over of presents matters
    // here.
    Season->IsPurchasedTicket = true;
    EndSeason();
    HomeGame::Instance()->ChangeState(HomeGame::STATE::SeasonPassES);
    // Without a first dialog the loop below would stop before its first press.
    Await([] { return PopupManager::Instance()->GetActivePopupCount() > 0; });
    // Bounds the loop in case a dialog can't be closed with the back key.
    constexpr int Most = 5000;
    for (int i = 0; i < Most && PopupManager::Instance()->GetActivePopupCount() > 0; ++i) PressBack(); // once per frame
    GoBackHome();
    EXPECT_EQ(Season->FreeRewardReceiveDataList.Count(), 5);
    EXPECT_EQ(Season->TicketRewardReceiveDataList.Count(), 5);
    EXPECT_TRUE(Season->Has(Data::User::IEventSave::FlagBit::WatchedEndPopup));
}

} // namespace
