#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::ActionLog {

// The kinds of analytics records, named as the server knows them. New ones must be appended.
ENUM(KIND, int32_t, currency_charges, login, vip_state, new_users, play_sessions, currency_spends, resume, device,
     puzzle_starts, puzzle_finishes, puzzle_starts_m, puzzle_finishes_m, item_get_booster, item_get_heart, item_get_gem,
     item_get_acorn, item_get_other, item_use_booster, item_use_heart, item_use_gem, item_use_acorn, item_use_other,
     item_get_infiniteheart, item_end_infiniteheart, item_get_infinitebooster, item_end_infinitebooster, advert_offers,
     advert_watches, advert_mewkin, friend_req, friend_app, friend_delete, friend_island, step, photo_mode,
     comeback_users, restores, download_start, download_error, download_finish, download_switch, sale_dialog,
     age_dialog, support_data, login_bonuses, island_task, island_section, story, build_choice, skin_wear,
     continue_dialog, jewelry_box, offer_charges, survey_result, survey_mewkin, mail_send, mail_get, mail_lost,
     menu_enter, island_enter, deep_link, news_tap, news_check, setting_close, privacy_option, puzzle_starts_s,
     puzzle_finishes_s, subquest_add, subquest_finishes, subquest_reset, puzzle_starts_r, puzzle_finishes_r,
     puzzle_skip_r, item_get_mewkin, item_get_organism, deletion_request, sign_in_result, ranking_attend_cup,
     ranking_point_cup, ranking_end_cup, ranking_attend_event, ranking_point_event, ranking_end_event,
     puzzle_evaluation, support_restore, divide_into_group, return_island, puzzle_reversal, repel_release,
     tap_event_release, tap_event_receive, panorama_enter, panorama_touch, panorama_out, puzzle_starts_e,
     puzzle_finishes_e, event_attend, event_point_season, receive_reward_season, doubleup_season, build_choice_home,
     visit_mewkin, reset_finish, speed_pop_touch, offer_release, monster_release, friend_invite_dialog,
     friend_invite_tap, friend_code_dialog, visit_friend, friend_present, build_attention, ticket_season, power_up,
     power_skill, event_point_bingo, receive_reward_bingo, mass_open_bingo, challenge_reset, challenge_advance,
     challenge_reward, challenge_open, ranking_failure_event, firebase_time, serial_code_dialog, admob_dialog,
     ranking_failure_cup, data_corruption, ranking_attend_eating, ranking_point_eating, ranking_end_eating,
     ranking_boost_eating, review_dialog, notice_close, event_organize_raid, event_point_raid, receive_reward_raid,
     doubleup_raid, event_challenge_raid, event_attack_raid, reward_box, event_challenge_advance_raid, restores_quick,
     tripleup_bingo, error_research, event_point_search, event_advance_search, event_advance_search_friend,
     receive_reward_search, doubleup_search, ruins_add, event_organize_search, error_search_event, collabo_code,
     collabo_dialog, continue_base_dialog, campaign_code, vote_character, friend_req_dialog, receive_reward_begginer,
     begginer_dialog, event_point_fashion, doubleup_fashion, receive_reward_fashion, unlock_grade_fashion,
     get_glass_fashion, use_glass_fashion, setting_reward_fashion, change_reward_dialog_fashion, profile_dialog,
     preview_dialog, gauge_accumulates, user_segment, puzzle_starts_i, puzzle_finishes_i, interruption_occurred,
     interruption_skip, attend_river, get_gauge_river, get_point_river, use_point_river, skin_wear_display,
     material_bag_open, receive_reward_achieve, achieve_status);

} // namespace Define::ActionLog
