/*
 * Lists the fields of the offers and derives two lookups from ae1datas, which must be filled
 * before Initialize runs.
 */
#include "design/player/OstrelEngineDatas.h"

DESCRIBE(OstrelEngineDatas::OstrelEngineBaseData, FIELD(kind), FIELD(shopid), FIELD(priority));
DESCRIBE(OstrelEngineDatas::OstrelEngine1Data, FIELD(ratio), FIELD(losecountthr), FIELD(interval),
         BASE(OstrelEngineBaseData));
DESCRIBE(OstrelEngineDatas, FIELD(version), FIELD(ae1datas));

void OstrelEngineDatas::Initialize() {
    datas.Clear();
    // If shopid 7 occurs with priority 1 and then 5, only the entry with 1 is kept, and sortedlist
    // lacks the other too.
    for (const auto& entry : ae1datas) datas.TryAdd(entry->shopid, entry);
    sortedlist = datas.Values();
    sortedlist.Sort([](const auto& a, const auto& b) { return a->priority > b->priority; });
}
