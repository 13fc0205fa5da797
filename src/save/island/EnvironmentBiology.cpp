/*
 * Keeps the ids of the island's animals in two lists, one for owned animals and one for those
 * still to be introduced. A change to one list leaves the other as it is, so callers must keep
 * them in step.
 */
#include "save/island/EnvironmentBiology.h"

#include "save/IdList.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EnvironmentBiology, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag),
         FIELD(PossessionIdList), FIELD(GetEventIdList));

// Both lists must exist before the methods below use them.
void EnvironmentBiology::AfterRead() { MakeMissing(PossessionIdList, GetEventIdList); }

bool EnvironmentBiology::AddPossessionIdList(int32_t id) { return AddId(PossessionIdList, id); }

int32_t EnvironmentBiology::GetLastPossesionId() const { return LastId(PossessionIdList); }

bool EnvironmentBiology::AddGetEventIdList(int32_t id) { return AddId(GetEventIdList, id); }

} // namespace Data::User
