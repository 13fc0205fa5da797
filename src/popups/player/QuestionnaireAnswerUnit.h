#pragma once

#include "design/player/QuestionnaireDatas.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// An answer in a questionnaire, which the player can select.
class QuestionnaireAnswerUnit : public Component {
public:
    // The index starts at 1.
    void SetData(const QuestionnaireDatas::QuestionnaireData& data, int32_t index, const Callback<int32_t>& clicked);
    void SetChecked(bool isChecked);
    void OnClick_Check();

private:
    Ref<Image> Check;
    Ref<Label> Message;
    int32_t m_Index = 0;
    Callback<int32_t> m_Clicked;
    DESCRIBED(QuestionnaireAnswerUnit);
};
