#pragma once

#include "core/Prelude.h"
#include "core/define/RaceGoalType.h"

// The result of a won stage, for the dialog that shows it. Some server responses arrive later. Each has a flag that is
// set when the response has arrived or has failed.
struct WinParamter {
    using Ids = List<int32_t>;

    int32_t stagenumber = 0, stageid = 0;
    int32_t before_score = 0, score = 0;
    int32_t before_star = 0, star = 0;
    bool firstclear = false;
    bool gotomap = false; // the island has something to show, so the next stage isn't offered

    int32_t jewel = 0, acorn = 0; // jewel counts those from the board and from the stage
    // The jewels that the stage has given; 0 if it was won before.
    int32_t jewel_paid = 0;
    int32_t jewel_box = 0, coopmonsterebattle_reward_box = 0; // the amounts that were added to these boxes
    int32_t mastercup = 0;
    int32_t crystal_shards = 0;                       // for the crystal that unlocks the next story
    int32_t crystal_before = 0, crystal_complete = 0; // shards before this stage, and shards for a complete crystal
    Ids reward_itemids = Ids::Empty(), reward_values = Ids::Empty();
    List<bool> reward_effects = List<bool>::Empty(); // true for rewards that are shown with an effect

    // Prizes of the stage's chance: a companion or a creature, -1 for none, or items.
    int32_t mewkinchance_itemid = -1, environmentbiologychance_itemid = -1;
    Ids bonuschance_itemids = Ids::Empty(), bonuschance_values = Ids::Empty();

    // For the running event.
    int32_t event_token_point = 0;     // tokens from the board
    int32_t board_tokens = 0;          // event_token_point, doubled if this was a first try that counts twice
    int32_t rewardEventTokenPoint = 0; // tokens from the stage's rewards
    int32_t bingo_eventPoint = 0, searchEvent_PickaxePoint = 0, fashionFortune_FortunePoint = 0;

    // For rankings. Ranks start at 1.
    int32_t master_ranking_rank_old = 0, master_ranking_rank_new = 0;
    bool master_ranking_end_request = false;
    int32_t sp_ranking_point = 0, sp_ranking_rank_old = 0, sp_ranking_rank_new = 0;
    bool sp_ranking_end_request = false;
    int32_t grunbelrace_point = 0, grunbelrace_rank_old = 0, grunbelrace_rank_new = 0;
    bool grunbelrace_end_request = false;
    Define::RaceGoalType grunbelrace_goal_type{};
    int32_t eating_point = 0;
    bool Is_eating_contest_end_request = false;
};
