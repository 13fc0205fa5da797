#include "assets/DownloadedBundles.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"

// Deletes downloads of older versions, which a new version of the game can't use.
namespace Data::User {
namespace {

// The last version with incompatible downloads.
constexpr int32_t LastVersionWithOldDownloads = 2229;

bool IsFont(const Text& path) { return path.Contains("font"); }

void DeleteAllButFonts(const Text& folder) {
    for (const Text& file : Files::FindFiles(folder))
        if (!IsFont(Files::NameOf(file))) Files::Delete(file);
    for (const Text& below : Files::FindFolders(folder))
        if (!IsFont(Files::NameOf(below))) DeleteAllButFonts(below);
}

} // namespace

void ActiionLogSaves::AfterLoad() {
    if (version >= Define::Common::Ver) return;
    UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::ForceDownloadAfterVersionUp);
    UserData::Instance()->SavePlayerData();

    const Text downloads = Files::Join(ZUNBridge::getDataPath(), "aa/Google");
    Files::EmptyFolder(Files::Join(downloads, "Local"));
    if (version > LastVersionWithOldDownloads) return;
    // Updates the list first, so that it never contains deleted files.
    DownloadedBundles bundles = DownloadedBundles::Read();
    if (bundles.RemoveBundles([](const Text& name) { return !IsFont(name); })) bundles.Write();
    const Text remote = Files::Join(downloads, "Remote");
    if (Files::FolderExists(remote)) DeleteAllButFonts(remote);
}

} // namespace Data::User
