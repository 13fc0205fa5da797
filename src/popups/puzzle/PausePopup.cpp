/*
 * Fills the pause dialog of a stage and sees to it that leaving it leads to retry, map or close.
 * InitPopup stores these three callbacks and ties m_Close to the closing of the dialog. The retry
 * and map buttons go through Choose, which empties m_Close before it runs the chosen callback, so
 * that the stage isn't continued as well. Which buttons can be used depends on the shared stage
 * context and the player's saved flags.
 */
#include "popups/puzzle/PausePopup.h"

#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "design/missions/SubQuestData.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "popups/player/SettingSwitches.h"
#include "popups/puzzle/ConditionIcons.h"
#include "puzzle/stage/StageGoals.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(PausePopup, BASE(PopupBase), FIELD(TitleBoard), FIELD(Goals), FIELD(Title), FIELD(Retry), FIELD(Map),
          FIELD(Music), FIELD(Se), FIELD(PuzzleDirection), FIELD(Vibration), OPERATION(OnClick_Retry),
          OPERATION(OnClick_Map), OPERATION(OnClick_Help));

namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

// Returns false for monsters and tours, which aren't part of the numbered stages.
bool HasNumber() {
    using Quest = SubQuestData::Set::SubQuestType;
    const StageContext& stage = GetStageContext();
    const auto quest = static_cast<Quest>(stage.SubQuestType);
    // The quest type counts only for stages of type Sub; for the others its value is ignored.
    const bool isTour =
        stage.mStageType == StageType::Sub && (quest == Quest::MaterialTour || quest == Quest::LimitedTour);
    return !isTour && stage.mStageType != StageType::Repel && stage.mStageType != StageType::Boss &&
           stage.mStageType != StageType::Emergency;
}

// Unlike HasNumber, this lets Repel stages through: they show no title board, but can be retried.
bool CanRetry() {
    const StageContext& stage = GetStageContext();
    return stage.mStageType != StageType::Boss && stage.mStageType != StageType::Emergency &&
           !stage.IsBeginnerEventStage();
}

} // namespace

void PausePopup::Show(const Ref<PuzzleGame>& game, int32_t stageNumber, const Callback<>& retry, const Callback<>& map,
                      const Callback<>& close) {
    const auto fill = [=](const Ref<PausePopup>& popup) { popup->InitPopup(game, stageNumber, retry, map, close); };
    // The manager gets close as well, for the case that the dialog can't be shown, since InitPopup
    // never stores it then.
    PopupManager::Instance()->Show<PausePopup>(AddressableKeyEnum::PausePopup, PopupManager::CloseType::Close,
                                               {game, fill}, close);
}

void PausePopup::InitPopup(const Ref<PuzzleGame>& game, int32_t stageNumber, const Callback<>& retry,
                           const Callback<>& map, const Callback<>& close) {
    m_Retry = retry;
    m_Map = map;
    m_Close = close;
    // However the dialog closes, the stage continues. Set first, so that the stage can't stay paused if something below
    // fails.
    OnClose.Append(this, [this] { std::exchange(m_Close, {})(); });
    TitleBoard->SetActive(HasNumber());
    Title->SetText(stageNumber < 1 ? Text("")
                                   : LocalizeManager::GetWording("COMMON_TARGET_STAGE") + " " + ToText(stageNumber));
    // Players who haven't met the first obstacle yet can only continue.
    const bool mayLeave = Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::EncountScorvane);
    Retry->SetInteractable(mayLeave && CanRetry(), false);
    Map->SetInteractable(mayLeave, false);
    SettingSwitches{Music, Se, PuzzleDirection, Vibration}.Show(this);
    ConditionIcons::Show(Goals, game->Goals->Displayed(), &ConditionIcons::NumberOf);
}

void PausePopup::Choose(Callback<>& choice) {
    // Must come before the callback: if that closes the dialog, OnClose would otherwise run
    // m_Close too. The exchange below also empties the choice, so that a second tap can't run it
    // again.
    m_Close = {};
    std::exchange(choice, {})();
}

void PausePopup::Close(bool muteSe) {
    // m_Close is still set only if neither retry nor map was chosen. It is tested before the base
    // class closes the dialog, since the OnClose handler empties it.
    if (m_Close) SettingSwitches::Tell(2);
    PopupBase::Close(muteSe);
}

void PausePopup::OnClick_Help() {
    WebViewDialog::Show(Define::Common::HelpURL(IsReview(), 1), LocalizeManager::GetWording("COMMON_HELP"));
    ActionLog::Send_menu_enter({.enter = 3});
}
