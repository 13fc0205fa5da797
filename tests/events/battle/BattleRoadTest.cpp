#include "../../app/HomeTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "engine/text/Format.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventScreen.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/items/Item.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/store/PracticeStore.h"

namespace {

using Define::Item::Id;
using Lesson = Define::IslandTutorialData::Id;
using S = HomeGame::STATE;

// Plays a battle of the local server, starting on the island.
struct BattleRoadTest : HomeTest {
    void Open(S screen) {
        for (const Lesson lesson : {Lesson::CoopMonsterBattleESEvent, Lesson::CoopMonsterBattleESRewardBox,
                                    Lesson::CoopMonsterBattleNSEvent, Lesson::CoopMonsterBattleNSRewardBox})
            Save().mPlayer->IslandTutorialFlag.On(lesson);
        HomeGame::Instance()->ChangeState(screen);
        Await([] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            return front && front.As<EventScreen>() && !front.As<EventScreen>()->IsBusy();
        });
        Frames(30);
    }
    // Presses the button again and again until the dialog opens, since updates of the team may interrupt it.
    void PressUntil(const char* button, const char* dialog) {
        Await([=, this] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            if (const auto screen = front.As<EventScreen>(); screen && !screen->IsBusy()) Press(button);
            return IsFront(dialog);
        });
    }
    static int32_t Owned(Id item) { return Save().mItem->GetItemNum(item); }
};

// The player returns from the stage to the battle, and the server counts the stage for the team.
TEST_F(BattleRoadTest, LeadsBackFromItsStages) {
    GoTo("CoopMonsterBattle");
    ComeHome(1001030);
    ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES()->Set(
        Data::User::IEventSave::FlagBit::WatchedStartPopup);
    Open(S::CoopMonsterBattleES);
    PressUntil("Frame/StagePlayButton", "CoopMonsterBattleStagePlayPopup_00001");
    Await([] { return !FindObject<StagePlayPopup>("StagePlayPopup")->IsBusy(); });
    Frames(30);
    Press("StagePlayPopup/Start/Play");
    const auto stage = [] { return Scenes::FindAll<PuzzleGame>(); };
    Await([&] {
        return !stage().IsEmpty() &&
               (stage()[0]->Flow->IsPuzzlePlaying() || stage()[0]->Flow->mState == StageFlow::STATE::SEQUENCE_TUTORIAL);
    });
    EXPECT_EQ(Heard("/raid/puzzle/start"), 1);
    stage()[0]->End->GoHome();
    Await([] { return IsFront("CoopMonsterBattlePopup_00001"); });
}

// A player who is offline has no team, but gets one as soon as there is a connection.
TEST_F(BattleRoadTest, HasATeamOnceThereIsAConnection) {
    GoTo("CoopMonsterBattle");
    ComeHome(1001030);
    const auto reached = ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES();
    reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    GetService().OfflineMode = true;
    Open(S::CoopMonsterBattleES);
    EXPECT_EQ(reached->TeamMemberNum(), 0);
    GetService().OfflineMode = false;
    Await([&] { return reached->TeamMemberNum() == 3; });

    // Neither a new team nor a late report of a win may bring back cakes that have been thrown.
    const auto win =
        StartProcessTask(tavro_App_API::ApiRequest::GetRaidPuzzleStart.Ask(ToText(reached->ScheduleId), "1"));
    Await([&] { return !win.IsRunning(); });
    reached->CompetitionPuzzleFinishRequestList.Add({.PuzzleSessionID = (*win.Result())->PuzzleSessionID,
                                                     .ScheduleId = ToText(reached->ScheduleId),
                                                     .Score = 30,
                                                     .StageID = 1});
    reached->UserList[0]->TokenNum = 8;
    reached->Mission->FinishTime = DateTimeUtil::NowSeconds() - 5;
    Await([] { return FindObject("Frame/SkipButtonObject")->IsActiveInHierarchy(); });
    EXPECT_TRUE(reached->CompetitionPuzzleFinishRequestList.IsEmpty());
    const Text next = Format("\"StatusUnixtime\":{0}", reached->Mission->FinishTime - 1);
    Await([&] { return Server.Heard().Find([&](const auto& call) { return call.Body.Contains(next); }) != nullptr; });
}

// While the player requests another team, a late response about the old team must be ignored.
TEST_F(BattleRoadTest, KeepsANewTeam) {
    GoTo("CoopMonsterBattle");
    ComeHome(1001030);
    const auto reached = ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES();
    reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    const auto team = [&] {
        Text all;
        for (const auto& member : reached->UserList) all = all + member->FriendID + " ";
        return all;
    };
    Server.Add({.Path = "/raid/status", .Delay = 0.5f});
    Open(S::CoopMonsterBattleES);
    const Text before = team();
    PressUntil("Frame/TeamChangeButton", "CommonPopupMini");
    Press("CommonPopupMini/Panel/Buttons/OK");
    Await([&] { return reached->LastTeamEditTime > 0; });
    const Text after = team();
    EXPECT_NE(after, before);
    Frames(120);
    EXPECT_EQ(team(), after);
}

struct Kind {
    const char* Type;
    S Screen;
    Id Box;
    const char* Dialog;
};
struct ChestTest : BattleRoadTest, testing::WithParamInterface<Kind> {};
INSTANTIATE_TEST_SUITE_P(Kinds, ChestTest,
                         testing::Values(Kind{"CoopMonsterBattle", S::CoopMonsterBattleES,
                                              Id::CoopMonsterBattleESRewardBox, "CoopMonsterBattleRewardBoxPopup"},
                                         Kind{"CoopMonsterBattleNS", S::CoopMonsterBattleNS,
                                              Id::CoopMonsterBattleNSRewardBox, "CoopMonsterBattleNSRewardBoxPopup"}));

TEST_P(ChestTest, IsSoldWithAllThatIsInIt) {
    const auto [type, screen, box, dialog] = GetParam();
    GoTo(type);
    ComeHome(1001030);
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [](auto) -> Task<PracticeStore::Choice> {
        co_return PracticeStore::Choice::Buy;
    };
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    const auto ofCity = events->mCurrentSave_CoopMonsterBattleNS();
    const Shared<Data::User::EventCoopMonsterBattleESSave> reached =
        ofCity ? ofCity : events->mCurrentSave_CoopMonsterBattleES();
    reached->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    const char* chest = "Frame/RewardBoxObject";
    const int32_t first = reached->getMaster()->BaseData->RewardBoxTriggerStageNum;
    const auto content = static_cast<Id>(reached->getMaster()->BaseData->RewardBoxItemId);
    reached->CurrentStageDispID = first;
    Open(screen);
    EXPECT_FALSE(FindObject(chest)->IsActive());
    GoBackHome();

    reached->CurrentStageDispID = first + 1;
    if (ofCity) ofCity->ShowRewardBox = true;
    Save().mItem->AddItem(box, 320, 1);
    const int32_t before = Owned(content);
    Open(screen);
    PressUntil(chest, dialog);
    Frames(30);
    Press("Window/BtnBuy");
    Await([] { return IsFront("GetItemPopup"); });
    EXPECT_EQ(Owned(content), before + 320);
    EXPECT_EQ(Owned(box), 0);
    GoBackHome();

    // The payment for another box arrives after the player has seen the end of the event.
    Save().mItem->AddItem(box, 400, 1);
    reached->Set(Data::User::IEventSave::FlagBit::WatchedEndPopup);
    PaymentStore::Current()->Buy(type == Text("CoopMonsterBattle") ? "tavro.rewardbox" : "tavro.rewardbox.ns");
    Await([] { return !ShopManager::Instance()->Buying->IsRemainTransaction().IsEmpty(); });
    HomeGame::Instance()->ChangeState(S::Enter);
    Await([] { return IsFront("PurchaseRestoreNoticePopup"); });
    GoBackHome();
    EXPECT_EQ(Owned(content), before + 720);
}

} // namespace
