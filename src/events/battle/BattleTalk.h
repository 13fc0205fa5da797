#pragma once

#include "events/battle/MonsterBattle.h"

// Chooses what the cats of a team say while they wait: about the current mission, the monster and each other.
class BattleTalk {
public:
    struct Line {
        int32_t Place = 0; // the speaker's place
        Text Key;
    };

    BattleTalk(Shared<MonsterBattle::Design> design, Shared<MonsterBattle::Reached> reached)
        : m_Design(std::move(design)), m_Reached(std::move(reached)) {}

    // Returns a remark about the most important current topic. "news" are the tokens won since the last remark.
    std::optional<Line> Chat(const MonsterBattle::Tokens& news) const;
    std::optional<Line> Greet(int32_t place) const; // a greeting by the cat that has just joined

private:
    enum class Topic : int32_t { LateMission = 3, NearlyFull, ManyTokens, FewTokens, Anything, Greeting = 21 };
    std::optional<Line> Say(Topic topic, int32_t place) const;

    const Shared<MonsterBattle::Design> m_Design;
    const Shared<MonsterBattle::Reached> m_Reached;
};
