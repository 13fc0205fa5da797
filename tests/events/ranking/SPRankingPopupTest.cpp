/*
 * Plays the star ranking through the real popups, from the invitation at home to the prize and the
 * closing of the ranking screen. The fixture starts the event and scripts a second place with a
 * prize of 40 acorns; tests override single answers before the step that asks for them. Those
 * about the end skip the invitation by setting the flags for a watched start popup and a finished
 * matching. EndIn(-5) then ends the contest, and Show runs as a task beside the test, which waits
 * for popups and presses their buttons.
 */
#include "assets/AddressablePseudo.h"
#include "design/events/CompetitionData.h"
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
#include "home/HomeEntry.h"
#include "home/events/HomeEvents.h"
#include "save/events/EventSpRankingSave.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"
#include "ui/missions/AchievementManager.h"

namespace {

using Seen = Data::User::IEventSave::FlagBit;

struct SPRankingPopupTest
    : EventTest<&ScheduleManager::mCurrentSchedule_SpRanking, &ScheduleManager::mCurrentSchedule_SpRankingData> {
    SPRankingPopupTest() {
        Begin("SP_Ranking", "EventSpRankingData00001");
        Reached = ScheduleManager::Instance()->mCurrentSave_SpRanking();
        // The invitation must start unseen, so that the tests can tell whether it was shown. Tests
        // that begin with Show turn the flag on themselves.
        Reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup, false);
        Data::UserData::Instance()->mPlayer->FriendCode = "me";
        Device::Get().FixedReachability = Network::Local;
        Web.On("/", {.Body = "{}"});
        Web.On("/competition/ranking?", {.Body = R"({"CompetitionRankingRewards": [{"Rank": 2, "ItemSet": []}],
            "RankingRecords": [{"FriendID": "atk__", "Score": 1500}, {"FriendID": "me", "Score": 900}]})"});
        Web.On("/competition/ranking/reward", {.Body = R"({"Reward": [{"ItemID": 5, "ItemNum": 40}]})"});
    }
    // Being in front isn't enough: a popup that isn't playable yet doesn't count, so a press or a
    // look at the labels comes after its opening.
    bool IsFront(const char* address) const {
        const Ref<PopupBase> front = Manager->CurrentPopup();
        return front && front->Id() == address && front->IsPlayable();
    }
    Shared<Data::User::EventSpRankingSave> Reached;
};

TEST_F(SPRankingPopupTest, LeadsFromTheInvitationToThePrize) {
    const Ref<HomeGame> home = SceneObject::Create("Home")->AddComponent<HomeGame>();
    // Set to 1 so that the reset to 0 can be seen; an invitation that showed nothing must not use
    // up the visit to the home.
    home->Entry->mOnEnterCnt = 1;
    const auto refused = StartProcessTask(HomeEvents::Invite(*home, Event().Kind));
    RunUntil([&] { return !refused.IsRunning(); });
    EXPECT_EQ(home->Entry->mOnEnterCnt, 0) << "the player has seen nothing";
    Destroy(home->GetSceneObject());
    EXPECT_FALSE(Reached->Has(Data::User::IEventSave::FlagBit::WatchedStartPopup)) << "there are no rivals yet";

    // Until now the matching got the empty catch-all answer. With rivals the same event can be
    // accepted.
    Web.On("/competition/ranking/matching",
           {.Body = R"({"CompetitionRankingMatchingUsers": [{"FriendID": "me"}, {"FriendID": "atk__"}]})"});
    const auto invited = Ask(Event().Invite());
    Press("SPRankingStartPopup_00001/Panel/Buttons/Play");
    RunUntil([&] { return !invited.IsRunning(); });
    EXPECT_TRUE(*invited.Result());

    // Read before the end, because the prize is already credited when its popup comes to the
    // front.
    const int32_t acorns = Data::UserData::Instance()->mItem->Acorn();
    // Has to follow the invitation, since a contest that is over invites nobody.
    EndIn(-5);
    const auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("GetRewardPopup"); });
    // The ranking screen lies under the prize popup and already shows its place.
    EXPECT_EQ(FindObject<Label>("PlaceText")->GetText(), "Your place: 2");
    EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns + 40);
    Manager->CurrentPopup()->Close();
    RunUntil([&] { return IsFront("SPRankingPopup_00001"); });
    Press("SPRankingPopup_00001/Frame/Close");
    RunUntil([&] { return !shown.IsRunning(); });
}

TEST_F(SPRankingPopupTest, InvitesNobodyToAnEnd) {
    Web.On("/competition/ranking/matching",
           {.Body = R"({"CompetitionRankingMatchingUsers": [{"FriendID": "me"}, {"FriendID": "atk__"}]})"});
    // Rivals are available here, so the end is what makes the invitation return false.
    EndIn(-5);
    const auto invited = StartProcessTask(Event().Invite());
    RunUntil([&] { return !invited.IsRunning(); });
    EXPECT_FALSE(*invited.Result());
    EXPECT_FALSE(Reached->Has(Seen::WatchedStartPopup));
}

TEST_F(SPRankingPopupTest, ShowsThePrizeEvenIfTheEffectBeforeItIsMissing) {
    // Without these flags Show would meet a player who has neither accepted nor been matched, and
    // no rivals are scripted here.
    for (const auto flag : {Seen::WatchedStartPopup, Seen::MatchingComplete, Seen::MatchingDataSet}) Reached->Set(flag);
    // Takes the effect's address out of the catalog, so loading it must fail. The sequence has to
    // go on to the prize instead of stopping there.
    AddressablePseudo::Instance()->GetCatalogByAddress("EfcRankFix")->AddressMap.Remove("EfcRankFix");
    EndIn(-5);
    const auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("GetRewardPopup"); });
}

TEST_F(SPRankingPopupTest, SaysThatThereIsNoPrize) {
    for (const auto flag : {Seen::WatchedStartPopup, Seen::MatchingComplete, Seen::MatchingDataSet}) Reached->Set(flag);
    // Replaces the 40 acorns of the fixture with an empty list. No prize popup comes then, and the
    // ranking screen itself has to say so.
    Web.On("/competition/ranking/reward", {.Body = R"({"Reward": []})"});
    EndIn(-5);
    const auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("SPRankingPopup_00001"); });
    // The note may appear some frames after the screen has become playable, so it gets a wait of
    // its own.
    RunUntil([&] { return FindObject("SPRankingPopup_00001/Frame/NoPrize")->IsActive(); });
    Press("SPRankingPopup_00001/Frame/Close");
    RunUntil([&] { return !shown.IsRunning(); });
}

// Other players have scored since the screen was opened.
TEST_F(SPRankingPopupTest, TellsTheLastPlaceToWhoSeesTheEnd) {
    for (const auto flag : {Seen::WatchedStartPopup, Seen::MatchingComplete, Seen::MatchingDataSet}) Reached->Set(flag);
    // Opened while the contest still runs; the end then comes with the screen already in front.
    const auto shown = StartProcessTask(Event().Show());
    RunUntil([&] { return IsFront("SPRankingPopup_00001"); });
    EXPECT_EQ(FindObject<Label>("PlaceText")->GetText(), "Your place: 2");
    EXPECT_TRUE(FindObject("SPRankingPopup_00001/Frame/Where")->IsActive());

    // Must be scripted before EndIn, as the end makes the screen ask again. The new rival with
    // 1000 slips between 1500 and 900, which moves the player from place 2 to 3.
    Web.On("/competition/ranking?", {.Body = R"({"CompetitionRankingRewards": [{"Rank": 3, "ItemSet": []}],
        "RankingRecords": [{"FriendID": "atk__", "Score": 1500}, {"FriendID": "btk__", "Score": 1000},
                           {"FriendID": "me", "Score": 900}]})"});
    // The same item comes in two entries, which have to be added up: 30 + 10 = 40.
    Web.On("/competition/ranking/reward",
           {.Body = R"({"Reward": [{"ItemID": 2, "ItemNum": 30}, {"ItemID": 2, "ItemNum": 10}]})"});
    EndIn(-5);
    const UserDataManager& counters = *UserDataManager::Instance();
    RunUntil([&] { return IsFront("GetRewardPopup"); });
    EXPECT_EQ(FindObject<Label>("PlaceText")->GetText(), "Your place: 3");
    EXPECT_FALSE(FindObject("SPRankingPopup_00001/Frame/Where")->IsActive()) << "nobody climbs any more";
    // The amount is held back from the counter while the prize popup is open and must be down to 0
    // once the ranking is in front again.
    EXPECT_EQ(counters.mGainJewelRemain, 40) << "they fly to the counter";
    Manager->CurrentPopup()->Close();
    RunUntil([&] { return IsFront("SPRankingPopup_00001"); });
    EXPECT_EQ(counters.mGainJewelRemain, 0);
    Press("SPRankingPopup_00001/Frame/Close");
    RunUntil([&] { return !shown.IsRunning(); });
}

TEST_F(SPRankingPopupTest, CountsVictories) {
    for (const auto flag : {Seen::WatchedStartPopup, Seen::MatchingComplete, Seen::MatchingDataSet}) Reached->Set(flag);
    // Leaves out the rival with 1500, so the player is first and the contest counts as a victory.
    Web.On("/competition/ranking?", {.Body = R"({"RankingRecords": [{"FriendID": "me", "Score": 900}]})"});
    EndIn(-5);
    const auto shown = StartProcessTask(Event().Show());
    // Waits for the flag of the reward, since the achievement is read directly afterwards.
    RunUntil([&] { return Reached->Has(Seen::WatchedRewardPopup); });
    constexpr auto Victories = AchievementManager::eConditionTypeInApp::SP_RUSH_CHAMPION;
    EXPECT_EQ(AchievementManager::Instance()->GetProgress(static_cast<int32_t>(Victories)), 1);
    RunUntil([] { return FindObject("BlockTimeUp")->IsActive(); });
    Press("SPRankingPopup_00001/Frame/Close");
    RunUntil([&] { return !shown.IsRunning(); });
}

} // namespace
