#pragma once

#include "core/define/Mission.h"
#include "design/missions/MissionDatas.h"

// What each kind of mission counts, where it does, and how it is told.
struct MissionRule {
    using KIND = Define::Mission::KIND;

    enum Place : uint8_t { Anywhere, InStage, AtHome };
    // What a report must fit besides: the second value of the mission, or its group.
    enum Match : uint8_t { Any, AtLeast, Same, Group };
    enum Arguments : uint8_t { None, Number, NumberAndStage, Limit, Piece };

    KIND Kind;
    Place CountsIn = InStage;
    Arguments Tells = None;
    Match Fits = Any;
    bool IsTotal = false; // a report tells how many there are, not how many more

    // None for a kind that the game doesn't know, which is never cleared.
    static const MissionRule* Find(int32_t kind);
    static int32_t ValueOf(const MissionDatas::MissionData& mission, int32_t index); // 0 where it has none

    bool IsCounted(const MissionDatas::MissionData& mission, int32_t of) const;
    Text Describe(const MissionDatas::MissionData& mission) const;
};
