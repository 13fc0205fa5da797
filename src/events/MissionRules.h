#pragma once

#include "core/define/Mission.h"
#include "design/missions/MissionDatas.h"

// A kind of mission: what it counts, where it can be done, and its text.
struct MissionRule {
    using KIND = Define::Mission::KIND;

    enum Place : uint8_t { Anywhere, InStage, AtHome };
    // Which reports count: all, or those whose parameter is at least or exactly the mission's second value, or its
    // group.
    enum Match : uint8_t { Any, AtLeast, Same, Group };
    enum Arguments : uint8_t { None, Number, NumberAndStage, Limit, Piece };

    KIND Kind;
    Place CountsIn = InStage;
    Arguments Tells = None;
    Match Fits = Any;
    bool IsTotal = false; // true if reports contain the total, not the increase

    // Returns null for an unknown kind, which is never cleared.
    static const MissionRule* Find(int32_t kind);
    // Returns 0 if the mission lacks this value.
    static int32_t ValueOf(const MissionDatas::MissionData& mission, int32_t index);

    bool IsCounted(const MissionDatas::MissionData& mission, int32_t of) const;
    Text Describe(const MissionDatas::MissionData& mission) const;
};
