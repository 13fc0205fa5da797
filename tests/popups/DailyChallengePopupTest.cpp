#include "popups/missions/DailyChallengePopup.h"

#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/MissionHooks.h"
#include "design/DesignTables.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/events/Schedule.h"
#include "design/events/SettingManifest.h"
#include "engine/assets/TextAsset.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/WriteCut.h"
#include "engine/ui/Label.h"
#include "events/MissionManager.h"
#include "events/ScheduleManager.h"
#include "popups/items/GetItemPopup.h"
#include "popups/missions/ChallengeRewards.h"
#include "save/events/EventSaves.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

using Status = Data::User::MissionSaves::MissionSave::MISSIONSTATUS;
constexpr int32_t Group = 1001, Key = 15, Acorn = 5, Ticket = 501;

struct DailyChallengePopupTest : PopupTest {
    static constexpr int64_t Now = 1'750'000'000;

    // A box that needs five keys, and missions that give two keys each.
    DailyChallengePopupTest() {
        DateTimeUtil::SetServerTime(Now);
        GetTables().mSettingManifest = New<SettingManifest>();
        GetTables().mSettingManifest->enableDailyChallenge = 1;
        Save().mIsland->GetInfoPerIslandSelected()->AddProgressKey("S0002_08");
        Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
        MissionDatas table{.groupid = Group};
        const auto reward = [](int32_t item, int32_t num) {
            return New<MissionDatas::RewardData>(MissionDatas::RewardData{item, num});
        };
        table.treasurebox->needkeynum = 5;
        table.treasurebox->rewards = {reward(Acorn, 100)};
        for (int32_t id = Group * 1000 + 1; id <= Group * 1000 + 4; ++id) {
            const auto mission = table.datas.Add(id, New<MissionDatas::MissionData>());
            mission->valid = true;
            mission->id = id;
            mission->rewardkeynum = 2;
            mission->reward = reward(Acorn, 1);
        }
        ResManager::Instance()->Replace("DailyMissionData", New<TextAsset>(MessagePack::Write(table)));
        bool isLoaded = false;
        MissionManager::Instance()->ReloadMissionData({Process, [&](bool) { isLoaded = true; }});
        RunUntil([&] { return isLoaded; });
        Frames();
        for (const auto& [id, mission] : MissionManager::Instance()->DailyMissions()->datas)
            Save().mMissions->GetMissionSave(id)->SetStatus(Status::CLEAR);
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static void Miss(int32_t keys) {
        const auto today = Save().mMissions->GetMissionGroupSave(Group, true);
        today->mTreasureBoxKeyNum = 5;
        today->mNeedKeyNum = keys;
    }
    static int32_t Missing() { return Save().mMissions->GetMissionGroupSave(Group, true)->mNeedKeyNum; }
    static Text Count() { return Scenes::Find("KeyNum")->GetComponent<Label>()->GetText(); }
    void Collect() {
        Press("DailyChallengePopup/Frame/Panel/DailyPage/Scroll/Viewport/Challenges/Challenge(Clone)/ReceiveBtn");
    }
    void CloseBox() {
        RunUntil(
            [&] { return Manager->CurrentPopup()->Id() == "GetItemPopup" && Manager->CurrentPopup()->IsPlayable(); });
        Manager->CurrentPopup()->Close();
        RunUntil([&] { return Manager->CurrentPopup()->Id() == "DailyChallengePopup"; });
    }
    static void Vote(int32_t most) {
        const auto schedules = ScheduleManager::Instance();
        const auto vote = schedules->mCurrentSchedule_PopularityVoteData = New<EventPopularityVoteData>();
        vote->BaseData = New<EventPopularityVoteData::BaseDataModel>();
        vote->BaseData->VoteItemID = Ticket;
        vote->BaseData->IsMission = 1;
        vote->BaseData->MissionPresentCount = 2;
        vote->BaseData->MaxVoteCount = most;
        schedules->mCurrentSchedule_PopularityVote = New<tavro_App_API::Schedule>();
        schedules->mCurrentSchedule_PopularityVote->ScheduleID = "78";
        const auto save = New<Data::User::PopularityVoteEventSave>();
        save->ValidAt = Now - 60;
        save->InValidAt = save->BufferedAt = Now + 3600;
        Save().mEventSaves->mSaves.Put("78", save);
    }
};

// The second mission opens the box, and the surplus key is lost.
TEST_F(DailyChallengePopupTest, FillsTheBoxWithKeys) {
    Miss(3);
    const int32_t acorns = Save().mItem->Acorn();
    const auto shown = Ask(DailyChallengePopup::Show());
    EXPECT_EQ(Count(), "2/5");
    Collect();
    RunUntil([] { return Count() == "4/5"; });
    Collect();
    PressBack(); // the box is opening
    CloseBox();
    RunUntil([] { return Count() == "0/5"; });
    EXPECT_EQ(Save().mItem->Acorn(), acorns + 102);
    Frames(60);
    PressBack();
    RunUntil([&] { return !shown.IsRunning(); });
}

TEST_F(DailyChallengePopupTest, OpensABoxWithKeysFromElsewhere) {
    Miss(4);
    Save().mItem->AddItem(Key, 7, Now);
    const auto shown = Ask(DailyChallengePopup::Show());
    EXPECT_EQ(Count(), "8/5");
    CloseBox();
    RunUntil([] { return Missing() == 2; });
    EXPECT_EQ(Save().mItem->GetItemNum(Key), 0);
    EXPECT_EQ(Count(), "3/5");
}

TEST_F(DailyChallengePopupTest, TellsThatNewMissionsComeAfterClosing) {
    MissionHooks::IsDailyScreenOpen = [] { return true; };
    const auto shown = Ask(DailyChallengePopup::Show());
    const auto line = Scenes::Find("RemainTime")->GetTransform()->Parent()->Find("CloseForNew")->GetSceneObject();
    EXPECT_FALSE(line->IsActive());
    DateTimeUtil::SetServerTime(Now + 2 * 86400);
    Frames(2);
    EXPECT_TRUE(line->IsActive());
}

// Another dialog, such as one for a present, may hide this one for a while. Afterwards it must show the same page.
TEST_F(DailyChallengePopupTest, LeavesKeysAloneOnTheOtherPage) {
    Miss(1);
    const auto shown = Ask(DailyChallengePopup::Show());
    Frames(60);
    Press("Tabs/Records");
    Save().mItem->AddItem(Key, 1, Now);
    const auto gift = Ask(GetItemPopup::ShowAndCount({{.ItemId = Acorn, .Num = 1}}, "", PopupManager::CloseType::Hide));
    CloseBox();
    Frames(120);
    EXPECT_EQ(Save().mItem->GetItemNum(Key), 1);
    PressBack();
    RunUntil([&] { return !shown.IsRunning(); });
}

TEST_F(DailyChallengePopupTest, LeavesNoKeyBehind) {
    Miss(5);
    const auto shown = Ask(DailyChallengePopup::Show());
    Collect();
    const Ref<Transform> keys = Scenes::Find("Keys")->GetTransform();
    RunUntil([&] { return !keys->Children().IsEmpty(); });
    PressBack();
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_TRUE(keys->Children().IsEmpty());
    EXPECT_EQ(Missing(), 3);
}

// Interrupts the game at each change of a file. The mission, its keys and the content of the box must be saved
// together.
TEST_F(DailyChallengePopupTest, NeitherLosesNorRepeatsWhatItGives) {
    const int32_t id = Group * 1000 + 1;
    const Shared<MissionDatas::MissionData> mission = MissionManager::Instance()->DailyMissions()->datas[id];
    bool isWhole = false;
    for (int32_t changes = 0; !isWhole; ++changes) {
        SCOPED_TRACE(changes);
        Miss(1);
        Save().mMissions->GetMissionSave(id)->ResetProgress();
        Save().mMissions->GetMissionSave(id)->SetStatus(Status::CLEAR);
        Save().SaveAll();
        FinishWorkers();
        const int32_t before = Save().mItem->Acorn();
        {
            const WriteCut cut(changes);
            ChallengeRewards::Receive(*mission);
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        Data::UserData::DeleteInstance();
        Save().Load(false);
        const bool isGiven = Save().mMissions->GetMissionSave(id)->IsClosed();
        EXPECT_EQ(Save().mItem->Acorn(), isGiven ? before + 101 : before);
        EXPECT_EQ(Missing(), isGiven ? 5 : 1);
    }
    ExpectError("Interrupted system call");
}

TEST_F(DailyChallengePopupTest, KeepsAMissionWhoseRewardCannotBeGranted) {
    constexpr int32_t EndlessLives = 103, Absurd = 99'999'999;
    const Shared<MissionDatas::MissionData> mission = MissionManager::Instance()->DailyMissions()->datas.Values()[0];
    *mission->reward = {EndlessLives, Absurd};
    Miss(5);
    ExpectError("can't be granted");
    EXPECT_FALSE(ChallengeRewards::Receive(*mission));
    EXPECT_TRUE(Save().mMissions->GetMissionSave(mission->id)->IsNeedClosed());
    EXPECT_EQ(Missing(), 5);
}

// The player gets no more tickets than the vote allows.
TEST_F(DailyChallengePopupTest, AddsTicketsForAVote) {
    Vote(3);
    EXPECT_EQ(ChallengeRewards::VoteTickets().Num, 2);
    for (const int32_t tickets : {2, 2}) {
        Miss(1);
        const auto& missions = MissionManager::Instance()->DailyMissions()->datas;
        for (const auto& [id, mission] : missions)
            if (Save().mMissions->GetMissionSave(id)->IsNeedClosed()) {
                ChallengeRewards::Receive(*mission);
                break;
            }
        EXPECT_EQ(Save().mItem->GetItemNum(Ticket), tickets);
    }
    EXPECT_EQ(ChallengeRewards::VoteTickets().Num, 0);
}

} // namespace
