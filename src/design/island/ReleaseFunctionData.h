#pragma once

#include "design/DesignTable.h"

// What opens the features of the game.
struct ReleaseFunctionData : DesignTable<ReleaseFunctionData> {
    struct FunctionData {
        ENUM(ReleaseType, int32_t, Island, Stage);

        int32_t id = 0;          // a FunctionReleaseManager::eFunction
        int32_t releasetype = 0; // a ReleaseType
        Text param1;             // the step of the island's progress that must be passed
        int32_t param2 = 0;      // the display id of the stage that must be reached
        DESCRIBED(FunctionData);
    };

    int32_t version = 0;
    List<Shared<FunctionData>> functionlist;

    // Made by Initialize.
    Dict<int32_t, Shared<FunctionData>> FunctionReleaseIdDict = Dict<int32_t, Shared<FunctionData>>::Empty();
    Dict<int32_t, List<Shared<FunctionData>>> FunctionReleaseTypeDict =
        Dict<int32_t, List<Shared<FunctionData>>>::Empty();

    void Initialize();
    // None for a feature without a row, which never opens.
    Shared<FunctionData> GetFunctionData_Id(int32_t id) const;
    Shared<FunctionData> GetFunctionData_Type_Id(int32_t releasetype, int32_t id) const;
    DESCRIBED(ReleaseFunctionData);
};
