/*
 * Plays a popularity vote against prepared server answers and checks the order of the candidates,
 * the counting of votes and what becomes of the tickets. Each test starts with the event running,
 * three tickets in the save and the network reachable. Some tests press their way through the
 * popups, others call Ballot directly. Both ways change the same save, so the tests read the votes
 * from Reached and the tickets from the player's items.
 */
#include "core/define/Schedule.h"
#include "design/events/EventPopularityVoteData.h"
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
#include "events/vote/Ballot.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/items/Item.h"
#include "server/ApiRequest.h"
#include "ui/buttons/TavroButton.h"

namespace {

using namespace tavro_App_API;

struct VoteTest : EventTest<&ScheduleManager::mCurrentSchedule_PopularityVote,
                            &ScheduleManager::mCurrentSchedule_PopularityVoteData> {
    VoteTest() {
        Begin("PopularityVote", "EventPopularityVoteData00001");
        // Must be set before Hold is called, since Hold and Tickets read the ID of the ticket item
        // from it.
        Design = ScheduleManager::Instance()->mCurrentSchedule_PopularityVoteData;
        Reached = ScheduleManager::Instance()->mCurrentSave_PopularityVote();
        Hold(3);
        Device::Get().FixedReachability = Network::Local;
        Web.On("/", {.Body = "{}"});
    }
    // Sets the number of tickets instead of adding to it: with 3 in the save, Hold(2) adds -1.
    void Hold(int32_t tickets) const {
        Items().AddItem(Design->BaseData->VoteItemID, tickets - Tickets(), DateTimeUtil::NowSeconds());
    }
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    int32_t Tickets() const { return Items().GetItemNum(Design->BaseData->VoteItemID); }
    Text TextOf(const char* label) const { return FindObject<Label>(label)->GetText(); }
    void WaitFor(const char* address) {
        RunUntil([&] { return IsFront(address); });
    }
    // A popup that is in front but not yet playable doesn't count, so WaitFor goes on until it is.
    bool IsFront(const char* address) const {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        return front && front->Id() == address && front->IsPlayable();
    }

    Shared<EventPopularityVoteData> Design;
    Shared<Data::User::PopularityVoteEventSave> Reached;
};

TEST_F(VoteTest, OrdersTheCandidatesAndLeavesOutWhoHasNoPlace) {
    using Row = EventPopularityVoteData::VotingItemModel;
    // The last number is the place. 40 and 60 both want place 7, so the earlier row keeps it, 60
    // is left out and 7 is reported as taken. Place 2 comes before place 7, which gives 50, 40.
    Design->VotingItemDataList = {New<Row>(Row{1, 40, 7}), New<Row>(Row{2, 50, 2}), New<Row>(Row{3, 60, 7})};
    const Ballot ballot(Design, Reached);
    EXPECT_EQ(ballot.Candidates(), (List<int32_t>{50, 40}));
    EXPECT_EQ(ballot.TakenPlaces(), List<int32_t>{7});
    EXPECT_EQ(ballot.Favourite(), 50);
    // Without votes, the first candidate is the favourite. A single vote is enough to change that.
    Reached->setVoteData(40, 1);
    EXPECT_EQ(ballot.Favourite(), 40);
}

TEST_F(VoteTest, CountsWhatThePlayerGives) {
    const auto left = Ask(Event().Show());
    EXPECT_EQ(TextOf("RemainTimeText"), "7 d");
    Press("Viewport/Contents/Poster");
    WaitFor("PomvelRankingVotePopup");
    Press("Card/Minus");
    EXPECT_EQ(TextOf("voteCountText"), "0");
    for (int i = 0; i < 5; ++i) {
        Press("Card/Plus");
        Frames(20);
    }
    EXPECT_EQ(TextOf("voteCountText"), "3") << "as many as there are tickets";
    // Takes a ticket away after three were chosen. The vote must go by what is left, so 2 are
    // counted and none remain.
    Hold(2);
    Press("voteButton");
    WaitFor("PomvelRankingSubmitPopup");
    const int32_t candidate = Design->VotingItemDataList[0]->ItemID;
    EXPECT_EQ(Reached->getVoteCount(candidate), 2);
    EXPECT_EQ(Tickets(), 0);
    Press("PomvelRankingSubmitPopup/Panel/Buttons/OK");
    WaitFor("PomvelRankingPopup");
    Frames(2);
    EXPECT_EQ(TextOf("Viewport/Contents/Poster/PointObject/PointText"), "2");
    Press("Challenge");
    RunUntil([&] { return !left.IsRunning(); });
    EXPECT_EQ(*left.Result(), GameEvent::Left::Plays);
}

// The tickets remain, so that the player can try again.
TEST_F(VoteTest, KeepsTheTicketsWhenTheServerRefuses) {
    Ballot ballot(Design, Reached);
    Web.On("/vote/single", {.Status = 400, .Body = "{}"});
    const auto refused = StartProcessTask(ballot.Give(1, 2));
    // Also stops at a popup, because the task may still be running while one is open.
    RunUntil([&] { return !refused.IsRunning() || Manager->CurrentPopup(); });
    EXPECT_EQ(Tickets(), 3);
    EXPECT_EQ(Reached->getVoteCount(1), 0);
}

// Without a response, the game can't know whether the vote was counted. So the tickets are spent, and the same vote is
// sent again later.
TEST_F(VoteTest, TellsAgainWhatHasNoAnswer) {
    Ballot first(Design, Reached);
    const auto lost = StartProcessTask(first.Give(1, 2));
    ApiRequest::RemoveAllConnection(); // the game is restarting
    RunUntil([&] { return !lost.IsRunning(); });
    EXPECT_EQ(*lost.Result(), 0);
    EXPECT_EQ(Tickets(), 1);
    Ballot ballot(Design, Reached);
    ASSERT_TRUE(ballot.HasLoose());
    // Asks for 3, but only 3 - 2 = 1 ticket is left, so the result is 1. The 2 votes that are sent
    // again for candidate 1 are not part of it.
    const auto next = StartProcessTask(ballot.Give(5, 3));
    RunUntil([&] { return !next.IsRunning(); });
    EXPECT_EQ(*next.Result(), 1);
    EXPECT_EQ(Reached->getVoteCount(1), 2);
    EXPECT_EQ(Reached->getVoteCount(5), 1);
    EXPECT_FALSE(ballot.HasLoose());
}

TEST_F(VoteTest, AsksForNoMoreVotesWhenItIsOver) {
    const auto shown = StartProcessTask(GameEvent::Find(GameEvent::Type::POPULARITY_VOTE)->Show());
    WaitFor("PomvelRankingPopup");
    const Ref<SceneObject> more = FindObject("PomvelRankingPopup/Frame/Challenge");
    Frames(2);
    EXPECT_TRUE(more->IsActive());
    // The event ends while the popup is open, so the button must go without the popup being shown
    // anew.
    EndIn(-5);
    Frames(2);
    EXPECT_FALSE(more->IsActive()) << "tickets are worth nothing";
}

TEST_F(VoteTest, SendsNothingWhenItIsOver) {
    Ballot ballot(Design, Reached);
    EndIn(-5);
    const auto late = StartProcessTask(ballot.Give(1, 2));
    RunUntil([&] { return !late.IsRunning(); });
    EXPECT_EQ(*late.Result(), 0);
    // A result of 0 isn't proof enough, since a vote that was sent but got no answer returns 0 as
    // well.
    for (const WebCall& call : Web.Calls()) EXPECT_FALSE(call.Address.Contains("/vote/")) << call.Address.Str();
}

} // namespace
