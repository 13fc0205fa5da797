/*
 * Pays out jewels, items, acorns, quest rewards and crystal shards for a won stage. The giving
 * functions read the stage context and the design tables, return early if the stage doesn't
 * qualify, pay through Gains::Give() or EventProgress, and write the amounts to show into the
 * WinParamter. Jewels and acorns are running totals that are paid in full, so whatever adds to
 * them must run before, and paying twice would count them twice. JewelsOfStage() only calculates
 * and changes nothing.
 */
#include "puzzle/results/StageRewards.h"

#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageRewardJemData.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

namespace StageRewards {
namespace {

using Define::Item::Id;
using Define::Stage::EventType;

// The three lists belong together: the same index in each describes one reward. Adding to only one
// of them would pair ids with the wrong numbers.
void Show(WinParamter& win, int32_t itemid, int32_t num, bool hasEffect) {
    win.reward_itemids.Add(itemid);
    win.reward_values.Add(num);
    win.reward_effects.Add(hasEffect);
}

// True if the island has something to show for this item: a new design, or the player's first piece of clothing.
bool LeadsToIsland(int32_t itemid) {
    using Tutorial = Define::IslandTutorialData::Id;
    if (ItemHelper::IsUniqueItem(itemid)) return true;
    const BigBitFlag& tutorials = Data::UserData::Instance()->mPlayer->IslandTutorialFlag;
    // One of the two tutorial flags is enough to end this; clothing counts only while both are
    // off.
    return ItemHelper::IsDressUpItem(itemid) && !tutorials.IsOn(Tutorial::DressUp) &&
           !tutorials.IsOn(Tutorial::DressItemGetResult);
}

// Returns 0 if the table or the stage's data is missing, so callers can add the result without a
// check.
int32_t BaseJewels() {
    const StageContext& stage = GetStageContext();
    const Shared<StageRewardJemData> table = GetTables().StageRewardJemData;
    return table && stage.mPuzzleStageParData
               ? table->GetQuestRewardBaseJem(stage.mPuzzleStageParData->Difficulty, stage.mStageType)
               : 0;
}

} // namespace

// The rate is a total factor, so only the part above 1 is added: 30 jewels at 1.5 give 15 more.
// Fractions are cut off, so 5 jewels at 1.5 give 2. A rate below 1 never takes jewels away.
int32_t CalcCampaignGem(int32_t currentGems, float rate) {
    if (rate < 1 || !GetStageContext().PuzzleCampaignValidStage) return 0;
    return static_cast<int32_t>((rate - 1) * static_cast<float>(currentGems));
}

int32_t JewelsOfStage() {
    const StageContext& stage = GetStageContext();
    const auto record = Data::UserData::Instance()->mStages->GetPuzzleStageSave(Gains::StageId());
    // Master quest and event stages pay for each win. Other stages pay only while their record
    // isn't clear, so the answer changes once the clear is in the save.
    const bool isGivenAgain = stage.IsMasterQuestStage || stage.mStageType == Define::Stage::StageType::Event;
    return record && (isGivenAgain || !record->IsClear()) ? BaseJewels() : 0;
}

void GiveClear(WinParamter& win) {
    const StageContext& stage = GetStageContext();
    if (!stage.mPuzzleStage) return;
    win.jewel += BaseJewels();
    // Comes after the base jewels are added, so the campaign also multiplies what win.jewel held
    // before. With 5 jewels held, 10 base jewels and a rate of 2, this adds 15, and 30 are paid.
    win.jewel += CalcCampaignGem(win.jewel, stage.PuzzleCampaignGemUpRatio);
    // WinEntry::Of() shows this amount, not win.jewel.
    win.jewel_paid = win.jewel;
    Gains::Give(Id::FreeJewel, win.jewel);

    const auto rewards = stage.mPuzzleStage->GetEventCheckMaterialData(stage.mEventType);
    for (int32_t i = 0; i < rewards.Count(); ++i) {
        const Shared<PuzzleStage::RewardData>& reward = rewards[i];
        if (!reward || reward->itemid < 1) continue;
        // The table row also names a substitute item, so the id and number returned here are what
        // is shown and given.
        const ItemHelper::ItemNum gain = ItemHelper::CalRewardValues(reward->itemid, reward->itemvalue,
                                                                     reward->insteaditemid, reward->insteaditemvalue);
        // showreward is compared with the row's index in the table, so rows skipped above still
        // count.
        Show(win, gain.Id, gain.Num, i == stage.mPuzzleStage->showreward);
        // Tokens go through EventProgress. The continue keeps them from also being given as
        // ordinary items.
        if (EventProgress::IsToken(reward->itemid)) {
            EventProgress::AddRewardTokens(win, reward->itemid, gain.Num);
            continue;
        }
        win.gotomap = LeadsToIsland(gain.Id) || win.gotomap; // must be checked before the player has the item
        Gains::Give(gain.Id, gain.Num);
    }
}

void GiveAcorns(WinParamter& win) {
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    if (!stage || GetStageContext().mStageType == Define::Stage::StageType::Repel) return;
    win.acorn += stage->rewardacorn;
    // Pays the whole total, including acorns that were in win.acorn before this call.
    Gains::Give(Id::Acorn, win.acorn);
}

void GiveQuestReward(WinParamter& win) {
    using Type = SubQuestData::Set::SubQuestType;
    const StageContext& stage = GetStageContext();
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    if (!stage.IsSubQuestStage || !quests) return;
    const auto type = static_cast<Type>(stage.SubQuestType);
    // Only material tours and limited tours give an item of their own here. For other types reward
    // stays null.
    const Shared<SubQuestData::Item> reward = type == Type::MaterialTour ? quests->GetItem(stage.SubQuestSectionId)
                                              : type == Type::LimitedTour
                                                  ? quests->GetItemLottery(stage.SubQuestSectionId)
                                                  : nullptr;
    if (reward && reward->rewarditemid > 0) {
        const Shared<SubQuestData::Set> set = quests->GetSubQuestSetFromStageId(stage.SubQuestStageId);
        Gains::Give(reward->rewarditemid, reward->rewarditemnum, Gains::GET_SPOT::SubQuest, set ? set->setid : 0);
        Show(win, reward->rewarditemid, reward->rewarditemnum, true);
    }
    // SetNextStageData() gives the reward of a chain at its end. This only shows it.
    const auto chain = type == Type::Normal ? quests->GetSubQuestSetFromStageId(stage.SubQuestStageId) : nullptr;
    // Applies only to the last stage of the chain. A reward number below 1 is shown as 1.
    if (chain && !chain->itemlist.IsEmpty() && chain->stageidlist.Last() == stage.SubQuestStageId)
        Show(win, chain->itemlist.First()->rewarditemid, std::max(chain->itemlist.First()->rewarditemnum, 1), true);
    Data::User::SubQuest& played = *Data::UserData::Instance()->mSubQuest;
    // Reached for each won sub-quest stage, even if no reward was found above.
    if (played.IsLimited(stage.SubQuestSectionId)) played.SubQuestLimitedCountSub(stage.SubQuestSectionId);
}

void GiveCrystal(WinParamter& win) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Shared<MasterQuestMemoryStoryData> stories = GetTables().MasterQuestMemoryStoryMasterData;
    if (!stories || !data->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::PlayMemoryStoryFirstSinario)) return;
    // Must be read before the shards are given, because both the current crystal and its progress
    // are derived from this count.
    const int32_t shards = data->mItem->GetItemNum(Id::CrystalShard);
    const auto crystal = stories->GetCurrentCrystalData(shards);
    if (!crystal) return; // all crystals are complete
    const int32_t gain = stories->BaseData->CrystalShardNum;
    win.crystal_before = stories->GetViewCrystalShardNum(shards);
    win.crystal_complete = crystal->CompleteNum;
    // With 8 shards shown, a gain of 3 and 10 needed, 8 + 3 reaches 10 and the crystal is
    // complete. The full gain of 3 is still given.
    const bool isComplete = win.crystal_before + gain >= crystal->CompleteNum;
    win.crystal_shards = gain;
    Gains::Give(Id::CrystalShard, gain);
    if (!isComplete) return;
    if (!win.firstclear) win.gotomap = true; // the crystal's story is played there
    auto& toSee = data->mPlayer->IslandMenuMemoryStoryData->UnConfirmedIdList;
    // Keeps a crystal from being listed twice.
    if (!toSee.Contains(crystal->Id)) toSee.Add(crystal->Id);
}

} // namespace StageRewards
