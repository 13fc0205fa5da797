/*
 * Checks how the player's save is uploaded, copied on the device, restored and converted, using a
 * game server that runs within the test. The fixture loads the assets and the built-in data and
 * waits for the manager. Tests change the save through Save(), send it with Upload, and compare it
 * with what OnServer returns or count the requests with Heard. Tests that talk to the server log
 * in first. The clock tests change the known time instead and look at what the save makes of it.
 */
#include "social/UserDataManager.h"

#include "../server/LocalServerTest.h"
#include "assets/AddressablePseudo.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Preferences.h"
#include "engine/files/WriteCut.h"
#include "save/SectionFile.h"
#include "save/TransferSave.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "save/shop/Ad.h"
#include "server/ApiRequest.h"
#include "server/ServerHooks.h"
#include "server/records/BackupRecords.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "social/FriendPresents.h"
#include "ui/dialogs/PopupManager.h"

namespace {

using namespace tavro_App_API;
using Flag = Define::OtherFlag::Id;

struct UserDataManagerTest : LocalServerTest {
    Ref<UserDataManager> Manager;
    // Running totals for the whole test, raised by the callbacks of an upload.
    int Uploads = 0, Failures = 0;

    UserDataManagerTest() {
        StartProcessTask(AddressablePseudo::Instance()->Init());
        StartProcessTask(MasterDataLoader::LoadBuiltIn());
        Manager = UserDataManager::Instance();
        // Both loads run side by side, so the wait has to cover both.
        Await([&] { return Manager->IsInitilized && MasterDataLoader::IsBuiltInDataLoaded; });
        Manager->Save();
    }
    // Fetched anew for each use, because some tests delete the instance and load another; a kept
    // reference would then point to nothing.
    Data::UserData& Save() { return *Data::UserData::Instance(); }

    void LogIn() {
        bool isLoggedIn = false;
        ApiRequest::PostLogin(1, {Process, [&] { isLoggedIn = true; }});
        // The callback writes to a local variable, so the method must not return before it has
        // run.
        Await([&] { return isLoggedIn; });
    }
    void Upload(const UserDataManager::UploadOptions& options) {
        // Either callback ends the wait, so a caller has to look at Uploads and Failures to learn
        // how it went. Comparing with the sum from before allows many uploads in one test.
        const int before = Uploads + Failures;
        Manager->UploadSave({Process, [&] { ++Uploads; }}, {Process, [&] { ++Failures; }}, options);
        Await([&] { return Uploads + Failures > before; });
        Frames();
    }
    // A negative number puts the device's clock behind. It returns void because ASSERT_FALSE needs
    // that.
    void PlayWithDeviceClockAhead(int hours);
    int Heard(const char* operation) {
        int count = 0;
        for (const GameServer::Request& request : Server.Heard()) count += request.Operation == operation;
        return count;
    }
    List<GameData> OnServer() {
        Shared<LoadGameDataResponse> answer;
        ApiRequest::GetGamedataBackup({Process, [&](const auto& backup) { answer = backup; }});
        Await([&] { return bool(answer); });
        return answer->Data;
    }
};

TEST_F(UserDataManagerTest, UploadsTheSaveWhenItIsDue) {
    LogIn();
    // With time left on the timer an upload without Force is turned down on the device, before the
    // server is even asked to verify.
    Manager->mUploadBackupTimer = 600;
    Upload({.Mute = true});
    EXPECT_EQ(Failures, 1);
    EXPECT_EQ(Heard("GetGamedataVerify"), 0);

    Manager->mUploadBackupTimer = 0;
    Upload({.Mute = true});
    EXPECT_EQ(Uploads, 1);
    EXPECT_EQ(Manager->mUploadBackupTimer, 900);
    EXPECT_EQ(Preferences::GetInt("UploadBackupTimer"), 900);
    EXPECT_TRUE(Save().LoadMirror(Data::UserData::IMPORTANTSAVES::PLAYER));
    EXPECT_EQ(OnServer().Count(), 1);

    // The server declines, so no second backup is sent: the 1 counted below is from the upload
    // before. The timer still starts again at 900.
    Server.Add({.Path = "/gamedata/verify", .Status = 200, .Body = R"({"IsVerify":false})"});
    Manager->mUploadBackupTimer = 0;
    Upload({.Mute = true});
    EXPECT_EQ(Failures, 2);
    EXPECT_EQ(Heard("PutGamedataBackup"), 1);
    EXPECT_EQ(Manager->mUploadBackupTimer, 900) << "the server is not asked again at once";

    // Force skips the timer but not this flag, so a save with a damaged section stays off the
    // server.
    Save().mCrushFlags[0] = true;
    Upload({.Mute = true, .Force = true});
    EXPECT_EQ(Failures, 3) << "new sections in place of damaged ones would replace the good copy";
}

// The player buys jewels while an earlier copy is being uploaded, and then continues on another device.
TEST_F(UserDataManagerTest, UploadsAgainWhatCameTooLateForACopy) {
    LogIn();
    Manager->UploadSave({}, {}, {.Force = true});
    // The first upload is already under way, so these jewels come too late for its copy.
    Save().mItem->AddFreeJewel(550);
    Manager->UploadSaveImmediate({Process, [&] { ++Uploads; }}, {Process, [&] { ++Failures; }}, {.Mute = true});
    EXPECT_EQ(Failures, 1) << "one at a time";
    // IsUploading stays true until the follow-up is done as well. That makes two backups, though
    // the second call was refused at once, and the server ends up with the 550 jewels.
    Await([&] { return !Manager->IsUploading(); });
    EXPECT_EQ(Heard("PutGamedataBackup"), 2);
    const auto copy = Data::User::TransferSave::DeserializeFromString(OnServer()[0].DataBody);
    EXPECT_EQ(copy->mItem->FreeJewel(), Save().mItem->FreeJewel());
}

// The store and the server don't deliver jewels and presents a second time, so the device keeps a copy of the save in
// case a file gets damaged.
TEST_F(UserDataManagerTest, KeepsACopyOnTheDeviceWhenTheServerTakesNone) {
    LogIn();
    const auto expectCopy = [&](const char* when) {
        // The copy is written by workers, so they have to finish before it is read.
        FinishWorkers();
        const auto copy = Save().LoadMirror(Data::UserData::IMPORTANTSAVES::ITEM).As<Data::User::Item>();
        ASSERT_TRUE(copy) << when;
        EXPECT_EQ(copy->FreeJewel(), Save().mItem->FreeJewel()) << when;
    };
    const auto gain = [&] {
        // Each gain changes the number of jewels, so a copy from before it would be found out by
        // the comparison.
        Save().mItem->AddFreeJewel(550);
        Manager->Save();
    };
    gain();
    Server.Add({.Path = "/gamedata/backup", .Status = 400, .Body = "{}"});
    Manager->UploadSave({}, {Process, [&] { ++Failures; }}, {.Mute = true, .Force = true});
    gain();
    // Refused because the upload above still runs, but it has to write the copy all the same. The
    // second failure comes from that first upload, when the server turns its backup down.
    Upload({.Mute = true, .Force = true});
    expectCopy("during another upload");
    Await([&] { return !Manager->IsUploading(); });
    EXPECT_EQ(Failures, 2);

    gain();
    Server.Add({.Path = "/gamedata/verify", .Status = 400, .Body = "{}"});
    // The timer must be at 0 here, since without Force the upload would otherwise end before the
    // question to the server.
    Manager->mUploadBackupTimer = 0;
    Upload({.Mute = true});
    EXPECT_EQ(Failures, 3);
    expectCopy("the question before the upload failed");
}

// Other players can't continue their game elsewhere, and the server is spared.
TEST_F(UserDataManagerTest, UploadsEachWinOfPlayersWithATransferCodeOrAnAccount) {
    LogIn();
    const auto uploads = [&] {
        UserDataManager::UploadForOtherDevices();
        // Read before a frame passes, this tells whether the call started an upload. Waiting for
        // its end keeps one upload from getting in the way of the next.
        const bool isUploading = Manager->IsUploading();
        Await([&] { return !Manager->IsUploading(); });
        return isUploading;
    };
    EXPECT_FALSE(uploads());
    Save().mPlayer->MigratePassCode = "code";
    EXPECT_TRUE(uploads());
    // The code is taken away again, so the next upload is owed to the linked account alone.
    Save().mPlayer->MigratePassCode = "";
    Preferences::SetText("OrvaneID_Hash", "linked");
    EXPECT_TRUE(uploads());
    GetService().OfflineMode = true;
    EXPECT_FALSE(uploads()) << "another device may have a newer save";
    // With the timer at 0 the next ordinary upload is due at once.
    EXPECT_EQ(Manager->mUploadBackupTimer, 0) << "the home screen makes up for it";
}

TEST_F(UserDataManagerTest, UploadsManyPartsTogetherOrNotAtAll) {
    LogIn();
    Upload({.Force = true});
    for (int32_t block = 0; block < 10; ++block) {
        // Stages 1, 5001 and so on up to 45001 each end up in a part of their own. With the one
        // part already on the server that makes 11.
        const int32_t stage = block * 5000 + 1;
        const auto save = New<Data::User::StageSaves::StageSave>();
        save->mPuzzleStage->SetFlags(1);
        Save().mStages->mStageSaveDict.Put(stage, save);
    }
    for (const char* lost : {"/transaction/start", "/transaction/backup", "/transaction/finish"}) {
        // A scripted answer is used up by one request, so each round fails one step later than the
        // last. The server has to keep its single old part each time, not a mix of old and new.
        Server.Add({.Path = lost, .Status = 500, .Body = "{}"});
        Upload({.Mute = true, .Force = true});
        EXPECT_EQ(OnServer().Count(), 1) << lost;
    }
    EXPECT_EQ(Failures, 3);
    Upload({.Mute = true, .Force = true});
    EXPECT_EQ(Uploads, 2);
    EXPECT_EQ(OnServer().Count(), 11);
    // The one plain backup is from the first upload; a save of many parts goes through the
    // transaction instead.
    EXPECT_EQ(Heard("PutGamedataBackup"), 1);
}

TEST_F(UserDataManagerTest, CountsWhatHasReachedTheHeader) {
    Save().mItem->AddFreeJewel(50);
    const int32_t jewels = Save().mItem->Jewel();
    // The jewels are in the save already, and these calls only hold them back from the header: 30
    // and 5 make the 35 missing below.
    Manager->CheckAndAddEffectJewelHeart(2, 30, false);
    Manager->CheckAndAddEffectJewelHeart(1, 5, true);
    EXPECT_EQ(Manager->DisplayJewel(), jewels - 35);
    // One of type 103 counts as a day of 86400 seconds. Neither it nor type 99 holds back ordinary
    // hearts, so the header shows the full LifeCount.
    Manager->CheckAndAddEffectJewelHeart(103, 1, false);
    Manager->CheckAndAddEffectJewelHeart(99, 1, false);
    EXPECT_EQ(Manager->mGainInfiniteHeartRemain, 86400);
    EXPECT_EQ(Manager->DisplayHeart(), Save().mItem->LifeCount());
}

// Simulates offline play with a wrong clock, from the start of the game until the server's time is known.
void UserDataManagerTest::PlayWithDeviceClockAhead(int hours) {
    ASSERT_FALSE(DateTimeUtil::IsServerTimeKnown());
    // The true time. With 9 hours the device is 32400 seconds ahead of it, far beyond the 3300 and
    // 600 seconds set below, so anything judged by the device's clock would have run out. With -9
    // the dates below lie ahead of the device's clock.
    const DateTime start = DateTimeUtil::Now().AddSeconds(-3600 * hours);
    Data::User::Item& items = *Save().mItem;
    Data::User::ActiionLogSaves& logs = *Save().mActionLogSaves;
    logs.InitLastSessionTime(); // loading takes many frames on a busy machine
    logs.mTotalPlayTime = 0;
    logs.mContinuousDays = 30;
    logs.mLastSettionTime = start;
    items.mInfilintyLifeExpireDate = start.AddSeconds(3300);
    items.mInfilintyLifeReminingPlayTime = 3300;
    items.mIsInfinityLifeState = true;
    items.NormalLifeCount = 2;
    items.OldestLifeUseTime = start;
    items.AddTicket(-items.Ticket());
    items.NextTicketRecoverTime = DateTimeUtil::GetNextDayChangeTime(start);
    items.AddItemDeadline(10101, 1, start.AddSeconds(600).UnixSeconds());

    Frames(60);
    items.RecoverTicket();
    EXPECT_EQ(items.NormalLifeCount, 2) << "nothing comes before the time is known";
    EXPECT_EQ(items.Ticket(), 0);
    EXPECT_EQ(items.GetInfinityLifeRemineSec(), 3300);

    // From here the device's clock counts as the time, though it is wrong by hours. The endless
    // lives may lose the seconds played but not the hours of the error.
    DateTimeUtil::TrustDeviceClock();
    items.AddInfinityBoosterTime(11001, 900);
    Frames(60);
    items.RecoverTicket();
    // By a clock that is ahead, this item ran out long ago. It must not be removed yet, which the
    // deadline list shows further down.
    items.CheckAllItemDeadline();
    logs.UpdatePlayTime(false);
    EXPECT_NEAR(items.GetInfinityLifeRemineSec(), 3299, 1);

    // Now the true time is known, and the clock jumps by the full error. The amounts left may
    // differ from before by the few seconds played, not by the jump.
    DateTimeUtil::SetServerTime(start.UnixSeconds() + 2);
    Frames(60);
    logs.UpdatePlayTime(false);
    EXPECT_NEAR(items.GetInfinityLifeRemineSec(), 3298, 2);
    EXPECT_NEAR(items.GetInfinityBoosterRemineSec(11001), 898, 2);
    EXPECT_EQ(items.GetDeadlineList(10101).Count(), 1);
    // Using a life starts the recovery, and a date stored by the wrong clock must not make the
    // wait longer than one full period.
    items.SubLifeCount(1);
    EXPECT_LE(items.GetLifeRecoverSec(), Data::User::Item::LifeRecoverSec);
    EXPECT_LE(items.NextTicketRecoverTime, DateTimeUtil::GetNextDayChangeTime());
    // Just the seconds that were played may count, not the 32400 between the two clocks.
    EXPECT_GE(logs.mTotalPlayTime, 2);
    EXPECT_LE(logs.mTotalPlayTime, 4);
    EXPECT_GE(logs.mContinuousDays, 30);
}

TEST_F(UserDataManagerTest, ADeviceClockAheadTakesNothing) { PlayWithDeviceClockAhead(9); }
TEST_F(UserDataManagerTest, ADeviceClockBehindTakesNothing) { PlayWithDeviceClockAhead(-9); }

TEST_F(UserDataManagerTest, AClockThatWasAheadOnceHoldsNothingUp) {
    constexpr int64_t Day = 86400;
    // Dates 400 days ahead, as a clock that was once wrong would have left them. Taken at their
    // word, they would block presents, visitors and adverts for more than a year.
    const int64_t now = DateTimeUtil::NowSeconds(), later = now + 400 * Day;
    Data::User::Player& player = *Save().mPlayer;
    const auto missions = Save().mMissions->GetMissionGroupSave(1, true);
    missions->DailyExpireTime = later;
    player.mSendPresentLastTimeDict.Put("ann", later);
    player.LastGetVisitor = DateTime::FromUnixSeconds(later);
    const Shared<Data::User::Ad::WatchData> adverts = Save().mAd->mDatas[int32_t(Define::Ad::UseType::FreeHeart)];
    *adverts = {.mCountDay = 3, .mLastTime = DateTime::FromUnixSeconds(later)};

    DateTimeUtil::TrustDeviceClock();
    Frames(60);
    EXPECT_EQ(missions->DailyExpireTime, later) << "the device's clock may be the one that is wrong";
    DateTimeUtil::SetServerTime(now);
    Frames(60);
    // Once the server's time is known, the expiry is drawn back to the next change of day.
    EXPECT_EQ(missions->DailyExpireTime, DateTimeUtil::GetDayChangeTime(1));
    // A date in the future counts as today, so the present is blocked now but free again one day
    // later. The visitors and the adverts are held to the same rule below.
    EXPECT_FALSE(FriendPresents::IsEnableSendPresent("ann"));

    DateTimeUtil::SetServerTime(now + Day);
    EXPECT_TRUE(FriendPresents::IsEnableSendPresent("ann"));
    EXPECT_TRUE(DateTimeUtil::IsNextDayRocket(player.LastGetVisitor, DateTimeUtil::Now()));
    Save().mAd->UpdateViewCountDay();
    EXPECT_EQ(adverts->mCountDay, 0);
}

constexpr const char* Lost = R"({
    "NormalQuestData": {"StageId": 30}, "MasterQuestData": {"StageId": 4},
    "IslandData": {"Progress": 12, "ProgressList": [1, 2], "KeyList": ["S0004_03"], "IslandGrowthLv": 3},
    "MewkinData": [{"Id": 6001}], "TutorialData": [{"Type": 0, "Id": 5}, {"Type": 1, "Id": 6}, {"Type": 2, "Id": 7}],
    "PrivacyOptionData": [{"Category": "ad", "Version": 2, "Agree": true}],
    "OptionData": {"UseSE": true}})";

TEST_F(UserDataManagerTest, GivesLostProgressBack) {
    ASSERT_TRUE(Manager->RestoreData(Lost));
    // Deleting the instance and loading again makes the checks read what was stored, not what
    // RestoreData left in memory.
    Data::UserData::DeleteInstance();
    Save().Load(false);
    const Data::User::Player& player = *Save().mPlayer;
    // The last finished stage is 30, so the player stands at 31. The master quest number is taken
    // over as it is.
    EXPECT_EQ(player.CurrentStageDisplayID(), 31);
    EXPECT_EQ(player.mLatestClearStageID, 1001030);
    EXPECT_EQ(player.CurrentMasterQuestID(), 4);
    EXPECT_EQ(Save().mIsland->GetInfoPerIsland(0)->ProgressList, List<int32_t>({1, 2}));
    EXPECT_TRUE(Save().mMewkin->IsPossesionMewkin(6001));
    // The type of a tutorial entry chooses its flags: 0 the general ones, 1 those of the island.
    // Type 2 belongs to neither, so id 7 must not turn up in them.
    EXPECT_TRUE(player.TutorialFlag.IsOn(5));
    EXPECT_TRUE(player.IslandTutorialFlag.IsOn(6));
    EXPECT_FALSE(player.TutorialFlag.IsOn(7) || player.IslandTutorialFlag.IsOn(7));
    EXPECT_TRUE(player.IsGDPRAgree("ad"));
    // The restored text names no such flags, so RestoreData has to see to them itself.
    EXPECT_TRUE(player.OtherFlag.IsOn(Flag::OpenEvent_Bingo));
    EXPECT_TRUE(player.OtherFlag.IsOn(Flag::InputName));
    EXPECT_FALSE(player.OtherFlag.IsOn(Flag::OpenEvent_SpRanking));
}

// The server offers the progress again until the game has confirmed it.
TEST_F(UserDataManagerTest, RestoresProgressWholeOrNotAtAll) {
    ExpectError("The restored progress");
    // Nothing, a null, a list and an object that breaks off: none of them may pass for progress,
    // as an accepted answer would count as confirmed.
    for (const char* damaged : {"", "null", "[]", R"({"MewkinData":[{"Id":)"})
        EXPECT_FALSE(Manager->RestoreData(damaged)) << damaged;
    ExpectError("Interrupted system call");
    {
        // Not one file change gets through, so the call has to report failure and leave the
        // progress in memory untouched too. The same text is then accepted, which shows that a
        // later try is possible.
        const WriteCut cut(0);
        EXPECT_FALSE(Manager->RestoreData(Lost));
    }
    EXPECT_TRUE(Save().mIsland->GetInfoPerIsland(0)->ProgressList.IsEmpty());
    EXPECT_TRUE(Manager->RestoreData(Lost));
    EXPECT_EQ(Save().mIsland->GetInfoPerIsland(0)->ProgressList.Count(), 2);
}

TEST_F(UserDataManagerTest, ConvertsAnOldSaveOnceAndKeepsWhatWasPaidFor) {
    LogIn();
    const auto convert = [&] {
        const Task<> converting = StartTask(Manager, Manager->ConvertSaveDataToV2000());
        Await([&] {
            const Ref<PopupBase> result = PopupManager::Instance()->CurrentPopup();
            // The conversion shows a dialog and waits for it, so it has to be confirmed here as
            // soon as it can be played, or the task would not end.
            if (result && result->IsPlayable()) result->OK();
            return !converting.IsRunning();
        });
    };
    convert();
    EXPECT_EQ(Heard("PostVersionUpdateConvert"), 0) << "the save is not old";

    Data::User::Item& items = *Save().mItem;
    // 100 jewels for 50, which gives the unit price of 0.5 checked after the conversion.
    items.AddPaidJewel(100, 50);
    items.AddFreeJewel(7);
    items.AddDressUpItem(150003);
    items.AddIslandSelectBuilding(70005, 1); // not the next id
    Save().mPlayer->SetCurrentStageDisplayID(40);
    Save().mPlayer->SupportID = "support";
    Save().mIsland->GetInfoPerIsland(0)->ProgressList.Add(7);
    Save().mMewkin->AddPossessionMewkinIdList(6001, false);
    Save().mMewkin->AddPossessionMewkinIdList(6002, false);
    Save().mSubQuest->ClearedInfos.Add(3, New<Data::User::SubQuest::UnitPerSection>())->Index = 2;
    Save().mPlayer->OtherFlag.On(Flag::BeforeV2000User);
    // Nobody is there to press a button, so the error dialog is replaced by an immediate retry.
    // The scripted 500 is used up by then, and the retry gets through.
    ServerHooks::ShowErrorDialog = [](FailedDialogType, int32_t, const Text&, auto retry, auto) { retry(); };
    Server.Add({.Path = "/version-update/convert", .Status = 500, .Body = "{}"});
    // The second round must find nothing left to convert, otherwise the bonus jewels would be
    // given twice.
    for (int i = 0; i < 2; ++i) convert();
    EXPECT_EQ(Heard("PostVersionUpdateConvert"), 1) << "the refused call never arrived";
    EXPECT_EQ(OnServer().Count(), 1);

    Data::UserData::DeleteInstance();
    Save().Load(false);
    EXPECT_EQ(Save().mItem->PaidJewel(), 100);
    EXPECT_EQ(Save().mItem->mPaidJewelList[0].mUnitPrice, 0.5f);
    // Standing at stage 40 means 39 finished ones at 200 each, so 7800. With the 7 jewels from
    // before, 10000 and 1400, the sum is 19207.
    EXPECT_EQ(Save().mItem->FreeJewel(), 7 + 10000 + 39 * 200 + 1400);
    EXPECT_TRUE(Save().mItem->HasDressUpItem(140060));
    EXPECT_FALSE(Save().mItem->HasDressUpItem(150003));
    EXPECT_EQ(Save().mPlayer->SupportID, "support");
    // Of the two companions added above only 6001 stays, and the island starts over without
    // progress.
    EXPECT_EQ(Save().mMewkin->PossessionMewkinIdList, List<int32_t>{6001});
    EXPECT_TRUE(Save().mIsland->GetInfoPerIsland(0)->ProgressList.IsEmpty());
}

} // namespace
