/*
 * Keeps the places of the player's battle team in step with the lists of members it is given. The
 * places before Own belong to the others, and Own to the player. Form fills all of them anew,
 * Change replaces only members who are gone, and Accept merges news without lowering anybody's
 * tokens. All three work on the shared m_Reached; Form and Change also log and save the result,
 * Accept does neither.
 */
#include "events/battle/BattleTeam.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "analytics/Parameter.h"
#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/records/ContestRecords.h"
#include "social/PlayerProfiles.h"

namespace {

// This Own is a kind of member, which DressOwn writes as ::Own. Form, Change and Accept use a
// plain Own as the player's place.
constexpr int32_t Own = 0, WithHeart = 2, Friend = 3; // the kinds of members, besides empty places

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Friend codes have 12 letters.
bool IsReal(const Text& id) {
    constexpr size_t Letters = 12;
    // The length is only an upper limit: a shorter code passes. Members who fail here leave their
    // place empty in Put.
    return !id.IsEmpty() && id.View().size() <= Letters && !PlayerProfiles::IsBot(id);
}

Shared<VisitMyMewkinData> Nobody() {
    const auto looks = New<VisitMyMewkinData>();
    for (int32_t* item : {&looks->HelmItemId, &looks->FaceItemId, &looks->WearItemId, &looks->RightHandItemId,
                          &looks->LeftHandItemId, &looks->BackItemId, &looks->EffectItemId, &looks->MaterialItemId})
        *item = -1;
    return looks;
}

// Removes the member with this code from the list and returns it.
template <class Member>
Nullable<Member> TakeOut(List<Member>& members, const Text& id) {
    for (int32_t i = 0; i < members.Count(); ++i)
        if (members[i].FriendID == id) {
            // Copied before the removal, since a reference into the list wouldn't survive it.
            const Member found = members[i];
            members.RemoveAt(i);
            return found;
        }
    return {};
}

} // namespace

int64_t BattleTeam::SecondsUntilChange(int32_t delayHours) const {
    constexpr int64_t Hour = 3600, Minute = 60;
    const int64_t now = DateTimeUtil::NowSeconds(), last = m_Reached->LastTeamEditTime;
    if (last > now + Minute) return 0; // the time was set by a clock that was ahead
    // The extra second makes sure that the delay has fully passed: with a last change at 1000 and
    // one hour, 4600 still gives 1 and 4601 gives 0. After Form the last time is 0, so there is no
    // wait.
    return std::max<int64_t>(last + delayHours * Hour - now + 1, 0);
}

// Needs MyUserIndex to be set already. The tokens of the slot are left as they are.
void BattleTeam::DressOwn() const {
    const auto& own = m_Reached->UserList[m_Reached->MyUserIndex];
    own->UserType = ::Own;
    own->FriendID = ThePlayer().FriendCode;
    own->Name = ThePlayer().UserName;
    own->UserMewkinData = New<VisitMyMewkinData>(VisitMyMewkinData::OfPlayer());
}

void BattleTeam::Put(int32_t place, const Member& member) const {
    auto& slot = *m_Reached->UserList[place];
    const bool isReal = IsReal(member.FriendID);
    // Emptied first, so that nothing of the previous member remains in fields which aren't set
    // below.
    slot = {};
    slot.FriendID = member.FriendID;
    slot.UserType = !isReal ? Reached::EmptySlot : member.IsSendHeart ? WithHeart : Friend;
    slot.Name = isReal ? member.Name : "";
    slot.TokenNum = isReal ? member.Score : 0;
    slot.UserMewkinData = isReal ? VisitMyMewkinData::FromJson(member.MewkinData) : Nobody();
}

void BattleTeam::Form(const List<Member>& members) const {
    // The old allies and tokens must be read before Put overwrites the places.
    const Text before = Allies();
    const int32_t tokens = m_Reached->CurrentPointTotal();
    List<Member> others = members;
    const auto own = TakeOut(others, ThePlayer().FriendCode);
    // Places without a member get an empty one, and surplus members are ignored.
    for (int32_t place = 0; place < Own; ++place) Put(place, place < others.Count() ? others[place] : Member());
    m_Reached->MyUserIndex = Own;
    // Includes what was won before the server knew of the team.
    m_Reached->SetCurrentPointTotal(std::max(tokens, own.HasValue() ? own.Value().Score : 0));
    DressOwn();
    Log(before);
    m_Reached->LastTeamEditTime = 0; // the player may ask for another team at once
    Data::UserData::Instance()->SaveEventData();
}

// Assigns the members to the free places.
List<int32_t> BattleTeam::Take(List<Member>& members, List<int32_t> places) const {
    while (places.Count() > members.Count()) places.RemoveAt(places.Count() - 1);
    // The list was cut at its end to the number of members. With places 1, 3 and 4 free and two
    // members, 1 and 3 are filled, while 4 keeps its old content and is missing from the result.
    for (int32_t i = 0; i < places.Count(); ++i) Put(places[i], members[i]);
    return places;
}

// Members who stay keep their places and get fresh data. Returns the places that were given to
// newcomers.
List<int32_t> BattleTeam::Change(List<Member> members) const {
    const Text before = Allies();
    // Otherwise the player could be seated a second time as a newcomer.
    TakeOut(members, ThePlayer().FriendCode);
    List<int32_t> free = List<int32_t>::Empty();
    for (int32_t place = 0; place < Own; ++place) {
        // Whoever is found leaves the list, so only newcomers remain in it for Take.
        const auto same = TakeOut(members, m_Reached->UserList[place]->FriendID);
        if (same.HasValue()) Put(place, same.Value());
        else free.Add(place);
    }
    free = Take(members, free);
    // Starts the wait that SecondsUntilChange measures.
    m_Reached->LastTeamEditTime = DateTimeUtil::NowSeconds();
    Log(before);
    Data::UserData::Instance()->SaveEventData();
    return free;
}

List<int32_t> BattleTeam::Accept(const List<News>& news) const {
    List<Member> members = List<Member>::Empty();
    for (const News& entry : news)
        members.Add({.MewkinData = entry.MewkinData,
                     .FriendID = entry.FriendID,
                     .IsSendHeart = entry.IsSendHeart,
                     .Name = entry.Name,
                     .Score = entry.Score});
    // Parallel lists: tokens[i] is what the former member of free[i] had.
    List<int32_t> free = List<int32_t>::Empty(), tokens = List<int32_t>::Empty();
    // Includes the player's own place, so that the player's entry leaves the list and can't fill a
    // free place.
    for (int32_t place = 0; place <= Own; ++place) {
        auto& slot = *m_Reached->UserList[place];
        const auto found = TakeOut(members, slot.FriendID);
        if (!found.HasValue()) {
            if (place == Own) continue;
            free.Add(place);
            tokens.Add(slot.TokenNum);
            continue;
        }
        if (!IsReal(slot.FriendID)) continue;
        // The news may be older than the local count: 12 here and 9 there stay 12.
        slot.TokenNum = std::max(slot.TokenNum, found.Value().Score);
        if (place == Own) continue;
        slot.Name = found.Value().Name;
        slot.UserMewkinData = VisitMyMewkinData::FromJson(found.Value().MewkinData);
    }
    free = Take(members, free);
    // Take shortens the list only at its end, so the indices still match those of tokens. If a
    // member with 30 is followed by one with 10, the place keeps 30.
    for (int32_t i = 0; i < free.Count(); ++i) {
        int32_t& won = m_Reached->UserList[free[i]]->TokenNum;
        won = std::max(won, tokens[i]); // somebody who deletes their account takes nothing away from the team
    }
    return free;
}

Text BattleTeam::Allies() const {
    ActionLog::Parameter allies("_friend_id");
    for (int32_t place = 0; place < m_Reached->UserList.Count(); ++place) {
        const auto& member = *m_Reached->UserList[place];
        if (member.UserType > Reached::EmptySlot)
            allies.Add(member.FriendID.IsAbsent() ? "" : member.FriendID.View(), m_Reached->GetAttackUpToken(place));
    }
    return allies.ToJson();
}

void BattleTeam::Log(const Text& before) const {
    // Counted first, so the number sent includes this change. Callers log before they save, which
    // puts the new count into the save, and after filling the places, because the new allies are
    // read here.
    ++m_Reached->ChangeTeamCount;
    ActionLog::Send_event_organize_raid({.ev_id = m_Reached->GetActionLogEventID(),
                                         .attend = m_Reached->GetMissionDayNum(),
                                         .opponents_num = m_Reached->TeamMemberNum(),
                                         .organize_num = m_Reached->ChangeTeamCount,
                                         ._allys_before = before,
                                         ._allys_after = Allies()},
                                        true);
}
