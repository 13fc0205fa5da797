#pragma once

#include "core/Prelude.h"

// What the server tells about an event besides its time. Read it from the JSON text of its schedule.
struct EventManifest {
    int32_t release_version = 0;  // the first version of the game that knows the titles
    Text banner;                  // addresses in all languages
    Text info_title;              // in all languages, for the notices
    int32_t info_title_color = 0; // a NoticePopup::ColorType
    float banner_y = 0;
    List<Text> args; // the number of the event's data, and more for some kinds
    // 0: open to all, 1: after the stage of this number.
    int32_t release_condition = 0;
    int32_t release_condition_param = 0;
    int32_t schedule_days = 0; // how long before its start it is announced
    // Keys of wordings; without them it has the title of its kind.
    Text schedule_title1;
    Text schedule_title2;

    Text LocalizeBanner() const;
    // Empty when the server has sent fewer.
    Text Argument(int32_t index) const;
    DESCRIBED(EventManifest);
};

// Kinds of events without anything of their own.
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
