#pragma once

#include "engine/values/Text.h"

namespace engine {

// New and empty folders of the run for one test, deleted with everything in them afterwards.
class TestFolders {
public:
    TestFolders();
    ~TestFolders();
    TestFolders(const TestFolders&) = delete;
    TestFolders& operator=(const TestFolders&) = delete;

    // For files of the test itself.
    const Text& Home() const { return m_Home; }

private:
    Text m_Home;
};

} // namespace engine
