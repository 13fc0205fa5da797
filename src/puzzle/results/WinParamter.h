#pragma once

#include "core/Prelude.h"
#include "core/define/RaceGoalType.h"

// What a won stage has brought, for the dialog that shows it. Answers of the server may come later; each has a flag
// that tells whether it has come, or never will.
struct WinParamter {
    using Ids = List<int32_t>;

    int32_t stagenumber = 0, stageid = 0;
    int32_t before_score = 0, score = 0;
    int32_t before_star = 0, star = 0;
    bool firstclear = false;
    bool gotomap = false; // the island has something to show, so no other stage follows

    int32_t jewel = 0, acorn = 0;                             // jewels as they were collected, with those of the stage
    int32_t jewel_paid = 0;                                   // the same; none where the player has won before
    int32_t jewel_box = 0, coopmonsterebattle_reward_box = 0; // put into them
    int32_t mastercup = 0;
    int32_t crystal_shards = 0;                       // of the crystal whose story comes next
    int32_t crystal_before = 0, crystal_complete = 0; // how many there were, and how many it takes
    Ids reward_itemids = Ids::Empty(), reward_values = Ids::Empty();
    List<bool> reward_effects = List<bool>::Empty(); // whether it is shown with an effect

    // Of the stage's chance: a companion, a creature, -1 for none, or items.
    int32_t mewkinchance_itemid = -1, environmentbiologychance_itemid = -1;
    Ids bonuschance_itemids = Ids::Empty(), bonuschance_values = Ids::Empty();

    // Of the running event.
    int32_t event_token_point = 0;     // from the board
    int32_t board_tokens = 0;          // the same, as they count: the first try may double them
    int32_t rewardEventTokenPoint = 0; // from the stage's rewards
    int32_t bingo_eventPoint = 0, searchEvent_PickaxePoint = 0, fashionFortune_FortunePoint = 0;

    // Of rankings, whose places count from 1.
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
