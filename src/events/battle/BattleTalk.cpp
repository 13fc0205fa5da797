/*
 * Picks one remark from the design's talk list. Chat goes through the topics by importance, and
 * Say draws one of the wordings for the first that fits.
 */
#include "events/battle/BattleTalk.h"

#include "engine/values/Random.h"

using Line = BattleTalk::Line;

std::optional<Line> BattleTalk::Say(Topic topic, int32_t place) const {
    List<Text> lines = List<Text>::Empty();
    for (const auto& talk : m_Design->MewkinTalkList)
        if (talk->Type == static_cast<int32_t>(topic)) lines.Add(talk->WordingKey);
    // Random needs at least one line. Chat doesn't try another topic then, so the cats stay
    // silent.
    if (lines.IsEmpty()) return std::nullopt;
    return Line{place, lines[Random::Range(0, lines.Count())]};
}

std::optional<Line> BattleTalk::Greet(int32_t place) const { return Say(Topic::Greeting, place); }

std::optional<Line> BattleTalk::Chat(const MonsterBattle::Tokens& news) const {
    constexpr int64_t Late = 10800;
    constexpr auto Places = static_cast<int32_t>(MonsterBattle::Places);
    const auto isEmpty = [&](int32_t place) {
        return m_Reached->UserList[place]->UserType == MonsterBattle::Reached::EmptySlot;
    };
    const MonsterBattle battle(m_Design, m_Reached);
    // The player's own cat speaks for an empty place.
    const int32_t drawn = Random::Range(0, Places), first = isEmpty(drawn) ? m_Reached->MyUserIndex : drawn;

    const auto mission = battle.Mission();
    if (mission && m_Reached->GetMissionInvalidRemainTime() < Late &&
        m_Reached->Mission->MissionProgress <= mission->Num / 2)
        return Say(Topic::LateMission, first);
    if (static_cast<float>(m_Reached->Monster->Hp) < 0.3f * static_cast<float>(battle.Standing()->MonsterHp))
        return Say(Topic::NearlyFull, first);

    const auto& base = *m_Design->BaseData;
    for (const Topic topic : {Topic::ManyTokens, Topic::FewTokens})
        for (int32_t i = 0; i < Places; ++i) {
            // Starts at the drawn place and wraps around: with five places and first 3, the order
            // is 3, 4, 0, 1, 2. The cat that fits speaks itself.
            const int32_t place = (first + i) % Places;
            if (isEmpty(place)) continue;
            const bool holds = topic == Topic::ManyTokens
                                   ? news[static_cast<size_t>(place)] > base.MewkinTalkUpToken
                                   : m_Reached->UserList[place]->TokenNum < base.MewkinTalkLowToken;
            if (holds) return Say(topic, place);
        }
    return Say(Topic::Anything, first);
}
