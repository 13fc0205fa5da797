#pragma once

#include "analytics/ActionLog.h"
#include "core/ItemGetLog.h"

namespace Define::Item {
enum class Id : int32_t;
}

// Records about items that the player gets and uses.
namespace ActionLog {

// clang-format off
#define GAIN                                                                                                   \
    Number item_id, get_num, get_num_up, num_before, num_after, source, source_id1, source_id2, get_id;        \
    Text infinite_seg; Number stage_type, ev_id; Text stage_id, play_id
#define USE                                                                                                    \
    Number item_id, use_num, num_before, num_after, source, source_id1, use_id;                                \
    Text infinite_seg; Number stage_type, ev_id; Text stage_id, play_id
ACTION_LOG(item_get_booster, GAIN);
ACTION_LOG(item_get_heart, GAIN);
ACTION_LOG(item_get_gem, GAIN);
ACTION_LOG(item_get_acorn, GAIN);
ACTION_LOG(item_get_other, GAIN);
ACTION_LOG(item_use_booster, USE);
ACTION_LOG(item_use_heart, USE);
ACTION_LOG(item_use_gem, USE);
ACTION_LOG(item_use_acorn, USE);
ACTION_LOG(item_use_other, USE);
#undef GAIN
#undef USE

ACTION_LOG(item_get_infiniteheart, Number item_id, time, time_total_before, time_total_after, source, source_id1,
           source_id2, get_id, stage_type, ev_id; Text stage_id);
ACTION_LOG(item_end_infiniteheart, Number time, play_cnt, win_cnt, lose_cnt, finish_type, stage_type, ev_id;
           Text stage_id);
ACTION_LOG(item_get_infinitebooster, Number item_id, booster_type, time, time_total_before, time_total_after, source,
           source_id1, source_id2, get_id, stage_type, ev_id; Text stage_id);
ACTION_LOG(item_end_infinitebooster, Number time, booster_type, play_cnt, win_cnt, lose_cnt, finish_type, stage_type,
           ev_id; Text stage_id);
ACTION_LOG(item_get_mewkin, Number mewkin_id, source, source_id1, source_id2, stage_type, ev_id; Text stage_id, play_id;
           Number num_total);
ACTION_LOG(item_get_organism, Number organism_id, source, source_id1, source_id2, stage_type, ev_id; Text stage_id,
           play_id; Number num_total);
ACTION_LOG(material_bag_open, Text selected_item_id; Number item_id, item_num);
ACTION_LOG(power_up, Number get_num, power_num, get_route, rank);
ACTION_LOG(power_skill, Number skill_id, power_num, rank);
ACTION_LOG(receive_reward_achieve, Number achieve_id);
ACTION_LOG(achieve_status, Text status);
// clang-format on

// These send the record for the item's kind. It includes the last stage and the active unlimited items. Send_item_uses
// ignores uses of unlimited items.
void Send_item_gets(const ItemGetLog& gain);
void Send_item_uses(ActionLog_item_use_other use, bool sendsNow = true);
// For rewards with several items: AddGetItemInfo stores each item when it is granted, and SendGetItemInfos queues the
// records when the rewards are saved. Companions and creatures get records of their own kinds.
void AddGetItemInfo(const ItemGetLog& gain);
void SendGetItemInfos();
// Called when an unlimited booster ends. Sends the results of the stages that were played with it, and resets their
// counters.
void Send_item_end_infinitebooster(Define::Item::Id item);

// These queue the cat power from the last play, or send a skill that it has unlocked.
void Stack_power_up();
void Stack_power_skill(int32_t skill_id);

// Returns the active unlimited lives and boosters, in the form that records use.
Text CreateParameterInfiniteSeg();

} // namespace ActionLog
