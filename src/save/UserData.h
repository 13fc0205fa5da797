#pragma once

#include "core/Singleton.h"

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

    bool mSaveDataExist = false;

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

private:
    bool Save(IMPORTANTSAVES section, bool force, bool flush);
};

} // namespace Data
