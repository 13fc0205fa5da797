/*
 * Numbers the ranks from 0, starting with Legend, and declares the table that gives their icons.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The ranking of the master quest.
namespace Define::MasterQuest {

// Max is the number of ranks, 10, and not a rank itself, so it must not be looked up in
// RankDataDict.
ENUM(EnumRank, int32_t, Legend, Grand, Super, Gold1, Gold2, Silver1, Silver2, Bronze1, Bronze2, NoAggregate, Max);
ENUM(EnumRankingState, int32_t, PrevRanking, CurrentRanking, Result);

struct RankData {
    Text IconName;
};
extern const Dict<EnumRank, RankData> RankDataDict;

} // namespace Define::MasterQuest
