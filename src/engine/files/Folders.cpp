/*
 * Decides where a run keeps its files, and deletes them in a way that survives a crash. Use must
 * come first, since it sets the home from which KeepBelow derives the paths that the getters
 * return. DeleteAll redirects those paths to a separate folder before it deletes the old files;
 * FinishDeleting repeats the deletion, removes that folder and points the paths back.
 */
#include "engine/files/Folders.h"

#include "engine/files/Files.h"

#include <sys/stat.h>

#include <cstdlib>
#include <filesystem>

namespace engine::Folders {
namespace {

Text s_Home, s_Data, s_Temporary, s_Device, s_Pictures, s_Package;

// Everything written after a deletion goes to this folder. As long as it exists, the deletion isn't finished.
constexpr std::string_view Deleted = "deleted";

// The lock files that ensure that only one instance runs.
bool IsOfRun(const Text& name) { return name == "running" || name == "links"; }

void DeleteFiles() {
    for (const char* folder : {"data", "temporary"}) Files::DeleteTree(Files::Join(s_Home, folder));
    // This folder is emptied file by file instead of as a tree, because the lock files in it must
    // stay.
    for (const Text& file : Files::FindFiles(Files::Join(s_Home, "device")))
        if (!IsOfRun(Files::NameOf(file))) Files::Delete(file);
}

const Text& Known(const Text& folder) {
    if (folder.IsAbsent()) ThrowError(ErrorKind::State, "the folders of this run are not set yet");
    return folder;
}

Text FindPackage() {
    std::error_code error;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", error);
    // A program /opt/game/bin/run tries /opt/game/bin/content, /opt/game/content, /opt/content and
    // /content. If the link can't be read, the path is empty and equals its root, so the loop is
    // skipped and the error follows.
    for (std::filesystem::path folder = program; folder != folder.root_path();) {
        folder = folder.parent_path();
        if (std::filesystem::is_directory(folder / "content", error)) return (folder / "content").native();
    }
    ThrowError(ErrorKind::Io, "no folder \"content\" beside or above " + program.native());
}

} // namespace

// The reference is to the static itself, so its text changes with DeleteAll and FinishDeleting.
// Copy it to keep a path.
const Text& Data() { return Known(s_Data); }
const Text& Temporary() { return Known(s_Temporary); }
const Text& Device() { return Known(s_Device); }
const Text& Pictures() { return Known(s_Pictures); }

const Text& Package() {
    static const Text found = FindPackage();
    return s_Package.IsAbsent() ? found : s_Package;
}

Text HomeOf(std::string_view application) {
    // A relative path is ignored, and HOME decides.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return Files::Join(data, application);
    const char* home = std::getenv("HOME");
    if (!home || *home != '/') ThrowError(ErrorKind::State, "neither HOME nor XDG_DATA_HOME names a folder");
    return Files::Join(Files::Join(home, ".local/share"), application);
}

static void KeepBelow(const Text& home) {
    s_Data = Files::Join(home, "data");
    s_Temporary = Files::Join(home, "temporary");
    s_Device = Files::Join(home, "device");
    // Uses s_Home instead of the parameter, so that screenshots stay in place during a deletion.
    s_Pictures = Files::Join(s_Home, "pictures");
    for (const Text& folder : {s_Data, s_Temporary, s_Device, s_Pictures}) Files::MakeFolder(folder);
}

void Use(std::string_view home) {
    s_Home = home;
    Files::MakeFolder(home);
    chmod(s_Home.Str().c_str(), 0700); // saves and log-in data are private
    KeepBelow(s_Home);
}

void DeleteAll() {
    // Must come first: it creates the folder that marks the deletion as unfinished, and moves new
    // writes out of the way of DeleteFiles.
    KeepBelow(Files::Join(s_Home, Deleted));
    DeleteFiles();
}

void FinishDeleting() {
    const Text rest = Files::Join(s_Home, Deleted);
    if (!Files::FolderExists(rest)) return;
    DeleteFiles();
    // Deleted last, so that a crash before this point makes the next call start over.
    Files::DeleteTree(rest);
    KeepBelow(s_Home);
}

void UsePackage(std::string_view package) { s_Package = package; }

} // namespace engine::Folders
