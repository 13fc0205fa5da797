/*
 * Decides which play buttons the home shows and whether they react. Renew compares the next stage,
 * the monster and the tutorial state with those of the last update. A new stage goes through
 * ShowPlayButton, which loads its difficulty into m_IsHard, while other changes go straight to
 * EnableJudgePlayButtonUI. That method chooses between the normal and the hard button by m_IsHard,
 * so the difficulty must be loaded first. The methods that count and scale the buttons go by what
 * is then active in the scene.
 */
#include "home/puzzle/HomePlayButtons.h"

#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/hooks/IslandHooks.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/objects/RectTransform.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/HomeButtons.h"
#include "home/HomeEntry.h"
#include "home/puzzle/HomeBtnPlay.h"
#include "home/puzzle/HomeMasterQuest.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "session/ServiceState.h"
#include "ui/buttons/TavroButton.h"

namespace {

using TutorialId = Define::IslandTutorialData::Id;

Data::UserData& Save() { return *Data::UserData::Instance(); }
int32_t NextNumber() { return StageIDHelper::StageIDToDisplayID(StageLaunch::NextStageId()); }

void SetUsable(const Ref<HomeBtnPlay>& button, bool isUsable) {
    if (const Ref<TavroButton> taps = button->GetComponent<TavroButton>()) taps->SetInteractable(isUsable, true);
}

// Returns whether the play buttons may be shown. They appear after the first step of the island.
bool IsTaught() { return !HomeEntry::IsFirstPlay() || Save().mPlayer->IslandTutorialFlag.IsOn(TutorialId::PlayPuzzle); }

// Returns whether all stages are won that the server has opened so far.
bool IsOver(int32_t number) {
    const Data::User::Player& player = *Save().mPlayer;
    // With last at 200, a current stage of 201 means that all is won, while 200 does so only once
    // the save of the given stage is clear. A last of 0 never counts as over.
    const int32_t last = player.mMaxStageDisplayID, current = player.CurrentStageDisplayID();
    const auto result = Save().mStages->GetPuzzleStageSave(StageIDHelper::DisplayIDToStageID(number));
    return last > 0 && (current > last || (current == last && result && result->IsClear()));
}

} // namespace

bool HomePlayButtons::IsMonsterInTheWay() {
    const auto quest = ScheduleManager::IsExist() && !GetService().OfflineMode
                           ? ScheduleManager::Instance()->mCurrentSave_EmergencyQuest()
                           : nullptr;
    // The limit of one second matches HomeMonsterButton, which asks for new buttons once less than
    // that is left. The monster then no longer counts as in the way, and the play buttons return.
    return quest && quest->IsActive && quest->IsShowing && quest->GetMonsterLostTime() >= 1;
}

void HomePlayButtons::Renew() {
    const Ref<FunctionReleaseManager> features = FunctionReleaseManager::Instance();
    features->Init();
    features->ReleaseFunctionProgress(FunctionReleaseManager::eFunction::PlayPuzzle);
    features->ReleaseFunctions();
    // The new id is stored before the task starts, so that the next Renew doesn't load the same
    // stage a second time.
    if (std::exchange(m_PrevStageId, StageLaunch::NextStageId()) != StageLaunch::NextStageId())
        StartTask(&m_Home, ShowPlayButton());
    else if (m_IsMonsterShown != IsMonsterInTheWay() || m_IsTaught != IsTaught()) EnableJudgePlayButtonUI();
}

// Loads the next stage for the buttons. If its definition can't be loaded, it looks like a usual one.
Task<> HomePlayButtons::ShowPlayButton() {
    // Set here as well, because ShowPlayButton can be called without Renew, which would otherwise
    // take the stage for a new one.
    m_PrevStageId = StageLaunch::NextStageId();
    const Shared<PuzzleStage> stage = co_await StageLaunch::Find(m_PrevStageId);
    const auto definition = stage ? co_await StageLaunch::LoadDefinition(stage->stagedataid) : nullptr;
    m_IsHard = definition && definition->Difficulty == PuzzleStageData::eDifficluty::HARD;
    // The first false matters: with true, the stage of the buttons would be loaded again from
    // within its own loading.
    HomeMasterQuest::UpdateMasterQuestData(m_Home, false, false);
}

void HomePlayButtons::EnableJudgePlayButtonUI() {
    const int32_t number = NextNumber();
    m_Home.mPlayBtnNormal->SetStageNumber(number);
    m_Home.mPlayBtnHard->SetStageNumber(number);
    m_Home.mPlayBtnMaster->SetStageNumber(Save().mPlayer->CurrentMasterQuestDisplayID());

    m_IsMonsterShown = IsMonsterInTheWay();
    const Ref<Transform> monster = FindMonster();
    if (monster) monster->GetSceneObject()->SetActive(m_IsMonsterShown);
    m_IsTaught = IsTaught();
    // The play buttons give way to the monster only if the scene has an object for it. Otherwise
    // nothing would be left to tap.
    const bool isShown = m_IsTaught && !(monster && m_IsMonsterShown), isOver = IsOver(number);
    m_Home.mPlayBtnNormal->SetActive(isShown && !isOver && !m_IsHard);
    m_Home.mPlayBtnHard->SetActive(isShown && !isOver && m_IsHard);
    // Players who have won all stages can also play the master quest between two seasons. Otherwise they would have
    // nothing to play.
    const auto& season = *Save().mPlayer->MasterQuestSaveData;
    const bool hasMasterStages = isOver && season.IsOn(Data::User::Player::MasterQuestData::FlagBit::PuzzleStageSet);
    m_Home.mPlayBtnMaster->SetActive(isShown && (hasMasterStages || Save().mPlayer->IsMasterQuestActive()));
    m_Home.mPlayBtnDummyCommingSoon->GetSceneObject()->SetActive(isShown && isOver);

    // The second stage requires a step of the island, and the master quest a running season.
    const auto& waits = Define::IslandTutorialData::TutorialPuzzleButtonEnableTable;
    // Stage numbers start at 1 and the table at 0, so stage 2 reads waits[1]. The range is checked
    // before the table is read, and numbers outside it wait for nothing.
    const bool isReady = !IslandHooks::CanMakeProgress() || number < 1 || number > std::ssize(waits) ||
                         waits[number - 1].IsEnable(Save().mIsland->GetProgressNow());
    SetUsable(m_Home.mPlayBtnNormal, isReady);
    SetUsable(m_Home.mPlayBtnHard, isReady);
    const int64_t now = DateTimeUtil::NowSeconds();
    // The start belongs to the season, but the end doesn't: with ValidAt 100 and InvalidAt 200,
    // the button reacts from 100 to 199. Once all main stages are won, the times don't matter.
    SetUsable(m_Home.mPlayBtnMaster, isOver || (season.ValidAt <= now && now < season.InvalidAt));
}

void HomePlayButtons::UpdatePlayButtons() {
    const int32_t num = GetActivePlayButtonsNum();
    // Four buttons or fewer keep their full size, five get 0.9, and six or more 0.75.
    const float scale = num < 5 ? 1 : num == 5 ? 0.9f : 0.75f;
    if (m_Home.Root_RightBottom) m_Home.Root_RightBottom->SetLocalScale({scale, scale, 1});
}

int32_t HomePlayButtons::GetActivePlayButtonsNum() const {
    int32_t num = m_Home.mButtons ? m_Home.mButtons->GetNumActiveEventButton() : 0;
    // Each visible play button adds 1 to the active event buttons. The coming-soon button and the
    // monster aren't counted.
    for (const Ref<HomeBtnPlay>& button : {m_Home.mPlayBtnNormal, m_Home.mPlayBtnHard, m_Home.mPlayBtnMaster})
        num += button && button->GetSceneObject()->IsActiveInHierarchy();
    return num;
}

Ref<SceneObject> HomePlayButtons::GetPlayButton() const {
    // The normal and the hard button exclude each other through m_IsHard, but the master button
    // can be visible beside one of them. The order makes the main stage win then.
    for (const Ref<HomeBtnPlay>& button : {m_Home.mPlayBtnNormal, m_Home.mPlayBtnHard, m_Home.mPlayBtnMaster})
        if (button && button->GetSceneObject()->IsActiveInHierarchy()) return button->GetSceneObject();
    const Ref<Transform> monster = FindMonster();
    return monster && monster->GetSceneObject()->IsActiveInHierarchy() ? monster->GetSceneObject() : nullptr;
}

Ref<Transform> HomePlayButtons::FindMonster() const {
    return m_Home.Root_RightBottom ? m_Home.Root_RightBottom->Find("Monster") : nullptr;
}

Vector3 HomePlayButtons::GetRootRightButtonScale() const { return m_Home.Root_RightBottom->LocalScale(); }
