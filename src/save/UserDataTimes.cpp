#include "core/DateTimeUtil.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "save/missions/SubQuest.h"
#include "save/player/OstrelEngineSaves.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/shop/Ad.h"

namespace Data {

// What lies later than it can was noted by a clock that was ahead, and would keep whatever waits for it away until
// then. Only finds on the island go on from there.
void UserData::BringBackTimes() {
    mItem->BringBackTicketTime();
    mSubQuest->BringBackRecoverTimes();
    if (!DateTimeUtil::IsServerTimeKnown()) return; // the device's clock may be the one that is wrong

    const auto bringBack = [](auto latest, auto&... times) { ((times = std::min(times, latest)), ...); };
    User::Player& player = *mPlayer;
    bringBack(DateTimeUtil::Now(), player.LastGetVisitor, player.LastPutMeLevel, mIsland->LastPutMeIsland,
              mOstrelEngineSaves->mNo1LastExecuteTime, mOstrelEngineSaves->No1OnceExecuteTime,
              mActionLogSaves->mLastTimeSuspendResumeLogSent);
    bringBack(DateTimeUtil::NowSeconds(), player.LastIgnoreReadNoticeTimeStamp, player.mUserActivityLoginTime,
              player.mUserActivityQuestTime, player.MasterQuestSaveData->GetMasterRankingRequestLastTime,
              mMissions->InAppAchivementLastLoginTime);
    for (auto& [friendId, sent] : player.mSendPresentLastTimeDict) bringBack(DateTimeUtil::NowSeconds(), sent);
    for (const auto& [use, watched] : mAd->mDatas) bringBack(DateTimeUtil::Now(), watched->mLastTime);
    for (const auto& [id, group] : mMissions->mMissionGroupSaveDict)
        bringBack(DateTimeUtil::GetDayChangeTime(1), group->DailyExpireTime);
}

} // namespace Data
