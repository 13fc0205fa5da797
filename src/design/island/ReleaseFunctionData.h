#pragma once

#include "design/DesignTable.h"

// The conditions that unlock the game's features.
struct ReleaseFunctionData : DesignTable<ReleaseFunctionData> {
    struct FunctionData {
        ENUM(ReleaseType, int32_t, Island, Stage);

        int32_t id = 0;          // a FunctionReleaseManager::eFunction
        int32_t releasetype = 0; // a ReleaseType
        Text param1;             // step of the island's progress that must be completed
        int32_t param2 = 0;      // display id of the stage that must be reached
        DESCRIBED(FunctionData);
    };

    int32_t version = 0;
    List<Shared<FunctionData>> functionlist;

    // Made by Initialize.
    Dict<int32_t, Shared<FunctionData>> FunctionReleaseIdDict = Dict<int32_t, Shared<FunctionData>>::Empty();
    Dict<int32_t, List<Shared<FunctionData>>> FunctionReleaseTypeDict =
        Dict<int32_t, List<Shared<FunctionData>>>::Empty();

    void Initialize();
    // Returns null for a feature without a row, which is never unlocked.
    Shared<FunctionData> GetFunctionData_Id(int32_t id) const;
    Shared<FunctionData> GetFunctionData_Type_Id(int32_t releasetype, int32_t id) const;
    DESCRIBED(ReleaseFunctionData);
};
