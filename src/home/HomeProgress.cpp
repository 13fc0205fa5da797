/*
 * Counts the days on which the player was here and the growth of the cat's power, and keeps both
 * in the save. Both functions return false on every path, whether they counted something or not.
 * CountDays needs only the saved time of the last counted day and the achievements. CountPower
 * first recalculates the points, then shows the gain, and leaves it to Settle to close the count
 * by saving and sending it.
 */
#include "home/HomeProgress.h"

#include "analytics/MenuLogs.h"
#include "app/ServiceState.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "design/puzzle/RirePowerSkills.h"
#include "design/puzzle/StageIDHelper.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/CockpitRirePower.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "server/ApiRequest.h"
#include "server/records/ProfileRecords.h"
#include "ui/missions/AchievementManager.h"

using Define::RirePower::CalcType;
using Flag = Define::OtherFlag::Id;
using STEP = Define::ActionLog::STEP;

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Others see it on their lists.
void SendPutMeRirePower() {
    // Offline the figures are not queued: they are read afresh from the save at the next Settle.
    if (GetService().OfflineMode) return;
    Data::User::RirePower& power = *Save().RirePower;
    tavro_App_API::ApiRequest::PutMeRirePower(
        {.BuildingCount = power.GetCalcConditionNum(CalcType::BuildingNum),
         .CostumeCount = power.GetCalcConditionNum(CalcType::DressNum),
         .FriendCount = power.GetCalcConditionNum(CalcType::FriendNum),
         .HelpedMewkinCount = power.GetCalcConditionNum(CalcType::SaveMewkinNum),
         .HonerRewardCount = power.GetCalcConditionNum(CalcType::HonorNum),
         .Level = power.GetCalcConditionNum(CalcType::NormalQuestClear),
         .MasterQuestLevel = power.GetCalcConditionNum(CalcType::MasterQuestClear),
         .RirePower = power.TotalCurrentPoint(),
         .ResidentMewkinCount = power.GetCalcConditionNum(CalcType::ResidentMewkinNum)},
        {}, {}, {.Mute = true});
}

// The next count finds what is new since this one.
void Settle() {
    Save().RirePower->UpdateRirePowerPointDic(CalcType::Max);
    Save().SaveRirePowerData();
    SendPutMeRirePower();
}

} // namespace

bool HomeProgress::CountDays(HomeGame&) {
    constexpr auto Days = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::LOGIN);
    // A reference into the save, so the assignment below moves the stored day on.
    int64_t& last = Save().mMissions->InAppAchivementLastLoginTime;
    const DateTime now = DateTimeUtil::Now();
    // An unknown time must not be stored as the last day, and a second visit on the same day must
    // not count again.
    if (!DateTimeUtil::IsTimeKnown() || !DateTimeUtil::IsNextDayRocket(DateTime::FromUnixSeconds(last), now))
        return false;
    last = now.UnixSeconds();
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    // Adds one to the total so far, so 6 becomes 7, even if several days have passed since the
    // last visit.
    achievements->SetProgress(Days, achievements->GetProgress(Days) + 1, true);
    return false;
}

bool HomeProgress::CountPower(HomeGame& home) {
    constexpr int32_t LastStageBefore = 1001026;
    const bool isReady = Save().mIsland->IsPassedProgressKey("S0000_18") &&
                         Save().mPlayer->CurrentStageDisplayID() > StageIDHelper::StageIDToDisplayID(LastStageBefore) &&
                         !TutorialUIManager::Instance()->IsRequestWait &&
                         !TutorialUIManager::Instance()->IsRequestProcessing;
    // While a tutorial waits or runs, nothing is counted, and the gain is left for a later call.
    if (!isReady) return false;
    const bool isFirst = !Save().mPlayer->OtherFlag.IsOn(Flag::OpenRirePower);
    if (isFirst) {
        Save().mPlayer->OtherFlag.On(Flag::OpenRirePower);
        Save().SavePlayerData();
        ActionLog::Send_step({.step = STEP::ISLAND_RIREPOWER_OPEN, .place = Define::ActionLog::TutorialPlace::Island});
    }
    Save().RirePower->UpdateRirePowerPointDic(CalcType::Max);
    const Ref<CockpitRirePower> display = home.GetSceneObject()->GetComponent<CockpitRirePower>(Search::Below, true);
    // When the power has just been opened, the points gathered until then are settled without
    // being shown as a gain.
    const bool hasMore = !isFirst && Save().RirePower->TotalGetPoint() > 0;
    if (display && hasMore) {
        // Settle is the callback here, not called directly, because it recalculates the points
        // that the gauge is about to show.
        display->UpdateGauge({&home, Settle});
    } else {
        // Reached with a gain only if there is no display or the power has just opened. With a
        // display and 0 new points, nothing is saved or sent, and only InitDisp runs.
        if (isFirst || hasMore) Settle();
        if (display) display->InitDisp();
    }
    return false;
}
