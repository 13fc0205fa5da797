/*
 * Converts between stage ids, positions and display ids. Most conversions are plain arithmetic and
 * accept any number without checking that the stage exists. Only those that involve display ids
 * and the number of stages read the design tables, so their results depend on which tables are
 * loaded at that moment.
 */
#include "design/puzzle/StageIDHelper.h"

#include "design/DesignTables.h"
#include "design/puzzle/StageDatas.h"

namespace StageIDHelper {

namespace {

// City 1 starts 1000 higher than the general rule would give, so it needs its own base in both
// directions.
constexpr int32_t FirstCityBase = 1001000, CitySize = 1000000, BlockSize = 1000;
constexpr int32_t SubQuestCity = 2;

bool IsOfFirstCity(int32_t stageId) { return ExtractionCityIDFromStageID(stageId) == 1; }

} // namespace

int32_t OrderIDToStageID(int32_t _cityid, int32_t _orderid) {
    return (_cityid == 1 ? FirstCityBase : _cityid * CitySize) + _orderid;
}

int32_t StageIDToOrderID(int32_t _stageid) {
    // For other cities the remainder is the position: 3000012 gives 12. Ids below 1000000 come
    // back unchanged.
    return IsOfFirstCity(_stageid) ? _stageid - FirstCityBase : _stageid % CitySize;
}

int32_t StageIDToOrderIDforTool(int32_t _stageid) { return IsOfFirstCity(_stageid) ? _stageid - FirstCityBase : 0; }

bool IsCityStageID(int32_t _stageid, int32_t _cityid) { return _cityid == 1 && IsOfFirstCity(_stageid); }

int32_t ExtractionCityIDFromStageID(int32_t _stageid) { return _stageid / CitySize; }

// A block covers 1000 ids: 1001000 to 1001999 give block 1001, and 1002000 begins the next one.
int32_t ExtractionSaveBlockIDFromStageID(int32_t _stageid) { return _stageid / BlockSize; }

int32_t StageIDToDisplayID(int32_t _stageid) {
    const DesignTables& tables = GetTables();
    // The default for ids from 3000000 on; the branches below replace it for lower ids.
    Shared<StageDatas> table = tables.mMaterialTourStageDatas;
    if (_stageid < SubQuestCity * CitySize) {
        if (_stageid >= 19000 && _stageid <= 19099) return 0; // repel stages, which have no display id
        // This is the table of the current city, not an entry of mCityStageDatasDict, which
        // GetMaxStage uses.
        table = tables.mCurrentCityStageDatas;
    } else if (_stageid < (SubQuestCity + 1) * CitySize) {
        table = tables.mSubQuestStageDatas;
    }
    const Shared<Stage> stage = table ? table->GetStage(_stageid) : nullptr;
    return stage ? stage->displayid : 0;
}

int32_t DisplayIDToStageID(int32_t _displayid, int32_t _cityId) {
    // Takes the display id as the position in the city. If city 1 has 120 stages, 120 gives
    // 1001120 and 121 gives 0. While the table isn't loaded the maximum is 0, so every number
    // gives 0.
    return _displayid >= 1 && _displayid <= GetMaxStage(_cityId) ? OrderIDToStageID(_cityId, _displayid) : 0;
}

// Uses the default city, so the result is 1 for a stage that exists and 0 otherwise.
int32_t DisplayIDToCityID(int32_t _displayid) { return ExtractionCityIDFromStageID(DisplayIDToStageID(_displayid)); }

int32_t GetMaxStage(int32_t _cityId) {
    const Shared<StageDatas> table = GetTables().mCityStageDatasDict.Get(_cityId);
    return table ? table->stages.Count() : 0;
}

int32_t AddOrderID(int32_t _stageid, int32_t _addorderid) { return _stageid + _addorderid; }

// The integer division clears the last three digits: 1001005 with position 20 becomes 1001020. A
// position of 1000 or more would run into the next block.
int32_t SetOrderID(int32_t _stageid, int32_t _setorderid) { return _stageid / BlockSize * BlockSize + _setorderid; }

int32_t AddCityID(int32_t _stageid, int32_t _addcityid) { return _stageid + _addcityid * BlockSize; }

} // namespace StageIDHelper
