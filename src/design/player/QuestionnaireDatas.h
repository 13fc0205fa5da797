#pragma once

#include "core/Prelude.h"

// The surveys on the home screen.
struct QuestionnaireDatas {
    ENUM(TYPE, int32_t, Select6, Select9, Select6Multi, Select9Multi, Slider);

    struct QuestionnaireData {
        int32_t id = 0;
        int32_t showid = 0; // position; equal positions are sorted by id
        int32_t rewardId = 0;
        int32_t rewardNum = 0;
        int32_t type = 0; // a TYPE
        int32_t num = 0;  // number of answers to choose from

        // The first answer has the number 1.
        Text QuestionKeyName() const;
        Text AnswerKeyName(int32_t index) const;
        Text LocalizedQuestion() const;
        Text LocalizedAnswer(int32_t index) const;
        DESCRIBED(QuestionnaireData);
    };

    int32_t version = 0;
    int32_t appearance_probability = 0; // in percent
    Dict<int32_t, Shared<QuestionnaireData>> datas = Dict<int32_t, Shared<QuestionnaireData>>::Empty();
    DESCRIBED(QuestionnaireDatas);
};
