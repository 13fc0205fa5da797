#pragma once

#include "design/player/QuestionnaireDatas.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
class Slider;
} // namespace engine
class QuestionnaireAnswerUnit;
class TavroButton;

// Asks the questions that the player hasn't answered yet, one after the other:
//     if (QuestionnairePopup::NeedToShow()) QuestionnairePopup::Show({this, [this](int32_t jewels) { Tell(jewels); }});
// Each answer grants its jewels at once. The caller gets their sum, in order to show it.
class QuestionnairePopup : public PopupBase {
public:
    static bool NeedToShow();
    static void Show(const Callback<int32_t>& closed);

private:
    using Question = QuestionnaireDatas::QuestionnaireData;

    void InitPopup(const Callback<int32_t>& closed);
    const Question& Current() const { return *m_Questions[m_Current]; }
    bool HasManyAnswers() const;
    void ShowQuestion();
    void Choose(int32_t answer);
    Text Answers() const;

    void OnClick_Answer();
    void OnClick_Close();
    void OnClick_Privacy();
    void End();

    Ref<Label> QuestionText, TotalRewardText, GetRewardText, AnswerBtnText;
    Ref<Image> RewardIcon;
    Ref<TavroButton> Answer;
    Ref<SceneObject> AnswerPanel, AnswerSliderPanel;
    List<Ref<QuestionnaireAnswerUnit>> Units;
    Ref<Slider> AnswerSlider;
    Ref<Label> AnswerSlider1Text, AnswerSlider4Text, AnswerSlider7Text;

    List<Shared<Question>> m_Questions;
    int32_t m_Current = 0, m_Reward = 0;
    List<int32_t> m_Chosen; // answers in the order of selection
    bool m_IsBusy = true;
    Callback<int32_t> m_Closed;
    DESCRIBED(QuestionnairePopup);
};
