#pragma once

#include "analytics/ActionLog.h"

// Records about the player's sessions and device.
namespace ActionLog {

// clang-format off
ACTION_LOG(login, Number friends, signin_orvane, signin_google, signin_facebook, signin_apple, type;
           Text version_bundle; Number version_server);
ACTION_LOG(new_users);
ACTION_LOG(play_sessions, Number start_time, end_time, load_time, map_time, puzzle_time, stamina);
ACTION_LOG(resume);
ACTION_LOG(device, Text device_name, os; Number internet_connection);
ACTION_LOG(firebase_time, Number time, type);
ACTION_LOG(error_research, Text title, body);
ACTION_LOG(data_corruption, Number type);
ACTION_LOG(user_segment, Number seg; Text seg_condition; Number watch_cnt);
ACTION_LOG(divide_into_group, Number test_id, group_id, start_time, end_time);
ACTION_LOG(comeback_users, Number type, last_date, interval, reward_id, reward_id_num);
ACTION_LOG(login_bonuses, Number login_bonus_id, reward_id, login_type, bonus_no);
// clang-format on

// Queues a record about the device, at most once a day. Does nothing before the first log-in.
void LogDeviceOfDay();

} // namespace ActionLog
