#pragma once

#include "core/Prelude.h"

// Converts the numbers of stages. The id contains the city and the position in it: 1001005 is the 5th stage of city 1,
// and 2000005 that of city 2. City 2 contains the stages of sub-quests, and city 3 those of material tours. Players see
// another number, the display id. Functions that return a stage return 0 if there is none.
namespace StageIDHelper {

int32_t OrderIDToStageID(int32_t _cityid, int32_t _orderid);
int32_t StageIDToOrderID(int32_t _stageid);
int32_t StageIDToOrderIDforTool(int32_t _stageid); // 0 for stages outside of city 1
// Works only for city 1; returns false for all others.
bool IsCityStageID(int32_t _stageid, int32_t _cityid);
int32_t ExtractionCityIDFromStageID(int32_t _stageid);
// Returns the block of stages with which the result of this stage is uploaded.
int32_t ExtractionSaveBlockIDFromStageID(int32_t _stageid);

int32_t StageIDToDisplayID(int32_t _stageid); // 0 if the stage doesn't exist or its table isn't loaded
int32_t DisplayIDToStageID(int32_t _displayid, int32_t _cityId = 1);
int32_t DisplayIDToCityID(int32_t _displayid);
// Returns the number of stages in the city, or 0 if its table isn't loaded.
int32_t GetMaxStage(int32_t _cityId = 1);

int32_t AddOrderID(int32_t _stageid, int32_t _addorderid);
int32_t SetOrderID(int32_t _stageid, int32_t _setorderid);
int32_t AddCityID(int32_t _stageid, int32_t _addcityid); // adds 1000 for each city

} // namespace StageIDHelper
