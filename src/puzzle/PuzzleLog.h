#pragma once

#include "core/define/Item.h"

// What happened in one play of a stage and is known nowhere else. The stage counts here while it is played, and the
// analytics and some events read it at the end. A new play begins with a new one.
struct PuzzleLog {
    ENUM(UseTutorialBoosterState, int32_t, None, UseWait, Used);
    struct UseTutorialBoosterData {
        Define::Item::BoosterId boosterId{}; // that the tutorial has given the player
        UseTutorialBoosterState useTutorialBoosterState = UseTutorialBoosterState::None;
    };

    // Help for those who have lost often, and the shop item that stands for it.
    bool engine = false;
    int32_t engine_id = 0, engine_type = 0;

    int32_t boostrush_level = 0;
    bool moviebonus = false; // for an advert watched
    bool prezent_booster = false;
    bool failure_change = false; // a lost stage was turned into another chance
    bool bonus_skip = false;     // the player did not wait for the end of the show

    // Seconds left at the end.
    int64_t infinity_booster_horn = 0, infinity_booster_rocketbomb = 0, infinity_booster_boom = 0, infinity_heart = 0;

    // Moves won, those of them by the item for more moves, and those that an event gives or takes.
    int64_t move_up = 0, item_move_up = 0;
    int32_t adjust_move_up = 0;

    // What may come at the end; -1 for nothing.
    int32_t mewkinchance_itemid = -1, environmentbiologychance_itemid = -1;
    List<int32_t> bonuschance_itemids = List<int32_t>::Empty();
    List<int32_t> bonuschance_values = List<int32_t>::Empty(); // of each

    // Points of events, up to the limit.
    int32_t scoreLimit = 9999;
    int32_t use_sp_piece = 0;
    int32_t eatingContestCounter = 0, eatingContestBoostRate = 0;
    int32_t coopMonsterBattleCounter = 0;

    Dict<Define::Item::Id, int32_t> useItems = Dict<Define::Item::Id, int32_t>::Empty();
    Dict<int32_t, int32_t> rirepowerskill_activate_count = Dict<int32_t, int32_t>::Empty(); // by skill
    UseTutorialBoosterData useTutorialBoosterData;

    // What the player did.
    int32_t use_zuri_boomerang_count = 0;
    int32_t from_season_point_count = 0, clear_season_point_count = 0; // tokens seen and collected
    int32_t clear_six_over = 0;
    int32_t monster_attack = 0;
    int32_t zozorefultime_gauge_count = 0, zozorefultime_act_count = 0, zozorefultime_move_count = 0;
    int32_t zozorefultime_combo_five_multiple = 0, zozorefultime_diagonal_move = 0;
    int32_t diagonal_move = 0;
    int32_t attack_gauge_max = 0, attack_gauge_tap = 0;
    int32_t initial_touchable = 0, zozorefultime_touchable = 0, finish_touchable = 0; // pieces
    int32_t combo_total = 0, combo_single_multiple = 0;
    int32_t board_space = 0; // cells
    int32_t count_next = 0;  // stages played before it, one straight after the other
    int32_t continue_cnt = 0, shuffle_cnt = 0;
    double began = Clock(); // when, by the same clock
    static double Clock();  // seconds while the game is in front

    void AddUseItem(Define::Item::Id item, int32_t count) { useItems.GetOrAdd(item) += count; }
    int32_t GetTotalUseItemNum() const;
    void AddRirePowerSkillActivate(int32_t skill) { ++rirepowerskill_activate_count.GetOrAdd(skill); }
};

// Of the present play, or of the last one.
PuzzleLog& GetPuzzleLog();
