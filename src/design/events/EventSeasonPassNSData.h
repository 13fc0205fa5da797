#pragma once

#include "design/events/EventSeasonPassESData.h"

// A season pass without stages of its own: the tokens come from normal stages.
struct EventSeasonPassNSData : EventSeasonPassESData {
    struct EventMaterialItemDataModel {
        int32_t ItemId = 0;
        DESCRIBED(EventMaterialItemDataModel);
    };

    List<Shared<EventMaterialItemDataModel>> EventMaterialItemList = List<Shared<EventMaterialItemDataModel>>::Empty();

    void AfterRead() { SeasonPassStageDataList = List<Shared<EventSeasonPassStageData>>::Empty(); }
    DESCRIBED(EventSeasonPassNSData);
};
