#pragma once

#include "characters/Monster.h"

#include <array>

// How the clips of a monster's model are called. Many models share those of their battles and bring only an attack of
// their own. The table stands in MonsterModel.cpp.
struct MonsterModel {
    int32_t Number;
    int32_t Battles;                  // the model whose clips it fights with
    std::array<int32_t, 2> Idle, Hit; // one of both by chance; 0 where there is none
    const char* Attack;
    float Speed = 1; // with which it falls and lies there

    static const MonsterModel* Find(int32_t number);
    Text StateFor(Monster::Act act, const PuzzleGame* game) const;
};

// What lights up while a model attacks: an entry of its effects, and the seconds from the beginning of the attack.
struct MonsterGlow {
    int32_t Model, Effect;
    float From;
    float Until = 0; // 0: with the blow
};
std::span<const MonsterGlow> MonsterGlows();
