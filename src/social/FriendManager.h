#pragma once

#include "core/SceneSingleton.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/island/VisitIslandData.h"
#include "engine/async/Task.h"
#include "engine/values/DateTime.h"
#include "social/FriendInfoData.h"

struct TableFriendListViewData;

// The data of other players, and the requests to the server about them. The data are kept until the game restarts.
//     const Ref<FriendManager> friends = FriendManager::Instance();
//     co_await friends->GetFriendList();
//     for (const auto& [id, info] : friends->FriendInfoDataDic) Show(info);
// If a request fails or the game is offline, these functions still return, and the known data remain.
class FriendManager : public SceneSingleton<FriendManager> {
public:
    template <class T>
    using ById = Dict<Text, Shared<T>>; // by friend id

    static constexpr int32_t FRIEND_MAX = 30;

    // Friends, together with other players whose profiles have been requested, and the results of searches.
    ById<FriendInfoData> FriendInfoDataDic = ById<FriendInfoData>::Empty();
    ById<FriendInfoData> UserInfoDataDic = ById<FriendInfoData>::Empty();
    // The latest known islands and companions of other players.
    ById<VisitIslandData> FriendVisitIslandDataDic = ById<VisitIslandData>::Empty();
    ById<VisitMyMewkinData> FriendVisitMyMewkinDataDic = ById<VisitMyMewkinData>::Empty();

    // True while the player visits the island of another player. Nothing is saved meanwhile.
    bool IsFriendMode = false;
    static bool IsVisiting() { return IsExist() && Instance()->IsFriendMode; }
    Text FriendIdVisiting = "";

    bool IsNoticeFriendReception = false; // true if there is a friend request for the player
    bool LastGetFriendsRequestSuccess = false, LastSendFriendRequestsFromMeRequestSuccess = false;
    Shared<tavro_App_API::ReqUserListResponse> m_FriendRequestsFromMeList;
    Shared<tavro_App_API::GetFriendInvitationResponse> mGetFriendInvitationResponse;

    // Merges the data into what is known of this player.
    void SetFriendInfoData(const Text& friendID, const Shared<FriendInfoData>& infoData, bool isFriend);
    Shared<FriendInfoData> GetFriendInfoData(const Text& friendID) const { return FriendInfoDataDic.Get(friendID); }
    Shared<FriendInfoData> GetFriendInfoDataVisiting() const { return GetFriendInfoData(FriendIdVisiting); }
    void RemoveFriendInfoData(const Text& friendID) { FriendInfoDataDic.Remove(friendID); }
    void ClearFriendInfoDatas(); // removes the friends, but no other players
    int32_t GetFriendInfoDataDic_FriendCount() const;

    void SetFriendVisitIslandData(const Text& friendID, const Text& json); // ignores invalid data
    Shared<VisitIslandData> GetFriendVisitIslandData(const Text& friendID) const {
        return FriendVisitIslandDataDic.Get(friendID);
    }
    Shared<VisitIslandData> GetFriendVisitIslandDataVisiting() const {
        return GetFriendVisitIslandData(FriendIdVisiting);
    }
    void SetFriendMyMewkinData(const Text& friendID, const Text& json); // ignores empty data
    Shared<VisitMyMewkinData> GetFriendVisitMyMewkinData(const Text& friendID) const {
        return FriendVisitMyMewkinDataDic.Get(friendID);
    }
    Shared<VisitMyMewkinData> GetFriendVisitMyMewkinDataVisiting() const {
        return GetFriendVisitMyMewkinData(FriendIdVisiting);
    }

    // Returns how many visitors the island has room for after the steps that the player has completed.
    static int32_t GetRandomVisitorLimitNum();
    // Makes the next call of GetFriendInvitation send a request, if the number of friends has changed.
    void CheckInvitationFriendNumChanged(int32_t num);

    // Returns a friend's row for a list, with their companion if it is known.
    Shared<TableFriendListViewData> GetFriendListViewData(const tavro_App_API::UserInfoResponse& info) const;

    // Sends and requests everything that is due at the title.
    Task<> InitFriend();
    // Requests the friends. If isQuiet is set, the player doesn't see a failure.
    Task<> GetFriendList(bool isQuiet = false);
    // Requests the friends without changing the known data: pass the result to TakeOver. Returns null after a failure.
    Task<List<tavro_App_API::UserInfoResponse>> GetFriendListAsync(bool isQuiet = false);
    void TakeOver(const List<tavro_App_API::UserInfoResponse>& friends);
    Task<> GetReceptionList(bool isQuiet = false);      // requests to the player; sent at most every ten minutes
    Task<> GetFriendsRequestList(bool isQuiet = false); // the player's own requests
    Task<> GetFriendInvitation(bool isQuiet = false);   // sent once a day
    Task<> DoUserSearch(Text friendID);
    Task<> SendPostUsersProfiles(List<Text> idList);
    // Request another player's companion and island. With isCheckMultiConnect, the request is refused while another one
    // is running.
    Task<> SendGetUserMyMewkin(Text friendID, bool isCheckMultiConnect = false);
    Task<> SendGetUserIsland(Text friendID);
    Task<> GetFriendMewkinRamdom(int32_t num); // the companions of random players
    Task<> SendGetVisitor(int32_t limit);      // replaces the current visitors of the island

    // These send the player's progress, their name, and the current look of their island and companion. After a
    // failure, the home screen sends them later; the companion is sent at the next log-in.
    static void SendPutMeLevel();
    static void SendPutMeProfile();
    static void SendPutMeIsland();
    static void SendPutMeMewkin();

private:
    int64_t mGetReceptionListPrevTime = 0;
    DateTime mGetFriendInvitationPrevTime = DateTime::UnixEpoch;
    DESCRIBED(FriendManager);
};
