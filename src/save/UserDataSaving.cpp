#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/files/Preferences.h"
#include "engine/frame/FrameLoop.h"
#include "engine/platform/Device.h"
#include "save/SectionFile.h"
#include "social/FriendManager.h"

// Writes the sections to their files.
namespace Data {

Text UserData::CrushKey(IMPORTANTSAVES section) { return Text(PPKEY_CRUSHFLAG_KEY_HEADER) + EnumName(section); }

void UserData::StoreCrushFlag(IMPORTANTSAVES section) const {
    Preferences::SetInt(CrushKey(section), mCrushFlags[static_cast<size_t>(section)]);
}

bool UserData::Write(const List<const SectionFile*>& sections, bool isAll) {
    List<SaveFiles::File> files;
    for (const SectionFile* file : sections) {
        try {
            files.Add(file->Store(*file->Get(*this)));
        } catch (const std::exception&) {
            file->LogError();
            return false;
        }
    }
    try {
        // While the game ran, the player has copied the save of another computer here, which may be newer.
        if (Device::Get().IsInstallationCopied()) return false;
        if (isAll && m_Along) files.Add(m_Along());
        SaveFiles::Write(files);
        if (isAll) m_Along = nullptr;
        mIsWriteFailing = false;
    } catch (const std::exception&) {
        Log::Error("The save: " + DescribeError(std::current_exception()));
        mIsWriteFailing = true;
    }
    return !mIsWriteFailing;
}

bool UserData::IsSealed() const { return mIsDeleted || FriendManager::IsVisiting(); }

bool UserData::Save(IMPORTANTSAVES section, bool force, bool flush) {
    if ((!force && IsCrush()) || IsSealed()) return false;
    if (m_Together > 0) return true;
    const SectionFile* file = SectionFile::Find(section);
    if (!file || !file->Get(*this) || !Write({file})) return false;
    bool& isCrushed = mCrushFlags[static_cast<size_t>(section)];
    if (isCrushed) {
        isCrushed = false;
        StoreCrushFlag(section);
        if (flush) Preferences::Flush();
    }
    return true;
}

void UserData::SaveActionLogs() {
    if (FrameLoop::IsPaused()) SaveActionLog(); // this may be the last frame
    else m_AreLogsDue = true;
}

static void SaveDueLogs() {
    if (!UserData::IsDisposed()) UserData::Instance()->SaveDueLogs();
}
static const FrameHook s_SaveLogs(FrameStep::EndOfFrame, &SaveDueLogs, 20);

void UserData::SaveDueLogs() {
    if (std::exchange(m_AreLogsDue, false)) SaveActionLog();
}

bool UserData::SaveAll(bool force) {
    if ((!force && IsCrush()) || mIsDeleted) return false; // otherwise the next start would not notice it
    const bool isSealed = IsSealed();
    const bool wasMarked = mSaveDataExist && !IsCrush();
    if (!isSealed) {
        List<const SectionFile*> sections;
        for (const SectionFile& file : SectionFile::All())
            if (file.Get(*this)) sections.Add(&file);
        const bool isWhole = sections.Count() == std::ssize(SectionFile::All()); // false before the first Load
        if (!Write(sections, true) || !isWhole) return false;
        m_AreLogsDue = false;
        mCrushFlags = {};
        for (size_t i = 0; i < mCrushFlags.size(); ++i) StoreCrushFlag(static_cast<IMPORTANTSAVES>(i));
    }
    mSaveDataExist = true;
    Preferences::SetInt(PPKEY_SAVEEXIST_KEY, 1);
    // Only if necessary, since it waits for the disk, and there may be other changes to write.
    if (!wasMarked) Preferences::Flush();
    return !isSealed;
}

UserData::Together::~Together() {
    const Shared<UserData> data = UserData::Instance();
    if (--data->m_Together == 0) data->SaveAll();
}

void UserData::MirrorSave() {
    if (!IsCrush()) SaveFiles::Mirror();
}

void UserData::SetAside() {
    try {
        SaveFiles::Keep();
        ClearAllSave();
    } catch (const std::exception&) {
        // The old save then stays where it is, and the player continues with it.
        Log::Error("The old save: " + DescribeError(std::current_exception()));
    }
    Load(true);
}

void UserData::ClearAllSave() {
    SaveFiles::Clear();
    mSaveDataExist = false;
    Preferences::SetInt(PPKEY_SAVEEXIST_KEY, 0);
}

void UserData::DeleteDirectry(const Text& targetDirectoryPath, bool _delete_me) {
    if (_delete_me) Files::DeleteTree(targetDirectoryPath);
    else Files::EmptyFolder(targetDirectoryPath);
}

} // namespace Data
