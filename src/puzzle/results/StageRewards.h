#pragma once

#include "core/Prelude.h"

struct WinParamter;

// What the tables promise for a stage. Everything goes into the save and into the record of the win.
namespace StageRewards {

// The jewels that a campaign adds to these.
int32_t CalcCampaignGem(int32_t currentGems, float rate);

int32_t JewelsOfStage();                // that a win would give now, besides those of the board
void GiveClear(WinParamter& win);       // jewels, and the stage's own items or tokens of its event
void GiveAcorns(WinParamter& win);      // for the first time
void GiveQuestReward(WinParamter& win); // of a sub-quest or a tour
void GiveCrystal(WinParamter& win);     // shards of the master quest's stories

// The prize that was drawn before the stage: a companion, a creature or an item.
void GiveChance(WinParamter& win);

// Boxes that fill a little with each stage.
void FillJewelBox(WinParamter& win);
void FillRewardBox(WinParamter& win);
// The monster at a place of the island is beaten: its reward, and when it comes back.
void GiveTapEvent();

} // namespace StageRewards
