/*
 * Declares int32_t enumerations for a broad category and for the finer types within it, along with
 * tables that find enumerators by text. LOGINBONUS and SEGMENTATION have no finer type here. A new
 * enumerator also needs an entry in its table in Schedule.cpp, or its name can't be looked up.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// What the game server schedules: events, sales, campaigns and more.
namespace Define::Schedule {

ENUM(CATEGORY, int32_t, NOTICE, EVENT, SALE, CONTROL, CAMPAIGN, ABTEST, LOGINBONUS, SEGMENTATION);
ENUM(EVENTTYPE, int32_t, POWERUP, EVENTMISSION, SP_RANKING, SEASONPASS_ES, BINGO, GRUNBEL_RACE, PUZZLECAMPAIGN,
     EATING_CONTEST, COOPMONSTERBATTLE_ES, COLLABOCODE, SEARCHEVENT, BEGINNEREVENT, POPULARITY_VOTE, FASHIONFORTUNE,
     SEASONPASS_NS, COOPMONSTERBATTLE_NS, EMERGENCYQUEST, LOGTRIAL);
ENUM(SALETYPE, int32_t, SALE, ORDER, DAILY, OFFER_ORDER, DRESSUP, INTERSTITIAL);
ENUM(CONTROLTYPE, int32_t, SETTING, AD);
ENUM(CAMPAIGNTYPE, int32_t, CAMPAIGN);
ENUM(ABTESTTYPE, int32_t, ABTEST);
// Unlike the enumerations above, this one has no table of names below.
ENUM(NOTICETYPE, int32_t, IMPORTANT, OTHER, EMERGENCY);

// The enumerators by the names that the server uses.
extern const Dict<Text, CATEGORY> CategoryTbl;
extern const Dict<Text, EVENTTYPE> EventTypeTbl;
extern const Dict<Text, SALETYPE> SaleTypeTbl;
extern const Dict<Text, CONTROLTYPE> ControlTypeTbl;
extern const Dict<Text, CAMPAIGNTYPE> CampaignTypeTbl;
extern const Dict<Text, ABTESTTYPE> ABTestTypeTbl;

} // namespace Define::Schedule
