/*
 * Drives the ranking of the master quests through its dialogs, from the invitation to the last
 * screen, against scripted server answers and a fixed clock. The fixture sets the player and the
 * quest version; a test then calls Answer to supply rivals, times and scores, and Accept to join.
 * Results are read from the shared save, the owned items and the list of web calls. Accept needs a
 * prior Answer, because an invitation without rivals ends without a dialog.
 */
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/events/MasterQuestRankingRewardData.h"
#include "design/events/MasterQuestRankingRewardGroupData.h"
#include "engine/platform/Device.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/GameEvent.h"
#include "puzzle/stage/StageSessions.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"
#include "ui/PopupTest.h"

namespace {

using Term = Data::User::Player::MasterQuestData;
using enum Term::FlagBit;
using Define::Item::Id;

struct MasterRankingTest : PopupTest {
    static constexpr int64_t Start = 1'800'000'000;
    const GameEvent& Event = *GameEvent::Find(GameEvent::Masters);
    Term& Now = *Data::UserData::Instance()->mPlayer->MasterQuestSaveData;

    MasterRankingTest() {
        DateTimeUtil::SetServerTime(Start);
        Data::UserData::Instance()->mPlayer->FriendCode = "me";
        Now.CurrentMasterQuestVersion = "200";
        Now.Set(ScheduleSetting, true);
        Device::Get().FixedReachability = Network::Local;
        Web.On("/", {.Body = "{}"});
    }
    // The end is given in server time and the other two times follow from it or from Start. With
    // end = Start - 5 the ranking began 10 seconds ago, ended 5 seconds ago and has its BufferedAt
    // at Start + 995; with Start + 1000 it is still running.
    void Answer(int64_t end) {
        const Text times =
            Format(R"("ValidAt": {0}, "InvalidAt": {1}, "BufferedAt": {2})", Start - 10, end, end + 1000);
        const Text users = R"([{"FriendID": "me", "Name": "Mimi"}, {"FriendID": "you", "Name": "Momo"}])";
        Web.On("/master-quests/ranking/matching",
               {.Body = ("{" + times + R"(, "MasterRankingMatchingUsers": )" + users + "}").Str()});
        // The question mark keeps this answer apart from the matching address, which goes on after
        // "ranking" with a slash.
        Web.On("/master-quests/ranking?",
               {.Body = R"({"RankingRecords": [{"FriendID": "me", "Score": 6}, {"FriendID": "you", "Score": 4}]})"});
    }
    bool IsFront(const char* address) const {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        return front && front->Id() == address && front->IsPlayable();
    }
    // Joins as a player would: the start popup must be in front and playable before Play is
    // pressed, and the invitation must then end with true.
    void Accept() {
        const auto invited = Ask(Event.Invite());
        EXPECT_TRUE(IsFront("MastersRankingStartPopup"));
        Press("MastersRankingStartPopup/Panel/Buttons/Play");
        RunUntil([&] { return !invited.IsRunning(); });
        EXPECT_TRUE(*invited.Result());
    }
    int32_t Owned(Id item) const { return Data::UserData::Instance()->mItem->GetItemNum(static_cast<int32_t>(item)); }
    int Heard(const char* path) const {
        int count = 0;
        for (const WebCall& call : Web.Calls()) count += call.Address.Contains(path);
        return count;
    }
};

TEST_F(MasterRankingTest, OnlyTheFirstInvitationBringsTickets) {
    // No matching answer is scripted yet, so the catch-all returns an empty object. The invitation
    // must end by itself, without marking the popup as watched.
    const auto refused = StartProcessTask(Event.Invite());
    RunUntil([&] { return !refused.IsRunning(); });
    EXPECT_FALSE(Now.IsOn(WatchedStartPopup)) << "there are no rivals yet";
    EXPECT_EQ(Owned(Id::IslandMaterial_MasterTicket), 0);

    Answer(Start + 1000);
    for (const int32_t term : {1, 2}) {
        Accept();
        EXPECT_EQ(Owned(Id::IslandMaterial_MasterTicket), 10);
        EXPECT_EQ(Now.MasterQuestTotalCount, term);
        // With these flags cleared, the save looks as if nobody had been invited, so the second
        // round goes through the whole invitation again. The term count rises to 2 while the
        // tickets stay at 10.
        for (const auto flag : {MatchingComplete, MatchingDataSet, WatchedStartPopup}) Now.Set(flag, false);
    }
}

TEST_F(MasterRankingTest, GivesTheRibbonOnce) {
    // The end is already past, so the first Show leads to the reward.
    Answer(Start - 5);
    Accept();
    // The first round meets the reward popup before the ranking, the second goes straight to the
    // ranking. Both expect one ribbon and one request for it, so the second Show may neither ask
    // nor give again.
    for (const bool isFirst : {true, false}) {
        const auto shown = StartProcessTask(Event.Show());
        RunUntil([&] { return IsFront(isFirst ? "GetRewardPopup" : "MastersRankingPopup"); });
        EXPECT_EQ(Owned(Id::EventLimitedItem_MasterRank_001), 1);
        EXPECT_EQ(Heard("/me/master-ranking-ribbon"), 1);
        if (isFirst) {
            Manager->CurrentPopup()->Close();
            RunUntil([&] { return IsFront("MastersRankingPopup"); });
        }
        EXPECT_EQ(FindObject<Label>("PlaceText")->GetText(), "Your place: 1");
        Press("MastersRankingPopup/Frame/Close");
        RunUntil([&] { return !shown.IsRunning(); });
    }
    EXPECT_TRUE(Now.IsOn(WatchedRewardPopup));
}

// An empty response must not delete the list of rivals.
TEST_F(MasterRankingTest, KeepsItsRivalsWithoutRecords) {
    Answer(Start + 1000);
    Accept();
    // Replaces the scores alone; the rivals from the matching are already in the save and have to
    // survive the answer.
    Web.On("/master-quests/ranking?", {.Body = "{}"});
    const auto shown = StartProcessTask(Event.Show());
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_EQ(Now.MasterRankingMatchingUserList.Count(), 2);

    // The start of such a stage requests the scores, too.
    GetStageContext().mStageType = Define::Stage::StageType::EndContents;
    GetStageContext().IsMasterQuestStage = true;
    // Show has already asked for scores, so the calls are counted from here to recognise the
    // request that the stage sends.
    const int asked = Heard("/master-quests/ranking?");
    const auto started = StartProcessTask(StageSessions::Open());
    RunUntil([&] { return !started.IsRunning() && Heard("/master-quests/ranking?") > asked; });
    // The wait above ends as soon as the request is listed. A few more frames let its empty answer
    // arrive and be handled before the rivals are counted.
    Frames(3);
    EXPECT_EQ(Now.MasterRankingMatchingUserList.Count(), 2);
}

} // namespace
