/*
 * Describes how the answered questionnaires are saved, and makes the list if it is missing after
 * reading.
 */
#include "save/player/Questionnaire.h"

#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(Questionnaire, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag),
         FIELD_AS(mAnsweredIds, "answeredids"));

void Questionnaire::AfterRead() { MakeMissing(mAnsweredIds); }

} // namespace Data::User
