/*
 * Notices when loading takes too long and then asks the player whether to go on waiting. There are
 * two clocks: one for the way to the island, which runs once a step has been recorded, and one for
 * a stage, which runs while a Stage object exists. Update advances them in each frame, and both
 * use the same limit and the same dialog. The way to the island also sends its recorded steps to
 * the analytics before the dialog opens.
 */
#include "session/LoadWatch.h"

#include "analytics/MenuLogs.h"
#include "app/states/GameStateTransition.h"
#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

constexpr float UsualLimit = 60; // seconds, if the settings have no limit
constexpr int32_t FirstWithText = 900;
constexpr int32_t StalledLoad = 999999; // the analytics' number for a load that takes too long

// Missing settings, or a limit of 0 or less, give UsualLimit.
float Limit() {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    return settings && settings->loadTimeoutToIsland > 0 ? settings->loadTimeoutToIsland : UsualLimit;
}

} // namespace

LoadWatch& GetLoadWatch() {
    static Static<LoadWatch> s_Watch;
    return s_Watch;
}

void LoadWatch::StartResearchBugInfo() {
    m_IsTracing = true;
    m_Steps = "";
    m_TraceSeconds = 0;
    // With a counter of 0, Update doesn't measure the time, so the clock starts with the first
    // recorded step.
    ResearchBugCounter = ResearchBugSendLogCounter = 0;
}

// Steps 301 and then 900 with the text "x" give "301：900：x：" and a counter of 2. The text of step
// 301 would be left out.
void LoadWatch::UpdateResearchBugInfo(int32_t number, const Text& text) {
    if (!m_IsTracing) return;
    ++ResearchBugCounter;
    m_Steps += Format("{0}：", number);
    if (number >= FirstWithText) m_Steps += text + "：";
}

// Clears the record by starting a new one, then stops tracing, so that later steps are ignored
// until StartResearchBugInfo. Closing the dialog also ends the watch over a stage.
void LoadWatch::ResetResearchBugInfo() {
    StartResearchBugInfo();
    m_IsTracing = false;
    ClosePopupAllDataDelete();
}

void LoadWatch::Update() {
    // Doesn't count the time in which the player has to answer a dialog.
    if (PopupManager::IsExist() && PopupManager::Instance()->IsDisplayConnectionErrorPopup()) return;
    if (m_IsLoadingStage) CheckLoadTimeout();
    // The second counter blocks the clock while the player is being asked, so each wait sends one
    // log and opens one dialog.
    if (ResearchBugCounter == 0 || ResearchBugSendLogCounter > 0) return;
    m_TraceSeconds += Time::Delta();
    if (m_TraceSeconds <= Limit()) return;
    m_TraceSeconds = 0;
    ++ResearchBugSendLogCounter;
    // The log's place isn't a real tutorial place here but the number of recorded steps.
    ActionLog::Send_step_for_research(static_cast<Define::ActionLog::STEP>(StalledLoad),
                                      static_cast<Define::ActionLog::TutorialPlace>(ResearchBugCounter),
                                      Format("[{0}s]", Limit()) + m_Steps);
    OpenPopupAllDataDelete(eLoadTimeoutType::TitleToIsland);
}

LoadWatch::Stage::Stage() {
    GetLoadWatch().ResetResearchBugInfo(); // new players go straight to a stage, so the way to the island ends here
    // Must follow the reset, which switches m_IsLoadingStage off through ClosePopupAllDataDelete.
    GetLoadWatch().InitCheckLoadTimeout();
}
LoadWatch::Stage::~Stage() { GetLoadWatch().ClosePopupAllDataDelete(); }

void LoadWatch::InitCheckLoadTimeout() {
    m_IsLoadingStage = true;
    IsShowPopupForLoadStageTimeout = false;
    m_StageSeconds = 0;
}

// With a limit of 60, a sum of exactly 60 seconds isn't enough; the dialog opens in the next
// frame. The clock then stands still until the flag is cleared.
void LoadWatch::CheckLoadTimeout() {
    if (IsShowPopupForLoadStageTimeout) return;
    m_StageSeconds += Time::Delta();
    if (m_StageSeconds <= Limit()) return;
    IsShowPopupForLoadStageTimeout = true;
    OpenPopupAllDataDelete(eLoadTimeoutType::LoadStage);
}

void LoadWatch::OpenPopupAllDataDelete(eLoadTimeoutType loadType) {
    // If the player continues to wait, the dialog appears again after the same time.
    const auto goOn = [this, loadType] {
        if (loadType == eLoadTimeoutType::LoadStage) IsShowPopupForLoadStageTimeout = false, m_StageSeconds = 0;
        else ResearchBugSendLogCounter = 0, m_TraceSeconds = 0;
    };
    const auto fill = [this, goOn](const Ref<CommonPopup>& popup) {
        // Kept so that ClosePopupAllDataDelete can close the dialog if the loading ends while it
        // is open.
        m_Popup = popup;
        popup->InitPopup(CommonPopup::ButtonType::OkAndClose, {}, LocalizeManager::GetWording("COMMON_FAILSAE_BODY"));
        popup->SetOkButtonText(LocalizeManager::GetWording("COMMON_FAILSAE_BUTTON"));
        popup->OnOK.Append(Process, &GameStateTransition::RestartWithoutDownloads);
        popup->OnClose.Append(Process, goOn);
    };
    PopupManager::Instance()->ShowOverAll<CommonPopup>("CommonPopup", PopupManager::CloseType::Close, {Process, fill},
                                                       {Process, goOn});
}

void LoadWatch::ClosePopupAllDataDelete() {
    m_IsLoadingStage = false;
    // m_Popup is emptied before Close runs, so a further call finds nothing to close.
    if (const Ref<CommonPopup> popup = std::exchange(m_Popup, nullptr)) popup->Close();
}
