/*
 * Describes the three fields of the activity record: logintime, questtime and questtype.
 */
#include "design/UserActivityManifest.h"

DESCRIBE(UserActivityManifest, FIELD(logintime), FIELD(questtime), FIELD(questtype));
