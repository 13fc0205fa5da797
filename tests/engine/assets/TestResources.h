/*
 * Points the package folder at a temporary one while the object lives and then restores the
 * previous folder, so tests can add resource files of their own.
 */
#pragma once

#include "engine/files/Files.h"
#include "engine/files/Folders.h"

namespace engine {

// Replaces the program's built-in resources during a test.
class TestResources {
public:
    TestResources() { Folders::UsePackage(m_Package); }
    ~TestResources() { Folders::UsePackage(m_Before); }

    void Add(std::string_view name, ByteView content) const {
        const Text file = Files::Join(m_Package + "/resources", name);
        Files::MakeFolder(Files::FolderOf(file));
        Files::Write(file, content);
    }

private:
    // Read before the constructor's body replaces it.
    Text m_Before = Folders::Package();
    Text m_Package = Folders::Temporary() + "/package";
};

} // namespace engine
