#include "core/Hooks.h"
#include "engine/files/Log.h"
#include "engine/files/Preferences.h"
#include "save/SectionFile.h"

// How the sections come back from their files.
namespace Data {
namespace {

using Id = UserData::IMPORTANTSAVES;

// Up to this version there were no files of missions and cat power.
constexpr int32_t LastVersionWithoutMissions = 2099;
constexpr bool CameAfterThat(Id section) { return section == Id::MISSION || section == Id::RIREPOWER; }

} // namespace

void UserData::Load(bool new_user) {
    try {
        FinishReplacing();
    } catch (const std::exception&) {
        Log::Error(DescribeError(std::current_exception()));
    }
    mSaveDataExist = Preferences::GetInt(PPKEY_SAVEEXIST_KEY) > 0;
    const bool isNew = !mSaveDataExist || new_user;
    const bool isOld = !isNew && IsFromOldVersion();

    bool wasCrushed = false;
    for (size_t i = 0; i < mCrushFlags.size(); ++i) {
        const Text key = CrushKey(static_cast<Id>(i));
        if (isNew || (isOld && CameAfterThat(static_cast<Id>(i)))) Preferences::Delete(key);
        if (Preferences::GetInt(key) <= 0) continue;
        mCrushFlags[i] = true;
        wasCrushed = true;
    }

    if (!wasCrushed)
        for (const SectionFile& file : SectionFile::All())
            LoadSection(file, isNew || (isOld && CameAfterThat(file.Section)));
    // Sections of different ages would contradict each other, so one that is lost takes all others with it.
    if (IsCrush()) {
        for (const SectionFile& file : SectionFile::All()) file.Set(*this, file.Make());
    } else {
        for (const SectionFile& file : SectionFile::All()) FinishLoading(file);
    }

    for (const Id section : GetCrushSaves()) GetHooks().LogDataCorruption(static_cast<int32_t>(section));
    GetHooks().SendLogs();
    for (size_t i = 0; i < mCrushFlags.size(); ++i) StoreCrushFlag(static_cast<Id>(i));
    Preferences::Flush();
    m_OnLoadFinished.Next();
}

bool UserData::IsFromOldVersion() const {
    const SectionFile* player = SectionFile::Find(Id::PLAYER);
    if (!player || Preferences::GetInt(CrushKey(Id::PLAYER)) > 0) return false;
    try {
        return player->Read()->version <= LastVersionWithoutMissions;
    } catch (const std::exception&) {
        return false; // told when the section is loaded
    }
}

void UserData::LoadSection(const SectionFile& file, bool mayBeMissing) {
    try {
        file.Set(*this, file.Read());
    } catch (const std::exception&) {
        file.Set(*this, file.Make());
        if (mayBeMissing) return;
        mCrushFlags[static_cast<size_t>(file.Section)] = true;
        file.LogError();
    }
}

void UserData::FinishLoading(const SectionFile& file) {
    try {
        file.Get(*this)->AfterLoad();
    } catch (const std::exception&) {
        file.LogError();
    }
}

} // namespace Data
