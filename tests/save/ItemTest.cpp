/*
 * Checks the item record of the player: what a grant or removal of an id does, how lives and
 * tickets recover, and how jewels, boosters and timed effects are spent. AddItem and RemoveItem
 * are the general entry points; depending on the id they change a count, a timer, a list of
 * purchases or another section such as Mewkin or Present. Most tests work on Mine, the item
 * section of the loaded user data, and move the clock with Pass. Deadlines and daily refills
 * depend on the change of day at 18:00 UTC, which is 10400 seconds after Now.
 */
#include "save/items/Item.h"

#include "analytics/WaitingLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Stage.h"
#include "core/files/ZUNEncryptDataWriter.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/companions/DressUp.h"
#include "save/companions/Mewkin.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

namespace Data::User {
namespace {

using Id = Item::Id;
using BoosterId = Item::BoosterId;

struct ItemTest : GameTest {
    static constexpr int64_t Now = 1'750'000'000; // 15:06:40 UTC

    ItemTest() { DateTimeUtil::SetServerTime(Now); }
    static const SectionFile& File() { return *SectionFile::Find(UserData::IMPORTANTSAVES::ITEM); }
    static void Pass(double seconds) { Time::PassRealSeconds(seconds); }

    const Shared<UserData> Save = UserData::Instance();
    // Refers to the item section as it was when the test began. After a Load the section has to be
    // fetched again through Save->mItem.
    Item& Mine = *Save->mItem;
};

// --- The record

TEST_F(ItemTest, BeginsWithLivesTicketsAndClothes) {
    for (const auto& [id, count] : {std::pair(1, 0), {2, 0}, {3, 5}, {5, 0}, {9, 5}, {100000, 1}, {181003, 1}, {22, 0}})
        EXPECT_EQ(Mine.GetItemInventry(id), count) << id;
    // The five lives reported for id 3 come from the life fields; the inventory has no entry for
    // them.
    EXPECT_FALSE(Mine.mItemInventry.Contains(3));
}

TEST_F(ItemTest, IsStoredWithItsCurrencies) {
    Mine.AddFreeJewel(7);
    Mine.AddTicket(-2);
    Mine.AddPaidJewel(30, 36);
    Mine.AddFreeLimitedBooster(10101, 2, Now + 5, Now);
    Mine.AddInfinityBoosterTime(10101, 60);
    Mine.AddNoticeMirelBuildingList(80010, true);
    const Bytes bytes = MessagePack::Write(Mine);
    // Pins the start of the stored form. Adding or removing a field changes the count at the
    // front, and moving the first field changes the name after it.
    EXPECT_EQ(ByteView(bytes).View().substr(0, 25), std::string_view("\xDE\x00\x26\xB4mIsInfinityLifeState\xC2", 25));

    // Packing and unpacking go through the section's file format, not just MessagePack, and must
    // bring back equal fields.
    const auto back = File().Unpack(File().Pack(Mine)).As<Item>();
    EXPECT_TRUE(EqualFields(*back, Mine));
    // Jewels are the sum of 7 free and 30 paid ones. Tickets started at 5 and lost 2.
    EXPECT_EQ(back->Jewel(), 37);
    EXPECT_EQ(back->Ticket(), 3);
    EXPECT_EQ(back->mItemInventry[2], 7);
    // Only booster time was added, so the separate period for lives must still be marked as not
    // running.
    EXPECT_EQ(back->mInfilintyLifeStartDate, Item::NotRunning);
    EXPECT_TRUE(back->IsNotice(80010));
}

TEST_F(ItemTest, CompletesWhatAnOldFileLacks) {
    // An old save with ten subscription tickets. All other fields are missing, and the version is 0.
    const auto old = File().Unpack(std::string_view("\x81\xADmItemInventry\x81\x0A\x0A", 18)).As<Item>();
    EXPECT_EQ(old->Ticket(), 0);
    EXPECT_TRUE(old->mItemInventry.Contains(9));
    // The ten tickets had no purchase record, so one is made for them with a unit price of 4.99 /
    // 2500.
    ASSERT_EQ(old->mPaidVipTicketList.Count(), 1);
    EXPECT_EQ(old->mPaidVipTicketList[0].mNum, 10);
    EXPECT_FLOAT_EQ(old->mPaidVipTicketList[0].mUnitPrice, 4.99f / 2500);
    EXPECT_EQ(old->GetItemInventry(181002), 1);
    // Adding time must work although the old file had no field for it.
    old->AddInfinityBoosterTime(11003, 900);
    EXPECT_EQ(old->GetInfinityBoosterRemineSec(11003), 900);
}

TEST_F(ItemTest, BringsTheStickToThoseWhoMissedIt) {
    for (const int32_t stage : {1001022, 1001023}) {
        Save->Load(true);
        Save->mPlayer->mCurrentStageID = stage;
        Save->SaveAll();
        // Saving runs on workers. They must be finished before the old file is written below, or
        // they could overwrite it.
        FinishWorkers();
        Item old;
        old.version = 1000;
        ZUNEncryptDataWriter writer("Save/d1010.dat");
        writer.WriteAll(MessagePack::Write(old));
        writer.Close();
        // Reading the section alone doesn't grant the stick. It arrives with the full Load, where
        // the player's stage is available too, and the grant is logged once.
        EXPECT_EQ(File().Read().As<Item>()->GetItemNum(140022), 0) << "a copy";
        Save->Load(false);
        EXPECT_EQ(Save->mItem->HasDressUpItem(140022), stage == 1001023);
        EXPECT_EQ(WaitingLogs("item_get_other", "item_id").Count(), stage == 1001023);
    }
}

// --- Grants

TEST_F(ItemTest, GivesWhatAnIdStandsFor) {
    Save->mPlayer->HonorRewardApiRequestFlg = false;
    constexpr struct {
        int32_t Item, Num, Expected;
    } Cases[] = {
        {1, 100, 0}, // paid jewels can only be bought
        {2, 100, 100}, {3, 3, 8},     {4, 6, 6},      {5, 9, 9},     {9, 1, 6},     {10, 2, 2},
        {13, 2, 2},    {22, 3, 3},    {22, 2, 3},     {200, 1, 1},   {510, 3, 3},   {10001, 2, 2},
        {10101, 2, 2}, {10201, 2, 2}, {20005, 4, 1},  {30005, 4, 1}, {29999, 4, 4}, {60002, 1, 1},
        {70001, 4, 1}, {80001, 4, 1}, {100001, 4, 1}, {100, 2, 0},   {11305, 2, 0},
    };
    // AddItem returns the resulting count, and the rows share one record: lives go from 5 to 5 + 3
    // = 8, and id 22 stays at 3 when two more are added. Partners, designs and clothes are owned
    // once however many are given. Periods of unlimited use return 0 because they have no count.
    for (const auto& [item, num, expected] : Cases) EXPECT_EQ(Mine.AddItem(item, num, Now), expected) << item;
    EXPECT_TRUE(Save->mPlayer->HonorRewardApiRequestFlg);
    // The extra lives are kept apart, so the normal ones remain at their limit of 5.
    EXPECT_EQ(Mine.NormalLifeCount, 5);
    EXPECT_EQ(Mine.CumulativeFreeJewel(), 100);
    // Two units of 900 seconds each.
    EXPECT_EQ(Mine.GetInfinityLifeRemineSec(), 1800);
    // Id 10008 asks about the booster that the two units of 11305 extended, 7200 seconds each.
    EXPECT_EQ(Mine.GetInfinityBoosterRemineSec(10008), 14400);
    constexpr int64_t ChangeOfDay = 1'750'010'400;
    // Deadlines are counted from the next change of day, not from the moment of the grant: two
    // days for 10101 and four for 60002.
    EXPECT_EQ(Mine.GetDeadlineList(10101), List<int64_t>::OfSize(2, ChangeOfDay + 2 * 86400));
    EXPECT_EQ(Mine.GetDeadlineList(60002), List<int64_t>::OfSize(1, ChangeOfDay + 4 * 86400));
    EXPECT_EQ(Mine.mIslandMaterialGetPopupFlag[10], false) << "the first tickets are presented";

    EXPECT_EQ(Mine.GetItemNum(200007), 0);
    Mine.AddItem(200007, 1, Now);
    Mine.AddItem(300004, 1, Now);
    // The item id is 200000 plus the number of the companion, which is recorded in the Mewkin
    // section.
    EXPECT_TRUE(Save->mMewkin->IsPossesionMewkin(7));
    EXPECT_EQ(Mine.GetItemNum(300004), 1);
}

TEST_F(ItemTest, PutsMaterialBagsAmongThePresents) {
    // With the key returned as its own wording, the message below shows which text was asked for.
    TextHooks::GetWording = [](const Text& key) { return key; };
    // The result is 0 because the bags become a present and don't enter the inventory. AddItem has
    // stored that present by the time it returns, so it can be read from the file.
    EXPECT_EQ(Mine.AddItem(Id::MaterialBag, 2, Now), 0);
    const auto stored =
        SectionFile::Find(UserData::IMPORTANTSAVES::PRESENT)->Read().As<Present>()->PresentDataList.Last();
    EXPECT_EQ(stored->PresentID, "1000001");
    EXPECT_EQ(stored->MessageKO, "OPTIONMENU_MATERIAL_PRESENTTITLE");
    EXPECT_EQ(stored->ExpirationAt, Now + 3 * 86400);
    EXPECT_EQ(stored->ItemList[0].Num, 2);
    Save->mPresent->PresentIdForLoginBonus = 999'999;
    // The ids start over: with the counter at 999,999 the next is 2,000,000 and the one after it
    // 1,000,000.
    EXPECT_EQ(Save->mPresent->GetPresentIdForLoginBonus(), 2'000'000);
    EXPECT_EQ(Save->mPresent->GetPresentIdForLoginBonus(), 1'000'000);
}

TEST_F(ItemTest, TakesAwayNoMoreThanThereIs) {
    // The unit prices differ, so the purchases stay separate. Taking 70 uses up the first 50 and
    // 20 of the second, which leaves 30.
    Mine.AddPaidJewel(50, 1);
    Mine.AddPaidJewel(50, 10);
    Mine.AddInfinityLifeTime(1000);
    for (const int32_t id : {2, 10, 10101, 60001, 100001, 20005, 70001, 80001, 200007, 300004, 510, 11001})
        Mine.AddItem(id, 2, Now);
    // The partner and the helmet are in use when they are taken away, so the removal must put the
    // defaults 20001 and 110000 in their place.
    Save->mPlayer->SetUsePartnerID(20005);
    Save->mDressUp->HelmItemId = 100001;
    constexpr struct {
        int32_t Item, Num, Taken, Left;
    } Cases[] = {{1, 70, 70, 30},   {2, 5, 2, 0},      {3, 7, 5, 0},     {10, 1, 1, 1},     {100, 9, 2, 0},
                 {510, 3, 2, 0},    {10101, 1, 1, 1},  {10101, 5, 1, 0}, {11001, 1, 1, 0},  {20005, 2, 1, 0},
                 {60001, 3, 2, 0},  {70001, 1, 1, 0},  {80001, 1, 1, 0}, {100001, 1, 1, 0}, {100001, 1, 0, 0},
                 {200007, 1, 1, 0}, {300004, 1, 1, 0}, {5, 1, 0, 0},     {2, -5, 0, 0}};
    // The result is what was really taken, limited by what is there; a negative number takes
    // nothing. For periods a begun unit counts as a whole one: 1000 seconds are two units of id
    // 100.
    for (const auto& [item, num, taken, left] : Cases) {
        EXPECT_EQ(Mine.RemoveItem(item, num), taken) << item;
        EXPECT_EQ(Mine.GetItemNum(item), left) << item;
    }
    ASSERT_EQ(Mine.mPaidJewelList.Count(), 1) << "the oldest purchase went first";
    EXPECT_EQ(Mine.mPaidJewelList[0].mNum, 30);
    EXPECT_EQ(Mine.GetInfinityLifeRemineSec(), 0);
    // Two units made 1800 seconds, and one was taken away.
    EXPECT_EQ(Mine.GetInfinityBoosterRemineSec(11001), 900);
    EXPECT_EQ(Mine.GetEarliestItemDeadline(10101), Item::NoDeadline);
    EXPECT_EQ(Mine.OldestLifeUseTime, DateTimeUtil::Now()) << "lives come back";
    EXPECT_EQ(Save->mPlayer->mUsePartnerID, 20001);
    EXPECT_EQ(Save->mDressUp->HelmItemId, 110000);
    // A negative number must not grant the clothes either.
    Mine.AddItem(100002, -1, Now);
    EXPECT_FALSE(Mine.HasDressUpItem(100002));
}

TEST_F(ItemTest, TellsOfNewItemsOnce) {
    List<int32_t> got;
    // Both events write to one list, so the check also covers their order.
    for (auto* event : {&Mine.OnGetPartner, &Mine.OnGetIslandSelectBuilding})
        event->Append(Process, [&](int32_t id) { got.Add(id); });
    for (int i = 0; i < 2; ++i) Mine.AddPartner(20005);
    // This partner is accepted without an announcement, and the second 20005 isn't announced
    // again.
    Mine.AddPartner(30005);
    Mine.AddIslandSelectBuilding(70001, -1);
    Mine.AddIslandSelectBuilding(70001, 0);
    EXPECT_EQ(got, (List<int32_t>{20005, 70001}));
}

TEST_F(ItemTest, TellsWhatANewPlayerBeginsWith) {
    // An entry with a count of 0 is nothing to report, so 22 is absent from the log.
    Mine.PutItemInventry(22, 0);
    Mine.OnInitialAcquisition();
    EXPECT_EQ(WaitingLogs("item_get_other", "item_id"),
              (List<int32_t>{100000, 110000, 120000, 130000, 140000, 170000, 150000, 160000}));
}

TEST_F(ItemTest, HasAdditionalMovesOnlyWhereTheyHelp) {
    EXPECT_FALSE(Mine.IsEnableAddMoveItem());
    Mine.AddAddMoveItem(1);
    EXPECT_TRUE(Mine.IsEnableAddMoveItem());
    // The same item is still owned, but it can't be used in a stage of this type.
    GetStageContext().mEventType = Define::Stage::EventType::BeginnerEvent;
    EXPECT_FALSE(Mine.IsEnableAddMoveItem());
    Mine.AddAddMoveItem(-1);
    EXPECT_EQ(Mine.GetItemNum(22), 0);
}

// --- Lives

TEST_F(ItemTest, SpendsLivesAboveTheLimitFirst) {
    Mine.AddLifeCount(2);
    // The two lives above the limit go first. As five normal ones remain, no recovery time starts.
    Mine.SubLifeCount(1);
    EXPECT_EQ(Mine.LifeCount(), 6);
    EXPECT_EQ(Mine.OldestLifeUseTime, DateTime::UnixEpoch);
    EXPECT_EQ(Mine.GetFullRecoverDateTime(), DateTime::UnixEpoch);
    // Takes the last extra life and one normal one. Falling below five starts the recovery at this
    // moment.
    Mine.SubLifeCount(2);
    EXPECT_EQ(Mine.NormalLifeCount, 4);
    const DateTime start = DateTimeUtil::Now();
    EXPECT_EQ(Mine.OldestLifeUseTime, start);
    Pass(600);
    Mine.SubLifeCount(1);
    // Losing another life doesn't restart the clock: 600 of 1800 seconds have passed, so 1200
    // remain. Two missing lives need 3600 seconds from the original start.
    EXPECT_EQ(Mine.GetLifeRecoverSec(), 1200);
    EXPECT_EQ(Mine.GetFullRecoverDateTime(), start.AddSeconds(3600));
    Mine.SubLifeCount(9);
    EXPECT_EQ(Mine.LifeCount(), 0);
    // The sum of normal and extra lives stops at the largest int32_t, where a plain addition would
    // overflow.
    Mine.AddLifeCount(std::numeric_limits<int32_t>::max());
    Mine.AddLifeCount(std::numeric_limits<int32_t>::max());
    EXPECT_EQ(Mine.LifeCount(), std::numeric_limits<int32_t>::max());
}

TEST_F(ItemTest, GetsLivesBack) {
    constexpr struct {
        double Seconds;
        int32_t Lives;
        int64_t Start;
    } Cases[] = {{1798, 1, 0}, {1799.5, 2, 1800}, {4 * 3600, 5, 4 * 3600}, {4 * 3600 + 1700, 5, 4 * 3600}};
    for (const auto& [seconds, lives, start] : Cases) {
        Mine.NormalLifeCount = 1;
        const DateTime begin = Mine.OldestLifeUseTime = DateTimeUtil::Now().AddSeconds(-seconds);
        Mine.UpdateLifeCount();
        EXPECT_EQ(Mine.NormalLifeCount, lives) << seconds;
        EXPECT_EQ(Mine.OldestLifeUseTime, begin.AddSeconds(static_cast<double>(start))) << seconds;
    }
    // UpdateLifeCount also stores the section, so the file already has the recovered lives.
    EXPECT_EQ(File().Read().As<Item>()->NormalLifeCount, 5);
    Mine.NormalLifeCount = 0;
    // A default date lies so far back that the lives are full at the next update.
    Mine.OldestLifeUseTime = DateTime(); // as in a file without this field
    Mine.UpdateLifeCount();
    EXPECT_TRUE(Mine.IsNormalLifeFull());
}

// --- Unlimited use for a while

TEST_F(ItemTest, AddsUpTimesWithoutEnd) {
    Mine.AddItem(Id::infiniteLife_15, 1, Now);
    EXPECT_TRUE(Mine.mIsInfinityLifeState);
    const DateTime start = Mine.mInfilintyLifeStartDate;
    Pass(300);
    // The play time left is set by hand to match the 600 seconds remaining after the first 300 of
    // 900.
    Mine.mInfilintyLifeReminingPlayTime = 600;
    Mine.AddInfinityLifeTime(900);
    EXPECT_EQ(Mine.GetInfinityLifeRemineSec(), 1500);
    Pass(3600);
    EXPECT_FALSE(Mine.IsInfinityLifeEnable());
    // A period that has lapsed leaves nothing to add to, so exactly the new 900 seconds count.
    Mine.AddInfinityLifeTime(900);
    EXPECT_EQ(Mine.GetInfinityLifeRemineSec(), 900);
    EXPECT_EQ(Mine.mInfilintyLifeStartDate, start);
    // Measured from the first start to the new end: 300 + 3600 + 900. The start date isn't moved
    // by later additions.
    EXPECT_EQ(Mine.GetInfinityHeartEffectTime(), 4800);
    Mine.ClearInfinityLifeTime();
    EXPECT_FALSE(Mine.IsInfinityLifeEnable());
    // Clearing ends the period but leaves the state flag on.
    EXPECT_TRUE(Mine.mIsInfinityLifeState);
    Mine.AddInfinityLifeTime(-50);
    EXPECT_EQ(Mine.GetInfinityLifeRemineSec(), 0);
}

TEST_F(ItemTest, PlaysTimesWithoutEndAway) {
    Mine.AddInfinityLifeTime(1000);
    const DateTime now = DateTimeUtil::Now();
    // The remaining time is the smaller of two limits, the time until the expiry date and the play
    // time left. With 1000 seconds of play left, an expiry 1100 seconds ahead gives 1000.
    for (const auto& [ahead, expected] : {std::pair(900, 900), {1100, 1000}}) {
        Mine.mInfilintyLifeExpireDate = now.AddSeconds(ahead);
        EXPECT_EQ(Mine.GetInfinityLifeRemineSec(), expected);
    }
    Pass(1100);
    Mine.UpdateInfinityLifeReminingPlayTime();
    EXPECT_EQ(Mine.GetInfinityLifeRemineSec(), 0);
}

TEST_F(ItemTest, KnowsWhichBoosterATimeIsFor) {
    constexpr struct {
        int32_t Item, Period;
    } Cases[] = {{10107, 11004}, {10210, 0}, {10004, 0}, {11305, 11005}, {11808, 11008}, {11009, 0}, {100, 0}, {3, 0}};
    for (const auto& [item, period] : Cases) {
        EXPECT_EQ(Mine.GetInfinityBoosterId(item), period) << item;
        Mine.AddInfinityBoosterTime(item, 300);
        EXPECT_EQ(Mine.IsInfinityBoosterEnable(item), period != 0) << item;
    }
    EXPECT_TRUE(Mine.IsInfinityBoosterEnableFromBoosterId(BoosterId::BoosterPointCrush));
    EXPECT_FALSE(Mine.IsInfinityBoosterEnableFromBoosterId(BoosterId::BoosterMissile));
    // For this id one unit stands for 60 seconds.
    EXPECT_EQ(Mine.GetInfinityBoosterTime(11708, 3), 180);
}

// --- Jewels and tickets

TEST_F(ItemTest, SpendsFreeJewelsFirst) {
    Mine.AddFreeJewel(10);
    Mine.AddPaidJewel(50, 1);
    Mine.AddPaidJewel(50, 1);
    Mine.AddPaidJewel(100, 1);
    // Purchases with the same unit price are merged: twice 50 for 1 becomes 100 at 0.02. The
    // third, 100 for 1, costs 0.01 each and stays apart.
    ASSERT_EQ(Mine.mPaidJewelList.Count(), 2);
    List<int32_t> told;
    Mine.OnJewelChanged.Append(Process, [&](int32_t jewels) { told.Add(jewels); });

    const Item::JewelConsumeInfo free = Mine.SubJewel(5);
    EXPECT_EQ(free.mDetail, "[]");
    // Uses the 5 free jewels left, then 120 paid ones in order of purchase: 100 * 0.02 + 20 * 0.01
    // = 2.2.
    const Item::JewelConsumeInfo spent = Mine.SubJewel(125);
    EXPECT_EQ(spent.mFree, 5);
    EXPECT_EQ(spent.mPaid, 120);
    EXPECT_FLOAT_EQ(spent.mValue, 2.2f);
    EXPECT_EQ(spent.mDetail, R"([{"cost":0.020000,"value":100},{"cost":0.010000,"value":20}])");
    EXPECT_EQ(Mine.GetPaidJewelDetail(), R"([{"cost":0.010000,"value":80}])");
    // Asking for more than the 80 left or for a negative number throws before anything is taken,
    // so the total and the list of announcements stay as they were.
    EXPECT_THROW(Mine.SubJewel(81), Error);
    EXPECT_THROW(Mine.SubJewel(-1), Error);
    EXPECT_THROW(Mine.AddPaidJewel(0, 1), Error);
    EXPECT_EQ(told, (List<int32_t>{205, 80}));
    EXPECT_EQ(Mine.Jewel(), 80);

    Mine.AddVipTicket(3);
    EXPECT_EQ(Mine.SubVipTicket(2).mDetail, "[]") << "nobody bought them";
    EXPECT_EQ(Mine.AllVipTicket(), 1);
}

TEST_F(ItemTest, FillsTicketsUpOnceADay) {
    Mine.AddTicket(-2);
    EXPECT_EQ(Mine.GetTicketRecoverSec2(), 10400);
    // The second call on the same day must do nothing; a second entry of 5 in the log would give
    // it away.
    for (int i = 0; i < 2; ++i) Mine.RecoverTicket();
    EXPECT_EQ(Mine.Ticket(), 5);
    EXPECT_EQ(Mine.NextTicketRecoverTime, DateTime(2025, 6, 15, 18, 0, 0));
    // Seven tickets are above the daily five. The next refill leaves them alone, yet it is logged.
    Mine.AddTicket(2);
    Pass(10400);
    Mine.RecoverTicket();
    EXPECT_EQ(Mine.Ticket(), 7);
    EXPECT_EQ(WaitingLogs("subquest_reset", "num_before"), (List<int32_t>{3, 7}));
}

// --- Boosters and deadlines

TEST_F(ItemTest, SpendsBoostersThatEndFirst) {
    Mine.AddFreeLimitedBooster(10101, 2, Now + 100, Now);
    Mine.AddFreeBooster(10201, 1, Now);
    Mine.AddPaidBooster(10001, 5, Now);
    EXPECT_EQ(Mine.GetBooster(BoosterId::BoosterMissile), 8);
    // The limited units go first because they have a deadline, here in 100 seconds.
    EXPECT_EQ(Mine.UseBooster(BoosterId::BoosterMissile, 1), 10101);
    // Three units come from three ids: the last 10101, the single 10201 and one of 10001. The
    // result is the last id used.
    EXPECT_EQ(Mine.UseBooster(BoosterId::BoosterMissile, 3), 10001);
    EXPECT_EQ(Mine.GetBoosterItemId(BoosterId::BoosterMissile), 10001);
    EXPECT_EQ(Mine.GetItemNum(10001), 4);
    // Six times are asked for but four units are left, so the rest is filled with 0.
    EXPECT_EQ(Mine.GetItemGetTime(10001, 6), (List<int64_t>{Now, Now, Now, Now, 0, 0}));
    EXPECT_TRUE(Mine.GetDeadlineList(10101).IsEmpty());
    // The two spent units of 10101 leave a record each; units without a deadline leave none.
    EXPECT_EQ(Mine.mDeadlineItemRecList.Count(), 2);
    EXPECT_EQ(Mine.mDeadlineItemRecList[0].mType, Item::DeadlineItemRecord::Type::Used);
}

TEST_F(ItemTest, TakesAwayWhatHasEnded) {
    Mine.AddFreeLimitedBooster(10107, 1, Now + 200, Now);
    Mine.AddFreeLimitedBooster(10107, 1, Now + 100, Now);
    Mine.AddFreeLimitedBooster(10104, 1, Now + 50, Now);
    // This adds a deadline without a unit, so its expiry must not push the count below 0.
    Mine.AddItemDeadline(60001, 1, Now); // an unknown unit
    EXPECT_EQ(Mine.GetEarliestItemDeadline(), Now + 100) << "nobody is reminded of some kinds";
    EXPECT_EQ(Mine.GetBoosterLimitNotificationTimes().Count(), 4);
    Pass(100);
    // A deadline equal to the current second has passed, so the 10107 that ends at Now + 100 goes
    // while the one at Now + 200 stays.
    EXPECT_EQ(Mine.CheckAllItemDeadline(), (Dict<int32_t, int32_t>{{10107, 1}, {10104, 1}, {60001, 1}}));
    EXPECT_EQ(Mine.GetItemNum(10107), 1);
    EXPECT_EQ(Mine.GetItemNum(60001), 0);
    // With NoDeadline as the time to compare with, the remaining unit ends as well. That makes
    // four records together with the three above.
    EXPECT_EQ(Mine.CheckItemDeadline(10107, Item::NoDeadline), 1);
    EXPECT_EQ(Mine.mDeadlineItemRecList.Count(), 4);
}

TEST_F(ItemTest, ForgetsOldDeadlines) {
    // Records are dropped by age on the way through the file: of these four, two come back.
    for (const int days : {12, 11, 3, 1}) Mine.mDeadlineItemRecList.Insert(0, {.mDate = Now - days * 86400});
    EXPECT_EQ(File().Unpack(File().Pack(Mine)).As<Item>()->mDeadlineItemRecList.Count(), 2);
}

TEST_F(ItemTest, ShowsHowSoonABoosterEnds) {
    using Display = Item::BOOSTER_TIMER_DISPLAY;
    constexpr struct {
        int32_t Hours;
        Display Shown;
    } Cases[] = {{-1, Display::TIMER1},
                 {24, Display::TIMER1},
                 {25, Display::TIMER2},
                 {48, Display::TIMER2},
                 {49, Display::TIMER_FULL}};
    // The limits belong to the shorter step: exactly 24 hours still shows TIMER1 and exactly 48
    // shows TIMER2. A deadline already past also shows TIMER1.
    for (const auto& [hours, shown] : Cases)
        EXPECT_EQ(Mine.GetItemDeadlineIconTimerStatus(Now + hours * 3600), shown) << hours;
    EXPECT_EQ(Mine.GetEarliestItemDeadlineIconTimerStatus(10101), Display::NONE);
}

TEST_F(ItemTest, KnowsWhenTheLastUnitsCame) {
    for (int i = 0; i < 51; ++i) Mine.AddPaidBooster(10001, 1, i);
    // One time is kept for each of the last 50 units. The 51st addition pushes out time 0, so the
    // oldest one left is 1.
    EXPECT_EQ(Mine.mItemGetTimeDict[10001].Count(), 50);
    EXPECT_EQ(Mine.GetItemGetTime(10001, 1), List<int64_t>{1});
}

// --- Materials and designs

struct ItemMaterialTest : ItemTest {
    // Prepares clothes priced in materials 510, 511 and 542, and buildings in several sections.
    // Both tables are initialised after their entries are complete, so the entries have to be
    // added first.
    ItemMaterialTest() {
        const auto clothes = GetTables().MyMewkinClothesMasterData = New<MyMewkinClothesData>();
        const auto list = New<MyMewkinClothesData::MyMewkinClothesList>();
        for (const auto& [item, material] : {std::pair(130010, 510), {130011, 511}, {130012, 542}}) {
            const auto info = New<MyMewkinClothesData::MyMewkinClothesInfo>();
            info->itemid = item;
            info->currencytype = material;
            info->price = 3;
            list->mymewkinclothesinfolist.Add(info);
        }
        clothes->mymewkinclotheslist.Add(list);
        clothes->Initialize();

        const auto buildings = GetTables().IslandSelectBuildingMasterData = New<IslandSelectBuildingData>();
        for (const auto& [item, section, material] :
             {std::tuple(70001, 4, 520), {70002, 5, 521}, {70003, 4, 532}, {80001, 30007, -1}, {80002, 30007, -1}}) {
            const auto info = buildings->data.Add(item, New<IslandSelectBuildingData::IslandSelectBuildingInfo>());
            info->id = item;
            info->sectionid = section;
            info->costtype = material;
        }
        buildings->Init();
    }
};

TEST_F(ItemMaterialTest, PresentsMaterialsOnce) {
    List<int32_t> told;
    Mine.OnGetIslandMaterial.Append(Process, [&](int32_t id, bool) { told.Add(id); });
    Mine.AddDressLineupNotified = true; // left over from other clothes
    // The repeated 510 is added to the count but not announced again. Its first arrival marks
    // clothes 130010, which cost this material, and asks for a new notice in place of the old one.
    for (const int32_t id : {510, 510, 512}) Mine.AddIslandMaterialItem(id, 3, true);
    EXPECT_EQ(Mine.GetItemNum(510), 6);
    EXPECT_EQ(told, List<int32_t>{510}) << "the other one buys no clothes";
    EXPECT_TRUE(Mine.AddDressLineupNoticeRequest && !Mine.AddDressLineupNotified);
    EXPECT_TRUE(Save->mDressUp->IsNotice(130010));
    EXPECT_EQ(Mine.GetNotShowNewIslandMaterialItemList(), (List<int32_t>{510, 512}));
    Mine.SetShowNewIslandMaterialItem(510, true, true);
    Mine.SetShowNewIslandMaterialItem(10, true, true);
    // The second call for 10 doesn't take back the first, as its flag is still set at the end.
    Mine.SetShowNewIslandMaterialItem(10, true, false);
    EXPECT_EQ(Mine.GetNotShowNewIslandMaterialItemList(), List<int32_t>{512});
    EXPECT_TRUE(Mine.mIslandMaterialGetPopupFlag[10]);
}

TEST_F(ItemMaterialTest, MarksNewDesignsUntilTheyAreLookedAt) {
    // The buildings share section 30007, which the log reports as 7, and the repeated id adds no
    // further entry.
    for (const int32_t id : {80001, 80002, 80002}) Mine.AddMirelSelectBuilding(id, 1, true);
    EXPECT_EQ(WaitingLogs("build_attention", "section_sub_id"), List<int32_t>{7}) << "told once for a section";
    EXPECT_TRUE(Save->mPlayer->IslandTutorialFlag.IsOn(46));
    // The building is already marked, so the result is false.
    EXPECT_FALSE(Mine.AddNoticeMirelBuildingList(80001, true));
    EXPECT_TRUE(Mine.ChangeNotice(80001));
    EXPECT_FALSE(Mine.IsNotice(80001));
    // The section stays marked while 80002 hasn't been looked at; clearing that one too leaves no
    // notice anywhere.
    EXPECT_TRUE(Mine.IsNoticeSection(80001));
    Mine.ChangeNotice(80002);
    EXPECT_FALSE(Mine.CheckNoticeAll());
    Mine.AddNoticeMirelBuildingList(80009, true); // a building that the island doesn't have
    EXPECT_FALSE(Mine.ChangeNotice(80009));
}

} // namespace
} // namespace Data::User
