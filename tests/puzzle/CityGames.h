#pragma once

#include "puzzle/CarefulPlayer.h"

struct StageDatas;

// The stages of a city, each as it stands in the content but with endless moves, for whoever wants to know how many it
// takes.
class CityGames {
public:
    CityGames(Driver& driver, TestBoard& board, int32_t city = 1);

    void SetSkill(CarefulPlayer::Skill skill) { m_Player.SetSkill(skill); }
    int32_t Count() const;
    const PuzzleStageData& Load(int32_t stage); // counted from 1
    void Begin(int32_t seed);                   // the loaded stage
    // The moves until the loaded stage is won, or the most that are allowed.
    int32_t Play(int32_t seed, int32_t most);

private:
    Bytes Read(const Text& address);
    static void Learn(int32_t stage);

    Driver& m_Driver;
    TestBoard& m_Board;
    CarefulPlayer m_Player;
    Shared<StageDatas> m_City;
};
