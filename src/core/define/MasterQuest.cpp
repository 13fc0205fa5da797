/*
 * Gives each rank its icon, whose number is the rank's value plus one: Legend is 0 and has
 * masters_rank01, NoAggregate is 9 and has masters_rank10. Max has no entry.
 */
#include "core/define/MasterQuest.h"

namespace Define::MasterQuest {

// The priority makes the table ready before globals without one, even those of other source files.
[[gnu::init_priority(1000)]] const Dict<EnumRank, RankData> RankDataDict = {
    {EnumRank::Legend, {"masters_rank01"}},  {EnumRank::Grand, {"masters_rank02"}},
    {EnumRank::Super, {"masters_rank03"}},   {EnumRank::Gold1, {"masters_rank04"}},
    {EnumRank::Gold2, {"masters_rank05"}},   {EnumRank::Silver1, {"masters_rank06"}},
    {EnumRank::Silver2, {"masters_rank07"}}, {EnumRank::Bronze1, {"masters_rank08"}},
    {EnumRank::Bronze2, {"masters_rank09"}}, {EnumRank::NoAggregate, {"masters_rank10"}},
};

} // namespace Define::MasterQuest
