#pragma once

#include "design/DesignTable.h"

// Places on the island where the player can tap to get something.
struct IslandTapEventData : DesignTable<IslandTapEventData> {
    ENUM(eEventType, int32_t, Mewkin, Jem, Item, BossQuest);
    ENUM(eIconType, int32_t, Mewkin, Jem, Item, Monster_0056, Monster_0002, Monster_0060);

    struct TapEventInfo {
        int32_t id = 0;
        int32_t releaseversion = 0; // the first version of the game with this event
        eEventType eventtype = eEventType::Mewkin;
        eIconType icontype = eIconType::Mewkin; // icon on the map of the island
        int32_t areaid = 0;                     // not used
        Text releasecondition;                  // key of the step that unlocks the event
        Text dispobjectinfo; // address of the object; "TapEvent_Section" is also announced after an episode
        Text wordingtitle;   // title of the dialog
        Text wordingdescription;
        Text wordingselectionno;
        Text wordingselectionyes;
        Text wordingnotopentext;  // what it says while the event is locked
        int32_t repelid = 0;      // stage of a boss quest
        int32_t startstoryid = 0; // story after the reward; below 1 for none
        int32_t endstoryid = 0;
        int32_t rewardid = 0;    // id in IslandTapEventRewardData; equal to the event's own id
        int32_t revivalsec = 0;  // seconds until the player can tap again
        int32_t localnotice = 0; // not 0 if the player gets a notification
        Text localtextkey;
        Text localiconname;
        Text episodeClearTitleKey;
        Text episodeClearDetailKey;
        DESCRIBED(TapEventInfo);
    };

    int32_t version = 0;
    List<Shared<TapEventInfo>> tapiventinfolist = List<Shared<TapEventInfo>>::Empty();
    Dict<int32_t, Shared<TapEventInfo>> TapEventInfoDic = Dict<int32_t, Shared<TapEventInfo>>::Empty(); // by id

    void Initialize();
    Shared<TapEventInfo> GetTapEventInfo(int32_t id) const { return TapEventInfoDic.Get(id); }
    Shared<TapEventInfo> GetTapEventInfoFromStageId(int32_t stageId) const;
    DESCRIBED(IslandTapEventData);
};
