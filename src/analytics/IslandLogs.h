/*
 * Declares the records about tasks, buildings, outfits, panoramas and sub-quests as field lists,
 * which the sending code fills. Records about the same thing share an id field, such as task_id or
 * quest_id, by which they can be matched.
 */
#pragma once

#include "analytics/ActionLog.h"

// Records about the home island, clothes and sub-quests.
namespace ActionLog {

// clang-format off
ACTION_LOG(island_task, Number task_id; Text task_name; Number section_progress; Fraction section_progress_rate;
           Number acorn_use, acorn_num);
// Has no fields, so its name is all that it adds.
ACTION_LOG(island_section);
ACTION_LOG(story, Number story_id, task_id; Text task_name; Number result);
ACTION_LOG(build_choice, Number task_id; Text task_name; Number build_id, build_id_before, build_seg, section_id,
           section_sub_id);
// Like build_choice, but without the task. build_id_before keeps the earlier choice, so one record
// shows the whole change.
ACTION_LOG(build_choice_home, Number build_id, build_id_before, build_seg, section_id, section_sub_id);
ACTION_LOG(build_attention, Number seg, section_sub_id);
ACTION_LOG(skin_wear, Number id_body, id_head, id_rhand, id_lhand, id_effect, id_fur, id_face, id_back, id_motion,
           id_wallpaper, my_mewkin_id, set_id);
ACTION_LOG(skin_wear_display, Number type);
ACTION_LOG(preview_dialog, Text enter_route; Number item_id, ev_id);
ACTION_LOG(advert_mewkin, Number appear_num);
ACTION_LOG(survey_mewkin, Number appear_num);
ACTION_LOG(tap_event_release, Number tap_event_id, tap_event_type);
ACTION_LOG(tap_event_receive, Number tap_event_id, tap_event_type, type);
ACTION_LOG(repel_release, Number repel_id);
ACTION_LOG(monster_release, Text stage_id);
ACTION_LOG(panorama_enter, Number panorama_id);
ACTION_LOG(panorama_touch, Number icon_id, icon_type, panorama_id);
// Shares panorama_id with panorama_enter and panorama_touch, which lets a visit be followed
// through the three.
ACTION_LOG(panorama_out, Number icon_on, panorama_id, panorama_time);
ACTION_LOG(subquest_add, Number quest_id, quest_type);
ACTION_LOG(subquest_finishes, Number quest_id, quest_type);
// Holds counts instead of a quest_id, so it can't be matched with single sub-quests.
ACTION_LOG(subquest_reset, Number num_before, num_after);
// clang-format on

} // namespace ActionLog
