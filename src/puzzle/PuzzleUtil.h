#pragma once

#include "core/define/Puzzle.h"
#include "puzzle/define/Xorshift.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzleGame;
namespace engine {
class Sprite;
}

// Random numbers, unique ids and small rules of the puzzle.
namespace PuzzleUtil {

// Returns the generator for everything that affects the game. Visual effects use the engine's generator, so that a
// stage plays the same with and without graphics.
Xorshift& RandomGenerator();
int32_t Random(int32_t min, int32_t max); // max is exclusive; the bounds may be given in either order
float Random(float min, float max);
float GetRandomFLOAT01();
void SetRandomSeed(int32_t seed);
int32_t GetRandomSeed();

// Returns the next id. After 9999 it starts again at 0.
int32_t GetCrushUniqueNumber();
int32_t GetTriggerUniqueNumber();
constexpr int32_t GetDamageID(int32_t crushid, int32_t x, int32_t y) {
    return crushid + (x < 0 ? -x : x) * 10000 + (y < 0 ? -y : y) * 1000000;
}

// Returns the z coordinate of a piece, so that rows overlap like roof tiles.
constexpr float CalPuzzleObjectZ(float x, float y) { return x * 0.0001f + (y * 0.002f - 0.6f); }
Define::Puzzle::PO_SIZE SizeOf(Define::Puzzle::PO_KIND kind); // size in cells
int32_t CalNormalUnitScore(int32_t linknum);
// Returns the number of moves that the continue with this number gives, counted from 1.
int32_t GetContinuePlusNum(int32_t continuecnt);
int32_t GetContinueMovePlusTotal(int32_t continuecnt);
constexpr int32_t CalClearBonusChangeScore(int32_t num) { return num > 0 ? num * 150 + 50 : 0; }

Define::Puzzle::PO_KIND DrawRocket(); // returns a random one of the row rocket and the column rocket
const List<Define::Puzzle::PO_KIND>& GetPOKindFromPOConditionKinds(Define::Puzzle::PO_CONDITION_KIND cdkind);
// Returns the goal that a kind counts for. COLOR_W may also mean none; the two functions below tell them apart.
Define::Puzzle::PO_CONDITION_KIND GetPOConditionKind(Define::Puzzle::PO_KIND kind);
bool IsPOConditionable(Define::Puzzle::PO_KIND kind);
// Returns false if the kind counts for no goal. Of most pieces with several levels, only the last one counts.
bool GetPointablePOConditionKind(Define::Puzzle::PO_KIND kind, Define::Puzzle::PO_CONDITION_KIND& cdkind);

// Returns the group number at the end of a generator tile's name, or 0 for a plain generator.
int32_t GetSpawnPointGroupId(const Text& name);
bool IsMaterialSpawnStage();
PieceList GetPoListNotLocked(const PieceList& pieces);

// Returns a sprite from the board's atlas, or null.
Shared<engine::Sprite> GetPuzzleSprite(const Text& sprname);
void ClearPuzzleSpriteCache();
// Returns the icon of a goal, or null.
Shared<engine::Sprite> GetConditionSprite(Define::Puzzle::PO_CONDITION_KIND cdkind);
// Plays a sound effect, unless the stage runs without graphics.
void PlaySE(const PuzzleGame& game, int32_t key, float volume = 100);
void VibrateForCrush();

// Returns a shuffled copy. Draws one random number for each entry but the last.
template <class T>
List<T> Shuffle(List<T> list) {
    for (int32_t left = list.Count(); left > 1; --left) std::swap(list[left - 1], list[Random(0, left)]);
    return list;
}

} // namespace PuzzleUtil
