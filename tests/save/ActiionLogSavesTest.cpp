/*
 * Tests how action logs wait in two lists, a normal one and one for records that must arrive, and
 * how Send brings them to the server in requests of up to ten. The scripted server notes the
 * records of each request in Got and takes a few frames to answer, so a test can act while a
 * request is running. Records leave their list only when they have been dealt with, which is why
 * the tests compare both Got and the lists. The last tests cover play time and the cleaning up
 * that loading an old save brings about.
 */
#include "save/analytics/ActiionLogSaves.h"

#include "core/DateTimeUtil.h"
#include "core/define/ActionLogKind.h"
#include "core/define/OtherFlag.h"
#include "core/files/ZUNEncryptDataWriter.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/frame/FrameLoop.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"
#include "engine/web/ScriptedWeb.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/SessionRecords.h"

namespace Data::User {
namespace {

using KIND = Define::ActionLog::KIND;

// Uses a server that refuses the next calls, as many as the test sets.
struct ActiionLogSavesTest : GameTest {
    ActiionLogSavesTest() {
        Device::Get().FixedReachability = Network::Local;
        const Shared<Player> player = UserData::Instance()->mPlayer;
        player->Uuid = "device";
        player->OtherFlag.On(Define::OtherFlag::Id::FirstLogined);
        Web.On("/action-log", [this](const WebCall& call) {
            const std::string_view body(reinterpret_cast<const char*>(call.Body.Data()), size_t(call.Body.Count()));
            const JsonValue request = Json::Parse(body);
            List<Text>& logs = Got.Add(List<Text>::Empty());
            for (const JsonValue& log : request["Logs"].Items()) logs.Add(log["FlagBody"].ToText());
            const bool isBad = logs.Find([](const Text& log) { return log == "bad"; });
            // A request with "bad" gets 400 and uses up no refusal. Any other lowers Refusals,
            // even below zero, so a test has to assign the number and not add to it.
            return ScriptedAnswer{.Status = isBad ? 400 : Refusals-- > 0 ? 500 : 200, .Body = "{}", .Frames = 3};
        });
    }
    void Finish() { Frames(40); } // enough frames for several calls
    void Stack(int count, bool isCertain) {
        for (int i = 0; i < count; ++i)
            Logs.Stack(KIND::login, (isCertain ? "certain" : "normal") + std::to_string(i), isCertain);
    }

    ActiionLogSaves& Logs = *UserData::Instance()->mActionLogSaves;
    List<List<Text>> Got;
    int Refusals = 0;
};

TEST_F(ActiionLogSavesTest, SendsTheMostImportantFirst) {
    Stack(12, false);
    Stack(3, true);
    Logs.Send();
    // The server has noted the second request but its answer is still some frames away, so the
    // next record arrives in the middle of it.
    RunUntil([&] { return Got.Count() == 2; });
    Stack(1, true); // must wait for the next request
    Finish();
    EXPECT_EQ(Got[0].Count(), 10);
    // The three certain records go first and normal0 to normal6 fill up the ten. The other five
    // follow without another call of Send, and so does the late record.
    EXPECT_EQ(Got[0][2], "certain2");
    EXPECT_EQ(Got[0][9], "normal6");
    EXPECT_EQ(Got[1].Count(), 5);
    EXPECT_EQ(Got[1][0], "normal7");
    EXPECT_EQ(Got[2], List<Text>{"certain0"});
    EXPECT_TRUE(Logs.mActionLogList.IsEmpty() && Logs.mActionLogCertaintySendList.IsEmpty());
}

TEST_F(ActiionLogSavesTest, KeepsWhatDidNotArrive) {
    Stack(12, false);
    Refusals = 1;
    Logs.Send();
    Finish();
    // A refused request removes nothing and isn't repeated by itself.
    EXPECT_EQ(Logs.mActionLogList.Count(), 12);
    tavro_App_API::ApiRequest::PutActionLog({}); // a call that blocks the next one
    Logs.Send();
    Finish();
    Logs.Send();
    Logs.Send(); // the first request is still running
    Finish();
    // Got[0] is the refused request and Got[1] the empty call from PutActionLog. Got[2] brings the
    // first ten again and Got[3] the last two, so the doubled Send caused no extra request.
    EXPECT_EQ(Got.Count(), 4);
    EXPECT_EQ(Got[2][0], "normal0") << "once more";
    EXPECT_EQ(Got[3].Count(), 2);
}

// A player who returns to the title reloads the save while a request is running.
TEST_F(ActiionLogSavesTest, TellsNothingTwiceAfterAReturnToTheTitle) {
    Stack(3, false);
    Stack(2, true);
    // The five records are in the file now, so Load brings them back although the running request
    // already carries them.
    UserData::Instance()->SaveAll();
    Logs.Send();
    UserData::Instance()->Load(false);
    Finish();
    // Takes the section from the save again instead of using Logs, which was bound before the
    // reload.
    UserData::Instance()->mActionLogSaves->Stack(KIND::login, "new", false);
    UserData::Instance()->mActionLogSaves->Send();
    Finish();
    ASSERT_EQ(Got.Count(), 2);
    // The success of the old request has to remove the reloaded records too, or they would turn up
    // here beside "new".
    EXPECT_EQ(Got[1], List<Text>{"new"});
}

TEST_F(ActiionLogSavesTest, FollowsAWishThatComesDuringAFailure) {
    Stack(3, false);
    Refusals = 1;
    Logs.Send();
    // Comes while the first request is running and is remembered. With a single Send, the refusal
    // would have ended the matter.
    Logs.Send();
    Finish();
    EXPECT_EQ(Got.Count(), 2);
    EXPECT_TRUE(Logs.mActionLogList.IsEmpty());
}

// "bad" is a record that the server can't read.
TEST_F(ActiionLogSavesTest, LetsNoRecordHoldUpTheOthers) {
    Stack(3, true);
    Logs.Stack(KIND::deep_link, "bad", false);
    Stack(20, false);
    Logs.Send();
    RunUntil([&] { return Logs.mActionLogList.IsEmpty(); });
    Finish();
    // Counts only requests without "bad", which the server accepts because Refusals is 0. 3
    // certain and 20 normal records make 23; a lost record would lower the sum and a repeated one
    // raise it.
    int told = 0;
    for (const List<Text>& part : Got)
        if (!part.Contains("bad")) told += part.Count();
    EXPECT_EQ(told, 23) << "each once";
}

// When the player quits, the game waits for one request at most.
TEST_F(ActiionLogSavesTest, LeavesTheRestToTheNextStart) {
    Stack(12, false);
    Logs.Send();
    FrameLoop::RequestPause(true); // the game may be minimised as well
    FrameLoop::RequestQuit();
    RunUntil([&] { return !Logs.IsSending(); });
    // Normally the last two records would follow in a second request. Quitting ends the sending
    // after the first, and they stay in the list.
    EXPECT_EQ(Got.Count(), 1);
    EXPECT_EQ(Logs.mActionLogList.Count(), 2);
}

TEST_F(ActiionLogSavesTest, DropsTheOldestOfTooMany) {
    Stack(1001, false);
    Stack(1001, true);
    // The normal list holds 1000 records and gives up normal0 for the newest. The certain list
    // isn't cut at that length.
    EXPECT_EQ(Logs.mActionLogList.Count(), 1000);
    EXPECT_EQ(Logs.mActionLogList[0]->flag_body, "normal1");
    EXPECT_EQ(Logs.mActionLogCertaintySendList.Count(), 1001);
}

TEST_F(ActiionLogSavesTest, CountsDaysAndSecondsOfPlay) {
    const auto setTime = [](int day, int hour) {
        DateTimeUtil::SetServerTime(DateTimeUtil::GetDateTime(2025, 6, day, hour, 0, 0, 0).UnixSeconds());
    };
    setTime(1, 14);
    Logs.InitLastSessionTime();
    // These 30 seconds count as play, but the hour of sleep that follows must not.
    Frames(1, 30);
    Time::PassRealSeconds(3600); // the computer sleeps
    Logs.UpdatePlayTime(false);
    EXPECT_EQ(Logs.mTotalPlayTime, 30);
    setTime(1, 15); // the next day has begun
    Logs.UpdatePlayTime(true);
    EXPECT_EQ(Logs.mTotalPlayTime, 30);
    EXPECT_EQ(Logs.mTotalPlayDays, 2);
    EXPECT_EQ(Logs.mContinuousDays, 2);
    EXPECT_EQ(Logs.mIntervalDays, 1);
    // Days change at 15:00, so 14:00 on the 5th still belongs to the day that began on the 4th.
    // That is three days after the one that began on the 1st: the interval is 3 and the unbroken
    // run starts again at 1.
    setTime(5, 14);
    Logs.UpdatePlayTime(true);
    EXPECT_EQ(Logs.mTotalPlayDays, 3);
    EXPECT_EQ(Logs.mContinuousDays, 1);
    EXPECT_EQ(Logs.mIntervalDays, 3);
}

// The first start of a new version deletes the old version's downloads. Reading a copy of the save doesn't.
TEST_F(ActiionLogSavesTest, ClearsDownloadsOfAnOldVersion) {
    const auto path = [](const char* name) { return Files::Join(Folders::Data(), Text("aa/Google/") + name); };
    const Shared<UserData> data = UserData::Instance();
    data->Load(false);
    data->SaveAll();
    for (const char* name : {"Local/a", "Remote/a", "Remote/font_a", "Remote/sub/b", "Font5/a"}) {
        Files::MakeFolder(Files::FolderOf(path(name)));
        Files::Write(path(name), "x");
    }
    const auto countFiles = [&] {
        // The search doesn't enter subfolders, so Remote/sub is listed on its own and its file is
        // counted once.
        int count = 0;
        for (const char* folder : {"Local", "Remote", "Remote/sub", "Font5"})
            count += Files::FindFiles(path(folder)).Count();
        return count;
    };
    const auto isDownloadForced = [&] {
        return data->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::ForceDownloadAfterVersionUp);
    };
    // Puts a save of the given version on the disk and loads it. The workers must finish first, or
    // a save still being written could replace this file, and the writer must be closed before
    // Load reads it.
    const auto storeVersion = [&](int32_t version) {
        data->mActionLogSaves->version = version;
        FinishWorkers();
        ZUNEncryptDataWriter writer("Save/d2000.dat");
        writer.WriteAll(MessagePack::Write(*data->mActionLogSaves));
        writer.Close();
        data->Load(false);
    };
    // A save of the current version deletes nothing and asks for no download.
    data->Load(false);
    EXPECT_EQ(countFiles(), 5);
    EXPECT_FALSE(isDownloadForced());
    storeVersion(2230);
    EXPECT_EQ(countFiles(), 4);
    EXPECT_TRUE(isDownloadForced());
    // The files aren't put back in between, so this version removes two more from the four that
    // were left.
    storeVersion(2229);
    EXPECT_EQ(countFiles(), 2);
}

} // namespace
} // namespace Data::User
