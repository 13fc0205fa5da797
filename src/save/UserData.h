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

// The player's whole saved state, a section for each concern:
//     const Shared<UserData> data = UserData::Instance();
//     data->mItem->AddItem(...);
//     data->SaveItemData();
// Loading and restoring replace whole sections, so ask for them anew instead of keeping them.
class UserData : public Singleton<UserData> {
public:
    ENUM(IMPORTANTSAVES, int32_t, PLAYER, ITEM, MISSION, CITY, STAGE, STORYDEMO, PHOTO, SHOP, ROCKETMODE, EVENT,
         ACTRECORD, ACTIONLOG, OPTION, CONNECTION, AD, OSRELENGINE, ISLAND, MEWKIN, DRESSUP, PRESENT, QUESTIONNAIRE,
         SUBQUEST, ENVIRONMENTBIOLOGY, RIREPOWER, LENGTH);

    static constexpr std::string_view PPKEY_CRUSHFLAG_KEY_HEADER = "SAVES_", PPKEY_SAVEEXIST_KEY = "SAVE_EXIST";

    bool mSaveDataExist = false;
    // Sections whose file could not be read and has not been written anew since.
    std::array<bool, static_cast<size_t>(IMPORTANTSAVES::LENGTH)> mCrushFlags = {};
    // The disk or a permission is to blame for it, so another Load may find the save sound.
    bool mIsUnreadable = false;
    // The last writing failed, as on a full disk: what is played since then gets lost.
    bool mIsWriteFailing = false;
    // Nothing is written: the account has been deleted, or the game starts over and the save is still to be read.
    bool mIsDeleted = false;

    Shared<User::Player> mPlayer;
    Shared<User::Option> mOption;
    Shared<User::Item> mItem;
    Shared<User::MissionSaves> mMissions;
    Shared<User::StageSaves> mStages; // none until the first Load, like the stories and events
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

    // Call the section's saver after changing it. It answers whether the section was written: without force it is not
    // while any section is corrupt, and never during a visit to a friend's island. The preferences are flushed when the
    // write has ended a corruption, unless more savers follow.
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
    void SaveActionLogs(); // at the end of the frame, since many records may follow
    void SaveDueLogs();
    void SaveViewedAdCount() { SaveAdData(); }
    // All sections together: wherever the process ends, the files hold the old save or the new one. Answers whether
    // they were written. From then on the player has a save.
    bool SaveAll(bool force = false);
    // What belongs together, though some of it saves its section by itself: nothing is written before the end, and then
    // everything at once.
    //     const UserData::Together together;
    class Together;
    // A file beside the sections that goes with all of them when they are next saved together. It is made then.
    void WriteAlong(std::function<SaveFiles::File()> file) { m_Along = std::move(file); }
    bool IsAlongDue() const { return static_cast<bool>(m_Along); } // what goes with it is in memory alone

    // Fills all sections. When one of an existing player can't be read, all start anew in memory, their files stay, and
    // only forced savers write until the title has recovered the save.
    void Load(bool new_user);
    Observable<> OnLoadFinished() const { return m_OnLoadFinished; }

    // Lets the mirror follow the save, for a player whose save gets lost.
    void MirrorSave();
    // What the copy holds of a section, without touching this object; none when it is missing or can't be read.
    //     const auto stages = data->LoadMirror(IMPORTANTSAVES::STAGE).As<User::StageSaves>();
    Shared<SaveSection> LoadMirror(IMPORTANTSAVES section) const;

    // Begins a new save. The files of the old one are kept where nothing changes them.
    void SetAside();
    // Deletes the save's files. Load(true) must follow.
    void ClearAllSave();
    static void DeleteDirectry(const Text& targetDirectoryPath, bool _delete_me);

    // When the clock was corrected.
    void BringBackTimes();

    bool IsCrush() const;
    List<IMPORTANTSAVES> GetCrushSaves() const;
    // Whether a section holds another check value than this program writes.
    bool IsCrushSavesWithCheckFlag() const;

    int32_t GetTotalGetStar() const { return 0; } // stars are no longer counted
    void ResetViewedAdCount();
    // After the player has logged in to this service or failed to. Whether it is one of those that know friends.
    bool UpdateSNS(SNS _sns, const Text& id, const Text& name);

private:
    friend class User::TransferSave;

    bool Save(IMPORTANTSAVES section, bool force, bool flush);
    bool Write(const List<const SectionFile*>& sections, bool isAll = false);
    bool IsSealed() const; // what is in memory must not be stored, on purpose
    bool IsFromOldVersion() const;
    void LoadSection(const SectionFile& file, bool mayBeMissing);
    void FinishLoading(const SectionFile& file);
    void KeepInstallation();

    static Text CrushKey(IMPORTANTSAVES section);
    void StoreCrushFlag(IMPORTANTSAVES section) const;

    Subject<> m_OnLoadFinished;
    bool m_AreLogsDue = false;
    int32_t m_Together = 0; // how many of these there are now
    std::function<SaveFiles::File()> m_Along;
    bool m_HadInstallation; // before this save made its player
};

class UserData::Together {
public:
    Together() { ++UserData::Instance()->m_Together; }
    ~Together();
    Together(const Together&) = delete;
};

} // namespace Data
