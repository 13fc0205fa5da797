/*
 * Fetches the table of changed move counts as JSON, stores it encrypted on the device and loads it
 * from there. A request first copies the present folder to the backup, then Download saves the
 * response over the main copy without making it current. Only Load replaces the current table, so
 * callers wait until IsRequesting is false and then call LoadLatest, which falls back to the
 * backup. File names contain the version from the settings, which keeps the tables of different
 * versions apart.
 */
#include "design/puzzle/StageAdjustManager.h"

#include "assets/Fetch.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "core/files/CryptUtils.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

COMPONENT(StageAdjustManager);

namespace {

Text InData(std::string_view folder) { return ZUNBridge::getDataPath() + folder; }

// Doesn't remove files that are already in the target, so the caller deletes the old backup first.
void CopyFolder(const Text& from, const Text& to) {
    Files::MakeFolder(to);
    for (const Text& file : Files::FindFiles(from)) Files::Copy(file, Files::Join(to, Files::NameOf(file)));
}

} // namespace

Text StageAdjustManager::GetStageAdjustVersion() {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    return settings ? Format("_v{0}", settings->moveAdjustVersion) : Text("");
}

Text StageAdjustManager::PathOf(const Text& folder, const Text& fileName, LoadType loadType) {
    // Only the default name gets the version: with version 7 and a binary type it becomes
    // move_adjust_v7.byte. The extension is added to a given name too, so pass names without one.
    const Text name = fileName.IsEmpty() ? StageAdjustFileName + GetStageAdjustVersion() : fileName;
    return Files::Join(folder.IsEmpty() ? InData(StageAdjustDir) : folder, name) +
           (loadType == LoadType::JSON ? ExtendJson : ExtendByte);
}

void StageAdjustManager::RequestGetStageAdjust() {
    const Text folder = InData(StageAdjustDir), backup = InData(StageAdjustBackupDir);
    Files::MakeFolder(folder);
    // The backup must be made before the download starts, since that may overwrite the copy. A
    // failure here is only logged, and the download goes ahead.
    try {
        Files::DeleteTree(backup);
        CopyFolder(folder, backup);
    } catch (const std::exception& error) {
        Log::Warning(Format("No backup of the changes to stages: {0}", error.what()));
    }
    // Set before the task starts, so that a caller who checks it right after this method doesn't
    // take the request for finished.
    IsRequesting = true;
    StartTask(this, Download());
}

Task<> StageAdjustManager::Download() {
    constexpr double LongestSilence = 8; // seconds; short, since the title waits for the response
    // Taken once, before the wait, so that the file is saved under the version that was requested
    // even if the settings change meanwhile.
    const Text name = StageAdjustFileName + GetStageAdjustVersion();
    const auto request =
        New<WebRequest>(WebMethod::Get, Define::Common::RESOURCE_DL_BASE_URL() + StageAdjustDir + name + ExtendJson);
    request->ConnectTimeout = request->Standstill = LongestSilence;
    co_await Fetch(request);
    if (HasSucceeded(*request)) {
        // An exception that left the task here would skip the reset of IsRequesting below, and the
        // caller would wait forever.
        try {
            const auto table = Json::Read<::StageAdjustData>(request->Answer()->BodyText().View());
            Save(table, "", name, LoadType::BINARY_ENCRYPTED);
        } catch (const std::exception& error) {
            Log::Warning(Format("The server's changes to stages are unreadable: {0}", error.what()));
        }
    }
    // Also reached when the request failed, so false means only that the attempt has ended.
    // LoadLatest then shows whether there is a table to use.
    IsRequesting = false;
}

bool StageAdjustManager::LoadLatest() {
    // The backup is looked up under the same versioned name, so it helps only if it was made with
    // a file of the current version.
    return Load("", "", LoadType::BINARY_ENCRYPTED) ||
           Load(InData(StageAdjustBackupDir), "", LoadType::BINARY_ENCRYPTED);
}

bool StageAdjustManager::Save(const ::StageAdjustData& table, const Text& folder, const Text& fileName,
                              LoadType loadType) {
    const Text path = PathOf(folder, fileName, loadType);
    try {
        if (loadType == LoadType::JSON) {
            Files::Write(path, Json::Write(table).View());
        } else {
            const Bytes packed = ::StageAdjustData::Serialize(table);
            Files::Write(path, loadType == LoadType::BINARY_ENCRYPTED ? CryptUtils::EncryptRJ128(packed) : packed);
        }
        return true;
    } catch (const std::exception& error) {
        Log::Warning(Format("Can't save the changes to stages: {0}", error.what()));
        return false;
    }
}

Shared<::StageAdjustData> StageAdjustManager::Load(const Text& folder, const Text& fileName, LoadType loadType) {
    const Text path = PathOf(folder, fileName, loadType);
    // A missing file is no error and isn't logged, unlike one that can't be read.
    if (!Files::Exists(path)) return nullptr;
    try {
        // Within the class, StageAdjustData is the member with the current table, so the type
        // needs the leading colons.
        Shared<::StageAdjustData> table;
        if (loadType == LoadType::JSON) {
            table = New<::StageAdjustData>(Json::Read<::StageAdjustData>(Files::ReadText(path).View()));
        } else {
            const Bytes stored = Files::Read(path);
            table = ::StageAdjustData::Deserialize(
                loadType == LoadType::BINARY_ENCRYPTED ? CryptUtils::DecryptRJ128(stored) : stored);
        }
        // Init must come before the assignment, because GetStageAdjustData searches the index that
        // it builds. As the member is assigned last, an exception in any earlier step leaves the
        // current table in place.
        table->Init();
        return StageAdjustData = table;
    } catch (const std::exception& error) {
        Log::Warning(Format("Can't read the changes to stages: {0}: {1}", path, error.what()));
        return nullptr;
    }
}
