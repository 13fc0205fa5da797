/*
 * Checks the power-up challenge: how it is unlocked, how it is announced and how its popup leads
 * to the newest stage. The fixture sets up a running event with matching entries in the
 * ScheduleManager and the save. The tests then start a task of HomePowerUp, press buttons in the
 * popups it opens, and wait for it to end. AwaitFront() has to come before each press, because the
 * popups open and close over several frames.
 */
#include "home/puzzle/HomePowerUp.h"

#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/Schedule.h"
#include "design/puzzle/StageDatas.h"
#include "events/ScheduleManager.h"
#include "home/HomeRequests.h"
#include "home/events/HomeEvents.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSaves.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"
#include "ui/buttons/TavroButton.h"

namespace {

using STATE = HomeGame::STATE;
using Seen = Data::User::IEventSave::FlagBit;

struct HomePowerUpTest : PopupTest {
    static constexpr int64_t Now = 1'750'000'000;
    const Ref<HomeGame> Home = SceneObject::Create("Home")->AddComponent<HomeGame>();

    HomePowerUpTest() {
        DateTimeUtil::SetServerTime(Now);
        Home->SetEnabled(false); // the test controls the home's states
        const Ref<SceneObject> over = SceneObject::CreateRect("Over");
        Home->mPlayBtnDummyCommingSoon = over->AddComponent<TavroButton>();
        over->SetActive(false);
        const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
        schedules->mCurrentSchedule_PowerUpData = New<EventPowerUpData>();
        const auto schedule = schedules->mCurrentSchedule_PowerUp = New<tavro_App_API::Schedule>();
        schedule->ScheduleID = "77";
        schedule->ValidAt = Now - 60;
        schedule->InvalidAt = schedule->BufferedAt = Now + 3600;
        const auto save = New<Data::User::EventPowerUpSave>();
        // The save holds its own copy of this date, so both have to agree.
        save->BufferedAt = schedule->BufferedAt;
        Data::UserData::Instance()->mEventSaves->mSaves.Put("77", save);
    }
    static Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
    void AwaitFront(const char* dialog) {
        RunUntil([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            // The ID alone isn't enough: a popup can already be in front while it isn't ready for
            // a press.
            return front && front->Id() == dialog && front->IsPlayable();
        });
        Frames(15);
    }
};

// A player who is replaying an old stage is asked before the challenge takes them to the newest one.
TEST_F(HomePowerUpTest, LeadsToTheNewestStage) {
    // The latest win is stage 1001050, so the newest stage is 1001051, while the player is at
    // 1001020.
    ThePlayer().mLatestClearStageID = 1001050;
    ThePlayer().mCurrentStageID = 1001020;
    const auto shown = StartProcessTask(HomePowerUp::OnShowDialogBeginEventPowerUp_Enter(*Home));
    AwaitFront("PowUpBonusPopup");
    // The start counts as seen as soon as the popup is open, before any button is pressed.
    EXPECT_TRUE(ScheduleManager::Instance()->mCurrentSave_PowerUp()->Has(Seen::WatchedStartPopup));
    Press("PowUpBonusPopup/Play");
    AwaitFront("CommonPopupMini");
    Press("CommonPopupMini/Panel/Buttons/Cancel");
    // Cancelling leads back to the first popup and leaves the stage as it was, so the player can
    // choose again.
    AwaitFront("PowUpBonusPopup");
    EXPECT_EQ(ThePlayer().mCurrentStageID, 1001020);
    Press("PowUpBonusPopup/Play");
    AwaitFront("CommonPopupMini");
    Press("CommonPopupMini/Panel/Buttons/OK");
    RunUntil([&] { return !shown.IsRunning(); });
    EXPECT_EQ(ThePlayer().mCurrentStageID, 1001051);
    EXPECT_EQ(Home->State(), STATE::StagePlayPopup);

    const auto again = StartProcessTask(HomePowerUp::OnEventPowerUp_Enter(*Home));
    AwaitFront("PowUpBonusPopup");
    Press("PowUpBonusPopup/Play"); // the player is already at the newest stage
    // The task can end here only if no question was opened, since nothing presses its buttons.
    RunUntil([&] { return !again.IsRunning(); });

    // Wins one stage after the other until there is no next one, which is reported as a number
    // that isn't positive. The number of stages in the tables therefore doesn't matter.
    while (ThePlayer().GetLatestNextChallengeStageID() > 0)
        ThePlayer().mLatestClearStageID = ThePlayer().GetLatestNextChallengeStageID();
    const auto last = StartProcessTask(HomePowerUp::OnEventPowerUp_Enter(*Home));
    AwaitFront("PowUpBonusPopup");
    Press("PowUpBonusPopup/Play"); // there is no newer stage, so the game doesn't ask
    RunUntil([&] { return !last.IsRunning(); });
}

// The event is normally unlocked by winning a stage. Players who passed that stage before the tables were downloaded
// must get it, too.
TEST_F(HomePowerUpTest, IsOpenToWhoHasComeFarEnough) {
    AssetHooks::IsRemoteDataLoaded = [] { return true; };
    const auto stages = GetTables().mCurrentCityStageDatas = New<StageDatas>();
    // The two numbers lie on either side of the limit: at stage 45 the event stays locked, at 46
    // it opens and its start popup is requested.
    for (const int32_t number : {45, 46}) {
        const auto stage = New<Stage>();
        stage->stageid = ThePlayer().mCurrentStageID = 1001000 + number;
        stage->displayid = number;
        stages->AddStages(stage);
        // Each round begins with the event locked, so that Unlock() has something to decide.
        ThePlayer().OtherFlag.Off(Define::OtherFlag::Id::OpenEvent_PowerUp);
        EXPECT_EQ(HomeEvents::Unlock(*Home), number == 46);
        EXPECT_EQ(Home->Requests->m_PowerUpStartPopupRequest, number == 46);
    }
}

// If another event's screen is open when the challenge begins, it is announced there, and not again at home.
TEST_F(HomePowerUpTest, IsAnnouncedOnceOverAnotherScreen) {
    ThePlayer().OtherFlag.On(Define::OtherFlag::Id::OpenEvent_PowerUp);
    Home->Requests->m_PowerUpStartPopupRequest = true;
    const Task<> told = StartProcessTask(HomePowerUp::Announce());
    AwaitFront("PowUpBonusPopup");
    Press("PowUpBonusPopup/Play");
    RunUntil([&] { return !told.IsRunning(); });
    // Play only closes the popup here. It must not pull the player out of the other screen to a
    // stage.
    EXPECT_NE(Home->State(), STATE::StagePlayPopup);
    EXPECT_FALSE(Home->Requests->m_PowerUpStartPopupRequest);
    // With the request used up there is nothing left to tell, and an empty task is returned
    // instead of one to wait for.
    EXPECT_FALSE(HomePowerUp::Announce());
}

} // namespace
