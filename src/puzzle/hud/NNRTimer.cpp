/*
 * Switches the timer's image and text on and off, and sets the image's fill and a badge with bonus
 * seconds; parts that aren't assigned are skipped.
 */
#include "puzzle/hud/NNRTimer.h"

#include "core/StringUtils.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(UnitCampaignTwice, FIELD(CampaignEffect));
COMPONENT(NNRTimer, FIELD(m_TimerImage), FIELD(m_Text), FIELD(m_CampaignTwice));

void NNRTimer::Show() {
    GetSceneObject()->SetActive(true);
    SetFill(1);
}

void NNRTimer::Turn(bool isOn, bool isText) {
    const Ref<SceneObject> part = isText ? m_Text : m_TimerImage ? m_TimerImage->GetSceneObject() : nullptr;
    if (part) part->SetActive(isOn);
}

void NNRTimer::SetFill(float fill) {
    if (m_TimerImage) m_TimerImage->SetFillAmount(std::max(fill, 0.0f));
}

void NNRTimer::SetCampaignTwice(float effect) {
    if (!m_CampaignTwice) return;
    // The text is only written for a positive effect, so hiding the badge leaves its old text.
    if (effect > 0 && m_CampaignTwice->CampaignEffect)
        m_CampaignTwice->CampaignEffect->SetText(StringUtils::SafeFormat("+{0}", effect));
    m_CampaignTwice->GetSceneObject()->SetActive(effect > 0);
}
