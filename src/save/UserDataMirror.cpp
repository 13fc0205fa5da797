#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "save/SectionFile.h"

// The copy of the save folder.
namespace Data {

void UserData::MirrorSave() {
    if (IsCrush()) return;
    try {
        const Text mirror = Files::Join(ZUNBridge::getDataPath(), SectionFile::MirrorFolder);
        Files::MakeFolder(mirror);
        // File by file, so that the mirror is never without a section that it had.
        List<Text> copies = List<Text>::Empty();
        for (const Text& file : Files::FindFiles(Files::Join(ZUNBridge::getDataPath(), SectionFile::Folder))) {
            copies.Add(Files::Join(mirror, Files::NameOf(file)));
            Files::Copy(file, copies.Last());
        }
        for (const Text& file : Files::FindFiles(mirror))
            if (!copies.Contains(file)) Files::Delete(file);
    } catch (const std::exception&) {
        Log::Error(DescribeError(std::current_exception()));
    }
}

Shared<SaveSection> UserData::LoadMirror(IMPORTANTSAVES section) const {
    const SectionFile* file = SectionFile::Find(section);
    try {
        return file ? file->Read(SectionFile::MirrorFolder) : nullptr;
    } catch (const std::exception&) {
        return nullptr; // the caller goes on with what the server has
    }
}

} // namespace Data
