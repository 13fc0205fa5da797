#pragma once

#include "core/Prelude.h"

// The design of an event in which players tap on logs, which costs points from won stages.
struct EventLogTrialData {
    struct EventBaseData {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        int32_t LogTrialPointStartNum = 0; // points at the start of the event
        DESCRIBED(EventBaseData);
    };
    struct GaugeDataListData {
        int32_t Size = 0; // what must be collected for a point
        DESCRIBED(GaugeDataListData);
    };
    struct ItemData {
        int32_t ItemId = 0;
        int32_t ItemNum = 0;
        DESCRIBED(ItemData);
    };
    struct RewardTableDataListData {
        List<Shared<ItemData>> ItemDataList; // only the first item is shown
        DESCRIBED(RewardTableDataListData);
    };
    struct LogData {
        int32_t MaxNum = 0; // number of the pattern in which the logs lie
        int32_t Num = 0;    // number of safe logs
        DESCRIBED(LogData);
    };
    struct StageDataListData {
        List<Shared<LogData>> LogDataList; // one for each row
        DESCRIBED(StageDataListData);
    };

    Shared<EventBaseData> BaseData;
    // These lists are indexed by level.
    List<Shared<GaugeDataListData>> GaugeDataList;
    List<Shared<RewardTableDataListData>> RewardTableDataList;
    List<Shared<StageDataListData>> StageDataList;
    DESCRIBED(EventLogTrialData);
};
