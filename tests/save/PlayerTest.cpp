/*
 * Checks the player's save from its first start through old files and version changes to stages,
 * bonuses and test groups. Most tests work on the player of the current UserData, so that calls
 * which reach for the global data see the same object. Tests of old files instead build a save by
 * hand and send it through the section file or a complete load. The stage tests add a city of 200
 * stages, which both the current table and the dictionary of cities refer to.
 */
#include "save/player/Player.h"

#include "analytics/WaitingLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "core/files/ZUNEncryptDataWriter.h"
#include "core/hooks/StageHooks.h"
#include "design/DesignTables.h"
#include "design/events/ABTestData.h"
#include "design/events/ABTestManager.h"
#include "design/events/Schedule.h"
#include "design/player/PlayerCountryDatas.h"
#include "design/puzzle/StageDatas.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "server/records/LoginBonusRecords.h"
#include "session/StageContext.h"

namespace Data::User {
namespace {

using Flag = Define::OtherFlag::Id;

struct PlayerTest : GameTest {
    static const SectionFile& File() { return *SectionFile::Find(UserData::IMPORTANTSAVES::PLAYER); }
    const Shared<Player> Me = UserData::Instance()->mPlayer;
};

TEST_F(PlayerTest, BeginsAtTheFirstStage) {
    EXPECT_EQ(Me->Uuid, ZUNBridge::getInstallationUUID());
    EXPECT_EQ(Me->mCurrentStageID, 1001001);
    EXPECT_TRUE(Me->OtherFlag.IsOn(Flag::CHANGE_PROFILE_FIRST));
    EXPECT_EQ(Me->RenounceFlag.SaveId, 3);
    // The notice stamp lies one day, or 86,400 seconds, before the start.
    EXPECT_EQ(Me->LastIgnoreReadNoticeTimeStamp, Me->StartTime - 86400);
    EXPECT_FALSE(Me->ConfiscateDict.IsAbsent());
}

TEST_F(PlayerTest, CompletesWhatAnOldFileLacks) {
    // Mixes two cases: most fields are missing, while the two flag sets are present but null. Both
    // must end up usable, and the last stage is taken from the current one.
    const Bytes old = MessagePack::FromJson(R"({"mCurrentStageID":1001005,"TutorialFlag":null,"RenounceFlag":null})");
    const auto player = File().Unpack(old).As<Player>();
    EXPECT_EQ(player->mLastStageID, 1001005);
    EXPECT_EQ(player->IslandMenuData->LastClearReportMasterId, -1);
    EXPECT_FALSE(player->MasterQuestSaveData->MasterQuestPuzzleFinishRequestList.IsAbsent());
    EXPECT_FALSE(player->ConfiscateDict.IsAbsent());
    EXPECT_TRUE(player->IsShowWarning);
    player->TutorialFlag.On(3);
    EXPECT_TRUE(player->TutorialFlag.IsOn(3));
    // A negative flag number has to read as off.
    EXPECT_FALSE(player->RenounceFlag.IsOn(-1));
}

TEST_F(PlayerTest, IsBroughtToTheCurrentVersion) {
    // The versions stand on both sides of each limit: 1040 for keeping the language, 2000 and 2120
    // for the two flags, and 2210 for deleting the old wording file. A save from 1039 loses its
    // language 4 and gets -1.
    constexpr struct {
        int32_t Version, Language;
        bool IsBefore2000, IsBefore2120, HasOldWordings;
    } Cases[] = {{1039, -1, true, true, true},  {1040, 4, true, true, true},    {1999, 4, true, true, true},
                 {2000, 4, false, true, true},  {2119, 4, false, true, true},   {2120, 4, false, false, true},
                 {2209, 4, false, false, true}, {2210, 4, false, false, false}, {2233, 4, false, false, false}};
    const Text wording =
        Files::Join(ZUNBridge::getDataPath(), "aa/iOS/Remote/wordingzhtw_0_6dd3e24cb7f160f6e54d1337b5889e94.bundle");
    Files::MakeFolder(Files::FolderOf(wording));
    const Shared<UserData> data = UserData::Instance();
    data->Load(true);
    data->SaveAll();
    for (const auto& [version, language, isBefore2000, isBefore2120, hasOldWordings] : Cases) {
        SCOPED_TRACE(version);
        // Put back for each case, since loading an old save deletes it.
        Files::Write(wording, "");
        Player old;
        old.version = version;
        old.Language = 4;
        // Lets background work end first, so that a save still under way cannot get mixed up with
        // the file written here.
        FinishWorkers();
        ZUNEncryptDataWriter writer("Save/d1050.dat");
        writer.WriteAll(MessagePack::Write(old));
        writer.Close();
        data->Load(false);
        EXPECT_EQ(data->mPlayer->Language, language);
        EXPECT_EQ(data->mPlayer->OtherFlag.IsOn(Flag::BeforeV2000User), isBefore2000);
        EXPECT_EQ(data->mPlayer->OtherFlag.IsOn(Flag::BeforeV2120), isBefore2120);
        EXPECT_EQ(Files::Exists(wording), !hasOldWordings);
    }
}

TEST_F(PlayerTest, MayNotPlayOfflineAfterAnUpdate) {
    Me->CanOfflineMode = true;
    File().Pack(*Me);
    EXPECT_TRUE(Me->CanOfflineMode);
    // Pack changes the player it is given: if the version is not the current one, it takes back
    // the permission to play offline.
    Me->version = 2232;
    File().Pack(*Me);
    EXPECT_FALSE(Me->CanOfflineMode);
}

TEST_F(PlayerTest, KnowsItsCountry) {
    EXPECT_EQ(Me->CountryCode(), "");
    const auto countries = GetTables().mPlayerCountryDatas = New<PlayerCountryDatas>();
    // INDEX_OTHER gets the code JP as well, to prove that it yields no code even if the table has
    // one.
    for (const int32_t id : {0, PlayerCountryDatas::INDEX_OTHER}) {
        const auto country = countries->datas.Add(id, New<PlayerCountryDatas::PlayerCountryData>());
        country->code = "JP";
    }
    for (const auto& [country, code] : {std::pair(-1, ""), {0, "JP"}, {1, ""}, {PlayerCountryDatas::INDEX_OTHER, ""}}) {
        Me->Country = country;
        EXPECT_EQ(Me->CountryCode(), code) << country;
        EXPECT_EQ(Me->CountryIsJapanese(), country == 0);
    }
}

TEST_F(PlayerTest, IsOnTheReviewServer) {
    // The id must end in "rs", in either case; "12rs1" has it in the middle and does not count.
    for (const auto& [id, isReview] : {std::pair("", false), {"rs", true}, {"12RS", true}, {"12rs1", false}}) {
        Me->SupportID = id;
        EXPECT_EQ(Me->IsReviewServer(), isReview) << id;
    }
    Me->SupportID = {};
    EXPECT_FALSE(Me->IsReviewServer());
}

TEST_F(PlayerTest, WithdrawsItsConsent) {
    Me->mGDPRAgreeDict.Add("ad", {"ad", 3, true});
    EXPECT_TRUE(Me->IsGDPRAgree("ad"));
    for (const Text& category : {Text(), Text("analysis"), Text("ad")}) {
        Me->ClearGDPRAgree(category);
        EXPECT_FALSE(Me->IsGDPRAgree(category));
    }
    // Withdrawing keeps the entry and its version and takes back the consent alone.
    EXPECT_EQ(Me->mGDPRAgreeDict["ad"].mVersion, 3);
}

TEST_F(PlayerTest, TellsFriendsWhatItDoes) {
    using TYPE = UserActivityManifest::TYPE;
    constexpr int64_t Time = 1'700'000'000;
    Me->SetUserActivity(TYPE::LOGIN, Time);
    // An earlier time must not replace a later one. Otherwise 609 seconds would have passed at
    // Time + 599, and the check of LOGIN below would allow sending after the limit of 600.
    Me->SetUserActivity(TYPE::LOGIN, Time - 10);
    Me->SetUserActivity(TYPE::QUEST, Time);
    EXPECT_FALSE(Me->IsSendUserActivity(TYPE::QUEST, Time + 599));
    EXPECT_TRUE(Me->IsSendUserActivity(TYPE::QUEST, Time + 600));
    EXPECT_TRUE(Me->IsSendUserActivity(TYPE::SUB_QUEST, Time + 1));
    EXPECT_FALSE(Me->IsSendUserActivity(TYPE::LOGIN, Time + 599));
    EXPECT_EQ(Me->GetMyActivityJson(), R"({"logintime":1700000000,"questtime":1700000000,"questtype":1})");
}

// --- Stages

struct PlayerStagesTest : PlayerTest {
    PlayerStagesTest() {
        const auto table = New<StageDatas>();
        table->cityid = 1;
        for (int32_t order = 1; order <= 200; ++order) {
            const auto stage = New<Stage>();
            stage->stageid = 1001000 + order;
            stage->orderid = stage->displayid = order;
            table->AddStages(stage);
        }
        GetTables().mCurrentCityStageDatas = table;
        GetTables().mCityStageDatasDict.Add(1, table);
    }
};

TEST_F(PlayerStagesTest, GoesOnToTheNextOne) {
    int told = 0;
    Me->OnChangedStage.Append(Process, [&] { ++told; });
    // False means that there was a next stage to go to. The event stays silent here, unlike with
    // the setters below.
    EXPECT_FALSE(Me->SetNextStage());
    EXPECT_EQ(Me->mCurrentStageID, 1001002);
    EXPECT_EQ(told, 0);
    Me->SetCurrentStageDisplayID(200);
    // The player is already at stage 200, so this second setter is no change and the count stays
    // at 1.
    Me->SetCurrentStageOrderID(200);
    EXPECT_EQ(told, 1);
    // Numbers outside 1 to 200 are ignored, and the player stays at 200.
    for (const int32_t number : {0, 201}) Me->SetCurrentStageDisplayID(number);
    EXPECT_TRUE(Me->SetNextStage());
    EXPECT_EQ(Me->CurrentStageOrderID(), 200);
    EXPECT_FALSE(Me->GetNextStageData());
    EXPECT_TRUE(Me->IsCityFinalStage(200));
    EXPECT_FALSE(Me->IsCityFinalStage(199));

    Me->SetCurrentStageOrderID(7);
    GetTables().mCurrentCityStageDatas = nullptr;
    EXPECT_TRUE(Me->SetNextStage());
    // Without a table the call reports the end, except in test play. The stage remains 1001007
    // either way.
    StageHooks::IsTestPlay = [] { return true; };
    EXPECT_FALSE(Me->SetNextStage());
    EXPECT_EQ(Me->mCurrentStageID, 1001007);
}

TEST_F(PlayerStagesTest, BeginsTheMasterQuestAnewAfterItsLastStage) {
    GetStageContext().IsMasterQuestStage = true;
    Player::MasterQuestData& quest = *Me->MasterQuestSaveData;
    quest.MasterQuestStageIdDataList = {1001001, 1001002};
    // With two stages the index goes from 0 to 1, back to 0 and to 1 again. Each call raises the
    // quest number, which does not start over with the index.
    for (const int32_t index : {1, 0, 1}) {
        EXPECT_TRUE(Me->SetNextStage());
        EXPECT_EQ(quest.CurrentMasterQuestTableIndex, index);
    }
    EXPECT_EQ(quest.CurrentMasterQuestID, 3);
    EXPECT_EQ(Me->mCurrentStageID, 1001001);
}

TEST_F(PlayerStagesTest, KnowsTheNextChallenge) {
    // Stage 155 is offered even if Open is 0, but from 156 on Open has to reach far enough: 150
    // gives -1 and 200 gives 1001156. After stage 200 nothing is left, so the result is -1 as
    // well.
    constexpr struct {
        int32_t Cleared, Open, Next;
    } Cases[] = {{0, 0, 1001001},         {1001100, 0, 1001101}, {1001155, 150, -1},
                 {1001155, 200, 1001156}, {1001154, 0, 1001155}, {1001200, 200, -1}};
    for (const auto& [cleared, open, next] : Cases) {
        Me->mLatestClearStageID = cleared;
        Me->mMaxStageDisplayID = open;
        EXPECT_EQ(Me->GetLatestNextChallengeStageID(), next) << cleared << ", " << open;
    }
}

TEST_F(PlayerStagesTest, FindsTheFurthestStageThatWasCleared) {
    const Shared<StageSaves> stages = UserData::Instance()->mStages = New<StageSaves>();
    for (const int32_t id : {1001003, 1001009, 1001007}) {
        const auto save = stages->mStageSaveDict.Add(id, New<StageSaves::StageSave>());
        save->mPuzzleStage->SetFlags(id == 1001009 ? 2 : 6); // the furthest stage was played, but not won
    }
    Me->RecalLatestClearStageID();
    EXPECT_EQ(Me->mLatestClearStageID, 1001007);
    stages->mStageSaveDict.Clear();
    Me->RecalLatestClearStageID();
    EXPECT_EQ(Me->mLatestClearStageID, 1001007) << "what was reached stays reached";
}

// --- Bonuses and tests

TEST_F(PlayerTest, ShowsWhatEachDayGives) {
    tavro_App_API::LoginBonusResponse answer;
    // An answer without daily data must be accepted too.
    Me->ClearLoginBonusDailyDispData(answer);
    answer.Daily = New<tavro_App_API::LoginBonusDailyMaster>();
    answer.Daily->DailyItemList = {{3, {{30, 3}, {31, 1}}}, {2, {}}, {1, {{10, 1}}}};
    // The second call must rebuild the list instead of adding to it, which would give four
    // entries. The days arrive as 3, 2, 1 and are sorted, and the first item stands for its day:
    // day 3 shows item 30 three times, not item 31.
    for (int i = 0; i < 2; ++i) Me->ClearLoginBonusDailyDispData(answer);
    ASSERT_EQ(Me->LoginBonusDailyDispDataList.Count(), 2) << "a day without anything is left out";
    EXPECT_EQ(Me->LoginBonusDailyDispDataList[0].ItemID, 10);
    EXPECT_EQ(Me->LoginBonusDailyDispDataList[1].ItemNum, 3);
}

TEST_F(PlayerTest, TakesPartInBonuses) {
    for (const int32_t id : {1, 2, 2, 3}) Me->LoginBonusIndividualListAdd(id);
    // The argument names the bonuses to keep, not those to remove. So 2 goes, while 1 and 3 stay
    // in their old order; the repeated 2 was never added twice.
    Me->LoginBonusIndividualListSub({3, 1});
    ASSERT_EQ(Me->LoginBonusIndividualList.Count(), 2);
    EXPECT_EQ(Me->LoginBonusIndividualList[0].ActiveID, 1);
    EXPECT_TRUE(Me->LoginBonusIndividualListCheck(3));
    EXPECT_FALSE(Me->LoginBonusIndividualListCheck(2));
}

TEST_F(PlayerTest, StaysInItsGroupWhileTheTestRuns) {
    using ABTestManager::Kind;
    const int64_t now = DateTimeUtil::NowSeconds();
    ABTestManager::GroupInfo group{New<ABTestData>(), New<tavro_App_API::Schedule>()};
    const auto isValid = [&](int64_t start, int64_t end) {
        group.Schedule->ValidAt = now + start;
        group.Schedule->InvalidAt = now + end;
        // The group is entered once the schedule runs, so of the three updates below just the
        // middle one writes a log.
        Me->UpdateABTestInfoDic(Kind::Sale, group);
        return Me->IsValidABTest(Kind::Sale);
    };
    EXPECT_FALSE(isValid(100, 200));
    EXPECT_TRUE(isValid(-100, 100));
    EXPECT_FALSE(isValid(-100, -50));
    EXPECT_EQ(WaitingLogs("divide_into_group", "test_id").Count(), 1);

    // Kind 9 is not one that RemoveABTestAll goes through, so its entry must survive.
    Me->ABTestInfoDic.Add(static_cast<Kind>(9), New<Player::ABTestInfo>());
    Me->RemoveABTestAll();
    EXPECT_EQ(Me->ABTestInfoDic.Keys(), List<Kind>{static_cast<Kind>(9)});
    EXPECT_FALSE(Me->IsValidABTest(Kind::Sale));
}

} // namespace
} // namespace Data::User
