#pragma once

#include "design/DesignTable.h"

// The places on the island that give something when the player taps them.
struct IslandTapEventData : DesignTable<IslandTapEventData> {
    ENUM(eEventType, int32_t, Mewkin, Jem, Item, BossQuest);
    ENUM(eIconType, int32_t, Mewkin, Jem, Item, Monster_0056, Monster_0002, Monster_0060);

    struct TapEventInfo {
        int32_t id = 0;
        int32_t releaseversion = 0; // of the game; earlier ones don't know the event
        eEventType eventtype = eEventType::Mewkin;
        eIconType icontype = eIconType::Mewkin; // on the map of the island
        int32_t areaid = 0;
        Text releasecondition; // the key of the step that opens it
        Text dispobjectinfo;   // the address of what stands there; "TapEvent_Section" is announced after an episode too
        Text wordingtitle;     // of the dialog
        Text wordingdescription;
        Text wordingselectionno;
        Text wordingselectionyes;
        Text wordingnotopentext;  // said by one that isn't open yet
        int32_t repelid = 0;      // the stage of a boss quest
        int32_t startstoryid = 0; // played after the reward; below 1 for none
        int32_t endstoryid = 0;
        int32_t rewardid = 0;    // in the IslandTapEventRewardData; the same number as the event's own
        int32_t revivalsec = 0;  // until it can be tapped again
        int32_t localnotice = 0; // the player is reminded unless it is 0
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
