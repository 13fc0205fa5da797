/*
 * Declares the records sent about stages and the functions that build the text for some of their
 * fields. In each ACTION_LOG, a type name holds for the field names after it, up to the next
 * semicolon. Callers fill records with designated initializers, as ShopLogs.cpp does, so they must
 * name the fields in the order declared here. Every kind of stage has a starts and a finishes
 * record, both with play_id, which ties the two ends of a play together.
 */
#pragma once

#include "analytics/ActionLog.h"

#include <span>

// Forward declarations are enough because the functions below take these by reference. A source
// file that reads their members must include the full definitions.
struct PuzzleLog;
struct PuzzleStage;
namespace Define::Stage {
// The fixed underlying type makes this a complete type, so that it can be passed by value without
// its header. The definition must name the same type, or the two won't compile together.
enum class EventType : int32_t;
}

// Records about plays of stages. The last letter of a kind tells the type of the stage: m for the master quest, s for
// sub-quests, r for repel stages, e for events and i for emergency quests.
namespace ActionLog {

// clang-format off
ACTION_LOG(puzzle_starts, Text play_id, stage_id, board_id, infinite_seg; Number advert_bonus, stamina, cost_stamina;
           Text item_id, chance; Number difficulty, stage_type, mewkin_id, organism_id, ev_id, event_type);
// Has no advert_bonus or cost_stamina, so these must be looked up in puzzle_starts by play_id.
ACTION_LOG(puzzle_finishes, Text play_id, stage_id, board_id, infinite_seg; Number result; Text use_booster;
           Number count_next, can_move, remain_move, play_time, drops_num, continue_cnt, booster_cnt, use_move,
           shuffle_cnt, stamina, play_cnt_total, seed; Fraction double_speed; Text buff, chance; Number difficulty,
           stage_type, rush_gauge, rush_act, rush_move; Text act, item_id, power_act, campaign; Number mewkin_id,
           organism_id, ev_id, event_type; Text requirements_info);
// Adds ranking_id after board_id, and e_level and three rank fields after cost_stamina.
ACTION_LOG(puzzle_starts_m, Text play_id, stage_id, board_id; Number ranking_id; Text infinite_seg; Number advert_bonus,
           stamina, cost_stamina, e_level, rank_cup, rank_join_total, rank_play_total; Text item_id, chance;
           Number difficulty, stage_type, mewkin_id, organism_id, ev_id, event_type);
// rank_cup is only in the start record, while cup_num_total, clear_num_total and cup_get are only
// here.
ACTION_LOG(puzzle_finishes_m, Text play_id, stage_id, board_id; Number ranking_id; Text infinite_seg; Number result;
           Text use_booster; Number count_next, can_move, remain_move, play_time, drops_num, continue_cnt, booster_cnt,
           use_move, shuffle_cnt, stamina, play_cnt_total, seed; Fraction double_speed; Text buff, chance;
           Number difficulty, stage_type, rush_gauge, rush_act, rush_move, e_level, cup_num_total, clear_num_total,
           cup_get, rank_join_total, rank_play_total; Text act, item_id, power_act, campaign; Number mewkin_id,
           organism_id, ev_id, event_type; Text requirements_info);
ACTION_LOG(puzzle_starts_s, Text play_id, stage_id, board_id; Number quest_id, quest_progress, quest_type;
           Text infinite_seg, chance; Number difficulty, stage_type, advert_bonus, stamina);
ACTION_LOG(puzzle_finishes_s, Text play_id, stage_id, board_id; Number quest_id, quest_progress, quest_type;
           Text infinite_seg; Number result; Text use_booster; Number count_next, can_move, remain_move, play_time,
           drops_num, continue_cnt, booster_cnt, use_move, shuffle_cnt, stamina, play_cnt_total, seed;
           Fraction double_speed; Text buff, chance; Number difficulty, stage_type, rush_gauge, rush_act, rush_move;
           Text act, power_act, campaign, requirements_info);
ACTION_LOG(puzzle_starts_r, Text play_id; Number stage_type; Text stage_id; Number quest_id);
// A repel stage is told by health rather than moves: there is no can_move, remain_move or
// use_move. The loss on a side is start minus remain, so 100 and 30 give 70.
ACTION_LOG(puzzle_finishes_r, Text play_id; Number stage_type; Text stage_id; Number quest_id, result, play_time,
           start_hp_p, remain_hp_p, start_hp_e, remain_hp_e, drops_num, shuffle_cnt, play_cnt_total, seed; Text act);
// Has no play_id, so quest_id is the only link to the other records.
ACTION_LOG(puzzle_skip_r, Number quest_id);
ACTION_LOG(puzzle_starts_e, Text play_id, stage_id, board_id, infinite_seg; Number advert_bonus, stamina, cost_stamina;
           Text chance; Number difficulty, ev_id, event_type, stage_type, stage_index);
// ev_id, event_type, stage_type and stage_index stand after board_id here but at the end in
// puzzle_starts_e, so an initializer copied from there must be reordered.
ACTION_LOG(puzzle_finishes_e, Text play_id, stage_id, board_id; Number ev_id, event_type, stage_type, stage_index;
           Text infinite_seg; Number result; Text use_booster; Number count_next, can_move, remain_move, play_time,
           drops_num, continue_cnt, booster_cnt, use_move, shuffle_cnt, stamina, play_cnt_total, seed;
           Fraction double_speed; Text buff, chance; Number difficulty, rush_gauge, rush_act, rush_move; Text act,
           power_act, campaign, requirements_info);
ACTION_LOG(puzzle_starts_i, Text play_id, stage_id, board_id, infinite_seg; Number advert_bonus, e_level;
           Text reward_item, chance; Number ev_id, event_type, stage_type, interrupt_index, occurrence_num);
// Without stamina and difficulty, like its start record. interrupt_index and occurrence_num link
// it to the interruption records below.
ACTION_LOG(puzzle_finishes_i, Text play_id, stage_id, board_id; Number ev_id, event_type, stage_type; Text infinite_seg;
           Number result; Text use_booster; Number count_next, can_move, remain_move, play_time, drops_num,
           continue_cnt, booster_cnt, use_move, shuffle_cnt, play_cnt_total, seed; Fraction double_speed; Text buff,
           chance; Number rush_gauge, rush_act, rush_move; Text act, reward_item, power_act, campaign,
           requirements_info; Number e_level, adjust_group, interrupt_index, occurrence_num);
ACTION_LOG(interruption_occurred, Number interrupt_index, occurrence_num, left_time; Text reward_item; Number ev_id,
           event_type, e_level);
// Keeps the same fields in the same order as interruption_occurred, so both can be filled alike.
ACTION_LOG(interruption_skip, Number interrupt_index, occurrence_num, left_time; Text reward_item; Number ev_id,
           event_type, e_level);
ACTION_LOG(puzzle_evaluation, Text play_id, stage_id; Number quest_id, stage_type, evaluation);
ACTION_LOG(puzzle_reversal, Text play_id, stage_id; Number stage_type, continuous_lose);
ACTION_LOG(return_island, Text play_id, stage_id; Number quest_id, stage_type);
ACTION_LOG(continue_dialog, Text item_id; Number mewkin_id, organism_id; Text point_id; Number continue_seg, spend_ccy,
           stage_type, continue_cnt, ev_id; Text stage_id; Number move_add; Text sp_add; Number continuous_win_bonus;
           Text play_id; Number time);
ACTION_LOG(continue_base_dialog, Number time, continue_seg, stage_type, continue_cnt, ev_id; Text stage_id, play_id);
ACTION_LOG(jewelry_box, Number gem_num, max_gem_num, get_num, stage_type, ev_id; Text stage_id);
ACTION_LOG(reward_box, Number item_num, max_item_num, get_num, stage_type, ev_id; Text stage_id);
ACTION_LOG(speed_pop_touch, Text stage_id; Number vip_status, ev_id, ev_type, stage_type);
// clang-format on

// How many pieces the player has crushed and made, by PO_KIND, and combined, by PO_SPMIXKIND.
struct PieceCounts {
    // The spans don't own the counts, so the arrays must outlive this struct. Mixed is indexed by
    // another enum than the first two, so the lengths may differ. A span left out of the
    // initializer is empty and mustn't be indexed.
    std::span<const int32_t> Crushed, Made, Mixed;
};

// These return the lists for the text fields of the records. The comments name the fields.
Text CreateParameterBonusChanceItemId(const PuzzleLog& log);                                   // item_id
Text CreateParameterChance(const PuzzleLog& log, Define::Stage::EventType event);              // chance
Text CreateParamterPuzzleBuffs(const PuzzleLog& log, int32_t continues, bool isDebug = false); // buff
Text CreateParamterPuzzleUseItems(const PuzzleLog& log);                                       // use_booster
Text CreateParamterPuzzleAct(const PieceCounts& pieces, const PuzzleLog& log);                 // act
Text CreateParamterRirePowerSkillAct(const PuzzleLog& log);                                    // power_act
Text CreateParamterCampaign();                                                                 // campaign
// Takes the stage instead of the log, as reward_item is also a field of the interruption records,
// which have no play_id.
Text CreateParameterQuestReward(const PuzzleStage& stage, Define::Stage::EventType event);     // reward_item

} // namespace ActionLog
