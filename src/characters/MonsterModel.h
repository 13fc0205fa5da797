#pragma once

#include "characters/Monster.h"

#include <array>

// The names of a monster model's animation clips. Many models share battle clips, and have only an attack of their own.
// The table is in MonsterModel.cpp.
struct MonsterModel {
    int32_t Number;
    int32_t Battles;                  // number of the model whose battle clips are used
    std::array<int32_t, 2> Idle, Hit; // numbers of clips, one of which is drawn at random; 0 for none
    const char* Attack;
    float Speed = 1; // speed factor of Down, Repel and RepelIdle

    static const MonsterModel* Find(int32_t number);
    Text StateFor(Monster::Act act, const PuzzleGame* game) const;
};

// An effect that plays while a model attacks. Times are in seconds from the beginning of the attack.
struct MonsterGlow {
    int32_t Model, Effect;
    float From;
    float Until = 0; // 0 for until the blow
};
std::span<const MonsterGlow> MonsterGlows();
