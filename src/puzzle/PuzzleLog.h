#pragma once

#include "core/define/Item.h"

// Counts what happens in one play of a stage. Analytics and some events read it at the end. Each play starts with a new
// log.
struct PuzzleLog {
    ENUM(UseTutorialBoosterState, int32_t, None, UseWait, Used);
    struct UseTutorialBoosterData {
        Define::Item::BoosterId boosterId{}; // the booster that the tutorial has given the player
        UseTutorialBoosterState useTutorialBoosterState = UseTutorialBoosterState::None;
    };

    // Whether the player got help after losing often, and the shop item that the help counts as.
    bool engine = false;
    int32_t engine_id = 0, engine_type = 0;

    int32_t boostrush_level = 0;
    bool moviebonus = false; // the player got a booster for watching an advert
    bool prezent_booster = false;
    bool failure_change = false; // a lost stage led to a reversal chance
    bool bonus_skip = false;     // the player skipped the bonus show at the end

    // Seconds that were left of each unlimited item at the end.
    int64_t infinity_booster_horn = 0, infinity_booster_rocketbomb = 0, infinity_booster_boom = 0, infinity_heart = 0;

    // Additional moves: all of them, those from the item for more moves, and those that an event adds or takes away.
    int64_t move_up = 0, item_move_up = 0;
    int32_t adjust_move_up = 0;

    // The prizes of the bonus chances at the end; -1 or empty for none.
    int32_t mewkinchance_itemid = -1, environmentbiologychance_itemid = -1;
    List<int32_t> bonuschance_itemids = List<int32_t>::Empty();
    List<int32_t> bonuschance_values = List<int32_t>::Empty(); // the number of each item

    // Points for events, and their upper limit.
    int32_t scoreLimit = 9999;
    int32_t use_sp_piece = 0;
    int32_t eatingContestCounter = 0, eatingContestBoostRate = 0;
    int32_t coopMonsterBattleCounter = 0;

    Dict<Define::Item::Id, int32_t> useItems = Dict<Define::Item::Id, int32_t>::Empty();
    Dict<int32_t, int32_t> rirepowerskill_activate_count = Dict<int32_t, int32_t>::Empty(); // by skill id
    UseTutorialBoosterData useTutorialBoosterData;

    // Counts of what the player did.
    int32_t use_zuri_boomerang_count = 0;
    // Event tokens that appeared and that were collected.
    int32_t from_season_point_count = 0, clear_season_point_count = 0;
    int32_t clear_six_over = 0;
    int32_t monster_attack = 0;
    int32_t zozorefultime_gauge_count = 0, zozorefultime_act_count = 0, zozorefultime_move_count = 0;
    int32_t zozorefultime_combo_five_multiple = 0, zozorefultime_diagonal_move = 0;
    int32_t diagonal_move = 0;
    int32_t attack_gauge_max = 0, attack_gauge_tap = 0;
    int32_t initial_touchable = 0, zozorefultime_touchable = 0, finish_touchable = 0; // numbers of touchable pieces
    int32_t combo_total = 0, combo_single_multiple = 0;
    int32_t board_space = 0; // number of cells
    int32_t count_next = 0;  // number of stages that the player played directly before this one
    int32_t continue_cnt = 0, shuffle_cnt = 0;
    double began = Clock(); // the start time, by Clock()
    static double Clock();  // seconds while the app is in the foreground

    void AddUseItem(Define::Item::Id item, int32_t count) { useItems.GetOrAdd(item) += count; }
    int32_t GetTotalUseItemNum() const;
    void AddRirePowerSkillActivate(int32_t skill) { ++rirepowerskill_activate_count.GetOrAdd(skill); }
};

// Returns the log of the current play, or of the last one.
PuzzleLog& GetPuzzleLog();
