/*
 * Lists the fields of the survey table and builds the wording keys for a survey's question and
 * answers from its id, so the texts themselves aren't in the table.
 */
#include "design/player/QuestionnaireDatas.h"

#include "core/hooks/TextHooks.h"
#include "engine/text/Format.h"

DESCRIBE(QuestionnaireDatas::QuestionnaireData, FIELD(id), FIELD(showid), FIELD(rewardId), FIELD(rewardNum),
         FIELD(type), FIELD(num));
DESCRIBE(QuestionnaireDatas, FIELD(version), FIELD(appearance_probability), FIELD(datas));

Text QuestionnaireDatas::QuestionnaireData::QuestionKeyName() const { return Format("QRE_{0}_Q", id); }

// Answer 1 of survey 12 has the key "QRE_12_A1", and its question has "QRE_12_Q". The index isn't
// compared with num, so callers must stay between 1 and num.
Text QuestionnaireDatas::QuestionnaireData::AnswerKeyName(int32_t index) const {
    return Format("QRE_{0}_A{1}", id, index);
}

Text QuestionnaireDatas::QuestionnaireData::LocalizedQuestion() const {
    return TextHooks::GetWording(QuestionKeyName());
}

Text QuestionnaireDatas::QuestionnaireData::LocalizedAnswer(int32_t index) const {
    return TextHooks::GetWording(AnswerKeyName(index));
}
