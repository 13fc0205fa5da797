#include "save/player/Questionnaire.h"

#include "save/MakeMissing.h"

namespace Data::User {

DESCRIBE(Questionnaire, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mFileCheckFlag),
         FIELD_AS(mAnsweredIds, "answeredids"));

void Questionnaire::AfterRead() { MakeMissing(mAnsweredIds); }

} // namespace Data::User
