#include "engine/files/TestFolders.h"

#include "engine/files/FileError.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"

#include <unistd.h>
#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <filesystem>

namespace engine {

namespace {

// The prefix of the folders' names, followed by the process id. No other program uses it.
constexpr std::string_view Start = "tavro-test-";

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

} // namespace

TestFolders::TestFolders() {
    // Uses a memory file system if there is one: waiting for a disk would take most of a short test's time.
    const std::filesystem::path memory = "/dev/shm";
    std::error_code missing;
    const bool hasMemory = std::filesystem::is_directory(memory, missing);
    const std::filesystem::path folder = hasMemory ? memory : std::filesystem::temp_directory_path();
    [[maybe_unused]] static const bool s_IsClear = (ClearAway(folder), true);
    std::string path = folder / (std::string(Start) + std::to_string(getpid()) + "-XXXXXX");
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
