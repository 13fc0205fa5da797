#pragma once

#include "core/SceneSingleton.h"
#include "design/puzzle/StageAdjustData.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"

// Fetches the changes to the moves of stages and keeps them on the device, together with a backup:
//     manager->RequestGetStageAdjust();
//     co_await Until([=] { return !manager->IsRequesting; });
//     manager->LoadLatest();
class StageAdjustManager : public SceneSingleton<StageAdjustManager> {
public:
    ENUM(LoadType, int32_t, JSON, BINARY_UNENCRYPTED, BINARY_ENCRYPTED);
    static constexpr std::string_view StageAdjustFileName = "move_adjust", ExtendJson = ".json", ExtendByte = ".byte",
                                      StageAdjustDir = "/StageAdjust/", StageAdjustBackupDir = "/StageAdjustBackup/";

    Shared<::StageAdjustData> StageAdjustData = New<::StageAdjustData>(); // empty until some were loaded
    bool IsRequesting = false;

    // Throws when the folder for the copy can't be made.
    void RequestGetStageAdjust();
    // The copy on the device, or else its backup. False when there is neither; the table stays then.
    bool LoadLatest();

    // An empty folder is that of the copy on the device, an empty name that of the current version.
    bool Save(const ::StageAdjustData& table, const Text& folder, const Text& fileName, LoadType loadType);
    // Takes the table over, or gives none and keeps the one before.
    Shared<::StageAdjustData> Load(const Text& folder, const Text& fileName, LoadType loadType);

    static Text GetStageAdjustVersion(); // "_v7"; empty while the server has not told it
    Shared<::StageAdjustData::AdjustData> GetStageAdjustData(int32_t stageId) const {
        return StageAdjustData->AdjustDataDict.Get(stageId);
    }

private:
    static Text PathOf(const Text& folder, const Text& fileName, LoadType loadType);
    Task<> Download();
    DESCRIBED(StageAdjustManager);
};
