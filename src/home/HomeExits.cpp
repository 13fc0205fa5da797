/*
 * Leads the player out of the home, to a puzzle, to the title or back from a friend, and offers
 * new stages. HomeEntry::WaitFadeIn calls CheckDirectTransitionEvent before the home opens, and a
 * true result means that the player goes straight on to an event or sub-quest. CheckOpenNewStage
 * only leaves a stage in HomeRequests; the table in HomeEntrySteps then picks the dialog, whose
 * handler clears it again. TransitionOtherGameState makes the actual change to another game state.
 */
#include "home/HomeExits.h"

#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/puzzle/StageIDHelper.h"
#include "home/HomeRequests.h"
#include "home/events/HomeEvents.h"
#include "home/missions/HomeSubQuests.h"
#include "home/player/HomeVisit.h"
#include "home/puzzle/HomePlayButtons.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "session/DeepLinkDetector.h"
#include "session/GameInput.h"
#include "session/StageContext.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"

using ButtonType = CommonPopup::ButtonType;

namespace {

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Clears the flag and the ID together, so no ID outlives its flag.
void ForgetLink() {
    ThePlayer().DeepLinkEventFlag = false;
    ThePlayer().DeepLinkEventSid = "";
}

} // namespace

// A sub-quest whose final story is due must wait, since the story comes first.
bool HomeExits::CheckDirectTransitionEvent() {
    using Define::Stage::StageType;
    StageContext& stage = GetStageContext();
    // Asked first, so an event goes before a sub-quest. The stage type is cleared here too, or a
    // later call could still take it for a finished sub-quest.
    if (HomeEvents::Return(m_Home)) {
        stage.mStageType = StageType::None;
        return true;
    }
    // Reads and clears in one go, so a finished sub-quest leads back to its screen at most once.
    const bool wasQuest = std::exchange(stage.mStageType, StageType::None) == StageType::Sub;
    if (!wasQuest || !HomeSubQuests::HasOpen() || Data::UserData::Instance()->mSubQuest->EndStoryId > 0) return false;
    m_Home.ChangeState(STATE::SubQuest);
    return true;
}

void HomeExits::CheckOpenNewStage() {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    const Data::User::Player& player = ThePlayer();
    // A last cleared stage of 0 or less means there is nothing to go by.
    if (!settings || player.mLatestClearStageID <= 0 || HomePlayButtons::IsMonsterInTheWay()) return;
    const int32_t cleared = StageIDHelper::StageIDToDisplayID(player.mLatestClearStageID);
    // Only a player at the end of the known stages gets the offer. With a known maximum of 100 and
    // maxstage 120, clearing 100 requests 120, but clearing 99 requests nothing. Once the known
    // maximum is 120, nothing more is requested.
    if (cleared >= player.mMaxStageDisplayID && player.mMaxStageDisplayID < settings->maxstage &&
        cleared < settings->maxstage)
        m_Home.Requests->m_PossibleNewStageId = settings->maxstage;
}

void HomeExits::GoToPuzzle_Enter() {
    ForgetLink();
    m_Home.ChangeState(STATE::InPuzzle);
    mStagePlayCB();
}

Task<> HomeExits::OnGotoTitle_Enter() {
    // Cleared as it is read, so after a cancel the next question is the plain one unless another
    // link has come.
    const bool isLinked = std::exchange(DeepLinkDetector::Instance()->HasNew, false);
    const Text question =
        LocalizeManager::GetWording(isLinked ? "COMMON_GOTO_TITLE_LINK" : "COMMON_GOTO_TITLE_CONFIRM");
    if (co_await CommonPopup::Ask("CommonPopupMini", ButtonType::OkAndCancel, {}, question,
                                  PopupManager::CloseType::Close))
        TransitionOtherGameState(GameStateManager::GameStateType::Title, TipsDisplay::GameToTitle);
}

Task<> HomeExits::OnShowDialogOpenNewStage_Enter(PopupManager::CloseType closeType) {
    Data::User::Player& player = ThePlayer();
    // std::max keeps the known maximum from ever going down.
    player.mMaxStageDisplayID = std::max(player.mMaxStageDisplayID, m_Home.Requests->m_PossibleNewStageId);
    // The row in HomeEntrySteps is due from 1 up, so -1 stops the dialog from opening again.
    m_Home.Requests->m_PossibleNewStageId = -1;
    // Saved before the popup is awaited, so the new maximum is kept even if the game is closed
    // while the popup is open.
    Data::UserData::Instance()->SavePlayerData();
    m_Home.Plays->EnableJudgePlayButtonUI();
    co_await CommonPopup::Ask("QuestAddPopup", ButtonType::Ok, {}, {}, closeType);
    m_Home.mLabelNewQuest->SetActive(true);
}

void HomeExits::FriendWait() {
    const Ref<GameStateManager> screen = GameStateManager::Instance();
    // The back key does nothing here while a fade is running.
    if (GetGameInput().BackKeyTrg() && screen->IsFadeFinished && !screen->IsFadeout) HomeVisit::Return(m_Home);
}

void HomeExits::TransitionOtherGameState(GameStateManager::GameStateType state, TipsDisplay tips) {
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    // Makes the Notice row in HomeEntrySteps eligible when the player next comes to the home.
    ThePlayer().HasShowNoticePopup = true;
    if (state == GameStateManager::GameStateType::Title) {
        ForgetLink();
        if (DownloadManager::instance) DownloadManager::instance->DisposeDownload();
        manager->ManualFadeInSkip = false;
    }
    // The fade is set before the new state is requested, so that it is in place for the change.
    manager->SetFadeParam(Color::Black, 0.5f, FadeType::WAVESCREEN, tips);
    manager->SetNextGameState(state);
}
