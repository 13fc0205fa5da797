#include "core/Hooks.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/files/Preferences.h"
#include "save/SectionFile.h"

// How the sections come into their files.
namespace Data {
namespace {

// Its file says that the folder of the next save holds all of it.
constexpr std::string_view CompleteMark = "complete";

Text InNextFolder(std::string_view file) {
    return Files::Join(Files::Join(ZUNBridge::getDataPath(), SectionFile::NextFolder), file);
}

} // namespace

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

bool UserData::SaveAll(bool force) {
    if (!force && IsCrush()) return false;
    const bool isFriendMode = GetHooks().IsFriendMode(); // which writes nothing, on purpose
    bool isWhole = !isFriendMode;
    if (force && isWhole) isWhole = ReplaceSave();
    else
        for (const SectionFile& file : SectionFile::All()) isWhole &= Save(file.Section, false, false);
    if (isWhole || isFriendMode) {
        mSaveDataExist = true;
        Preferences::SetInt(PPKEY_SAVEEXIST_KEY, 1);
    }
    Preferences::Flush();
    return isWhole;
}

bool UserData::ReplaceSave() {
    try {
        if (Files::Exists(InNextFolder(CompleteMark))) Files::Delete(InNextFolder(CompleteMark));
        for (const SectionFile& file : SectionFile::All()) file.Write(*file.Get(*this), SectionFile::NextFolder);
        Files::Write(InNextFolder(CompleteMark), "");
        FinishReplacing();
    } catch (const std::exception&) {
        Log::Error(DescribeError(std::current_exception()));
        return false;
    }
    mCrushFlags = {};
    return true;
}

// Load goes on here when the process has ended meanwhile.
void UserData::FinishReplacing() {
    if (!Files::Exists(InNextFolder(CompleteMark))) return;
    Files::MakeFolder(Files::Join(ZUNBridge::getDataPath(), SectionFile::Folder));
    for (const SectionFile& file : SectionFile::All()) {
        const Text next = InNextFolder(file.File);
        if (Files::Exists(next))
            Files::Move(next, Files::Join(Files::Join(ZUNBridge::getDataPath(), SectionFile::Folder), file.File));
    }
    for (size_t i = 0; i < size_t(IMPORTANTSAVES::LENGTH); ++i) Preferences::Delete(CrushKey(IMPORTANTSAVES(i)));
    Preferences::SetInt(PPKEY_SAVEEXIST_KEY, 1);
    Preferences::Flush();
    Files::Delete(InNextFolder(CompleteMark));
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
