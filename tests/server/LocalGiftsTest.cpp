/*
 * Plays days and years of log-ins against the local server and checks which bonuses, sales, events
 * and letters it hands out. The tests of bonuses set the clock, log in, look and send a receipt,
 * since progress depends on what was received and not just on the time. The clock is set by an
 * offset from the real time, so a smaller offset takes the server back. Letters are tested without
 * the server, by delivering them into a store.
 */
#include "ServerTest.h"

#include "DataFile.h"
#include "EventCalendar.h"
#include "Mail.h"
#include "core/define/Schedule.h"
#include "design/DesignTables.h"
#include "design/shop/SaleSettingDatas.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/values/Set.h"
#include "server/records/GoodsRecords.h"
#include "server/records/LoginBonusRecords.h"
#include "server/records/ProfileRecords.h"
#include "session/MasterDataLoader.h"

// Tests the schedules and presents that the local server gives to its players.
namespace {

using namespace tavro_App_API;
using AppServer::API;

constexpr int Day = 86400;

struct LocalGiftsTest : ServerTest {};

TEST_F(LocalGiftsTest, OneBonusForBeginnersFollowsTheOther) {
    // One whole visit, which ends with the receipt for the calendar's day and the individual
    // events. Because of this receipt, the second question in the loop below is answered with day
    // 0.
    const auto receive = [&](int day) {
        Server.SetClockAhead(day * Day);
        LogIn("ann");
        const auto bonuses = Ask<LoginBonusResponse>(API::GetLoginBonuses);
        LoginBonusAckRequest receipt{.DailyDay = bonuses->Daily->Day};
        for (const auto& bonus : bonuses->Individual) receipt.IndividualEventIDs.Add(bonus.EventID);
        Ask(API::PutLoginBonusesAck, {receipt});
        return bonuses;
    };
    for (int day = 1; day <= 7; ++day) {
        // The clock runs through the days 2, 4, 400, 8, 10, 12 and 14, so the fourth visit is
        // earlier than the third by the server's time and must still count as day 4.
        const int clock = day == 3 ? 400 : 2 * day; // neither days without playing nor a clock that was ahead count
        const auto beginner = receive(clock)->Beginner;
        EXPECT_EQ(beginner->TotalLoginDay, day);
        // Used by the game to remind the player, and to show what follows.
        EXPECT_EQ(beginner->Status, day == 1 ? 1 : 2);
        const auto again = Ask<LoginBonusResponse>(API::GetLoginBonuses);
        EXPECT_EQ(again->Beginner->TotalLoginDay, 0) << "received";
        EXPECT_EQ(Ask<LoginBonusBeginnerResponse>(API::GetLoginBonusesBeginnerProgress)->Beginner->TotalLoginDay, day);
    }
    // With seven presents received, the status turns to 3. The second series stays out of the list
    // until the player activates it, and then takes the days 16 to 22.
    EXPECT_EQ(receive(15)->Beginner->Status, 3);
    const auto begun = [&] { return Ask<GetIndividualListResponse>(API::GetLoginBonusesIndividualList)->Individual; };
    EXPECT_TRUE(begun().IsEmpty());
    Ask(API::PutLoginBonusesActivate, {LoginBonusActivateRequest{.LoginBonusID = "2000"}});
    EXPECT_EQ(begun().Count(), 1);
    for (int day = 1; day <= 7; ++day) EXPECT_EQ(receive(15 + day)->Individual[0].TotalLoginDay, day);
    const auto last = receive(23);
    EXPECT_TRUE(last->Individual.IsEmpty());
    EXPECT_EQ(last->Beginner->Status, 4);
    EXPECT_EQ(last->Comeback->Day, 0);
    // Day 40 comes 17 days after the last visit, which is long enough for a comeback bonus; the
    // seven days from 40 to 47 are not.
    const auto monthly = receive(40)->Comeback;
    EXPECT_EQ(monthly->Day, 1);
    EXPECT_EQ(monthly->InterruptIntervalTime, 0) << "results may wait, and must not be held back";
    EXPECT_EQ(Ask<LoginBonusResponse>(API::GetLoginBonuses)->Comeback->Day, 0);
    EXPECT_EQ(receive(47)->Comeback->Day, 0) << "plays once a week";
    EXPECT_GT(receive(140)->Comeback->InterruptIntervalTime, 0);
}

// The calendar continues with each received present, so a player who was away misses none.
TEST_F(LocalGiftsTest, TheCalendarGoesOnWithEachGift) {
    enum Does { Looks, Receives };
    // Returns the present that waits in the calendar, or 0 if Day equals PrevDay, which means that
    // there is none. A mere look sends no receipt, so the present must still be there next time.
    const auto visit = [&](int day, Does does) {
        Server.SetClockAhead(day * Day);
        LogIn("ann");
        const auto daily = Ask<LoginBonusResponse>(API::GetLoginBonuses)->Daily;
        if (does == Receives) Ask(API::PutLoginBonusesAck, {LoginBonusAckRequest{.DailyDay = daily->Day}});
        return daily->Day == daily->PrevDay ? 0 : daily->Day;
    };
    for (int day = 1; day <= 7; ++day) EXPECT_EQ(visit(day, Receives), 0) << "those for beginners come first";
    // The rows build on each other. The look on day 400 shows present 3 without taking it, so it
    // can be received after the clock has gone back to 16. After the seventh present, day 22
    // begins again at 1.
    const struct {
        int Clock;
        Does What;
        int Gift;
    } days[] = {{10, Looks, 1},    {12, Looks, 1},    {13, Receives, 1}, {13, Looks, 0},    {15, Receives, 2},
                {400, Looks, 3},   {16, Receives, 3}, {17, Receives, 4}, {18, Receives, 5}, {19, Receives, 6},
                {20, Receives, 7}, {20, Looks, 0},    {22, Looks, 1}};
    for (const auto& [clock, what, gift] : days) EXPECT_EQ(visit(clock, what), gift) << clock;
}

// A year is counted as 365.25 days, so the seasons begin at another hour each year.
TEST_F(LocalGiftsTest, OneSeasonFollowsTheOther) {
    const auto visit = [&](int64_t time) {
        Server.SetClockAhead(time - std::time(nullptr));
        LogIn("ann");
        const auto bonuses = Ask<LoginBonusResponse>(API::GetLoginBonuses);
        Ask(API::PutLoginBonusesAck, {LoginBonusAckRequest()});
        return bonuses->PeriodLimited.Count();
    };
    // From the first row to the third there are 365 days and 6 hours, and the same again to the
    // fourth and to the fifth.
    const struct {
        int Year, Month, Day, Hour;
    } turns[] = {{2031, 12, 2, 0},  {2032, 2, 29, 12}, {2032, 12, 1, 6},
                 {2033, 12, 1, 12}, {2034, 12, 1, 18}, {2034, 12, 31, 23}};
    for (const auto& [year, month, day, hour] : turns) {
        const int64_t turn = DateTime(year, month, day, hour, 30, 0, DateKind::Utc).UnixSeconds();
        visit(turn - 2 * Day); // after a long break, other presents come first
        visit(turn - Day);
        EXPECT_EQ(visit(turn), 1) << year << "-" << month;
    }
}

TEST_F(LocalGiftsTest, NobodyFindsACodeByTrying) {
    LogIn("ann");
    // Doesn't use Ask, because a refusal is an expected result here. Returns -1 for a refused
    // code, otherwise LockedAt, which is 0 if the code was taken.
    const auto use = [&](const char* code) {
        const auto handle = AppServer::Send(API::PostPromotionCodeUse, {PromotionCodeUseRequest{.Code = code}});
        Await([&] { return handle->IsDone(); });
        const auto answer = handle->ResponseObject.As<PromotionCodeUseResponse>();
        return handle->IsSuccess() && answer ? answer->LockedAt : -1;
    };
    // Nine wrong codes are merely refused. The tenth locks the player out, and then even the right
    // code brings the end of the lock instead of a present.
    for (int i = 1; i < 10; ++i) EXPECT_EQ(use("DOGNAP"), -1) << i;
    EXPECT_GT(use("DOGNAP"), std::time(nullptr));
    EXPECT_GT(use("CATNAP"), std::time(nullptr));
    EXPECT_EQ(Ask<GetPresentsResponse>(API::GetPresents)->Presents.Count(), 0);
    // The lock must be over after 601 seconds, one more than ten minutes.
    Server.SetClockAhead(601);
    EXPECT_EQ(use("CATNAP"), 0);
    const auto presents = Ask<GetPresentsResponse>(API::GetPresents)->Presents;
    ASSERT_EQ(presents.Count(), 1);
    EXPECT_EQ(presents[0].ExpirationAt, 0) << "it waits as long as the player likes";
}

TEST_F(LocalGiftsTest, TheShopHasGoodsThatExist) {
    const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
    Await([&] { return !tables.IsRunning(); });
    LogIn("ann");
    int sales = 0;
    const auto answer = Ask<ScheduleResponse>(API::GetSchedules);
    for (const Schedule& schedule : answer->Schedules) {
        // Other kinds contain several sales.
        if (schedule.ScheduleCategory != "Sale" || schedule.ScheduleType != "Sale") continue;
        const auto sale = Json::Read<SaleSettingDatas::SaleSettingData>(schedule.Manifest.View());
        const ShopItemDatas& goods = *GetTables().mShopItemDatas;
        // A sale may refer to a shop item or to a special offer; one of the two must be found.
        EXPECT_TRUE(goods.datas.Find(sale.shopid) || goods.specialofferdatas.Find(sale.specialofferid)) << sale.offerid;
        sales += schedule.IsInForce(); // the others begin on another day
    }
    EXPECT_GT(sales, 20);
}

// The game gives a ticket to the season of the design that its offer names, and sells it until the results are over.
TEST_F(LocalGiftsTest, SellsTheTicketOfTheSeasonUntilItsResultsAreOver) {
    const Text file = Folders::Temporary() + "/players.db";
    const int64_t now = std::time(nullptr);
    // The whole plan fits into one day: the last results end at 5 * Part, 86400 seconds from now.
    constexpr int64_t Part = Day / 5; // each season and its results last as long
    const struct {
        const char *Type, *Design;
        int64_t From;
    } seasons[] = {{"SeasonPassNS", "2", -1}, {"SeasonPassNS", "3", 3 * Part}, {"SeasonPass", "5", -1}};
    for (const auto& season : seasons) {
        // A season ends at InvalidAt and its results at BufferedAt. With From at -1 it began a
        // second ago, ends at second 17279, and its results end at 34559.
        const Schedule event{.BufferedAt = now + season.From + 2 * Part,
                             .InvalidAt = now + season.From + Part,
                             .Manifest = Text(R"({"args":[")") + season.Design + R"("]})",
                             .ScheduleCategory = "Event",
                             .ScheduleID = season.Design,
                             .ScheduleType = season.Type,
                             .ValidAt = now + season.From};
        // The seasons must be in the file before the server below is started on it.
        Store(file).Put("", "event", event.ScheduleID, BegunEvent{event, ""});
    }
    GameServer planned({.Data = file});
    Start(planned);
    LogIn("ann");
    const auto offers = [&](int64_t later) {
        planned.SetClockAhead(later);
        Dict<int32_t, List<int32_t>> found;
        const auto answer = Ask<ScheduleResponse>(API::GetSchedules);
        for (const Schedule& schedule : answer->Schedules) {
            if (schedule.ScheduleType != "Sale") continue;
            const auto sale = Json::Read<SaleSettingDatas::SaleSettingData>(schedule.Manifest.View());
            if (!sale.conditions.IsEmpty()) found.Put(sale.shopid, sale.conditions[0]->param);
        }
        return found;
    };
    constexpr int32_t Ticket = 110003001, SecondTicket = 110003011;
    EXPECT_EQ(offers(0)[Ticket], (List<int32_t>{1, 5}));
    EXPECT_EQ(offers(0)[SecondTicket], (List<int32_t>{7, 2}));
    // At second 17340 the first season is over, but its results last until 34559, so its ticket is
    // still sold.
    EXPECT_EQ(offers(Part + 60)[SecondTicket], (List<int32_t>{7, 2})) << "the results are shown";
    // At 34620 the results are over, and the offer already names design 3, although that season
    // begins at 51840.
    EXPECT_EQ(offers(2 * Part + 60)[SecondTicket], (List<int32_t>{7, 3})) << "the next season";
}

// An unknown type would be mistaken for another one by the game, which also keeps only one schedule per id.
TEST_F(LocalGiftsTest, PlansWhatTheGameUnderstands) {
    using namespace Define::Schedule;
    LogIn("ann");
    Ask(API::PutLevel, {PutLevelRequest{.Level = 200}}); // some schedules are for experienced players
    for (int day = 0; day < 57; ++day) {                 // long enough for all events
        Server.SetClockAhead(day * Day);
        // The set is new for each day: an id may return on another day, but not twice in one
        // answer.
        auto ids = Set<Text>::Empty();
        const auto answer = Ask<ScheduleResponse>(API::GetSchedules);
        for (const Schedule& schedule : answer->Schedules) {
            const Text &category = schedule.ScheduleCategory, &type = schedule.ScheduleType;
            EXPECT_TRUE(ids.Add(schedule.ScheduleID)) << schedule.ScheduleID.View() << " on day " << day;
            EXPECT_TRUE(CategoryTbl.Contains(category)) << category.View();
            // Each part reads as an implication: a schedule of this category needs a type from its
            // table. Types of other categories are not checked.
            EXPECT_TRUE((category != "Event" || EventTypeTbl.Contains(type)) &&
                        (category != "Sale" || SaleTypeTbl.Contains(type)) &&
                        (category != "Control" || ControlTypeTbl.Contains(type)))
                << category.View() << " " << type.View();
        }
    }
}

TEST_F(LocalGiftsTest, LettersReachTheirPlayerOnce) {
    Store store;
    const auto letters = DataFile::ReadEntries<Letter>("mail.json", Json::Parse(R"([
        {"Id": "a", "To": "everybody", "Present": {"Message": "Hi", "Items": [{"ItemID": 2, "Num": 30}]}},
        {"Id": "b", "To": "everybody", "Restoration": {"NormalQuestData": {"StageId": 20}}},
        {"Id": "c", "To": "everybody", "Confiscation": {"ItemList": [{"ItemID": 2, "ItemNum": 10}]}},
        {"Id": "d", "To": "SOMEBODYELSE", "Present": {"Items": [{"ItemID": 2, "Num": 30}]}},
        {"Id": "e", "To": "everybody", "Present": {"Item": [{"ItemID": 2, "Num": 30}]}}])"));
    ExpectError("entry 5"); // a misspelt gift can still be delivered after the file was corrected
    Deliver(store, "ann", letters, 1000);
    const auto presents = store.All<Present>("ann", "present");
    ASSERT_EQ(presents.Count(), 1);
    // A record of this letter would mark it as delivered, so none may be kept.
    EXPECT_TRUE(store.GetText("ann", "letter", "e").IsAbsent());
    EXPECT_EQ(presents[0].second.Message, "Hi|Hi") << "for players of all languages";
    EXPECT_EQ(store.Get<RestoreData>("ann", "restore", "b").Data, R"({"NormalQuestData":{"StageId":20}})");
    EXPECT_EQ(store.Get<Confiscate>("ann", "confiscate", "c").UniqueID, "c");
    // With the present gone, the second delivery shows that the letter itself is remembered, and
    // not merely that its gift is found in the store.
    store.RemoveAll("ann", "present");
    Deliver(store, "ann", letters, 2000);
    EXPECT_TRUE(store.AllTexts("ann", "present").IsEmpty());
}

} // namespace
