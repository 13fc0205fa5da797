#pragma once

#include "core/Prelude.h"

// The server's data about an event, besides its time. They are stored as JSON in the event's schedule.
struct EventManifest {
    int32_t release_version = 0;  // the first version of the game that has the texts
    Text banner;                  // addresses for all languages
    Text info_title;              // title in the notices, for all languages
    int32_t info_title_color = 0; // a NoticePopup::ColorType
    float banner_y = 0;
    List<Text> args; // the number of the event's design, and further values for some kinds of events
    // 0: open to all players; 1: opens after the stage with the number below.
    int32_t release_condition = 0;
    int32_t release_condition_param = 0;
    int32_t schedule_days = 0; // how many days in advance the event is announced
    // Text keys. If they are empty, the event has the default title of its kind.
    Text schedule_title1;
    Text schedule_title2;

    Text LocalizeBanner() const;
    // Returns an empty text if there are fewer arguments.
    Text Argument(int32_t index) const;
    DESCRIBED(EventManifest);
};

// Kinds of events without further data.
using EventPowerUpManifest = EventManifest;
using EventSpRankingManifest = EventManifest;
using EventSeasonPassESManifest = EventManifest;
using EventSeasonPassNSManifest = EventManifest;
using EventBingoManifest = EventManifest;
using EventCoopMonsterBattleESManifest = EventManifest;
using EventCoopMonsterBattleNSManifest = EventManifest;
using EventSearchEventManifest = EventManifest;
using EventBeginnerEventManifest = EventManifest;
using EventPopularityVoteManifest = EventManifest;
using EventFashionFortuneManifest = EventManifest;
using EventEmergencyQuestManifest = EventManifest;
using EventLogTrialManifest = EventManifest;
