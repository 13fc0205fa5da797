#pragma once

#include "analytics/ActionLog.h"

// Records about the present box, the support team and the player's account.
namespace ActionLog {

// clang-format off
ACTION_LOG(mail_send, Text mail_id; Number mail_type, lost_date, valid_time; Text _friend_id);
ACTION_LOG(mail_get, Text mail_id, _friend_id);
ACTION_LOG(mail_lost, Text mail_id, _friend_id);
ACTION_LOG(support_data, Number receive_step, item_id, get_num, stage_order_id);
ACTION_LOG(support_restore, Text support_restore_data);
ACTION_LOG(restores, Text _from_support_id, from_app_name, _to_support_id, to_app_name, support_type, restore_code);
ACTION_LOG(restores_quick, Text _from_support_id);
ACTION_LOG(reset_finish);
ACTION_LOG(sign_in_result, Number result, type);
ACTION_LOG(serial_code_dialog, Number type, result, campaign_id);
ACTION_LOG(deletion_request);
// clang-format on

} // namespace ActionLog
