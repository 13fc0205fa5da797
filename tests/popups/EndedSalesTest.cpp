#include "core/define/IslandTutorialData.h"
#include "design/events/CompetitionData.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventSearchEventData.h"
#include "events/EventTest.h"
#include "events/battle/BattleTeam.h"
#include "events/battle/MonsterBattle.h"
#include "events/fashion/FashionChests.h"
#include "events/fashion/FashionFortuneRedrawPopup.h"
#include "events/fashion/FashionFortuneUseLoupePopup.h"
#include "events/frame/EventScreen.h"
#include "popups/HeartsWithALevel.h"
#include "popups/items/LoseHeartPopup.h"
#include "popups/puzzle/ContinuePopup.h"
#include "popups/shop/BuyBoosterPopup.h"
#include "popups/shop/DoubleUpChancePopup.h"
#include "puzzle/TestBoard.h"
#include "puzzle/results/DoubleUp.h"
#include "puzzle/results/WinParamter.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"

namespace {

using M = ScheduleManager;
using BattleEvent =
    PlannedEvent<&M::mCurrentSchedule_CoopMonsterBattleES, &M::mCurrentSchedule_CoopMonsterBattleESData>;
using AtticEvent = PlannedEvent<&M::mCurrentSchedule_FashionFortune, &M::mCurrentSchedule_FashionFortuneData>;
using ContestEvent = PlannedEvent<&M::mCurrentSchedule_EatingContest, &M::mCurrentSchedule_EatingContestData>;
using CreekEvent = PlannedEvent<&M::mCurrentSchedule_LogTrial, &M::mCurrentSchedule_LogTrialData>;
using RuinsEvent = PlannedEvent<&M::mCurrentSchedule_SearchEvent, &M::mCurrentSchedule_SearchEventData>;

// Each of these functions opens a dialog that sells something. It returns a function that ends the event or sale while
// the dialog is open.
struct Subjects : PopupTest {
    using End = std::function<void()>;

    Subjects() {
        TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
        Items().AddFreeJewel(1000);
    }
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    static int32_t Jewels() { return Items().Jewel(); }

    template <class T>
    void Open(Task<T> dialog) {
        Shown = std::make_shared<StartedTask<T>>(Ask(std::move(dialog)));
    }
    void WaitForDialog(const char* address) {
        RunUntil([=, this] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            return front && front->Id() == address && front->IsPlayable();
        });
    }

    // Calls the handler of a button on an event's screen, since the button may lie outside of this window.
    void OpenFromScreen(const char* operation) {
        RunUntil([&] {
            const Ref<EventScreen> screen = Manager->CurrentPopup().As<EventScreen>();
            return screen && !screen->IsBusy();
        });
        Manager->CurrentPopup()->Call(operation);
        RunUntil([&] { return !Manager->CurrentPopup().As<EventScreen>() && Manager->CurrentPopup()->IsPlayable(); });
    }

    End OpenBattle(const char* button, const char* operation) {
        const auto event = New<BattleEvent>();
        event->Begin("CoopMonsterBattle", "EventCoopMonsterBattleData00001");
        const auto reached = M::Instance()->mCurrentSave_CoopMonsterBattleES();
        const MonsterBattle battle(M::Instance()->mCurrentSchedule_CoopMonsterBattleESData, reached);
        BattleTeam(reached).Form(List<BattleTeam::Member>::Empty());
        reached->Mission->IsClear = true;
        reached->SetCurrentPointTotal(20);
        Data::UserData::Instance()->mEventSaves->SetCoopMonsterBattleESAttackNowUsed(true); // the first attack is free
        using Lesson = Define::IslandTutorialData::Id;
        for (const Lesson known : {Lesson::CoopMonsterBattleESEvent, Lesson::CoopMonsterBattleESRewardBox})
            Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(known);
        Open(event->Event().Show());
        RunUntil([&] { return FindObject(button)->IsActive(); });
        OpenFromScreen(operation);
        return [event] { event->EndIn(-5); };
    }
    End OpenAttackNow() { return OpenBattle("AttackNowButtonObject", "OnClickAttackNow"); }
    End OpenMoreCream() { return OpenBattle("AttackUpButtonObject", "OnClickAttackUp"); }

    End OpenChilli() {
        const auto event = New<ContestEvent>();
        event->Begin("EatingContest", "EventEatingContestData00001");
        M::Instance()->mCurrentSave_EatingContest()->Set(Data::User::IEventSave::FlagBit::MatchingComplete);
        Open(EventScreen::Show(event->Event())); // has no rivals without a server
        OpenFromScreen("OnClick_Boost");
        return [event] { event->EndIn(-5); };
    }

    Shared<FashionChests> BeginAttic(int32_t points) {
        Attic->Begin("FashionFortune", "EventFashionFortuneData00001");
        Items().SetFashionFortunePoint(points);
        return New<FashionChests>(M::Instance()->mCurrentSchedule_FashionFortuneData,
                                  M::Instance()->mCurrentSave_FashionFortune());
    }
    End OpenLook(int32_t points) {
        Open(FashionFortuneUseLoupePopup::Show(BeginAttic(points), 1));
        return [this] { Attic->EndIn(-5); };
    }
    End OpenClothes(int32_t points) {
        const auto chests = BeginAttic(points);
        Open(FashionFortuneRedrawPopup::Show(chests, chests->Dresses.Grades().First()));
        return [this] { Attic->EndIn(-5); };
    }
    End OpenLookWithoutPoints() { return OpenLook(0); }
    End OpenLookWithPoints() { return OpenLook(100); }
    End OpenClothesWithoutPoints() { return OpenClothes(0); }
    End OpenClothesWithPoints() { return OpenClothes(100); }

    End OpenHeartsWithALevel() {
        const auto streak = OfferHeartsWithALevel();
        Items().OldestLifeUseTime = DateTimeUtil::Now();
        Items().NormalLifeCount = 0;
        Open(LoseHeartPopup::Show());
        return [] { M::Instance()->mCurrentSchedule_PowerUp->InvalidAt = DateTimeUtil::NowSeconds() - 5; };
    }

    // Begins a stage that collects pickaxes for the ruins.
    void BeginRuins() {
        Ruins->Begin("SearchEvent", "EventSearchEventData00001");
        GetStageContext().mEventType = Define::Stage::EventType::SearchEvent;
    }
    End OpenPickaxes() {
        BeginRuins();
        UiHooks::IsOfferOnSale = [](int32_t) { return true; };
        const auto& base = M::Instance()->mCurrentSchedule_SearchEventData->BaseData;
        base->DoubleUpChanceRate = 10000;
        const DoubleUp offer = DoubleUp::Draw({.searchEvent_PickaxePoint = base->DoubleUpChanceConditionNum + 1});
        Open(DoubleUpChancePopup::Show(
            offer.Product, offer.Points, GetStageContext().mEventType, [=] { offer.Give(); },
            [=] { return offer.IsOfUse(); }));
        return [this] { Ruins->EndIn(-5); };
    }
    End OpenBooster() {
        BeginRuins();
        Open(BuyBoosterPopup::Show(Define::Item::BoosterId::BoosterBoomerang, PopupManager::CloseType::Back));
        return [this] { Ruins->EndIn(-5); };
    }
    // While this event runs, jewels spent on anything also give leaves for it.
    End OpenBoosterWithLeaves() {
        Creek->Begin("LogTrial", "EventLogTrialData00001");
        Open(BuyBoosterPopup::Show(Define::Item::BoosterId::BoosterBoomerang, PopupManager::CloseType::Back));
        return [this] { Creek->EndIn(-5); };
    }
    End OpenMoves() {
        BeginRuins();
        Board = std::make_unique<TestBoard>(static_cast<Driver&>(*this));
        Board->Draw("gwbog\nogwgp\nwgbwo\n");
        Open(ContinuePopup::Show(ContinuePopup::PopupType::MOVES_LIMIT, 0, Board->Game));
        return [this] { Ruins->EndIn(-5); };
    }

    std::shared_ptr<void> Shown;
    Shared<AtticEvent> Attic = New<AtticEvent>();
    Shared<RuinsEvent> Ruins = New<RuinsEvent>();
    Shared<CreekEvent> Creek = New<CreekEvent>();
    std::unique_ptr<TestBoard> Board;
};

struct Sale {
    const char* What;
    Subjects::End (Subjects::*Open)();
    bool IsSoldAfterwards = false;
    int32_t (*Money)() = &Subjects::Jewels; // returns the player's amount of the currency
    const char* Button = "Buy";
};

constexpr Sale Sales[] = {
    {"AnAttackInABattle", &Subjects::OpenAttackNow},
    {"MoreCreamInABattle", &Subjects::OpenMoreCream},
    {"ChilliInAnEatingContest", &Subjects::OpenChilli},
    {"ALookIntoABoxThatNobodyCanOpen", &Subjects::OpenLookWithoutPoints},
    {"ALookIntoABoxThatCanStillBeOpened", &Subjects::OpenLookWithPoints, true},
    {"ClothesInABoxThatNobodyCanOpen", &Subjects::OpenClothesWithoutPoints},
    {"ClothesInABoxThatCanStillBeOpened", &Subjects::OpenClothesWithPoints, true},
    {"HeartsWithALevelOfAStreak", &Subjects::OpenHeartsWithALevel},
    {"PickaxesForRuins", &Subjects::OpenPickaxes},
    {"LeavesForTheCreek", &Subjects::OpenBoosterWithLeaves},
    {"ABoosterForAStageThatHasBegun", &Subjects::OpenBooster, true},
    {"MovesForAStageThatHasBegun", &Subjects::OpenMoves, true},
};

void PrintTo(const Sale& sale, std::ostream* out) { *out << sale.What; }

struct EndedSalesTest : Subjects, testing::WithParamInterface<Sale> {
    void Buy() { Press((Text(Manager->CurrentPopup()->GetSceneObject()->Name()) + "/" + GetParam().Button).Str()); }
};

INSTANTIATE_TEST_SUITE_P(Of, EndedSalesTest, testing::ValuesIn(Sales),
                         [](const auto& sale) { return std::string(sale.param.What); });

TEST_P(EndedSalesTest, SellsWhatCanBeHad) {
    (this->*GetParam().Open)();
    const int32_t before = GetParam().Money();
    Buy();
    RunUntil([&] { return GetParam().Money() < before; });
}

// The player must not pay for something they can no longer get, and is told so.
TEST_P(EndedSalesTest, SellsAfterTheEndOnlyWhatCanStillBeHad) {
    (this->*GetParam().Open)()();
    const int32_t before = GetParam().Money();
    Buy();
    if (GetParam().IsSoldAfterwards) return RunUntil([&] { return GetParam().Money() < before; });
    WaitForDialog("CommonPopupMini");
    Press("CommonPopupMini/OK");
    Frames(30);
    EXPECT_EQ(GetParam().Money(), before);
    if (!Manager->CurrentPopup().As<SellingPopup>()) return;
    Buy(); // the dialog stays open to sell the rest
    RunUntil([&] { return GetParam().Money() < before; });
}

struct EndedStreakTest : Subjects {};

TEST_F(EndedStreakTest, LeavesTheHeartsForTheirOwnPrice) {
    constexpr int32_t Hearts = 1000;
    OpenHeartsWithALevel()();
    const int32_t before = Jewels();
    Press("LoseHeartPopup/Buy");
    WaitForDialog("CommonPopupMini");
    Press("CommonPopupMini/OK");
    WaitForDialog("LoseHeartPopup");
    Frames(30); // clicks that follow too closely are ignored
    Press("LoseHeartPopup/Buy");
    RunUntil([&] { return Jewels() < before; });
    EXPECT_EQ(Jewels(), before - ShopManager::Find(Hearts)->cost);
    EXPECT_EQ(M::Instance()->mCurrentSave_PowerUp()->mLevel, 0);
    EXPECT_GT(Items().LifeCount(), 0);
}

} // namespace
