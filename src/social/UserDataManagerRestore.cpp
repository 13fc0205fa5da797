/*
 * Merges progress from JSON into the current save, section by section. RestoreData reads the data,
 * keeps a serialized copy of the save, applies the data to the live objects and writes everything.
 * If a step throws or the writing fails, the copy is put back, so the caller sees either the whole
 * progress or none of it. Optional parts that are missing from the data are skipped.
 */
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "save/TransferSave.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/island/EnvironmentBiology.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/RestorePresentData.h"
#include "save/missions/SubQuest.h"
#include "save/player/Option.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/RirePower.h"
#include "social/UserDataManager.h"

// Restores lost progress that the support team has granted.

namespace {

using Data::UserData;
using Restore = RestorePresentData;
using Flag = Define::OtherFlag::Id;

void RestoreStages(const Restore::NormalQuest& quest, UserData& save) {
    Data::User::Player& player = *save.mPlayer;
    // The second call does nothing if there is no next stage, so the last stage stays the current one.
    player.SetCurrentStageDisplayID(quest.StageId);
    // StageId is the last cleared stage, as a display number, so the player continues with the one
    // after it.
    player.SetCurrentStageDisplayID(quest.StageId + 1);
    // This field holds the internal id, not the display number, hence the conversion.
    player.mLatestClearStageID = StageIDHelper::DisplayIDToStageID(quest.StageId);

    const Shared<SubQuestData> tours = GetTables().SubQuestMasterData;
    // Without the table only the material flags are left out; the stages are already set.
    if (!tours) return;
    // Marks the materials of all stages before the current one as received, so for StageId 20,
    // those of stages 1 to 20. Only the first item of each tour is marked.
    for (int32_t stage = 1; stage < player.CurrentStageDisplayID(); ++stage)
        for (const Shared<SubQuestData::Set>& tour : tours->GetReleaseMaterialTour(stage))
            if (!tour->itemlist.IsEmpty())
                save.mItem->mIslandMaterialGetFlag.Put(tour->itemlist.First()->rewarditemid, true);
}

void RestoreMasterQuest(const Restore::MasterQuest& quest, UserData& save) {
    Data::User::Player::MasterQuestData& to = *save.mPlayer->MasterQuestSaveData;
    // Both ids get the same value, so the restored quest is the current and the last one.
    to.CurrentMasterQuestID = to.LastMasterQuestID = quest.StageId;
}

void RestoreIsland(const Restore::Island& island, UserData& save) {
    const auto to = save.mIsland->GetInfoPerIsland(0);
    to->Progress = island.Progress;
    // The lists are extended, while the plain values around them are replaced. Applying the same
    // data twice would therefore not give the same result, which is why RestoreData undoes a
    // failed attempt.
    to->ProgressList.AddAll(island.ProgressList);
    to->KeyList.AddAll(island.KeyList);
    to->IslandGrowthLv = island.IslandGrowthLv;
    to->PurrletCapacity = island.PurrletCapacity;
}

void RestoreBuildings(const Restore::IslandBuilding& buildings, UserData& save) {
    // Read once, so that all buildings get the same time.
    const int64_t now = DateTimeUtil::NowSeconds();
    for (const int32_t id : buildings.BuildingItemList) save.mItem->AddItem(id, 1, now);
    // The choices are nested: each section has its places, and each place has the chosen design.
    for (const auto& [section, choices] : *buildings.ChoiceInfoPerSectionDic.Dictionary())
        for (const auto& [place, design] : *choices.ChoiceInfoDic.Dictionary())
            save.mIsland->SetSelectionPerSectionDic(section, place, design);
}

void RestoreTutorials(const List<Restore::Tutorial>& tutorials, UserData& save) {
    for (const Restore::Tutorial& tutorial : tutorials) {
        // The two types have separate sets of flags, so the same id can occur in both. Other types
        // are ignored.
        if (tutorial.Type == Restore::TutorialType::Puzzle) save.mPlayer->TutorialFlag.On(tutorial.Id);
        if (tutorial.Type == Restore::TutorialType::Island) save.mPlayer->IslandTutorialFlag.On(tutorial.Id);
    }
}

void RestoreConsents(const List<Restore::PrivacyOption>& consents, UserData& save) {
    // The category is the key as well as part of the entry. An earlier answer for the same
    // category is replaced.
    for (const auto& [category, version, isAgreed] : consents)
        save.mPlayer->mGDPRAgreeDict.Put(category, {category, version, isAgreed});
}

void RestoreOptions(const Restore::Option& options, UserData& save) {
    Data::User::Option& to = *save.mOption;
    to.SetUseBgm(options.UseBgm);
    to.SetUseSE(options.UseSE);
    to.SetUseVibration(options.UseVibration);
    to.SetUsePuzzleDirection(options.UsePuzzleDirection);
    // Energy saving is kept as a numbered flag and not by a setter of its own.
    to.SettingFlag->Set(static_cast<int64_t>(Data::User::Option::Id::EnergySaving), options.IsEnergySaving);
}

// Sets the flags that the player had got on the way to the restored stage.
void RestoreFlags(const Restore::NormalQuest& quest, const Restore::Island& island, UserData& save) {
    BigBitFlag& flags = save.mPlayer->OtherFlag;
    // Reads the stage that RestoreStages has set, so this must run after it. Usually current is
    // cleared + 1, but after the last stage both are the same.
    const int32_t cleared = quest.StageId, current = save.mPlayer->CurrentStageDisplayID();
    // The limits below are given as stage ids, while the restored stage is a display number, so
    // they are converted before they are compared.
    const auto number = StageIDHelper::StageIDToDisplayID;
    // Needs both the island's key and a current stage beyond the given one.
    const bool hasEvents = island.KeyList.Contains("S0004_03") && number(1001023) < current;
    // For example, after stage 2 the current stage is 3. This sets PlayedFirstPuzzle,
    // FirstCharactorMake and EncountScorvane, but InputName only if the island has progress. The
    // first entry also asks the live island, so RestoreIsland must have run before.
    const std::pair<Flag, bool> reached[] = {
        {Flag::OpenEvent_SpRanking, save.mIsland->IsPassedProgressKey("S0004_11") && cleared >= number(1001039)},
        {Flag::OpenEvent_SeasonPassES, hasEvents},
        {Flag::OpenEvent_Bingo, hasEvents},
        {Flag::OpenEvent_PowerUp, cleared >= number(1001045)},
        {Flag::PlayedFirstPuzzle, current > 1},
        {Flag::FirstCharactorMake, current > 2},
        {Flag::EncountScorvane, current > 2},
        {Flag::InputName, current > 3 || island.Progress > 0},
    };
    // Only switches flags on. Those that the player already has stay on, even if the restored
    // stage is lower.
    for (const auto& [flag, isReached] : reached)
        if (isReached) flags.On(flag);
}

void RestoreSeasonPasses(const List<Restore::SeasonPassES>& passes, UserData& save) {
    for (const Restore::SeasonPassES& pass : passes) {
        const auto to = save.mEventSaves->GetSave(pass.ScheduleId).As<Data::User::EventSeasonPassESSave>();
        // Skips a schedule that has no save of this type, and goes on with the others.
        if (!to) continue;
        to->ID = pass.ScheduleId;
        to->IsPurchasedTicket = pass.IsTicket;
        to->EventId = pass.EventId;
        to->CurrentStageIndex = pass.StageIndex;
        to->CurrentSeasonPassLevel = pass.PassLevel;
        to->CurrentSeasonPassPointTotal = pass.TokenNum;
        to->CurrentStageDispID = pass.StageDisplayID;
        // Marks the rewards that were already received, separately for the free ones and those of
        // the ticket.
        for (const int32_t level : pass.FreeRewardReceiveDataList) to->AddFreeRewardReceiveData(level);
        for (const int32_t level : pass.TicketRewardReceiveDataList) to->AddTicketRewardReceiveData(level);
    }
}

void RestoreBingos(const List<Restore::Bingo>& bingos, UserData& save) {
    for (const Restore::Bingo& bingo : bingos) {
        const auto to = save.mEventSaves->GetSave(bingo.ScheduleId).As<Data::User::EventBingoSave>();
        // As with the season passes, one unusable entry doesn't stop the rest.
        if (!to) continue;
        to->ID = bingo.ScheduleId;
        to->EventId = bingo.EventId;
        to->BingoNum = bingo.BingoNum;
        to->TicketNum = bingo.TicketNum;
        to->CurrentStageIndex = bingo.StageIndex;
        to->CurrentStageDispID = bingo.StageDisplayID;
        for (const int32_t reward : bingo.RewardReceiveDataList) to->AddRewardReceiveData(reward);
    }
}

// The order matters, since later steps use the results of earlier ones.
void Apply(const Restore& data, UserData& save) {
    if (data.NormalQuestData) RestoreStages(*data.NormalQuestData, save);
    if (data.MasterQuestData) RestoreMasterQuest(*data.MasterQuestData, save);
    if (data.IslandData) RestoreIsland(*data.IslandData, save);
    if (data.IslandBuildingData) RestoreBuildings(*data.IslandBuildingData, save);
    // Gets all of the data instead of one part, and runs even if there are no stages in it.
    save.mSubQuest->RestoreCleardInfo(data);
    for (const Restore::PictBookReward& page : data.PictBookRewardData)
        save.mMewkin->AddMewkinCompleteRewardGroupInfoList(page.ClearNum);
    for (const Restore::Mewkin& mewkin : data.MewkinData) save.mMewkin->AddPossessionMewkinIdList(mewkin.Id, false);
    for (const Restore::EnvironmentBiology& creature : data.EnvironmentBiologyData)
        save.EnvironmentBiology->AddPossessionIdList(creature.Id);
    RestoreTutorials(data.TutorialData, save);
    RestoreConsents(data.PrivacyOptionData, save);
    if (data.OptionData) RestoreOptions(*data.OptionData, save);
    // The conditions combine stages and island, so no flags are set if either part is missing.
    // Both must have been restored by now, because the live save is read, too.
    if (data.NormalQuestData && data.IslandData) RestoreFlags(*data.NormalQuestData, *data.IslandData, save);
    RestoreSeasonPasses(data.SeasonPassESData, save);
    RestoreBingos(data.BingoData, save);
    if (data.RirePowerData) save.RirePower->LargestEverFriendNum = data.RirePowerData->LargestEverFriendNum;
}

} // namespace

bool UserDataManager::RestoreData(const Text& jsonData) {
    // Before the start is finished, or with a damaged section, there is no complete save to add to
    // or to return to.
    if (!IsInitilized || IsCrush()) return false;
    Text before;
    try {
        // Read before the copy is made: if the text is invalid, nothing has changed yet and
        // nothing has to be undone.
        const auto data = Json::Read<Shared<Restore>>(jsonData);
        if (!data) return false;
        // Must come directly before the first change. As long as this text is absent, the end of
        // the function knows that there is nothing to undo.
        before = Data::User::TransferSave::SerializeNowSaves();
        Apply(*data, *UserData::Instance());
        // If writing fails, the function doesn't return here but goes on to the undoing below,
        // just as after an exception.
        if (Save(true)) return true;
    } catch (...) {
        // The exception isn't passed on, so that the changes made so far are undone and the caller
        // gets a plain false.
        Log::Error("The restored progress: " + DescribeError(std::current_exception()));
    }
    // Undoes everything, since the server will offer the data again, and some of them would be added twice.
    if (!before.IsAbsent()) Data::User::TransferSave::DeserializeToNowSaves(before);
    return false;
}
