/*
 * Plays the stories that are told at home and records in the save how far the player has come. The
 * opening runs over two visits: the first story leads straight into a stage, and the naming story
 * later leads through a tutorial to the first step of the island, with the camera on it and an
 * arrow at its mark. Flags and played marks are saved along the way, so that an interrupted
 * opening goes on from the last saved point. The helpers for the island do nothing when there is
 * no island.
 */
#include "home/stories/HomeStories.h"

#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/puzzle/StageIDHelper.h"
#include "design/stories/StoryPlayDatas.h"
#include "engine/async/Reply.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeExits.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/NextProgressMarkers.h"
#include "island/NextProgressUI3DController.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/MirelAreaController.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/stories/StoryPlaySaves.h"

namespace {

using Define::ActionLog::STEP;
using Flag = Define::OtherFlag::Id;
using Tutorial = Define::IslandTutorialData::Id;

constexpr int32_t Encounter = 70, Naming = 71;
constexpr const char* FirstStep = "S0000_02";

Data::UserData& Save() { return *Data::UserData::Instance(); }

void Note(STEP step) { ActionLog::Send_step({.step = step, .place = Define::ActionLog::TutorialPlace::Island}); }
void Remember(Flag flag) {
    Save().mPlayer->OtherFlag.On(flag);
    Save().SavePlayerData();
}

// Turns the callbacks of the story player into something to wait for: either callback answers the
// reply and wakes this task. The answer itself is dropped, so a story that fails lets the opening
// go on just like one that ends.
Task<> PlayFirst(int32_t story, Callback<> firstFadeIn) {
    const Reply<bool> ended;
    StoryDemoManager::Instance()->PlayIslandStory(story, {.Finished = ended.Tells<bool>(true),
                                                          .Failed = ended.Tells<>(false),
                                                          .FirstFadeIn = firstFadeIn,
                                                          .IsBuiltIn = true});
    co_await ended.Get();
}

// Plays a tutorial, unless there is no island.
Task<> Teach(Tutorial id) {
    if (!IslandManager::IsExist()) co_return;
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    tutorials->RequestTutorial(id);
    // The reference is tested in each round, because the manager can go away with its scene during
    // the wait. A tutorial is over once its request is no longer found.
    co_await Until([=] { return !tutorials || !tutorials->FindRequest(id); });
}

} // namespace

// Tells the story of the next stage. It counts as played even if it can't be shown.
Task<> HomeStories::StoryDemo_Enter() {
    // The table is searched by display id, so the id of the stage has to be converted first.
    const int32_t stage = StageIDHelper::StageIDToDisplayID(StageLaunch::NextStageId());
    const auto story = GetTables().mStoryPlayDatas->GetDataFromStageDisplayID(stage, StoryPlayDatas::TIMING::HOME);
    if (story) {
        co_await StoryDemoManager::Show(story->storyid);
        Save().mStoryPlaySaves->SetPlayed(story->uniqueid);
        Save().SaveStoryDemoData();
    }
}

void HomeStories::HideOthersAtFirst() {
    // May be called repeatedly: while m_Others is set, nothing is hidden a second time. Once the
    // encounter flag is on, nothing is hidden at all.
    if (!m_Others && IslandManager::HasInstance() && !Save().mPlayer->OtherFlag.IsOn(Flag::EncountScorvane))
        m_Others = std::make_unique<HiddenCompanions>(*IslandManager::Instance());
}

// Plays the first story, and then goes straight to the next stage. If the game ends before that is won, the player
// returns here.
Task<> HomeStories::OnEncountScorvane_Enter() {
    HideOthersAtFirst();
    // The local variable now owns the hiding, so it ends with this task on either way out, and
    // m_Others is free again.
    const auto others = std::move(m_Others);
    constexpr int32_t Seen = -Encounter; // negative, since positive ids belong to the stories between the stages
    // The mark is saved before the stage starts. A player who leaves during the stage therefore
    // skips the story on returning here and goes straight to the stage.
    if (!Save().mStoryPlaySaves->IsPlayed(Seen)) {
        co_await PlayFirst(Encounter, {});
        Note(STEP::ISLAND_FIRST_STORY1);
        Save().mStoryPlaySaves->SetPlayed(Seen);
        Save().SaveStoryDemoData();
    }
    if (co_await StageLaunch::Choose(StageLaunch::NextStageId())) {
        m_Home.ChangeState(STATE::GoToPuzzle);
        co_return;
    }
    // The stage could not be chosen, so the player is told and sent back to the title.
    co_await StageLaunch::TellNotLoaded();
    m_Home.Exits->TransitionOtherGameState(GameStateManager::GameStateType::Title, TipsDisplay::GameToTitle);
}

Task<> HomeStories::OnStoryInputName_Enter() {
    SoundManager::Instance()->StopBGM(0);
    Note(STEP::ISLAND_FIRST_STORY2);
    // The camera turns to the first step during the story's first fade-in, so the view is already
    // there when the island shows.
    co_await PlayFirst(Naming, {&m_Home, &HomeStories::ShowFirstStep});
    Note(STEP::ISLAND_FIRST_STORY3);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_047);
    co_await Teach(Tutorial::FirstEnterIsland);
    Note(STEP::ISLAND_FIRST_ENTER);
    // Saved only after the story and the tutorial, so that leaving earlier does not count as done.
    Remember(Flag::InputName);
    IslandHooks::PlayProgressMusic();
    // Asked for again, so that the focus does not depend on the story having reached its fade-in.
    ShowFirstStep();
    // Started without waiting, since the arrow comes only after the camera has arrived and must
    // not hold up this state.
    StartTask(&m_Home, ShowTaskIconArrow());
}

Ref<NextProgressUI3DController> HomeStories::FirstMark() {
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    if (!steps || !IslandManager::IsExist()) return nullptr;
    const int32_t id = steps->GetProgressIdFromObjectName(FirstStep);
    // Find gives a pointer to the entry in the list, or null if no marker has this progress id.
    const auto* found = IslandManager::Instance()->Markers->NextProgressUI3DList.Find(
        [id](const auto& each) { return each->ProgressID == id; });
    return found ? *found : nullptr;
}

Task<> HomeStories::ShowTaskIconArrow() {
    const Ref<NextProgressUI3DController> marker = FirstMark();
    if (!marker) co_return;
    const Ref<IslandManager> island = IslandManager::Instance();
    // The wait also ends when the marker disappears, for instance because the step was done
    // meanwhile. It can disappear during the pause as well, so it is tested once more before use.
    co_await Until([=] { return !marker || (island->CameraController->IsArrivedFocusPosition() && marker->IsSeen()); });
    co_await Seconds(0.5);
    if (marker) marker->PointOut();
}

void HomeStories::ShowFirstStep() {
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    if (!steps || !IslandManager::IsExist()) return;
    const Ref<IslandManager> island = IslandManager::Instance();
    // The opening position of the camera is ended before the new focus is set.
    if (island->IslandAreaManager && island->IslandAreaManager->MirelAreaController)
        island->IslandAreaManager->MirelAreaController->EndOpeningCameraPosition();
    if (const auto place = island->Progress->GetProgressController(steps->GetProgressIdFromObjectName(FirstStep)))
        island->Focus->FocusProgress(*place, -1);
}

Task<> HomeStories::OnMirelSection_Enter() {
    Remember(Flag::MirelAreaOpend);
    Note(STEP::ISLAND_MYHOME_OPEN);
    IslandHooks::UpdateIslandEditor();
    m_Home.ChangeState(STATE::Enter);
    // Nothing is awaited here, so this statement is what makes the function a coroutine.
    co_return;
}
