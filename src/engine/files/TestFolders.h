#pragma once

#include "engine/values/Text.h"

namespace engine {

// Empty folders for one test, which are deleted afterwards.
class TestFolders {
public:
    TestFolders();
    ~TestFolders();
    TestFolders(const TestFolders&) = delete;
    TestFolders& operator=(const TestFolders&) = delete;

    // For the test's own files.
    const Text& Home() const { return m_Home; }

private:
    Text m_Home;
};

} // namespace engine
