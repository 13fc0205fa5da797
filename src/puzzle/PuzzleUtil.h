#pragma once

#include "core/define/Puzzle.h"
#include "puzzle/define/Xorshift.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;
namespace engine {
class Sprite;
}

// The chance of the puzzle, its running numbers, and small rules.
namespace PuzzleUtil {

// Where all that decides the game is drawn. What only shows has the engine's generator, so that a stage without a
// picture is the same one.
Xorshift& RandomGenerator();
int32_t Random(int32_t min, int32_t max); // max is outside; the bounds may be given in either order
float Random(float min, float max);
float GetRandomFLOAT01();
void SetRandomSeed(int32_t seed);
int32_t GetRandomSeed();

// From 1 to 9999, and on from 0.
int32_t GetCrushUniqueNumber();
int32_t GetTriggerUniqueNumber();
constexpr int32_t GetDamageID(int32_t crushid, int32_t x, int32_t y) {
    return crushid + (x < 0 ? -x : x) * 10000 + (y < 0 ? -y : y) * 1000000;
}

// How near to the camera a piece lies, so that rows overlap like tiles of a roof.
constexpr float CalPuzzleObjectZ(float x, float y) { return x * 0.0001f + (y * 0.002f - 0.6f); }
Define::Puzzle::PO_SIZE SizeOf(Define::Puzzle::PO_KIND kind); // on the board
int32_t CalNormalUnitScore(int32_t linknum);
// The moves that a continue gives, counted from 1, and what came with those before this one.
int32_t GetContinuePlusNum(int32_t continuecnt);
int32_t GetContinueMovePlusTotal(int32_t continuecnt);
constexpr int32_t CalClearBonusChangeScore(int32_t num) { return num > 0 ? num * 150 + 50 : 0; }

Define::Puzzle::PO_KIND DrawRocket(); // for a row or a column
const List<Define::Puzzle::PO_KIND>& GetPOKindFromPOConditionKinds(Define::Puzzle::PO_CONDITION_KIND cdkind);
// The goal that a kind belongs to. COLOR_W stands for none too; the other two tell which it is.
Define::Puzzle::PO_CONDITION_KIND GetPOConditionKind(Define::Puzzle::PO_KIND kind);
bool IsPOConditionable(Define::Puzzle::PO_KIND kind);
// Of several levels only the last one counts for the goal.
bool GetPointablePOConditionKind(Define::Puzzle::PO_KIND kind, Define::Puzzle::PO_CONDITION_KIND& cdkind);

// The number at the end of a generator's tile, 0 for a plain one.
int32_t GetSpawnPointGroupId(const Text& name);
bool IsMaterialSpawnStage();
PieceList GetPoListNotLocked(const PieceList& pieces);

// From the atlas of the board, or none.
Shared<engine::Sprite> GetPuzzleSprite(const Text& sprname);
void ClearPuzzleSpriteCache();
// The picture of a goal.
Shared<engine::Sprite> GetConditionSprite(Define::Puzzle::PO_CONDITION_KIND cdkind);
// Unless the stage runs without a picture.
void PlaySE(const PuzzleGame& game, int32_t key, float volume = 100);
void VibrateForCrush();

// A copy in another order, with one draw for each entry but the last.
template <class T>
List<T> Shuffle(List<T> list) {
    for (int32_t left = list.Count(); left > 1; --left) std::swap(list[left - 1], list[Random(0, left)]);
    return list;
}

} // namespace PuzzleUtil
