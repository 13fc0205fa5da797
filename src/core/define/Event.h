#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/values/Vector3.h"

struct EventBingoData;

namespace Define::Event {

// The spaces of a bingo sheet: three rows of three, numbered from the upper left.
ENUM(SpaceID, int32_t, ID_001, ID_002, ID_003, ID_004, ID_005, ID_006, ID_007, ID_008, ID_009, ID_MAX);
// The lines of a bingo sheet: the rows from the top (1 to 3), the columns from the left (5 to 7), the falling diagonal
// (4) and the rising diagonal (8).
ENUM(BingoID, int32_t, ID_001, ID_002, ID_003, ID_004, ID_005, ID_006, ID_007, ID_008, ID_MAX);

// The place of the effect for a completed line. The table is indexed by line.
struct BingoEffectLineParam {
    Vector3 Position;
    Vector3 Rotate;
};
inline constexpr BingoEffectLineParam BingoEffectLineParamTable[] = {
    {{0, 190, 0}, {0, 0, 90}}, {{0, 0, 0}, {0, 0, 90}}, {{0, -190, 0}, {0, 0, 90}}, {{0, 0, 0}, {0, 0, 45}},
    {{-190, 0, 0}, {0, 0, 0}}, {{0, 0, 0}, {0, 0, 0}},  {{190, 0, 0}, {0, 0, 0}},   {{0, 0, 0}, {0, 0, 135}},
};

class BingoSheet {
public:
    struct SpaceData {
        bool IsOpened = false;
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(SpaceData);
    };

    Dict<SpaceID, Shared<SpaceData>> SpaceList = Dict<SpaceID, Shared<SpaceData>>::Empty();
    List<SpaceID> LotteryList = List<SpaceID>::Empty(); // the order in which spaces open
    Dict<BingoID, bool> BingoLineList = Dict<BingoID, bool>::Empty();
    bool IsLottery = false; // true when the rewards have been drawn

    // Resets the sheet, and draws the order in which its spaces open.
    void Initialize();

    void SetSpace(SpaceID spaceId) { SpaceList[spaceId]->IsOpened = true; }
    bool GetSpace(SpaceID spaceId) const { return SpaceList[spaceId]->IsOpened; }
    const Shared<SpaceData>& GetSpaceData(SpaceID spaceId) const { return SpaceList[spaceId]; }
    // Returns the number of spaces that are still closed.
    int32_t GetSpaceNum() const;
    bool IsComplete() const { return GetSpaceNum() == 0; }
    void SetBingoLine(BingoID id, bool isBingo) { BingoLineList.Put(id, isBingo); }

    // Draws the rewards of all spaces. Does nothing if they have been drawn already.
    void LotterySpaceReward(const EventBingoData& bingoData);

    DESCRIBED(BingoSheet);
};

// A reward of a space, for display.
struct BingoMassRewardData {
    int32_t TicketIndex = 0;
    int32_t MassIndex = 0;
    int32_t SheetIndex = 0;
    int32_t ItemId = 0;
    int32_t ItemNum = 0;
};

ENUM(RankingBotType, int32_t, None, Tracking, StandAlone);

// Offsets that are added to a stage's number in its log, so that events have separate logs.
inline constexpr int32_t PuzzleLogSeasonPassES = 0;
inline constexpr int32_t PuzzleLogBingo = 100000;
inline constexpr int32_t PuzzleLogCoopMonsterBattleES = 200000;
inline constexpr int32_t PuzzleLogSearch = 300000;
inline constexpr int32_t PuzzleLogBeginner = 400000;
inline constexpr int32_t PuzzleLogFashion = 500000;
inline constexpr int32_t PuzzleLogSeasonPassNS = 600000;
inline constexpr int32_t PuzzleLogCoopMonsterBattleNS = 700000;
inline constexpr int32_t PuzzleLogEmergencyQuest = 800000;

} // namespace Define::Event
