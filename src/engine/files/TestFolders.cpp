#include "engine/files/TestFolders.h"

#include "engine/files/FileError.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"

#include <cstdlib>
#include <filesystem>

namespace engine {

TestFolders::TestFolders() {
    // In memory where that exists: waiting for a disk would take most of a short test's time.
    const std::filesystem::path memory = "/dev/shm";
    std::error_code missing;
    const bool hasMemory = std::filesystem::is_directory(memory, missing);
    std::string path = ((hasMemory ? memory : std::filesystem::temp_directory_path()) / "test-XXXXXX").native();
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
