#include "core/Hooks.h"
#include "core/ZUNBridge.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "save/SectionFile.h"

// How the sections come into their files.
namespace Data {

Text UserData::CrushKey(IMPORTANTSAVES section) { return Text(PPKEY_CRUSHFLAG_KEY_HEADER) + EnumName(section); }

void UserData::StoreCrushFlag(IMPORTANTSAVES section) const {
    Preferences::SetInt(CrushKey(section), mCrushFlags[static_cast<size_t>(section)]);
}

bool UserData::Save(IMPORTANTSAVES section, bool force, bool flush) {
    if ((!force && IsCrush()) || GetHooks().IsFriendMode()) return false;
    const SectionFile* file = SectionFile::Find(section);
    const Shared<SaveSection> data = file ? file->Get(*this) : nullptr;
    if (!data) return false;
    try {
        file->Write(*data);
    } catch (const std::exception&) {
        file->LogError();
        return false;
    }
    bool& isCrushed = mCrushFlags[static_cast<size_t>(section)];
    if (isCrushed) {
        isCrushed = false;
        StoreCrushFlag(section);
        if (flush) Preferences::Flush();
    }
    return true;
}

void UserData::SaveAll(bool force) {
    if (!force && IsCrush()) return;
    bool isWhole = true;
    for (const SectionFile& file : SectionFile::All()) isWhole &= Save(file.Section, force, false);
    const bool isFriendMode = GetHooks().IsFriendMode(); // which writes nothing, on purpose
    if (isWhole && !isFriendMode) {
        // Numbers without a section have no saver that could clear a flag stored for them.
        for (const IMPORTANTSAVES section : GetCrushSaves()) {
            mCrushFlags[static_cast<size_t>(section)] = false;
            StoreCrushFlag(section);
        }
    }
    if (isWhole || isFriendMode) {
        mSaveDataExist = true;
        Preferences::SetInt(PPKEY_SAVEEXIST_KEY, 1);
    }
    Preferences::Flush();
}

void UserData::ClearAllSave() {
    DeleteDirectry(Files::Join(ZUNBridge::getDataPath(), SectionFile::Folder), false);
    mSaveDataExist = false;
    Preferences::SetInt(PPKEY_SAVEEXIST_KEY, 0);
}

void UserData::DeleteDirectry(const Text& targetDirectoryPath, bool _delete_me) {
    if (_delete_me) Files::DeleteTree(targetDirectoryPath);
    else Files::EmptyFolder(targetDirectoryPath);
}

} // namespace Data
