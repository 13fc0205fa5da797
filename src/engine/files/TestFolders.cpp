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
constexpr uintmax_t MostOfATest = 256 << 20, Full = 16 << 20; // bytes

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

// Returns the free space in bytes. Some file systems have no limit, and report a size of 0.
uintmax_t FreeIn(const std::filesystem::path& folder) {
    std::error_code missing;
    const std::filesystem::space_info space = std::filesystem::space(folder, missing);
    return missing ? 0 : space.capacity == 0 ? UINTMAX_MAX : space.available;
}

// Returns the folder for the folders of all tests: a memory file system if possible, since waiting for a disk would
// take most of a short test's time. Containers often have a small one, which the tests that run at once would fill.
std::filesystem::path Choose() {
    std::error_code missing;
    const std::filesystem::path memory = "/dev/shm", temporary = std::filesystem::temp_directory_path(missing);
    for (const auto& folder : {memory, temporary}) ClearAway(folder); // earlier tests may have chosen the other one
    const uintmax_t needed = MostOfATest * std::max(1U, std::thread::hardware_concurrency());
    if (FreeIn(memory) >= needed && access(memory.c_str(), W_OK | X_OK) == 0) return memory;
    return std::filesystem::temp_directory_path(); // throws if it is missing
}

const std::filesystem::path& Chosen() {
    static const std::filesystem::path s_Folder = Choose();
    return s_Folder;
}

} // namespace

TestFolders::TestFolders() {
    // A game that can't save would only wait.
    if (const uintmax_t free = FreeIn(Chosen()); free < MostOfATest)
        ThrowError(ErrorKind::Io, Format("Only {0} MB are free in {1}, but a test may need {2}", free >> 20,
                                         Chosen().native(), MostOfATest >> 20));
    std::string path = Chosen() / (std::string(Start) + std::to_string(getpid()) + "-XXXXXX");
    if (!mkdtemp(path.data())) ThrowFileError("make the folder", path);
    m_Home = path;
    Folders::Use(m_Home);
}

TestFolders::~TestFolders() {
    // Several tests that began at once may have filled it.
    if (FreeIn(Chosen()) < Full) Log::Error(Chosen().native() + " is full, so the test may have waited in vain");
    try {
        Files::DeleteTree(m_Home);
    } catch (const Error& error) {
        Log::Error(error.what());
    }
}

} // namespace engine
