/*
 * Explains the levels of the running challenge and tells the caller of Show whether the player
 * wants to play. A tap on the button starts Play, which first asks m_MayPlay, if given, and closes
 * the dialog after a yes. Closing it in another way leaves m_WantsToPlay false.
 */
#include "popups/events/PowUpBonusPopup.h"

#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "design/events/EventPowerUpData.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "popups/events/PowUpItemBox.h"

COMPONENT(PowUpBonusPopup, BASE(PopupBase), FIELD(Title), FIELD(Explain), FIELD(Boxes), OPERATION(OnClick_Play));

Task<bool> PowUpBonusPopup::Show(PopupManager::CloseType closeType, std::function<Task<bool>()> mayPlay) {
    const auto fill = [=](const Ref<PowUpBonusPopup>& popup) {
        popup->m_MayPlay = mayPlay;
        popup->InitPopup();
    };
    const Ref<PowUpBonusPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<PowUpBonusPopup>(closeType, fill);
    co_return closed && closed->m_WantsToPlay;
}

void PowUpBonusPopup::InitPopup() {
    m_WantsToPlay = m_IsAsking = false;
    const Shared<EventPowerUpData> event = ScheduleManager::Instance()->mCurrentSchedule_PowerUpData;
    for (int32_t i = 0; i < Boxes.Count(); ++i) {
        // Box i shows level i + 1: with five boxes and a highest level of 3, boxes 0 to 2 appear
        // and the others are hidden. Without an event, none appears.
        const bool isLevel = event && i < event->MaxLevel();
        Boxes[i]->GetSceneObject()->SetActive(isLevel);
        if (isLevel) Boxes[i]->SetItemBox(i + 1);
    }
    if (!event) return;
    // An empty key leaves the text of the dialog as it is.
    if (!event->titleKey.IsEmpty()) Title->SetText(LocalizeManager::GetWording(event->titleKey));
    if (!event->descriptionKey.IsEmpty()) Explain->SetText(LocalizeManager::GetWording(event->descriptionKey));
    ActionLog::Send_step(
        {.step = Define::ActionLog::STEP::ISLAND_POWERUP, .place = static_cast<Define::ActionLog::TutorialPlace>(2)});
}

void PowUpBonusPopup::OnClick_Play() {
    // Ignores further taps while the answer to the first is awaited.
    if (!m_IsAsking && IsPlayable()) StartTask(this, Play());
}

Task<> PowUpBonusPopup::Play() {
    const RaisedFlag asking(m_IsAsking);
    if (m_MayPlay && !co_await m_MayPlay()) co_return;
    // Must be set before Close, since Show reads it once the dialog has closed.
    m_WantsToPlay = true;
    Close();
}
