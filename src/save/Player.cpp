/*
 * Lists the stored fields of Player, beginning with those inherited from SaveSection.
 */
#include "save/Player.h"

namespace Data::User {

DESCRIBE(Player, FIELD(version), FIELD(mSaveTimeStamp), FIELD(mFileCheckFlag), FIELD(Uuid), FIELD(OtherFlag),
         FIELD(mLatestClearStageID));

} // namespace Data::User
