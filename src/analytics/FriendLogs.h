/*
 * Declares the records about friend requests, invitations, visits and profiles as field lists,
 * which the sending code fills. Where a record names a friend, it does so in the Text field
 * _friend_id, whose underscore is part of the name.
 */
#pragma once

#include "analytics/ActionLog.h"

// Records about friends and the players' profiles.
namespace ActionLog {

// clang-format off
ACTION_LOG(friend_req, Number type, req_seg, friends; Text _friend_id);
ACTION_LOG(friend_req_dialog, Number result);
ACTION_LOG(friend_app, Number type, friends; Text _friend_id);
ACTION_LOG(friend_delete, Number friends; Text _friend_id);
ACTION_LOG(friend_island, Text _friend_id; Number seg, type, island_time);
ACTION_LOG(friend_invite_dialog, Number result);
ACTION_LOG(friend_invite_tap, Number type);
ACTION_LOG(friend_code_dialog, Number type, result; Text _friend_id);
ACTION_LOG(friend_present, Text _friend_id; Number type);
ACTION_LOG(visit_friend, Number type; Text _friend_id; Number friends);
// The nine ids have the names and order of the first nine fields of skin_wear.
ACTION_LOG(visit_mewkin, Number id_body, id_head, id_rhand, id_lhand, id_effect, id_fur, id_face, id_back, id_motion;
           Text _friend_id);
ACTION_LOG(profile_dialog, Text enter_route; Number type);
// clang-format on

} // namespace ActionLog
