/*
 * Declares the records of events, challenges and rewards as field lists for the ACTION_LOG macro;
 * the values come from the code that sends them. After a record's name follow groups of fields,
 * and a type such as Number, Text or Fraction holds for the names up to the next semicolon. A list
 * may return to an earlier type to keep its order. That order counts wherever a record is filled
 * by position or with designated initializers.
 */
#pragma once

#include "analytics/ActionLog.h"

// Records about events.
namespace ActionLog {

// clang-format off
ACTION_LOG(event_attend, Number ev_id, event_type, schedule_id, e_level);
// Carries play_id like the item records, so points and items from one play can be matched where
// both have it.
ACTION_LOG(event_point_season, Text play_id, stage_id; Number stage_index, e_level, stage_type, ev_id, type, get_num,
           point_num, pass_level);
// Has neither play_id nor stage_id, unlike event_point_season. The stage is described by
// stage_index, e_level and stage_type alone.
ACTION_LOG(receive_reward_season, Number item_id, get_num, stage_index, e_level, stage_type, ev_id, pass_level,
           pass_seg);
ACTION_LOG(doubleup_season, Text play_id, stage_id; Number stage_index, e_level, stage_type, ev_id, result, point_num);
ACTION_LOG(ticket_season, Number ev_id);
// Has no e_level or stage_type, unlike the season and raid counterparts, so code copied from those
// needs changes.
ACTION_LOG(event_point_bingo, Text play_id, stage_id; Number stage_index, ev_id, type, get_num, point_num,
           point_num_total, sheet, bingo_num_total);
ACTION_LOG(receive_reward_bingo, Number item_id, get_num, stage_index, ev_id, sheet, bingo_num, bingo_num_total);
ACTION_LOG(mass_open_bingo, Number use_num, point_num, ev_id, point_num_total, mass_index, sheet, bingo_num_total);
ACTION_LOG(challenge_reset, Number start_time, end_time);
// The rate is a Fraction between two groups of numbers. Without the second Number, start_time and
// end_time would become fractions too.
ACTION_LOG(challenge_advance, Number challenge_id, challenge_progress; Fraction challenge_progress_rate;
           Number start_time, end_time);
ACTION_LOG(challenge_reward, Number challenge_id, item_id, get_num, get_key_num, start_time, end_time);
ACTION_LOG(challenge_open, Number key_num);
// The leading underscores belong to the field names and have to be repeated by code that sets
// them.
ACTION_LOG(event_organize_raid, Number ev_id, attend, opponents_num, organize_num; Text _allys_before, _allys_after);
ACTION_LOG(event_point_raid, Text play_id, stage_id; Number stage_index, e_level, stage_type, ev_id, attend, get_num,
           point_num, point_num_total);
ACTION_LOG(receive_reward_raid, Number item_id, get_num, stage_index, e_level, stage_type, ev_id, attend, enemy_level,
           type);
ACTION_LOG(doubleup_raid, Text play_id, stage_id; Number stage_index, e_level, stage_type, ev_id, result, point_num);
ACTION_LOG(event_challenge_raid, Number ev_id, attend, challenge_id, result);
// With thirteen numbers in a row, a value in the wrong place still compiles. Setting the fields by
// name avoids that.
ACTION_LOG(event_attack_raid, Number ev_id, attend, enemy_level_before, enemy_level_after, remain_hp_e, result,
           repel_num, opponents_num, attack_num, attack_num_team, attack_num_over, attack_cnt_over, type);
ACTION_LOG(event_challenge_advance_raid, Text play_id; Number ev_id, attend, challenge_id, get_num, point_num);
ACTION_LOG(tripleup_bingo, Text play_id, stage_id; Number stage_index, ev_id, result);
// Has the same fields in the same order as event_point_fashion. Both lack the stage_index that the
// season, bingo and raid records have.
ACTION_LOG(event_point_search, Text play_id, stage_id; Number stage_type, ev_id, e_level, type, get_num, point_num,
           point_num_total);
ACTION_LOG(event_advance_search, Number unexplored_id, use_num, point_num, search_progress, search_progress_total,
           search_progress_total_friend, ev_id, result, clear_unexplored_total);
// Differs from event_advance_search in lacking use_num and point_num and in having progress_over.
ACTION_LOG(event_advance_search_friend, Number unexplored_id, search_progress, search_progress_total,
           search_progress_total_friend, progress_over, ev_id, result, clear_unexplored_total);
ACTION_LOG(receive_reward_search, Number item_id, get_num, e_level, ev_id, type, unexplored_id);
ACTION_LOG(doubleup_search, Text play_id, stage_id; Number stage_type, ev_id, e_level, result, point_num);
ACTION_LOG(ruins_add, Number unexplored_id, ev_id);
ACTION_LOG(event_organize_search, Number ev_id, friends, opponents_num);
ACTION_LOG(error_search_event, Text server_data, client_data);
ACTION_LOG(collabo_code, Number collabo_id; Text collabo_id_server, collabo_code);
// The type changes several times to keep the order, and each change needs its own semicolon.
ACTION_LOG(collabo_dialog, Number collabo_id; Text collabo_id_server; Number type, dialog_type; Text platform, region,
           country; Number result);
ACTION_LOG(vote_character, Number character_id, vote_num, vote_num_total);
ACTION_LOG(receive_reward_begginer, Number item_id, get_num, stage_index, ev_id);
ACTION_LOG(begginer_dialog, Number result, lose_cnt; Text stage_id; Number ev_id);
ACTION_LOG(event_point_fashion, Text play_id, stage_id; Number stage_type, ev_id, e_level, type, get_num, point_num,
           point_num_total);
// Matches doubleup_search field for field, so a change to one may be needed in the other.
ACTION_LOG(doubleup_fashion, Text play_id, stage_id; Number stage_type, ev_id, e_level, result, point_num);
ACTION_LOG(receive_reward_fashion, Number item_id, get_num, e_level, ev_id, box_id, type, grade_num, grade_num_total,
           open_num_total, glass_type, use_num, point_num, auto_type);
ACTION_LOG(unlock_grade_fashion, Number unlock_grade_num, ev_id, open_num_total);
ACTION_LOG(get_glass_fashion, Number ev_id, grade_num_total, open_num_total, box_id, type);
ACTION_LOG(use_glass_fashion, Number box_id, ev_id, grade_num, grade_num_total, open_num_total, item_id);
ACTION_LOG(setting_reward_fashion, Number item_id, item_num, ev_id, item_id_next, item_num_next, grade_num,
           grade_num_total, open_num_total, set_num, attend, no_possession_num);
// The first eight fields line up with setting_reward_fashion, but the first two end in _current
// here. The fields after them differ.
ACTION_LOG(change_reward_dialog_fashion, Number item_id_current, item_num_current, ev_id, item_id_next, item_num_next,
           grade_num, grade_num_total, open_num_total, attend, box_id, glass_type, result);
ACTION_LOG(gauge_accumulates, Number gauge_id, get_num, point_num, required_point_num, ev_id);
// This and the river records below have attend_id but no ev_id, so they can't be matched with
// other event records by ev_id.
ACTION_LOG(attend_river, Number attend_id, e_level, start_time, finish_time);
ACTION_LOG(get_gauge_river, Number attend_id, e_level, get_gauge_num, gauge_num, get_gauge_num_total, gauge_capacity,
           get_point_num);
ACTION_LOG(get_point_river, Number attend_id, e_level, cycle_num, type, get_point_num, point_num, get_point_num_total);
// Mirrors get_point_river: an amount, point_num and a total, with use_ in place of get_ in the
// names of the amount and the total.
ACTION_LOG(use_point_river, Number attend_id, e_level, cycle_num, step_num, result, reward_item, item_num,
           use_point_num, point_num, use_point_num_total);
// clang-format on

} // namespace ActionLog
