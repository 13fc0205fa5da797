/*
 * Merges a response into the known data of a player field by field, so that a response with few
 * values doesn't erase the others.
 */
#include "social/FriendInfoData.h"

void FriendInfoData::Merge(const FriendInfoData& answer) {
    if (!answer.Name.IsEmpty()) Name = answer.Name;
    // With a known StageID of 40, a response with 0 or 35 changes nothing, and one with 41
    // replaces it.
    for (int32_t FriendInfoData::*number :
         {&FriendInfoData::StageID, &FriendInfoData::LastLogin, &FriendInfoData::AppVersion, &FriendInfoData::RirePower,
          &FriendInfoData::MemoryCrystalShard})
        this->*number = std::max(this->*number, answer.*number);
    MasterRankingRibbonLimitedAt = std::max(MasterRankingRibbonLimitedAt, answer.MasterRankingRibbonLimitedAt);
    if (answer.MasterRankingRibbonID != 0) MasterRankingRibbonID = answer.MasterRankingRibbonID;
    if (!answer.HonerRewardList.IsEmpty()) HonerRewardList = answer.HonerRewardList;
    IsFriend = answer.IsFriend;
}
