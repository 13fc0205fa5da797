/*
 * Describes the table of tap events and finds an event by its id or by the stage of its boss
 * quest. GetTapEventInfo depends on the dictionary from Initialize, whereas the search by stage
 * reads the list.
 */
#include "design/island/IslandTapEventData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(IslandTapEventData::TapEventInfo, FIELD(id), FIELD(releaseversion), FIELD(eventtype), FIELD(icontype),
         FIELD(areaid), FIELD(releasecondition), FIELD(dispobjectinfo), FIELD(wordingtitle), FIELD(wordingdescription),
         FIELD(wordingselectionno), FIELD(wordingselectionyes), FIELD(wordingnotopentext), FIELD(repelid),
         FIELD(startstoryid), FIELD(endstoryid), FIELD(rewardid), FIELD(revivalsec), FIELD(localnotice),
         FIELD(localtextkey), FIELD(localiconname), FIELD(episodeClearTitleKey), FIELD(episodeClearDetailKey));
// The outside name "tapeventinfolist" is spelled differently from the member, so renaming one must
// leave the other alone.
DESCRIBE(IslandTapEventData, FIELD(version), FIELD_AS(tapiventinfolist, "tapeventinfolist"));

void IslandTapEventData::Initialize() { TapEventInfoDic = Data::Master::IndexBy(&TapEventInfo::id, tapiventinfolist); }

Shared<IslandTapEventData::TapEventInfo> IslandTapEventData::GetTapEventInfoFromStageId(int32_t stageId) const {
    return Data::Master::FindBy(&TapEventInfo::repelid, tapiventinfolist, stageId);
}
