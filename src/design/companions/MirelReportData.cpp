/*
 * Indexes the same report rows twice, by masterid and by mewkinid, and gets their title and detail
 * from the wording keys. Initialize must run after the rows are loaded.
 */
#include "design/companions/MirelReportData.h"

#include "core/hooks/TextHooks.h"
#include "core/master/RowLookUp.h"

DESCRIBE(MirelReportData::Info, FIELD(masterid), FIELD(mewkinid), FIELD(dirtymewkinid), FIELD(pictureid),
         FIELD(titlewordingkey), FIELD(detailwordingkey), FIELD(sortid), FIELD(releasecondition));
// The described name is "Info", not infolist, so the two can't be swapped.
DESCRIBE(MirelReportData, FIELD(version), FIELD_AS(infolist, "Info"));

Text MirelReportData::Info::LocalizeTitle() const { return TextHooks::GetWording(titlewordingkey); }
Text MirelReportData::Info::LocalizeDetail() const { return TextHooks::GetWording(detailwordingkey); }

void MirelReportData::Initialize() {
    MirelReportDataDict = Data::Master::IndexBy(&Info::masterid, infolist);
    MirelReportMewkinIdDict = Data::Master::IndexBy(&Info::mewkinid, infolist);
}
