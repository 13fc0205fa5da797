#pragma once

#include "puzzle/CarefulPlayer.h"

struct StageDatas;

// Plays the stages of a city without a move limit, to find out how many moves they take.
class CityGames {
public:
    CityGames(Driver& driver, TestBoard& board, int32_t city = 1);

    void SetSkill(CarefulPlayer::Skill skill) { m_Player.SetSkill(skill); }
    int32_t Count() const;
    const PuzzleStageData& Load(int32_t stage); // counted from 1
    void Begin(int32_t seed);                   // begins the loaded stage
    // Plays the loaded stage, and returns the number of moves until it was won, or "most" if it wasn't.
    int32_t Play(int32_t seed, int32_t most);

private:
    Bytes Read(const Text& address);
    static void Learn(int32_t stage);

    Driver& m_Driver;
    TestBoard& m_Board;
    CarefulPlayer m_Player;
    Shared<StageDatas> m_City;
};
