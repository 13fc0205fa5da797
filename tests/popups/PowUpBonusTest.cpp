/*
 * Covers two event dialogs: one that shows the boosters of each power-up level, and one that sells
 * a doubling of the points just won. The fixture sets up a schedule that ends in an hour, starts
 * dialogs and waits for their yes or no. Sales are checked by the jewels, the callback and the
 * requests that were sent, first with scripted answers. The last test repeats a purchase with a
 * local game server and reads the team's score there.
 */
#include "../server/ServerTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Stage.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/Schedule.h"
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "events/BeginEvent.h"
#include "popups/events/PowUpBonusPopup.h"
#include "popups/shop/DoubleUpChancePopup.h"
#include "puzzle/results/FinishRecords.h"
#include "puzzle/results/WinParamter.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "social/UserDataManager.h"
#include "ui/PopupTest.h"

namespace {

struct PowUpBonusTest : PopupTest {
    static constexpr int64_t Now = 1'750'000'000;
    StartedTask<bool> Shown{Task<bool>()};

    PowUpBonusTest() {
        // The user data must be ready before the fixture sets the time and the event.
        RunUntil([] { return UserDataManager::Instance()->IsInitilized; });
        DateTimeUtil::SetServerTime(Now);
        const auto event = New<EventPowerUpData>();
        for (int32_t level = 1; level <= 3; ++level) {
            const auto info = event->levelTable.Add(New<EventPowerUpData::LevelInfo>());
            info->level = level;
            // Level 1 gets 3 boosters, level 2 gets 4 and level 3 gets 5. The IDs run from 5000 to
            // 5003 and start over, so the fifth booster of level 3 is 5000 again.
            for (int32_t i = 0; i < level + 2; ++i) info->boosters.Add(5000 + i % 4);
        }
        const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
        schedules->mCurrentSchedule_PowerUpData = event;
        schedules->mCurrentSchedule_PowerUp = New<tavro_App_API::Schedule>();
        schedules->mCurrentSchedule_PowerUp->InvalidAt = Now + 3600;
    }
    // Suits dialogs that really appear, because it waits for a playable popup. A task that ends
    // without one is started directly instead.
    void Show(Task<bool> dialog) {
        Shown = StartProcessTask(std::move(dialog));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        Frames(5);
    }
    bool Answer() {
        RunUntil([&] { return !Shown.IsRunning(); });
        return *Shown.Result();
    }
    static bool IsThere(const char* path) { return static_cast<bool>(Scenes::Find(path)); }
};

TEST_F(PowUpBonusTest, ShowsTheBoostersOfEachLevel) {
    Show(PowUpBonusPopup::Show(PopupManager::CloseType::Back));
    // Items are numbered from 1: level 1 has three boosters, so Item3 is there and Item4 isn't.
    EXPECT_TRUE(IsThere("Canvas/PopupManager/PowUpBonusPopup/Panel/Levels/Level1/Items/Item3"));
    EXPECT_FALSE(IsThere("Canvas/PopupManager/PowUpBonusPopup/Panel/Levels/Level1/Items/Item4"));
    EXPECT_TRUE(IsThere("Canvas/PopupManager/PowUpBonusPopup/Panel/Levels/Level3/Items/Item4"));
    EXPECT_FALSE(IsThere("Canvas/PopupManager/PowUpBonusPopup/Panel/Levels/Level4"));
    const auto time = [] { return Scenes::Find("TimeText")->GetComponent<Label>()->GetText(); };
    const Text left = time();
    // Moves the time to the very end of the event while the dialog is open. The displayed time
    // must follow without reopening.
    DateTimeUtil::SetServerTime(Now + 3600);
    Frames(2);
    EXPECT_NE(time(), left);
    Press("PowUpBonusPopup/Play");
    EXPECT_TRUE(Answer());
}

TEST_F(PowUpBonusTest, DoublesPointsForJewels) {
    using Define::Stage::EventType;
    // Works on a copy of the product rather than on the shop's own entry.
    const auto product = New<ShopManager::Product>(*ShopManager::Find(1000));
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // Brings the jewels to exactly the price, whatever the player had before. With a price of 100
    // and 30 jewels, for example, 70 are added. A sale would then leave zero.
    items.AddFreeJewel(product->cost - items.Jewel());
    const int32_t hearts = items.LifeCount();
    // Not started through Show(), as no dialog appears here that it could wait for.
    Shown = StartProcessTask(DoubleUpChancePopup::Show(product, 15, EventType::None, {}));
    EXPECT_FALSE(Answer()) << "it has nothing to double";
    Show(DoubleUpChancePopup::Show(product, 15, EventType::SearchEvent, {}));
    // The 15 points that were passed in become 30.
    EXPECT_EQ(Scenes::Find("After")->GetComponent<Label>()->GetText(), "30");
    Press("DoubleUpChancePopup/Buy"); // the event has ended, so nothing is sold
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    Press("CommonPopupMini/OK");
    EXPECT_FALSE(Answer());
    // Neither the jewels nor the lives may change when the sale fails.
    EXPECT_EQ(items.Jewel(), product->cost);
    EXPECT_EQ(items.LifeCount(), hearts);
}

// The player must not pay for cakes that the server doesn't count for the team.
TEST_F(PowUpBonusTest, SellsCakesThatTheServerHasDoubled) {
    constexpr auto Battle = Define::Stage::EventType::CoopMonsterBattleES;
    Device::Get().FixedReachability = Network::Local;
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    schedules->mCurrentSchedule_CoopMonsterBattleES = BeginEvent("CoopMonsterBattle");
    const auto battle = schedules->mCurrentSave_CoopMonsterBattleES();
    const auto product = New<ShopManager::Product>(*ShopManager::Find(1000));
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    items.AddFreeJewel(product->cost - items.Jewel());
    Web.On("/", {.Body = "{}"});
    // Counts the callbacks over all rounds. Only the last round sells, so the count is 0, 0 and 1,
    // which matches isSold as a number.
    int32_t given = 0;
    // Without a session there is nothing that the server could double. The second case has one,
    // but the server fails. Only the third may cost jewels. A failed round leaves the price
    // untouched, so the next one needs no new jewels.
    const struct {
        const char* Session;
        int Status;
        bool IsSold;
    } cases[] = {{nullptr, 200, false}, {"session1", 503, false}, {"session2", 200, true}};
    for (const auto& [session, status, isSold] : cases) {
        SCOPED_TRACE(session ? session : "none");
        // A reference, so that the assignments below change the stage context itself.
        auto& start = GetStageContext().GetCoopMonsterBattlePuzzleStartResponse;
        start = session ? New<tavro_App_API::GetRaidPuzzleStartResponse>() : nullptr;
        if (session) {
            start->PuzzleSessionID = session;
            battle->CompetitionPuzzleFinishRequestList.Add({.PuzzleSessionID = session}); // not reported yet
        }
        Web.On("/raid/puzzle/double-up", {.Status = status, .Body = "{}"});
        // Forgets the calls of earlier rounds, so that the check after the loop sees those of the
        // sale alone.
        Web.ClearCalls();
        Show(DoubleUpChancePopup::Show(product, 15, Battle, [&] { ++given; }));
        Press("DoubleUpChancePopup/Buy");
        if (!isSold) {
            RunUntil([&] {
                return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable();
            });
            Press("CommonPopupMini/Close");
            // After the message, the offer is open again so that the player can retry. It has to
            // be closed for the task to end with false.
            RunUntil([&] {
                return Manager->CurrentPopup()->Id() == "DoubleUpChancePopup" && Manager->CurrentPopup()->IsPlayable();
            });
            Press("DoubleUpChancePopup/Close");
        }
        EXPECT_EQ(Answer(), isSold);
        EXPECT_EQ(items.Jewel(), isSold ? 0 : product->cost);
        EXPECT_EQ(given, isSold);
    }
    // The unreported win goes out first and the doubling second.
    ASSERT_EQ(Web.Calls().Count(), 2);
    EXPECT_TRUE(Web.Calls()[0].Address.EndsWith("/raid/puzzle/finish")) << "it doubles only wins that it knows of";
}

// Uses the local game server instead of scripted answers.
struct BoughtCakesTest : WithPopups<ServerTest> {};

// Tests the whole path with the game server, from the start of a stage to the team's score.
TEST_F(BoughtCakesTest, CountForTheTeam) {
    using namespace tavro_App_API;
    using AppServer::API;
    constexpr int32_t Won = 20;
    LogIn("ann");
    // Puts the player into a team of raid 6. The same request further down returns the team again,
    // this time with its score.
    ServerTest::Ask(API::PostRaidTeamEdit, {PostRaidTeamEditRequest{.RaidID = "6"}});
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    schedules->mCurrentSchedule_CoopMonsterBattleES = BeginEvent("CoopMonsterBattle");
    const auto battle = schedules->mCurrentSave_CoopMonsterBattleES();
    // Must match the raid ID that the requests use.
    battle->ScheduleId = 6;
    GetStageContext().mEventType = Define::Stage::EventType::CoopMonsterBattleES;
    // The session in this answer ties the win to the purchase, so it has to be in the stage
    // context before either happens.
    GetStageContext().GetCoopMonsterBattlePuzzleStartResponse =
        ServerTest::Ask<GetRaidPuzzleStartResponse>(API::GetRaidPuzzleStart, {Text("6"), Text("1")});
    WinParamter win{.event_token_point = Won};
    // The win is only queued here. Nothing in the test reports it, so the purchase has to do that
    // before the server can double it.
    FinishRecords::Queue(win);
    Data::UserData::Instance()->mItem->AddFreeJewel(100);
    const auto bought = WithPopups::Ask(DoubleUpChancePopup::Show(ShopManager::Find(110003006), Won,
                                                                  Define::Stage::EventType::CoopMonsterBattleES, {}));
    Press("DoubleUpChancePopup/Buy");
    Await([&] { return !bought.IsRunning(); });
    EXPECT_TRUE(*bought.Result());
    const auto team =
        ServerTest::Ask<PostRaidTeamEditResponse>(API::PostRaidTeamEdit, {PostRaidTeamEditRequest{.RaidID = "6"}});
    // 20 points were won and doubled, so the server must count 40. A score of 20 would mean that
    // the player paid for nothing.
    EXPECT_EQ(team->UserList[0].Score, 2 * Won);
}

} // namespace
