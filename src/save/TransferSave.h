#pragma once

#include "engine/values/DateTime.h"
#include "save/UserData.h"

namespace Data::User {

// The whole save but for the results of stages, as the server keeps it for backups and for the player's next device:
//     const Text text = TransferSave::SerializeNowSaves();
//     if (TransferSave::DeserializeToNowSaves(text)) UserData::Instance()->SaveAll(true);
class TransferSave {
public:
    int32_t version = 0; // kept for the server alone
    DateTime mSaveTimeStamp;
    Shared<Ad> mAd;
    Shared<Item> mItem;
    Shared<MissionSaves> mMissionSaves;
    Shared<Option> mOption;
    Shared<Player> mPlayer;
    Shared<Shop> mShop;
    Shared<StoryPlaySaves> mStoryDemo;
    Shared<EventSaves> mEventSaves;
    Shared<ActRecord> mActRecord;
    Shared<OstrelEngineSaves> mOstrelEngineSaves;
    Shared<ActiionLogSaves> mActionLogSaves;
    Shared<Island> mIsland;
    Shared<Mewkin> mMewkin;
    Shared<DressUp> mDressUp;
    Shared<Present> mPresent;
    Shared<Questionnaire> mQuestionnaire;
    Shared<SubQuest> mSubQuest;
    Shared<EnvironmentBiology> mEnvironmentBiology;
    Shared<RirePower> mRirePower;

    void Init(); // gives it new sections

    // The live sections themselves, not copies. Putting a save in their place writes no file.
    static Shared<TransferSave> GetTransferSaveFromNowSaves();
    void SetTransferSaveToNowSaves();
    // That of the mirror folder; none when it lacks something.
    static Shared<TransferSave> FromMirror();

    Text SerializeString();
    static Shared<TransferSave> DeserializeFromString(const Text& text); // none for a damaged text

    static Text SerializeNowSaves() { return GetTransferSaveFromNowSaves()->SerializeString(); }
    static bool DeserializeToNowSaves(const Text& text); // false, and nothing changes, for a damaged text

private:
    bool Complete();

    DESCRIBED(TransferSave);
};

} // namespace Data::User
