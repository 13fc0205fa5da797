/*
 * Holds the city and stage numbers at which the game unlocks features and shows hints, with some
 * map and timing settings. In a stage number, the digits before the last three select a block and
 * the last three count the stages within it, so 1001035 is stage 35 of block 1001. Within a block,
 * later stages have greater numbers, and block 1002 follows 1001, so plain comparison gives the
 * order of progress. Differences between blocks don't count stages.
 */
#pragma once

#include "core/Prelude.h"

namespace Define::City {

inline constexpr int32_t CITY_ID_FIRST = 1, CITY_ID_SECOND = 2, CITY_ID_THIRD = 3, CITY_ID_FORTH = 4, CITY_ID_FIFTH = 5;
// 998 lies outside the run from 1 to 6, so a loop from CITY_ID_FIRST to CITY_ID_SIXTH doesn't
// reach it.
inline constexpr int32_t CITY_ID_SIXTH = 6, CITY_ID_HOMENIGHT = 998;
inline constexpr int32_t BANNER_ID_NONE = -1, PARTNER_ID_ROCKET = 29000;

// Some names count stages as in an early release. The numbers are right.
inline constexpr int32_t STAGE_ID_FIRST = 1001001;
inline constexpr int32_t STAGE_ID_SECOND = 1001002;
inline constexpr int32_t STAGE_ID_THIRD = 1001003;
inline constexpr int32_t STAGE_ID_FORTH = 1001004;
inline constexpr int32_t STAGE_ID_FIFTH = 1001005;
inline constexpr int32_t STAGE_ID_SIXTH = 1001006;
inline constexpr int32_t STAGE_ID_EIGHTH = 1001008;
inline constexpr int32_t STAGE_ID_10TH = 1001010;
inline constexpr int32_t STAGE_ID_11TH = 1001011;
inline constexpr int32_t STAGE_ID_12TH = 1001012;
inline constexpr int32_t STAGE_ID_14TH = 1001014;
inline constexpr int32_t STAGE_ID_15TH = 1001015;
inline constexpr int32_t STAGE_ID_16TH = 1001016;
inline constexpr int32_t STAGE_ID_21TH = 1001021;
inline constexpr int32_t STAGE_ID_24TH = 1001024;
inline constexpr int32_t STAGE_ID_25TH = 1001025;
inline constexpr int32_t STAGE_ID_26TH = 1001026;
inline constexpr int32_t STAGE_ID_35TH = 1001035;
inline constexpr int32_t STAGE_ID_36TH = 1001036;
inline constexpr int32_t STAGE_ID_60TH = 1001060;
// Stage 90 overall: the first block ends at 60, and 90 - 60 = 30 gives stage 30 of block 1002.
inline constexpr int32_t STAGE_ID_90TH = 1002030;

// Stages at which features are unlocked or hints appear.
inline constexpr int32_t STAGE_ID_BEFORE_PUZZLEITEM_TUTORIAL = 1001006;
// Several names here share one number, as this one does with the line above. Each can be changed
// alone, but two equal ones can't both be case labels in one switch.
inline constexpr int32_t STAGE_ID_BIRCHNEST_TUTORIAL = 1001006;
inline constexpr int32_t STAGE_ID_SHOW_LIMIT_ITEM_TIPS = 1002030;
inline constexpr int32_t STAGE_ID_SHOW_LIMIT_NIGHTMODE_TIPS = 1002045;
inline constexpr int32_t STAGE_ID_MIGRATE_GUIDANCE = 1001030;
inline constexpr int32_t STAGE_ID_ALLCLEAR_FIRSTCITY = 1001060;
inline constexpr int32_t STAGE_ID_OPEN_NIGHTMODE = 1002060;
inline constexpr int32_t STAGE_ID_OPEN_TODO = 1001020;
inline constexpr int32_t STAGE_ID_OPEN_FRIEND = 1001035;
inline constexpr int32_t STAGE_ID_OPEN_FRIENDTIPS = 1001035;
inline constexpr int32_t STAGE_ID_OPEN_SELECTSTAGE = 1001040;
inline constexpr int32_t STAGE_ID_OPEN_REVIEW_POPUP = 1001030;
inline constexpr int32_t STAGE_ID_OPEN_REVIEW_POPUP_SECOND = 1001080;
inline constexpr int32_t STAGE_ID_OPEN_PHOTOMODE = 1001050;
// The general event stage has the same number as season pass, bingo, co-op battle, search and
// fashion events. Rankings and eating contests come later, at 1001039, and power-up at 1001045.
// Changing this one doesn't move the others.
inline constexpr int32_t STAGE_ID_OPEN_EVENT = 1001023;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_SEASONPASS = 1001023;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_BINGO = 1001023;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_POWERUP = 1001045;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_SP_RANKING = 1001039;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_EATING_CONTEST = 1001039;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_COOPMONSTERBATTLE = 1001023;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_SEARCHEVENT = 1001023;
inline constexpr int32_t STAGE_ID_OPEN_EVENT_FASHIONFORTUNE = 1001023;
inline constexpr int32_t STAGE_ID_SHOW_STRAY_USER = 1001015;
inline constexpr int32_t STAGE_ID_SHOW_AUTO_NOTICE = 1001015;
inline constexpr int32_t STAGE_ID_RENOUNCECHECK_6 = 1001006;
inline constexpr int32_t STAGE_ID_RENOUNCECHECK_7 = 1001007;
inline constexpr int32_t STAGE_ID_RENOUNCECHECK_15 = 1001015;
inline constexpr int32_t STAGE_ID_RENOUNCECHECK_16 = 1001016;
inline constexpr int32_t STAGE_ID_NEED_ALL_DOWNLOAD_RESOURCE = 1001040;
inline constexpr int32_t STAGE_ID_FORCE_PUZZLE_TRANSITION = 1001015;
inline constexpr int32_t STAGE_ID_OPEN_RIREPOWER = 1001026;

// One stage interval of 60 spans two list intervals of 30.
inline constexpr int32_t STAGE_INTERVAL_COUNT = 60, STAGE_LIST_INTERVAL_COUNT = 30;
inline constexpr float AIRPORT_STAGE_OFFSET = 27;
inline constexpr std::string_view SPRITE_CONTAINER_NAME = "SpriteContainer";
inline constexpr int32_t PHOTOGRAPH_DEFAULT_ORDER_OFFSET = 5000;
// 1440 minutes are 24 hours, so one day.
inline constexpr int32_t UPDATE_MAP_USER_INTERVAL_MINUTES = 1440;
inline constexpr float UNIQUE_TUTORIAL_DELAY_TIME = 1.5f; // seconds
inline constexpr int32_t STEP_SHOW_STAGE_BUTTON_OFFSET = 15, STEP_SHOW_STAGE_BUTTON_FIRST = 1;
inline constexpr int32_t STEP_SHOW_STAGE_BUTTON_MAX = 4;

// Five days, in seconds.
inline constexpr int32_t PERIOD_SHOW_NEW_CITY_NOTICE_SECOND = 432000, PERIOD_SHOW_SALE_PARTNER_NOTICE_SECOND = 432000;

} // namespace Define::City
