#pragma once

#include "save/events/EventCoopMonsterBattleESSave.h"

namespace tavro_App_API {
struct RaidStatusFriendInfo;
struct RaidTeamEditFriendInfo;
} // namespace tavro_App_API

// The four who fight together. The server says who they are and what they have won. A place for which it has no real
// player is empty.
class BattleTeam {
public:
    using Reached = Data::User::EventCoopMonsterBattleESSave;
    using Member = tavro_App_API::RaidTeamEditFriendInfo;
    using News = tavro_App_API::RaidStatusFriendInfo;
    static constexpr int32_t Own = 3; // where the player stands

    explicit BattleTeam(Shared<Reached> reached) : m_Reached(std::move(reached)) {}

    bool IsFormed() const { return m_Reached->LastTeamEditTime >= 0; }
    bool IsEmpty(int32_t place) const { return m_Reached->UserList[place]->UserType == Reached::EmptySlot; }
    int64_t SecondsUntilChange(int32_t delayHours) const; // 0 when the player may ask for others

    void DressOwn() const; // as the player's cat is now, who is also there when nobody else is
    void Form(const List<Member>& members) const;
    // Both tell in which places somebody else stands now.
    List<int32_t> Change(List<Member> members) const;
    List<int32_t> Accept(const List<News>& members) const; // nobody loses tokens by that

private:
    void Put(int32_t place, const Member& member) const;
    List<int32_t> Take(List<Member>& members, List<int32_t> places) const;
    void Log(const Text& before) const;
    Text Allies() const;

    const Shared<Reached> m_Reached;
};
