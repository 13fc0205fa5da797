/*
 * Answers surveys through the dialog and checks what is logged, what reward the callback gets and
 * whether questions are left. The fixture replaces the question table, so each test knows all
 * questions, and since a question's reward amount equals its id, the sum shows which ones were
 * paid.
 */
#include "popups/player/QuestionnairePopup.h"

#include "../analytics/ActionLogTest.h"
#include "../ui/PopupTest.h"
#include "design/DesignTables.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/player/Questionnaire.h"

struct QuestionnairePopupTest : PopupTest {
    // Stays -1 until the dialog has called back, which tells that apart from a reward of 0.
    int32_t Reward = -1;

    QuestionnairePopupTest() {
        GetTables().QuestionnaireMasterData = New<QuestionnaireDatas>();
        ActionLogTest::Take(); // removes the record of the achievements
    }
    static void Ask(int32_t id, int32_t showid, QuestionnaireDatas::TYPE type, int32_t answers) {
        GetTables().QuestionnaireMasterData->datas.Put(
            id,
            New<QuestionnaireDatas::QuestionnaireData>(QuestionnaireDatas::QuestionnaireData{
                .id = id, .showid = showid, .rewardId = 2, .rewardNum = id, .type = int32_t(type), .num = answers}));
    }
    void Tap(const std::string& button) {
        Press(button.c_str());
        Frames(30); // waits for the response
    }
    void Open() {
        QuestionnairePopup::Show({Process, [this](int32_t reward) { Reward = reward; }});
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
};

TEST_F(QuestionnairePopupTest, AsksWhatIsNotAnsweredYet) {
    using TYPE = QuestionnaireDatas::TYPE;
    // The questions are added out of order. They are asked by showid and, within the same showid,
    // by id: 10, 20, 30. Question 5 is left out because it was answered already.
    Ask(30, 2, TYPE::Slider, 0);
    Ask(20, 1, TYPE::Select9Multi, 9);
    Ask(10, 1, TYPE::Select6, 3);
    Ask(5, 0, TYPE::Select6, 3);
    Data::UserData::Instance()->mQuestionnaire->mAnsweredIds.Add(5);
    Open();
    Tap("AnswerPanel/Answer2");
    Tap("AnswerPanel/Answer2"); // deselects the answer
    Tap("AnswerPanel/Answer1");
    Tap("AnswerPanel/Answer3");
    Tap("Buttons/Answer");
    for (const char* answer : {"5", "2", "5", "3"}) Tap(std::string("AnswerPanel/Answer") + answer);
    Tap("Buttons/Answer");
    Tap("Buttons/Answer");
    // In 10 only the last choice, 3, counts. In 20 the second tap on 5 takes it back, leaving 2
    // and 3. The slider in 30 wasn't moved and gives 4.
    for (const auto& [question, answers] : {std::pair(10, "3"), {20, "2,3"}, {30, "4"}}) {
        JsonValue told;
        EXPECT_EQ(ActionLogTest::Take(&told), "survey_result");
        EXPECT_EQ(told["question_id"].ToInt(), question);
        EXPECT_EQ(told["answer_result"].ToText(), answers);
    }
    EXPECT_EQ(Reward, 60);
    EXPECT_FALSE(QuestionnairePopup::NeedToShow());
}

TEST_F(QuestionnairePopupTest, PaysForWhatWasAnsweredWhenItIsLeft) {
    Ask(1, 1, QuestionnaireDatas::TYPE::Slider, 0);
    Ask(2, 2, QuestionnaireDatas::TYPE::Slider, 0);
    Open();
    Tap("Buttons/Answer");
    Tap("Close");
    EXPECT_EQ(Reward, 1);
    EXPECT_TRUE(QuestionnairePopup::NeedToShow());
}
