/*
 * Names the query keys of links that open the game, together with some fixed values and two
 * numbered enumerations. The code that reads a link and the pages that contain it must agree on
 * these exact strings, so changing one would stop existing links from matching.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Links on web pages and in messages that open the game.
namespace Define::DeepLink {

// Both enumerations start at 1, so 0, the value of an empty integer, is none of their members.
ENUM(DeepLinkTransition, int32_t, SeasonPassES = 1, Bingo);
ENUM(DeepLinkCondition, int32_t, ProgressArea = 1, ProgressIsland, ProgressPuzzle);

// Keys of the link's query, and some of their values.
inline constexpr std::string_view DEEPLINK_PATH_KEY = "path";
inline constexpr std::string_view DEEPLINK_LINK_KEY = "link";
inline constexpr std::string_view DEEPLINK_LINKID_SERIALCODE_COMMON = "serial01";
// The campaign values below are in mixed case while the keys are in lower case; comparing string
// views distinguishes the two.
inline constexpr std::string_view DEEPLINK_CAMPAIGN_KEY = "campaign";
inline constexpr std::string_view DEEPLINK_CAMPAIGN_VALUE_INVITEFRIEND = "InviteFriend";
inline constexpr std::string_view DEEPLINK_CAMPAIGN_VALUE_SERIALCODE = "SerialCode";
inline constexpr std::string_view DEEPLINK_CAMPAIGN_VALUE_EVENT = "Event";
// The constant's name and the key differ here and in some other places, such as "scode" and
// "version", so search for the string as well.
inline constexpr std::string_view DEEPLINK_INVITEFRIEND_CODE_KEY = "icode";
inline constexpr std::string_view DEEPLINK_SERIALCODE_CODE_KEY = "scode";
inline constexpr std::string_view DEEPLINK_EVENT_SID_KEY = "sid";
inline constexpr std::string_view DEEPLINK_END_TIME_KEY = "end_time";
inline constexpr std::string_view DEEPLINK_DEADLINE_TIME_KEY = "deadline_time";
inline constexpr std::string_view DEEPLINK_TRANSITION_TYPE_KEY = "transition_type";
inline constexpr std::string_view DEEPLINK_TRANSITION_PARAMETER_KEY = "transition_parameter";
// The title and clear groups each have a page and a reward, but only the clear group has a
// condition with a parameter.
inline constexpr std::string_view DEEPLINK_TITLE_WEBVIEW_URL_KEY = "title_webview_url";
inline constexpr std::string_view DEEPLINK_TITLE_REWARD_KEY = "title_reward";
inline constexpr std::string_view DEEPLINK_CLEAR_CONDITION_KEY = "clear_condition";
inline constexpr std::string_view DEEPLINK_CLEAR_CONDITION_PARAMETER_KEY = "clear_condition_parameter";
inline constexpr std::string_view DEEPLINK_CLEAR_WEBVIEW_URL_KEY = "clear_webview_url";
inline constexpr std::string_view DEEPLINK_CLEAR_REWARD_KEY = "clear_reward";
inline constexpr std::string_view DEEPLINK_AVAILABLE_VERSION_KEY = "version";
inline constexpr std::string_view DEEPLINK_PASSED_WEBVIEW_URL_KEY = "passed_webview_url";

} // namespace Define::DeepLink
