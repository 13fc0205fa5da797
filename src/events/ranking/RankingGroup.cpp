#include "events/ranking/RankingGroup.h"

#include "events/frame/Rivals.h"
#include "save/UserData.h"
#include "save/player/Player.h"

int32_t RankingGroup::Place() const {
    const List<Shared<Member>> members = Members();
    for (int32_t i = 0; i < members.Count(); ++i)
        if (members[i]->FriendID == Data::UserData::Instance()->mPlayer->FriendCode) return i + 1;
    return 0;
}

void RankingGroup::NoteWins(bool hasScored) const {
    const int32_t place = Place();
    if (!hasScored || place < 1) return;
    int32_t& score = Members()[place - 1]->Score;
    score = std::max(score, 1); // at least 1, since players without a score get no prize
}

void RankingGroup::TakeScore(Member& member, int32_t score, int32_t power) {
    constexpr int32_t Practice = 3; // makes opponents stronger if the player has scored before
    if (Rivals::KindOf(member.FriendID) == Rivals::Player) member.RirePower = power;
    else if (member.Score < score) member.RirePower += Practice;
    member.Score = score;
}
