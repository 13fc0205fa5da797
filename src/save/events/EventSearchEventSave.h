#pragma once

#include "save/events/IEventSave.h"

struct VisitMyMewkinData;
#include "save/events/SavedRaidFinish.h"
#include "save/player/SavedFriend.h"

namespace Data::User {

// The search event. The player and the companions of friends dig up ruins, with pickaxes from won stages.
class EventSearchEventSave : public IEventSave {
public:
    struct RuinsData {
        int32_t Id = 0;
        int32_t SelfDigCount = 0;
        int32_t FriendDigCount = 0;
        // The numbers that were last shown.
        int32_t BeforeSelfDigCount = 0;
        int32_t BeforeFriendDigCount = 0;
        bool isCompleted = false;

        int32_t GetDamage(int32_t PickaxeDamage, int32_t PickaxeDamageFriend, int32_t addSelfDigCount) const {
            return PickaxeDamage * (SelfDigCount + addSelfDigCount) + PickaxeDamageFriend * FriendDigCount;
        }
        int32_t GetBeforeDamage(int32_t PickaxeDamage, int32_t PickaxeDamageFriend) const {
            return PickaxeDamage * BeforeSelfDigCount + PickaxeDamageFriend * BeforeFriendDigCount;
        }
        int32_t PickaxesLeft(int32_t MaxHp, int32_t PickaxeDamage,
                             int32_t PickaxeDamageFriend) const; // until the ruins are dug up
        DESCRIBED(RuinsData);
    };
    // A member of the search party.
    struct UserData {
        Text FriendID;
        int32_t version = 0;
        int32_t UserType = 0;
        Text Name;
        Shared<VisitMyMewkinData> UserMewkinData;
        // Not stored.
        bool IsChangeMewkinDress = false;
        int32_t LastVisitRuinsID = 0;

        UserData();
        bool IsEquipped(int32_t itemId) const; // true if the companion wears it
        DESCRIBED(UserData);
    };

    List<Shared<UserData>> UserList;
    int32_t MyUserIndex = 0;
    bool IsEventEnd = false; // the event's end was shown
    int32_t TotalUsePickaxeCount = 0;
    int32_t TotalGetPickaxeCount = 0;
    int32_t LastDigNo = 0; // the last dig that was shown
    int32_t RuindStep = 0; // ruins of higher steps are still locked
    List<Shared<RuinsData>> RuinsList;
    int64_t SecondTutorialEnableTime = 0;
    int64_t FriendAddBalloonEnableTime = 0; // when the player is next reminded to add friends
    bool IsShowedSearchItemMessage = false;
    bool GotHonorItem = false;

    // Unused, but part of the stored form.
    List<PostRaidPuzzleFinishRequest> CompetitionPuzzleFinishRequestList = List<PostRaidPuzzleFinishRequest>::Empty();
    int64_t NextFriendCandidateConnectTime = 0;
    List<FriendCandidate> FriendCandidateList;

    // Not stored
    // By id; filled by SetRuinsDataDict.
    Dict<int32_t, Shared<RuinsData>> RuinsDataDict = Dict<int32_t, Shared<RuinsData>>::Empty();
    bool IsGetPckaxe_PuzzleStart = false; // the current stage has given its pickaxes
    int32_t PickaxeCountPlans = 0;        // the pickaxes that the current stage would give

    void SetRuinsDataDict();
    // Returns the pickaxes for the current stage, and sets whether it is the player's first try.
    int32_t GetPickaxeCount(bool& _isFisrtCharenge) const;
    // True if the pickaxes suffice for all remaining ruins, so that the player needs no more of them.
    bool HasPickaxesForAll() const;

    bool IsPlayEnable() const override;
    void InitWork() override;

protected:
    void GoOn() override;

private:
    DESCRIBED(EventSearchEventSave);
};

} // namespace Data::User
