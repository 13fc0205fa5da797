/*
 * Shows one answer with a check mark and reports taps to the callback it was given, whose owner
 * decides whether the mark stays.
 */
#include "popups/player/QuestionnaireAnswerUnit.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(QuestionnaireAnswerUnit, FIELD(Check), FIELD(Message), OPERATION(OnClick_Check));

void QuestionnaireAnswerUnit::SetData(const QuestionnaireDatas::QuestionnaireData& data, int32_t index,
                                      const Callback<int32_t>& clicked) {
    m_Clicked = clicked;
    m_Index = index;
    SetChecked(false);
    Message->SetText(data.LocalizedAnswer(index));
}

void QuestionnaireAnswerUnit::SetChecked(bool isChecked) { Check->SetEnabled(isChecked); }

void QuestionnaireAnswerUnit::OnClick_Check() {
    SetChecked(true);
    // Comes after the mark is set, so that the callback can take it off again.
    m_Clicked(m_Index);
}
