/*
 * Leads the player through the island steps that are made by winning a puzzle stage. A step's
 * events tell its stage, and the stage's save tells whether it is won. Continue finishes a won
 * step first, and otherwise opens the next fight if a flag asks for it. Meet moves the camera,
 * shows the matching dialog and starts the stage if the player agrees. Arrive is the other end:
 * after a step is made, it updates the monsters and shows those whose conditions are now complete.
 */
#include "island/quests/IslandQuests.h"

#include "analytics/IslandLogs.h"
#include "analytics/PuzzleLogs.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/puzzle/RepelStageDatas.h"
#include "engine/async/Reply.h"
#include "engine/async/Wait.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/objects/Transform.h"
#include "island/HomeAside.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressMaking.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/quests/IslandProgressQuest.h"
#include "island/quests/IslandSectionQuestController.h"
#include "popups/puzzle/RepelStagePlayPopup.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageMusic.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/puzzle/StageSaves.h"

using Step = IslandData::ProgressData;

namespace {

Shared<Step> FindStep(int32_t progressId) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    return table ? table->GetProgressDataFromId(progressId) : nullptr;
}

// Returns the stage of the fight that makes this step, or 0 if there is none.
int32_t StageOf(const Step& step) {
    // A boss event names its stage directly. A repel event names a fight, whose row holds the
    // stage: with a param of 7, the result is the puzzleStageId of row 7. A missing table or row
    // gives 0.
    if (const auto* boss = step.FindEvent(IslandData::eProgressType::BossQuest)) return boss->param;
    const auto* repel = step.FindEvent(IslandData::eProgressType::RepelQuest);
    const Shared<RepelStageDatas> fights = GetTables().RepelStageMasterData;
    const auto fight = repel && fights ? fights->datas.Get(repel->param) : nullptr;
    return fight ? fight->puzzleStageId : 0;
}

bool IsWon(const Step& step) {
    const int32_t stage = StageOf(step);
    // The test for 0 comes first, so that no save is looked up for a step without a fight.
    return stage > 0 && Data::UserData::Instance()->mStages->GetPuzzleStageSave(stage)->IsClear();
}

} // namespace

bool IslandQuests::IsQuest(int32_t progressId) {
    const Shared<Step> step = FindStep(progressId);
    return step && StageOf(*step) > 0;
}

static List<Ref<IslandSectionQuestController>> SectionsOf(const IslandManager& island) {
    if (!island.IslandRoot) return List<Ref<IslandSectionQuestController>>::Empty();
    return island.IslandRoot->GetComponents<IslandSectionQuestController>(Search::Below, true);
}

void IslandQuests::Init() {
    // Has to come first: SettleMewkin places a cat only where UpdateSection has registered a spot.
    // A spot counts from the start of its loading, so there is no need to wait for the models.
    UpdateSections();
    for (const auto& section : SectionsOf(mIsland)) section->SettleMewkin();
}

void IslandQuests::UpdateSections() {
    for (const auto& section : SectionsOf(mIsland)) section->UpdateSection();
}

Ref<VirtualCamera> IslandQuests::GetBattleCamera(int32_t repelId) const {
    for (const auto& section : SectionsOf(mIsland)) {
        const auto* fight = dynamic_cast<const IslandSectionRepelQuestController*>(section.Get());
        if (fight && fight->RepelMasterID == repelId) return fight->BattleCamera;
    }
    return nullptr;
}

// Counts the steps listed at the thief's places in this section. A step counts if none of its
// conditions belongs to an unknown or incomplete section. If steps A and C have only completed
// sections and B has one that isn't, the count is 2 and the result is true.
bool IslandQuests::CheckAnyOneClearDrubbo(int32_t id) const {
    constexpr int32_t Enough = 2;
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const auto isMissing = [&](const Text& key) {
        const auto section = mIsland.Sections->GetSectionData(table->GetProgressIdFromObjectName(key));
        return !section || !mIsland.Sections->IsSectionClear(section->SectionId);
    };
    int32_t count = 0;
    // Has to stay before the loop, because isMissing uses the table without a check.
    if (!mIsland.IslandRoot || !table) return false;
    for (const auto& place : mIsland.IslandRoot->GetComponents<IslandSectionDrubboController>(Search::Below, true)) {
        if (place->SectionId != id) continue;
        for (const Ref<SceneObject>& object : place->SectionProgressList) {
            const Shared<Step> step = object ? table->GetProgressDataFromObjectName(object->Name()) : nullptr;
            // A step without conditions counts too, as there is nothing missing. Empty slots and
            // unknown names add 0.
            count += step && !step->unlockconditions.Find(isMissing);
        }
    }
    return count >= Enough;
}

// Returns the first match in the order of the release list, be it a boss or a repel fight, or -1.
// IsQuest has to be asked first: it proves that the step exists before FindStep's result is
// dereferenced.
int32_t IslandQuests::FindOpen(bool isWon) const {
    for (const int32_t id : mIsland.Markers->ReleaseProgressList)
        if (IsQuest(id) && IsWon(*FindStep(id)) == isWon) return id;
    return -1;
}

void IslandQuests::Open(int32_t progressId) { StartTask(Ref<IslandManager>(&mIsland), Meet(progressId)); }

// A stage may have been won long ago, if the game ended before its step was made.
bool IslandQuests::Continue() {
    // Returns before the flags are touched, so a fight that is due waits until the running step is
    // done.
    if (mIsland.mIsMakeProgress) return false;
    // A won step takes precedence, and leaves the flags set for the next call.
    const int32_t won = FindOpen(true);
    if (won >= 0) {
        StartTask(Ref<IslandManager>(&mIsland), Finish(won));
        return true;
    }
    // Both flags are cleared together, even if no open fight is found, so one request opens at
    // most one dialog.
    const bool opensRepel = std::exchange(IsForceRepelOpen, false), opensBoss = std::exchange(IsForceBossOpen, false);
    const int32_t next = opensRepel || opensBoss ? FindOpen(false) : -1;
    if (next >= 0) Open(next);
    return next >= 0;
}

Task<> IslandQuests::Finish(int32_t progressId) {
    constexpr int32_t AfterFight = 1; // the first event asks for the fight, and is over
    const HomeAside aside;
    co_await mIsland.Making->IslandMakeProgressFromTheMiddle(progressId, AfterFight);
}

Task<> IslandQuests::Meet(int32_t progressId) {
    const Shared<Step> step = FindStep(progressId);
    if (!step) co_return;
    bool plays = false;
    {
        // The block ends the aside before BeginStage is called, but keeps it through the camera
        // move, the dialog and the return.
        const HomeAside aside;
        if (const auto place = mIsland.Progress->GetProgressController(progressId))
            co_await mIsland.Focus->GoToProgress(*place);
        // A step with a boss event gets the boss dialog even if it also has a repel event.
        const bool isBoss = step->FindEvent(Kind::BossQuest);
        plays = co_await (isBoss ? OfferBoss(StageOf(*step)) : ShowRepelQuestUI(progressId));
        // The camera returns only if the player stays on the island.
        if (!plays) mIsland.Focus->ReturnProgressPerform();
    }
    if (plays) IslandHooks::BeginStage();
}

Task<bool> IslandQuests::ShowRepelQuestUI(int32_t progressId) {
    enum class Answer { Closed, Plays, Skips };
    // The step must exist and have a repel event, as neither is checked here.
    const int32_t fight = FindStep(progressId)->FindEvent(Kind::RepelQuest)->param;
    if (!co_await StageLaunch::ChooseRepel(fight)) {
        co_await StageLaunch::TellNotLoaded();
        co_return false;
    }
    const Reply<Answer> answer;
    RepelStagePlayPopup::Show(answer.Tells(Answer::Skips), answer.Tells(Answer::Plays), answer.Tells(Answer::Closed),
                              {}, progressId);
    switch (co_await answer.Get()) {
        case Answer::Plays: co_return true;
        case Answer::Skips:
            ActionLog::Send_puzzle_skip_r({.quest_id = fight});
            // Starts behind the event that asks for the fight, as Finish does. Skipping then
            // returns false like closing, because no stage begins.
            co_await mIsland.Making->IslandMakeProgressFromTheMiddle(progressId, 1);
            break;
        default: break;
    }
    co_return false;
}

Task<bool> IslandQuests::OfferBoss(int32_t stageId) {
    if (!co_await StageLaunch::ChooseBoss(stageId)) {
        co_await StageLaunch::TellNotLoaded();
        co_return false;
    }
    // Comes before the dialog, so that the music is already held while the player decides. The
    // hold on the music is released after either answer, and the island's music comes back only if
    // the player declines.
    StageMusic::HoldBattle();
    const Reply<bool> plays;
    StagePlayPopup::Open(false, plays.Tells(true), plays.Tells(false));
    const bool isPlayed = co_await plays.Get();
    SoundManager::Instance()->SetFixBgm(false);
    if (!isPlayed) IslandHooks::PlayProgressMusic();
    co_return isPlayed;
}

Task<> IslandQuests::Arrive(int32_t progressId) {
    // The monsters have to be registered before the loop below shows their arrival.
    UpdateSections();
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!table) co_return;
    const Text made = table->GetProgressObjectNameFromId(progressId);
    const auto isDone = [](const Text& key) { return Data::UserData::Instance()->mIsland->IsPassedProgressKey(key); };
    for (const Kind kind : {Kind::RepelQuestPrepare, Kind::BossQuestPrepare})
        for (const Shared<Step>& step : table->GetEventProgressDataList(kind)) {
            // Only steps that wait for the one just made, and aren't made themselves, are looked
            // at. This keeps older arrivals from being played again.
            const bool isNew = step->unlockconditions.Contains(made) && !isDone(step->objectname);
            const auto isMissing = [&](const Text& key) { return !isDone(key); };
            // All conditions have to be passed. If a step needs A and B, making A shows nothing
            // while B is missing; making B then releases it. Arrivals are awaited one by one, with
            // repel fights before bosses.
            if (isNew && !step->unlockconditions.Find(isMissing)) co_await Release(*step, kind);
        }
}

Task<> IslandQuests::AppearDrubbo(int32_t progressId) {
    constexpr float ToRead = 3.5f;
    const Ref<IslandProgressController> place = mIsland.Progress->GetProgressController(progressId);
    const auto thief = place ? place->GetSceneObject()->GetComponent<IslandProgressDrubbo>(Search::Below) : nullptr;
    if (!thief) co_return;
    co_await mIsland.Focus->GoToProgress(*place, 0.7f);
    co_await Seconds(0.5f);
    // The thief and its place are tested again after the waits, because the scene may have changed
    // meanwhile.
    if (thief) co_await thief->Appear();
    if (place && place->IconOrigin)
        IslandHooks::ShowFlavorText(place->IconOrigin->GetSceneObject(),
                                    LocalizeManager::GetWording("CHARACTER_THIEF_CAUGHT"), ToRead, false);
    co_await Seconds(ToRead);
    mIsland.Focus->ReturnProgressPerform();
}

Task<> IslandQuests::Release(const Step& step, Kind kind) {
    constexpr int32_t CameraOfShow = 100;
    const Ref<IslandProgressController> place = mIsland.Progress->GetProgressController(step.id);
    const auto quest = place ? place->GetSceneObject()->GetComponent<IslandProgressQuest>(Search::Below) : nullptr;
    if (!quest) co_return;
    // Kept apart from the quest, so that the priority can be set back even if the quest is gone
    // after the waits.
    const Ref<VirtualCamera> camera = quest->PerformnaceCamera;
    // A camera of its own takes over by its priority, and the move of the island's camera isn't
    // needed. Without one, the island's camera goes to the place.
    if (camera) camera->Priority = CameraOfShow;
    else co_await mIsland.Focus->GoToProgress(*place);
    co_await Seconds(0.5f);
    if (quest) co_await quest->Appear();
    if (kind == Kind::RepelQuestPrepare) co_await IslandProgressQuest::PerformWarning();
    co_await Seconds(0.5f);
    if (camera) camera->Priority = 0;
    mIsland.Focus->ReturnProgressPerform();
}
