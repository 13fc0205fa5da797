/*
 * Checks the rules of a race against one rival, without any screen. RaceDuel keeps its progress in
 * the save: Match finds the rival, Refresh sends queued wins and then fetches the scores, Result
 * judges them, and Finish tells the server and pays the prize. Most tests make new RaceDuel
 * objects on the same save, as if the game had been started again. Counting the web calls shows
 * which steps really asked the server.
 */
#include "events/race/RaceDuel.h"

#include "core/DateTimeUtil.h"
#include "design/events/CompetitionData.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/WriteCut.h"
#include "engine/text/Format.h"
#include "events/race/RaceTest.h"
#include "save/items/Item.h"
#include "server/records/ContestRecords.h"

namespace {

using Goal = Define::RaceGoalType;
using Seen = Data::User::IEventSave::FlagBit;

struct RaceDuelTest : RaceTest {
    // Counts the requests whose address contains the path, since the test began or the calls were
    // last cleared.
    int Heard(const char* path) const {
        int count = 0;
        for (const WebCall& call : Web.Calls()) count += call.Address.Contains(path);
        return count;
    }
    // Sets the scores in the server's response. If the rival's is negative, the rival has left.
    void Score(int32_t mine, int32_t others) {
        // The comma belongs to the rival's text, so the list stays valid JSON when the rival is
        // left out. Doubled braces stand for single ones in Format.
        const Text rival = Format(R"(, {{"FriendID": "rival10tk__", "Score": {0}}})", others);
        Web.On("/competition-race/ranking?",
               {.Body = Format(R"({{"RankingCount": 3, "RankingRecords": [{{"FriendID": "me", "Score": {0}}}{1}],
                   "CompetitionRankingRewards": [{{"Rank": 1, "ItemSet": [{{"ItemID": 5, "ItemNum": 40}}]}},
                                                 {{"Rank": 2, "ItemSet": [{{"ItemID": 5, "ItemNum": 10}}]}}]}})",
                               mine, others < 0 ? Text("") : rival)
                            .Str()});
    }
};

TEST_F(RaceDuelTest, KnowsWhoHasWon) {
    // The goal is 1000 points, and the player's score is looked at first: 1000 to 1200 is a win,
    // and the rival is shown with 999 so that the picture fits. When the rival wins, 1200 is cut
    // to 1000. If nobody reaches the goal in time it is a draw, also when the rival has left.
    const struct {
        int32_t Mine, Others;
        bool IsOver;
        Goal Result;
        int32_t RivalShown;
    } cases[] = {
        {1000, 1200, false, Goal::Win, 999},  {900, 1000, false, Goal::Lose, 1000},
        {900, 1200, false, Goal::Lose, 1000}, {500, 999, false, Goal::Running, 999},
        {500, 999, true, Goal::Draw, 999},    {0, -1, false, Goal::ByeWin, 0},
        {0, -1, true, Goal::Draw, 0},
    };
    for (const auto& each : cases) {
        // Clears the race of the row before, so that Match starts a new one. EndIn then sets the
        // time again, since an earlier row may have ended the event.
        Reached->RaceFinish();
        EndIn(each.IsOver ? -5 : 5000);
        RaceDuel duel(Reached);
        ASSERT_TRUE(Complete(duel.Match()));
        Score(each.Mine, each.Others);
        ASSERT_TRUE(Complete(duel.Refresh()));
        EXPECT_EQ(duel.Result(), each.Result) << each.Mine << " to " << each.Others;
        EXPECT_EQ(duel.RivalScore(), each.RivalShown);
    }
}

// Otherwise, the player could lose a race they have won, and start the next one with its points.
TEST_F(RaceDuelTest, TellsTheServerOfEachWinBeforeItAsksForTheScores) {
    ASSERT_TRUE(Complete(RaceDuel(Reached).Match()));
    Reached->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = "s", .RankingID = "1", .Score = 700});
    Score(1000, 10);
    // Forgets the requests of Match, so that the two counted below are those of Refresh.
    Web.ClearCalls();
    EXPECT_TRUE(Complete(RaceDuel(Reached).Refresh()));
    EXPECT_TRUE(Reached->CompetitionPuzzleFinishRequestList.IsEmpty());
    ASSERT_EQ(Web.Calls().Count(), 2);
    // The win goes out first, and the request for the scores follows. The other way round, the
    // scores would lack these 700 points.
    EXPECT_TRUE(Web.Calls()[0].Address.Contains("/competition-race/puzzle/finish"));
}

// Each step is saved, so that an interrupted race continues with the same rival.
TEST_F(RaceDuelTest, MeetsItsRivalOnceAndFinishesOnce) {
    ASSERT_TRUE(Complete(RaceDuel(Reached).Match()));
    // The second object finds the rival in the save, so the server is asked only once.
    ASSERT_TRUE(Complete(RaceDuel(Reached).Match()));
    EXPECT_EQ(Heard("/matching"), 1);
    EXPECT_FALSE(RaceDuel(Reached).Rival()->Name.IsEmpty());

    const int32_t acorns = Data::UserData::Instance()->mItem->Acorn();
    Score(1000, 10);
    // Both objects learn of the win before either finishes. So the second one still holds a won
    // race when the first has closed it, and must notice in the save that there is nothing left to
    // pay.
    RaceDuel duel(Reached), again(Reached);
    ASSERT_TRUE(Complete(duel.Refresh()) && Complete(again.Refresh()));
    List<WinEntry> won;
    Web.On("/competition-race/ranking/finish", {.Status = 400, .Body = "{}"});
    // Without the server's consent nothing is paid, and the race stays open.
    EXPECT_FALSE(Complete(duel.Finish(won)));
    EXPECT_TRUE(Reached->Has(Seen::MatchingComplete)) << "the next opening tries again";
    EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns);
    Web.On("/competition-race/ranking/finish", {.Body = "{}"});
    EXPECT_TRUE(Complete(duel.Finish(won)));
    EXPECT_FALSE(Complete(again.Finish(won)));
    EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns + 40);
    EXPECT_FALSE(Reached->Has(Seen::MatchingComplete)) << "the next race may come";
    // The object keeps its rival after the save has let go of the race, because the screen still
    // shows them.
    EXPECT_EQ(duel.Rival()->FriendID, "rival10tk__") << "still to be seen";
}

// Interrupts the game at each change of a file. Either both the prize and the end of the race are saved, or neither.
TEST_F(RaceDuelTest, NeitherLosesNorRepeatsThePrize) {
    // Asks for the instance each time, because it is deleted and loaded anew in each round.
    const auto save = [] { return Data::UserData::Instance(); };
    Score(1000, 10);
    bool isWhole = false;
    // Each round lets the cut come one change later, until a round ends without reaching it. Then
    // every point of interruption has been tried, however many files Finish writes.
    for (int32_t changes = 0; !isWhole; ++changes) {
        SCOPED_TRACE(changes);
        RaceDuel duel(Reached);
        ASSERT_TRUE(Complete(duel.Match()) && Complete(duel.Refresh()));
        save()->SaveAll();
        // Waits for the writes of SaveAll, or they would count as changes made by Finish.
        FinishWorkers();
        const int32_t acorns = save()->mItem->Acorn();
        {
            // Lives only in this block, so that the game can read and write its files normally
            // afterwards.
            const WriteCut cut(changes);
            List<WinEntry> won;
            const auto finishing = StartProcessTask(duel.Finish(won));
            RunUntil([&] { return !finishing.IsRunning(); });
            // Files are also written by the workers, so WasReached gives the final answer only
            // when they are done.
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        // Throws away what is in memory, so that only what reached the files counts, as after a
        // crash.
        Data::UserData::DeleteInstance();
        save()->Load(false);
        // The old pointer belongs to the deleted data, so the save has to be fetched again.
        Reached = ScheduleManager::Instance()->mCurrentSave_GrunbelRace();
        // A race that is no longer open must have paid its 40 acorns, and one that is still open
        // must have paid nothing. In the second case the next round goes on with the same race.
        const bool isOver = !Reached->Has(Seen::MatchingComplete);
        EXPECT_EQ(save()->mItem->Acorn(), acorns + (isOver ? 40 : 0));
    }
    ExpectError("Interrupted system call");
}

TEST_F(RaceDuelTest, WaitsForTheNextDayWhenThereAreNoMoreRaces) {
    Web.On("/competition-race/ranking/matching", {.Status = 400, .Body = R"({"Code": 46, "Message": "enough"})"});
    RaceDuel duel(Reached);
    EXPECT_FALSE(Complete(duel.Match()));
    // The refusal is kept in the save, so the second try fails without a request.
    EXPECT_FALSE(Complete(duel.Match()));
    EXPECT_EQ(Heard("/matching"), 1);
    EXPECT_FALSE(Reached->HasRaceToday()) << "or the home would ask again and again";
    // Moves the saved day of the refusal to yesterday, which stands for the start of a new day.
    // Then the server is asked again.
    Reached->SetDayMachingLimit(DateTimeUtil::Now().AddDays(-1));
    EXPECT_FALSE(Complete(duel.Match()));
    EXPECT_EQ(Heard("/matching"), 2);
}

TEST_F(RaceDuelTest, KeepsTheRaceWhenAnAnswerTellsNothing) {
    ASSERT_TRUE(Complete(RaceDuel(Reached).Match()));
    // The request succeeds but has no records. Refresh must report a failure and not take the
    // empty answer for a rival who has left.
    Web.On("/competition-race/ranking?", {.Body = "{}"});
    Reached->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = "s", .RankingID = "1", .Score = 700});
    EXPECT_FALSE(Complete(RaceDuel(Reached).Refresh()));
    EXPECT_EQ(Reached->CompetitionRankingMatchingUsersList.Count(), 2);
    // The server has taken the win, so it must not be sent again, even though the scores are
    // missing.
    EXPECT_TRUE(Reached->CompetitionPuzzleFinishRequestList.IsEmpty());
    EXPECT_TRUE(Reached->HasScored("me")) << "otherwise the result wouldn't open by itself";
}

} // namespace
