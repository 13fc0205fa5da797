/*
 * Works out which animation clip a monster model plays for an act, and lists when effects glow
 * during its attack. One table builds the names of battle clips from numbers, the other spells out
 * the names for each act. Find() gives the row for a model number, and StateFor() turns that row
 * and an act into a name, asking the running game only about the attacks of two models. The tables
 * are constant, so pointers and spans into them stay valid.
 */
#include "characters/MonsterModel.h"

#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/monsters/MonsterAttacks.h"

namespace {

using Act = Monster::Act;

// A row may borrow battle clips: model 11 takes those of 359, so its idle is mo_0359_btl_0011,
// while its attack is named in full. A second number left out of Idle or Hit becomes 0, and a
// speed left out becomes 1.
constexpr MonsterModel Models[] = {
    {1, 2, {11, 12}, {2001, 2002}, "mo_0001_waza_m_1031", 0.7f},
    {2, 2, {11, 12}, {2001, 2002}, "mo_0002_waza_m_1031", 0.7f},
    {3, 2, {11, 12}, {2001, 2002}, "mo_0001_waza_m_1031", 0.7f},
    {4, 2, {11}, {2002}, "mo_0004_waza_m_1011", 0.7f},
    {6, 2, {11}, {2002}, "mo_0004_waza_m_1011", 0.7f},
    {9, 9, {11}, {2001}, "mo_0009_waza_m_1011"},
    {11, 359, {11}, {2002}, "mo_0011_waza_m_1001"},
    {14, 16, {11}, {2001}, "mo_0016_btl_0400"},
    {15, 15, {11}, {2001}, "mo_0015_btl_0400"},
    {19, 19, {11}, {2002}, "mo_0019_waza_m_1011"},
    {20, 20, {11}, {2002}, "mo_0020_waza_t_4111"},
    {22, 22, {11}, {2002}, "mo_0022_waza_t_4101"},
    {31, 32, {11}, {2002}, "mo_0031_waza_m_1031"},
    {34, 34, {11}, {2002}, "mo_0034_waza_m_1001"},
    {36, 36, {11}, {2002}, "mo_0036_waza_m_1011"},
    {42, 501, {11}, {2002}, "mo_0042_waza_m_1021"},
    {44, 44, {11}, {2002}, "mo_0044_waza_m_1011"},
    {47, 47, {11}, {2001}, "mo_0047_waza_m_1021"},
    {48, 48, {11}, {2001}, "mo_0048_waza_m_1021"},
    {49, 48, {11}, {2002}, "mo_0049_waza_m_1031"},
    {56, 56, {6}, {2001}, "mo_0056_btl_0400"},
    {60, 16, {11}, {2001}, "mo_0016_btl_0400"},
    {80, 359, {5}, {2002}, "mo_0080_waza_m_1021"},
    {88, 88, {11}, {2002}, "mo_0088_waza_m_1001"},
    {316, 316, {11}, {2001}, "mo_0316_waza_m_1011"},
    {318, 318, {11}, {2002}, "mo_0318_waza_m_1031"},
    {325, 325, {5}, {2002}, "mo_0325_waza_m_1021"},
    {340, 340, {11}, {2002}, "mo_0340_waza_m_1001"},
    {346, 346, {11}, {2002}, "mo_0346_waza_t_4111"},
    {359, 359, {5}, {2002}, "mo_0359_waza_m_1001"},
    {501, 501, {11}, {2002}, "mo_0501_waza_m_1071"},
    {502, 502, {11}, {2001}, "mo_0502_waza_m_1001"},
    {503, 503, {11}, {2002}, "mo_0503_waza_m_1021"},
    {504, 504, {11}, {2002}, "mo_0504_waza_m_1001"},
    {508, 359, {5}, {2002}, "mo_0508_waza_t_4101_b"},
    {509, 346, {11}, {2002}, "mo_0509_waza_t_4101", 0.9f},
    {511, 44, {11}, {2002}, "mo_0511_waza_m_1021"},
    {513, 19, {11}, {2002}, "mo_0513_waza_t_4101"},
    {514, 514, {11}, {2002}, "mo_0514_waza_m_1031"},
    {515, 515, {11}, {2001}, "mo_0515_waza_m_1011"},
};

// Models with other clip names, in the order of the acts from Idle to RepelIdle
constexpr struct {
    // Battles, Idle and Hit stay empty here, because StateFor() answers from States before it
    // would read them.
    MonsterModel Model;
    // The value of the act is the index. A row with fewer than eight strings would end in null
    // pointers, so a missing clip needs an explicit empty string, as in the last place of model
    // 600.
    const char* States[8];
} Others[] = {
    {{68, 0, {}, {}, "attack"}, {"idle", "attack", "damage", "down", "downwait", "return", "down", "downwait"}},
    {{600, 0, {}, {}, "normal_reaction"},
     {"monster_idle", "normal_reaction", "monster_damage", "monster_damage", "monster_down", "monster_idle",
      "monster_damage_Large", ""}},
    {{601, 0, {}, {}, "normal_reaction"},
     {"monster_idle", "normal_reaction", "monster_damage", "monster_damage", "monster_down", "monster_idle",
      "monster_damage_Large", "death_loop"}},
    {{602, 0, {}, {}, "normal_reaction"},
     {"monster_idle", "normal_reaction", "monster_damage", "monster_damage", "monster_down", "monster_idle",
      "monster_damage_Large", "death_loop"}},
};

constexpr MonsterGlow Glows[] = {
    {1, 0, 0.25f},
    {1, 1, 0.416f},
    {1, 2, 0.416f},
    {2, 0, 0},
    {3, 0, 0.25f},
    {3, 1, 0.416f},
    {3, 2, 0.416f},
    {9, 0, 0.566f},
    {36, 0, 0.717f, 5.15f},
    {36, 1, 0.667f, 5.15f},
    {47, 0, 0},
    {48, 0, 1.06f},
    {316, 0, 1.007f},
    {318, 0, 0.733f},
    {318, 1, 0.75f},
    {340, 0, 0.45f},
    {502, 0, 0},
    {515, 0, 0},
    {515, 1, 1.5f, 3.166f},
    {515, 2, 1.583f, 4.083f},
};

Text Battle(int32_t model, int32_t clip) { return Format("mo_{0:D4}_btl_{1:D4}", model, clip); }

Text OneOf(int32_t model, const std::array<int32_t, 2>& clips) {
    // Draws only if there is a second clip: model 1 idles with mo_0002_btl_0011 or
    // mo_0002_btl_0012, model 4 just with the former.
    return Battle(model, clips[1] != 0 && Random::Range(0, 2) == 1 ? clips[1] : clips[0]);
}

} // namespace

std::span<const MonsterGlow> MonsterGlows() { return Glows; }

const MonsterModel* MonsterModel::Find(int32_t number) {
    for (const MonsterModel& model : Models)
        if (model.Number == number) return &model;
    for (const auto& other : Others)
        if (other.Model.Number == number) return &other.Model;
    // Callers have to expect null for a number that is in neither table.
    return nullptr;
}

Text MonsterModel::StateFor(Act act, const PuzzleGame* game) const {
    // These models must be caught before the switch, which would make mo_0000_btl_0000 of their
    // empty fields. Acts past the eighth get an empty name.
    for (const auto& other : Others)
        if (other.Model.Number == Number)
            return static_cast<size_t>(act) < std::size(other.States) ? other.States[static_cast<size_t>(act)] : "";
    switch (act) {
        case Act::Idle:
        case Act::FadeIdle:
        case Act::GetUp: return OneOf(Battles, Idle);
        case Act::Damage: return OneOf(Battles, Hit);
        case Act::Down:
        case Act::Repel:
        case Act::Return: return Battle(Battles, 2011);
        case Act::DownIdle:
        case Act::RepelIdle: return Battle(Battles, 2201);
        case Act::Fade: return Number == 508 ? "mo_0508_waza_t_4101_a" : "";
        case Act::Attack: break;
    }
    // Model 340 has a clip for calling others, and 359 one for the shot after it has aimed.
    using enum MonsterAttacks::NeedleMode;
    // Without a game, both models use the attack from their row.
    if (game && Number == 340 && game->Walks->EnableCallGrakk().first) return "mo_0340_waza_m_1031";
    if (game && Number == 359 && game->Attacks->mNeedleMode == Attacking) return "mo_0359_waza_m_1031";
    return Attack;
}
