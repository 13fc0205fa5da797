#pragma once

#include "core/Prelude.h"

// The id of a stage tells its city and its place there: 1001005 is the 5th of city 1, 2000005 that of city 2. City 2
// holds the stages of the sub-quests and city 3 those of the material tours. Players see another number, the display
// id. Where an answer is a stage, 0 is none.
namespace StageIDHelper {

int32_t OrderIDToStageID(int32_t _cityid, int32_t _orderid);
int32_t StageIDToOrderID(int32_t _stageid);
int32_t StageIDToOrderIDforTool(int32_t _stageid); // 0 outside city 1
// Only for city 1; false for all others.
bool IsCityStageID(int32_t _stageid, int32_t _cityid);
int32_t ExtractionCityIDFromStageID(int32_t _stageid);
// The results of stages go to the server in blocks.
int32_t ExtractionSaveBlockIDFromStageID(int32_t _stageid);

int32_t StageIDToDisplayID(int32_t _stageid); // 0 when the stage or its table is not there
int32_t DisplayIDToStageID(int32_t _displayid, int32_t _cityId = 1);
int32_t DisplayIDToCityID(int32_t _displayid);
// How many stages the city has, 0 while its table is not loaded.
int32_t GetMaxStage(int32_t _cityId = 1);

int32_t AddOrderID(int32_t _stageid, int32_t _addorderid);
int32_t SetOrderID(int32_t _stageid, int32_t _setorderid);
int32_t AddCityID(int32_t _stageid, int32_t _addcityid); // steps of a thousand ids

} // namespace StageIDHelper
