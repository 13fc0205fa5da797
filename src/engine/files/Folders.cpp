#include "engine/files/Folders.h"

#include "engine/files/Files.h"

#include <sys/stat.h>

#include <cstdlib>
#include <filesystem>

namespace engine::Folders {
namespace {

Text s_Data, s_Temporary, s_Device, s_Pictures, s_Package;

const Text& Known(const Text& folder) {
    if (folder.IsAbsent()) ThrowError(ErrorKind::State, "the folders of this run are not set yet");
    return folder;
}

Text FindPackage() {
    std::error_code error;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", error);
    for (std::filesystem::path folder = program; folder != folder.root_path();) {
        folder = folder.parent_path();
        if (std::filesystem::is_directory(folder / "content", error)) return (folder / "content").native();
    }
    ThrowError(ErrorKind::Io, "no folder \"content\" beside or above " + program.native());
}

} // namespace

const Text& Data() { return Known(s_Data); }
const Text& Temporary() { return Known(s_Temporary); }
const Text& Device() { return Known(s_Device); }
const Text& Pictures() { return Known(s_Pictures); }

const Text& Package() {
    static const Text found = FindPackage();
    return s_Package.IsAbsent() ? found : s_Package;
}

Text HomeOf(std::string_view application) {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return Files::Join(data, application);
    const char* home = std::getenv("HOME");
    if (!home || *home != '/') ThrowError(ErrorKind::State, "neither HOME nor XDG_DATA_HOME names a folder");
    return Files::Join(Files::Join(home, ".local/share"), application);
}

void Use(std::string_view home) {
    s_Data = Files::Join(home, "data");
    s_Temporary = Files::Join(home, "temporary");
    s_Device = Files::Join(home, "device");
    s_Pictures = Files::Join(home, "pictures");
    Files::MakeFolder(home);
    chmod(Text(home).Str().c_str(), 0700); // saves and log-in data are nobody else's business
    for (const Text& folder : {s_Data, s_Temporary, s_Device, s_Pictures}) Files::MakeFolder(folder);
}

void UsePackage(std::string_view package) { s_Package = package; }

} // namespace engine::Folders
