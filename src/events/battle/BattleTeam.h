#pragma once

#include "save/events/EventCoopMonsterBattleESSave.h"

namespace tavro_App_API {
struct RaidStatusFriendInfo;
struct RaidTeamEditFriendInfo;
} // namespace tavro_App_API

// The team of four. The server chooses the members and knows their tokens. If it has too few players, places stay
// empty.
class BattleTeam {
public:
    using Reached = Data::User::EventCoopMonsterBattleESSave;
    using Member = tavro_App_API::RaidTeamEditFriendInfo;
    using News = tavro_App_API::RaidStatusFriendInfo;
    static constexpr int32_t Own = 3; // the player's own place

    explicit BattleTeam(Shared<Reached> reached) : m_Reached(std::move(reached)) {}

    bool IsFormed() const { return m_Reached->LastTeamEditTime >= 0; }
    bool IsEmpty(int32_t place) const { return m_Reached->UserList[place]->UserType == Reached::EmptySlot; }
    int64_t SecondsUntilChange(int32_t delayHours) const; // 0 if the player may ask for another team

    void DressOwn() const; // gives the player's own member the cat's current clothes; it is there even without a team
    void Form(const List<Member>& members) const;
    // Both return the places that have another member now.
    List<int32_t> Change(List<Member> members) const;
    List<int32_t> Accept(const List<News>& members) const; // never reduces the tokens of a place

private:
    void Put(int32_t place, const Member& member) const;
    List<int32_t> Take(List<Member>& members, List<int32_t> places) const;
    void Log(const Text& before) const;
    Text Allies() const;

    const Shared<Reached> m_Reached;
};
