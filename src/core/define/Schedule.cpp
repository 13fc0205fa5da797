/*
 * Fills the tables that turn text names into schedule enumerators, one table per enumeration. Keys
 * are matched as text and need not resemble the enumerator: "Snoutle_Race" gives GRUNBEL_RACE.
 * "Sale", "Campaign" and "ABTest" each occur both as a category and as a type, so a name has a
 * meaning only together with its table.
 */
#include "core/define/Schedule.h"

namespace Define::Schedule {

// The priority makes this table exist before globals without a priority are initialized, in other
// source files too, so their initializers can already look names up. Tables of equal priority in
// this file are built from top to bottom.
[[gnu::init_priority(1000)]] const Dict<Text, CATEGORY> CategoryTbl = {
    {"Notice", CATEGORY::NOTICE},
    {"Event", CATEGORY::EVENT},
    {"Sale", CATEGORY::SALE},
    {"Control", CATEGORY::CONTROL},
    {"Campaign", CATEGORY::CAMPAIGN},
    {"ABTest", CATEGORY::ABTEST},
    {"LoginBonus", CATEGORY::LOGINBONUS},
    {"Segmentation", CATEGORY::SEGMENTATION},
};

// The plain names "SeasonPass" and "CoopMonsterBattle" stand for the ES variants; the NS variants
// have keys of their own.
[[gnu::init_priority(1000)]] const Dict<Text, EVENTTYPE> EventTypeTbl = {
    {"PowerUp", EVENTTYPE::POWERUP},
    {"EventMission", EVENTTYPE::EVENTMISSION},
    {"SP_Ranking", EVENTTYPE::SP_RANKING},
    {"SeasonPass", EVENTTYPE::SEASONPASS_ES},
    {"Bingo", EVENTTYPE::BINGO},
    {"Snoutle_Race", EVENTTYPE::GRUNBEL_RACE},
    {"PuzzleCampaign", EVENTTYPE::PUZZLECAMPAIGN},
    {"EatingContest", EVENTTYPE::EATING_CONTEST},
    {"CoopMonsterBattle", EVENTTYPE::COOPMONSTERBATTLE_ES},
    {"CollaboCode", EVENTTYPE::COLLABOCODE},
    {"SearchEvent", EVENTTYPE::SEARCHEVENT},
    {"BeginnerEvent", EVENTTYPE::BEGINNEREVENT},
    {"PopularityVote", EVENTTYPE::POPULARITY_VOTE},
    {"FashionFortune", EVENTTYPE::FASHIONFORTUNE},
    {"SeasonPassNS", EVENTTYPE::SEASONPASS_NS},
    {"CoopMonsterBattleNS", EVENTTYPE::COOPMONSTERBATTLE_NS},
    {"EmergencyQuest", EVENTTYPE::EMERGENCYQUEST},
    {"LogTrial", EVENTTYPE::LOGTRIAL},
};

[[gnu::init_priority(1000)]] const Dict<Text, SALETYPE> SaleTypeTbl = {
    {"Sale", SALETYPE::SALE},       {"Order", SALETYPE::ORDER},
    {"Daily", SALETYPE::DAILY},     {"OfferOrder", SALETYPE::OFFER_ORDER},
    {"Dressup", SALETYPE::DRESSUP}, {"Interstitial", SALETYPE::INTERSTITIAL},
};

[[gnu::init_priority(1000)]] const Dict<Text, CONTROLTYPE> ControlTypeTbl = {
    {"Setting", CONTROLTYPE::SETTING},
    {"AD", CONTROLTYPE::AD},
};

[[gnu::init_priority(1000)]] const Dict<Text, CAMPAIGNTYPE> CampaignTypeTbl = {
    {"Campaign", CAMPAIGNTYPE::CAMPAIGN},
};

[[gnu::init_priority(1000)]] const Dict<Text, ABTESTTYPE> ABTestTypeTbl = {
    {"ABTest", ABTESTTYPE::ABTEST},
};

} // namespace Define::Schedule
