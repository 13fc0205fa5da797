#include "analytics/SessionLogs.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Device.h"
#include "save/SectionFile.h"
#include "save/player/Player.h"

// Loads the sections from their files.
namespace Data {
namespace {

using Id = UserData::IMPORTANTSAVES;

// Up to this version there were no files for missions and cat power.
constexpr int32_t LastVersionWithoutMissions = 2099;
constexpr bool CameAfterThat(Id section) { return section == Id::MISSION || section == Id::RIREPOWER; }

bool IsOf(ErrorKind kind, const std::exception_ptr& thrown) {
    try {
        std::rethrow_exception(thrown);
    } catch (const Error& error) {
        return error.Kind() == kind;
    } catch (...) {
        return false;
    }
}

} // namespace

void UserData::Load(bool new_user) {
    mSaveDataExist = Preferences::GetInt(PPKEY_SAVEEXIST_KEY) > 0;
    const bool isNew = !mSaveDataExist || new_user;
    const bool isOld = !isNew && IsFromOldVersion();

    // Ignores the marks of an earlier start, since the files may be readable now.
    mCrushFlags = {};
    mIsUnreadable = false;
    for (const SectionFile& file : SectionFile::All())
        LoadSection(file, isNew || (isOld && CameAfterThat(file.Section)));
    mIsDeleted = false;
    // If a section is lost, all others are reset, too, because sections of different ages would contradict each other.
    if (IsCrush()) {
        for (const SectionFile& file : SectionFile::All()) file.Set(*this, file.Make());
    } else {
        for (const SectionFile& file : SectionFile::All()) FinishLoading(file);
        KeepInstallation();
    }

    for (const Id section : GetCrushSaves()) ActionLog::Send_data_corruption({.type = section}, false);
    ActionLog::SendStack();
    for (size_t i = 0; i < mCrushFlags.size(); ++i) StoreCrushFlag(static_cast<Id>(i));
    Preferences::Flush();
    m_OnLoadFinished.Next();
}

bool UserData::IsFromOldVersion() const {
    try {
        return SectionFile::Find(Id::PLAYER)->Read()->version <= LastVersionWithoutMissions;
    } catch (const std::exception&) {
        return false; // reported when the section is loaded
    }
}

void UserData::LoadSection(const SectionFile& file, bool mayBeMissing) {
    try {
        file.Set(*this, file.Read());
    } catch (const std::exception&) {
        file.Set(*this, file.Make());
        const Text path = Files::Join(Files::Join(ZUNBridge::getDataPath(), SaveFiles::Folder), file.File);
        const bool isUnreadable = IsOf(ErrorKind::Io, std::current_exception()) && !Files::IsMissing(path);
        if (mayBeMissing && !isUnreadable) return;
        mIsUnreadable |= isUnreadable;
        mCrushFlags[static_cast<size_t>(file.Section)] = true;
        file.LogError();
    }
}

// Stores the id of the installation, by which the server knows the player. Its file may be missing if the save was
// moved or restored.
void UserData::KeepInstallation() {
    if (m_HadInstallation || mPlayer->Uuid.IsEmpty()) return;
    try {
        Device::Get().SetInstallationId(mPlayer->Uuid);
        m_HadInstallation = true;
    } catch (const std::exception&) {
        Log::Error(DescribeError(std::current_exception()));
    }
}

void UserData::FinishLoading(const SectionFile& file) {
    try {
        file.Get(*this)->AfterLoad();
    } catch (const std::exception&) {
        file.LogError();
    }
}

Shared<SaveSection> UserData::LoadMirror(IMPORTANTSAVES section) const {
    const SectionFile* file = SectionFile::Find(section);
    try {
        return file ? file->Read(SaveFiles::MirrorFolder) : nullptr;
    } catch (const std::exception&) {
        return nullptr; // the caller uses the server's data instead
    }
}

} // namespace Data
