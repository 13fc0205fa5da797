/*
 * Describes the event's design, from the single rows up to the lists that hold them. The three
 * lists run in parallel by level, so a row inserted in one shifts it against the others.
 */
#include "design/events/EventLogTrialData.h"

DESCRIBE(EventLogTrialData::EventBaseData, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(LogTrialPointStartNum));
DESCRIBE(EventLogTrialData::GaugeDataListData, FIELD(Size));
DESCRIBE(EventLogTrialData::ItemData, FIELD(ItemId), FIELD(ItemNum));
DESCRIBE(EventLogTrialData::RewardTableDataListData, FIELD(ItemDataList));
DESCRIBE(EventLogTrialData::LogData, FIELD(MaxNum), FIELD(Num));
DESCRIBE(EventLogTrialData::StageDataListData, FIELD(LogDataList));
DESCRIBE(EventLogTrialData, FIELD(BaseData), FIELD(GaugeDataList), FIELD(RewardTableDataList), FIELD(StageDataList));
