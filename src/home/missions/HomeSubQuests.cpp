/*
 * Unlocks sub-quests and runs the states of the home that tell their stories and open their
 * dialog. The save holds how far each chain has come, and the design tables hold its sets, so most
 * steps look up both and stop if one is missing. Stories are marked as seen after they have been
 * shown, and then saved. The chosen section, stage and type reach the play button through the
 * stage context.
 */
#include "home/missions/HomeSubQuests.h"

#include "analytics/IslandLogs.h"
#include "analytics/MenuLogs.h"
#include "design/DesignTables.h"
#include "design/puzzle/StageIDHelper.h"
#include "guide/stories/StoryDemoManager.h"
#include "home/puzzle/HomeStages.h"
#include "popups/missions/SubQuestPopup.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using S = HomeGame::STATE;

static Data::UserData& Save() { return *Data::UserData::Instance(); }

void HomeSubQuests::Release() {
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    if (!table) return;
    Data::User::SubQuest& quests = *Save().mSubQuest;
    quests.RecheckReleaseSubquestMewkin();
    // The current stage isn't won yet, so the comparison below is strict: at stage 21, tours that
    // require stage 20 are registered, and those that require 21 have to wait.
    const int32_t next = StageIDHelper::StageIDToDisplayID(Save().mPlayer->mCurrentStageID);
    for (const auto& [stage, tours] : table->MaterialTourSetListReleaseCondition)
        if (stage < next)
            for (const Shared<SubQuestData::Set>& tour : tours) quests.RegisterMaterialTourClearedInfo(tour);
    quests.RegisterCallbackIntroductionStory();
}

bool HomeSubQuests::HasOpen() { return Save().mSubQuest->GetNumOpened() > 0; }

bool HomeSubQuests::HasNew() {
    const Data::User::SubQuest& quests = *Save().mSubQuest;
    // Chains and tours are kept in separate maps. Being new isn't enough in either, since an entry
    // may not be open yet.
    for (const auto& [id, chain] : quests.ClearedInfos)
        if (chain->UnitPerIndex->IsNew && quests.IsOpen(id)) return true;
    for (const auto& [id, tour] : quests.MaterialTourClearedInfos)
        if (tour->IsNew && quests.IsOpen(id)) return true;
    return false;
}

// Tells the story at the start of a chain once, before its first stage.
static Task<> TellStart(Shared<SubQuestData::Set> set) {
    const auto chain = Save().mSubQuest->GetUnitPerSection(set->sectionid);
    if (!chain || chain->UnitPerIndex->IsSawStartStory || chain->UnitPerIndex->StageIndex != 0) co_return;
    if (set->startstoryid > 0) co_await StoryDemoManager::ShowIslandStory(set->startstoryid);
    // Set even if the chain has no start story, so that later calls return at the first check.
    chain->UnitPerIndex->IsSawStartStory = true;
    Save().SaveSubQuestData();
}

Task<> HomeSubQuests::OnSubQuestIntroductionStory_Enter(HomeGame& home) {
    // An end story takes up the whole visit. The callback below is then neither run nor cleared,
    // and remains for a later one.
    if (const int32_t end = Save().mSubQuest->EndStoryId; end > 0) {
        co_await StoryDemoManager::ShowIslandStory(end);
        Save().mSubQuest->EndStoryId = 0; // not before, since the window may be closed during the story
        Save().SaveSubQuestData();
        co_return;
    }
    // The callback is emptied before it runs, so that it can't run twice. It has to come before
    // the section is read, because it determines which one that is.
    std::exchange(home.mOnEnterCBForSubQuest, {})(); // selects the sub-quest
    const int32_t section = GetStageContext().SubQuestSectionId;
    const auto chain = Save().mSubQuest->GetUnitPerSection(section);
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    // A section can have several sets; the chain's index says which one it has reached.
    const auto set = chain && table ? table->GetSubQuestSet(section, chain->Index) : nullptr;
    if (!set) co_return;
    co_await StoryDemoManager::ShowIslandStory(set->introductionstoryid);
    chain->UnitPerIndex->IsSawIntroductionStory = true;
    Save().SaveSubQuestData();
    ActionLog::Send_subquest_add({.quest_id = set->setid, .quest_type = set->GetActionLogSubQuestType()});
    home.ChangeState(S::SubQuest);
}

// Opens the dialog at the section that was played last.
Task<> HomeSubQuests::OnSubQuestPopup_Enter(HomeGame& home) {
    StageContext& stage = GetStageContext();
    const SubQuestPopup::Choice choice = co_await SubQuestPopup::Show(stage.SubQuestSectionId);
    // Without a choice, the stage context keeps its old values and no stage is opened.
    if (!choice.Set) co_return;
    stage.SubQuestSectionId = choice.Set->sectionid;
    stage.SubQuestStageId = choice.StageId;
    stage.SubQuestType = static_cast<int32_t>(choice.Set->type());
    co_await TellStart(choice.Set);
    home.Stages->OnClick_SubQuestStagePlayButton();
}
