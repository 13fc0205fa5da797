/*
 * Finds newly earned cat power and shows it on the portrait or through the rank-up dialogs. Count
 * unlocks the feature and refreshes the points, then either lets the display count them up, with
 * Settle as its save step, or returns true without settling. OnRirePowerRankUp_Enter settles by
 * itself, after its popup. The explanations in between are shown once each, guarded by tutorial
 * flags in the player's save.
 */
#include "home/player/HomeRirePower.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "analytics/MenuLogs.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "design/puzzle/RirePowerSkills.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/async/Reply.h"
#include "guide/tutorials/ButtonLessons.h"
#include "guide/tutorials/HeldInput.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeHud.h"
#include "home/player/CockpitRirePower.h"
#include "popups/companions/RireRankPopup.h"
#include "popups/companions/RireRankUpPopup.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "server/ApiRequest.h"
#include "server/records/ProfileRecords.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "ui/dialogs/PopupManager.h"

using Define::RirePower::CalcType;
using Flag = Define::OtherFlag::Id;
using Lesson = Define::IslandTutorialData::Id;

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Can be null, so callers check the result.
Ref<CockpitRirePower> Display(const HomeGame& home) {
    return home.GetSceneObject()->GetComponent<CockpitRirePower>(Search::Below, true);
}

// Sends the points to the server, since friends see them in lists.
void SendPutMeRirePower() {
    // A skipped send isn't repeated. The next Settle that gets past this check sends the numbers
    // of that time.
    if (GetService().OfflineMode || FriendManager::IsVisiting()) return;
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

// Saves the counts, so that the next one only finds what is new since then.
void Settle() {
    // The request to the server comes last, so that it reads the numbers after the update.
    ActionLog::Stack_power_up();
    ActionLog::SendStack();
    Save().RirePower->UpdateRirePowerPointDic(CalcType::Max);
    Save().SaveRirePowerData();
    SendPutMeRirePower();
}

// Explains the display in the header once.
Task<> Teach(HomeGame& home, Lesson lesson, std::vector<const char*> texts, bool isToTap, Text picture = "") {
    // The flag is saved before anything is shown, so a lesson that is interrupted isn't given
    // again.
    if (Save().mPlayer->IslandTutorialFlag.IsOn(lesson)) co_return;
    Save().mPlayer->IslandTutorialFlag.On(lesson);
    Save().SavePlayerData();
    const HeldInput held;
    const Reply<bool> isThere;
    // Waits until the bars have arrived, since the lesson points at the display in the header.
    home.Hud->ShowHeaderFooter(isThere.Tells<>(true));
    co_await isThere.Get();
    const Ref<CockpitRirePower> display = Display(home);
    if (display) co_await ButtonLessons::Point(display->GetSceneObject(), texts, isToTap, picture);
    home.Hud->HideHeaderFooter();
}

} // namespace

bool HomeRirePower::Count(HomeGame& home) {
    // The comparison is strict and uses display IDs on both sides: a player who is still at this
    // stage isn't ready.
    constexpr int32_t LastStageBefore = 1001026;
    const bool isReady = Save().mIsland->IsPassedProgressKey("S0000_18") &&
                         Save().mPlayer->CurrentStageDisplayID() > StageIDHelper::StageIDToDisplayID(LastStageBefore) &&
                         !TutorialUIManager::Instance()->IsRequestWait &&
                         !TutorialUIManager::Instance()->IsRequestProcessing;
    // Nothing has been changed up to here, so a later call finds the same points.
    if (!isReady) return false;
    // Read before the flag is raised, since the steps below still depend on it.
    const bool isFirst = !Save().mPlayer->OtherFlag.IsOn(Flag::OpenRirePower);
    if (isFirst) {
        Save().mPlayer->OtherFlag.On(Flag::OpenRirePower);
        Save().SavePlayerData();
        ActionLog::Send_step(
            {.step = Define::ActionLog::STEP::ISLAND_RIREPOWER_OPEN, .place = Define::ActionLog::TutorialPlace::Island},
            false);
    }
    Data::User::RirePower& power = *Save().RirePower;
    power.UpdateRirePowerPointDic(CalcType::Max);
    // From rank 3 to rank 5 this gives 2, and 0 if the new points don't reach another rank.
    // Without new points the former value stays.
    if (!isFirst && power.TotalGetPoint() > 0) power.RankUpNum = power.CurrentRank() - power.BeforeRank();
    const Ref<CockpitRirePower> display = Display(home);
    // The dialogs come first here, so the display is just refreshed and the points stay unsettled.
    if (isFirst || RireRankUpPopup::IsDue()) {
        if (display) display->InitDisp();
        return true;
    }
    // Without a display neither branch runs, and the points remain unsettled for the next call.
    if (display && Save().RirePower->TotalGetPoint() > 0) display->UpdateGauge({&home, Settle});
    else if (display) display->InitDisp();
    return false;
}

Task<> HomeRirePower::OnRirePowerRankUp_Enter(HomeGame& home) {
    co_await Teach(home, Lesson::RirePowerRankUp, {"TUTORIAL_PUZZLE_RIREPOWER_001", "TUTORIAL_PUZZLE_RIREPOWER_002"},
                   false, "RireRankTutorialImage");
    // Needed although Teach hides the bars too: it returns early, without touching them, if the
    // lesson was given before.
    home.Hud->HideHeaderFooter();
    co_await RireRankUpPopup::Show();
    // Must be read before Teach, which raises this very flag.
    const bool isNew = !Save().mPlayer->IslandTutorialFlag.IsOn(Lesson::RirePowerSkillPopup);
    co_await Teach(home, Lesson::RirePowerSkillPopup, {"TUTORIAL_PUZZLE_RIREPOWER_003"}, true);
    // Settled after the popup, so that the gain isn't saved as counted before the player has seen
    // it.
    Settle();
    if (const Ref<CockpitRirePower> display = Display(home)) display->InitDisp();
    if (isNew) home.ChangeState(HomeGame::STATE::ShowRireRankPopup); // the last tutorial leads there
}

// Deletes cached dialogs first, since this one needs much memory.
Task<> HomeRirePower::OnShowRireRankPopup_Enter(HomeGame&) {
    PopupManager::Instance()->DeleteAll();
    co_await RireRankPopup::Show();
    // Also removes the popup that has just been closed, instead of keeping it cached.
    PopupManager::Instance()->DeleteAll();
}
