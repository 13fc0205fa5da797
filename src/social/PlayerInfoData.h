#pragma once

#include "save/companions/DressUp.h"
#include "server/records/FriendRecords.h"

// The data in the dialog about a player.
struct PlayerInfoData {
    ENUM(PlayerState, int32_t, Mine = -1, NotFriend, FriendRequest, FriendRequestReceive, Friend);

    int32_t m_Version = 0;
    // Whether the two are friends, or one has sent the other a request.
    PlayerState m_PlayerState = PlayerState::NotFriend;
    Text m_FriendId, m_Name;
    int32_t m_RirePower = 0;
    int32_t m_MemoryCrystal = 0;
    int32_t m_StageNum = 0, m_MasterQuestNum = 0; // numbers of cleared stages
    int32_t m_ClothesNum = 0;
    int32_t m_BuildingNum = 0;
    bool m_IsSendPresent = false;
    List<tavro_App_API::HonorReward> m_HonerRewardList;
    Text m_ActivityManifest; // a UserActivityManifest as JSON
    Shared<Data::User::DressUp::DrsssUpSetData> m_DressData = New<Data::User::DressUp::DrsssUpSetData>();
};
