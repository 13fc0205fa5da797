#pragma once

#include "core/Prelude.h"

// The design of an event in which players tap logs with points from won stages.
struct EventLogTrialData {
    struct EventBaseData {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        int32_t LogTrialPointStartNum = 0; // points to begin with
        DESCRIBED(EventBaseData);
    };
    struct GaugeDataListData {
        int32_t Size = 0; // what it takes for a point
        DESCRIBED(GaugeDataListData);
    };
    struct ItemData {
        int32_t ItemId = 0;
        int32_t ItemNum = 0;
        DESCRIBED(ItemData);
    };
    struct RewardTableDataListData {
        List<Shared<ItemData>> ItemDataList; // the first is shown
        DESCRIBED(RewardTableDataListData);
    };
    struct LogData {
        int32_t MaxNum = 0; // the layout of the row
        int32_t Num = 0;    // logs that are safe
        DESCRIBED(LogData);
    };
    struct StageDataListData {
        List<Shared<LogData>> LogDataList; // by row
        DESCRIBED(StageDataListData);
    };

    Shared<EventBaseData> BaseData;
    // All by level.
    List<Shared<GaugeDataListData>> GaugeDataList;
    List<Shared<RewardTableDataListData>> RewardTableDataList;
    List<Shared<StageDataListData>> StageDataList;
    DESCRIBED(EventLogTrialData);
};
