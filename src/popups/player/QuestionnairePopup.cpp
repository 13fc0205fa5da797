/*
 * Collects the open questions, shows them one at a time and grants the reward of each in the same
 * save step that marks it as answered. InitPopup builds the sorted queue, ShowQuestion prepares
 * either the slider or the answer units, Choose keeps the selection, and OnClick_Answer saves,
 * logs and moves on. m_IsBusy turns away taps on the answer, close and privacy buttons while one
 * of them is being handled. m_Closed is emptied on first use, so the caller gets the sum once.
 */
#include "popups/player/QuestionnairePopup.h"

#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/define/Common.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "popups/player/QuestionnaireAnswerUnit.h"
#include "puzzle/results/Gains.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/player/Questionnaire.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(QuestionnairePopup, BASE(PopupBase), FIELD(QuestionText), FIELD(TotalRewardText), FIELD(GetRewardText),
          FIELD(AnswerBtnText), FIELD(RewardIcon), FIELD(Answer), FIELD(AnswerPanel), FIELD(AnswerSliderPanel),
          FIELD(Units), FIELD(AnswerSlider), FIELD(AnswerSlider1Text), FIELD(AnswerSlider4Text),
          FIELD(AnswerSlider7Text), OPERATION(OnClick_Answer), OPERATION(OnClick_Close), OPERATION(OnClick_Privacy));

namespace {

using TYPE = QuestionnaireDatas::TYPE;
using CloseType = PopupManager::CloseType;

// Halfway between 1 and 7, the outer values that have a text. Every slider question starts here.
constexpr int32_t SliderMiddle = 4;

// A reference into the user data, so adding an ID here changes what will be saved.
List<int32_t>& Answered() { return Data::UserData::Instance()->mQuestionnaire->mAnsweredIds; }

} // namespace

// False if there is no table. InitPopup relies on a true result: it reads the table without a
// check and takes the first open question.
bool QuestionnairePopup::NeedToShow() {
    const Shared<QuestionnaireDatas> table = GetTables().QuestionnaireMasterData;
    if (!table) return false;
    for (const auto& [id, question] : table->datas)
        if (!Answered().Contains(id)) return true;
    return false;
}

void QuestionnairePopup::Show(const Callback<int32_t>& closed) {
    const Ref<PopupManager> popups = PopupManager::Instance();
    const auto fill = [closed](const Ref<QuestionnairePopup>& popup) { popup->InitPopup(closed); };
    popups->Show<QuestionnairePopup>("QuestionnairePopup",
                                     popups->GetActivePopupCount() > 0 ? CloseType::Hide : CloseType::Close,
                                     {Process, fill}, {Process, [closed] { closed(0); }});
}

void QuestionnairePopup::InitPopup(const Callback<int32_t>& closed) {
    m_Closed = closed;
    // The exchange empties m_Closed before calling it, so this handler and End can't both report
    // the sum.
    OnClose.Append(this, [this] { std::exchange(m_Closed, {})(m_Reward); }); // however the dialog is closed
    m_Questions = List<Shared<Question>>::Empty();
    m_Current = m_Reward = 0;
    int32_t total = 0;
    for (const auto& [id, question] : GetTables().QuestionnaireMasterData->datas) {
        // Answered questions count neither for the queue nor for the total. With open rewards of
        // 10 and 20, the label reads "/30".
        if (Answered().Contains(id)) continue;
        m_Questions.Add(question);
        total += question->rewardNum;
    }
    // Sorts by showid, and by id where that is equal: (2, 5) comes before (2, 9), and both before
    // (3, 1).
    m_Questions.Sort([](const Shared<Question>& a, const Shared<Question>& b) {
        return std::pair(a->showid, a->id) < std::pair(b->showid, b->id);
    });
    // Hidden until the callback delivers the sprite, so that no unset icon is seen. The reward of
    // the first question provides the icon for the whole dialog.
    RewardIcon->SetEnabled(false);
    const auto showIcon = [this](const Shared<Sprite>& icon) {
        RewardIcon->SetSprite(icon);
        RewardIcon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(m_Questions[0]->rewardId, {this, showIcon});
    GetRewardText->SetText("0");
    TotalRewardText->SetText("/" + ToText(total));
    AnswerBtnText->SetText(
        LocalizeManager::GetWording(m_Questions.Count() < 2 ? "COMMON_APPLICATION_QUIT" : "COMMON_NEXT"));
    ShowQuestion();
}

bool QuestionnairePopup::HasManyAnswers() const {
    const TYPE type = static_cast<TYPE>(Current().type);
    return type == TYPE::Select6Multi || type == TYPE::Select9Multi;
}

void QuestionnairePopup::ShowQuestion() {
    const Question& question = Current();
    const bool isSlider = question.type == static_cast<int32_t>(TYPE::Slider);
    QuestionText->SetText(question.LocalizedQuestion());
    m_Chosen = List<int32_t>::Empty();
    // The slider has a valid value from the start, so it can be sent at once. The other types need
    // a choice first, and Choose then enables the button.
    Answer->SetInteractable(isSlider, false);
    AnswerSliderPanel->SetActive(isSlider);
    AnswerPanel->SetActive(!isSlider);
    if (isSlider) {
        AnswerSlider->SetValueQuietly(SliderMiddle);
        AnswerSlider1Text->SetText(question.LocalizedAnswer(1));
        AnswerSlider4Text->SetText(question.LocalizedAnswer(4));
        AnswerSlider7Text->SetText(question.LocalizedAnswer(7));
    } else {
        // Answers count from 1 and units from 0, so unit 0 gets answer 1. Units beyond the
        // question's number of answers are hidden.
        for (int i = 0; i < Units.Count(); ++i) {
            Units[i]->GetSceneObject()->SetActive(i < question.num);
            if (i < question.num) Units[i]->SetData(question, i + 1, {this, &QuestionnairePopup::Choose});
        }
    }
    m_IsBusy = false;
}

// The unit has already checked itself, so this only has to uncheck. With a single choice, tapping
// 5 after 2 unchecks 2 and leaves {5}; tapping 5 again leaves nothing and disables the button.
// With several choices, tapping 2 in {2, 5} leaves {5}.
void QuestionnairePopup::Choose(int32_t answer) {
    const bool wasChosen = m_Chosen.Contains(answer);
    if (wasChosen || !HasManyAnswers()) {
        for (int32_t old : m_Chosen)
            if (!HasManyAnswers() || old == answer) Units[old - 1]->SetChecked(false);
        if (HasManyAnswers()) m_Chosen.Remove(answer);
        else m_Chosen.Clear();
    }
    if (!wasChosen) m_Chosen.Add(answer);
    Answer->SetInteractable(!m_Chosen.IsEmpty(), true);
}

// Gives the slider's value cut to a whole number, or the chosen answers in the order of selection:
// 3 and then 1 gives "3,1". It reads the current question, so it must be called before m_Current
// moves on.
Text QuestionnairePopup::Answers() const {
    if (Current().type == static_cast<int32_t>(TYPE::Slider))
        return ToText(static_cast<int32_t>(AnswerSlider->Value()));
    List<Text> numbers;
    for (int32_t answer : m_Chosen) numbers.Add(ToText(answer));
    return Join(numbers, ",");
}

void QuestionnairePopup::OnClick_Answer() {
    if (m_IsBusy) return;
    const RaisedFlag busy(m_IsBusy);
    const Question& question = Current();
    const auto grant = [&] {
        Answered().Add(question.id);
        Gains::Give(static_cast<int32_t>(Define::Item::Id::FreeJewel), question.rewardNum,
                    Gains::GET_SPOT::Questionnaire, GetTables().QuestionnaireMasterData->version, false);
    };
    // If saving fails, the question stays on screen, and neither the sum nor the log counts it.
    if (!Data::SaveSnapshot::Try("The reward of a question", grant)) return;
    m_Reward += question.rewardNum;
    GetRewardText->SetText(ToText(m_Reward));
    ActionLog::Send_survey_result({.survey_id = GetTables().QuestionnaireMasterData->version,
                                   .question_id = question.id,
                                   .question_seg = question.type == static_cast<int32_t>(TYPE::Slider) ? 2 : 1,
                                   .answer_result = Answers(),
                                   .item_id = question.rewardId,
                                   .get_num = question.rewardNum},
                                  false);
    // After the last question m_Current is past the end of the list, so Current() must not be used
    // any more and ShowQuestion is skipped.
    if (++m_Current == m_Questions.Count()) return End();
    ShowQuestion();
    Rest();
}

void QuestionnairePopup::OnClick_Close() {
    // The flag stays raised, so a second tap can't end the dialog twice.
    if (!std::exchange(m_IsBusy, true)) End();
}

void QuestionnairePopup::End() {
    std::exchange(m_Closed, {})(m_Reward);
    Close();
}

void QuestionnairePopup::OnClick_Privacy() {
    // Stays raised while the web page is open. Its callback lowers the flag again.
    if (std::exchange(m_IsBusy, true)) return;
    WebViewDialog::Show(Define::Common::PrivacyPolicyURL(1), {}, {this, [this] { m_IsBusy = false; }});
}
