/*
 * Plays the screens of a race between the player and one rival, from the invitation to the prize.
 * A test usually invites first, which finds the rival, then sets the scores that the server will
 * report, and shows the race. Show returns a task that runs until the player leaves, so the tests
 * start it, wait for a popup or a button, press it and wait for the end of the task.
 * MatchingComplete in the save tells whether a race is still open.
 */
#include "design/events/CompetitionData.h"
#include "engine/ui/Label.h"
#include "events/race/GrunbelRaceCutinPopup.h"
#include "events/race/RaceDuel.h"
#include "events/race/RaceTest.h"
#include "puzzle/results/WinParamter.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

namespace {

using Seen = Data::User::IEventSave::FlagBit;

struct GrunbelRacePopupTest : RaceTest {
    GrunbelRacePopupTest() {
        Score(R"([{"FriendID": "me", "Score": 300}, {"FriendID": "rival10tk__", "Score": 200}])");
    }
    // Replaces the reply to the next request for the scores, so it also works while the screen is
    // open. The question mark in the address sets it apart from ranking/matching and
    // ranking/finish. Only rank 1 has a prize here, 40 acorns.
    void Score(const char* records) {
        Web.On("/competition-race/ranking?", {.Body = std::string(R"({"CompetitionRankingRewards": [
            {"Rank": 1, "ItemSet": [{"ItemID": 5, "ItemNum": 40}]}], "RankingRecords": )") +
                                                      records + "}"});
    }
    bool IsFront(const char* address) const {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        // The right popup in front isn't enough: a press has to wait until it is playable.
        return front && front->Id() == address && front->IsPlayable();
    }
    // Accepts the invitation and waits for its end. It needs an event that still runs and a race
    // before that is finished, since it expects a new race.
    void Invite() {
        const auto invited = Ask(Event().Invite());
        Press("GrunbelRaceStartPopup_00001/Panel/Buttons/Play");
        RunUntil([&] { return !invited.IsRunning(); });
        EXPECT_TRUE(*invited.Result());
    }
    static bool HasButton(const char* name) {
        // Asks for the whole hierarchy, because a button can be active itself and still be hidden
        // by its parent.
        return FindObject(std::string("GrunbelRacePopup_00001/Frame/") + name)->IsActiveInHierarchy();
    }
};

TEST_F(GrunbelRacePopupTest, LeadsFromTheInvitationOverTheStartToAStage) {
    Invite();
    const auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("GrunbelRacePopup_00001"); });
    // The button comes only after the start has been shown, so by then the start must be marked as
    // watched.
    RunUntil([] { return HasButton("PuzzlePlayButton"); });
    EXPECT_TRUE(Reached->Has(Seen::WatchedStartRace));
    Press("GrunbelRacePopup_00001/Frame/PuzzlePlayButton");
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_EQ(*shown.Result(), GameEvent::Left::Plays);
}

// The player gets the prize once, whether they skip the race or not.
TEST_F(GrunbelRacePopupTest, EndsWithAPrizeAlsoWhenAllIsSkipped) {
    for (const bool skips : {false, true}) {
        Invite();
        // Both have 1000 points, which reaches the goal. The player still counts as the winner.
        Score(R"([{"FriendID": "me", "Score": 1000}, {"FriendID": "rival10tk__", "Score": 1000}])");
        const int32_t acorns = Data::UserData::Instance()->mItem->Acorn();
        const auto shown = StartProcessTask(Event().Show());
        RunUntil([&] { return IsFront("GrunbelRacePopup_00001"); });
        if (skips) Press("GrunbelRacePopup_00001/Frame/Skip");
        RunUntil([] { return HasButton("GetRewardButton"); });
        // The acorns are there before the button is pressed, so leaving early costs nothing. The
        // same sum after closing shows that the button only presents the prize and doesn't pay it
        // again.
        EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns + 40);
        Press("GrunbelRacePopup_00001/Frame/GetRewardButton");
        RunUntil([&] { return IsFront("GetRewardPopup"); });
        Manager->CurrentPopup()->Close();
        RunUntil([&] { return !shown.IsRunning(); });
        EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns + 40);
    }
}

TEST_F(GrunbelRacePopupTest, EndsWithoutARivalAndWithoutAWinner) {
    // Without a rival in the records, the player wins by default while the event runs and first
    // gets a message about it. After the end nobody wins, so there is no message and only Close
    // remains. Both ways finish the race in the save.
    for (const bool isOver : {false, true}) {
        Invite();
        Score(R"([{"FriendID": "me", "Score": 300}])");
        // Comes after Invite, because no race starts once the event has ended.
        if (isOver) EndIn(-5);
        const auto shown = StartProcessTask(Event().Show());
        if (!isOver) {
            RunUntil([&] { return IsFront("CommonPopupMini"); });
            Manager->CurrentPopup()->Close();
        }
        RunUntil([&] { return HasButton(isOver ? "Close" : "GetRewardButton"); });
        EXPECT_FALSE(Reached->Has(Seen::MatchingComplete));
        Manager->CloseAll();
        RunUntil([&] { return !shown.IsRunning(); });
    }
    const auto late = StartProcessTask(Event().Invite());
    RunUntil([&] { return !late.IsRunning(); });
    EXPECT_FALSE(Reached->Has(Seen::MatchingComplete)) << "there is no time left for another race";
}

TEST_F(GrunbelRacePopupTest, TellsHowItEndsWhenTheTimeRunsOut) {
    Invite();
    const auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("GrunbelRacePopup_00001") && HasButton("PuzzlePlayButton"); });
    // The rival passes the player, 900 to 300, while the screen is already open. It has to notice
    // both this and the end by itself.
    Score(R"([{"FriendID": "me", "Score": 300}, {"FriendID": "rival10tk__", "Score": 900}])");
    EndIn(-5);
    // Waits for both changes, since the button to play must go as well as Close appear.
    RunUntil([] { return HasButton("Close") && !HasButton("PuzzlePlayButton"); });
    EXPECT_EQ(FindObject<Label>("TitleText")->GetText(), LocalizeManager::GetWording("SPRANKING_GRUNBELRACE_NOWINNER"));
    // Local positions can be compared because both racers lie below the same field. The one
    // further to the right is ahead.
    const auto place = [](const char* racer) { return FindObject(racer)->GetTransform()->LocalPosition().x; };
    EXPECT_LT(place("GrunbelRaceField/Player"), place("GrunbelRaceField/Rival")) << "who was ahead stays there";
    Press("GrunbelRacePopup_00001/Frame/Close");
    RunUntil([&] { return !shown.IsRunning(); });
}

TEST_F(GrunbelRacePopupTest, CanBeLeftWhenTheServerRefusesTheEnd) {
    Invite();
    Score(R"([{"FriendID": "me", "Score": 1000}, {"FriendID": "rival10tk__", "Score": 0}])");
    // The player has won, but the server doesn't accept the end. The screen must then offer Close
    // instead of waiting for a prize, and the race stays open for another try.
    Web.On("/competition-race/ranking/finish", {.Status = 400, .Body = "{}"});
    const auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("GrunbelRacePopup_00001"); });
    RunUntil([] { return HasButton("Close"); });
    Press("GrunbelRacePopup_00001/Frame/Close");
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_TRUE(Reached->Has(Seen::MatchingComplete)) << "the player may come back for it";
}

TEST_F(GrunbelRacePopupTest, TellsAfterAStageWhatHasChanged) {
    using enum Define::RaceGoalType;
    Invite();
    GetStageContext().PuzzleGrunbelRaceValidStage = true;
    // A running race is worth a screen only when the player takes the lead, from rank 2 to 1.
    // Keeping the lead or losing it passes silently, while a lost race opens the race itself.
    const struct {
        Define::RaceGoalType Goal;
        int32_t Before, After;
        const char* Screen;
    } cases[] = {{Running, 1, 1, nullptr},
                 {Running, 2, 1, "GrunbelRacePopup_CutIn_00001"},
                 {Running, 1, 2, nullptr},
                 {Lose, 1, 2, "GrunbelRacePopup_00001"}};
    for (const auto& each : cases) {
        const auto win = New<WinParamter>();
        win->grunbelrace_goal_type = each.Goal;
        win->grunbelrace_rank_old = each.Before;
        win->grunbelrace_rank_new = each.After;
        const Task<> show = Event().TellWin(win);
        // TellWin returns an empty task when there is nothing to tell, so callers have to check it
        // before they start it.
        EXPECT_EQ(static_cast<bool>(show), each.Screen != nullptr);
        if (!show) continue;
        const auto shown = StartProcessTask(show);
        RunUntil([&] { return IsFront(each.Screen); });
        Manager->CloseAll();
        RunUntil([&] { return !shown.IsRunning(); });
    }
}

TEST_F(GrunbelRacePopupTest, LetsTheNewLeaderBeTappedAwayAtAnyMoment) {
    Invite();
    // Taps right after the popup becomes playable, somewhat later and much later. Each time the
    // task has to end, whatever the popup is showing at that moment.
    for (const int frames : {1, 40, 200}) {
        const auto shown = StartProcessTask(GrunbelRaceCutinPopup::Show(Event(), New<RaceDuel>(Reached)));
        RunUntil([&] { return IsFront("GrunbelRacePopup_CutIn_00001"); });
        Frames(frames);
        Press("GrunbelRacePopup_CutIn_00001/Frame/Close");
        RunUntil([&] { return !shown.IsRunning(); });
    }
}

} // namespace
