#pragma once

#include "engine/values/DateTime.h"
#include "save/UserData.h"

namespace Data::User {

// The whole save except the results of stages, as the server stores it for backups and for the transfer to another
// device:
//     const Text text = TransferSave::SerializeNowSaves();
//     if (TransferSave::DeserializeToNowSaves(text)) UserData::Instance()->SaveAll(true);
class TransferSave {
public:
    int32_t version = 0; // only used by the server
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

    void Init(); // creates new sections

    // Returns the current sections themselves, not copies. SetTransferSaveToNowSaves replaces them, but writes no file.
    static Shared<TransferSave> GetTransferSaveFromNowSaves();
    void SetTransferSaveToNowSaves();
    // Returns the save in the mirror folder, or null if it is incomplete.
    static Shared<TransferSave> FromMirror();

    Text SerializeString();
    static Shared<TransferSave> DeserializeFromString(const Text& text); // null if the text is damaged

    static Text SerializeNowSaves() { return GetTransferSaveFromNowSaves()->SerializeString(); }
    static bool DeserializeToNowSaves(const Text& text); // changes nothing and returns false if the text is damaged

private:
    bool Complete();

    DESCRIBED(TransferSave);
};

} // namespace Data::User
