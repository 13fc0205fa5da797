#pragma once

#include "analytics/ActionLog.h"
#include "save/events/EventEatingContestSave.h"

// Records about contests with other players: the master quest's cup, ranking events and the eating contest.
namespace ActionLog {

// clang-format off
ACTION_LOG(ranking_attend_cup, Number ranking_id, attend, attend_total, e_level, user_num, start_time, end_time);
ACTION_LOG(ranking_point_cup, Number ranking_id, attend, attend_total, e_level, get_num, point_num; Text play_id);
ACTION_LOG(ranking_end_cup, Number ranking_id, attend, attend_total, point_num, rank, play_total, play_total_m,
           play_total_o, e_level; Text _opponents);
ACTION_LOG(ranking_attend_event, Number ranking_id, type, bot_tracking_num, bot_self_num, user_num, start_time,
           end_time, attend);
ACTION_LOG(ranking_point_event, Number ranking_id, type, get_num, point_num; Text play_id; Number attend);
ACTION_LOG(ranking_end_event, Number ranking_id, type, point_num, rank, play_total, play_total_m, play_total_o, attend;
           Text _opponents);
ACTION_LOG(ranking_failure_event, Number ranking_id, type; Text result);
ACTION_LOG(ranking_failure_cup, Number ranking_id; Text result);
ACTION_LOG(ranking_attend_eating, Number ranking_id, type, start_time, end_time);
ACTION_LOG(ranking_point_eating, Number ranking_id, type, get_num, point_num, point_num_team, boost; Text play_id);
ACTION_LOG(ranking_end_eating, Number ranking_id, type, point_num, point_num_team, point_num_opponents, rank,
           rank_personal, play_total, play_total_m, play_total_o; Text _allys, _opponents);
ACTION_LOG(ranking_boost_eating, Number ranking_id, type, boost_type, time, value);
// clang-format on

Define::ActionLog::RankingType EventTypeToRankingType(Define::Schedule::EVENTTYPE event);

// Returns the players with whom the player competes, for the fields _opponents and _allys. Empty for events without
// competitors. In the race, all get the given rank; if it is above 0, they are numbered instead.
Text GetEventRankingOpponent(const Shared<Data::User::IEventSave>& save, int32_t rank = -1);
Text GetEatingOpponentsRanking(const List<Shared<Data::User::EventEatingContestSave::EatingContestUser>>& users);
Text GetMasterRankingOpponent();

} // namespace ActionLog
