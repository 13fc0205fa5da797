#pragma once

#include "analytics/ActionLog.h"

// Records about the first steps, downloads, menus and dialogs.
namespace ActionLog {

// clang-format off
ACTION_LOG_RECORD(step, Number step, total_count, place, ondemand, skip, stage_type, ev_id; Text stage_id)
ACTION_LOG(download_start, Number load_id, type, pop_seg, asset_version, size; Text device_name, os;
           Number internet_connection);
ACTION_LOG(download_error, Number load_id, type, pop_seg, asset_version, size, error_count; Fraction progress_rate;
           Text device_name, os; Number internet_connection);
ACTION_LOG(download_finish, Number load_id, type, pop_seg, asset_version, size, error_count, time, start_time, end_time;
           Text device_name, os; Number internet_connection);
ACTION_LOG(download_switch, Number load_id, type, pop_seg, asset_version, size, error_count, time, start_time, end_time;
           Text device_name, os; Number internet_connection);
ACTION_LOG(menu_enter, Number enter);
ACTION_LOG(island_enter, Number enter);
ACTION_LOG(deep_link, Text link_id);
ACTION_LOG(news_tap, Number news_id, news_type; Text link; Number set_type);
ACTION_LOG(news_check, Number result);
ACTION_LOG(notice_close, Number notice, heart, mewkin, other);
ACTION_LOG(setting_close, Number bgm, se, push, vibration, energy, production, type);
ACTION_LOG(privacy_option, Number type, ad_option);
ACTION_LOG(photo_mode, Number count_total, save_type, flame_depth, flame_prestige);
ACTION_LOG(review_dialog, Number result, review_result);
ACTION_LOG(survey_result, Number survey_id, question_id, question_seg; Text answer_result; Number item_id, get_num);
// clang-format on

// Sends a step that a new player has reached. Each STEP is sent only once for its TutorialPlace. total_count is filled
// with the number of steps so far; `counts` tells whether this one is included. The last stage is filled in, too.
//     ActionLog::Send_step({.step = STEP::SYSTEM_CAUTION, .place = TutorialPlace::First});
void Send_step(ActionLog_step step, bool counts = true);
// Sends a step for finding errors. It can be sent repeatedly, and stage_id can contain any text.
void Send_step_for_research(Define::ActionLog::STEP step, Define::ActionLog::TutorialPlace place, const Text& stage_id);

// Returns the enter_route for a dialog that is opening: the name of the dialog below it, or "None".
Text RouteToDialog();

} // namespace ActionLog
