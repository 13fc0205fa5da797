#pragma once

#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

#include <map>

class PuzzleBgObject;

// Creates new pieces at the generators.
class Refill : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using Numbers = List<int32_t>;
    using GroupData = PuzzleStageData::SPSpawnDataGroup;
    using Entry = PuzzleStageData::SPSpawnData;

    explicit Refill(PuzzleGame& game);
    ~Refill();

    Numbers mSpawnNums; // spawned pieces in this stage, by kind
    Numbers mConditionSpawnNums;
    int32_t spawnChanceCounter = 0; // number of frames in which more pieces may still come
    bool mIsTraceStage = false;

    void Reset(); // for a new stage
    void SetGroups(const List<Shared<GroupData>>& groups);
    void InitSpawnRandom();
    int32_t SpawnedInGroup(int32_t group, PO_KIND kind) const;
    int32_t GetGeneratorGroupId(Vector2Int pos) const;
    void CountSpawn(PO_KIND kind, Vector2Int pos); // counts a piece that a gimmick has made

    bool SpawnPuzzleObjects(float deltatime); // runs one frame; true while more pieces may come
    void KeepChances(bool isResting) {
        if (!isResting) spawnChanceCounter = 10; // so that it continues as soon as the board allows it
    }
    void CheckTraceCrush(); // collects the traces that are no longer covered

private:
    struct Group; // what a group of generators creates in this frame

    void ResetSpawnDatas();
    bool SpawnPuzzleObject(PuzzleBgObject& spawnpoint);
    void Make(PuzzleBgObject& spawnpoint, PO_KIND counted, PO_KIND kind, bool isDrawn, Vector2Int target);
    int32_t GetExistMaxNum(PO_KIND kind, const Entry& entry) const;
    int32_t GetExistNum(PO_KIND kind, const Entry& entry) const;
    bool IsDueForScore(const Group& group, int32_t index, const Entry& entry) const;
    PO_KIND LessonColor(int32_t column);
    PO_KIND GetFixSpawnKind(PO_KIND kind, Vector2Int spawnpos);
    float GetSpawnDelayTime(const PuzzleBgObject& spawnpoint) const;
    void Use(Group& group, PO_KIND kind);

    std::vector<Group> m_Groups;
    std::vector<Numbers> m_SpawnNumsPerGroup;
    const PuzzleBgObject* mLastMagnetSpawnPoint = nullptr;
    float mSpawnExternalRandom = 0; // random number that decides the next kind
    int32_t SpawnTableIndex = 0;
    std::map<int32_t, int32_t> SpawnTableIndexes; // by column
};
