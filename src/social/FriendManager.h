#pragma once

#include "core/SceneSingleton.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/island/VisitIslandData.h"
#include "engine/async/Task.h"
#include "engine/values/DateTime.h"
#include "social/FriendInfoData.h"

struct TableFriendListViewData;

// What the game knows of other players, and the calls of the server about them. It lasts until the game starts over.
//     const Ref<FriendManager> friends = FriendManager::Instance();
//     co_await friends->GetFriendList();
//     for (const auto& [id, info] : friends->FriendInfoDataDic) Show(info);
// Each call ends also when it fails or the game is offline, and then leaves what is known.
class FriendManager : public SceneSingleton<FriendManager> {
public:
    template <class T>
    using ById = Dict<Text, Shared<T>>; // by the player's friend id

    static constexpr int32_t FRIEND_MAX = 30;

    // Friends, and others whose profile the game has asked for; and what searches have found.
    ById<FriendInfoData> FriendInfoDataDic = ById<FriendInfoData>::Empty();
    ById<FriendInfoData> UserInfoDataDic = ById<FriendInfoData>::Empty();
    // What anybody's island and companion looked like when they were last asked for.
    ById<VisitIslandData> FriendVisitIslandDataDic = ById<VisitIslandData>::Empty();
    ById<VisitMyMewkinData> FriendVisitMyMewkinDataDic = ById<VisitMyMewkinData>::Empty();

    // The player is on the island of another one. Nothing is saved meanwhile.
    bool IsFriendMode = false;
    static bool IsVisiting() { return IsExist() && Instance()->IsFriendMode; }
    Text FriendIdVisiting = "";

    bool IsNoticeFriendReception = false; // someone wants to be the player's friend
    bool LastGetFriendsRequestSuccess = false, LastSendFriendRequestsFromMeRequestSuccess = false;
    Shared<tavro_App_API::ReqUserListResponse> m_FriendRequestsFromMeList;
    Shared<tavro_App_API::GetFriendInvitationResponse> mGetFriendInvitationResponse;

    // Merges it into what is known of that player.
    void SetFriendInfoData(const Text& friendID, const Shared<FriendInfoData>& infoData, bool isFriend);
    Shared<FriendInfoData> GetFriendInfoData(const Text& friendID) const { return FriendInfoDataDic.Get(friendID); }
    Shared<FriendInfoData> GetFriendInfoDataVisiting() const { return GetFriendInfoData(FriendIdVisiting); }
    void RemoveFriendInfoData(const Text& friendID) { FriendInfoDataDic.Remove(friendID); }
    void ClearFriendInfoDatas(); // others stay
    int32_t GetFriendInfoDataDic_FriendCount() const;

    void SetFriendVisitIslandData(const Text& friendID, const Text& json); // one that can't be read changes nothing
    Shared<VisitIslandData> GetFriendVisitIslandData(const Text& friendID) const {
        return FriendVisitIslandDataDic.Get(friendID);
    }
    Shared<VisitIslandData> GetFriendVisitIslandDataVisiting() const {
        return GetFriendVisitIslandData(FriendIdVisiting);
    }
    void SetFriendMyMewkinData(const Text& friendID, const Text& json); // an empty one changes nothing
    Shared<VisitMyMewkinData> GetFriendVisitMyMewkinData(const Text& friendID) const {
        return FriendVisitMyMewkinDataDic.Get(friendID);
    }
    Shared<VisitMyMewkinData> GetFriendVisitMyMewkinDataVisiting() const {
        return GetFriendVisitMyMewkinData(FriendIdVisiting);
    }

    // How many visitors the steps of the island have made room for.
    static int32_t GetRandomVisitorLimitNum();
    // The invitations are asked for anew when the number of friends has changed.
    void CheckInvitationFriendNumChanged(int32_t num);

    // A friend as a row of a list, with what is known of the companion.
    Shared<TableFriendListViewData> GetFriendListViewData(const tavro_App_API::UserInfoResponse& info) const;

    // All that the title fetches and tells.
    Task<> InitFriend();
    // A failure of a quiet one is nothing to the player.
    Task<> GetFriendList(bool isQuiet = false);
    // The list alone, absent after a failure. What is known stays as it is until it is taken over.
    Task<List<tavro_App_API::UserInfoResponse>> GetFriendListAsync(bool isQuiet = false);
    void TakeOver(const List<tavro_App_API::UserInfoResponse>& friends);
    Task<> GetReceptionList(bool isQuiet = false);      // requests of others, every ten minutes at most
    Task<> GetFriendsRequestList(bool isQuiet = false); // those of the player
    Task<> GetFriendInvitation(bool isQuiet = false);   // once a day
    Task<> DoUserSearch(Text friendID);
    Task<> SendPostUsersProfiles(List<Text> idList);
    // What a companion wears, and the island of another player. With the check it waits for no second call at a time.
    Task<> SendGetUserMyMewkin(Text friendID, bool isCheckMultiConnect = false);
    Task<> SendGetUserIsland(Text friendID);
    Task<> GetFriendMewkinRamdom(int32_t num); // the companions of some players
    Task<> SendGetVisitor(int32_t limit);      // in place of the island's present visitors

    // Tell the server how far the player has come, the name, and how island and companion look now. What can't be told
    // is told later, by the home; the companion goes with the next log-in.
    static void SendPutMeLevel();
    static void SendPutMeProfile();
    static void SendPutMeIsland();
    static void SendPutMeMewkin();

private:
    int64_t mGetReceptionListPrevTime = 0;
    DateTime mGetFriendInvitationPrevTime = DateTime::UnixEpoch;
    DESCRIBED(FriendManager);
};
