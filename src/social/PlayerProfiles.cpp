/*
 * Builds profiles from two sources: the player's own from the save, anew at each call, and those
 * of others from the server's response, which are then kept in Known(). FindKnown, SetState and
 * Forget work on that store and send no request. The profiles are shared objects, so whoever still
 * holds one also sees a state that SetState changes later.
 */
#include "social/PlayerProfiles.h"

#include "core/define/Item.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/puzzle/RirePowerSkills.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "server/ApiRequest.h"

using namespace tavro_App_API;
using State = PlayerInfoData::PlayerState;

namespace {

constexpr auto Crystal = static_cast<int32_t>(Define::Item::Id::CrystalShard);

// Kept until Forget() is called.
Dict<Text, Shared<PlayerInfoData>>& Known() {
    static Static<Dict<Text, Shared<PlayerInfoData>>> s_Known{Dict<Text, Shared<PlayerInfoData>>::Empty()};
    return s_Known;
}

// Collects the medals from the ordinary items, where the ids 200 to 299 are reserved for them,
// both ends included. Three pieces of item 205 become {Amount 3, HonorID 205}; medals the player
// doesn't have are left out.
List<HonorReward> Medals(Data::User::Item& items) {
    constexpr int32_t First = 200, Last = 299;
    List<HonorReward> medals = List<HonorReward>::Empty();
    for (int32_t id = First; id <= Last; ++id)
        if (const int32_t num = items.GetItemNum(id); num > 0) medals.Add({.Amount = num, .HonorID = id});
    return medals;
}

Shared<PlayerInfoData> Describe(const Text& friendId, const GetUserDetailResponse& answer) {
    const auto info = New<PlayerInfoData>();
    info->m_FriendId = friendId;
    info->m_Version = answer.AppVersion;
    // The server's number is taken over unchecked, so PlayerState must keep its values: 0 is
    // NotFriend, 3 is Friend.
    info->m_PlayerState = static_cast<State>(answer.FriendStatus);
    info->m_IsSendPresent = answer.IsSendPresent;
    info->m_Name = answer.FriendName;
    info->m_RirePower = answer.RirePower;
    const ExtraItem* crystal = answer.ExtraItemList.Find([](const ExtraItem& item) { return item.ItemID == Crystal; });
    // The list of extra items may lack crystals, which means that the player has none.
    info->m_MemoryCrystal = crystal ? crystal->Amount : 0;
    info->m_StageNum = answer.Level;
    info->m_MasterQuestNum = answer.MasterQuestLevel;
    info->m_ClothesNum = answer.CostumeCount;
    info->m_BuildingNum = answer.BuildingCount;
    info->m_HonerRewardList = answer.HonerRewardList;
    info->m_ActivityManifest = answer.ActivityData;
    info->m_DressData = VisitMyMewkinData::FromJson(answer.MewkinData)->GetDressUpSaveData();
    return info;
}

} // namespace

void PlayerProfiles::Forget() { Known().Clear(); }

Shared<PlayerInfoData> PlayerProfiles::FindKnown(const Text& friendId) { return Known().Get(friendId); }

// Does nothing for a profile that isn't known; a later Fetch brings the state from the server
// anyway.
void PlayerProfiles::SetState(const Text& friendId, State state) {
    if (const Shared<PlayerInfoData> info = FindKnown(friendId)) info->m_PlayerState = state;
}

// Decides by the end of the id alone, without a request or a known profile. Upper and lower case
// matter.
bool PlayerProfiles::IsBot(const Text& friendId) {
    return friendId.View().ends_with("tk__") || friendId.View().ends_with("sa__");
}

// The result isn't put into Known(), so it is a snapshot that SetState doesn't reach. m_Version
// keeps its default 0, which is below FirstShownVersion; a check against that limit must leave out
// the state Mine.
Shared<PlayerInfoData> PlayerProfiles::OfPlayer() {
    using Define::RirePower::CalcType;
    const Data::UserData& save = *Data::UserData::Instance();
    const auto info = New<PlayerInfoData>();
    info->m_PlayerState = State::Mine;
    info->m_FriendId = save.mPlayer->FriendCode;
    info->m_Name = save.mPlayer->UserName;
    info->m_DressData = VisitMyMewkinData::OfPlayer().GetDressUpSaveData();
    info->m_RirePower = save.RirePower->TotalCurrentPoint();
    info->m_MemoryCrystal = save.mItem->GetItemNum(Crystal);
    info->m_StageNum = save.RirePower->GetCalcConditionNum(CalcType::NormalQuestClear);
    info->m_MasterQuestNum = save.RirePower->GetCalcConditionNum(CalcType::MasterQuestClear);
    info->m_ClothesNum = save.RirePower->GetCalcConditionNum(CalcType::DressNum);
    info->m_BuildingNum = save.RirePower->GetCalcConditionNum(CalcType::BuildingNum);
    info->m_HonerRewardList = Medals(*save.mItem);
    info->m_ActivityManifest = save.mPlayer->GetMyActivityJson();
    return info;
}

// Takes the id by value, because a reference could be gone by the time the coroutine goes on after
// the wait.
Task<Shared<PlayerInfoData>> PlayerProfiles::Fetch(Text friendId, bool isQuiet) {
    if (const Shared<PlayerInfoData> known = Known().Get(friendId)) co_return known;
    const Shared<GetUserDetailResponse> answer = co_await ApiRequest::GetUsersDetail.Ask(friendId, {.Mute = isQuiet});
    // A failure isn't stored, so the next call asks the server again.
    if (!answer) co_return nullptr;
    const Shared<PlayerInfoData> info = Describe(friendId, *answer);
    Known().Put(friendId, info);
    co_return info;
}
