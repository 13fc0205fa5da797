/*
 * Tests the digging event through Ruins, which works on the event's design, its save and the
 * pickaxes among the player's items. Dig spends pickaxes, Accept merges a status from the server,
 * Finish hands out what friends have completed, and OpenStep, TakeHonor and End lead through the
 * later stages. One test plays eight days to check the balance of the design. The last one stands
 * apart and checks how SearchEventField spreads users over its places.
 */
#include "design/events/EventSearchEventData.h"
#include "events/EventTest.h"
#include "events/search/Ruins.h"
#include "events/search/SearchEventField.h"
#include "save/events/EventSearchEventSave.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"

using tavro_App_API::GetSearchEventStatusResponse;

namespace {

struct RuinsTest
    : EventTest<&ScheduleManager::mCurrentSchedule_SearchEvent, &ScheduleManager::mCurrentSchedule_SearchEventData> {
    static constexpr int32_t Small = 2; // a ruin with 100 points; each dig removes 5

    RuinsTest() {
        Begin("SearchEvent", "EventSearchEventData00001");
        Design = ScheduleManager::Instance()->mCurrentSchedule_SearchEventData;
        Reached = ScheduleManager::Instance()->mCurrentSave_SearchEvent();
        All = New<Ruins>(Design, Reached);
    }
    // Sets the number and doesn't add to it, so a test can start from a known stock at any point.
    void Have(int32_t pickaxes) { Items().SetSearchEventFreePickaxe(pickaxes); }
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    static GetSearchEventStatusResponse Answer(int32_t ruin, int32_t friends) {
        GetSearchEventStatusResponse answer;
        answer.Unexplored = {{.FriendDigCount = friends, .UnexploredID = ruin}};
        return answer;
    }
    // Marks the ruins directly, without digs or pickaxes, so nothing is found on the way.
    void FinishAll() {
        for (const auto& ruin : All->All()) ruin->isCompleted = true;
    }
    Shared<EventSearchEventData> Design;
    Shared<Data::User::EventSearchEventSave> Reached;
    Shared<Ruins> All;
};

TEST_F(RuinsTest, TakeNoMorePickaxesThanTheyNeed) {
    Have(10);
    // The ruin takes 100 / 5 = 20 digs. With 10 pickaxes the answer is limited by the stock;
    // afterwards 10 digs are left, and even 30 pickaxes give 10, so 20 remain.
    EXPECT_EQ(All->Needs(Small), 10);
    EXPECT_FALSE(All->Dig(Small, 10).IsDone);
    Have(30);
    ASSERT_EQ(All->Needs(Small), 10);
    const Ruins::Find find = All->Dig(Small, 10);
    EXPECT_TRUE(find.IsDone);
    EXPECT_FALSE(find.Held.IsEmpty());
    EXPECT_EQ(All->Pickaxes(), 20);
    EXPECT_EQ(All->Needs(Small), 0);
}

// A player who comes back after months may find the next event running.
TEST_F(RuinsTest, GoOnWithPickaxesThatThePlayerHasPaidFor) {
    const int32_t atStart = Design->BaseData->PickaxeStartCount;
    const auto last = New<Data::User::EventSearchEventSave>();
    // A save of the same type under another key stands for the player's last event. Begin looks at
    // its HasPaid flag to decide about the old pickaxes: without it the 7 are dropped, with it
    // they are added to the new start count.
    last->Type = Reached->Type;
    Data::UserData::Instance()->mEventSaves->mSaves.Put("last", last);
    Have(7);
    Event().Begin();
    EXPECT_EQ(All->Pickaxes(), atStart);
    last->Set(Data::User::IEventSave::FlagBit::HasPaid);
    // Begin has replaced the stock, so the 7 are set again for the paid case.
    Have(7);
    Event().Begin();
    EXPECT_EQ(All->Pickaxes(), atStart + 7);
}

// If the server loses what friends have dug, the player must keep it.
TEST_F(RuinsTest, KeepWhatFriendsHaveDug) {
    EXPECT_TRUE(All->Accept(Answer(Small, 60), 0));
    EXPECT_EQ(All->DoneByFriends(), List<int32_t>{Small});
    // A smaller count or a status that lacks the ruin is refused, and Told keeps the 60 to restore
    // it on the server.
    EXPECT_FALSE(All->Accept(Answer(Small, 59), 0));
    EXPECT_FALSE(All->Accept(GetSearchEventStatusResponse(), 0));
    EXPECT_EQ(All->Told().RestoreUnexploredSlice.First().FriendDigCount, 60);
    // The first Finish hands over the find and takes the ruin from the list of those done by
    // friends; a second one brings nothing.
    EXPECT_FALSE(All->Finish(Small).Held.IsEmpty());
    EXPECT_TRUE(All->Finish(Small).Held.IsEmpty()) << "it was empty";
    EXPECT_TRUE(All->DoneByFriends().IsEmpty());
}

// A status from the server may arrive at any time, even between a dig and its response.
TEST_F(RuinsTest, CountADigOnce) {
    Have(8);
    GetSearchEventStatusResponse told = Answer(Small, 0);
    told.Unexplored.First().SelfDigCount = 4;
    // The status already includes the 4 digs whose response comes next, so Dig must leave the
    // count at 4. The repeated status brings nothing new, and the following 4 digs are real ones:
    // 4 + 4 = 8.
    All->Accept(told, 0);
    All->Dig(Small, 4);
    EXPECT_EQ(All->Of(Small).SelfDigCount, 4);
    All->Accept(told, 0);
    All->Dig(Small, 4);
    EXPECT_EQ(All->Of(Small).SelfDigCount, 8);
}

TEST_F(RuinsTest, OpenStepByStepAndGiveTheirBellOnce) {
    // Belongs to the step after the first, so it is closed until OpenStep succeeds.
    const int32_t far = Design->StepRuinsIdDict[1].First();
    EXPECT_FALSE(All->IsOpen(far));
    EXPECT_TRUE(All->OpenStep());
    EXPECT_TRUE(All->IsOpen(far));
    EXPECT_FALSE(All->OpenStep());
    FinishAll();
    // The pickaxes left at the end go away with the honor.
    Have(3);
    EXPECT_EQ(All->TakeHonor().First().ItemId, Design->BaseData->HonorItemId);
    EXPECT_EQ(All->Pickaxes(), 0);
    EXPECT_TRUE(Reached->GotHonorItem);
}

TEST_F(RuinsTest, ChangePickaxesThatAreLeft) {
    Have(4);
    const int32_t before = Items().GetItemNum(Design->BaseData->PickaxeChangeItemID);
    EXPECT_EQ(All->End().Num, 4 * Design->BaseData->PickaxeChangeItemCount);
    // The second End finds no pickaxes, so the exchange below is credited once: 4 times the count
    // from the design.
    EXPECT_EQ(All->End().Num, 0);
    EXPECT_EQ(Items().GetItemNum(Design->BaseData->PickaxeChangeItemID),
              before + 4 * Design->BaseData->PickaxeChangeItemCount);
}

// An average player wins 15 stages a day and has five friends. They should complete the first step and most of the
// second.
TEST_F(RuinsTest, GiveAnOrdinaryPlayerTwoThirds) {
    constexpr int32_t Days = 8, Stages = 15, Friends = 5, DigsOfFriend = 5;
    int32_t all = 0, done = 0;
    for (int32_t day = 0; day < Days; ++day) {
        // Keeps what was left from the day before and adds one pickaxe for each stage won.
        Have(All->Pickaxes() + Stages);
        for (const auto& ruin : All->All()) {
            if (!All->IsOpen(ruin->Id) || ruin->isCompleted) continue;
            // Friends help where the player has dug before, with 5 * 5 = 25 digs for a ruin. Since
            // this comes before today's Dig, their help starts on a later day than the first own
            // dig. The maximum keeps a count that is already higher.
            ruin->FriendDigCount = std::max(ruin->FriendDigCount, ruin->SelfDigCount > 0 ? Friends * DigsOfFriend : 0);
            if (const int32_t use = All->Needs(ruin->Id)) All->Dig(ruin->Id, use);
        }
        // Ruins completed by friends must be finished before the percentage is read, or the step
        // might stay closed for another day.
        for (const int32_t ruin : All->DoneByFriends()) All->Finish(ruin);
        if (All->OfStep().Percent() == 100) All->OpenStep();
    }
    for (const auto& ruin : All->All()) {
        all += All->Row(ruin->Id).MaxHp;
        // Adds up points and not ruins, so a large ruin weighs more and a half-dug one counts in
        // part.
        done += All->Damage(ruin->Id);
    }
    EXPECT_GT(done * 100 / all, 55);
    EXPECT_LT(done * 100 / all, 80);
    RecordProperty("share", done * 100 / all);
}

TEST(SearchEventFieldTest, LeavesTheFirstPlaceToThePlayer) {
    using User = SearchEventField::User;
    List<User> users;
    for (const char* id : {"A", "B", "C", "D", "E", "F", "G"}) users.Add({.FriendID = id});
    // Another object than the C in the list, so the player has to be recognised by the FriendID.
    const User own{.FriendID = "C"};
    // Writes the six places as letters, with a dash for an empty one. The places hold pointers, so
    // users and own must outlive them.
    const auto ids = [](const auto& places) {
        Text all;
        for (const User* user : places) all = all.Str() + (user ? user->FriendID.Str() : "-");
        return all;
    };
    EXPECT_EQ(ids(SearchEventField::Place(1, users, 6, nullptr)), "FABCDE");
    // The player trades places with whoever stood first: F and C swap, the others stay, and C
    // doesn't appear twice.
    EXPECT_EQ(ids(SearchEventField::Place(1, users, 6, &own)), "CABFDE");
    // With a limit of 1 there is one user, A, besides the player, and four places stay empty.
    EXPECT_EQ(ids(SearchEventField::Place(2, users, 1, &own)), "C-A---");
    EXPECT_EQ(ids(SearchEventField::Place(3, List<User>::Empty(), 6, &own)), "C-----");
    // Cuts the list to A and B, so the player is no longer in it and must be added at the front.
    users.Resize(2);
    EXPECT_EQ(ids(SearchEventField::Place(5, users, 6, &own)), "CB---A") << "there is room for all";
}

} // namespace
