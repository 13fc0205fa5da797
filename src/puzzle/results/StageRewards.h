#pragma once

#include "core/Prelude.h"

struct WinParamter;

// Gives the rewards that the data tables define for a stage. Adds them to the save and to the result of the win.
namespace StageRewards {

// Returns how many jewels a campaign adds to currentGems.
int32_t CalcCampaignGem(int32_t currentGems, float rate);

int32_t JewelsOfStage();                // what a win would give now, not counting the jewels on the board
void GiveClear(WinParamter& win);       // gives jewels, and the stage's items or event tokens
void GiveAcorns(WinParamter& win);      // call it only for the first win
void GiveQuestReward(WinParamter& win); // for sub-quests and tours
void GiveCrystal(WinParamter& win);     // gives crystal shards, which unlock stories of the master quest

// Gives the prize that was drawn before the stage: a companion, a creature or an item. Except in beginner stages, the
// player only gets it for a win at the first try.
void GiveChance(WinParamter& win);

// These boxes fill up a little with each stage.
void FillJewelBox(WinParamter& win);
void FillRewardBox(WinParamter& win);
// For a monster on the island that was beaten in this stage: gives its reward, and sets the time when it returns.
void GiveTapEvent();

} // namespace StageRewards
