/*
 * Describes the stored fields of the story save and fills in m_Played if a read left it missing.
 */
#include "save/stories/StoryPlaySaves.h"

#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(StoryPlaySaves, POSITIONAL, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(m_Played),
         FIELD(mFileCheckFlag));

void StoryPlaySaves::AfterRead() { MakeMissing(m_Played); }

} // namespace Data::User
