#include "engine/files/TestFolders.h"

#include "engine/files/FileError.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"

#include <cstdlib>
#include <filesystem>

namespace engine {

TestFolders::TestFolders() {
    std::string path = (std::filesystem::temp_directory_path() / "test-XXXXXX").native();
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
