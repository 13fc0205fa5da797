#pragma once

#include "core/Singleton.h"
#include "core/device/SNS.h"
#include "engine/async/Subject.h"

#include <array>
#include <functional>

namespace Data::User {
class ActRecord;
class ActiionLogSaves;
class Ad;
class DressUp;
class EnvironmentBiology;
class EventSaves;
class Island;
class Item;
class Mewkin;
class MissionSaves;
class Option;
class OstrelEngineSaves;
class Player;
class Present;
class Questionnaire;
class RirePower;
class Shop;
class StageSaves;
class StoryPlaySaves;
class SubQuest;
class TransferSave;
} // namespace Data::User

namespace Data {

class SaveSection;
class SectionFile;
namespace SaveFiles {
struct File;
}

// The player's whole save, with a section for each part of the game:
//     const Shared<UserData> data = UserData::Instance();
//     data->mItem->AddItem(...);
//     data->SaveItemData();
// Loading and restoring replace the sections, so don't keep pointers to them.
class UserData : public Singleton<UserData> {
public:
    ENUM(IMPORTANTSAVES, int32_t, PLAYER, ITEM, MISSION, CITY, STAGE, STORYDEMO, PHOTO, SHOP, ROCKETMODE, EVENT,
         ACTRECORD, ACTIONLOG, OPTION, CONNECTION, AD, OSRELENGINE, ISLAND, MEWKIN, DRESSUP, PRESENT, QUESTIONNAIRE,
         SUBQUEST, ENVIRONMENTBIOLOGY, RIREPOWER, LENGTH);

    static constexpr std::string_view PPKEY_CRUSHFLAG_KEY_HEADER = "SAVES_", PPKEY_SAVEEXIST_KEY = "SAVE_EXIST";

    bool mSaveDataExist = false;
    // Sections whose file could not be read, and which were not written again since.
    std::array<bool, static_cast<size_t>(IMPORTANTSAVES::LENGTH)> mCrushFlags = {};
    // True if a section was unreadable because of the disk or a permission, so that another Load may succeed.
    bool mIsUnreadable = false;
    // True if the last write failed, for instance because the disk is full. Progress since then may be lost.
    bool mIsWriteFailing = false;
    // True while nothing may be written, because the account was deleted or the save is about to be read again.
    bool mIsDeleted = false;

    Shared<User::Player> mPlayer;
    Shared<User::Option> mOption;
    Shared<User::Item> mItem;
    Shared<User::MissionSaves> mMissions;
    Shared<User::StageSaves> mStages; // null until the first Load, like the stories and events
    Shared<User::Ad> mAd;
    Shared<User::StoryPlaySaves> mStoryPlaySaves;
    Shared<User::Shop> mShop;
    Shared<User::EventSaves> mEventSaves;
    Shared<User::ActRecord> mActRecord;
    Shared<User::ActiionLogSaves> mActionLogSaves;
    Shared<User::OstrelEngineSaves> mOstrelEngineSaves;
    Shared<User::Island> mIsland;
    Shared<User::Mewkin> mMewkin;
    Shared<User::DressUp> mDressUp;
    Shared<User::Present> mPresent;
    Shared<User::Questionnaire> mQuestionnaire;
    Shared<User::SubQuest> mSubQuest;
    Shared<User::EnvironmentBiology> EnvironmentBiology;
    Shared<User::RirePower> RirePower;

    UserData();

    // These write a section, and must be called after changing it. They return whether it was written: without force
    // nothing is written while any section is corrupt, and nothing during a visit to a friend's island. If that repairs
    // a corrupt section, the preferences are flushed too; pass flush = false if more sections follow.
    bool SavePlayerData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::PLAYER, force, flush); }
    bool SaveItemData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::ITEM, force, flush); }
    bool SaveMissionData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::MISSION, force, flush); }
    bool SaveStageData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::STAGE, force, flush); }
    bool SaveStoryDemoData(bool force = false, bool flush = true) {
        return Save(IMPORTANTSAVES::STORYDEMO, force, flush);
    }
    bool SaveShopData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::SHOP, force, flush); }
    bool SaveEventData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::EVENT, force, flush); }
    bool SaveActRecord(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::ACTRECORD, force, flush); }
    bool SaveActionLog(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::ACTIONLOG, force, flush); }
    bool SaveOptionData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::OPTION, force, flush); }
    bool SaveAdData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::AD, force, flush); }
    bool SaveOstrelEngine(bool force = false, bool flush = true) {
        return Save(IMPORTANTSAVES::OSRELENGINE, force, flush);
    }
    bool SaveIslandData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::ISLAND, force, flush); }
    bool SaveMewkinData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::MEWKIN, force, flush); }
    bool SaveDressUpData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::DRESSUP, force, flush); }
    bool SavePresentData(bool force = false, bool flush = true) { return Save(IMPORTANTSAVES::PRESENT, force, flush); }
    bool SaveQuestionnaireData(bool force = false, bool flush = true) {
        return Save(IMPORTANTSAVES::QUESTIONNAIRE, force, flush);
    }
    bool SaveSubQuestData(bool force = false, bool flush = true) {
        return Save(IMPORTANTSAVES::SUBQUEST, force, flush);
    }
    bool SaveEnvironmentBiologyData(bool force = false, bool flush = true) {
        return Save(IMPORTANTSAVES::ENVIRONMENTBIOLOGY, force, flush);
    }
    bool SaveRirePowerData(bool force = false, bool flush = true) {
        return Save(IMPORTANTSAVES::RIREPOWER, force, flush);
    }

    void SaveOptions() { SaveOptionData(); }
    void SaveActionLogs(); // writes the logs at the end of the frame, since many records may follow
    void SaveDueLogs();
    void SaveViewedAdCount() { SaveAdData(); }
    // Writes all sections together, so that the files always hold either the old save or the new one. Returns whether
    // they were written.
    bool SaveAll(bool force = false);
    // Collects changes that belong together: while it exists, the functions for single sections write nothing and
    // return true. Its destructor writes all sections at once.
    //     const UserData::Together together;
    class Together;
    // Sets a file that is written together with all sections the next time, in place of an earlier one. The function is
    // called at that moment.
    void WriteAlong(std::function<SaveFiles::File()> file) { m_Along = std::move(file); }
    bool IsAlongDue() const { return static_cast<bool>(m_Along); } // true until that file is written

    // Loads all sections. If one of them can't be read, all start empty in memory and their files stay. Only calls with
    // force write then, until the title has recovered the save.
    void Load(bool new_user);
    Observable<> OnLoadFinished() const { return m_OnLoadFinished; }

    // Updates the mirror, from which a lost save can be restored.
    void MirrorSave();
    // Loads one section from the mirror, without changing this object. Returns null if it is missing or can't be read.
    //     const auto stages = data->LoadMirror(IMPORTANTSAVES::STAGE).As<User::StageSaves>();
    Shared<SaveSection> LoadMirror(IMPORTANTSAVES section) const;

    // Starts a new save, and keeps the files of the old one in a separate folder.
    void SetAside();
    // Deletes the save's files. Call Load(true) afterwards.
    void ClearAllSave();
    static void DeleteDirectry(const Text& targetDirectoryPath, bool _delete_me);

    // Corrects stored times that lie too far ahead. Called when the clock was corrected.
    void BringBackTimes();

    bool IsCrush() const;
    List<IMPORTANTSAVES> GetCrushSaves() const;
    // True if the check value of any section is wrong.
    bool IsCrushSavesWithCheckFlag() const;

    int32_t GetTotalGetStar() const { return 0; } // stars are no longer counted
    void ResetViewedAdCount();
    // Stores the player's account with this service, after a successful or failed log-in. Returns whether the service
    // has friends.
    bool UpdateSNS(SNS _sns, const Text& id, const Text& name);

private:
    friend class User::TransferSave;

    bool Save(IMPORTANTSAVES section, bool force, bool flush);
    bool Write(const List<const SectionFile*>& sections, bool isAll = false);
    bool IsSealed() const; // nothing may be stored: the save is deleted, or the player visits a friend
    bool IsFromOldVersion() const;
    void LoadSection(const SectionFile& file, bool mayBeMissing);
    void FinishLoading(const SectionFile& file);
    void KeepInstallation();

    static Text CrushKey(IMPORTANTSAVES section);
    void StoreCrushFlag(IMPORTANTSAVES section) const;

    Subject<> m_OnLoadFinished;
    bool m_AreLogsDue = false;
    int32_t m_Together = 0; // how many Together objects there are
    std::function<SaveFiles::File()> m_Along;
    bool m_HadInstallation; // the device had an installation id before this object was created
};

class UserData::Together {
public:
    Together() { ++UserData::Instance()->m_Together; }
    ~Together();
    Together(const Together&) = delete;
};

} // namespace Data
