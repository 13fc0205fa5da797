/*
 * Describes the table and its rows, and indexes the rows by id.
 */
#include "design/events/EventBotDressData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(EventBotDressData::Data, FIELD(id), FIELD(furid), FIELD(headid), FIELD(faceid), FIELD(bodyid),
         FIELD(righthandid), FIELD(lefthandid), FIELD(backid), FIELD(effectid), FIELD(motionid));
DESCRIBE(EventBotDressData, FIELD(version), FIELD(datalist));

// Must run again whenever datalist changes, because the dictionary does not follow the list.
void EventBotDressData::Initialize() { DataDict = ::Data::Master::IndexBy(&Data::id, datalist); }
