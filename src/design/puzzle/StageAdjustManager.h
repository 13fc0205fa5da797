#pragma once

#include "core/SceneSingleton.h"
#include "design/puzzle/StageAdjustData.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"

// Downloads the changed numbers of moves, and keeps a copy and a backup on the device:
//     manager->RequestGetStageAdjust();
//     co_await Until([=] { return !manager->IsRequesting; });
//     manager->LoadLatest();
class StageAdjustManager : public SceneSingleton<StageAdjustManager> {
public:
    ENUM(LoadType, int32_t, JSON, BINARY_UNENCRYPTED, BINARY_ENCRYPTED);
    static constexpr std::string_view StageAdjustFileName = "move_adjust", ExtendJson = ".json", ExtendByte = ".byte",
                                      StageAdjustDir = "/StageAdjust/", StageAdjustBackupDir = "/StageAdjustBackup/";

    Shared<::StageAdjustData> StageAdjustData = New<::StageAdjustData>(); // empty until a table has been loaded
    bool IsRequesting = false;

    // Throws if the folder for the copy can't be created.
    void RequestGetStageAdjust();
    // Loads the copy on the device, or its backup if that fails. Returns false if neither can be loaded; then the
    // current table remains.
    bool LoadLatest();

    // Saves a table. If the folder is empty, uses that of the copy on the device. If the file name is empty, uses that
    // of the current version.
    bool Save(const ::StageAdjustData& table, const Text& folder, const Text& fileName, LoadType loadType);
    // Loads a table and makes it the current one. Returns null on failure; then the current table remains.
    Shared<::StageAdjustData> Load(const Text& folder, const Text& fileName, LoadType loadType);

    static Text GetStageAdjustVersion(); // such as "_v7"; empty if the server hasn't sent a version
    Shared<::StageAdjustData::AdjustData> GetStageAdjustData(int32_t stageId) const {
        return StageAdjustData->AdjustDataDict.Get(stageId);
    }

private:
    static Text PathOf(const Text& folder, const Text& fileName, LoadType loadType);
    Task<> Download();
    DESCRIBED(StageAdjustManager);
};
