#include "engine/files/TestFolders.h"

#include "engine/files/FileError.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

#include <unistd.h>
#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <thread>

namespace engine {

namespace {

// The prefix of the folders' names, followed by the process id. No other program uses it.
constexpr std::string_view Start = "tavro-test-";
constexpr uintmax_t MostOfATest = 256 << 20; // bytes

// Deletes the folders of tests that were killed, which would fill the memory over time.
void ClearAway(const std::filesystem::path& folder) {
    std::error_code gone;
    for (const auto& entry : std::filesystem::directory_iterator(folder, gone)) {
        const std::string name = entry.path().filename().native();
        if (!name.starts_with(Start)) continue;
        const pid_t process = std::atoi(name.c_str() + Start.size());
        if (process > 0 && kill(process, 0) != 0 && errno == ESRCH) std::filesystem::remove_all(entry, gone);
    }
}

// Returns the folder for the folders of all tests: a memory file system if possible, since waiting for a disk would
// take most of a short test's time. Containers often have a small one, which the tests that run at once would fill.
std::filesystem::path Choose() {
    const std::filesystem::path memory = "/dev/shm";
    ClearAway(memory);
    std::error_code missing;
    const std::filesystem::space_info space = std::filesystem::space(memory, missing);
    const uintmax_t needed = MostOfATest * std::max(1U, std::thread::hardware_concurrency());
    if (!missing && space.available >= needed && access(memory.c_str(), W_OK | X_OK) == 0) return memory;
    const std::filesystem::path temporary = std::filesystem::temp_directory_path();
    ClearAway(temporary);
    return temporary;
}

} // namespace

TestFolders::TestFolders() {
    static const std::filesystem::path s_Folder = Choose();
    // A game that can't save would only wait.
    if (const uintmax_t free = std::filesystem::space(s_Folder).available; free < MostOfATest)
        ThrowError(ErrorKind::Io, Format("Only {0} MB are free in {1}, but a test may need {2}", free >> 20,
                                         s_Folder.native(), MostOfATest >> 20));
    std::string path = s_Folder / (std::string(Start) + std::to_string(getpid()) + "-XXXXXX");
    if (!mkdtemp(path.data())) ThrowFileError("make the folder", path);
    m_Home = path;
    Folders::Use(m_Home);
}

TestFolders::~TestFolders() {
    try {
        Files::DeleteTree(m_Home);
    } catch (const Error& error) {
        Log::Error(error.what());
    }
}

} // namespace engine
