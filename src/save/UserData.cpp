/*
 * Creates the first sections in memory, tells which ones are corrupt by the flags from loading or
 * by their check values, and stores changes to ads and accounts with unforced writes.
 */
#include "save/UserData.h"

#include "engine/files/Log.h"
#include "engine/platform/Device.h"
#include "save/SectionFile.h"
#include "save/player/Option.h"
#include "save/shop/Ad.h"

namespace Data {
namespace {

constexpr int32_t FirstVersionWithCheck = 2110;

} // namespace

// Sections that are empty at first stay null until Load. Until then SaveAll writes the others but
// returns false.
UserData::UserData() : m_HadInstallation(Device::Get().HasInstallationId()) {
    for (const SectionFile& file : SectionFile::All())
        if (!file.IsEmptyAtFirst()) file.Set(*this, file.Make());
}

bool UserData::IsCrush() const { return std::ranges::find(mCrushFlags, true) != mCrushFlags.end(); }

List<UserData::IMPORTANTSAVES> UserData::GetCrushSaves() const {
    List<IMPORTANTSAVES> sections = List<IMPORTANTSAVES>::Empty();
    // The index of a flag is the value of its section: flags 0 and 2 yield PLAYER and MISSION.
    for (size_t i = 0; i < mCrushFlags.size(); ++i)
        if (mCrushFlags[i]) sections.Add(static_cast<IMPORTANTSAVES>(i));
    return sections;
}

void UserData::ResetViewedAdCount() {
    mAd->ResetAdViewCount();
    Log::Info("Ad Count reset");
    SaveViewedAdCount();
}

// With player version 2109 the result is false, whatever the check values are.
bool UserData::IsCrushSavesWithCheckFlag() const {
    if (!mSaveDataExist || SectionFile::Find(IMPORTANTSAVES::PLAYER)->Get(*this)->version < FirstVersionWithCheck)
        return false;
    for (const SectionFile& file : SectionFile::All())
        if (file.Get(*this)->mFileCheckFlag != SaveSection::FileCheck()) return true;
    return false;
}

// Only the Google Play Games account is stored. For other services id and name are ignored, but
// the options are written all the same.
bool UserData::UpdateSNS(SNS _sns, const Text& id, const Text& name) {
    if (_sns == SNS::GooglePlayGameServices) {
        mOption->Gpgsid = id;
        mOption->SetGpgsName(name);
    }
    SaveOptions();
    switch (_sns) {
        case SNS::Facebook:
        case SNS::GameCenter:
        case SNS::GooglePlus:
        case SNS::Twitter:
        case SNS::GooglePlayGameServices: return true;
        default: return false;
    }
}

} // namespace Data
